// The terms of a talk as he changes them: each with what the club offers, what he asks, and what
// the club will think of it.
#include <algorithm>

#include "Core/L.h"
#include "Core/Money.h"
#include "Deals/ContractClauseService.h"
#include "Deals/NegotiationService.h"
#include "Deals/OfferItems.h"
#include "Deals/ReleaseFeeService.h"
#include "Deals/RoleBonusText.h"
#include "Deals/SquadPromiseService.h"
#include "Flow/Deals/Market.h"
#include "Flow/Deals/Signing.h"
#include "Flow/Deals/Talks.h"
#include "Platform/Text.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Deals/ClauseSheet.h"
#include "UI/Screens/Deals/ContractTalkPage.h"
#include "UI/Screens/Deals/TermText.h"

using namespace Parts;
using ContractTalkService::Opening;
using ContractTalkService::Range;
using ContractTalkService::RangeOf;
using ContractTalkService::TalkHint;
using enum TalkItem;

namespace {

float ShareOf(const Range& range, int64_t value) {
    const auto all = static_cast<float>(std::max<int64_t>(1, range.most - range.least));
    return std::clamp(static_cast<float>(value - range.least) / all, 0.0f, 1.0f);
}

std::string NameOf(std::string_view what, TalkItem item) {
    return std::string(what) + "-" + std::to_string(static_cast<int>(item));
}

bool IsWide(TalkItem item) {
    return item == Role || item == Demand || item == Release;
}
// Whose value is a sum that he types or steps through.
bool IsSum(const TalkTerm& term) {
    switch (term.item) {
        case Seasons:
        case Demand:
        case Role:
        case WageRise:
        case Guarantee:
        case PromotionRaise:
        case RelegationCut:
            return false;
        case Release:
            return term.asked > 0;
        default:
            return true;
    }
}

// Whose control doesn't say by itself what he gets.
bool NeedsWords(const TalkTerm& term) {
    switch (term.item) {
        case Demand:
        case Guarantee:
        case PromotionRaise:
        case RelegationCut:
            return true;
        default:
            return term.item == Release && term.asked < 1;
    }
}

Tone ToneOf(TalkHint hint) {
    return hint == TalkHint::Fits ? Tone::Good : hint == TalkHint::Edge ? Tone::Warn : Tone::Bad;
}

int64_t ClubsFigure(const ContractOffer& offer, const TalkTerm& term) {
    return term.status == TalkStatus::Counter ? term.counter : Opening(term.item, offer);
}

// The club's figure in its colour, his in lime; what is hatched is left to talk about.
Element& AddGap(Element& row, const ContractOffer& offer, const TalkTerm& term,
                const Range& range) {
    const int64_t clubs = ClubsFigure(offer, term);
    Element& gap = row.New(clubs == term.asked ? "gap gap--none" : "gap");
    gap.Set(Style::Value, Number(ShareOf(range, clubs)));
    gap.Set(Style::Share, Number(ShareOf(range, term.asked)));
    gap.New("gap__club");
    gap.New("gap__open");
    gap.New("gap__you");
    return gap;
}

// Above their marks: what the club gives, and where he stands. The lower one comes first.
void NameMarks(Element& gap, const ContractOffer& offer, const TalkTerm& term) {
    const int64_t clubs = ClubsFigure(offer, term);
    Element& marks = gap.New("gap__marks");
    const auto club = [&] { Label(marks, Type::Strong, Money::Format(clubs)); };
    const auto you = [&] { Label(marks, Type::Strong, L::T("Ты")).AddClass("gap__name"); };
    if (term.asked < clubs) you();
    club();
    if (term.asked > clubs) you();
}

}  // namespace

void ContractTalkPage::AddTerm(Element& body, const ContractOffer& offer, const TalkTerm& term) {
    const bool agreed = term.status == TalkStatus::Agreed && offer.talk.round > 0;
    if (term.locked || (agreed && reopened != term.item)) return AddSettled(body, offer, term);
    Element& row = body.New(term.item == Wage   ? "term term--wage"
                            : IsWide(term.item) ? "term term--wide"
                                                : "term");
    row.name = NameOf("term", term.item);
    AddWords(row.New("term__copy"), offer, term);
    AddControl(row.New("term__ask"), offer, term);
    AddClauseWays(row, offer, term);
    if (IsSum(term)) {
        Element& gap =
            AddGap(row, offer, term, RangeOf(term.item, offer, OpenCareer().content.balance));
        if (term.item == Wage) NameMarks(gap, offer, term);
    }
    AddTake(row, offer, term);
}

