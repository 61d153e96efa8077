#include "UI/Screens/Match/MatchPage.h"

#include <algorithm>
#include <utility>

#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Flow/MatchDay/AfterMatch.h"
#include "Match/MatchTaskService.h"
#include "Platform/Device.h"
#include "Platform/Toolkit/Toolkit.h"
#include "UI/Art/ClubTheme.h"
#include "UI/Kit/EnergyTone.h"
#include "UI/Kit/HelpSeen.h"
#include "UI/Kit/Parts.h"
#include "UI/Kit/UiMotion.h"
#include "UI/Pitch/PitchView.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Confirmation.h"
#include "UI/Screens/Help.h"
#include "UI/Screens/Match/PausePanels.h"
#include "UI/Screens/Match/SetupSheet.h"

using Scene = LiveMatch::Scene;

constexpr int kFrameMs = 16;
constexpr float kLongestFrame = 0.1f;  // after a hidden page the match goes on where it stood

// The match is seen on the moving pitch.
class MatchPage::OnPitch : public MatchStage {
public:
    OnPitch(PitchView& pitch, const MatchSetup& setup) : pitch(pitch), setup(setup) {}

    void KickOff(MatchBreak after) override { pitch.KickOff(after); }
    void Follow(const KnownMatch& match) override {
        constexpr float kAttack = 0.85f;
        pitch.Follow({.pressure = match.momentum.At(match.momentum.PlayedTo()),
                      .tempo = 1 - static_cast<float>(match.tempo),
                      .played = static_cast<float>(match.minute) / 90,
                      .late = match.IsTense() && !match.ended,
                      .coming = kAttack * static_cast<float>(match.attack),
                      .half = match.half,
                      .ball = match.ball,
                      .shootout = match.shootout,
                      .ended = match.ended,
                      .heroPlays = match.onPitch,
                      .heroBooked = match.yellowCards > 0,
                      .heroEnergy = match.energy,
                      .heroEnergyTone = EnergyTone::Of(match.energy, *setup.config)});
    }
    void SetSpeed(int speed) override { pitch.SetSpeed(speed); }
    void ShowChance(const MatchChance& chance, Then seen, Then over) override {
        pitch.ShowChance(chance, std::move(seen), std::move(over));
    }
    void ShowDecision(const PendingMoment& moment, Then ready) override {
        pitch.ShowDecision(moment, std::move(ready));
    }
    void ShowOutcome(const MomentResult& result, int option, std::optional<PenOutcome> penalty,
                     Then seen, Then over) override {
        pitch.ShowOutcome(result, option, penalty, std::move(seen), std::move(over));
    }
    bool ShownByOutcome(const MomentResult& result, const MatchEvent& event) const override {
        return PitchView::ShownByOutcome(result, event);
    }
    void BackToPlay() override { pitch.BackToPlay(); }
    void Finish() override { pitch.Finish(); }
    bool IsBusy() const override { return pitch.IsBusy(); }
    void Whistle(bool won) override {
        MatchSound::Play(SoundCue::Whistle);
        const bool big = setup.greatDay.Exists() || setup.neutral || setup.mark == MatchMark::Derby;
        if (won) pitch.Celebrate(big);
    }

private:
    PitchView& pitch;
    const MatchSetup& setup;
};

MatchPage::MatchPage(std::shared_ptr<const MatchSetup> given, Finished whenFinished,
                     MatchMemory whatWas)
    : setup(std::move(given)),
      finished(std::move(whenFinished)),
      memory(std::move(whatWas)),
      pitch(std::make_shared<PitchView>()) {
    stage = std::make_unique<OnPitch>(*pitch, *setup);
    match = std::make_unique<LiveMatch>(*setup, *stage);
}
MatchPage::~MatchPage() {
    Device::StayAwake(false);
}

void MatchPage::Begin() {
    pitch->whistle = [] { MatchSound::Play(SoundCue::Whistle); };
    pitch->kick = [] { MatchSound::Play(SoundCue::Touch); };
    const auto start = [this] { pitch->Start(*setup, OpenCareer().hero.shirtNumber); };
    start();
    if (memory.before.seed != setup->seed) {
        match->Begin();
    } else if (!match->Resume(memory.before)) {
        match = std::make_unique<LiveMatch>(*setup, *stage);
        start();
        match->Begin();
    }
    match->SetSpeed(PlayPanel::WishedSpeed());
    if (memory.before.seed == setup->seed) match->PutAway();  // he reads first where he is
    told = match->Told().size();
    tasksDone = match->Known().tasks.DoneCount();
    Remember();
}

