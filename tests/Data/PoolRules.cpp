#include <algorithm>
#include <limits>
#include <numeric>
#include <set>

#include "Data/BalanceConfig.h"
#include "Data/ContentRules.h"
#include "Data/EffectWeight.h"
#include "Platform/Lists.h"

bool IsId(std::string_view id) {
    return !id.empty() && std::all_of(id.begin(), id.end(), [](char c) {
        return (c >= 'a' && c <= 'z') || (c >= '0' && c <= '9') || c == '_';
    });
}

namespace {

// ---- Events ----

// Rules of the game raise these by id.
constexpr const char* kDirectedEvents[] = {"club_intro_big",     "club_intro_normal",
                                           "club_intro_free",    "club_intro_rival",
                                           "club_intro_home",    "club_intro_return",
                                           "club_intro_abroad",  "club_intro_stepdown",
                                           "club_intro_veteran", "captain_armband_offer",
                                           "club_wage_delay",    "rival_injured",
                                           "rival_new",          "rival_left"};

struct Placeholder {
    const char* text;
    EventNeed need;  // without it nothing fills the placeholder; None for always
};
constexpr Placeholder kPlaceholders[] = {{"{имя}", EventNeed::None},
                                         {"{уровень}", EventNeed::None},
                                         {"{клуб}", EventNeed::ClubInterest},
                                         {"{голов}", EventNeed::RecordNear}};

void CheckPlaceholders(const EventDef& event, std::string_view text, Problems& problems) {
    for (size_t at = text.find('{'); at != text.npos; at = text.find('{', at + 1)) {
        const std::string_view rest = text.substr(at);
        const auto known =
            std::find_if(std::begin(kPlaceholders), std::end(kPlaceholders),
                         [&](const Placeholder& p) { return rest.starts_with(p.text); });
        const std::string_view written = rest.substr(0, rest.find('}') + 1);
        if (known == std::end(kPlaceholders))
            problems.Add("events", event.id, "nothing fills {}", written);
        else if (known->need != EventNeed::None && event.need != known->need)
            problems.Add("events", event.id, "{} needs \"need\": \"{}\"", written,
                         NameOf(known->need));
    }
}

bool AlwaysVisible(const EventOption& option) {
    return option.requiresLifestyleId.empty() && option.grantsLifestyleId.empty() &&
           option.offersDepositId.empty();
}

template <class Pool>
void CheckLink(const Pool& pool, std::string_view name, const EventDef& event,
               const std::string& id, Problems& problems) {
    if (id.empty()) return;
    if (std::none_of(pool.begin(), pool.end(), [&](const auto& item) { return item.id == id; }))
        problems.Add("events", event.id, "there is no {} \"{}\"", name, id);
}

void CheckOption(const Content& content, const EventDef& event, const EventOption& option,
                 Problems& problems) {
    if (option.text.empty()) problems.Add("events", event.id, "an option without text");
    CheckPlaceholders(event, option.text, problems);
    CheckPlaceholders(event, option.effect.resultText, problems);
    CheckLink(content.events, "event", event, option.followUpId, problems);
    const EventDef* next = FindById(content.events, option.followUpId);
    if (next && next->place != EventPlace::Anywhere && next->place != event.place)
        problems.Add("events", event.id, "it comes where \"{}\" never does", next->id);
    CheckLink(content.lifestyle, "item", event, option.requiresLifestyleId, problems);
    CheckLink(content.lifestyle, "item", event, option.grantsLifestyleId, problems);
    CheckLink(content.lifestyle, "item", event, option.offersDepositId, problems);
    if (option.followUpMinWeeks > option.followUpMaxWeeks)
        problems.Add("events", event.id, "followUpMinWeeks is above followUpMaxWeeks");
}

// ---- What a choice gives and takes ----

// All of them are good to have.
std::vector<double> Gains(const EventEffect& effect) {
    return {effect.energyDelta,
            effect.moraleDelta,
            effect.relationsParents,
            effect.relationsHome,
            static_cast<double>(effect.moneyDelta),
            static_cast<double>(effect.reputationDelta),
            static_cast<double>(effect.xpDelta),
            static_cast<double>(effect.coachTrustDelta),
            static_cast<double>(effect.teamTrustDelta),
            static_cast<double>(effect.fanTrustDelta),
            static_cast<double>(-effect.injuryWeeks),
            static_cast<double>(-effect.rivalConditionDelta),
            static_cast<double>(effect.rivalVacantWeeks)};
}

// What it brings can't be told in figures.
bool ChangesMore(const EventOption& option) {
    return !AlwaysVisible(option) || option.TurnsHisLife() || option.estrangesParents ||
           option.defersOffer || !option.followUpId.empty() || !option.setsFlag.empty() ||
           option.effect.grantsCaptain || option.effect.defersWage;
}

// Money is weighed at the wage that situations are written for.
constexpr int64_t kWage = 16'000;

float Takes(const EventEffect& effect) {
    return EffectWeight::Loss(effect, kWage) - EffectWeight::MoneyLoss(effect, kWage);
}

// One answer may be simply good; then another brings more, so there is something to choose.
void CheckGoodAnswers(std::string_view pool, std::string_view id,
                      const std::vector<EventOption>& options, Problems& problems) {
    const EventOption* good = nullptr;
    float most = 0;
    for (const EventOption& option : options) {
        if (!ChangesMore(option) && EffectWeight::Loss(option.effect, kWage) <= 0) {
            if (good)
                problems.Add(pool, id, "\"{}\" costs nothing, and neither does \"{}\"", option.text,
                             good->text);
            good = &option;
        } else {
            most = ChangesMore(option) ? std::numeric_limits<float>::max()
                                       : std::max(most, EffectWeight::Gain(option.effect, kWage));
        }
    }
    if (good && EffectWeight::Gain(good->effect, kWage) >= most)
        problems.Add(pool, id, "\"{}\" costs nothing and brings most", good->text);
}

void CheckPrices(std::string_view pool, std::string_view id,
                 const std::vector<EventOption>& options, Problems& problems) {
    CheckGoodAnswers(pool, id, options, problems);
    for (const EventOption& option : options) {
        const float takes = Takes(option.effect);
        if (takes > 0 && takes < EffectWeight::kLeastFelt)
            problems.Add(pool, id, "\"{}\" reads as safe, but takes something", option.text);
        const std::vector<double> gains = Gains(option.effect);
        for (const EventOption& other : options) {
            if (&other == &option || ChangesMore(other)) continue;
            const std::vector<double> others = Gains(other.effect);
            if (std::equal(gains.begin(), gains.end(), others.begin(), std::greater_equal<>()))
                problems.Add(pool, id, "nobody has a reason for \"{}\" beside \"{}\"", other.text,
                             option.text);
        }
    }
}

// A follow-up is judged without a match, so these never let it come.
bool AsksForAMatch(const EventDef& event) {
    constexpr EventNeed needs[] = {EventNeed::ClubInterest,    EventNeed::RecordNear,
                                   EventNeed::ScoredLastMatch, EventNeed::ScoredVsFormerClub,
                                   EventNeed::NewOwner,        EventNeed::FormerClubOpponent};
    return std::find(std::begin(needs), std::end(needs), event.need) != std::end(needs) ||
           Contains(event.gates, EventGate::Continental) ||
           Contains(event.gates, EventGate::Saturday);
}

void CheckEvent(const Content& content, const EventDef& event, const std::set<std::string>& flags,
                Problems& problems) {
    const auto add = [&](std::string_view what) { problems.Add("events", event.id, "{}", what); };
    if (event.title.empty() || event.text.empty()) add("title or text is missing");
    // The sheet has no other way out.
    if (std::count_if(event.options.begin(), event.options.end(), AlwaysVisible) < 2)
        add("two options must always be there");
    if (event.followUpOnly && AsksForAMatch(event)) add("a follow-up can't ask for a match");
    CheckPrices("events", event.id, event.options, problems);
    if (event.rollsInjury && event.need == EventNeed::Injured) add("rollsInjury needs a fit hero");
    if (!event.injury.empty() && !event.rollsInjury) add("an injury is named, but none is rolled");
    if (event.timing == EventTiming::BeforeMatch && event.need == EventNeed::Bench)
        add("whoever is on the bench meets nothing before a match");
    if (event.followUpOnly && event.timing != EventTiming::BeforeMatch &&
        (Contains(event.gates, EventGate::HomeMatch) ||
         Contains(event.gates, EventGate::AwayMatch)))
        add("a follow-up knows where a match is played only before it");
    if (event.maxSeason > 0 && event.maxSeason < event.minSeason)
        add("maxSeason is below minSeason");
    for (const std::string& flag : {event.requiresFlag, event.excludesFlag})
        if (!flag.empty() && !flags.contains(flag))
            problems.Add("events", event.id, "no option sets the flag {}", flag);
    for (const auto& origins : {event.originIds, event.excludedOrigins})
        for (const std::string& id : origins)
            CheckLink(content.origins, "origin", event, id, problems);
    CheckPlaceholders(event, event.title, problems);
    CheckPlaceholders(event, event.text, problems);
    for (const EventOption& option : event.options)
        CheckOption(content, event, option, problems);
}

// Whoever is better than the man he has comes only to those who have one, and not for ever.
void CheckBetterStaffComes(const Content& content, Problems& problems) {
    constexpr float kSoon = 8;  // times as often as others
    for (const EventDef& event : content.events)
        for (const EventOption& option : event.options)
            if (const LifestyleItemDef* item =
                    FindById(content.lifestyle, option.grantsLifestyleId);
                item && LifestyleKinds::IsStaff(item->category) && item->step > 1 &&
                event.weight < kSoon)
                problems.Add("events", event.id, "hardly anybody meets {}", item->id);
}

// No page hires people: they come with a situation or never.
void CheckStaffIsGiven(const Content& content, Problems& problems) {
    std::set<std::string> given;
    for (const EventDef& event : content.events)
        for (const EventOption& option : event.options)
            given.insert(option.grantsLifestyleId);
    for (const LifestyleItemDef& item : content.lifestyle) {
        if (!LifestyleKinds::IsStaff(item.category)) continue;
        if (!given.contains(item.id))
            problems.Add("lifestyle", item.id, "no situation brings this person");
        // A shield alone is nothing to who has no brand of ill repute.
        const float help = item.weeklyEnergyBonus + item.weeklyMoraleBonus + item.injuryRiskCut +
                           item.injuryHealBoost + item.xpBonus;
        if (help <= 0 && item.weeklyReputation < 1)
            problems.Add("lifestyle", item.id, "this person does nothing for the wage");
    }
    CheckBetterStaffComes(content, problems);
}

void CheckEvents(const Content& content, Problems& problems) {
    CheckIds("events", content.events, problems);
    std::set<std::string> ids, flags;
    for (const EventDef& event : content.events) {
        ids.insert(event.id);
        for (const EventOption& option : event.options)
            flags.insert(option.setsFlag);
    }
    for (const LegacyMemory& memory : content.tales.memories)
        if (!flags.contains(memory.flag))
            problems.Add("life/memories", memory.flag, "no option sets this flag");
    for (const char* id : kDirectedEvents)
        if (!ids.contains(id)) problems.Add("events", id, "it is missing");
    for (const EventDef& event : content.events) {
        CheckEvent(content, event, flags, problems);
        const bool directed = std::any_of(std::begin(kDirectedEvents), std::end(kDirectedEvents),
                                          [&](const char* id) { return event.id == id; });
        if (directed && !event.directedOnly)
            problems.Add("events", event.id, "it must be directedOnly");
    }
    for (const InterviewDef& interview : content.interviews)  // one ledger counts both
        if (ids.contains(interview.id))
            problems.Add("interviews", interview.id, "this is an event's id");
}

// ---- Interviews and drinks ----

void CheckInterviews(const Content& content, Problems& problems) {
    CheckIds("interviews", content.interviews, problems);
    std::set<InterviewTrigger> triggers;
    for (const InterviewDef& interview : content.interviews) {
        triggers.insert(interview.trigger);
        if (interview.question.empty())
            problems.Add("interviews", interview.id, "question is missing");
        if (!interview.IsUsable()) problems.Add("interviews", interview.id, "there are no answers");
        CheckPrices("interviews", interview.id, interview.options, problems);
        for (const EventOption& answer : interview.options)
            if (answer.text.empty() || answer.effect.resultText.empty())
                problems.Add("interviews", interview.id, "an answer without text or resultText");
        if (interview.maxRating > 0 && interview.maxRating < interview.minRating)
            problems.Add("interviews", interview.id, "maxRating is below minRating");
    }
    for (const EnumType::Entry& trigger : EnumTypeOf(InterviewTrigger{}).entries)
        if (!triggers.contains(static_cast<InterviewTrigger>(trigger.value)))
            problems.Add("interviews", trigger.name, "there is no interview after such a match");
}

void CheckDrinks(const Content& content, Problems& problems) {
    CheckIds("drinks", content.drinks, problems);
    bool forRookies = false, strong = false;
    for (const EnergyDrinkDef& drink : content.drinks) {
        forRookies |= drink.minReputation == 0;
        strong |= drink.energyRestore > 0.35f;
        if (drink.displayName.empty()) problems.Add("drinks", drink.id, "displayName is missing");
        if (drink.price <= 0) problems.Add("drinks", drink.id, "price is missing");
        if (drink.energyRestore <= 0 || drink.energyRestore > 1)
            problems.Add("drinks", drink.id, "energyRestore is {}", drink.energyRestore);
    }
    if (!forRookies) problems.Add("drinks", "all", "none has minReputation 0");
    if (!strong) problems.Add("drinks", "all", "none restores more than 0.35");
}

}  // namespace

