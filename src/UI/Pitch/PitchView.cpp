#include "UI/Pitch/PitchView.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <deque>
#include <utility>

#include "Data/PositionDef.h"
#include "Platform/Toolkit/Toolkit.h"
#include "UI/Art/Colours.h"
#include "UI/Kit/UiMotion.h"
#include "UI/Pitch/AimPainter.h"
#include "UI/Pitch/Crowd.h"
#include "UI/Pitch/Highlights.h"
#include "UI/Pitch/LivePainter.h"
#include "UI/Pitch/MomentPlay.h"
#include "UI/Pitch/PenaltyLight.h"
#include "UI/Pitch/PitchCamera.h"
#include "UI/Pitch/PitchCaptions.h"
#include "UI/Pitch/PitchEffects.h"
#include "UI/Pitch/PlayersPainter.h"

namespace {

constexpr int kFrameMs = 16;
constexpr float kLongestFrame = 0.05f;  // a slow frame moves nobody farther
constexpr float kAfterGoal = 0.85f;     // seconds until the whistle

// The still ground is painted larger than it is shown, so that the camera can come closer.
constexpr float kGroundDetail = 2;

// Painted apart from the page, in a worker.
class Layer : public Element {
public:
    explicit Layer(std::string_view classes) : Element(ElementKind::Plain, classes) {
        IgnorePointer();
    }
    bool MovesAlways() const override { return true; }
};

struct Show {
    std::function<void()> begin;  // none when there is nothing to see
    PitchView::Then seen, over;
    bool stays = false;  // the players wait for what comes next
};

// The decision that was asked for last.
struct Asked {
    PendingMoment moment;

    bool LeadsOn(int option, const MomentResult& result) const {
        const auto index = static_cast<size_t>(option);
        return option >= 0 && index < moment.options.size() && result.success &&
               moment.options[index].LeadsToNext();
    }
};

void Tell(PitchView::Then& then) {
    if (const PitchView::Then due = std::exchange(then, {})) due();
}

}  // namespace

struct PitchView::State {
    explicit State(PitchView& view)
        : view(view),
          ground(view.New<Layer>("pitch__ground")),
          moving(view.New<Layer>("pitch__play")),
          rain(view.New<Layer>("pitch__rain hidden")),
          captions(view) {
        ground.OnPaint([this](Painter& painter, Size size) {
            const Size shown{size.width / kGroundDetail, size.height / kGroundDetail};
            PitchFrame frame = PitchFrame::Whole(shown, false);
            frame.size = size;
            frame.scale *= kGroundDetail;
            Stadium::Paint({painter}, frame, look);
        });
        moving.OnPaint([this](Painter& painter, Size) { Paint({painter}); });
        rain.OnPaint([](Painter& painter, Size size) { Stadium::PaintRain({painter}, size); });
        view.On(EventKind::Resized, [this](Event& event) {
            size = event.size;
            if (size.IsEmpty()) return;
            FitGround();
            camera.Jump(size);
            PlaceGround();
            moving.Repaint();
        });
        tick = view.Every(kFrameMs, [this] { Frame(); });
    }

    // It takes a phone a while to paint: when a decision gives the picture more room or less, it
    // stays as it is.
    void FitGround() {
        if (camera.ground.width == size.width) return;
        camera.ground = size;
        ground.Set(Style::Width, Px(size.width * kGroundDetail));
        ground.Set(Style::Height, Px(size.height * kGroundDetail));
    }

    // ---- Time ----

    void Frame() {
        const double now = Toolkit::Now();
        const float passed = std::clamp(static_cast<float>(now - lastFrame), 0.0f, kLongestFrame);
        lastFrame = now;
        if (speed > 0) Step(passed);
    }

