#include "Dev/Taps/TappingPlayer.h"

#include <algorithm>
#include <exception>
#include <set>
#include <utility>

#include "Core/Localization.h"
#include "Core/Money.h"
#include "Core/ServiceLocator.h"
#include "Dev/Taps/PageTruths.h"
#include "Flow/Due.h"
#include "Flow/RunningCalendar.h"
#include "Flow/Start/OpenCareer.h"
#include "Match/MatchResult.h"
#include "Match/MatchSetup.h"
#include "Match/MatchSimulator.h"
#include "Platform/Json.h"
#include "Platform/Text.h"
#include "Platform/Toolkit/Controls.h"
#include "Players/AnyDeeds.h"
#include "UI/Kit/HelpSeen.h"
#include "UI/Kit/HelpTopics.h"
#include "UI/Kit/UiMotion.h"
#include "UI/Screens/Match/MatchPage.h"

namespace {

// ---- What stands on a page ----

void Read(const Element& element, std::string& text) {
    if (!element.IsShown()) return;
    if (!element.Text().empty()) text += element.Text() + "\n";
    if (element.kind == ElementKind::TextField)
        text += static_cast<const TextField&>(element).Value() + "\n";
    for (const Ref<>& child : element.Children())
        Read(*child, text);
}
std::string TextOf(const Element& element) {
    std::string text;
    Read(element, text);
    return text;
}

// All that could be seen, as far as the tree knows it.
void AddLooks(const Element& element, std::string& looks) {
    looks += element.Classes() + "|" + element.Text() + (element.IsEnabled() ? "|" : "-");
    for (const Ref<>& child : element.Children())
        AddLooks(*child, looks);
}

void Collect(const Element& element, std::vector<Element*>& found) {
    for (const Ref<>& child : element.Children()) {
        const bool taps = child->kind == ElementKind::Button ||
                          child->kind == ElementKind::TextField ||
                          child->kind == ElementKind::Slider || child->Listens(EventKind::Click);
        if (taps && child->IsShown() && child->IsEnabledWithParents() &&
            !Toolkit::IgnoresPointer(*child))
            found.push_back(child.get());
        Collect(*child, found);
    }
}

// What its player would call it.
std::string NameOf(const Element& element) {
    if (!element.name.empty()) return element.name;
    const std::string text = TextOf(element);
    return "«" + text.substr(0, text.find('\n')) + "»";
}

// The lines of one text that another lacks.
std::string Only(const std::string& one, const std::string& other) {
    const std::vector<std::string> lines = Text::Split(other, '\n');
    std::multiset<std::string> known(lines.begin(), lines.end());
    std::string only;
    for (const std::string& line : Text::Split(one, '\n')) {
        const auto same = known.find(line);
        if (same == known.end())
            only += line + " / ";
        else
            known.erase(same);
    }
    return only;
}

// ---- Where he doesn't tap ----

// What is chosen already, what may be in view ("Мой клуб ↓"), and a shirt that only swings.
bool MayChangeNothing(const Element& element) {
    return element.kind == ElementKind::TextField || element.WholeText().ends_with("↓") ||
           element.HasClass("hung") || element.Classes().find("--on") != std::string::npos ||
           element.Classes().find("--selected") != std::string::npos;
}

// The way out of his career, and its end.
bool LeadsOut(const Element& element) {
    return element.name == "pause-open" || element.name == "retire";
}
// Fingers draw there, and he has.
bool IsDrawnOn(const Element& element) {
    return element.name == "signature";
}

}  // namespace

// ---- His career ----

TappingPlayer::Live::Live(TappingPlayer& player)
    : LiveCareer(player.screen, player.saves), player(player) {}

void TappingPlayer::Live::Play(std::shared_ptr<const MatchSetup> setup,
                               std::function<void(const MatchResult&)> finished) {
    const std::string wrong = player.word.DeniedByMatch(player.Open(), *setup);
    player.Expect(wrong.empty(), "the hub says another part in his match", wrong);
    player.played = true;
    constexpr int kPlaysItHimself = 4;
    if (player.dice.Next(kPlaysItHimself) == 0)
        return LiveCareer::Play(setup, [this, finished](const MatchResult& result) {
            player.xpOfMatches += result.xp;
            finished(result);
        });
    match = [this, setup, finished] {
        const MatchResult result =
            MatchSimulator::Resolve(*setup, ChoicePolicy::Balanced, player.dice,
                                    MatchTempo::Balanced, MatchIntensity::Normal);
        player.xpOfMatches += result.xp;
        finished(result);
    };
}

void TappingPlayer::Live::Tick(float seconds) {
    if (const auto over = std::exchange(match, nullptr)) return over();
    LiveCareer::Tick(seconds);
}