// Whatever a match is like, there is something to say.
void CheckCommentary(const MatchCommentary& all, Problems& problems) {
    const std::pair<const char*, const MatchCommentary::Lines&> moods[] = {
        {"neutral", all.neutral},
        {"ownPressure", all.ownPressure},
        {"opponentPressure", all.opponentPressure},
        {"charged", all.charged},
        {"stoppage", all.stoppage},
        {"lateLeading", all.lateLeading},
        {"lateTrailing", all.lateTrailing},
        {"lateLevel", all.lateLevel}};
    for (const auto& [mood, lines] : moods) {
        const bool always = std::any_of(lines.begin(), lines.end(), [](const auto& line) {
            return line.gates.empty() && line.fromMinute < 1 && line.toMinute < 1;
        });
        if (!always) problems.Add("commentary", mood, "no line is always true");
        for (const CommentaryLine& line : lines)
            if (line.text.empty()) problems.Add("commentary", mood, "a line is missing");
    }
}

void CheckPools(const Content& content, Problems& problems) {
    CheckCommentary(content.commentary, problems);
    CheckEvents(content, problems);
    CheckStaffIsGiven(content, problems);
    CheckInterviews(content, problems);
    CheckDrinks(content, problems);
    CheckIds("lifestyle", content.lifestyle, problems);
    CheckIds("consumables", content.consumables, problems);
    CheckAchievements(content, problems);
}

