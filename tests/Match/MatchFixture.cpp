#include "Match/MatchFixture.h"

#include <algorithm>
#include <stdexcept>

#include "Flow/ShippedContent.h"

static PositionDef MakePosition(const char* id, float attack, float playmaking, float defense) {
    PositionDef position;
    position.id = id;
    position.attackShare = attack;
    position.playmakingShare = playmaking;
    position.defenseShare = defense;
    for (const AttributeType type : {AttributeType::Finishing, AttributeType::Passing,
                                     AttributeType::Tackling, AttributeType::Crossing})
        position.ovrWeights.push_back({type, 1});
    return position;
}

static MomentTypeDef MakeMoment(const char* id, MomentCategory category, AttributeType attribute) {
    MomentTypeDef moment;
    moment.id = id;
    moment.displayName = id;
    moment.category = category;
    moment.promptText = std::string("Приём ") + id;
    moment.successTexts = {"Удалось.", "Отлично вышло."};
    moment.failTexts = {"Вратарь на месте.", "Защитник накрывает."};
    moment.foulTexts = {"Фол."};
    moment.attributeWeights = {{attribute, 0.4f}};
    return moment;
}

static std::vector<MomentTypeDef> MakeMoments() {
    std::vector<MomentTypeDef> moments;
    for (const char* id : {"shot_box", "long_shot", "volley"}) {
        moments.push_back(MakeMoment(id, MomentCategory::Attack, AttributeType::Finishing));
        moments.back().isGoalAttempt = true;
        moments.back().footUse = FootUse::Foot;
    }
    for (const char* id : {"through_ball", "cross", "switch_play"}) {
        moments.push_back(MakeMoment(id, MomentCategory::Playmaking, AttributeType::Passing));
        moments.back().footUse = FootUse::Delivery;
    }
    for (const char* id : {"tackle", "interception", "block_shot"}) {
        moments.push_back(MakeMoment(id, MomentCategory::Defense, AttributeType::Tackling));
        moments.back().foulChanceOnFail = 0.4f;
        moments.back().straightRedShare = 0.05f;
        moments.back().inPenaltyBox = moments.back().id == "block_shot";
    }
    moments.push_back(MakeMoment("kill_time", MomentCategory::Situational, AttributeType::Passing));
    moments.back().createsChance = false;
    moments.push_back(MakeMoment("corner", MomentCategory::Playmaking, AttributeType::Crossing));
    moments.back().sceneOnly = true;
    return moments;
}

static SituationOption Offer(const std::vector<MomentTypeDef>& moments, const char* id,
                             std::vector<std::string> next = {}) {
    const auto find = [&](const std::string& wanted) {
        return &*std::find_if(moments.begin(), moments.end(),
                              [&](const MomentTypeDef& moment) { return moment.id == wanted; });
    };
    SituationOption option;
    option.moment = id;
    option.label = std::string("Вариант ") + id;
    option.next = next;
    option.actions.moment = find(id);
    for (const std::string& step : next)
        option.actions.next.push_back(find(step));
    return option;
}

static SituationDef MakeScene(const char* id, MomentCategory category) {
    SituationDef scene;
    scene.id = id;
    scene.category = category;
    scene.sceneText = std::string("Сцена ") + id;
    return scene;
}

static void AddScenes(MatchContent& content) {
    const std::vector<MomentTypeDef>& moments = content.moments;
    const auto add = [&](SituationDef scene, std::vector<SituationOption> options) {
        scene.options = std::move(options);
        content.scenes.push_back(std::move(scene));
    };
    add(MakeScene("break", MomentCategory::Attack),
        {Offer(moments, "cross", {"shot_box", "volley"}), Offer(moments, "long_shot")});
    SituationDef corner = MakeScene("corner_taker", MomentCategory::Playmaking);
    corner.setPiece = SetPieceRole::Taker;
    add(corner, {Offer(moments, "corner"), Offer(moments, "cross")});
    SituationDef late = MakeScene("hold_it", MomentCategory::Situational);
    late.fromMinute = 75;
    add(late, {Offer(moments, "kill_time"), Offer(moments, "long_shot")});
    SituationDef sentOn = MakeScene("sent_on", MomentCategory::Situational);
    sentOn.fromBench = true;
    add(sentOn, {Offer(moments, "kill_time"), Offer(moments, "long_shot")});
    SituationDef rescue = MakeScene("rescue", MomentCategory::Attack);
    rescue.substituteChasing = true;
    add(rescue, {Offer(moments, "shot_box"), Offer(moments, "volley")});
}

const MatchContent& TestContent() {
    static const MatchContent content = [] {
        MatchContent made;
        made.positions = {MakePosition("st", 0.75f, 0.2f, 0.05f),
                          MakePosition("cm", 0.3f, 0.4f, 0.3f),
                          MakePosition("cb", 0.05f, 0.15f, 0.8f)};
        made.moments = MakeMoments();
        AddScenes(made);
        return made;
    }();
    return content;
}

template <class T>
static const T& ById(const std::vector<T>& list, std::string_view id) {
    for (const T& one : list)
        if (one.id == id) return one;
    throw std::out_of_range(std::string(id));
}

const PositionDef& MatchContent::Position(std::string_view id) const {
    return ById(positions, id);
}
const MomentTypeDef& MatchContent::Moment(std::string_view id) const {
    return ById(moments, id);
}

MatchSetup MakeSetup(int seed, std::string_view positionId) {
    static const BalanceConfig config;
    MatchSetup setup;
    setup.config = &config;
    setup.commentary = &ShippedContent().commentary;
    setup.seed = seed;
    setup.attributes.emplace().fill(65);
    setup.position = &TestContent().Position(positionId);
    setup.momentPool = TestContent().moments;
    setup.situationPool = TestContent().scenes;
    setup.teamName = "Заря";
    setup.opponentName = "Вымпел";
    setup.teamScorers = {{"Орлов", 40, 10}, {"Белов", 20, 30}, {"Котов", 10, 40}};
    setup.opponentScorers = {{"Серов", 40, 10}, {"Лосев", 20, 30}};
    return setup;
}

void Finish(MatchEngine& match, int choiceSeed) {
    Random choices(choiceSeed);
    MatchSimulator::PlayOut(match, ChoicePolicy::Random, choices);
}

bool AdvanceToDecision(MatchEngine& match) {
    while (match.Phase != MatchPhase::AwaitingChoice && match.Phase != MatchPhase::Finished)
        match.Advance();
    return match.Phase == MatchPhase::AwaitingChoice;
}

int CountEvents(const MatchEngine& match, MatchEventType type) {
    return static_cast<int>(
        std::count_if(match.Events.begin(), match.Events.end(),
                      [&](const MatchEvent& event) { return event.type == type; }));
}

bool Tells(const MatchEngine& match, std::string_view text) {
    return std::any_of(match.Events.begin(), match.Events.end(), [&](const MatchEvent& event) {
        return event.text.find(text) != std::string::npos;
    });
}