TappingPlayer::TappingPlayer(const Content& content, std::unique_ptr<SaveData> saved, int seed)
    : dice(seed), data(std::move(saved)), screen(Toolkit::Root(), content) {
    Toolkit::Root().Clear();
    UiMotion::SetInterfaceEnabled(false);
    Localization::Set(GameLanguage::Russian);
    for (const std::string_view topic : HelpTopics::Ids())
        HelpSeen::MarkSeen(topic);
    ServiceLocator::Register(saves);
    ServiceLocator::Register<LiveCareer>(live);
    screen.career.reset(new Career{content, *data, Random(seed), &live});
    Expect(GameFlow::ContinueCareer(Open()), "his career doesn't open");
    live.Enter();
    LetDaysPass();
}

TappingPlayer::~TappingPlayer() {
    screen.CloseAll();
    host.Wait(0.05);  // what his pages have put off
    ServiceLocator::Clear();
    UiMotion::SetInterfaceEnabled(true);
}

void TappingPlayer::Tap(int taps) {
    try {
        while (taps-- > 0 && TapOnce())
            Look();
    } catch (const std::exception& stop) {
        Expect(false, stop.what(), Where());
    }
}

// ---- What he does ----

bool TappingPlayer::TapOnce() {
    if (!screen.career || !screen.Top()) return false;
    constexpr int kGoesBack = 8, kLivesOn = 30;
    const bool atHub = Where() == "career/match";
    if (atHub && GameFlow::NextDue(Open()) == Due::Hub && dice.Next(kLivesOn) == 0) {
        DoSomethingElse();
        return true;
    }
    Element& page = Seen();
    Element* chosen = Choose(page);
    if (!chosen || dice.Next(kGoesBack) == 0) {
        book.Did("goes back from " + Where());
        const bool leftIt = live.Back();
        if (!screen.career) return false;  // it had ended
        if (screen.Top() && screen.Top()->Name() == "pause") screen.Back();
        Expect(leftIt || chosen, "a page can't be left", Where());
        LetDaysPass();
        return leftIt || chosen;
    }
    word = atHub ? HubWord(Open(), page) : HubWord();
    const Facts before = FactsNow();
    const View seen = ViewNow();
    const std::string deed = NameOf(*chosen) + " on " + Where();
    // A match may be over before it is told to its end: then he changes nothing any more.
    const bool mustShow = !IsAtMatch() && !MayChangeNothing(*chosen);
    book.Did("taps " + deed);
    Touch(*chosen);
    host.Wait(0.02);
    if (screen.career && !GameFlow::CalendarRunning(Open()) && !live.IsOnPitch()) {
        if (mustShow) LookWhetherItDidAnything(deed, seen);
        LookAtMoney(deed, before, seen.text);
    }
    LetDaysPass();
    if (screen.career) LookAtWeek(before);
    return screen.career != nullptr;
}

// A tap on the ticket lives on: it comes more often than its share.
Element* TappingPlayer::Choose(Element& page) {
    constexpr int kPlays = 7;
    if (Element* card = page.Find("scored"); card && !Toolkit::IgnoresPointer(*card))
        return card;  // it covers the match
    std::vector<Element*> all;
    Collect(page, all);
    if (const Page* top = screen.Top(); &top->Seen() != top)
        if (Element* navigation = Toolkit::Root().FindClass("nav")) Collect(*navigation, all);
    std::erase_if(all, [](const Element* one) { return LeadsOut(*one) || IsDrawnOn(*one); });
    if (all.empty()) return nullptr;
    Element* play = page.Find("play");
    if (play && dice.Next(kPlays) == 0) return play;
    return all[static_cast<size_t>(dice.Next(static_cast<int>(all.size())))];
}

void TappingPlayer::Touch(Element& element) {
    static constexpr const char* kTyped[] = {"", "0", "1200", "-5", "99999999999", "abc", "12 500"};
    if (Element* pad = Seen().Find("signature")) {
        host.SetSize(*pad, {300, 150});
        host.Press(*pad, {20, 80});
        for (const Point point : {Point{120, 30}, Point{220, 110}, Point{260, 40}})
            host.Move(*pad, point);
        host.Release(*pad, {260, 40});
    }
    if (element.kind == ElementKind::TextField) {
        host.Type(static_cast<TextField&>(element), kTyped[dice.Next(std::size(kTyped))]);
    } else if (element.kind == ElementKind::Slider) {
        auto& slider = static_cast<Slider&>(element);
        const auto share = static_cast<float>(dice.NextDouble());
        Toolkit::Slid(slider, slider.least + (slider.most - slider.least) * share);
    } else {
        Expect(host.Click(element), "a button can't be tapped");
    }
}

// What other pages, and other weeks, would have brought him.
void TappingPlayer::DoSomethingElse() {
    const auto deeds = AnyDeeds();
    const AnyDeed& deed = deeds[static_cast<size_t>(dice.Next(static_cast<int>(deeds.size())))];
    constexpr int kEndsSomething = 200;  // so seldom is only what can't be taken back
    if (deed.oneIn > kEndsSomething) return;
    book.Did(deed.name);
    deed.happens(Open(), dice);
    GameFlow::ShowCareer(Open());
    LetDaysPass();
}

void TappingPlayer::PassTime() {
    live.Tick(0.25f);
    host.Wait(IsAtMatch() ? 0.5 : 0.02);
}

