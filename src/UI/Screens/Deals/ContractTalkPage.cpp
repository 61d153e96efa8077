#include "UI/Screens/Deals/ContractTalkPage.h"

#include <algorithm>
#include <span>

#include "Core/L.h"
#include "Core/Money.h"
#include "Data/BalanceConfig.h"
#include "Deals/ContractValueService.h"
#include "Deals/OfferItems.h"
#include "Deals/ReleaseFeeService.h"
#include "Flow/Deals/Signing.h"
#include "Flow/Deals/Talks.h"
#include "Flow/Due.h"
#include "Flow/Honours/Challenge.h"
#include "Flow/Start/NewCareer.h"
#include "Hero/TrustService.h"
#include "Platform/Lists.h"
#include "UI/Art/ClubTheme.h"
#include "UI/Art/ShirtBack.h"
#include "UI/Kit/ClubLook.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Confirmation.h"
#include "UI/Screens/Deals/Agreement.h"
#include "UI/Screens/Deals/SignaturePage.h"

using namespace Parts;
using ContractTalkService::Opening;

namespace {

using enum TalkItem;

constexpr TalkItem kMoney[] = {Wage, Seasons, WageRise};
constexpr TalkItem kBonuses[] = {GoalBonus, Clause1,      Clause2,     Clause3,     Clause4,
                                 Clause5,   SigningBonus, MatchBonus,  TrophyBonus, AssistBonus,
                                 CapBonus,  AwardBonus,   LoyaltyBonus};
constexpr TalkItem kConditions[] = {Guarantee,      Role,          Release,
                                    PromotionRaise, RelegationCut, Demand};
constexpr std::span<const TalkItem> kSteps[] = {kMoney, kBonuses, kConditions};
constexpr int kWhole = 3;  // the last step: all of it

// What this offer has to talk about. Nobody rises from the top division, or falls where nobody goes
// down.
bool IsOnTable(const ContractOffer& offer, TalkItem item) {
    if (item == PromotionRaise && offer.expPromotion <= 0 && !offer.promotionRaise) return false;
    if (item == RelegationCut && offer.expRelegation <= 0 && !offer.relegationCut) return false;
    if (item >= Clause1) return ContractTalkService::ClauseAt(offer, item);
    if (item >= Role) return offer.usesRole;
    if (item == Guarantee) return !offer.usesRole;
    const bool fixedByLoan = item == Wage || item == GoalBonus || item == Seasons ||
                             item == SigningBonus || item == Release;
    return !offer.isLoan || !fixedByLoan;
}

bool IsChanged(const ContractOffer& offer, const TalkTerm& term) {
    return term.asked != Opening(term.item, offer);
}
bool IsUnsent(const ContractOffer& offer, const TalkTerm& term) {
    return !term.locked && term.status == TalkStatus::Open && IsChanged(offer, term);
}
bool WaitsForHim(const TalkTerm& term) {
    return !term.locked && (term.status == TalkStatus::Counter || term.status == TalkStatus::Link);
}

template <class Test>
bool Any(const ContractOffer& offer, Test test) {
    return std::any_of(offer.talk.terms.begin(), offer.talk.terms.end(),
                       [&](const auto& term) { return IsOnTable(offer, term.item) && test(term); });
}

// More than the club came with is paid for on the pitch: if it agrees, and once it has.
void AddExpectation(Element& parent, const Career& career, const ContractOffer& offer) {
    const BalanceConfig& config = career.content.balance;
    const bool agreed = !Any(offer, [&](const TalkTerm& term) {
        return !term.locked && term.status != TalkStatus::Agreed && IsChanged(offer, term);
    });
    const int points = agreed ? GameFlow::Agreed(career, offer).negotiatedExtras
                              : ContractTalkService::ExtrasPoints(offer, config);
    if (points < 1) {
        const bool asks = Any(offer, [&](const TalkTerm& term) {
            return IsChanged(offer, term) &&
                   ContractValueService::Delta(term.item, term.asked, offer, config) >= 0;
        });
        Label(parent, Type::Note,
              L::T(asks ? "За это спросят с тебя как со всех."
                        : "Ничего не просишь — и спросят с тебя как со всех."));
        return;
    }
    NoticeLine(parent,
               L::F(agreed ? "За эти условия в каждом матче ждут рейтинг на {0:0.00} выше."
                           : "Если согласятся — в каждом матче ждут рейтинг на {0:0.00} выше.",
                    TrustService::ExtrasShift(points, config)),
               Tone::Warn);
}

std::string SignVerb(const Career& career, const ContractOffer& offer) {
    if (ReleaseFeeService::IsForced(offer, career.state)) return L::T("Настоять на переходе");
    if (offer.talk.finalWord) return L::T("Подписать последнее слово");
    const bool won = Any(offer, [&](const TalkTerm& term) {
        return term.status == TalkStatus::Agreed && IsChanged(offer, term);
    });
    return L::T(won ? "Подписать согласованное" : "Подписать исходное");
}

}  // namespace

