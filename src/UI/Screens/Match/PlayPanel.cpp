#include "UI/Screens/Match/PlayPanel.h"

#include <cmath>
#include <utility>

#include "Core/L.h"
#include "Platform/Preferences.h"
#include "Platform/Toolkit/Toolkit.h"
#include "UI/Kit/Parts.h"
#include "UI/Kit/UiMotion.h"
#include "UI/Pitch/PitchKits.h"
#include "UI/Screens/Match/HeroPanels.h"
#include "UI/Screens/Match/LiveMatch.h"
#include "UI/Screens/Match/MatchWords.h"
#include "UI/Screens/Match/MomentumStrip.h"

using namespace Parts;

constexpr std::string_view kSpeed = "match.speed";

int PlayPanel::WishedSpeed() {
    return Preferences::GetInt(kSpeed, 1);
}

void PlayPanel::Fill(Element& parent, LiveMatch& live, const PitchKits& colours,
                     std::function<void()> toSetup) {
    match = &live;
    openSetup = std::move(toSetup);
    kits = &colours;
    tasks.Fill(parent);
    card.Fill(parent, live, colours);
    Element& row = parent.New("match-tabs");
    tabs = &row.New();
    vitals = &row.NewButton("match-vitals");
    vitals->name = "match-vitals";
    vitals->OnClick([this] { OpenTab(Hero); });
    feed = &parent.New<ScrollView>("match-feed");
    feed->name = "feed";
    page = &parent.New<ScrollView>("match-feed");
    page->name = "match-page";
    for (const MatchNews& news : live.Told())
        AddLine(news);
    FillControls(parent);
    shownTabs.clear();
    OpenTab(tab);
}

bool PlayPanel::Tell(const MatchNews& news) {
    AddLine(news);
    return card.Tell(news, *match);
}

void PlayPanel::Follow() {
    tasks.Follow(*match);
    FillTabs();
    FillVitals();
    MarkControls();
    if (tab == Feed) return;
    facts->Clear();
    if (tab == Figures) FillFigures(*facts);
    if (tab == Hero) FillHero(*facts);
    if (setup) setup->SetText(SetupText());
    if (playOut) playOut->ToggleClass("hidden", match->Known().onPitch);
    if (strip) strip->Follow(*match, *kits);
}

void PlayPanel::Step(float seconds) {
    card.Step(seconds);
    if (strip) strip->Step(seconds);
}

// ---- Tabs ----

// The last one is the hero's own and always shows how he is doing.
void PlayPanel::FillTabs() {
    const KnownMatch& known = match->Known();
    if (tab == Hero) tasksSeen = known.tasks.DoneCount();
    const std::string you =
        L::T("Ты") + (known.entered ? " " + L::Num(known.rating, "F1") : std::string());
    const bool news = known.tasks.DoneCount() > tasksSeen;
    const std::string now = you + (news ? "*" : "") + std::to_string(tab);
    if (now == shownTabs) return;
    shownTabs = now;
    tabs->Clear();
    Tabs(*tabs, {{L::T("Лента"), false}, {L::T("Статистика"), false}, {you, news}}, tab,
         [this](int chosen) { OpenTab(chosen); });
    const float before = std::exchange(ratingShown, known.entered ? known.rating : 0);
    constexpr float kWorthALook = 0.2f;
    if (before > 0 && std::abs(known.rating - before) >= kWorthALook)
        UiMotion::Pulse(*tabs->Child(0)->Child(Hero));
}

// His own tab explains them.
void PlayPanel::FillVitals() {
    vitals->ToggleClass("hidden", tab == Hero);
    vitals->ToggleClass("match-vitals--off", !match->Known().onPitch);
    Toolkit::Renew(*vitals, [this] { HeroPanels::Vitals(*vitals, *match); });
}

void PlayPanel::OpenTab(int wanted) {
    tab = wanted;
    feed->ToggleClass("hidden", tab != Feed);
    page->ToggleClass("hidden", tab == Feed);
    page->Clear();
    setup = playOut = nullptr;
    // They must not go away under a finger.
    if (tab == Hero) {
        setup = &Button(Inset(*page), SetupText(), openSetup, {.wide = true});
        setup->name = "match-setup-btn";
        playOut = &Inset(*page);
        Button(*playOut, L::T("Сыграть автоматически"), [this] { match->PlayOut(); },
               {.wide = true})
            .name = "play-out";
    }
    strip = tab == Figures ? &page->New<MomentumStrip>() : nullptr;
    facts = &page->New();
    Follow();
}

// ---- The feed: the newest line on top ----

static const char* ClassOf(const MatchNews& news) {
    if (news.byCoach) return "match-line match-line--coach";
    switch (news.event.type) {
        case MatchEventType::TeamGoal:
            return "match-line match-line--goal is-strong";
        case MatchEventType::OpponentGoal:
            return "match-line match-line--goal is-strong";
        case MatchEventType::PlayerAction:
            return "match-line match-line--action";
        case MatchEventType::Chance:
            return "match-line match-line--chance";
        case MatchEventType::Card:
            return news.card == MatchNews::Card::Red      ? "match-line match-line--red"
                   : news.card == MatchNews::Card::Yellow ? "match-line match-line--yellow"
                                                          : "match-line match-line--injury";
        default:
            return "match-line";
    }
}

