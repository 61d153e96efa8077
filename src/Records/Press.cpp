#include "Records/Press.h"

#include <algorithm>

int DivisionMemory::PlaceOf(std::string_view clubId) const {
    const auto found = std::find(order.begin(), order.end(), clubId);
    return found == order.end() ? -1 : static_cast<int>(found - order.begin()) + 1;
}