// One line; what isn't locked can still be changed.
void ContractTalkPage::AddSettled(Element& body, const ContractOffer& offer, const TalkTerm& term) {
    const bool refused = term.status == TalkStatus::Refused;
    const std::string classes = refused ? "settled settled--refused" : "settled";
    Element& row = term.locked ? body.New(classes) : body.NewButton(classes);
    row.name = NameOf("term", term.item);
    Element& copy = row.New("settled__copy");
    const std::string title = TermText::Title(OpenCareer(), offer, term.item);
    Label(copy, Type::Strong, term.locked ? title : title + " ›");
    if (refused) Label(copy, Type::Note, L::F("Отказ: {0}", term.reason), Tone::Bad);
    if (ContractTalkService::CashedOut(offer, term.item))
        Label(copy, Type::Note, L::T("Добавлена к зарплате"));
    Label(row, Type::Value,
          TermText::Value(OpenCareer(), offer, term.item, term.asked, TermText::Side::Club));
    if (!term.locked)
        row.OnClick([this, item = term.item] {
            reopened = item;
            Refill();
        });
}

// What he has to beat, and why the club comes with less.
static void AddPresentWage(Element& copy, const Career& career, const ContractOffer& offer) {
    if (career.state.wagePerWeek < 1) return;
    Label(copy, Type::Note, L::F("Сейчас: {0}", Money::Format(career.state.wagePerWeek)));
    if (const auto why = GameFlow::LowerWage(career, offer, true))
        Label(copy, Type::Note, why->title + " · " + why->text, Tone::Warn);
}

void ContractTalkPage::AddWords(Element& copy, const ContractOffer& offer, const TalkTerm& term) {
    Career& career = OpenCareer();
    const auto value = [&](int64_t amount, TermText::Side side) {
        return TermText::Value(career, offer, term.item, amount, side);
    };
    Element& head = term.item == Wage ? Line(copy) : copy;
    Label(head, Type::Strong, TermText::Title(OpenCareer(), offer, term.item));
    if (term.item == Wage) AddPresentWage(copy, career, offer);
    if (const BonusClause* clause = ContractTalkService::ClauseAt(offer, term.item))
        Label(copy, Type::Note, RoleBonusText::Condition(*clause, career.hero.positionId));
    if (term.item == TrophyBonus) Label(copy, Type::Note, ContractClauseService::TrophyNote());
    if (term.item == LoyaltyBonus) Label(copy, Type::Note, ContractClauseService::LoyaltyNote());
    if (IsSum(term)) {
        const Range range = RangeOf(term.item, offer, career.content.balance);
        Label(head, Type::Note,
              L::F("От {0} до {1}", Money::Format(range.least), Money::Format(range.most)))
            .AddClass("term__range");
    }
    if (mistyped == term.item) Label(copy, Type::Note, complaint, Tone::Warn);
    if (term.item == Release && term.asked > 0)
        Label(copy, Type::Note,
              L::T("Кто даёт меньше, тому клуб может отказать, и настоять не выйдет."));
    if (NeedsWords(term))
        Label(copy, Type::Note,
              term.item == Release
                  ? std::string(L::T("Суммы выкупа нет"))
                  : Text::UpperFirst(value(term.asked, term.asked == Opening(term.item, offer)
                                                           ? TermText::Side::Club
                                                           : TermText::Side::Hero)))
            .AddClass("is-strong");
    if (term.item == Demand && term.asked > 0 && offer.demandLevel < DemandLevel::Leader)
        Label(copy, Type::Note,
              L::T("Доплата за выполненную задачу") + ": " +
                  Money::Format(NegotiationService::TaskPremium(GameFlow::Agreed(career, offer),
                                                                career.content.balance)));

    const int64_t opening = Opening(term.item, offer);
    const bool onScale = term.item == Wage && ClubsFigure(offer, term) == opening;
    if (term.asked != opening && !onScale)
        Label(copy, Type::Note,
              L::F("Предложение клуба: {0}", value(opening, TermText::Side::Club)));
    AddAnswerLine(copy, offer, term);
}

// ---- What he sets ----

void ContractTalkPage::Ask(TalkItem item, int64_t value) {
    GameFlow::SetTalk(OpenCareer(), Place(), item, value);
    mistyped = {};
    Refill();
}