// ---- Balance ----

void CheckBalance(const BalanceConfig& balance, Problems& problems) {
    const auto same = [&](std::string_view one, size_t length, std::string_view other,
                          size_t otherLength) {
        if (length != otherLength)
            problems.Add("balance", one, "{} values, but {} has {}", length, other, otherLength);
    };
    const auto counts = [&](std::string_view field, size_t length, size_t expected) {
        if (length != expected)
            problems.Add("balance", field, "{} values, not {}", length, expected);
    };
    const size_t anchors = balance.qualityAnchors.size();
    same("assistConversionAtAnchors", balance.assistConversionAtAnchors.size(), "qualityAnchors",
         anchors);
    same("shotFactorAtAnchors", balance.shotFactorAtAnchors.size(), "qualityAnchors", anchors);
    same("shotFactorStrikerAtAnchors", balance.shotFactorStrikerAtAnchors.size(), "qualityAnchors",
         anchors);
    same("valueAnchorMillions", balance.valueAnchorMillions.size(), "valueAnchorOvr",
         balance.valueAnchorOvr.size());
    same("valueAgeFactor", balance.valueAgeFactor.size(), "valueAgeUpTo",
         balance.valueAgeUpTo.size());
    same("valuePositionFactor", balance.valuePositionFactor.size(), "valuePositionIds",
         balance.valuePositionIds.size());
    counts("matchEpisodeNoise", balance.matchEpisodeNoise.size(), 5);
    counts("wageWealthByPrestige", balance.wageWealthByPrestige.size(), 5);
    counts("transferFeeBySeasonsLeft", balance.transferFeeBySeasonsLeft.size(), 3);
    counts("energyLevelCosts", balance.energyLevelCosts.size(), 10);
    counts("weakFootUpgradeCosts", balance.weakFootUpgradeCosts.size(), 4);
    // They raise no rating: whoever buys them early must not fall behind by it.
    const auto extra = [&](std::string_view field, const std::vector<int>& costs) {
        if (std::accumulate(costs.begin(), costs.end(), 0) > 10 * balance.UpgradeCost(80))
            problems.Add("balance", field, "dearer than ten points of an attribute at 80");
    };
    extra("energyLevelCosts", balance.energyLevelCosts);
    extra("weakFootUpgradeCosts", balance.weakFootUpgradeCosts);
    if (static_cast<float>(balance.demandPremiumWeeks) > balance.demandPayHard)
        problems.Add("balance", "demandPremiumWeeks", "everybody would ask for stricter tasks");
    if (balance.adMoraleGain >= balance.lifePsychologyMorale)
        problems.Add("balance", "adMoraleGain", "nobody would pay a psychologist for less");
    if (!std::is_sorted(balance.qualityAnchors.begin(), balance.qualityAnchors.end()))
        problems.Add("balance", "qualityAnchors", "they must rise");
    if (!std::is_sorted(balance.valueAnchorOvr.begin(), balance.valueAnchorOvr.end()))
        problems.Add("balance", "valueAnchorOvr", "they must rise");
    if (balance.seasonWeeks != 40) problems.Add("balance", "seasonWeeks", "the calendar has 40");
}
