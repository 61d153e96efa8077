#include "UI/Screens/Deals/TalkPage.h"

#include "Context/GameCalendar.h"
#include "Context/HisClub.h"
#include "Context/SeasonDate.h"
#include "Core/L.h"
#include "Core/Money.h"
#include "Flow/Deals/ClubTalk.h"
#include "Flow/Deals/Window.h"
#include "Flow/Due.h"
#include "Flow/LastSeason.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Confirmation.h"
#include "UI/Screens/Deals/ContractTalkPage.h"

using namespace Parts;

namespace {

constexpr float kLikely = 0.55f, kUnlikely = 0.35f;

// In the order of ClubTalkService::Request.
constexpr std::string_view kWishes[] = {"Попросить о трансфере", "Попроситься в аренду",
                                        "Попросить новый контракт"};

std::string ContractLine(const Career& career) {
    const CareerState& state = career.state;
    const WorldContext world = career.World();
    if (LoanContractService::OnLoan(state))
        return L::F("в аренде из «{0}» до конца сезона", world.ClubName(state.loanParent.clubId));
    if (state.contractSeasonsLeft < 1) return L::T("контракт истёк");
    std::string line =
        L::F("контракт до {0}", SeasonDate::Of(GameCalendar::ContractEnd(state)).Long());
    if (state.hasPreContract)
        line += " · " + L::F("с 1 июля — «{0}»", world.ClubName(state.preContract.clubId));
    return line;
}

std::string WhatComesOf(const Career& career, ClubTalkService::Request request) {
    const CareerState& state = career.state;
    switch (GameFlow::StateOfRequest(career, request)) {
        case RequestState::TooLate:
            if (GameFlow::PlaysLastSeason(career)) return GameFlow::LastSeasonNote(career);
            return L::T(request == ClubTalkService::Request::Loan
                            ? "До следующего трансферного окна твой контракт кончится: в аренду "
                              "уже не уехать."
                            : "Контракт кончается 30 июня — решай заранее, где играть дальше.");
        case RequestState::InCrisis:
            return L::F("«{0}» в кризисе — прибавки не будет, но держать тебя не станут.",
                        career.World().ClubName(state.clubId)) +
                   " " + L::T("Другому клубу ты обойдёшься дешевле.");
        case RequestState::Granted:
        case RequestState::Open:
            break;
    }
    switch (request) {
        case ClubTalkService::Request::Transfer:
            return ClubTalkService::ListedLine(state, career.hero);
        case ClubTalkService::Request::Loan:
            return state.loanApproved
                       ? ClubTalkService::LoanLine(state)
                       : std::string(L::T("Уехать играть до конца сезона, сохранив контракт."));
        case ClubTalkService::Request::Contract:
            break;
    }
    return L::T("Клуб сядет за стол, и ты выберешь, что важнее.");
}

// What the club will say. Where that is settled there is nothing to ask, and a chance is told only
// to those who can take it.
struct Outlook {
    std::string words;
    Tone tone = Tone::Plain;
    bool settled = false;
};
Outlook OutlookOf(Career& career, ClubTalkService::Request request) {
    if (career.state.hasPreContract) return {};  // nothing can come of it any more
    switch (GameFlow::StateOfRequest(career, request)) {
        case RequestState::TooLate:
            return {L::T("уже поздно"), Tone::Bad, true};
        case RequestState::Granted:
            return {L::T("клуб уже согласен"), Tone::Good, true};
        case RequestState::InCrisis:
            return {L::T("клуб в кризисе"), Tone::Bad, true};
        case RequestState::Open:
            break;
    }
    if (!GameFlow::CanTalkToClub(career)) return {};
    const float chance = GameFlow::TalkChance(career, request, ClubTalkService::Tone::Ask);
    return {ClubTalkService::ChanceLabel(chance), chance >= kLikely    ? Tone::Good
                                                  : chance < kUnlikely ? Tone::Bad
                                                                       : Tone::Plain};
}

std::string StateOfTalk(const CareerState& state) {
    return ClubTalkService::StateOfTalk(state, {.agreed = "клуб сказал да",
                                                .canTalk = "разговор раз за сезон",
                                                .hasTalked = "в этом сезоне уже говорил",
                                                .hadLastTalk = "в этом сезоне уже говорил",
                                                .onLoan = "ты в аренде",
                                                .leaves = "летом ты уходишь",
                                                .contractOver = "контракт истёк"});
}

}  // namespace

void TalkPage::Fill(Element& page) {
    PageHead(page, L::T("Переговоры"),
             {.back = [this] { Close(); }, .aside = StateOfTalk(OpenCareer().state)});
    Element& body = Body(page);
    AddContract(body);
    if (OpenCareer().state.offers.pendingRaise) {
        Row(body, L::T("Переговоры о новом контракте"), [this] {
            ContractTalkPage::Open(Screen(), GameFlow::OpenRenewalTalk(OpenCareer()));
        }).name = "talk-renewal";
        return;
    }
    AddRequests(body);
    AddArguments(body);
    AddWays(body);
}

