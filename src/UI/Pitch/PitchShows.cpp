// What the moving pitch shows: ordinary play, and one show after the other.
#include <algorithm>
#include <utility>

#include "Core/L.h"
#include "Platform/Toolkit/Toolkit.h"
#include "UI/Kit/UiMotion.h"
#include "UI/Pitch/FreeKick.h"
#include "UI/Pitch/PitchState.h"

static void Tell(PitchView::Then& then) {
    if (const PitchView::Then due = std::exchange(then, {})) due();
}

// ---- Time ----

void PitchView::State::Frame() {
    constexpr float kLongestFrame = 0.05f;  // a slow frame moves nobody farther
    const double now = Toolkit::Now();
    const float passed = std::clamp(static_cast<float>(now - lastFrame), 0.0f, kLongestFrame);
    lastFrame = now;
    if (speed > 0) Step(passed);
}

void PitchView::State::Step(float seconds) {
    const bool motion = UiMotion::InterfaceEnabled();
    clock += seconds;
    effects.Step(seconds, motion);
    captions.Step(seconds);
    if (!playing && NextIsDue()) BeginNext();
    FadeScene(seconds, motion);
    if (playing)
        StepClip(seconds * Pace(), motion);
    else if (clipStays)
        AwaitAnswer(seconds);
    else
        StepPlay(seconds, motion);
    Aim(seconds, motion);
    if (covered || StandsStill(motion) || OnlySways(seconds)) return;
    PlaceGround();
    moving.Repaint();
}

void PitchView::State::StepPlay(float seconds, bool motion) {
    if (live.news.ended || live.news.shootout) {  // nobody plays on after the last whistle
        live.waits = 0;
        return captions.Hush();
    }
    const bool whistled = live.Step(seconds, speed, motion);
    captions.Follow(live, look.kits, speed);
    if (whistled && view.whistle) view.whistle();
}

void PitchView::State::StepClip(float seconds, bool motion) {
    const float before = second;
    if (motion) {
        const bool slow = second >= clip.slowFrom && second < clip.slowTo;
        constexpr float kSlowMotion = 0.5f;
        second += seconds * (slow ? kSlowMotion : 1);
    } else {
        StepStills(seconds);
    }
    const PitchClip::Leg* struck = clip.LastFlight();
    if (struck && struck->from > before && struck->from <= second && view.kick) view.kick();
    for (const PitchClip::Beat& beat : clip.beats)
        if (beat.at > before && beat.at <= second) Happen(beat);
    captions.FollowClip(second);
    if (second >= clip.seenAt && !seen) {
        seen = true;
        Tell(shows.front().seen);
    }
    if (playing && second >= clip.length) EndClip();
}

// Two pictures: the action, and how it ended.
void PitchView::State::StepStills(float seconds) {
    constexpr float kAction = 1.1f, kEnd = 1.5f;
    stillFor += seconds;
    const bool isArrival = clipStays && clip.beats.empty();
    if (isArrival || stillFor >= kAction + kEnd)
        second = clip.length;
    else
        second = stillFor < kAction ? clip.actionAt : clip.seenAt + 0.02f;
}

// Nobody waits for a next step that does not come. Between the kicks of a shoot-out all stay.
void PitchView::State::AwaitAnswer(float seconds) {
    const float patience = attack.atTheSpot ? 0.6f : 2;
    alone = awaitsAnswer ? 0 : alone + seconds;
    if (alone > patience && !live.news.shootout) view.BackToPlay();
}

float PitchView::State::Pace() const {
    return 1 + 0.175f * static_cast<float>(std::max(speed, 1) - 1);
}

// ---- Shows ----

// Play first comes to where it begins, and the players of the last show go before others come.
// Whoever is on the pitch already goes on at once.
bool PitchView::State::NextIsDue() {
    const bool atOnce = shows.empty() || clipStays || live.news.ended || live.news.shootout;
    live.next = atOnce ? std::nullopt : shows.front().from;
    constexpr float kGone = 0.02f;
    return !shows.empty() && live.HasArrived() && (atOnce || shown <= kGone);
}

void PitchView::State::BeginNext() {
    if (!shows.front().begin) return EndUnseen();
    playing = true;
    seen = false;
    second = stillFor = alone = 0;
    paintedSecond = -1;
    clipStays = shows.front().stays;
    shows.front().begin();
}

void PitchView::State::BeginHighlight(const MatchChance& chance, const HighlightPattern& move) {
    Highlight highlight = WriteHighlight(chance, move, BallBefore(), hero, deck.random);
    clip = std::move(highlight.clip);
    attack = {.own = chance.own, .byHero = chance.byHero};
    captions.BeginHighlight(highlight, look.kits.Side(attack.own).shirt);
    if (chance.start == ChanceStart::FreeKick) StopForFoul(attack.own);
}

// In a shoot-out all kick at one goal: the rivals as his own side does, in their shirts.
void PitchView::State::BeginPenalty(const MatchChance& chance) {
    MatchChance shown = chance;
    shown.own |= live.news.shootout;
    clip = WritePenalty(shown, deck.random.Next(3));
    attack = {.own = chance.own,
              .byHero = chance.byHero,
              .atTheSpot = true,
              .shirtsChanged = shown.own != chance.own};
    captions.BeginScene(look.kits.Side(attack.own).shirt);
    CallPenalty(attack.own);
}

