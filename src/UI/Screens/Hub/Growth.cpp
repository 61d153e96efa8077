#include "UI/Screens/Hub/Growth.h"

#include <utility>

#include "Core/L.h"
#include "Flow/Career.h"
#include "Flow/MatchDay/Setup.h"
#include "Hero/XpLedger.h"

namespace {

// As he was when the player last looked. It lasts as long as the career is open.
struct LastLook {
    bool taken = false;
    int xp = 0, ovr = 0;
    std::vector<int> attributes;
    std::vector<std::string> unread;
};

// The sources that fit into what is left of it, and the rest in one.
void TellExperience(int gained, std::vector<std::string>& unread) {
    const std::vector<XpLedger::Entry> sources = XpLedger::Take();
    if (gained <= 0) return;
    int told = 0;
    for (const XpLedger::Entry& source : sources) {
        if (told + source.xp > gained) break;
        unread.push_back(L::F("+{0} XP · {1}", L::Num(source.xp, "N0"), source.source));
        told += source.xp;
    }
    if (told < gained) unread.push_back("+" + L::Num(gained - told, "N0") + " XP");
}

}  // namespace

void Growth::Remember(Career& career) {
    LastLook& look = career.Kept<LastLook>();
    look.taken = true;
    look.xp = career.hero.xp;
    look.ovr = GameFlow::HeroOvr(career);
    look.attributes.assign(career.hero.attributes.begin(), career.hero.attributes.end());
}

const std::vector<std::string>& Growth::News(Career& career) {
    LastLook& look = career.Kept<LastLook>();
    if (!look.taken) {
        XpLedger::Clear();
        Remember(career);
        return look.unread;
    }
    TellExperience(career.hero.xp - look.xp, look.unread);
    for (size_t i = 0; i < look.attributes.size(); ++i)
        if (const int grown = career.hero.attributes[i] - look.attributes[i]; grown > 0)
            look.unread.push_back(L::T(AttributeNames::Ru(static_cast<AttributeType>(i))) + " +" +
                                  std::to_string(grown));
    const int ovr = GameFlow::HeroOvr(career);
    if (ovr > look.ovr)
        look.unread.push_back("OVR " + std::to_string(look.ovr) + " → " + std::to_string(ovr));
    Remember(career);
    return look.unread;
}

std::vector<std::string> Growth::Read(Career& career) {
    return std::exchange(career.Kept<LastLook>().unread, {});
}
