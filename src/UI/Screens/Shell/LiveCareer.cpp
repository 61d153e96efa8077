#include "UI/Screens/Shell/LiveCareer.h"

#include <exception>
#include <utility>

#include "Core/L.h"
#include "Core/ServiceLocator.h"
#include "Core/Telemetry.h"
#include "Flow/Due.h"
#include "Flow/Honours/Achievements.h"
#include "Flow/RunningCalendar.h"
#include "Flow/Start/OpenCareer.h"
#include "Flow/Week/Calendar.h"
#include "Platform/Device.h"
#include "Platform/Files.h"
#include "Platform/Log.h"
#include "Platform/Toolkit/Toolkit.h"
#include "Save/SaveService.h"
#include "UI/Art/ClubTheme.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Confirmation.h"
#include "UI/Screens/Creation/CreationPage.h"
#include "UI/Screens/Creation/FirstDay.h"
#include "UI/Screens/Deals/BrandOffer.h"
#include "UI/Screens/Deals/NewChapterPage.h"
#include "UI/Screens/Deals/OffersPage.h"
#include "UI/Screens/Hero/ProfilePage.h"
#include "UI/Screens/Honours/AlbumPage.h"
#include "UI/Screens/Honours/AwardNoticePage.h"
#include "UI/Screens/Honours/ChallengeOutcome.h"
#include "UI/Screens/Honours/EpiloguePage.h"
#include "UI/Screens/Honours/SeasonReportPage.h"
#include "UI/Screens/Hub/CareerPages.h"
#include "UI/Screens/Hub/PreseasonVerdict.h"
#include "UI/Screens/Hub/Situations.h"
#include "UI/Screens/Match/MatchPage.h"
#include "UI/Screens/Shell/CareerOffer.h"
#include "UI/Screens/Shell/ConsentSheet.h"
#include "UI/Screens/Shell/PackOffer.h"
#include "UI/Screens/Shell/RateSheet.h"
#include "UI/Screens/Shell/SavedCareers.h"
#include "UI/Screens/Training/Growth.h"
#include "UI/Screens/Ways.h"

// On the menu or on one of his five pages: whatever else he does, he does undisturbed.
static bool IsAtRest(const CareerScreen& screen) {
    const Page* page = screen.Top();
    return page && (page->Name() == "career" || page->Name() == "menu");
}

// Where a card may lie over its head: others have tabs or a way back there.
static bool HasQuietHead(const Page& page) {
    return page.Name() == "match" || page.Name() == "menu";
}

LiveCareer::LiveCareer(CareerScreen& screen, SaveService& saves) : screen(screen), saves(saves) {
    achievements.OpenAlbum = [&screen] {
        if (IsAtRest(screen)) screen.Open<AlbumPage>(AlbumPage::Won);
    };
}

// ---- Opening ----

void LiveCareer::ShowMenu() {
    screen.CloseAll();
    OpenMenu(screen);
    if (TelemetryConsent::Analytics() == ConsentAnswer::Unknown)
        screen.Open<ConsentSheet>();
    else
        CareerOffer::CheckCloud(screen);
}

void LiveCareer::ShowEmptyMenu() {
    achievements.Clear();
    ShowMenu();
}

Career& LiveCareer::Hold(SaveData& data) {
    achievements.Clear();
    screen.career.reset(new Career{screen.content, data, Random(), this, &saves});
    return *screen.career;
}

static void HideClosing() {
    if (Element* sign = Toolkit::Root().FindClass("closing")) sign->Remove();
}

// Whatever half-opened career there is must not be written over the one on the disk.
void LiveCareer::CloseCareer() {
    next = nullptr;
    HideClosing();
    leaving = false;
    screen.career.reset();
    saves.CancelDeferred();
    saves.CloseSlot();
}

bool LiveCareer::Open(int slot) {
    try {
        if (GameFlow::ContinueCareer(Hold(saves.OpenSlot(slot)))) return true;
    } catch (const std::exception& failure) {
        Log::Error(std::string("[LiveCareer] Карьера не открылась: ") + failure.what());
    }
    CloseCareer();
    return false;
}

void LiveCareer::Enter() {
    Growth::Remember(*screen.career);  // what the match brings that he comes back to is news
    if (GameFlow::ResumeMatch(*screen.career)) return screen.CloseAll();
    if (FirstDay::IsAhead(*screen.career)) return FirstDay::Begin(screen);
    GameFlow::ShowCareer(*screen.career);
}