void ContractTalkPage::Open(CareerScreen& screen, int offer) {
    if (const ContractOffer* begun = GameFlow::BeginTalk(*screen.career, offer))
        screen.Open<ContractTalkPage>(begun->clubId);
}

int ContractTalkPage::Place() const {
    return GameFlow::PlaceOfOffer(OpenCareer(), clubId);
}
ContractOffer* ContractTalkPage::Offer() const {
    return GameFlow::OfferAt(OpenCareer(), Place());
}

// ---- The frame ----

void ContractTalkPage::Fill(Element& page) {
    const ContractOffer* offer = Offer();
    if (!offer) return;
    ClubTheme::Apply(page, ClubLook::ResolveClubIdentity(OpenCareer().World(), clubId));
    AddHead(page, *offer);
    AddSteps(page, *offer);
    // A step begins at its top, and so does the club's answer.
    Element& body = Body(
        page, "talk-" + std::to_string(offer->talk.step) + "-" + std::to_string(offer->talk.round));
    if (offer->talk.step < kWhole) {
        AddTerms(body, *offer);
        AddWayOn(page, *offer);
    } else {
        AddAnswers(body, *offer);
        AddAgreement(body, OpenCareer(), *offer);
        AddEnd(page, *offer);
    }
}

void ContractTalkPage::AddHead(Element& page, const ContractOffer& offer) {
    const Career& career = OpenCareer();
    const ContractTalkState& talk = offer.talk;
    Element& panel = ClubPanel(page, career.World(), clubId);
    IconButton(*panel.FindClass("with-crest"), "close", L::T("Закрыть"), [this] { Close(); });
    Label(panel, Type::Note, GameFlow::SummaryOf(career, offer).term);
    Element& line = Line(panel);
    const int rounds = career.content.balance.talkRounds;
    if (talk.finalWord) {
        Label(line, Type::Strong, L::T("Последнее слово клуба: подписать или отказаться"));
    } else {
        Label(line, Type::Strong,
              L::F("Раунд {0} из {1}", std::min(talk.round + 1, rounds), rounds));
        Label(line, Type::Strong, ContractTalkService::PatienceLabel(talk.patience));
    }
    const int patience = std::clamp(talk.patience, 0, 100);
    Bar(panel, static_cast<float>(patience) / 100,
        {.tone = patience < 25   ? Tone::Bad
                 : patience < 50 ? Tone::Warn
                                 : Tone::Plain});
}

// A dot where the club waits for his word.
void ContractTalkPage::AddSteps(Element& page, const ContractOffer& offer) {
    static constexpr const char* kNames[] = {"Деньги", "Премии", "Условия", "Итог"};
    Choices steps;
    for (int i = 0; i <= kWhole; ++i) {
        const bool news = i < kWhole && Any(offer, [i](const TalkTerm& term) {
                              return WaitsForHim(term) && Contains(kSteps[i], term.item);
                          });
        steps.emplace_back(std::to_string(i + 1) + " " + L::T(kNames[i]), news);
    }
    Tabs(page, steps, offer.talk.step, [this](int step) { Show(step); });
}

void ContractTalkPage::Show(int step) {
    if (ContractOffer* offer = Offer()) offer->talk.step = step;
    OpenCareer().SaveSoon();
    reopened = mistyped = {};
    Refill();
}

// What he would wear there. The club's answers take its place.
static void AddShirt(Element& body, const Career& career, const std::string& clubId) {
    const PlayerState& hero = career.hero;
    body.New("talk-shirt")
        .New<ShirtBack>()
        .Set(ClubLook::ResolveClubIdentity(career.World(), clubId), hero.shirtNumber,
             hero.lastName);
}

void ContractTalkPage::AddTerms(Element& body, const ContractOffer& offer) {
    bool any = false;
    for (const TalkItem item : kSteps[offer.talk.step]) {
        const TalkTerm* term = offer.talk.Find(item);
        if (!term || !IsOnTable(offer, item)) continue;
        AddTerm(body, offer, *term);
        any = true;
    }
    if (!any)
        Label(Inset(body), Type::Body,
              L::T("В аренде этого не обсуждают: зарплату и бонус за гол платит родной клуб, срок "
                   "— до конца сезона."));
    if (offer.talk.step == 0 && offer.talk.round == 0) AddShirt(body, OpenCareer(), clubId);
}