    void Step(float seconds) {
        const bool motion = UiMotion::InterfaceEnabled();
        clock += seconds;
        effects.Step(seconds, motion);
        captions.Step(seconds);
        if (!playing && !shows.empty()) BeginNext();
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

    // A still picture is painted once.
    bool StandsStill(bool motion) {
        const float before = std::exchange(paintedSecond, second);
        return !motion && onPitch && before == second && effects.IsQuiet();
    }

    // While he decides, nobody runs: half the frames show it as well, and spare the battery.
    bool OnlySways(float seconds) {
        constexpr float kTwoFrames = 0.03f;
        unpainted += seconds;
        if (!playing && clipStays && unpainted < kTwoFrames) return true;
        unpainted = 0;
        return false;
    }

    // Nobody waits for a next step that does not come. Between the kicks of a shoot-out all stay.
    void AwaitAnswer(float seconds) {
        const float patience = atTheSpot ? 0.6f : 2;
        alone = awaitsAnswer ? 0 : alone + seconds;
        if (alone > patience && !live.news.shootout) view.BackToPlay();
    }

    float Pace() const { return 1 + 0.175f * static_cast<float>(std::max(speed, 1) - 1); }

    void FadeScene(float seconds, bool motion) {
        onPitch = playing || clipStays;
        const float change = motion ? (onPitch ? 4.5f : -3.8f) * seconds : onPitch ? 1 : -1;
        shown = std::clamp(shown + change, 0.0f, 1.0f);
    }

    void StepPlay(float seconds, bool motion) {
        if (live.news.ended) return;  // nobody plays on after the last whistle
        const bool whistled = live.Step(seconds, speed, motion);
        captions.Follow(live, look.kits, speed);
        if (whistled && view.whistle) view.whistle();
    }

    // ---- Shows ----

    void BeginNext() {
        while (!shows.empty() && !shows.front().begin)
            EndWithoutPicture();
        if (shows.empty()) return;
        playing = true;
        seen = false;
        second = stillFor = alone = 0;
        paintedSecond = -1;
        clipStays = shows.front().stays;
        atTheSpot = assisted = shirtsChanged = false;
        shows.front().begin();
    }

    void EndWithoutPicture() {
        Show ended = std::move(shows.front());
        shows.pop_front();
        Tell(ended.seen);
        Tell(ended.over);
    }

    void StepClip(float seconds, bool motion) {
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
    void StepStills(float seconds) {
        constexpr float kAction = 1.1f, kEnd = 1.5f;
        stillFor += seconds;
        const bool isArrival = clipStays && clip.beats.empty();
        if (isArrival || stillFor >= kAction + kEnd)
            second = clip.length;
        else
            second = stillFor < kAction ? clip.actionAt : clip.seenAt + 0.02f;
    }

    void Happen(const PitchClip::Beat& beat) {
        if (beat.kind == PitchBeat::Tackle && view.kick) view.kick();
        const bool good = clipOwn == (beat.kind == PitchBeat::Net);  // for the hero's team
        way = effects.Happen(beat, good, look.kits);
        // Whoever blinked would take a goal in the hero's colour for his own.
        if (beat.kind == PitchBeat::Net && good && !heroShoots)
            way = KitColours::Bright(look.kits.own.shirt);
        const bool rightGoal = beat.place.x > Pitch::kCentreSpot.x;
        captions.Shout(beat.kind, good, assisted, rightGoal != look.turned);
    }

    void EndClip() {
        playing = false;
        Show ended = std::move(shows.front());
        shows.pop_front();
        if (!clipStays) GoOn();
        Tell(ended.over);
    }

    // A goal from the spot: play waits for the kick-off that follows.
    bool KicksOffSoon() const {
        return clipStays && !playing && !live.news.shootout && Happened(PitchBeat::Net);
    }

    bool Happened(PitchBeat kind) const {
        return std::any_of(clip.beats.begin(), clip.beats.end(),
                           [kind](const PitchClip::Beat& beat) { return beat.kind == kind; });
    }

    // Play goes on from where the ball is now, or from the centre spot.
    void GoOn() {
        captions.EndClip();
        rain.RemoveClass("pitch__rain--thin");
        const bool goal = std::any_of(clip.beats.begin(), clip.beats.end(),
                                      [](const auto& beat) { return beat.kind == PitchBeat::Net; });
        if (goal && !live.news.shootout) return live.KickOff(!clipOwn, kAfterGoal);
        const PitchClip::Ball ball = clip.BallAt(clip.length);
        live.GoOnFrom(ball.place, ball.carrier >= 0
                                      ? clip.runners[static_cast<size_t>(ball.carrier)].own
                                      : !clipOwn);
    }

    // Where it was when a show begins: the one before may still stand on the pitch.
    Point BallBefore() const { return onPitch ? clip.BallAt(clip.length).place : live.ball; }

    void BeginHighlight(const MatchChance& chance) {
        const HighlightPattern* asked = HighlightPattern::Named(std::exchange(askedMove, {}));
        Highlight highlight = WriteHighlight(chance, asked ? *asked : deck.Deal(chance),
                                             BallBefore(), hero, deck.random);
        clip = std::move(highlight.clip);
        clipOwn = chance.own;
        heroShoots = chance.byHero;
        captions.BeginHighlight(highlight, look.kits.Side(clipOwn).shirt);
        if (chance.start == ChanceStart::FreeKick) StopForFoul(clipOwn);
    }

    // Somebody was brought down, and everybody has come to the ball.
    void StopForFoul(bool own) {
        if (view.whistle) view.whistle();
        captions.Say(L::T("Фол"), look.kits.Side(own).shirt, 1.35f);
    }

    // Before anybody steps up, all have heard what he does it for. A man who was brought down
    // before their eyes still lies there: that has been called.
    void CallPenalty(bool own) {
        if (onPitch || live.news.shootout) return;
        constexpr float kTakesIn = 1.2f;
        second = -kTakesIn;
        if (view.whistle) view.whistle();
        captions.Shout(PitchBeat::Foul, own, false, own != look.turned);
    }

    // In a shoot-out all kick at one goal: the rivals as his own side does, in their shirts.
    void BeginPenalty(const MatchChance& chance) {
        MatchChance shown = chance;
        shown.own |= live.news.shootout;
        shirtsChanged = shown.own != chance.own;
        clip = WritePenalty(shown, deck.random.Next(3));
        atTheSpot = true;
        clipOwn = chance.own;
        heroShoots = chance.byHero;
        captions.BeginScene(look.kits.Side(clipOwn).shirt);
        CallPenalty(clipOwn);
    }

    void BeginDecision(const PendingMoment& moment) {
        // Before the second half of a penalty nobody moves.
        if (moment.penalty && moment.penalty->step > 0 && !clip.runners.empty()) {
            second = clip.length;
        } else {
            const bool goesOn = moment.isChainStep && onPitch && clip.Hero() >= 0;
            const Point ball = BallBefore();
            scene = goesOn ? NextScene(scene, clip, moment) : BuildScene(moment, positionId, seed);
            clip = WriteArrival(scene, ball, goesOn);
        }
        clipOwn = !scene.IsDefensive();
        rain.AddClass("pitch__rain--thin");  // he has to see his men
        atTheSpot = moment.penalty.has_value();
        awaitsAnswer = true;
        perkHelps = std::any_of(moment.options.begin(), moment.options.end(),
                                [](const MomentOption& option) { return !option.perks.empty(); });
        aims = AimsOf(moment, scene);
        pointedAt = -1;
        captions.BeginScene(look.kits.own.shirt);
        const bool freeKick = scene.IsDeadBall() && !moment.penalty &&
                              scene.archetype != PitchArchetype::CornerKick &&
                              scene.archetype != PitchArchetype::CornerDefend;
        if (freeKick) StopForFoul(!scene.IsDefensive());
        if (moment.penalty) CallPenalty(true);
    }

    void BeginOutcome(const MomentResult& result, int option, std::optional<PenOutcome> penalty,
                      bool leadsOn) {
        HeroAnswer answer{result, std::nullopt, penalty, leadsOn};
        if (option >= 0 && static_cast<size_t>(option) < aims.size())
            answer.aim = aims[static_cast<size_t>(option)];
        clip = WriteOutcome(scene, clip, answer);
        clipOwn = Happened(PitchBeat::Net) || !scene.IsDefensive();
        way = result.success ? PitchEffects::kGood : PitchEffects::kBad;
        atTheSpot = scene.archetype == PitchArchetype::PenaltyKick;
        assisted = result.assist;
        heroShoots = !result.assist && !result.mateShot;
        awaitsAnswer = false;
        pointedAt = -1;
        captions.BeginScene(look.kits.own.shirt);
    }

    // ---- The picture ----

    void Aim(float seconds, bool motion) {
        onPitch = playing || clipStays;
        if (!onPitch)
            camera.WatchPlay(live.lean, look.turned);
        else if (awaitsAnswer && !playing)
            camera.Watch(scene.view, look.turned);
        else if (clip.view)
            camera.Watch(*clip.view, look.turned);
        else
            camera.WatchBall(clip.BallAt(second).place, clipOwn, look.turned);
        if (motion)
            camera.Step(seconds, onPitch ? 4.2f : 4.8f, size);
        else
            camera.Jump(size);
    }

    PitchFrame FrameNow() const {
        PitchFrame frame = camera.Frame(size, look.turned);
        const Point shake = effects.Shake();
        frame.centre.x -= shake.x / frame.scale;
        frame.centre.y -= shake.y / frame.scale;
        return frame;
    }

    // The ground follows the camera as a whole: it is painted once.
    void PlaceGround() {
        if (size.IsEmpty()) return;
        const Size painted = camera.ground;
        const PitchFrame whole = PitchFrame::Whole(painted, false), frame = FrameNow();
        const Point corner = frame.Fixed({whole.centre.x - painted.width / 2 / whole.scale,
                                          whole.centre.y - painted.height / 2 / whole.scale});
        ground.Set(Style::Transform,
                   Shifted(corner.x, corner.y, frame.scale / whole.scale / kGroundDetail));
    }

    void Paint(const PitchBrush& brush) {
        if (size.IsEmpty()) return;
        const PitchFrame frame = FrameNow();
        brush.painter.Box({0, 0, size.width, size.height});  // of a larger canvas
        brush.painter.Clip();
        const bool motion = UiMotion::InterfaceEnabled(), withPlayers = shown > 0.02f;
        PaintCrowd(brush, frame, look,
                   {.ball = view.Ball(),
                    .own = withPlayers ? clipOwn : live.own,
                    .load = withPlayers ? 0.9f : live.Load(),
                    .late = live.news.late,
                    .joy = effects.joy,
                    .ownJoy = effects.ownJoy,
                    .clock = clock,
                    .motion = motion});
        if (motion) Stadium::PaintLights(brush, frame, clock);
        PaintLivePlay(brush, frame, live, {look, motion, 1 - shown, heroNumber, !withPlayers});
        if (withPlayers && atTheSpot) PaintPenaltyLight(brush, frame, clip, second, shown);
        effects.PaintUnder(brush, frame);
        const PitchKits kits =
            shirtsChanged ? PitchKits{look.kits.rival, look.kits.own} : look.kits;
        if (withPlayers)
            PaintPlayers(brush, frame, clip, second,
                         {.kits = kits,
                          .heroNumber = heroNumber,
                          .heroEnergy = live.news.heroEnergy,
                          .heroTired = live.news.heroTired,
                          .heroBooked = live.news.heroBooked,
                          .perkHelps = perkHelps && clipStays,
                          .clock = clock,
                          .motion = motion,
                          .alpha = shown,
                          .way = way,
                          .sway = clipStays && !playing && motion ? 1.0f : 0.0f});
        if (clipStays && !playing && awaitsAnswer) PaintAims(brush, frame);
        effects.PaintOver(brush, frame, look.kits);
    }

    // Where the options lead: faintly, and the one under the finger alone.
    void PaintAims(const PitchBrush& brush, const PitchFrame& frame) const {
        constexpr float kHint = 0.6f, kChosen = 1;
        if (pointedAt >= 0 && static_cast<size_t>(pointedAt) < aims.size())
            return PaintAim(brush, frame, aims[static_cast<size_t>(pointedAt)], kChosen);
        for (const OptionAim& aim : aims)
            PaintAim(brush, frame, aim, kHint);
    }

    PitchView& view;
    Element &ground, &moving, &rain;
    PitchCaptions captions;
    TimerRef tick;
    double lastFrame = 0, clock = 0;
    int speed = 1;
    bool covered = false;
    Size size;

    StadiumLook look;
    LivePlay live;
    PitchEffects effects;
    PitchCamera camera;
    HighlightDeck deck{1};
    std::string askedMove;
    bool isHome = true;

    HighlightHero hero;
    int heroNumber = 0;

    std::deque<Show> shows;  // the first one is being played when `playing` says so
    bool playing = false;
    bool onPitch = false;    // players are seen, or will be
    bool clipStays = false;  // a decision: its players stay until it is answered
    bool seen = false;
    PitchClip clip;
    bool clipOwn = true;     // whose attack it is
    bool atTheSpot = false;  // it is a penalty
    bool assisted = false;   // by the hero
    bool shirtsChanged = false;
    bool heroShoots = false;
    float second = 0, stillFor = 0, paintedSecond = -1;
    float unpainted = 0;  // seconds since the last picture
    Rgba way;             // tells how the ball's last flight ended
    float shown = 0;      // how far the players have come out, 0 to 1
    PitchScene scene;     // of the last decision
    std::vector<OptionAim> aims;
    int pointedAt = -1;
    bool awaitsAnswer = false;
    float alone = 0;  // seconds without a next step
    bool perkHelps = false;
    Asked asked;
    std::string positionId;
    int seed = 0;
};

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

bool PitchView::EndsChanged() const {
    return state->look.turned;
}

void PitchView::KickOff(MatchBreak after) {
    const bool turned = after == MatchBreak::HalfTime || after == MatchBreak::ExtraTimeHalf;
    state->look.turned = turned;
    ToggleClass("pitch--turned", turned);
    state->live.KickOff(state->isHome == (after == MatchBreak::None), kAfterGoal);
}

void PitchView::Follow(const PlayNews& news) {
    state->live.news = news;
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
        Tell(seen);
        return Tell(over);
    }
    const auto begin = [this, chance] {
        if (chance.start == ChanceStart::Penalty)
            state->BeginPenalty(chance);
        else
            state->BeginHighlight(chance);
    };
    const bool stays = chance.start == ChanceStart::Penalty;
    state->shows.push_back({begin, std::move(seen), std::move(over), stays});
}

void PitchView::AskForMove(std::string_view move) {
    state->askedMove = move;
}

void PitchView::ShowDecision(const PendingMoment& moment, Then ready) {
    state->asked = {moment};
    state->shows.push_back(
        {[this, moment] { state->BeginDecision(moment); }, std::move(ready), {}, true});
}

void PitchView::PointAt(int option) {
    state->pointedAt = option;
    state->moving.Repaint();
}

void PitchView::ShowOutcome(const MomentResult& result, int option,
                            std::optional<PenOutcome> penalty, Then seen, Then over) {
    const Asked& asked = state->asked;
    // He has stepped up to a penalty, or chosen its corner: the kick is still to come.
    const bool isKick = asked.moment.penalty && asked.moment.penalty->step > 0;
    const bool isOnlyWords = option >= 0 && !result.moment && !isKick;
    if (isOnlyWords) return state->shows.push_back({{}, std::move(seen), std::move(over), {}});
    const bool leadsOn = asked.LeadsOn(option, result);
    const bool stays = leadsOn || state->live.news.shootout || result.penaltyWon;
    state->shows.push_back({[this, result, option, penalty, leadsOn] {
                                state->BeginOutcome(result, option, penalty, leadsOn);
                            },
                            std::move(seen), std::move(over), stays});
}

bool PitchView::ShownByOutcome(const MomentResult& result, const MatchEvent& event) {
    if (!event.chance) return false;
    if (event.chance->byHero) return true;
    if (event.type == MatchEventType::TeamGoal)
        return result.assist && event.chance->start == ChanceStart::OpenPlay;
    if (event.type == MatchEventType::Chance && event.chance->own)
        return result.mateShot.has_value();
    // What came through where he should have defended.
    return event.type == MatchEventType::Chance && !event.chance->own && !result.success;
}

void PitchView::BackToPlay() {
    State& now = *state;
    if (now.playing && !now.seen && now.clipStays) {  // on its way: nobody has to decide any more
        now.playing = false;
        now.shows.pop_front();
    }
    now.awaitsAnswer = false;
    if (std::exchange(now.clipStays, false)) now.GoOn();
}

void PitchView::Finish() {
    State& now = *state;
    now.playing = now.clipStays = now.awaitsAnswer = false;
    while (!now.shows.empty()) {
        Show ended = std::move(now.shows.front());
        now.shows.pop_front();
        Tell(ended.seen);
        Tell(ended.over);
    }
}

bool PitchView::WantsRoom() const {
    const State& now = *state;
    return now.onPitch && now.atTheSpot && now.clip.Hero() >= 0;
}

bool PitchView::IsBusy() const {
    return !state->shows.empty() || state->live.kickOffIn > 0 || state->KicksOffSoon();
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
