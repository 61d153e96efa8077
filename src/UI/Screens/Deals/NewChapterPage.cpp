#include "UI/Screens/Deals/NewChapterPage.h"

#include <cmath>

#include "Core/L.h"
#include "Core/Money.h"
#include "Core/Plural.h"
#include "Deals/ContractClauseService.h"
#include "Deals/DemandService.h"
#include "Deals/RoleBonusText.h"
#include "Deals/SquadPromiseService.h"
#include "Flow/Deals/ClubTalk.h"
#include "Flow/Deals/Signing.h"
#include "Flow/Due.h"
#include "Flow/Hero.h"
#include "Flow/TransferNotice.h"
#include "UI/Art/ClubTheme.h"
#include "UI/Art/ProfileJersey.h"
#include "UI/Kit/ClubLook.h"
#include "UI/Kit/Parts.h"
#include "UI/Kit/Portraits.h"
#include "UI/Kit/UiMotion.h"

using namespace Parts;
using Kind = TransferNotice::Kind;

namespace {

std::string TitleOf(Kind kind) {
    switch (kind) {
        case Kind::Renewal:
            return L::T("КОНТРАКТ ПРОДЛЁН");
        case Kind::LoanReturn:
            return L::T("ВОЗВРАЩЕНИЕ ИЗ АРЕНДЫ");
        case Kind::Loan:
            return L::T("АРЕНДА ОФОРМЛЕНА");
        case Kind::Buyout:
            return L::T("ВЫКУП ОФОРМЛЕН");
        case Kind::Transfer:
            break;
    }
    return L::T("ПЕРЕХОД СОСТОЯЛСЯ");
}

// He is back, or never left.
bool KnowsTheClub(const TransferNotice& notice) {
    return notice.kind == Kind::Renewal || notice.kind == Kind::LoanReturn;
}

// "LW · Левый вингер · № 27 · OVR 78 · 19 лет"
std::string About(const Career& career) {
    const PlayerState& hero = career.hero;
    std::string about;
    if (const PositionDef* position = career.content.FindPosition(hero.positionId))
        about = position->shortName + " · " + L::T(position->displayName) + " · ";
    if (hero.shirtNumber > 0) about += L::F("№ {0}", hero.shirtNumber) + " · ";
    if (const int ovr = GameFlow::HeroOvr(career); ovr > 0)
        about += "OVR " + std::to_string(ovr) + " · ";
    return about + Plural::Age(hero.ageYears);
}

// Him in a club's shirt, before its colours.
void AddMan(Element& half, const Career& career, const std::string& clubId) {
    const PlayerState& hero = career.hero;
    const ClubIdentity look = ClubLook::ResolveClubIdentity(career.World(), clubId);
    Element& side = half.New("chapter__side");
    if (ClubLook::IsVisible(look)) ClubTheme::Apply(side, look);
    if (hero.shirtNumber > 0)
        Label(side, Type::Kit, std::to_string(hero.shirtNumber))
            .AddClass(hero.shirtNumber > 9 ? "chapter__number"
                                           : "chapter__number chapter__number--beside");
    if (hero.portraitId > 0)
        Portraits::RenderHero(side.New("chapter__man"), hero, look);
    else
        side.New<ProfileJersey>("jersey chapter__man").SetClubIdentity(look);
}

// ---- The terms ----

void AddTerm(Element& body, const TransferNotice& notice) {
    Fact(body, L::T("Срок"),
         notice.until.empty() ? L::T("Контракт истёк — предстоит выбрать предложение")
         : notice.kind == Kind::Loan ? L::T("До конца сезона")
                                     : L::F("До {0}", notice.until),
         {.words = true});
}

void AddSum(Element& body, std::string_view name, int64_t sum) {
    if (sum > 0) Fact(body, name, Money::Format(sum));
}

void AddSigning(Element& body, const TransferNotice& notice) {
    const ContractOffer& terms = notice.terms;
    if (notice.kind == Kind::Transfer || notice.kind == Kind::Buyout)
        Fact(body, L::T("Сумма трансфера"),
             terms.transferFee < 1 ? std::string(L::T("Бесплатный переход"))
                                   : Money::Format(terms.transferFee),
             {.words = terms.transferFee < 1});
    AddSum(body, L::T("Бонус за подпись"), terms.signingBonus);
    if (terms.signingBonus > 0)
        Fact(body, L::T("Бонус за подпись после вычетов"), Money::Format(notice.signingNet));
    AddSum(body, L::T("Комиссия за переход · списано"), notice.agentCut);
}

void AddBonuses(Element& body, const TransferNotice& notice, const WorldContext& world) {
    const ContractOffer& terms = notice.terms;
    const size_t before = body.Children().size();
    if (notice.kind != Kind::Loan)
        for (const BonusClause& clause : terms.clauses)
            AddSum(body, RoleBonusText::Title(clause, world.InEurope(terms.clubId)), clause.amount);
    AddSum(body, L::T("За гол"), terms.goalBonus);
    AddSum(body, L::T("За матч"), terms.matchBonus);
    AddSum(body, L::T("За трофей"), terms.trophyBonus);
    AddSum(body, L::T("За передачу"), terms.assistBonus);
    AddSum(body, L::T("За матч сборной"), terms.capBonus);
    AddSum(body, L::T("За награду"), terms.awardBonus);
    const bool none = body.Children().size() == before;
    AddSum(body, L::T("За лояльность"), terms.loyaltyBonus);
    if (none) Fact(body, L::T("Игровые премии"), L::T("Не предусмотрены"), {.words = true});
}

void AddPlace(Element& body, const TransferNotice& notice, const BalanceConfig& config) {
    const ContractOffer& terms = notice.terms;
    const auto tell = [&body](std::string_view name, const std::string& words) {
        if (!words.empty()) Fact(body, name, words, {.words = true});
    };
    if (terms.usesRole) tell(L::T("Роль в составе"), SquadPromiseService::RoleTitle(terms.role));
    tell(L::T("Ставка"), ContractClauseService::Describe(terms, config));
    if (terms.guaranteeWeeks > 0)
        tell(L::T("Гарантия места в основе"), Plural::WeeksAlone(terms.guaranteeWeeks));
    if (notice.kind != Kind::Loan) AddSum(body, L::T("Сумма выкупа"), terms.releaseFee);
    if (notice.kind != Kind::LoanReturn)
        tell(L::T("Ожидания клуба"), DemandService::LevelTitle(notice.demand));
    AddSum(body, L::T("Доплата за выполненную задачу"), notice.demandPremium);
}

}  // namespace

