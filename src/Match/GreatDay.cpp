#include "Match/GreatDay.h"

#include "Core/L.h"

std::string GreatDay::End(std::optional<bool> won) const {
    if (!won) return {};
    switch (kind) {
        case Kind::Final:
            return L::T(*won ? "Трофей ваш." : "Трофей у соперника.");
        case Kind::Knockout:
        case Kind::Tie:
            return L::T(*won ? "Вы идёте дальше." : "Дальше без вас.");
        default:
            return {};
    }
}
