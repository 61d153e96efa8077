#include "UI/Screens/Deals/OffersPage.h"

#include <algorithm>
#include <utility>

#include "Context/ClubRating.h"
#include "Core/L.h"
#include "Core/Money.h"
#include "Deals/ClubTalkService.h"
#include "Flow/Deals/Signing.h"
#include "Flow/Deals/Talks.h"
#include "Flow/Honours/Challenge.h"
#include "Hero/VoiceService.h"
#include "UI/Kit/FirstTimeTips.h"
#include "UI/Kit/HelpSeen.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Deals/ContractTalkPage.h"
#include "UI/Screens/Help.h"
#include "UI/Screens/Honours/Ending.h"

using namespace Parts;

namespace {

using Offers = StableList<ContractOffer>;

template <class Test>
const ContractOffer* Which(const Offers& offers, Test test) {
    const auto found = std::find_if(offers.begin(), offers.end(), test);
    return found == offers.end() ? nullptr : &*found;
}
const ContractOffer* Buyout(const Offers& offers) {
    return Which(offers, [](const ContractOffer& offer) { return offer.isLoanBuyout; });
}

// Nobody but his own club has asked.
bool IsRenewal(const Offers& offers) {
    return !Which(offers, [](const ContractOffer& offer) { return !offer.isRenewal; });
}

std::string Title(const Career& career, const Offers& offers) {
    if (Buyout(offers)) return L::T("Аренда кончилась");
    if (GameFlow::MustChoose(career)) return L::T("Межсезонье");
    return L::T(IsRenewal(offers) ? "Продление контракта" : "Трансферное окно");
}

std::string Why(const Career& career, const Offers& offers) {
    if (GameFlow::MustChoose(career))
        return offers.size() == 1
                   ? std::string(
                         L::T("Контракт истекает 30 июня. Единственное предложение на столе."))
                   : L::F("Контракт истекает 30 июня. Предложений: {0} — выбирай, где играть.",
                          offers.size());
    if (const ContractOffer* buyout = Buyout(offers))
        return L::F("«{0}» хочет выкупить тебя насовсем. Откажешься — останешься в «{1}».",
                    career.World().ClubName(buyout->clubId),
                    career.World().ClubName(career.state.clubId));
    if (IsRenewal(offers)) return L::T("Контракт действует, новый подписывать не обязательно.");
    const bool toPlay = offers[0].isLoan && career.state.squadRole != SquadRole::Starter &&
                        std::all_of(offers.begin(), offers.end(), [&](const auto& offer) {
                            return GameFlow::WouldStart(career, offer);
                        });
    return L::T(toPlay ? "В своём клубе ты не проходишь в основу — здесь тебя ждут игроком основы."
                       : "Контракт действует, уезжать не обязательно.");
}

void AddDirection(Element& head, const WorldContext& world, const ContractOffer& offer,
                  const std::string& home) {
    const float higher = world.Strength(offer.clubId) - world.Strength(home);
    if (offer.isRenewal)
        Badge(head, L::T("Твой клуб"));
    else if (higher >= ClubRating::LevelGap)
        Badge(head, L::T("Выше"), BadgeKind::Good);
    else if (higher <= -ClubRating::LevelGap)
        Badge(head, L::T("Ниже"), BadgeKind::Bad);
    else
        Badge(head, L::T("Ровня"));
}

// The week that has brought them.
void AddEvents(Element& body, const std::vector<ReportLine>& report) {
    if (report.empty()) return;
    Element& events = Fold(body, L::T("Последние события")).Content();
    for (const ReportLine& line : report)
        NoticeLine(events, line.text);
}

// Those who would have to move with him say it once for all clubs that it's true of.
void AddFamily(Element& facts, const Career& career, const Offers& offers, size_t index) {
    const auto says = [&career](const ContractOffer& offer) {
        if (offer.clubId == career.state.clubId) return std::string();
        const auto voice = GameFlow::FamilyOnMove(career, offer.clubId);
        return voice ? voice->speaker + ": " + voice->line : std::string();
    };
    const std::string line = says(offers[index]);
    for (size_t i = 0; i < index; ++i)
        if (says(offers[i]) == line) return;
    if (!line.empty()) Label(facts, Type::Note, line);
}

// They say it once; it is paid at whichever club he chooses.
void AddDistance(Element& facts, const Career& career, const ContractOffer& offer) {
    const std::string distance = GameFlow::DistanceOfMove(career, offer.clubId);
    if (!distance.empty()) Label(facts, Type::Note, distance, Tone::Warn);
}

void AddTerms(Element& facts, const OfferSummary& offer) {
    Fact(facts, L::T("Срок"), offer.term, {.words = true});
    for (const OfferSummary::Row& term : offer.terms)
        Fact(facts, term.title, term.text,
             {.tone = term.warns ? Tone::Warn : Tone::Plain, .words = true});
    if (!offer.bonuses.empty()) {
        Element& bonuses = Fold(facts, L::F("Премии · {0}", offer.bonuses.size())).Content();
        for (const OfferSummary::Row& bonus : offer.bonuses) {
            Label(bonuses, Type::Body, bonus.title);
            if (!bonus.text.empty()) Label(bonuses, Type::Note, bonus.text);
        }
        for (const std::string& note : {offer.bonusNote, offer.seasonNote})
            if (!note.empty()) Label(bonuses, Type::Note, note).AddClass("offer__of-all");
    }
    for (const std::string& note : {offer.note, offer.price})
        if (!note.empty()) Label(facts, Type::Note, note);
    if (!offer.homeClub.empty())
        Label(facts, Type::Note, offer.homeClub,
              offer.blocked   ? Tone::Bad
              : offer.scandal ? Tone::Warn
                              : Tone::Plain);
}

// They open by themselves, before he sees the hub, which explains them, too.
void AddTip(Element& body, CareerScreen& screen) {
    const int contracts = screen.career->state.contractsSigned;
    const std::string_view tip = FirstTimeTips::Pick(
        {.hasOffers = contracts == 1, .contractsSigned = contracts}, HelpSeen::IsSeen);
    if (tip.empty()) return;
    NoticeLine(body, FirstTimeTips::Line(tip), Tone::Plain, [&screen, tip] {
        HelpSheet::OpenTip(screen, tip);
    }).name = "offers-tip";
}

}  // namespace