void LiveCareer::Begin(int slot, Beginning beginning) {
    if (PackOffer::IsDue() && !screen.Find<PackOffer>()) {
        screen.Open<PackOffer>([this, slot, beginning] { Begin(slot, beginning); });
        return;
    }
    HeroDraft draft;
    draft.beginning = std::move(beginning);
    Hold(saves.OpenAnew(slot));
    screen.CloseAll();
    screen.Open<CreationPage>(std::move(draft));
}

void LiveCareer::GoOnCreating() {
    const HeroDraft draft = HeroDraft::Read();
    if (draft.slot < 1) return;
    Hold(saves.OpenAnew(draft.slot));
    screen.CloseAll();
    CreationPage& page = screen.Open<CreationPage>(draft);
    if (draft.HasSigned()) page.Begin(draft.signature);
}

// ---- Leaving ----

void LeaveCareer(std::function<void()> then) {
    ServiceLocator::Get<LiveCareer>().Leave(std::move(then));
}
void LeaveUnsaved(std::function<void()> then) {
    ServiceLocator::Get<LiveCareer>().TellNotSaved(std::move(then));
}

void LiveCareer::Leave(std::function<void()> then) {
    left = std::move(then);
    if (!screen.career || !SaveService::WorthSaving(screen.career->data)) {
        if (saves.IsOpen()) HeroDraft::Forget(saves.Slot());
        CloseCareer();
        return ShowMenu();
    }
    GameFlow::StopCalendar(*screen.career, false);
    achievements.Add(GameFlow::TakeUnlocked(*screen.career));  // told in the menu
    saves.Save();
    saves.FinishWriting();
    leaving = true;
    FinishLeaving();
}

// The storage may take a moment to say that it has the career.
void LiveCareer::FinishLeaving() {
    const SaveService::Progress progress = saves.ProgressNow();
    if (progress == SaveService::Progress::Saved) {
        GoToMenu();
    } else if (progress == SaveService::Progress::Refused) {
        leaving = false;
        TellNotSaved(std::move(left));
    }
}

void LiveCareer::GoToMenu() {
    CloseCareer();
    ShowMenu();
    if (const auto then = std::exchange(left, nullptr)) then();
}

static Confirmation::Question NotSaved(std::string verb, std::function<void()> answer) {
    return {.title = L::T("Карьера не сохранена"),
            .text = Files::CanKeep()
                        ? L::T("Хранилище не приняло файл. Освободи место на устройстве и попробуй "
                               "ещё раз: пока ты здесь, ничего не пропало.")
                        : SaveService::WhyNothingIsKept(),
            .verb = std::move(verb),
            .answer = std::move(answer),
            .danger = true,
            .cancel = L::T("Остаться")};
}

// In the menu the career is as safe as here: what was refused is tried again while the page lives.
void LiveCareer::TellNotSaved(std::function<void()> then) {
    left = std::move(then);
    Confirmation::Question question = NotSaved(L::T("В меню"), [this] { GoToMenu(); });
    question.danger = Files::CanKeep();
    screen.Open<Confirmation>(std::move(question));
}

void LiveCareer::AskToQuit() {
    const std::string verb = L::C("игра", "Выйти");
    const CareerShelf shelf = SavedCareers::All(saves, screen.content);
    const SavedCareer* latest = SavedCareers::Latest(shelf);
    const bool goesOn = latest && !latest->preview->retired;
    screen.Open<Confirmation>(
        saves.AnyUnsaved()
            ? NotSaved(verb, Device::Leave)
            : Confirmation::Question{
                  .title = L::T("Выйти из игры?"),
                  .text = goesOn ? std::string(L::T("Прогресс сохранён — карьера продолжится с "
                                                    "того же места."))
                                 : std::string(),
                  .verb = verb,
                  .answer = Device::Leave});
}

bool LiveCareer::Back() {
    if (screen.Back()) return true;
    if (leaving) return true;  // until it is known whether the career is safe
    if (!screen.career) {
        AskToQuit();
        return true;
    }
    if (GameFlow::CalendarRunning(*screen.career))
        GameFlow::StopCalendar(*screen.career, true);
    else
        OpenPause(screen);
    return true;
}

void LiveCareer::Paused() {
    if (screen.career) GameFlow::StopCalendar(*screen.career, false);
    if (auto* match = screen.Find<MatchPage>()) match->PutAway();
    if (auto* hero = screen.Find<CreationPage>()) hero->Keep();
}

void LiveCareer::Unfocused() {
    if (screen.career) GameFlow::StopCalendar(*screen.career, true);
}

void LiveCareer::FilesCame() {
    if (!screen.career) screen.RefillAll();
}

// ---- Living ----

