#include "UI/Pitch/PitchView.h"

#include <algorithm>
#include <utility>

#include "Core/L.h"
#include "Data/PositionDef.h"
#include "UI/Pitch/LeadIn.h"
#include "UI/Pitch/PitchState.h"

PitchView::PitchView() : Element(ElementKind::Plain, "pitch") {
    IgnorePointer();
    state = std::make_unique<State>(*this);
}

PitchView::~PitchView() = default;

void PitchView::Start(const MatchSetup& setup, int shirtNumber) {
    State& now = *state;
    now.look.kits = PitchKits::Of(setup.hasTeamCrest ? &setup.teamCrest : nullptr,
                                  setup.hasOpponentCrest ? &setup.opponentCrest : nullptr);
    now.look.turned = false;
    RemoveClass("pitch--turned");
    now.look.SetWeather(setup.seed,
                        setup.knockout || setup.neutral || setup.mark == MatchMark::Derby,
                        setup.knockout && setup.neutral);
    now.rain.ToggleClass("hidden", !now.look.rain);
    now.isHome = setup.isHome;
    now.hero = {setup.position ? RoleOf(setup.position->id) : PitchRole::Striker,
                setup.enterMinute < 1};
    now.heroNumber = shirtNumber;
    now.positionId = setup.position ? setup.position->id : "st";
    now.seed = setup.seed;
    now.deck.random = Random(setup.seed);
    now.live = {};
    now.live.heroHome = HomeOf(now.positionId, now.seed);
    now.effects = {};
    now.shows.clear();
    now.playing = now.clipStays = now.awaitsAnswer = false;
    now.shown = 0;
    now.ground.Repaint();
}

const std::vector<OptionAim>& PitchView::Aims() const {
    return state->aims;
}

const PitchKits& PitchView::Kits() const {
    return state->look.kits;
}

Point PitchView::Ball() const {
    return state->onPitch ? state->clip.BallAt(state->second).place : state->live.ball;
}

std::optional<bool> PitchView::OwnBall() const {
    if (!state->onPitch) return state->live.own;
    const PitchClip::Ball ball = state->clip.BallAt(state->second);
    const int holder = std::max(ball.carrier, ball.receiver);
    if (holder < 0) return std::nullopt;
    return state->clip.runners[static_cast<size_t>(holder)].own;
}

bool PitchView::ShowsPlayers() const {
    return state->onPitch;
}

bool PitchView::EndsChanged() const {
    return state->look.turned;
}

void PitchView::KickOff(MatchBreak after) {
    const bool turned = after == MatchBreak::HalfTime || after == MatchBreak::ExtraTimeHalf;
    state->look.turned = turned;
    ToggleClass("pitch--turned", turned);
    state->captions.Hush();
    state->live.KickOff(state->isHome == (after == MatchBreak::None), State::kAfterGoal);
}

void PitchView::Follow(const PlayNews& news) {
    state->live.Follow(news);
    state->hero.onPitch = news.heroPlays;
}

void PitchView::SetSpeed(int speed) {
    state->speed = speed;
    ToggleClass("pitch--held", speed == 0);
}

void PitchView::Cover(bool covered) {
    state->covered = covered;
}

void PitchView::ShowChance(const MatchChance& chance, Then seen, Then over) {
    if (chance.end == ChanceEnd::NoShot) {
        if (seen) seen();
        if (over) over();
        return;
    }
    State& now = *state;
    State::Show show{.seen = std::move(seen), .over = std::move(over)};
    if (chance.start == ChanceStart::Penalty) {
        show.begin = [&now, chance] { now.BeginPenalty(chance); };
        show.stays = true;
        show.from = LeadIntoPenalty(chance.own);
    } else {
        const HighlightPattern* asked = HighlightPattern::Named(std::exchange(now.askedMove, {}));
        const HighlightPattern& move = asked ? *asked : now.deck.Deal(chance, now.BallBefore());
        show.begin = [&now, chance, &move] { now.BeginHighlight(chance, move); };
        show.from = LeadInto(chance, move, now.BallBefore());
    }
    now.shows.push_back(std::move(show));
}

