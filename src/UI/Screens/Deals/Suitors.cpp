#include "UI/Screens/Deals/Suitors.h"

#include <algorithm>

#include "Context/ClubRating.h"
#include "Context/HisClub.h"
#include "Core/L.h"
#include "Core/Plural.h"
#include "Data/BalanceConfig.h"
#include "Deals/AgentService.h"
#include "Deals/ClubTalkService.h"
#include "Deals/InterestService.h"
#include "Deals/Suitors.h"
#include "Flow/Deals/ClubTalk.h"
#include "Flow/Deals/Interest.h"
#include "Flow/Deals/Window.h"
#include "Flow/Hero.h"
#include "Flow/LastSeason.h"
#include "Hero/AgingService.h"
#include "Hero/SquadService.h"
#include "Platform/Text.h"
#include "Records/Contracts.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Confirmation.h"
#include "UI/Screens/Deals/OffersPage.h"
#include "UI/Screens/Ways.h"
#include "UI/Screens/World/WindowTransfersPage.h"

using namespace Parts;

namespace {

using InterestService::Stage;

bool IsSerious(const Career& career, const ClubInterest& club) {
    return !club.responded && !InterestService::HasRefused(club, career.state) &&
           InterestService::Serious(club, career.content.balance);
}

// Even a club that means it says no more often than not, unless he plays better still.
bool WouldRefuse(const Career& career, ClubInterest club) {
    club.responded = true;
    return ClubTalkService::LikelyRefuses(
        InterestService::OfferChance(club, career.state, true, career.content.balance));
}

// How long it will look on, or wait for his answer.
std::string FollowsLine(const Career& career, const ClubInterest& club) {
    const BalanceConfig& config = career.content.balance;
    const bool onLoan = LoanContractService::OnLoan(career.state);
    const bool waits = InterestService::Serious(club, config) &&
                       !(onLoan && AgingService::InLastSeason(career.hero, config));
    return L::F(
        !waits ? "Следит ещё {0}"
        : onLoan ? "Ждёт ещё {0}, а откликнуться можно после аренды"
                 : "Ждёт твоего отклика ещё {0}",
        InterestService::WeeksToWait(std::max(1, config.interestLifetimeWeeks - club.weeksKnown)));
}

// "Премьер-дивизион · сильнее твоего"
std::string LevelOf(const Career& career, const std::string& clubId) {
    const WorldContext world = career.World();
    const LeagueState* division = world.DivisionOfClub(clubId);
    const std::string level =
        ClubRating::Compare(world.Strength(clubId), world.Strength(career.state.clubId));
    return division ? world.DivisionName(division->leagueId) + " · " + level : level;
}

// Those who mean it print his name on the shirt, others only wonder which number he would wear. The
// shirt of one that just looks on, or has refused, is bare.
Element& Panel(Element& parent, const Career& career, const ClubInterest& club, Tap tap,
               bool onItsPage = false) {
    const PlayerState& hero = career.hero;
    const Stage stage = InterestService::StageOf(club, career.state);
    const bool meansIt =
        stage == Stage::Agreed || stage == Stage::Offered || IsSerious(career, club);
    const bool known = meansIt || stage == Stage::Asked;
    Element& panel = ClubPanel(parent, career.World(), club.clubId,
                               {.shirtNumber = known ? hero.shirtNumber : 0,
                                .shirtName = meansIt ? hero.lastName : "",
                                .unlit = !known,
                                .tap = std::move(tap)});
    Label(panel, Type::Note, LevelOf(career, club.clubId));
    const SuitorWords words = WordsOf(career, club);
    if (!words.badge.empty()) Badge(panel, words.badge);
    Label(panel, Type::Note, onItsPage ? words.onPage : words.inList);
    return panel;
}

// Scouts don't ask his age. Those who would pay him do. And who sits on the bench is seen by
// nobody: his own club can help him, unless his contract ends before another window opens.
std::string Unseen(const Career& career) {
    if (GameFlow::IsForSale(career)) return ClubTalkService::ListedLine(career.state, career.hero);
    if (GameFlow::IsForLoan(career)) return ClubTalkService::LoanLine(career.state);
    if (LoanContractService::OnLoan(career.state) && GameFlow::PlaysLastSeason(career))
        return {};  // the line about the talks has told him that it is his last one
    if (GameFlow::LastWindowOver(career)) return GameFlow::LastSeasonNote(career);
    const int best = career.content.balance.skillDeclineAge;
    std::string line =
        L::T("Играй — заметят. Скауты смотрят на матчи и на рейтинг, а не на возраст.");
    if (career.hero.ageYears > best)
        line += " " + L::F("А клубы смотрят: после {0} зовут с каждым годом реже.", best);
    if (career.state.benchWeeksInRow > 0 && GameFlow::CanTalkToClub(career) &&
        !GameFlow::TooLateToLeave(career))
        Text::AddPart(
            line,
            L::T("Раз в сезон можно поговорить с клубом: о новом контракте, аренде или уходе."),
            " ");
    return line;
}

std::string WhenHeMayMove(Career& career) {
    if (LoanContractService::OnLoan(career.state))
        return GameFlow::PlaysLastSeason(career)
                   ? GameFlow::LastSeasonNote(career)
                   : std::string(L::T("Ты в аренде: перейти можно после неё."));
    std::string window = GameFlow::WindowLine(career);
    if (!window.empty() || GameFlow::LastWindowOver(career)) return window;
    return L::T(InterestService::RespondedCount(career.state) > 0
                    ? "Окно закрыто. Переговоры продолжаются."
                    : "Трансферное окно закрыто.");
}

void AddTalks(Element& body, CareerScreen& screen) {
    Career& career = *screen.career;
    const CareerState& state = career.state;
    const int most = AgentService::InterestSlots(state, career.content.balance);
    Row(body,
        L::F(!state.agent ? "Ты ведёшь {0} из {1} клубов сам"
             : most == 1  ? "Агент ведёт {0} из {1} клуба"
                          : "Агент ведёт {0} из {1} клубов",
             InterestService::RespondedCount(state), most),
        [&screen] { OpenPerson(screen, PeopleRole::Agent); },
        {.state = WhenHeMayMove(career),
         .end = L::T(state.agent ? "Поручение" : "Нанять агента") + " ›"})
        .name = "suitors-agent";
}

}  // namespace