void OffersPage::Fill(Element& page) {
    const Career& career = OpenCareer();
    const Offers& offers = GameFlow::PendingOffers(career);
    const Gone told = std::exchange(gone, {});  // once
    if (offers.empty()) {
        PageHead(page, L::T("Предложения"));
        Empty(Body(page), L::T("Сейчас нет предложений для подписания."),
              told.words.empty()
                  ? L::T("Предложения клубов появятся здесь. Пока можно продолжить карьеру.")
                  : std::string_view(told.words));
        Move(Ticket(page), L::T("Вернуться к карьере"), [this] { Close(); });
        return;
    }
    Element& head = PageHead(page, Title(career, offers), {.note = Why(career, offers)});
    AddHelp(head, "profile.contracts.transfers");
    ScrollView& body = Body(page);
    AddTip(body, Screen());
    AddEvents(body, career.state.lastReport);
    const int count = static_cast<int>(offers.size());
    for (int i = 0; i <= count; ++i) {
        if (i == told.place) {
            NoticeLine(body, told.words, Tone::Bad).name = "offer-gone";
            body.After(0, [&body] { body.ScrollTo(*body.Find("offer-gone")); });
        }
        if (i < count) AddOffer(body, i);
    }
    if (GameFlow::MustChoose(career))
        AddEnding(body, Screen());  // a veteran need not sign once more to end his career
    else
        AddStay(page);
}