void PitchView::AskForMove(std::string_view move) {
    state->askedMove = move;
}

void PitchView::ShowDecision(const PendingMoment& moment, Then ready) {
    State& now = *state;
    now.asked = moment;
    now.shows.push_back({.begin = [&now, moment] { now.BeginDecision(moment); },
                         .seen = std::move(ready),
                         .stays = true,
                         .asks = true,
                         .from = LeadInto(BuildScene(moment, now.positionId, now.seed))});
}

void PitchView::PointAt(int option) {
    state->pointedAt = option;
    state->moving.Repaint();
}

void PitchView::ShowOutcome(const MomentResult& result, int option,
                            std::optional<PenOutcome> penalty, Then seen, Then over) {
    const PendingMoment& asked = state->asked;
    // He has chosen the corner of a penalty: the kick is still to come.
    const bool isKick = asked.penalty && asked.penalty->step > 0;
    const bool isOnlyWords = option >= 0 && !result.moment && !isKick;
    if (isOnlyWords)
        return state->shows.push_back({.seen = std::move(seen), .over = std::move(over)});
    const auto index = static_cast<size_t>(option);
    const bool leadsOn = option >= 0 && index < asked.options.size() && result.success &&
                         asked.options[index].LeadsToNext();
    const bool toTheSpot = result.penaltyWon || result.penaltyAgainst;
    const bool stays = leadsOn || state->live.news.shootout || toTheSpot;
    state->shows.push_back(
        {.begin = [this, result, option, penalty,
                   leadsOn] { state->BeginOutcome(result, option, penalty, leadsOn); },
         .seen = std::move(seen),
         .over = std::move(over),
         .stays = stays});
}

bool PitchView::ShownByOutcome(const MomentResult& result, const MatchEvent& event) {
    if (!event.chance) return false;
    if (event.chance->byHero) return true;
    if (event.type == MatchEventType::OpponentGoal) return result.theirShot == ChanceEnd::Goal;
    if (event.type == MatchEventType::TeamGoal)
        return result.assist && event.chance->start == ChanceStart::OpenPlay;
    if (event.type == MatchEventType::Chance && event.chance->own)
        return result.mateShot.has_value();
    // What came through where he should have defended.
    return event.type == MatchEventType::Chance && !event.chance->own && !result.success;
}

void PitchView::BackToPlay() {
    State& now = *state;
    // On its way: nobody has to decide any more.
    const bool comes =
        now.playing ? !now.seen && now.clipStays : !now.shows.empty() && now.shows.front().asks;
    if (comes) {
        now.playing = false;
        now.shows.pop_front();
    }
    now.awaitsAnswer = false;
    if (std::exchange(now.clipStays, false)) now.GoOn();
}

void PitchView::Finish() {
    State& now = *state;
    now.playing = now.clipStays = now.awaitsAnswer = false;
    while (!now.shows.empty())
        now.EndUnseen();
}

bool PitchView::WantsRoom() const {
    const State& now = *state;
    return now.onPitch && now.attack.atTheSpot && now.clip.Hero() >= 0;
}

bool PitchView::IsBusy() const {
    const State& now = *state;
    const bool playsTold = !now.onPitch && now.live.PlaysTold();
    return !now.shows.empty() || playsTold || now.live.KicksOff() || now.KicksOffSoon();
}

void PitchView::ShowCard(bool red) {
    State& now = *state;
    if (red) now.captions.ShoutRedCard();
    const int hero = now.clip.Hero();
    const bool withHero = now.shown > 0.5f && hero >= 0;
    now.effects.ShowCard(
        withHero ? now.clip.runners[static_cast<size_t>(hero)].At(now.second) : now.live.zone, red);
}

void PitchView::FlashTask() {
    state->effects.Flash(PitchEffects::kGood, 0.72f);
    state->captions.SayInPlay(L::T("Задание выполнено"), PitchEffects::kGood);
}

void PitchView::Celebrate(bool bigMatch) {
    state->effects.Celebrate(bigMatch);
}
