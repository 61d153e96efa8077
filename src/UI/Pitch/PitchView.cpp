#include "UI/Pitch/PitchView.h"

#include <algorithm>
#include <deque>
#include <utility>

#include "Platform/Toolkit/Toolkit.h"
#include "UI/Art/Colours.h"
#include "UI/Kit/UiMotion.h"
#include "UI/Pitch/LivePainter.h"

namespace {

constexpr int kFrameMs = 16;
constexpr float kLongestFrame = 0.05f;  // a slow frame moves nobody farther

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
    float seenAt = 0, overAt = 0;  // seconds
    PitchView::Then seen, over;
};

void Tell(PitchView::Then& then) {
    if (const PitchView::Then due = std::exchange(then, {})) due();
}

}  // namespace

struct PitchView::State {
    explicit State(PitchView& view)
        : view(view),
          ground(view.New<Layer>("pitch__ground")),
          play(view.New<Layer>("pitch__play")),
          word(view.NewLabel("pitch__word", "")) {
        ground.OnPaint([this](Painter& painter, Size size) {
            const Size shown{size.width / kGroundDetail, size.height / kGroundDetail};
            PitchFrame frame = PitchFrame::Whole(shown, look.turned);
            frame.size = size;
            frame.scale *= kGroundDetail;
            Stadium::Paint({painter}, frame, look);
        });
        play.OnPaint([this](Painter& painter, Size size) {
            const PitchFrame frame = PitchFrame::Whole(size, look.turned);
            PaintLivePlay({painter}, frame, live, {look, UiMotion::InterfaceEnabled()});
        });
        tick = view.Every(kFrameMs, [this] { Frame(); });
    }

    void Frame() {
        const double now = Toolkit::Now();
        const float passed = std::clamp(static_cast<float>(now - lastFrame), 0.0f, kLongestFrame);
        lastFrame = now;
        if (speed > 0) Step(passed);
    }

    void Step(float seconds) {
        if (live.Step(seconds, speed, UiMotion::InterfaceEnabled()) && view.whistle) view.whistle();
        StepShows(seconds);
        SayMood();
        play.Repaint();
    }

    void StepShows(float seconds) {
        if (shows.empty()) return;
        showTime += seconds;
        if (showTime >= shows.front().seenAt) Tell(shows.front().seen);
        if (shows.empty() || showTime < shows.front().overAt) return;
        Show ended = std::move(shows.front());
        shows.pop_front();
        showTime = 0;
        Tell(ended.over);
    }

    // What is going on, in a word.
    void SayMood() {
        const Rgba& side = look.kits.Side(live.own).shirt;
        word.Set(Style::BorderLeftColor, Css(KitColours::Bright(side)));
        if (live.clock < wordUntil) return;
        constexpr double kReadable = 2.4;
        wordUntil = live.clock + kReadable;
        word.SetText(L::T(live.Mood()));
    }

    PitchView& view;
    Element &ground, &play, &word;
    TimerRef tick;
    double lastFrame = 0, wordUntil = 0;
    int speed = 1;

    StadiumLook look;
    LivePlay live;
    bool isHome = true;
    std::deque<Show> shows;
    float showTime = 0;
};

PitchView::PitchView() : Element(ElementKind::Plain, "pitch") {
    IgnorePointer();
    state = std::make_unique<State>(*this);
}

PitchView::~PitchView() = default;

void PitchView::Start(const MatchSetup& setup, int) {
    state->look.kits = PitchKits::Of(setup.hasTeamCrest ? &setup.teamCrest : nullptr,
                                     setup.hasOpponentCrest ? &setup.opponentCrest : nullptr);
    state->look.turned = false;
    state->isHome = setup.isHome;
    state->live = {};
    state->shows.clear();
    state->ground.Repaint();
}

const PitchKits& PitchView::Kits() const {
    return state->look.kits;
}

bool PitchView::EndsChanged() const {
    return state->look.turned;
}

void PitchView::KickOff(MatchBreak after) {
    state->look.turned = after == MatchBreak::HalfTime || after == MatchBreak::ExtraTimeHalf;
    constexpr float kPause = 0.85f;
    state->live.KickOff(state->isHome == (after == MatchBreak::None), kPause);
    state->ground.Repaint();
}

void PitchView::Follow(const MatchEngine& match) {
    LivePlay& live = state->live;
    live.pressure = match.Momentum.At(match.Momentum.PlayedTo());
    live.tempo = match.Tempo == MatchTempo::Attack ? 1 : match.Tempo == MatchTempo::Defend ? -1 : 0;
    live.late = match.Minute >= 80 && std::abs(match.ScoreDiff()) <= 1;
}

void PitchView::SetSpeed(int speed) {
    state->speed = speed;
}

void PitchView::ShowChance(const MatchChance& chance, Then seen, Then over) {
    if (chance.end == ChanceEnd::NoShot) {
        Tell(seen);
        return Tell(over);
    }
    state->shows.push_back({2, 2.6f, std::move(seen), std::move(over)});
}

void PitchView::ShowDecision(const PendingMoment&, Then ready) {
    state->shows.push_back({0.7f, 0.7f, std::move(ready), {}});
}

void PitchView::PointAt(int) {}

void PitchView::ShowOutcome(const MomentResult&, int, std::optional<PenOutcome>, Then seen,
                            Then over) {
    state->shows.push_back({0.6f, 1.2f, std::move(seen), std::move(over)});
}

bool PitchView::ShownByOutcome(const MomentResult& result, const MatchEvent& event) {
    if (!event.chance) return false;
    if (event.chance->byHero) return true;
    if (event.type == MatchEventType::TeamGoal)
        return result.assist && event.chance->start == ChanceStart::OpenPlay;
    // What came through where he should have defended.
    return event.type == MatchEventType::Chance && !event.chance->own && !result.success;
}

void PitchView::BackToPlay() {}

void PitchView::Finish() {
    while (!state->shows.empty()) {
        Show ended = std::move(state->shows.front());
        state->shows.pop_front();
        Tell(ended.seen);
        Tell(ended.over);
    }
}

bool PitchView::IsBusy() const {
    return !state->shows.empty() || state->live.kickOffIn > 0;
}

void PitchView::ShowCard(bool) {}
void PitchView::FlashTask() {}
void PitchView::Celebrate(bool) {}