void ContractTalkPage::AddControl(Element& ask, const ContractOffer& offer, const TalkTerm& term) {
    switch (term.item) {
        case Seasons:
        case Demand:
        case Role:
        case WageRise:
            return AddChoices(ask, offer, term);
        case Guarantee:
        case PromotionRaise:
        case RelegationCut:
            Button(ask,
                   L::T(term.asked > 0               ? "Убрать"
                        : term.item == RelegationCut ? "Вписать"
                                                     : "Просить"),
                   [this, item = term.item, value = term.asked > 0 ? 0 : 1] { Ask(item, value); })
                .name = NameOf("toggle", term.item);
            return;
        case Release:
            return AddRelease(ask, offer, term);
        default:
            return AddAmount(ask, offer, term);
    }
}

static std::string ChoiceText(TalkItem item, int64_t value) {
    switch (item) {
        case Role:
            return SquadPromiseService::RoleTitle(static_cast<RolePromise>(value));
        case WageRise:
            return value < 1 ? std::string(L::T("нет")) : L::Percent(static_cast<double>(value));
        case Demand:
            return L::T(value < 0 ? "мягче" : value > 0 ? "строже" : "как есть");
        default:
            return std::to_string(value);
    }
}

void ContractTalkPage::AddChoices(Element& ask, const ContractOffer& offer, const TalkTerm& term) {
    const Range range = RangeOf(term.item, offer, OpenCareer().content.balance);
    const int64_t step = term.item == WageRise ? 5 : 1;
    Choices choices;
    for (int64_t value = range.least; value <= range.most; value += step)
        choices.emplace_back(ChoiceText(term.item, value));
    Switch(ask, choices, static_cast<int>((term.asked - range.least) / step),
           [this, item = term.item, least = range.least, step](int chosen) {
               Ask(item, least + chosen * step);
           });
}

void ContractTalkPage::AddRelease(Element& ask, const ContractOffer& offer, const TalkTerm& term) {
    if (term.asked > 0) {
        AddAmount(ask, offer, term);
        Button(ask, L::T("Убрать"), [this] { Ask(Release, 0); }).name = "release-remove";
        return;
    }
    Career& career = OpenCareer();
    const int64_t opening = Opening(Release, offer);
    const int64_t worth =
        offer.releaseValueRef > 0 ? offer.releaseValueRef : GameFlow::CurrentValue(career);
    const int64_t usual =
        opening > 0 ? opening : ReleaseFeeService::Opening(worth, career.content.balance);
    Button(ask, L::T("Добавить сумму выкупа"), [this, usual] { Ask(Release, usual); }).name =
        "release-add";
}

void ContractTalkPage::AddAmount(Element& ask, const ContractOffer& offer, const TalkTerm& term) {
    const Range range = RangeOf(term.item, offer, OpenCareer().content.balance);
    const IconLook look{.enabled = term.asked > range.least, .go = term.item == Wage};
    const int64_t less = std::max(range.least, term.asked - range.step);
    const int64_t more = std::min(range.most, term.asked + range.step);
    IconButton(
        ask, "minus", L::T("Меньше") + (": " + Money::Format(less)),
        [this, item = term.item, less] { Ask(item, less); }, look)
        .name = NameOf("less", term.item);
    Element& figure = ask.New("term__figure");
    if (term.asked > 0) figure.NewLabel("", Money::Symbol);
    auto& field = figure.New<TextField>("term__amount fit given");
    field.name = NameOf("amount", term.item);
    field.SetSpokenName(TermText::Title(OpenCareer(), offer, term.item));
    field.SetKeyboard(Keyboard::Number);
    field.SetMaxLength(25);
    field.SetPlaceholder(L::T("нет"));
    if (term.asked > 0) field.SetValueWithoutNotify(L::Num(static_cast<double>(term.asked), "N0"));
    field.On(EventKind::Committed, [this, &field, shown = field.Value(), item = term.item](Event&) {
        if (field.Value() != shown) Typed(item, field.Value());
    });
    IconButton(ask, "plus", L::T("Больше") + (": " + Money::Format(more)),
               [this, item = term.item, more] { Ask(item, more); },
               {.enabled = term.asked < range.most, .go = look.go})
        .name = NameOf("more", term.item);
}

