#include <algorithm>
#include <cmath>

#include "Data/ContentRules.h"
#include "Platform/Lists.h"

namespace {

// ---- Positions ----

constexpr struct {
    const char* id;
    const char* shortName;  // shown untranslated, and compared
    bool defends;
    bool takesSetPieces;
} kPositions[] = {
    {"st", "ST", false, false}, {"lw", "LW", false, true},
    {"rw", "RW", false, true},  {"attacking_mid", "AM", false, true},
    {"cm", "CM", false, true},  {"defensive_mid", "DM", true, false},
    {"cb", "CB", true, false},  {"lb", "LB", true, true},
    {"rb", "RB", true, true},
};

void CheckPosition(const PositionDef& position, bool defends, bool takesSetPieces,
                   Problems& problems) {
    const auto add = [&](std::string_view what) {
        problems.Add("positions", position.id, "{}", what);
    };
    const float shares = position.attackShare + position.playmakingShare + position.defenseShare;
    if (std::fabs(shares - 1) > 0.011f) add("its shares do not add up to 1");
    if ((position.defenseShare >= 0.45f) != defends)
        add(defends ? "defenseShare must be 0.45 or more" : "defenseShare must be below 0.45");
    if (position.OvrContribution(position.ovrWeights.empty()
                                     ? AttributeType::Pace
                                     : position.ovrWeights[0].attribute) <= 0)
        add("ovrWeights are missing");
    if (position.Uses(AttributeType::Consistency)) add("Consistency no longer counts");
    if (takesSetPieces && !position.Uses(AttributeType::FreeKicks) &&
        !position.Uses(AttributeType::Crossing))
        add("it takes set pieces: FreeKicks or Crossing must count");
}

void CheckPositions(const Content& content, Problems& problems) {
    if (content.positions.size() != std::size(kPositions))
        problems.Add("positions", "all", "{} positions, not 9", content.positions.size());
    for (const auto& known : kPositions) {
        const PositionDef* position = content.FindPosition(known.id);
        if (!position) {
            problems.Add("positions", known.id, "it is missing");
            continue;
        }
        if (position->displayName.empty())
            problems.Add("positions", known.id, "displayName is missing");
        if (position->shortName != known.shortName)
            problems.Add("positions", known.id, "shortName must be {}", known.shortName);
        CheckPosition(*position, known.defends, known.takesSetPieces, problems);
    }
}

// ---- Origins ----

constexpr const char* kOrigins[] = {"standard", "academy", "topclub",     "street",
                                    "hometown", "prodigy", "latebloomer", "secondchance"};

// Whoever has a past is spoken to in its words.
void CheckLines(const Content& content, const OriginDef& origin, Problems& problems) {
    const OriginLines& lines = origin.lines;
    std::vector<std::string> said{lines.past, lines.afterwards, lines.afterwardsPlain,
                                  lines.afterwardsStrong};
    said.insert(said.end(), lines.move.begin(), lines.move.end());
    for (const OriginLines::Lines& turns :
         {lines.parentsBottom, lines.parentsCold, lines.parentsWarm, lines.partnerBottom,
          lines.partnerCold, lines.injury, lines.bigMatch, lines.coach.welcome, lines.coach.bench,
          lines.coach.form}) {
        if (turns.size() < 2) problems.Add("origin_lines", origin.id, "somebody has one sentence");
        said.insert(said.end(), turns.begin(), turns.end());
    }
    // His own words are dropped once everybody knows him.
    constexpr size_t kWeeksOfWelcome = 4;
    for (const CoachLines& kind : {lines.resultCoach, lines.workerCoach, lines.builderCoach,
                                   lines.demandingCoach, lines.easygoingCoach})
        if (std::min(kind.welcome.size(), kind.takeover.size()) <
            lines.coach.welcome.size() + kWeeksOfWelcome)
            problems.Add("origin_lines", origin.id, "a new coach says something twice");
    // Every few weeks he hears of a small child, and of nothing else from home.
    constexpr int kGrowing = 10, kFewest = 4;
    for (const ChildLine& line : lines.child)
        if (line.age < kGrowing &&
            std::count_if(lines.child.begin(), lines.child.end(),
                          [&](const ChildLine& other) { return other.age == line.age; }) < kFewest)
            problems.Add("origin_lines", origin.id, "too little is told of a child of {}",
                         line.age);
    if (Contains(said, "")) problems.Add("origin_lines", origin.id, "a line is missing");
    std::sort(said.begin(), said.end());
    if (std::adjacent_find(said.begin(), said.end()) != said.end())
        problems.Add("origin_lines", origin.id, "a line stands there twice");
    if (!content.tales.FindProject(lines.afterwardsProject))
        problems.Add("origin_lines", origin.id, "there is no project \"{}\"",
                     lines.afterwardsProject);
}

void CheckOrigins(const Content& content, Problems& problems) {
    CheckIds("origins", content.origins, problems);
    std::vector<std::string> ids;
    for (const OriginDef& origin : content.origins)
        ids.push_back(origin.id);
    for (const char* id : kOrigins)
        if (!Contains(ids, id)) problems.Add("origins", id, "it is missing");
    for (const OriginDef& origin : content.origins) {
        const auto in = [&](std::string_view field, float value, float least, float most) {
            if (value < least || value > most)
                problems.Add("origins", origin.id, "{} is {}, not {} to {}", field, value, least,
                             most);
        };
        in("givesPips", static_cast<float>(origin.givesPips), 0, 3);
        in("takesPips", static_cast<float>(origin.takesPips), 0, 3);
        in("difficulty", static_cast<float>(origin.difficulty), 0, 3);
        in("clubStrength", origin.clubStrength, 0, 1);
        in("startOfferCount", static_cast<float>(origin.startOfferCount), 1, 3);
        in("foreignOpenReputationScale", origin.foreignOpenReputationScale, 0.3f, 1.5f);
        if (origin.displayName.empty())
            problems.Add("origins", origin.id, "displayName is missing");
        if (origin.id != "standard") CheckLines(content, origin, problems);
        if (origin.id == "standard" && origin.hidden)
            problems.Add("origins", origin.id, "every heir starts with it: it cannot be hidden");
    }
}

// ---- Perks ----

// Some effects work only on listed moments, others never do.
void CheckEffect(const PerkDef& perk, const PerkEffect& effect, Problems& problems) {
    using enum PerkEffectKind;
    const auto kind = effect.kind;
    const bool everywhere = kind == InjuryGuard || kind == ClutchMoment || kind == Discipline;
    const bool scoped = kind == CounterPress || kind == ExtraSuppress;
    const bool counted = kind == ExtraMoment || kind == ClutchMoment || kind == CounterPress;
    if (everywhere && perk.HasActionScope())
        problems.Add("perks", perk.id, "{} does not work with momentIds", NameOf(kind));
    if (scoped && !perk.HasActionScope())
        problems.Add("perks", perk.id, "{} needs momentIds", NameOf(kind));
    if (counted && effect.value != std::floor(effect.value))
        problems.Add("perks", perk.id, "{} takes a whole number", NameOf(kind));
    if (effect.value <= 0) problems.Add("perks", perk.id, "{} has no value", NameOf(kind));
}

// An extra moment is made of the listed ones: each buyer must have a choice of them.
void CheckOwnMoments(const Content& content, const PerkDef& perk, Problems& problems) {
    const bool makesMoments =
        std::any_of(perk.effects.begin(), perk.effects.end(), [](const PerkEffect& effect) {
            return effect.kind == PerkEffectKind::CounterPress ||
                   effect.kind == PerkEffectKind::ExtraMoment;
        });
    if (!makesMoments || !perk.HasActionScope()) return;
    for (const PositionDef& position : content.positions) {
        if (!perk.FitsPosition(position.id)) continue;
        int choices = 0;
        for (const std::string& id : perk.momentIds)
            if (const MomentTypeDef* moment = content.FindMoment(id))
                choices += !moment->sceneOnly && moment->FitsPosition(position.id);
        if (choices < 2)
            problems.Add("perks", perk.id, "{} of its moments fit {}, 2 are needed", choices,
                         position.id);
    }
}

void CheckPerk(const Content& content, const PerkDef& perk, Problems& problems) {
    if (perk.displayName.empty()) problems.Add("perks", perk.id, "displayName is missing");
    if (perk.xpCost <= 0) problems.Add("perks", perk.id, "xpCost is missing");
    if (perk.effects.empty()) problems.Add("perks", perk.id, "effects are missing");
    for (const std::string& id : perk.positionIds)
        if (!content.FindPosition(id))
            problems.Add("perks", perk.id, "there is no position {}", id);
    for (const std::string& id : perk.momentIds)
        if (!content.FindMoment(id)) problems.Add("perks", perk.id, "there is no moment {}", id);
    for (const PerkEffect& effect : perk.effects)
        CheckEffect(perk, effect, problems);
    CheckOwnMoments(content, perk, problems);
}

void CheckPerks(const Content& content, Problems& problems) {
    CheckIds("perks", content.perks, problems);
    if (content.perks.size() < 45) problems.Add("perks", "all", "only {}", content.perks.size());
    for (const PerkDef& perk : content.perks) {
        CheckPerk(content, perk, problems);
        if (perk.id == "motor")
            problems.Add("perks", perk.id, "this id is retired: it would be taken away");
    }
    for (const char* id : {"penalty_taker", "setpiece"})
        if (std::none_of(content.perks.begin(), content.perks.end(),
                         [&](const PerkDef& perk) { return perk.id == id; }))
            problems.Add("perks", id, "it is missing");
    for (const PositionDef& position : content.positions)
        for (const EnumType::Entry& category : EnumTypeOf(PerkCategory{}).entries) {
            const auto choices =
                std::count_if(content.perks.begin(), content.perks.end(), [&](const PerkDef& perk) {
                    return static_cast<int>(perk.perkCategory) == category.value &&
                           perk.FitsPosition(position.id);
                });
            if (choices < 2)
                problems.Add("perks", position.id, "{} perks of {}, 2 are needed", choices,
                             category.name);
        }
}

}  // namespace

void CheckPlayers(const Content& content, Problems& problems) {
    CheckPositions(content, problems);
    CheckOrigins(content, problems);
    CheckPerks(content, problems);
}