void PitchView::State::BeginDecision(const PendingMoment& moment) {
    // Before the second half of a penalty nobody moves.
    if (moment.penalty && moment.penalty->step > 0 && !clip.runners.empty()) {
        second = clip.length;
    } else {
        const bool goesOn = moment.isChainStep && onPitch && clip.Hero() >= 0;
        const Point ball = BallBefore();
        scene = goesOn ? NextScene(scene, clip, moment) : BuildScene(moment, positionId, seed);
        clip = WriteArrival(scene, ball, goesOn);
    }
    attack = {.own = !scene.IsDefensive(), .atTheSpot = moment.penalty.has_value()};
    rain.AddClass("pitch__rain--thin");  // he has to see his men
    awaitsAnswer = true;
    perkHelps = std::any_of(moment.options.begin(), moment.options.end(),
                            [](const MomentOption& option) { return !option.perks.empty(); });
    aims = AimsOf(moment, scene);
    pointedAt = -1;
    captions.BeginScene(look.kits.own.shirt);
    const bool penalty = scene.archetype == PitchArchetype::PenaltyKick;
    const bool freeKick = scene.IsDeadBall() && !penalty &&
                          scene.archetype != PitchArchetype::CornerKick &&
                          scene.archetype != PitchArchetype::CornerDefend;
    if (freeKick) StopForFoul(!scene.IsDefensive());
    if (penalty) CallPenalty(true);
}

void PitchView::State::BeginOutcome(const MomentResult& result, int option,
                                    std::optional<PenOutcome> penalty, bool leadsOn) {
    HeroAnswer answer{result, std::nullopt, penalty, leadsOn};
    if (penalty) option = std::max(option, 0);  // the corner was chosen before
    if (option >= 0 && static_cast<size_t>(option) < aims.size())
        answer.aim = aims[static_cast<size_t>(option)];
    clip = WriteOutcome(scene, clip, answer);
    attack = {.own = !result.theirShot && !PlaysAgainstIt(scene, answer),
              .byHero = !result.assist && !result.mateShot && !result.theirShot,
              .assisted = result.assist,
              .atTheSpot = scene.archetype == PitchArchetype::PenaltyKick};
    way = result.success ? PitchEffects::kGood : PitchEffects::kBad;
    awaitsAnswer = false;
    pointedAt = -1;
    captions.BeginScene(look.kits.Side(!result.theirShot).shirt);
}

// Somebody was brought down, and everybody has come to the ball.
void PitchView::State::StopForFoul(bool own) {
    if (view.whistle) view.whistle();
    captions.Say(L::T("Фол"), look.kits.Side(own).shirt, 1.35f);
}

// Before anybody steps up, all have heard what he does it for. A man who was brought down
// before their eyes still lies there: that has been called.
void PitchView::State::CallPenalty(bool own) {
    if (onPitch || live.news.shootout) return;
    constexpr float kTakesIn = 1.2f;
    second = -kTakesIn;
    if (view.whistle) view.whistle();
    captions.Shout(PitchBeat::Foul, own, false, own != look.turned);
}

void PitchView::State::Happen(const PitchClip::Beat& beat) {
    if (beat.kind == PitchBeat::Tackle && view.kick) view.kick();
    const bool stops = beat.kind == PitchBeat::Offside || beat.kind == PitchBeat::Foul ||
                       beat.kind == PitchBeat::HisFoul;
    if (stops && view.whistle) view.whistle();
    const bool good = attack.own == (beat.kind == PitchBeat::Net);  // for the hero's team
    way = effects.Happen(beat, good, look.kits);
    // Whoever blinked would take a goal in the hero's colour for his own.
    if (beat.kind == PitchBeat::Net && good && !attack.byHero)
        way = KitColours::Bright(look.kits.own.shirt);
    const bool onTheRight = camera.Frame(size, look.turned).At(beat.place).x > size.width / 2;
    captions.Shout(beat.kind, good, attack.assisted, onTheRight);
}

bool PitchView::State::Happened(PitchBeat kind) const {
    return std::any_of(clip.beats.begin(), clip.beats.end(),
                       [kind](const PitchClip::Beat& beat) { return beat.kind == kind; });
}

// The other side's, from where the game was stopped.
bool PitchView::State::TakeFreeKick() {
    const bool foul = Happened(PitchBeat::HisFoul), flag = Happened(PitchBeat::Offside);
    if (!foul && !flag) return false;
    const bool own = flag && !attack.own;
    clip = WriteFreeKick(clip, own, live.news.heroPlays);
    attack = {.own = own};
    way = KitColours::Bright(look.kits.Side(own).shirt);
    captions.BeginScene(look.kits.Side(own).shirt);
    second = stillFor = 0;
    return true;
}

void PitchView::State::EndClip() {
    if (TakeFreeKick()) return;
    playing = false;
    Show ended = std::move(shows.front());
    shows.pop_front();
    if (!clipStays) GoOn();
    onPitch = clipStays;
    Tell(ended.over);
}

void PitchView::State::EndUnseen() {
    Show ended = std::move(shows.front());
    shows.pop_front();
    Tell(ended.seen);
    Tell(ended.over);
}

// Play goes on from where the ball is now, or from the centre spot.
void PitchView::State::GoOn() {
    captions.EndClip();
    rain.RemoveClass("pitch__rain--thin");
    if (Happened(PitchBeat::Net) && !live.news.shootout)
        return live.KickOff(!attack.own, kAfterGoal);
    const PitchClip::Ball ball = clip.BallAt(clip.length);
    const int holder = std::max(ball.carrier, ball.receiver);
    live.GoOnFrom(ball.place,
                  holder >= 0 ? clip.runners[static_cast<size_t>(holder)].own : !attack.own);
}

// A goal from the spot: play waits for the kick-off that follows.
bool PitchView::State::KicksOffSoon() const {
    return clipStays && !playing && !live.news.shootout && Happened(PitchBeat::Net);
}

// Where it was when a show begins: the one before may still stand on the pitch.
Point PitchView::State::BallBefore() const {
    return onPitch ? clip.BallAt(clip.length).place : live.ball;
}