void MatchPage::Remember() {
    const MatchDiary& now = match->Diary();
    MatchDiary& kept = memory.before;
    const bool same = now.seed == kept.seed && now.minutes == kept.minutes &&
                      now.deeds.size() == kept.deeds.size() && !now.result == !kept.result;
    if (!same && memory.keep && memory.keep(now)) kept = now;
}

// ---- The screen ----

// A phone on its side. For as long as a page fades it tells what it was; what all pages stand in
// doesn't fade.
static bool ShowsNothing() {
    return !Toolkit::Root().IsVisible();
}

// The pitch is the same one for the whole match, however often the page is filled.
void MatchPage::Fill(Element& page) {
    screen = &page;
    if (told == 0) Begin();
    ClubTheme::Apply(page, setup->teamCrest);
    head.Fill(page, *match, pitch->Kits());

    field = &page.New("match-field");
    field->New("match-field__pitch").Add(pitch);
    legend.Fill(*field, *match, pitch->Kits());

    under = &page.New("match-under");
    play.Fill(*under, *match, pitch->Kits(), [this] {
        Screen().Open<SetupSheet>(*match, OpenCareer().hero.shirtNumber, [this] { AskOff(); });
    });
    over = &page.New("match-over");
    goal.Fill(page, *match, OpenCareer());
    FillScene();
    lastFrame = Toolkit::Now();
    page.Off(resized);
    resized = page.On(EventKind::Resized, [this](Event& event) {
        if (event.target == screen) turnedAway = ShowsNothing();
    });
    page.Off(pressed);
    pressed = page.On(
        EventKind::Click, [this](Event& event) { byFinger = event.pointerId >= 0; }, true);
    tick.Cancel();
    tick = page.Every(kFrameMs, [this] { Frame(); });
}

// The number of the one he has to take, or 0.
int MatchPage::DecisionNow() const {
    return match->Now() == Scene::Decision ? match->Asked().number : 0;
}

void MatchPage::FillScene() {
    shown = match->Now();
    shownDecision = DecisionNow();
    over->Clear();
    const bool onPitch = shown == Scene::Play || shown == Scene::Decision || shown == Scene::Scored;
    field->ToggleClass("hidden", !onPitch);
    under->ToggleClass("hidden", shown != Scene::Play && shown != Scene::Scored);
    over->ToggleClass("hidden", shown == Scene::Play || shown == Scene::Scored);
    screen->ToggleClass("match--break", shown == Scene::Break);
    screen->ToggleClass("match--result", shown == Scene::Result);
    screen->RemoveClass("match--crowded");
    goal.Follow(*match);
    switch (shown) {
        case Scene::Brief:
            PausePanels::Brief(*over, *match, OpenCareer());
            if (Element* tasks = over->FindClass("section-head__title"))
                AddHelp(*tasks, "match.words");
            return;
        case Scene::Decision:
            decision.Fill(*over, *match,
                          {.pointAt = [this](int option) { pitch->PointAt(option); },
                           .endsChanged = pitch->EndsChanged(),
                           .aims = &pitch->Aims()});
            AddHelp(*over->FindClass("decision__head"), "match.moment");
            return screen->ToggleClass("match--crowded", decision.IsCrowded());
        case Scene::Break:
            PausePanels::Break(
                *over, *match, OpenCareer().hero.shirtNumber,
                {.refill = [this] { RefillBreak(); }, .askOff = [this] { AskOff(); }});
            if (Element* plan = over->FindClass("section-head__title"))
                AddHelp(*plan, "match.halftime");
            return;
        case Scene::Result:
            result.Fill(*over, *match, pitch->Kits(), OpenCareer(), [this] { Leave(); });
            return AddHelp(*over->Find("result-metrics"), "match.result");
        case Scene::Play:
        case Scene::Scored:
            return;
    }
}

// What he has chosen shows at once, and he goes on reading where he was.
void MatchPage::RefillBreak() {
    Toolkit::Renew(*over, [this] { FillScene(); });
}

// It ends his match: he is asked once more, and told what it costs.
void MatchPage::AskOff() {
    const float cost = -match->Config().ratingAskSubPenalty;
    // The tasks are judged as he leaves.
    MatchTaskSet tasks = match->Known().tasks;
    MatchTaskSnapshot then = match->Known().counts;
    then.exit = MatchExit::AskedOff;
    then.rating -= cost;
    tasks.Update(then);
    const int trust =
        MatchTaskService::TrustFor(tasks.Issued(), tasks.DoneCount(), false, match->Config());
    const bool national = !match->Setup().teamCountry.empty();
    const int lost = GameFlow::TrustForTasks(OpenCareer(), national, std::min(trust, 0));
    Screen().Open<Confirmation>(Confirmation::Question{
        .title = L::T("Попросить замену?"),
        .text = L::F("Выйдет другой, и для тебя матч закончится. Твой рейтинг: −{0:F1}.", cost) +
                (trust > 0 ? " " + L::T("Доверие за выполненные задания не вырастет.") : "") +
                (lost < 0 ? " " + MatchTaskService::TrustLine(lost, national) : ""),
        .verb = L::T("Уйти с поля"),
        .answer =
            [this] {
                match->AskSubstitution();
                play.Follow();
                if (shown == Scene::Break) RefillBreak();
            },
        .danger = true});
}

