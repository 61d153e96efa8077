#include "Deals/MarketerService.h"

#include "Records/Career.h"

float MarketerService::Commission(const CareerState& career) {
    return career.marketer ? career.marketer->commission : 0;
}