void ContractTalkPage::Typed(TalkItem item, const std::string& text) {
    const ContractOffer* offer = Offer();
    if (!offer) return;
    const std::optional<int64_t> sum = Money::Read(text);
    if (sum) {
        const Range range = RangeOf(item, *offer, OpenCareer().content.balance);
        const int64_t allowed = std::clamp(*sum, range.least, range.most);
        Ask(item, allowed);
        if (allowed == *sum) return;
        complaint = L::F("Установлено {0}. Допустимо от {1} до {2}.", Money::Format(allowed),
                         Money::Format(range.least), Money::Format(range.most));
    } else {
        complaint = L::T("Сумма не изменена: введи целое число.");
    }
    mistyped = item;
    Refill();
}

// ---- What else can be made of a bonus ----

void ContractTalkPage::AddClauseWays(Element& row, const ContractOffer& offer,
                                     const TalkTerm& term) {
    Career& career = OpenCareer();
    if (!ContractTalkService::SwapsFor(offer, term.item, career.hero.positionId).empty())
        Button(row, L::T("Заменить") + " ›",
               [this, item = term.item] { Screen().Open<ClauseSheet>(clubId, item); },
               {.link = true})
            .name = NameOf("swap", term.item);
    if (!ContractTalkService::CanCashOut(offer, term.item)) return;
    const int64_t wage = ContractTalkService::CashOutWage(offer, term.item, career.content.balance);
    Button(row, L::F("Вместо неё — к зарплате: +{0} в неделю", Money::Format(wage)),
           [this, item = term.item] {
               GameFlow::CashOutTalkClause(OpenCareer(), Place(), item);
               Refill();
           },
           {.wide = true})
        .name = NameOf("cash", term.item);
}

// ---- What the club says ----

void ContractTalkPage::AddAnswerLine(Element& copy, const ContractOffer& offer,
                                     const TalkTerm& term) {
    Career& career = OpenCareer();
    const auto say = [&copy](const std::string& text, Tone tone = Tone::Plain) {
        Label(copy, Type::Note, text, tone);
    };
    switch (term.status) {
        case TalkStatus::Refused:
            return say(L::F("Отказ: {0}", term.reason), Tone::Bad);
        case TalkStatus::Counter:
            return say(L::F("Встречное: {0}", TermText::Value(career, offer, term.item,
                                                              term.counter, TermText::Side::Club)),
                       Tone::Warn);
        case TalkStatus::Link:
            return say(term.linkItem == Demand
                           ? std::string(L::T("Дадут, если согласишься на ожидания выше"))
                           : L::F("Дадут, если уберёшь «{0}»",
                                  TermText::Title(OpenCareer(), offer, term.linkItem)),
                       Tone::Warn);
        case TalkStatus::Agreed:
            if (term.locked || offer.talk.round > 0) return say(L::T("Клуб согласен"), Tone::Good);
            break;
        case TalkStatus::Open:
            break;
    }
    if (term.asked == Opening(term.item, offer))
        return say(L::T(term.item == Wage ? "С этим клуб пришёл" : "Условия клуба"));
    const TalkHint hint = GameFlow::TalkHint(career, Place(), term.item);
    say(L::T("Ещё не отправлено") + " · " + L::T(career.state.agent ? "Агент" : "На глаз") + ": " +
            ContractTalkService::HintLabel(hint),
        ToneOf(hint));
}

void ContractTalkPage::AddTake(Element& parent, const ContractOffer& offer, const TalkTerm& term) {
    const bool counter = term.status == TalkStatus::Counter;
    if (term.locked || (!counter && term.status != TalkStatus::Link)) return;
    std::string verb(L::T("Принять условие"));
    if (counter && term.counter > 0)
        verb = L::F("Принять {0}", term.item == Wage ? Money::Format(term.counter)
                                                     : TermText::Value(OpenCareer(), offer,
                                                                       term.item, term.counter));
    const auto take = [this, item = term.item] {
        GameFlow::AcceptTalk(OpenCareer(), Place(), item);
        Refill();
    };
    (term.item == Wage ? Move(parent.New("card"), verb, take) : Stub(parent, verb, take)).name =
        NameOf("take", term.item);
}

void ContractTalkPage::AddAnswer(Element& body, const ContractOffer& offer, const TalkTerm& term) {
    Element& row = body.New("term");
    Element& copy = row.New("term__copy");
    Label(copy, Type::Strong, TermText::Title(OpenCareer(), offer, term.item));
    AddAnswerLine(copy, offer, term);
    Label(row.New("term__ask"), Type::Value,
          TermText::Value(
              OpenCareer(), offer, term.item, term.asked,
              term.status == TalkStatus::Refused ? TermText::Side::Club : TermText::Side::Hero));
    AddTake(row, offer, term);
}
