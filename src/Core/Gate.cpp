#include "Core/Gate.h"

#include <algorithm>

#include "Core/L.h"
#include "Core/Money.h"

static std::string Body(int need, int have) {
    return L::F("{0} репутации", std::max(0, need - have));
}

std::string Gate::Reputation(int need, int have) {
    return L::F("Не хватает {0}", Body(need, have));
}

std::string Gate::ReputationSoft(int need, int have) {
    return L::F("не хватает {0}", Body(need, have));
}

std::string Gate::Money(int64_t price, int64_t have) {
    return price > have ? L::F("Не хватает {0}", ::Money::Format(price - have)) : "";
}