// Until he is asked again; now and then he looks up before.
void TappingPlayer::LetDaysPass() {
    constexpr int kLooksUp = 400, kMost = 4000;
    for (int i = 0; i < 3; ++i)
        PassTime();
    for (int i = 0; i < kMost && screen.career && dice.Next(kLooksUp) != 0 &&
                    (GameFlow::CalendarRunning(Open()) || live.IsOnPitch());
         ++i)
        PassTime();
    for (int i = 0; i < 3; ++i)
        PassTime();
}

// ---- What he looks at ----

Element& TappingPlayer::Seen() {
    const std::string_view name = screen.Top()->Seen().Name();
    const auto pages = Toolkit::Root().FindAllClass("page--" + std::string(name));
    return pages.empty() ? Toolkit::Root() : *pages.back();
}

bool TappingPlayer::IsAtMatch() const {
    return screen.Find<MatchPage>();
}

std::string TappingPlayer::Where() const {
    const Page* top = screen.Top();
    return top ? std::string(top->Name()) + "/" + std::string(top->Seen().Name()) : "no page";
}

void TappingPlayer::Expect(bool holds, std::string_view what, const std::string& detail) {
    book.Expect(Open(), holds, what, detail);
}

TappingPlayer::Facts TappingPlayer::FactsNow() {
    const CareerState& state = Open().state;
    return {.money = Open().hero.money,
            .xp = Open().hero.xp,
            .day = state.calendarDay,
            .week = state.weeksLived,
            .games = {state.midweekPlayed, static_cast<int>(state.midweekDoneCups.size()),
                      Open().data.national.windowMatchesPlayed}};
}

TappingPlayer::View TappingPlayer::ViewNow() {
    const Element* toast = Toolkit::Root().FindClass("toast");  // the same words may come again
    View now{.scrolls = host.scrolls,
             .toast = toast ? Toolkit::IdOf(*toast) : 0,
             .text = TextOf(Toolkit::Root()),
             .records = WriteJson(Open().hero) + WriteJson(Open().state)};
    AddLooks(Toolkit::Root(), now.looks);
    return now;
}

void TappingPlayer::Look() {
    constexpr int kReads = 12;
    if (!screen.career || !screen.Top()) return;
    if (!Open().hero.retired) book.ExpectWhatIsAlwaysTrue(Open());
    if (GameFlow::CalendarRunning(Open())) return;
    Element& page = Seen();
    const Sight sight{Open(), page, screen.Top()->Seen().Name(), TextOf(page)};
    for (const PageTruth& truth : PageTruths()) {
        const std::string wrong = truth.wrong(sight);
        Expect(wrong.empty(), truth.otherwise, Where() + ": " + wrong);
    }
    if (!IsAtMatch() && dice.Next(kReads) == 0) LookWhetherItIsOutOfDate();
}

// What he reads is what would stand there if the page were made anew.
void TappingPlayer::LookWhetherItIsOutOfDate() {
    constexpr double kAtRest = 0.6;
    host.Wait(kAtRest);
    const std::string before = TextOf(Seen());
    screen.RefillAll();
    host.Wait(kAtRest);
    const std::string after = TextOf(Seen());
    const std::string fresh = Only(after, before);
    Expect(fresh.empty(), "a page is out of date",
           Where() + ": " + Only(before, after) + "in place of " + fresh);
}

void TappingPlayer::LookWhetherItDidAnything(const std::string& deed, const View& before) {
    constexpr double kAtMost = 0.5;
    if (ViewNow() != before) return;
    host.Wait(kAtMost);
    PassTime();
    Expect(ViewNow() != before, "a button does nothing", deed);
}

// He is told what something costs before he pays, or what it has brought.
void TappingPlayer::LookAtMoney(const std::string& deed, const Facts& before,
                                const std::string& read) {
    const Facts now = FactsNow();
    const int64_t came = now.money - before.money;
    if (came == 0 || !now.IsSameStop(before)) return;  // the week's account has the rest
    const std::string sum = Money::Format(std::abs(came));
    Expect((read + TextOf(Toolkit::Root())).find(sum) != std::string::npos,
           "money comes or goes that no page has named", deed + (came < 0 ? ": -" : ": +") + sum);
}

// What has happened since he tapped is what the hub had said.
void TappingPlayer::LookAtWeek(const Facts& before) {
    const Facts now = FactsNow();
    const bool isToCome = Open().Kept<RunningCalendar>().toMatch;  // he is asked something first
    const bool watched = !std::exchange(played, false) && !isToCome && !now.IsSameStop(before);
    const std::string wrong = watched ? word.DeniedByWatching(before.day) : "";
    Expect(wrong.empty(), "the hub says that he plays, and he watches", wrong);
    if (now.week == before.week) return;
    const bool oneWeek = now.week == before.week + 1;
    Expect(!oneWeek || !word.DeniesXp(Open()) || now.xp <= before.xp + xpOfMatches,
           "a week that brings no experience brings some", std::to_string(now.xp - before.xp));
    xpOfMatches = 0;
}