SuitorWords WordsOf(const Career& career, const ClubInterest& club) {
    // Where nothing else is said he reads the same.
    const auto words = [](std::string badge, std::string line, std::string inList = {},
                          std::string onPage = {}) -> SuitorWords {
        if (inList.empty()) inList = line + ".";
        return {badge, line, inList, onPage.empty() ? inList : onPage};
    };
    const bool agent = career.state.agent.has_value();
    const int weeks = club.agentCountdown;
    switch (InterestService::StageOf(club, career.state)) {
        case Stage::Offered:
            return words(L::T("Предложение на столе"), L::T("Предложение на столе"),
                         L::T("Ждёт твоего ответа."));
        case Stage::Agreed:
            if (TransferService::HasMoved(career.state))
                return words(L::T("Предварительное согласие"),
                             L::T("Дал слово: берут, когда кончится сезон"));
            return words(L::T("Предварительное согласие"),
                         L::T("Дал слово: берут в ближайшее окно"),
                         L::T("В ближайшее окно, если сохранишь форму."),
                         L::T("Клуб дал слово: заберёт в ближайшее окно, если не просядешь"));
        case Stage::Asked:
            if (weeks < 1)
                return words(L::T("Переговоры"), L::T("Агент ведёт переговоры, ответа пока нет"),
                             L::T("Ожидаем решения клуба."),
                             agent ? L::T("Агент работает с этим клубом") : "");
            return words(
                L::T(agent ? "Агент в поездке" : "Переговоры"),
                L::F("Ответ через {0}", InterestService::WeeksToWait(weeks)), {},
                agent ? L::F("Агент поехал в клуб — ответ через {0}", Plural::Weeks(weeks)) : "");
        case Stage::Refused:
            return words({}, L::T("Этот клуб уже отказал в этом сезоне"));
        case Stage::Follows:
            break;
    }
    return words(
        L::T(InterestService::Serious(club, career.content.balance) ? "Присматриваются всерьёз"
                                                                    : "Следят за выступлениями"),
        FollowsLine(career, club));
}

// ---- All of them ----

void AddSuitors(Element& body, CareerScreen& screen) {
    Career& career = *screen.career;
    const std::vector<ClubInterest> clubs = GameFlow::InterestList(career);
    const size_t offers = career.state.offers.pending.size();
    if (offers > 0)
        Row(body, L::T("Предложения"), [&screen] { screen.Open<OffersPage>(); },
            {.end = std::to_string(offers) + " ›"})
            .name = "suitors-offers";
    AddTalks(body, screen);
    Row(body, L::T("Переходы окна"), [&screen] { screen.Open<WindowTransfersPage>(); }).name =
        "window-transfers";
    if (career.state.hasPreContract) {
        Empty(body,
              L::F("С 1 июля — «{0}»", career.World().ClubName(career.state.preContract.clubId)),
              L::T(InterestService::kLeaves));
        return;
    }
    if (clubs.empty()) {
        if (offers > 0) return;
        Empty(body, L::T("Пока за тобой никто не следит."), Unseen(career));
        return;
    }
    bool torn = false;  // one ticket a page: for the strongest club that he could answer now
    Element& list = body.New("suitors");
    for (const ClubInterest& club : clubs) {
        const auto open = [&screen, clubId = club.clubId] { screen.Open<SuitorPage>(clubId); };
        if (torn || !IsSerious(career, club) ||
            !GameFlow::InterestRespondBlocker(career, club.clubId).empty()) {
            Panel(list, career, club, open).name = "suitor-" + club.clubId;
            continue;
        }
        torn = true;
        Element& card = Card(list);
        Panel(card, career, club, {}).AddClass("card__facts");
        Move(card, L::T("Рассмотреть"), open).name = "suitor-" + club.clubId;
    }
}