void PlayPanel::AddLine(const MatchNews& news) {
    if (news.answer || news.begins || news.event.text.empty()) return;
    auto line = std::make_shared<Element>(ElementKind::Plain, ClassOf(news));
    Element& minute =
        line->NewLabel("match-line__minute t-strong", std::to_string(news.event.minute) + "'");
    // A goal or a chance wears the colour of whoever had it.
    if (const std::optional<MatchChance>& chance = news.event.chance)
        minute.Set(Style::BorderBottomColor,
                   Css(KitColours::Bright(kits->Side(chance->own).shirt)));
    line->NewLabel("match-line__text", news.event.text);
    feed->Insert(0, std::move(line));
}

// ---- Figures ----

void PlayPanel::FillFigures(Element& parent) {
    const MatchStatistics& figures = match->Count();
    const bool ownLeft = match->Setup().OwnOnBoardLeft();
    const std::string colours[2] = {Css(KitColours::Bright(kits->Side(ownLeft).shirt)),
                                    Css(KitColours::Bright(kits->Side(!ownLeft).shirt))};
    const auto row = [&](std::string_view name, MatchStatistics::Pair pair,
                         std::string (*write)(int) = std::to_string) {
        const int left = ownLeft ? pair.own : pair.rival, right = ownLeft ? pair.rival : pair.own;
        Element& stat = parent.New("match-stat");
        stat.NewLabel("match-stat__value t-strong", write(left));
        stat.NewLabel("t-note", name);
        stat.NewLabel("match-stat__value t-strong", write(right));
        Element& bar = stat.New("match-stat__bar");
        for (const int side : {0, 1}) {
            Element& part = bar.New();
            part.Set(Style::BackgroundColor, colours[side]);
            part.Set(Style::FlexGrow, std::to_string(side == 0 ? left : right));
        }
    };
    row(L::T("Владение мячом"), figures.possession, [](int share) { return L::Percent(share); });
    row(L::T("Удары"), figures.shots);
    row(L::T("В створ"), figures.onTarget);
    row(L::T("Опасные атаки"), figures.attacks);
    row(L::T("Угловые"), figures.corners);
    row(L::T("Карточки"), figures.cards);
}

// ---- The hero's own match ----

void PlayPanel::FillHero(Element& parent) {
    const KnownMatch& known = match->Known();
    Element& body = parent.New("match-hero");
    if (!known.onPitch) body.NewLabel("t-note", MatchWords::OffPitch(*match));
    if (known.onPitch) HeroPanels::Condition(body, *match);
    HeroPanels::Tasks(parent, *match, HeroPanels::TaskTime::Running);
}

std::string PlayPanel::SetupText() const {
    const KnownMatch& known = match->Known();
    return MatchWords::Name(known.tempo) + " · " + MatchWords::Name(known.intensity);
}

// ---- Controls ----

void PlayPanel::FillControls(Element& parent) {
    Element& controls = parent.New("match-controls");
    speeds = &controls.New("tswitch match-speeds");
    speeds->SetRole("radiogroup");
    speeds->SetSpokenName(L::T("ХОД МАТЧА"));
    for (int speed = 0; speed <= 3; ++speed) {
        Element& button = speeds->NewButton("tswitch__item");
        button.name = "speed-" + std::to_string(speed);
        button.SetRole("radio");
        button.SetSpokenName(speed == 0 ? std::string(L::T("Пауза")) : L::F("Скорость {0}", speed));
        for (int i = 0; i < std::max(1, speed); ++i)
            button.New(speed == 0 ? "match-speeds__pause" : "match-speeds__play");
        button.OnClick([this, speed] {
            if (speed == 0) {
                match->TogglePause();
            } else {
                match->SetSpeed(speed);
                Preferences::SetInt(kSpeed, speed);
            }
            Follow();
        });
    }
    controls.NewLabel("t-label is-quiet", L::T("Команда"));
    tempos = &controls.New("tswitch match-speeds");
    tempos->SetRole("radiogroup");
    tempos->SetSpokenName(L::T("Акцент"));
    for (const MatchTempo tempo : {MatchTempo::Defend, MatchTempo::Balanced, MatchTempo::Attack}) {
        Element& button = tempos->NewButton("tswitch__item", MatchWords::Name(tempo));
        button.SetRole("radio");
        button.OnClick([this, tempo] {
            match->SetTempo(tempo);
            Follow();
        });
    }
}

static void MarkOne(Element& group, int chosen) {
    for (int i = 0; i < static_cast<int>(group.Children().size()); ++i) {
        Element& button = *group.Child(static_cast<size_t>(i));
        button.ToggleClass("tswitch__item--on", i == chosen);
        button.SetChosen(i == chosen);
    }
}

void PlayPanel::MarkControls() {
    MarkOne(*speeds, match->Speed());
    MarkOne(*tempos, 2 - static_cast<int>(match->Known().tempo));
}