void OffersPage::AddOffer(Element& body, int index) {
    const Career& career = OpenCareer();
    const WorldContext world = career.World();
    // As he would sign it now: the club may have met him on some points.
    const ContractOffer offer =
        GameFlow::Agreed(career, GameFlow::PendingOffers(career)[static_cast<size_t>(index)]);
    const OfferSummary summary = GameFlow::SummaryOf(career, offer);
    Element& card = Card(body);
    card.name = "offer-" + std::to_string(index);
    card.AddClass("offer");
    Element& panel =
        ClubPanel(card, world, offer.clubId,
                  {.shirtNumber = career.hero.shirtNumber, .shirtName = career.hero.lastName});
    AddDirection(*panel.FindClass("with-crest"), world, offer, career.state.clubId);
    Label(panel, Type::Note,
          ClubRating::Full(world.Strength(offer.clubId), world.InEurope(offer.clubId)));
    const int64_t wage = career.state.wagePerWeek;
    Figure(panel, Money::Format(offer.wagePerWeek),
           !offer.isLoan && wage > 0
               ? L::T("в неделю") + " · " + L::F("Сейчас: {0}", Money::Format(wage))
               : std::string(L::T("в неделю")),
           FigureSize::Poster);
    Element& facts = CardFacts(card);
    if (const std::string breaks = GameFlow::BreakLine(career, offer); !breaks.empty())
        Label(facts, Type::Note, breaks, Tone::Bad);
    AddTerms(facts, summary);
    AddFamily(facts, career, GameFlow::PendingOffers(career), static_cast<size_t>(index));
    AddDistance(facts, career, offer);
    AddLeverage(facts, index);
    if (summary.blocked) return;
    const bool begun =
        offer.talk.Started() && (offer.talk.round > 0 || offer.leverage == LeverageOutcome::None);
    Move(card, L::T(begun ? "Продолжить переговоры" : "Обсудить условия"), [this, index] {
        ContractTalkPage::Open(Screen(), index);
    }).name = "talk-" + std::to_string(index);
}

// Another club pays more: this one may do so too, or take offence.
void OffersPage::AddLeverage(Element& facts, int index) {
    Career& career = OpenCareer();
    if (GameFlow::LeverageAvailable(career, index)) {
        const ContractOffer& other = *GameFlow::LeverageOther(career, index);
        const OfferLeverageService::Odds odds = GameFlow::LeverageOdds(career, index);
        Button(facts,
               L::F("Сказать, что «{0}» даёт {1}", career.World().ClubName(other.clubId),
                    Money::Format(other.wagePerWeek)),
               [this, index] { Tell(index); }, {.wide = true})
            .name = "leverage-" + std::to_string(index);
        Label(facts, Type::Note,
              L::F(odds.withdraw > 0 ? "Поднять зарплату: {0}. Могут и обидеться."
                                     : "Поднять зарплату: {0}.",
                   ClubTalkService::ChanceLabel(odds.raise)));
        return;
    }
    const ContractOffer& offer = GameFlow::PendingOffers(career)[static_cast<size_t>(index)];
    if (offer.leverage == LeverageOutcome::Raised)
        Label(facts, Type::Note,
              L::F("Узнав о другом предложении, подняли зарплату до {0}.",
                   Money::Format(offer.leverageWage)),
              Tone::Good);
    else if (offer.leverage == LeverageOutcome::Held)
        Label(facts, Type::Note, L::T("О другом предложении знают — своё слово сказали."));
}

void OffersPage::Tell(int index) {
    const auto& offers = GameFlow::PendingOffers(OpenCareer());
    const size_t before = offers.size();
    std::string words = GameFlow::Leverage(OpenCareer(), index);
    gone = offers.size() < before ? Gone{index, std::move(words)} : Gone{};
    Refill();
}

void OffersPage::AddStay(Element& page) {
    Element& foot = page.New("foot");
    if (const int cost = GameFlow::LoanRefusalCost(OpenCareer()); cost > 0)
        NoticeLine(foot,
                   L::F("Тренер просит поехать в аренду: если останешься, доверие −{0}.", cost),
                   Tone::Warn);
    const bool renewal = IsRenewal(GameFlow::PendingOffers(OpenCareer()));
    Button(foot, L::T(renewal ? "Оставить прежний контракт" : "Остаться в клубе"),
           [this] {
               Career& career = OpenCareer();
               Close();
               GameFlow::DeclineOffers(career);
           },
           {.wide = true})
        .name = "offers-stay";
}
