// How the moving pitch looks: a still ground that follows the camera, and all that moves over it.
#include <algorithm>
#include <utility>

#include "UI/Kit/UiMotion.h"
#include "UI/Pitch/AimPainter.h"
#include "UI/Pitch/Crowd.h"
#include "UI/Pitch/LivePainter.h"
#include "UI/Pitch/PenaltyLight.h"
#include "UI/Pitch/PitchState.h"
#include "UI/Pitch/PlayersPainter.h"

constexpr int kFrameMs = 16;

// The still ground is painted larger than it is shown, so that the camera can come closer.
constexpr float kGroundDetail = 2;

namespace {

// Painted apart from the page, in a worker.
class Layer : public Element {
public:
    explicit Layer(std::string_view classes) : Element(ElementKind::Plain, classes) {
        IgnorePointer();
    }
    bool MovesAlways() const override { return true; }
};

}  // namespace

PitchView::State::State(PitchView& view)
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
    view.On(EventKind::Resized, [this](Event& event) { Resize(event.size); });
    tick = view.Every(kFrameMs, [this] { Frame(); });
}

void PitchView::State::Resize(Size now) {
    size = now;
    if (size.IsEmpty()) return;
    // It takes a phone a while to paint the ground: when a decision gives the picture more room or
    // less, it stays as it is.
    if (camera.ground.width != size.width) {
        camera.ground = size;
        ground.Set(Style::Width, Px(size.width * kGroundDetail));
        ground.Set(Style::Height, Px(size.height * kGroundDetail));
    }
    camera.Jump(size);
    PlaceGround();
    moving.Repaint();
}

void PitchView::State::FadeScene(float seconds, bool motion) {
    onPitch = playing || clipStays;
    const float change = motion ? (onPitch ? 4.5f : -3.8f) * seconds : onPitch ? 1 : -1;
    shown = std::clamp(shown + change, 0.0f, 1.0f);
}

void PitchView::State::Aim(float seconds, bool motion) {
    onPitch = playing || clipStays;
    if (!onPitch)
        camera.WatchPlay(live.lean, look.turned);
    else if (awaitsAnswer && !playing)
        camera.Watch(scene.view, look.turned);
    else if (clip.view)
        camera.Watch(*clip.view, look.turned);
    else
        camera.WatchBall(clip.BallAt(second).place, attack.own, look.turned);
    if (motion)
        camera.Step(seconds, onPitch ? 4.2f : 4.8f, size);
    else
        camera.Jump(size);
}

// A still picture is painted once.
bool PitchView::State::StandsStill(bool motion) {
    const float before = std::exchange(paintedSecond, second);
    return !motion && onPitch && before == second && effects.IsQuiet();
}

// While he decides, nobody runs: half the frames show it as well, and spare the battery.
bool PitchView::State::OnlySways(float seconds) {
    constexpr float kTwoFrames = 0.03f;
    unpainted += seconds;
    if (!playing && clipStays && unpainted < kTwoFrames) return true;
    unpainted = 0;
    return false;
}

PitchFrame PitchView::State::FrameNow() const {
    PitchFrame frame = camera.Frame(size, look.turned);
    const Point shake = effects.Shake();
    frame.centre.x -= shake.x / frame.scale;
    frame.centre.y -= shake.y / frame.scale;
    return frame;
}

// The ground follows the camera as a whole: it is painted once.
void PitchView::State::PlaceGround() {
    if (size.IsEmpty()) return;
    const Size painted = camera.ground;
    const PitchFrame whole = PitchFrame::Whole(painted, false), frame = FrameNow();
    const Point corner = frame.Fixed({whole.centre.x - painted.width / 2 / whole.scale,
                                      whole.centre.y - painted.height / 2 / whole.scale});
    ground.Set(Style::Transform,
               Shifted(corner.x, corner.y, frame.scale / whole.scale / kGroundDetail));
}

void PitchView::State::Paint(const PitchBrush& brush) {
    if (size.IsEmpty()) return;
    const PitchFrame frame = FrameNow();
    brush.painter.Box({0, 0, size.width, size.height});  // of a larger canvas
    brush.painter.Clip();
    const bool motion = UiMotion::InterfaceEnabled(), withPlayers = shown > 0.02f;
    PaintCrowd(brush, frame, look,
               {.ball = view.Ball(),
                .own = withPlayers ? attack.own : live.own,
                .load = withPlayers ? 0.9f : live.Load(),
                .late = live.news.late,
                .joy = effects.joy,
                .ownJoy = effects.ownJoy,
                .clock = clock,
                .motion = motion});
    if (motion) Stadium::PaintLights(brush, frame, clock);
    if (!look.night) Stadium::PaintDusk(brush, frame, live.news.played);
    PaintLivePlay(brush, frame, live, {look, motion, 1 - shown, heroNumber, !withPlayers});
    if (withPlayers && attack.atTheSpot) PaintPenaltyLight(brush, frame, clip, second, shown);
    effects.PaintUnder(brush, frame);
    if (withPlayers) PaintMen(brush, frame, motion);
    effects.PaintOver(brush, frame, look.kits);
}

void PitchView::State::PaintMen(const PitchBrush& brush, const PitchFrame& frame, bool motion) {
    const PitchKits kits =
        attack.shirtsChanged ? PitchKits{look.kits.rival, look.kits.own} : look.kits;
    const bool waits = clipStays && !playing;
    const PlayersLook men{.kits = kits,
                          .heroNumber = heroNumber,
                          .heroEnergy = live.news.heroEnergy,
                          .heroEnergyTone = live.news.heroEnergyTone,
                          .heroBooked = live.news.heroBooked,
                          .perkHelps = perkHelps && clipStays,
                          .clock = clock,
                          .motion = motion,
                          .alpha = shown,
                          .way = way,
                          .sway = waits && motion ? 1.0f : 0.0f,
                          .waits = waits};
    PaintPlayers(brush, frame, clip, second, men);
    if (waits && awaitsAnswer) PaintAims(brush, frame);
    PaintBall(brush, frame, clip, second, men);  // no arrow hides what he goes for
}

// Where the options lead: faintly, and the one under the finger alone.
void PitchView::State::PaintAims(const PitchBrush& brush, const PitchFrame& frame) const {
    constexpr float kHint = 0.6f, kChosen = 1;
    const auto paint = [&](const OptionAim& aim, float alpha) {
        const bool runsToBall = scene.IsLoose() && !(aim.from == scene.Hero().place);
        if (runsToBall)
            PaintAim(brush, frame, {OptionAim::Run, scene.Hero().place, aim.from}, alpha);
        PaintAim(brush, frame, aim, alpha);
    };
    if (pointedAt >= 0 && static_cast<size_t>(pointedAt) < aims.size())
        return paint(aims[static_cast<size_t>(pointedAt)], kChosen);
    for (const OptionAim& aim : aims)
        paint(aim, kHint);
}
