#include "Dev/Pages/MatchStudio.h"

#include <array>
#include <cstdlib>

#include "Core/L.h"
#include "Data/Content.h"
#include "Match/PenaltyService.h"
#include "Match/Scenes.h"
#include "Platform/Lists.h"
#include "Players/Exhibition.h"
#include "UI/Kit/Parts.h"
#include "UI/Pitch/HighlightPatterns.h"
#include "UI/Pitch/PitchView.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Match/MatchPage.h"

using Wishes = std::map<std::string, std::string>;

namespace {

std::string Wish(const Wishes& wishes, const std::string& name, const std::string& otherwise = {}) {
    const auto found = wishes.find(name);
    return found == wishes.end() || found->second.empty() ? otherwise : found->second;
}

int Number(const Wishes& wishes, const std::string& name, int otherwise) {
    const std::string wish = Wish(wishes, name);
    return wish.empty() ? otherwise : std::atoi(wish.c_str());
}

const PositionDef& Position(const Content& content, const Wishes& wishes) {
    const PositionDef* position = content.FindPosition(Wish(wishes, "position", "st"));
    return position ? *position : *content.FindPosition("st");
}

// How a decision can end.
struct End {
    const char* name;
    bool success = false, goal = false, assist = false;
    MomentFailKind fail = MomentFailKind::None;
    ChanceEnd chance = ChanceEnd::Miss;  // the same for a move of others
    PenOutcome penalty = PenOutcome::Missed;
    std::optional<ChanceEnd> mateShot = {};
    bool penaltyWon = false, foul = false;
    std::optional<ChanceEnd> theirShot = {};
};
constexpr std::array kEnds = {
    End{"Goal", true, true, false, MomentFailKind::None, ChanceEnd::Goal, PenOutcome::Goal},
    End{"Success", true},
    End{"Assist", true, false, true},
    End{"KeeperSave", false, false, false, MomentFailKind::KeeperSave, ChanceEnd::Save,
        PenOutcome::Saved},
    End{"DefenderBlock", false, false, false, MomentFailKind::DefenderBlock, ChanceEnd::Block},
    End{"Woodwork", false, false, false, MomentFailKind::Woodwork, ChanceEnd::Post,
        PenOutcome::Post},
    End{"MissWide", false, false, false, MomentFailKind::MissWide, ChanceEnd::Miss},
    End{.name = "Over", .chance = ChanceEnd::Over, .penalty = PenOutcome::Over},
    End{"Offside", false, false, false, MomentFailKind::Offside, ChanceEnd::Offside},
    End{"GoalLineClearance", false, false, false, MomentFailKind::GoalLineClearance},
    End{"DefenderTackle", false, false, false, MomentFailKind::DefenderTackle},
    End{"Intercepted", false, false, false, MomentFailKind::Intercepted},
    End{"Failure"},
    End{.name = "MateSaved", .success = true, .mateShot = ChanceEnd::Save},
    End{.name = "MateBlocked", .success = true, .mateShot = ChanceEnd::Block},
    End{.name = "MateWide", .success = true, .mateShot = ChanceEnd::Miss},
    End{.name = "MatePost", .success = true, .mateShot = ChanceEnd::Post},
    End{.name = "PenaltyWon", .penaltyWon = true},
    End{.name = "HisFoul", .foul = true},
    End{.name = "TheyScore", .theirShot = ChanceEnd::Goal},
    End{.name = "TheyMiss", .theirShot = ChanceEnd::Save}};

class StudioPage : public Page {
public:
    StudioPage(const Content& content, const Wishes& wishes)
        : content(content),
          setup(Exhibition(content, 7).Match(Position(content, wishes), Number(wishes, "seed", 7))),
          pitch(std::make_shared<PitchView>()),
          shown(Wish(wishes, "match")),
          repeats(!shown.empty()),
          own(Wish(wishes, "side") != "rival") {
        const std::string wanted = Wish(wishes, "end", "Goal");
        for (size_t i = 0; i < kEnds.size(); ++i)
            if (kEnds[i].name == wanted) end = i;
        pitch->Start(setup, 27);
        if (wishes.contains("turned")) pitch->KickOff(MatchBreak::HalfTime);
    }

    std::string_view Name() const override { return "match-studio"; }

    void Fill(Element& page) override {
        page.New("match-field").New("match-field__pitch").Add(pitch);
        Parts::Choices ends;
        for (const End& one : kEnds)
            ends.emplace_back(one.name);
        Parts::Chips(page, ends, static_cast<int>(end), [this](int chosen) {
            end = static_cast<size_t>(chosen);
            Refill();
        });
        Parts::Switch(page, {"Own", "Rival"}, own ? 0 : 1, [this](int chosen) {
            own = chosen == 0;
            Refill();
        });
        words = &page.NewLabel("inset");
        Element& list = Parts::Body(page);
        const auto add = [&](std::string_view name) {
            Parts::Row(list, name, [this, name] { Show(std::string(name)); });
        };
        for (const HighlightPattern& move : HighlightPattern::All())
            add(move.name);
        add("Penalty");
        for (const MomentTypeDef& moment : content.moments)
            add(moment.id);
        for (const SituationDef& scene : content.scenes)
            add(scene.id);
        if (repeats) page.After(300, [this] { Show(shown); });
    }

private:
    void Show(const std::string& name) {
        shown = name;
        const MomentTypeDef* action = content.FindMoment(name);
        if (action) return ShowDecision(*action);
        for (const SituationDef& scene : content.scenes)
            if (scene.id == name) return ShowScene(scene);
        pitch->AskForMove(name);
        const MatchChance chance{
            .own = own,
            .end = kEnds[end].chance,
            .start = name == "Penalty" ? ChanceStart::Penalty : ChanceStart::OpenPlay};
        pitch->ShowChance(chance, {}, [this] { Again(); });
    }

