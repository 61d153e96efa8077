#include "Match/GreatDay.h"

#include "Core/L.h"
#include "Platform/Text.h"

std::string GreatDay::End(std::optional<bool> won) const {
    if (!won) return {};
    switch (kind) {
        case Kind::Final:
            return L::T(*won ? "Трофей ваш." : "Трофей у соперника.");
        case Kind::Promotion:  // in the play-offs: a league match decides no tie
            if (last)
                return *won ? std::string(L::T("Клуб поднимается дивизионом выше."))
                            : Text::UpperFirst(L::T("без повышения")) + ".";
            [[fallthrough]];
        case Kind::Knockout:
        case Kind::Tie:
            return L::T(*won ? "Вы идёте дальше." : "Дальше без вас.");
        case Kind::Survival:  // there, too: who has a place to lose plays in the last tie only
            return L::T(*won ? "Клуб остаётся в дивизионе." : "Клуб вылетает дивизионом ниже.");
        default:
            return {};
    }
}
