#include <algorithm>
#include <map>
#include <set>

#include "Data/ContentRules.h"
#include "Platform/Lists.h"
#include "Platform/Text.h"

namespace {

bool HasWord(std::string_view text, std::string_view word) {
    const auto isLetter = [&](size_t at) { return at < text.size() && text[at] < 0; };
    for (size_t at = text.find(word); at != text.npos; at = text.find(word, at + 1))
        if (!isLetter(at - 1) && !isLetter(at + word.size())) return true;
    return false;
}

// The pitch shows the one cause that the text of a missed shot names. Who loses the ball may have
// lost it anyhow; who defends has lost to somebody, and there is none.
void CheckFailText(const MomentTypeDef& moment, const std::string& text, Problems& problems) {
    size_t causes = moment.FailKindsIn(text).size();
    if (moment.isGoalAttempt)
        causes += HasWord(Text::Lower(text), "мимо") || HasWord(Text::Lower(text), "рядом со");
    const bool defends =
        moment.category == MomentCategory::Defense || moment.move == HeroMove::Tackle;
    const size_t least = moment.isGoalAttempt, most = defends ? 0 : 1;
    if (causes < least || causes > most)
        problems.Add("moments", moment.id, "failTexts: {} causes: \"{}\"", causes, text);
}

// The game itself says that there is a goal; and after a pass there may be none.
void CheckSuccessText(const MomentTypeDef& moment, const std::string& text, Problems& problems) {
    for (const char* goal : {"гол", "гола", "голом", "голу"})
        if (HasWord(Text::Lower(text), goal))
            problems.Add("moments", moment.id, "successTexts: \"{}\" speaks of a goal", text);
}

void CheckTexts(const MomentTypeDef& moment, std::string_view field,
                const std::vector<std::string>& texts, size_t least, Problems& problems) {
    if (texts.size() < least)
        problems.Add("moments", moment.id, "{}: {} texts, {} are needed", field, texts.size(),
                     least);
    for (const std::string& text : texts) {
        if (text.empty()) problems.Add("moments", moment.id, "{}: an empty text", field);
        if (text.find_first_of("{}") != text.npos)
            problems.Add("moments", moment.id, "{}: nothing fills the braces of \"{}\"", field,
                         text);
    }
}

void CheckWeights(const Content& content, const MomentTypeDef& moment, Problems& problems) {
    const auto& weights = moment.attributeWeights;
    for (const AttributeWeight& entry : weights)
        if (entry.attribute == AttributeType::Consistency || entry.weight <= 0)
            problems.Add("moments", moment.id, "{} cannot weigh {}", NameOf(entry.attribute),
                         entry.weight);
    for (const PositionDef& position : content.positions)
        if (moment.FitsPosition(position.id) &&
            std::none_of(weights.begin(), weights.end(), [&](const AttributeWeight& entry) {
                return position.Uses(entry.attribute);
            }))
            problems.Add("moments", moment.id, "none of its attributes counts for {}", position.id);
}

void CheckMoment(const Content& content, const MomentTypeDef& moment, Problems& problems) {
    const auto add = [&](std::string_view what) { problems.Add("moments", moment.id, "{}", what); };
    if (moment.displayName.empty()) add("displayName is missing");
    if (moment.promptText.empty()) add("promptText is missing");
    const MomentTypeDef* other = content.FindMoment(moment.like);
    if (!moment.like.empty() && (!other || !other->like.empty()))
        add("like names no action, or one that is like a third");
    for (const std::string& id : moment.positions)
        if (!content.FindPosition(id))
            problems.Add("moments", moment.id, "there is no position {}", id);
    CheckWeights(content, moment, problems);
    CheckTexts(moment, "successTexts", moment.successTexts, 3, problems);
    CheckTexts(moment, "failTexts", moment.failTexts, 3, problems);
    CheckTexts(moment, "foulTexts", moment.foulTexts, moment.foulChanceOnFail > 0 ? 2 : 0,
               problems);
    for (const std::string& text : moment.failTexts)
        CheckFailText(moment, text, problems);
    for (const std::string& text : moment.successTexts)
        CheckSuccessText(moment, text, problems);
    if (!moment.foulTexts.empty() && moment.foulChanceOnFail <= 0)
        add("it has foulTexts, but cannot be a foul");
    if (moment.foulChanceOnFail >= 1) add("it has failTexts, but nobody fails without a foul");

    const bool defends = moment.category == MomentCategory::Defense;
    if (defends && (moment.isGoalAttempt || moment.footUse != FootUse::None))
        add("a defending moment is no shot and no kick");
    if (defends == (moment.counts == CountsAs::Nothing))
        add("a defending moment counts as something, no other");
    if (moment.pass == PassWay::None && moment.move == HeroMove::None)
        add("it has neither pass nor move");
    if (!defends && moment.move != HeroMove::Tackle &&
        moment.picture == PitchArchetype::MidfieldDuel)
        add("picture is missing");
    if (moment.inPenaltyBox && !defends)
        add("inPenaltyBox means the own box: a foul there is a penalty for the rival");
    if ((moment.KnownAs() == "kill_time" || moment.KnownAs() == "calm_the_game") &&
        (moment.category != MomentCategory::Situational || moment.isGoalAttempt ||
         moment.createsChance))
        add("holding the ball is Situational, no shot, and makes no chance");
}

void CheckRepeats(const Content& content, Problems& problems) {
    std::map<std::string, std::string> seen;
    for (const MomentTypeDef& moment : content.moments) {
        std::vector<std::string> texts = {moment.displayName, moment.promptText};
        for (const auto* list : {&moment.successTexts, &moment.failTexts, &moment.foulTexts})
            texts.insert(texts.end(), list->begin(), list->end());
        for (const std::string& text : texts)
            if (const auto [same, isNew] = seen.emplace(text, moment.id); !isNew)
                problems.Add("moments", moment.id, "{} says the same: \"{}\"", same->second, text);
    }
}

float ShareOf(const PositionDef& position, MomentCategory category) {
    if (category == MomentCategory::Attack) return position.attackShare;
    if (category == MomentCategory::Playmaking) return position.playmakingShare;
    return category == MomentCategory::Defense ? position.defenseShare : 0;
}

// A decision shows two or three actions of one category, and not always the same.
void CheckChoices(const Content& content, const PositionDef& position, Problems& problems) {
    using enum MomentCategory;
    for (const MomentCategory category : {Attack, Playmaking, Defense}) {
        const auto choices = std::count_if(
            content.moments.begin(), content.moments.end(), [&](const MomentTypeDef& moment) {
                return !moment.sceneOnly && moment.category == category &&
                       moment.FitsPosition(position.id);
            });
        if (ShareOf(position, category) > 0 && choices < 5)
            problems.Add("moments", position.id, "{} moments of {}, 5 are needed", choices,
                         NameOf(category));
    }
    if (std::none_of(content.moments.begin(), content.moments.end(),
                     [&](const MomentTypeDef& moment) {
                         return moment.category == Situational && moment.FitsPosition(position.id);
                     }))
        problems.Add("moments", position.id, "no Situational moment");
}

}  // namespace