void NewChapterPage::Fill(Element& page) {
    Career& career = OpenCareer();
    const TransferNotice* notice = GameFlow::PendingTransferNotice(career);
    if (!notice) return;
    Element& body = Body(page);
    AddPicture(body, *notice);
    AddRoute(body, *notice);
    AddWage(body, *notice);
    AddTerm(body, *notice);
    AddSigning(body, *notice);
    AddBonuses(body, *notice, career.World());
    AddPlace(body, *notice, career.content.balance);
    AddNotes(body, *notice);
    Move(Ticket(page), L::T(KnowsTheClub(*notice) ? "Продолжить" : "В новый клуб"),
         [this, &career] {
             Close();
             GameFlow::CloseTransferNotice(career);
         })
        .name = "chapter-go";
}

// Half of him still wears the old shirt. On his way back the seam leans the other way.
void NewChapterPage::AddPicture(Element& body, const TransferNotice& notice) {
    const Career& career = OpenCareer();
    Element& picture = body.New("chapter");
    picture.ToggleClass("chapter--back", notice.kind == Kind::LoanReturn);
    const bool moves = notice.kind != Kind::Renewal;
    if (moves) AddMan(picture.New("chapter__half chapter__half--old"), career, notice.fromClubId);
    AddMan(picture.New(moves ? "chapter__half chapter__half--new" : "chapter__half"), career,
           notice.terms.clubId);
    Element& head = picture.New("chapter__head");
    Label(head, Type::Label, L::T("Новая глава"));
    Label(head, Type::Title, TitleOf(notice.kind)).SetRole("heading");
    Element& who = picture.New("chapter__who");
    Label(who, Type::Verb, career.hero.FullName());
    Label(who, Type::Note, About(career));
}

void NewChapterPage::AddRoute(Element& body, const TransferNotice& notice) {
    const WorldContext world = OpenCareer().World();
    if (notice.kind == Kind::Renewal)
        ClubSlab(body, world, notice.terms.clubId, SlabSize::Row, {.line = L::T("Твой клуб")});
    else
        Route(body, world, notice.fromClubId, notice.terms.clubId,
              {L::T("Из клуба"), L::T(KnowsTheClub(notice) ? "Твой клуб" : "Новый клуб")});
}

void NewChapterPage::AddWage(Element& body, const TransferNotice& notice) {
    const int64_t wage = notice.terms.wagePerWeek;
    const bool changed =
        KnowsTheClub(notice) && notice.previousWage > 0 && notice.previousWage != wage;
    Element& line = Inset(body).New("line line--middle");
    Element& words = line.New("chapter__wage");
    Label(words, Type::Label, L::T("Зарплата по контракту"));
    if (changed) Label(words, Type::Note, L::F("Раньше: {0}", Money::PerWeek(notice.previousWage)));
    Label(words, Type::Note, L::T("До налогов и доли агента"));
    Element& sum = line.New();
    Element& figure = Label(sum, Type::Figure, Money::Format(wage));
    Label(sum, Type::Note, L::T("в неделю"));
    constexpr int kCountMs = 380, kPopMs = 240;
    UiMotion::CountValue(
        figure, changed ? static_cast<float>(notice.previousWage) : 0, static_cast<float>(wage),
        [](float now) { return Money::Format(std::llround(now)); }, kCountMs,
        [&figure, wage] {
            figure.SetText(Money::Format(wage));
            UiMotion::Pop(figure, 1.06f, kPopMs);
        });
}

void NewChapterPage::AddNotes(Element& body, const TransferNotice& notice) {
    if (notice.kind == Kind::LoanReturn && !notice.until.empty())
        NoticeLine(body, L::T("Условия родного контракта восстановлены. Место в составе нужно "
                              "заслужить заново."));
    else if (const std::string after = GameFlow::AfterLoan(OpenCareer()); notice.kind == Kind::Loan)
        NoticeLine(body, after.empty() ? L::F("После аренды — возвращение в «{0}».",
                                              OpenCareer().World().ClubName(notice.fromClubId))
                                       : after);
    else if (notice.terms.transferFee > 0)
        NoticeLine(body, L::T("Сумму трансфера получает прежний клуб, а не игрок."));
    for (const std::string& news : notice.news)
        NoticeLine(body, news);
}