// ---- One of them ----

void SuitorPage::Fill(Element& page) {
    Career& career = OpenCareer();
    PageHead(page, L::T("Трансферы"), {.back = [this] { Close(); }});
    Element& body = Body(page);
    const ClubInterest* club = InterestService::Find(career.state, clubId);
    if (!club) {
        Empty(body, L::T("Этот клуб за тобой не следит"), answer);
        return;
    }
    AddClub(body, *club);
    AddAnswer(page, *club);
}

void SuitorPage::AddClub(Element& body, const ClubInterest& club) {
    const Career& career = OpenCareer();
    const float strength = career.World().Strength(clubId);
    Panel(body, career, club, ToClub(Screen(), clubId), true);
    Element& words = Inset(body);
    Label(words, Type::Strong, ClubRating::Full(strength, career.World().InEurope(clubId)));
    Label(words, Type::Body,
          SquadService::OfferOutlook(career.hero, career.state, clubId, strength,
                                     GameFlow::PlayerPosition(career), career.content.balance));
    const Stage stage = InterestService::StageOf(club, career.state);
    if (stage == Stage::Refused || stage == Stage::Offered) return;
    Label(words, Type::Note, L::T("Насколько сильно хотят — не покажут"));
    Button(words, L::T("Неинтересно"), [this] { TurnAway(); }, {.wide = true}).name =
        "suitor-decline";
}

void SuitorPage::AddAnswer(Element& page, const ClubInterest& club) {
    Career& career = OpenCareer();
    const Stage stage = InterestService::StageOf(club, career.state);
    if (stage == Stage::Offered) {
        Move(Ticket(page), L::T("К предложениям"), [this] { Screen().Open<OffersPage>(); }).name =
            "suitor-offers";
        return;
    }
    if (!answer.empty()) {
        NoticeLine(page.New("foot"), answer).name = "suitor-answer";
        return;
    }
    if (stage != Stage::Follows) return;
    const std::string blocker = GameFlow::InterestRespondBlocker(career, clubId);
    if (!blocker.empty()) {
        NoticeLine(page.New("foot"), blocker, Tone::Warn);
        return;
    }
    const CareerState& state = career.state;
    const BalanceConfig& config = career.content.balance;
    std::string cost =
        L::F(state.agent ? "Ответишь при всех — тренер и болельщики заметят. Агент возьмётся за "
                           "этот клуб и будет занят им: мест у него {0}."
                         : "Ответишь при всех — тренер и болельщики заметят. Клубов, с которыми "
                           "можно говорить одновременно: {0}.",
             AgentService::InterestSlots(state, config));
    Text::AddPart(cost, InterestService::PriceOfAnswer(state, config), " ");
    if (state.agent)
        cost += " " + L::F("Перейдёшь — агент возьмёт твою новую зарплату за {0}.",
                           Plural::Weeks(config.agentDealCutWeeks));
    Element& ticket = Ticket(page);
    Element& facts = CardFacts(ticket);
    if (WouldRefuse(career, club))
        Label(facts, Type::Note,
              L::T("Сейчас клуб, скорее всего, откажет. Хорошие матчи это меняют."), Tone::Warn);
    Label(facts, Type::Note, cost);
    Move(ticket, L::T("Откликнуться"), [this] {
        answer = GameFlow::RespondToInterest(OpenCareer(), clubId);
        Refill();
    }).name = "suitor-respond";
}

// It won't be back before the next season: he is asked first.
void SuitorPage::TurnAway() {
    const CareerState& state = OpenCareer().state;
    const ClubInterest* club = InterestService::Find(state, clubId);
    if (!club) return Refill();
    Screen().Open<Confirmation>(Confirmation::Question{
        .title = OpenCareer().World().ClubName(clubId),
        .text = L::T(!club->responded
                         ? "Место освободится, но новый клуб появится не сразу. Этот вернётся не "
                           "раньше следующего сезона."
                     : state.agent ? "Агент прекратит работу с клубом. Клуб вернётся не раньше "
                                     "следующего сезона."
                                   : "Переговоры прекратятся. Клуб вернётся не раньше следующего "
                                     "сезона."),
        .verb = L::T("Неинтересно"),
        .answer =
            [this] {
                answer = GameFlow::DeclineInterest(OpenCareer(), clubId);
                Refill();
            },
        .danger = true});
}