    // As he sees it before he chooses, with the words beside the picture.
    void ShowScene(const SituationDef& scene) {
        const PendingMoment moment = MatchPlay::MomentOfScene(scene, 30);
        std::string text = scene.sceneText;
        for (const MomentOption& option : moment.options)
            text += " / " + option.label;
        words->SetText(text);
        pitch->ShowDecision(moment, {});
    }

    const SituationDef& SetPieceWith(const MomentTypeDef& action) const {
        return *FirstOf(content.scenes, [&](const SituationDef& scene) {
            return scene.setPiece != SetPieceRole::None &&
                   FirstOf(scene.options, [&](const SituationOption& option) {
                       return option.moment == action.id;
                   });
        });
    }

    void ShowDecision(const MomentTypeDef& action) {
        PendingMoment moment;
        moment.minute = 30;
        moment.category = action.category;
        if (action.id.starts_with("sp_"))
            moment = MatchPlay::MomentOfScene(SetPieceWith(action), 30);
        moment.options = {{.moment = &action}};
        if (action.KnownAs() == PenaltyTaker::LateKick) {  // seen like one that is awarded to him
            moment.penalty = PenaltyState{};
            moment.options.resize(3);
            pitch->ShowDecision(moment, {});
            moment.penalty->step = 1;
        }
        MomentResult result;
        result.moment = &action;
        result.success = kEnds[end].success;
        result.goal = kEnds[end].goal;
        result.assist = kEnds[end].assist;
        result.failKind = kEnds[end].fail;
        result.mateShot = kEnds[end].mateShot;
        result.penaltyWon = kEnds[end].penaltyWon;
        result.foul = kEnds[end].foul;
        result.theirShot = kEnds[end].theirShot;
        const auto answer = [this, result, penalty = moment.penalty.has_value()] {
            const std::optional<PenOutcome> kick =
                penalty ? std::optional(kEnds[end].penalty) : std::nullopt;
            pitch->After(900, [this, result, kick] {
                pitch->ShowOutcome(result, 0, kick, {}, [this] { Again(); });
            });
        };
        pitch->ShowDecision(moment, answer);
    }

    void Again() {
        if (repeats) pitch->After(600, [this] { Show(shown); });
    }

    const Content& content;
    const MatchSetup setup;
    Ref<PitchView> pitch;
    Element* words = nullptr;
    std::string shown;
    const bool repeats;
    size_t end = 0;
    bool own = true;
};

// What a match refers to, as long as it is played.
struct Evening {
    explicit Evening(const Content& content) : exhibition(content, 7) {}

    Exhibition exhibition;
    std::vector<SituationDef> only;  // ?match=play&scene=ID: no other comes
    PositionDef leaning;             // towards what the scene is about
};

void ShowOnly(const SituationDef& scene, Evening& evening, MatchSetup& setup) {
    evening.only = {scene};
    setup.situationPool = evening.only;
    evening.leaning = *setup.position;
    evening.leaning.attackShare = scene.category == MomentCategory::Attack;
    evening.leaning.playmakingShare = scene.category == MomentCategory::Playmaking;
    evening.leaning.defenseShare = scene.category == MomentCategory::Defense;
    setup.position = &evening.leaning;
}

void PlayWhole(CareerScreen& screen, const Wishes& wishes) {
    const auto evening = std::make_shared<Evening>(screen.content);
    MatchSetup setup =
        evening->exhibition.Match(Position(screen.content, wishes), Number(wishes, "seed", 7));
    const WorldDef& world = screen.content.world;
    if (const ClubEntry* club = world.TryGetClub(Wish(wishes, "club"))) {
        setup.teamName = L::T(club->clubName);
        setup.teamCrest = world.CrestOf(club->id);
    }
    if (const ClubEntry* club = world.TryGetClub(Wish(wishes, "rival"))) {
        setup.opponentName = L::T(club->clubName);
        setup.opponentCrest = world.CrestOf(club->id);
    }
    if (wishes.contains("away")) setup.isHome = false;
    for (const SituationDef& scene : screen.content.scenes)
        if (scene.id == Wish(wishes, "scene")) ShowOnly(scene, *evening, setup);
    setup.enterMinute = Number(wishes, "enter", 0);
    setup.knockout = wishes.contains("cup");
    setup.tablePoints = !setup.knockout;
    if (setup.knockout)
        setup.greatDay = {GreatDay::Kind::Final, Wish(wishes, "cup", L::T("финал")), {}};
    MatchPage& page = screen.Open<MatchPage>(std::make_shared<const MatchSetup>(std::move(setup)),
                                             [evening](const MatchResult&) {});
    page.Match().SetSpeed(Number(wishes, "speed", 1));
}

}  // namespace

void MatchStudio::Open(CareerScreen& screen, const Wishes& wishes) {
    if (Wish(wishes, "match") == "play") return PlayWhole(screen, wishes);
    screen.Open<StudioPage>(screen.content, wishes);
}