void CheckMoments(const Content& content, Problems& problems) {
    CheckIds("moments", content.moments, problems);
    for (const MomentTypeDef& moment : content.moments)
        CheckMoment(content, moment, problems);
    CheckRepeats(content, problems);
    for (const PositionDef& position : content.positions)
        CheckChoices(content, position, problems);
}

// ---- Scenes ----

namespace {

// The first step's success is the text of the second: it must neither end nor change the attack.
void CheckChain(const SituationDef& scene, const SituationOption& option, Problems& problems) {
    if (option.next.size() < 2 || option.next.size() > 3)
        problems.Add("scenes", scene.id, "{}: {} moments follow, not 2 or 3", option.moment,
                     option.next.size());
    if (option.actions.moment &&
        (option.actions.moment->isGoalAttempt || option.actions.moment->createsChance))
        problems.Add("scenes", scene.id, "{} opens a chain: no shot, and createsChance must be off",
                     option.moment);
}

// What a choice leads to must be in the hero's repertoire, or his skills hardly count.
void CheckRepertoire(const Content& content, const SituationDef& scene,
                     const SituationOption& option, Problems& problems) {
    std::vector<const MomentTypeDef*> moments = option.actions.next;
    moments.push_back(option.actions.moment);
    for (const PositionDef& position : content.positions)
        for (const MomentTypeDef* moment : moments)
            if (moment && scene.FitsPosition(position.id) && !moment->FitsPosition(position.id))
                problems.Add("scenes", scene.id, "{} is not for {}", moment->id, position.id);
}

bool Offers(const SituationOption& option, const std::string& moment) {
    return option.moment == moment || Contains(option.next, moment);
}

bool ShowsSetPiece(const SituationDef& scene) {
    using enum PitchArchetype;
    constexpr PitchArchetype kOwn[] = {CornerKick, FreeKickDirect, FreeKickWide};
    constexpr PitchArchetype kTheirs[] = {CornerDefend, FreeKickDefend, FreeKickWideDefend};
    return Contains(scene.IsOwnSetPiece() ? kOwn : kTheirs, scene.picture);
}

void CheckScene(const Content& content, const SituationDef& scene, Problems& problems) {
    const auto add = [&](std::string_view what) { problems.Add("scenes", scene.id, "{}", what); };
    if (!scene.IsUsable()) add("it needs a sceneText and two options");
    if (scene.options.size() > 4) add("more than 4 options");
    for (const std::string& id : scene.positions)
        if (!content.FindPosition(id))
            problems.Add("scenes", scene.id, "there is no position {}", id);
    std::set<std::string> offered;
    for (const SituationOption& option : scene.options) {
        if (!offered.insert(option.moment).second)
            problems.Add("scenes", scene.id, "{} is offered twice", option.moment);
        if (option.label.empty())
            problems.Add("scenes", scene.id, "{}: label is missing", option.moment);
        if (option.LeadsToNext()) CheckChain(scene, option, problems);
        CheckRepertoire(content, scene, option, problems);
    }
    if (std::none_of(scene.options.begin(), scene.options.end(), [](const auto& option) {
            constexpr float kCareful = 0.15f;
            return option.actions.moment && option.actions.moment->foulChanceOnFail <= kCareful;
        }))
        add("every answer risks a foul: offer hold_off, drop_deep or wait_pass");
    if (scene.sceneText.find_first_of("{}") != std::string::npos)
        add("nothing fills the braces of sceneText");
    if (scene.id.find("corner") != std::string::npos && scene.setPiece == SetPieceRole::None)
        add("a corner is a set piece");
    if (scene.setPiece != SetPieceRole::None && !ShowsSetPiece(scene))
        add("its picture is no corner or free kick of that side");
    for (const char* id : {"st", "cb", "defensive_mid"})
        if (scene.setPiece == SetPieceRole::Taker && scene.FitsPosition(id))
            problems.Add("scenes", scene.id, "{} never takes set pieces", id);
}

// Late in a close match every position must have something to decide, whatever the score.
void CheckCoverage(const Content& content, const PositionDef& position, Problems& problems) {
    const auto has = [&](auto&& fits) {
        return std::any_of(content.scenes.begin(), content.scenes.end(),
                           [&](const SituationDef& scene) {
                               return scene.FitsPosition(position.id) && fits(scene);
                           });
    };
    for (const int difference : {1, 0, -1})
        if (!has([&](const SituationDef& scene) {
                return scene.category == MomentCategory::Situational && !scene.substituteChasing &&
                       !scene.fromBench && scene.setPiece == SetPieceRole::None &&
                       scene.FitsContext(80, difference);
            }))
            problems.Add("scenes", position.id, "no Situational scene at a difference of {}",
                         difference);
    if (!has([](const SituationDef& scene) { return scene.substituteChasing; }))
        problems.Add("scenes", position.id, "no scene for a substitute whose side is behind");
}

}  // namespace

void CheckScenes(const Content& content, Problems& problems) {
    CheckIds("scenes", content.scenes, problems);
    if (content.scenes.size() < 80) problems.Add("scenes", "all", "only {}", content.scenes.size());
    for (const SituationDef& scene : content.scenes)
        CheckScene(content, scene, problems);
    for (const PositionDef& position : content.positions)
        CheckCoverage(content, position, problems);
    for (const MomentTypeDef& moment : content.moments)
        if (std::none_of(content.scenes.begin(), content.scenes.end(), [&](const auto& scene) {
                return std::any_of(scene.options.begin(), scene.options.end(),
                                   [&](const auto& option) { return Offers(option, moment.id); });
            }))
            problems.Add("moments", moment.id, "no scene offers it");
}