void ContractTalkPage::AddWayOn(Element& page, const ContractOffer& offer) {
    Element& foot = page.New("foot");
    foot.name = "step-" + std::to_string(offer.talk.step);  // the same word, but another page
    AddExpectation(foot, OpenCareer(), offer);
    const int next = offer.talk.step + 1;
    Element& ways = Buttons(foot);
    Button(ways, L::T("Сравнить перед подписью"), [this] { Show(kWhole); }).name = "talk-compare";
    if (next < kWhole)
        Button(ways, L::T("Дальше") + " ›", [this, next] { Show(next); }).name = "talk-next";
}

// ---- The last step ----

void ContractTalkPage::AddAnswers(Element& body, const ContractOffer& offer) {
    std::vector<const TalkTerm*> open, settled;
    for (const TalkTerm& term : offer.talk.terms) {
        const bool plain = !IsChanged(offer, term) &&
                           (term.status == TalkStatus::Open || term.status == TalkStatus::Agreed);
        if (plain || !IsOnTable(offer, term.item)) continue;
        (term.status == TalkStatus::Agreed ? settled : open).push_back(&term);
    }
    if (open.empty() && settled.empty())
        Label(Inset(body), Type::Note, L::T("Ты ничего не просишь сверх того, с чем пришёл клуб."));
    if (!open.empty())
        SectionHead(body, L::T(offer.talk.round > 0 ? "Ответ клуба" : "Твои запросы"));
    for (const TalkTerm* term : open)
        AddAnswer(body, offer, *term);
    if (settled.empty()) return;
    Element& agreed = Fold(body, L::F("Согласовано · {0}", settled.size())).Content();
    for (const TalkTerm* term : settled)
        AddAnswer(agreed, offer, *term);
}

// One place for both: what is unsent is sent, and once nothing is, he signs. While the club waits
// for his word, the tickets are its answers: a quick thumb doesn't sign without them.
void ContractTalkPage::AddEnd(Element& page, const ContractOffer& offer) {
    const Career& career = OpenCareer();
    const bool unsent = Any(offer, [&](const TalkTerm& term) { return IsUnsent(offer, term); });
    const std::string sign = SignVerb(career, offer);
    if (!unsent && Any(offer, WaitsForHim)) {
        Element& foot = page.New("foot");
        AddExpectation(foot, career, offer);
        Button(foot, sign, [this] { Sign(); }, {.wide = true}).name = "talk-sign";
        return;
    }
    Element& ticket = Ticket(page);
    AddExpectation(CardFacts(ticket), career, offer);
    if (!unsent) {
        Move(ticket, sign, [this] { Sign(); }).name = "talk-sign";
        return;
    }
    CardAside(ticket, sign, [this] { Sign(); }).name = "talk-sign";
    Move(ticket, L::T("Отправить предложение"), [this] { Send(); }).name = "talk-send";
}

void ContractTalkPage::Send() {
    Career& career = OpenCareer();
    if (GameFlow::SendTalk(career, Place()) != ContractTalkService::TalkOutcome::Withdrawn)
        return Refill();
    CareerScreen& screen = Screen();
    const std::string club = career.World().ClubName(clubId);
    Close();
    GameFlow::ShowCareer(career);
    screen.Open<Confirmation>(Confirmation::Question{
        .title = L::T("Предложение отозвано"),
        .text = L::F("Клуб «{0}» прекратил переговоры и забрал предложение.", club) + " " +
                L::T("Ты второй раз попросил намного больше, чем он может дать."),
        .verb = L::T("Продолжить")});
}

// Some moves end a challenge, and his career with it.
void ContractTalkPage::Sign() {
    const Career& career = OpenCareer();
    const std::string breaks = GameFlow::BreakLine(career, *Offer());
    if (breaks.empty()) return OpenPaper();
    Screen().Open<Confirmation>(Confirmation::Question{.title = L::T("Испытание будет провалено"),
                                                       .text = breaks,
                                                       .verb = L::T("Всё равно подписать"),
                                                       .answer = [this] { OpenPaper(); },
                                                       .danger = true});
}

void ContractTalkPage::OpenPaper() {
    Career& career = OpenCareer();
    const ContractOffer agreed = GameFlow::Agreed(career, *Offer());
    Screen().Open<SignaturePage>(SignaturePage::Contract{
        .title = L::T("КОНТРАКТ"),
        .terms = career.World().ClubName(clubId) + " · " + Money::PerWeek(agreed.wagePerWeek) +
                 " · " + GameFlow::SummaryOf(career, agreed).term,
        .clubId = clubId,
        .signedBy =
            [this, &career](SignatureDrawing drawing) {
                const int place = Place();
                Close();
                GameFlow::AcceptOffer(career, place);
                GameFlow::RecordSignature(career, std::move(drawing));
                career.SaveSoon();
            },
    });
}