void TalkPage::AddContract(Element& body) {
    Career& career = OpenCareer();
    const std::string club = career.World().ClubName(career.state.clubId);
    Element& panel = ClubPanel(
        body, career.World(), career.state.clubId,
        {.title = LoanContractService::OnLoan(career.state) ? L::F("{0} — аренда", club) : club});
    Label(panel, Type::Note, ContractLine(career));
    if (const std::string window = GameFlow::WindowLine(career); !window.empty())
        Label(panel, Type::Note, window);
    Element& figures = Figures(panel);
    Figure(figures, Money::Format(career.state.wagePerWeek), L::T("Зарплата в неделю"));
    Figure(figures, Money::Format(career.state.goalBonus), L::T("За гол"));
    Figure(figures, std::to_string(career.hero.reputation), L::T("Репутация"));
}

void TalkPage::AddRequests(Element& body) {
    for (const Request one : {Request::Transfer, Request::Loan, Request::Contract})
        Pick(body, L::T(kWishes[static_cast<int>(one)]),
             [this, one] {
                 request = one;
                 Refill();
             },
             {.note = OutlookOf(OpenCareer(), one).words, .on = one == request})
            .name = "request-" + std::to_string(static_cast<int>(one));
}

void TalkPage::AddArguments(Element& body) {
    Career& career = OpenCareer();
    if (career.state.hasPreContract) return;
    Element& band = Band(body);
    const Outlook outlook = OutlookOf(career, request);
    if (!outlook.words.empty()) Label(band, Type::Head, outlook.words, outlook.tone);
    Label(band, Type::Body, WhatComesOf(career, request));
    if (outlook.settled || LoanContractService::OnLoan(career.state)) return;
    for (const ClubTalkService::Factor& factor : GameFlow::TalkFactors(career, request))
        Label(band, Type::Note, (factor.helps ? "+ " : "− ") + factor.text,
              factor.helps ? Tone::Good : Tone::Bad);
}

void TalkPage::AddWays(Element& body) {
    Career& career = OpenCareer();
    if (OutlookOf(career, request).settled) return;
    Element& answer = Inset(body);
    if (!GameFlow::CanTalkToClub(career)) {
        Label(answer, Type::Note,
              ClubTalkService::StateOfTalk(
                  career.state,
                  {.hasTalked = "Разговор бывает раз за сезон, и в этом он уже был. Следующий — со "
                                "следующего года.",
                   .onLoan = "Ты в аренде: свои дела решай с клубом, которому принадлежишь."}));
        if (!LoanContractService::OnLoan(career.state)) return;
        const std::string after = GameFlow::AfterLoan(career);
        Label(answer, Type::Note,
              after.empty() ? std::string(L::T("Он поговорит с тобой, когда вернёшься.")) : after);
        return;
    }
    if (GameFlow::TalkHopeless(career, request)) {
        Label(answer, Type::Note,
              L::T(request == Request::Loan
                       ? "Сейчас не отпустят, даже если настоять: ты нужен в основе. Аренду дают "
                         "тем, кто не проходит в состав."
                       : "Сейчас не согласятся, даже если настоять: доводы против перевешивают."));
        return;
    }
    static constexpr struct {
        Way way;
        std::string_view note;
        ChoiceTone look;
        int price;  // of a refusal
    } kWays[] = {{Way::Ask, "{0}", ChoiceTone::Safe, 2},
                 {Way::Push, "{0} · дороже", ChoiceTone::Bold, 3},
                 {Way::Agent, "{0} · без удара по доверию", ChoiceTone::Diplomatic, 1}};
    Element& options = Options(answer);
    for (const auto& one : kWays) {
        const bool available = ClubTalkService::ToneAvailable(one.way, career.state);
        const float odds = GameFlow::TalkChance(career, request, one.way);
        std::string hint = L::F(one.note, ClubTalkService::ChanceLabel(odds));
        if (const float morale =
                ClubTalkService::RefusalMoraleCost(one.way, career.hero, career.content.balance);
            morale > 0)
            hint += " · " + L::F("при отказе настрой −{0:P0}", morale);
        if (const std::string trust =
                ClubTalkService::RefusalTrustCost(one.way, career.state, career.content.balance);
            !trust.empty())
            hint += ". " + trust;
        Option(options, ClubTalkService::ToneTitle(one.way), [this, way = one.way] { Ask(way); },
               {.hint = available ? hint : std::string(L::T("нужен агент")),
                .tone = ClubTalkService::LikelyRefuses(odds) ? ChoiceTone::Risky : one.look,
                .strength = one.price,
                .enabled = available})
            .name = "way-" + std::to_string(static_cast<int>(one.way));
    }
}

// What was answered is read before the career goes on, to the new contract perhaps.
void TalkPage::Ask(Way way) {
    CareerScreen& screen = Screen();
    const std::string answer = GameFlow::TalkToClub(OpenCareer(), request, way);
    if (answer.empty()) return Refill();
    Close();
    GameFlow::ShowCareer(*screen.career);
    ContractTalkPage::Open(screen, GameFlow::OpenRenewalTalk(*screen.career));
    screen.Open<Confirmation>(Confirmation::Question{
        .title = L::T("Переговоры"), .text = answer, .verb = L::T("Понятно")});
}