void LiveCareer::TellAchievements() {
    if (screen.career) achievements.Add(GameFlow::TakeUnlocked(*screen.career));
    if (IsAtRest(screen) && HasQuietHead(screen.Top()->Seen()))
        achievements.ShowNext();
    else
        achievements.MakeRoom();
}

void LiveCareer::Tick(float seconds) {
    TellAchievements();
    if (leaving) return FinishLeaving();
    if (const auto step = std::exchange(next, nullptr)) return step();
    if (screen.career) GameFlow::Tick(*screen.career, seconds);
}

void LiveCareer::Play(std::shared_ptr<const MatchSetup> setup,
                      std::function<void(const MatchResult&)> finished) {
    next = [this, setup, finished] {
        const MatchMemory memory{
            saves.ReadMatch(), [this](const MatchDiary& diary) { return saves.KeepMatch(diary); }};
        const auto ended = [this, finished](const MatchResult& result) {
            next = [finished, result] { finished(result); };
        };
        screen.Open<MatchPage>(setup, ended, memory);
    };
}

// The sign is drawn before the work holds up everything, and seen only when that lasts.
void LiveCareer::TakeTime(std::function<void()> work) {
    HideClosing();
    Element& sign = Toolkit::Root().New("closing");
    sign.SetRole("status");
    sign.New("closing__ball");
    Parts::Label(sign, Parts::Type::Title, L::T("Итоги сезона"));
    Parts::Label(sign, Parts::Type::Body, L::T("Считаем очки, кубки и переходы по всему миру…"));
    next = [this, work = std::move(work)] {
        next = [work] {
            work();
            HideClosing();
        };
    };
}

void LiveCareer::ShowHub(bool isSeen) {
    const int week = screen.career->state.weeksLived, before = std::exchange(shownWeek, week);
    auto* pages = screen.Find<CareerPages>();
    if (!pages) {
        screen.CloseAll();
        screen.Open<CareerPages>();
        return;
    }
    // What a match, a decision or a week has brought stands at its head. When the days only stop,
    // he reads on.
    const bool wasCovered = screen.Top() != pages;
    screen.CloseAbove(*pages);
    isSeen && !wasCovered ? pages->Show() : pages->ComeBack(isSeen);
    if (wasCovered || week != before) pages->ScrollUp();
}

void LiveCareer::Show(Due due) {
    const Career& career = *screen.career;
    FirstDay::End(career);
    ClubTheme::Apply(Toolkit::Root(), career.World().ClubCrest(career.state.clubId));
    if (due == Due::Epilogue) {
        screen.CloseAll();
        screen.Open<EpiloguePage>();
        return;
    }
    if (due == Due::History) {
        screen.CloseAll();
        screen.Open<ProfilePage>(ProfilePage::Past);
        return;
    }
    ShowHub(due == Due::Hub || due == Due::Creation);  // all others cover it whole
    if (due == Due::Offers)
        screen.Open<OffersPage>();
    else if (due == Due::TransferNotice)
        screen.Open<NewChapterPage>();
    else if (due == Due::Event)
        screen.Open<EventPage>();
    else if (due == Due::Interview)
        screen.Open<InterviewPage>();
    else if (due == Due::Sponsor)
        screen.Open<BrandOfferPage>();
    else if (due == Due::PromiseBreach)
        screen.Open<PromisePage>();
    else if (due == Due::SeasonReport)
        screen.Open<SeasonReportPage>();
    else if (due == Due::NationalAward || due == Due::GoldenBall)
        screen.Open<AwardNoticePage>();
    else if (due == Due::ChallengeOutcome)
        screen.Open<ChallengeOutcome>();
    else if (due == Due::Creation)
        next = [this] { Leave(); };  // nobody was made here
    else if (GameFlow::GoesOnToMatch(*screen.career))
        next = [this] { GameFlow::CalendarAction(*screen.career); };
    else
        TellNews();
}

// What has to be read before the week begins.
void LiveCareer::TellNews() {
    PreseasonVerdict::OpenOnce(screen);
    if (IsAtRest(screen)) ChallengeWarning::OpenIfDue(screen);
    AskForRating();
}

// Only when nothing else lies there, and no day passes.
void LiveCareer::AskForRating() {
    Career& career = *screen.career;
    if (screen.Top()->Name() != "career" || GameFlow::CalendarRunning(career)) return;
    const RateHintReason reason = RateHints::TryConsume(career.state, career.hero);
    if (reason != RateHintReason::None) screen.Open<RateSheet>(reason);
}

void LiveCareer::ShowOutcome(const EventOutcome& outcome) {
    ShowHub(false);
    screen.Open<OutcomePage>(outcome);
}