// ---- Time ----

// Everywhere else it waits for him, and a phone that nobody touches may go dark.
bool MatchPage::RunsByItself() const {
    const Scene now = match->Now();
    return now == Scene::Scored || (now == Scene::Play && match->Speed() > 0) ||
           (now == Scene::Decision && byFinger);
}

void MatchPage::Frame() {
    const double now = Toolkit::Now();
    const float passed = std::clamp(static_cast<float>(now - lastFrame), 0.0f, kLongestFrame);
    lastFrame = now;
    turnedAway = turnedAway && ShowsNothing();  // a mouse brings it back at the same size
    const bool away = turnedAway || Screen().Top() != this;  // he reads what lies over it
    pitch->Cover(away || (shown != Scene::Play && shown != Scene::Decision));
    match->Watch(!away);
    Device::StayAwake(!away && RunsByItself());
    if (away) return;
    // Whoever plays by keys or by ear needs longer to go through the ways.
    if (byFinger || match->Now() != Scene::Decision) match->Step(passed);
    head.Step(*match, passed);
    legend.Follow(*match, pitch->EndsChanged());
    screen->ToggleClass("match--penalty", pitch->WantsRoom() || match->Known().shootout);
    play.Step(passed);
    Tell();
    Remember();
    if (match->Now() != shown || DecisionNow() != shownDecision) ShowScene();
    if (shown == Scene::Decision) decision.Step(*match);
}

// Everything that is told is heard, and stands in the feed.
void MatchPage::Tell() {
    const bool news = told < match->Told().size();
    for (; told < match->Told().size(); ++told) {
        const MatchNews& one = match->Told()[told];
        const bool onCard = play.Tell(one);
        if (onCard || one.event.type != MatchEventType::Chance) MatchSound::Tell(one);
        if (one.card == MatchNews::Card::Yellow || one.card == MatchNews::Card::Red)
            pitch->ShowCard(one.card == MatchNews::Card::Red);
    }
    const int done = match->Known().tasks.DoneCount();
    if (done > std::exchange(tasksDone, done)) {
        pitch->FlashTask();
        MatchSound::Play(SoundCue::Touch);
    }
    const bool sameSpeed = std::exchange(speed, match->Speed()) == match->Speed();
    if (!news && sameSpeed && match->Known().minute == minute) return;
    minute = match->Known().minute;
    head.Follow(*match, pitch->Kits());
    play.Follow();
    MatchSound::Follow(*match);
}

void MatchPage::ShowScene() {
    FillScene();
    if (shown != Scene::Decision && !over->Children().empty())
        UiMotion::StaggerReveal(*over->Child(0), 5, 6, 35);
    head.Follow(*match, pitch->Kits());
    MatchSound::Follow(*match);
    Explain();
}

// In his first match each thing explains itself when it first comes, and everything waits.
void MatchPage::Explain() {
    if (OpenCareer().hero.totals.matches > 0) return;
    const bool leadsOn = shown == Scene::Decision && match->Asked().isChainStep;
    const std::string_view topic = shown == Scene::Decision && !leadsOn ? "match.moment"
                                   : shown == Scene::Break              ? "match.halftime"
                                   : shown == Scene::Result             ? "match.result"
                                                                        : "";
    if (!topic.empty() && !HelpSeen::IsSeen(topic)) HelpSheet::Open(Screen(), topic);
}

// ---- The way out ----

bool MatchPage::StepBack() {
    switch (match->Now()) {
        case Scene::Scored:
            match->CloseScored();
            break;
        case Scene::Play:
            match->TogglePause();
            play.Follow();
            break;
        default:
            Parts::Toast(L::T("Этот экран закрывается кнопкой на нём."));
            break;
    }
    return true;
}

void MatchPage::PutAway() {
    match->PutAway();
    play.Follow();
}

void MatchPage::Leave() {
    const Finished whenFinished = std::exchange(finished, {});
    if (!whenFinished) return;
    const MatchResult ended = match->Result();
    Close();
    whenFinished(ended);
}
