#include "UI/Screens/Training/Growth.h"

#include <map>
#include <utility>

#include "Core/L.h"
#include "Flow/Career.h"
#include "Flow/Hero.h"
#include "Hero/XpLedger.h"
#include "Platform/Lists.h"

namespace {

struct Gain {
    std::string source;  // of experience; empty for what is told without one
    int xp = 0;
};

// Gains of one kind are told as one.
struct Unread {
    std::vector<Gain> gains;
    std::map<int, int> attributes;
    int ovrBefore = 0, ovr = 0;
};

// As he was when the player last looked. It lasts as long as the career is open.
struct LastLook {
    bool taken = false;
    int xp = 0, ovr = 0;
    std::vector<int> attributes;
    int week = 0;  // of his life, whose news these are
    Unread unread;
};

void AddGain(std::vector<Gain>& gains, const std::string& source, int xp) {
    Gain* same = FirstOf(gains, [&](const Gain& one) { return one.source == source; });
    if (same)
        same->xp += xp;
    else
        gains.push_back({source, xp});
}

// The sources that fit into what is left of it, and the rest in one.
void NoteExperience(int gained, std::vector<Gain>& gains) {
    const std::vector<XpLedger::Entry> sources = XpLedger::Take();
    if (gained <= 0) return;
    int noted = 0;
    for (const XpLedger::Entry& source : sources) {
        if (noted + source.xp > gained) break;
        AddGain(gains, source.source, source.xp);
        noted += source.xp;
    }
    if (noted < gained) AddGain(gains, "", gained - noted);
}

std::vector<std::string> Lines(const Unread& unread) {
    std::vector<std::string> lines;
    for (const Gain& gain : unread.gains) {
        const std::string xp = L::Num(gain.xp, "N0");
        lines.push_back(gain.source.empty() ? "+" + xp + " XP"
                                            : L::F("+{0} XP · {1}", xp, L::T(gain.source)));
    }
    for (const auto& [attribute, grown] : unread.attributes)
        lines.push_back(L::T(AttributeNames::Ru(static_cast<AttributeType>(attribute))) + " +" +
                        std::to_string(grown));
    if (unread.ovr > unread.ovrBefore)
        lines.push_back("OVR " + std::to_string(unread.ovrBefore) + " → " +
                        std::to_string(unread.ovr));
    return lines;
}

}  // namespace

static void Look(const Career& career, LastLook& look) {
    look.taken = true;
    look.xp = career.hero.xp;
    look.ovr = GameFlow::HeroOvr(career);
    look.attributes.assign(career.hero.attributes.begin(), career.hero.attributes.end());
}

void Growth::Remember(Career& career) {
    LastLook& look = career.Kept<LastLook>();
    XpLedger::Clear();
    look.unread = {};
    Look(career, look);
}

std::vector<std::string> Growth::News(Career& career) {
    LastLook& look = career.Kept<LastLook>();
    if (!look.taken) {
        Remember(career);
        return {};
    }
    Unread& unread = look.unread;
    if (std::exchange(look.week, career.state.weeksLived) != career.state.weeksLived) unread = {};
    NoteExperience(career.hero.xp - look.xp, unread.gains);
    for (size_t i = 0; i < look.attributes.size(); ++i)
        if (const int grown = career.hero.attributes[i] - look.attributes[i]; grown > 0)
            unread.attributes[static_cast<int>(i)] += grown;
    if (const int ovr = GameFlow::HeroOvr(career); ovr > look.ovr) {
        if (unread.ovr == 0) unread.ovrBefore = look.ovr;
        unread.ovr = ovr;
    }
    Look(career, look);
    return Lines(unread);
}
