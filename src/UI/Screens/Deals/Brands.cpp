#include "UI/Screens/Deals/Brands.h"

#include <algorithm>

#include "Context/GameCalendar.h"
#include "Context/SeasonDate.h"
#include "Core/Gate.h"
#include "Core/L.h"
#include "Core/Money.h"
#include "Deals/MarketerService.h"
#include "Deals/SponsorService.h"
#include "Deals/SponsorYear.h"
#include "Flow/Deals/Sponsors.h"
#include "Flow/Hero.h"
#include "Flow/LastSeason.h"
#include "Flow/Money.h"
#include "Hero/Closeness.h"
#include "Life/RelationsService.h"
#include "Platform/Lists.h"
#include "Platform/Rounding.h"
#include "Platform/Text.h"
#include "UI/Art/Colours.h"
#include "UI/Art/OutletBadge.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Confirmation.h"
#include "UI/Screens/Ways.h"

using namespace Parts;

namespace {

constexpr SponsorCategory kCategories[] = {SponsorCategory::Kit, SponsorCategory::Drink,
                                           SponsorCategory::Tech, SponsorCategory::Money};

int64_t FeeOf(const Career& career, const SponsorDef& brand, const SponsorContract& deal) {
    return SponsorService::PlayerWeeklyFee(brand, deal, GameFlow::PlayerOrigin(career));
}

struct Judgement {
    const char* text;
    Tone tone;
};
Judgement JudgementOf(const SponsorDef& brand, SponsorYear::Pace pace) {
    switch (pace) {
        case SponsorYear::Pace::Done:
            return {"выполнено", Tone::Good};
        case SponsorYear::Pace::OnCourse:
            return {"условие идёт", Tone::Plain};
        case SponsorYear::Pace::Close:
            return {"на грани", Tone::Warn};
        case SponsorYear::Pace::Behind:
            break;
    }
    return {brand.demand == SponsorDemand::Rating ? "не дотягиваешь" : "не успеваешь", Tone::Bad};
}

void AddProgress(Element& parent, Career& career, const SponsorDef& brand,
                 const SponsorContract& deal) {
    if (brand.demand == SponsorDemand::None) return;
    const SponsorYear::Progress progress = SponsorYear::ProgressOf(
        GameFlow::BrandsOf(career), brand, deal, GameCalendar::TodayOf(&career.state));
    const Judgement judgement = JudgementOf(brand, progress.pace);
    Element& line = Line(parent);
    Label(line, Type::Note, progress.text);
    Label(line, Type::Note, L::T(judgement.text), judgement.tone);
    Bar(parent, progress.share, {.tone = judgement.tone});
    Label(parent, Type::Note,
          L::F("Проверка условия: {0}",
               SeasonDate::Of(GameCalendar::FromDay(SponsorYear::NextCheck(deal))).Long()));
}

void AddFree(Element& body, SponsorCategory category) {
    Element& board = body.New("board board--free");
    Label(board, Type::Head, SponsorService::CategoryName(category));
    Label(board, Type::Note, L::T("Свободно"));
}

void AddHeld(Element& body, CareerScreen& screen, const SponsorDef& brand,
             const SponsorContract& deal) {
    Career& career = *screen.career;
    Element& button = body.NewButton("brand");
    button.name = "brand-" + brand.id;
    button.OnClick([&screen, id = brand.id] { screen.Open<BrandPage>(id); });
    Figure(BrandBoard(button, brand), Money::Format(FeeOf(career, brand, deal)), L::T("в неделю"));
    Element& turf = button.New("brand__turf");
    Element& line = Line(turf);
    Label(line, Type::Strong, SponsorService::CategoryName(brand.category));
    Label(line, Type::Strong, L::T("Условия") + " ›");
    Label(turf, Type::Note, L::F("до {0}", SponsorService::EndText(deal)));
    if (brand.scandalous) Label(turf, Type::Note, L::T("Скандальный бренд"), Tone::Warn);
    WarnOfBigger(turf, career, brand);
    AddProgress(turf, career, brand, deal);
}

}  // namespace

std::pair<int, int> BrandsHeld(const Career& career) {
    int held = 0;
    for (const SponsorCategory category : kCategories)
        if (SponsorService::ContractIn(career.hero, career.content.sponsors, category)) ++held;
    return {held, static_cast<int>(std::size(kCategories))};
}

static std::string MindedAtHome(const Career& career, const SponsorDef& brand) {
    const auto minds = [&](RelationsLine line) {
        return brand.weeklyMorale < 0 && RelationsService::Speaks(career.hero, career.state, line);
    };
    const int home = RoundToInt(100 * RelationsService::ScandalHome),
              parents = RoundToInt(100 * RelationsService::ScandalParents);
    if (minds(RelationsLine::Home))
        return minds(RelationsLine::Parents)
                   ? L::F("близость дома падает на {0} каждую неделю, с родными на {1}", home,
                          parents)
                   : L::F("близость дома падает на {0} каждую неделю", home);
    return minds(RelationsLine::Parents)
               ? L::F("близость с родными падает на {0} каждую неделю", parents)
               : "";
}
// They mind that there are such brands, not how many.
std::string RiskAtHome(const Career& career, const SponsorDef& brand) {
    const std::string risk = MindedAtHome(career, brand);
    const auto& deals = career.hero.sponsors;
    const bool another = std::any_of(deals.begin(), deals.end(), [&](const SponsorContract& deal) {
        const SponsorDef* other = SponsorService::Find(career.content.sponsors, deal.sponsorId);
        return other && other->id != brand.id && other->weeklyMorale < 0;
    });
    return risk.empty() || !another ? risk : L::F("{0} (за все такие бренды вместе)", risk);
}

bool KeepsBiggerOut(Career& career, const SponsorDef& brand) {
    return !GameFlow::PlaysLastSeason(career) &&
           SponsorService::KeepsBiggerOut(GameFlow::BrandsOf(career), brand);
}
void WarnOfBigger(Element& parent, Career& career, const SponsorDef& brand) {
    if (KeepsBiggerOut(career, brand))
        Label(parent, Type::Note, L::T("Пока место занято, бренды крупнее не напишут."),
              Tone::Warn);
}

Element& BrandBoard(Element& parent, const SponsorDef& brand) {
    constexpr float kGlow = 0.36f;  // white stays readable on it
    const std::string key = OutletBadge::BrandKey(brand);
    const OutletBadge::StyleSpec style = OutletBadge::BrandStyle(key, brand.brandName);
    Element& board = parent.New("board");
    board.Set(Style::BackgroundColor,
              Css(Colours::Mix(Colours::Hex(style.bg), Colours::Hex(style.accent), kGlow)));
    board.New<OutletBadge>(key, brand.brandName, true);
    Label(board, Type::Title, brand.brandName).AddClass("board__name");
    return board;
}

void BrandBoards(Element& scene, const SponsorDef& brand) {
    Element& boards = scene.New("boards");
    for (int i = 0; i < 3; ++i)
        if (Element& board = BrandBoard(boards, brand); i != 1) board.SetRole("presentation");
}

void AddBrands(Element& body, CareerScreen& screen) {
    Career& career = *screen.career;
    Element& sum = body.New("brand-sum");
    Figure(sum, Money::Format(GameFlow::BrandWeekly(career)), L::T("в неделю"), FigureSize::Big);
    Label(sum, Type::Note, L::T("По действующим договорам · до налога и комиссии"));
    for (const SponsorCategory category : kCategories) {
        const SponsorContract* deal =
            SponsorService::ContractIn(career.hero, career.content.sponsors, category);
        if (deal)
            AddHeld(body, screen, *SponsorService::Find(career.content.sponsors, deal->sponsorId),
                    *deal);
        else
            AddFree(body, category);
    }
    const std::string last = GameFlow::LastSeasonNote(career);
    if (BrandsHeld(career).first == 0) {
        const int need = MarketerService::NeededReputation(career.state, career.content.balance);
        Label(
            Inset(body), Type::Note,
            !last.empty() ? last
            : career.hero.reputation < need
                ? L::F("Для новых брендов: {0}", Gate::ReputationSoft(need, career.hero.reputation))
                : std::string(L::T("Бренды напишут сами. Чем громче имя, тем они крупнее.")));
    }
    if (!last.empty() && !career.state.marketer) return;
    Row(body, L::T(career.state.marketer ? "Настроить поиск у маркетолога" : "Нанять маркетолога"),
        [&screen] { OpenPerson(screen, PeopleRole::Marketer); })
        .name = "brands-marketer";
}

// ---- One deal ----

// What is bad about it, what pays, and what takes his time.
static void AddTraits(Element& parent, const SponsorDef& brand) {
    using enum BadgeKind;
    constexpr float kManyShoots = 0.09f, kFewShoots = 0.03f;
    Element& traits = parent.New("brand__traits");
    const auto add = [&traits](bool holds, const char* text, BadgeKind kind = Plain) {
        if (holds) Badge(traits, L::T(text), kind);
    };
    add(brand.scandalous, "Скандальный · платит вдвое", Bad);
    add(brand.reputationOnSign < 0, "Бьёт по репутации", Bad);
    Badge(traits, L::T(brand.seasons > 1 ? "Платят по неделям" : "Крупный бонус за подпись"));
    add(brand.shootChancePerWeek >= kManyShoots, "Много съёмок", Club);
    add(brand.shootChancePerWeek > 0 && brand.shootChancePerWeek <= kFewShoots, "Редкие съёмки");
    add(brand.goalBonus > 0, "Бонус за гол", Good);
    add(brand.trophyBonus > 0, "Бонус за трофей", Good);
    add(brand.demand == SponsorDemand::None, "Ничего не требует");
}

void BrandPage::Fill(Element& page) {
    Career& career = OpenCareer();
    PageHead(page, L::T("Реклама"), {.back = [this] { Close(); }});
    Element& body = Body(page);
    const SponsorDef* brand = SponsorService::Find(career.content.sponsors, brandId);
    const SponsorContract* deal =
        FirstOf(career.hero.sponsors, [&](const auto& one) { return one.sponsorId == brandId; });
    if (!brand || !deal) {
        Empty(body, L::T("Этот договор закончился"), "");
        return;
    }
    BrandBoards(body.New("brand-scene"), *brand);
    AddMoney(body, *brand, *deal);
    AddBreak(page, *brand);
}

void BrandPage::AddMoney(Element& body, const SponsorDef& brand, const SponsorContract& deal) {
    Career& career = OpenCareer();
    const int64_t fee = FeeOf(career, brand, deal);
    Element& terms = Inset(body);
    Label(terms, Type::Label, SponsorService::CategoryName(brand.category));
    Label(terms, Type::Head,
          L::F("{0} · до {1}", Money::PerWeek(fee), SponsorService::EndText(deal)));
    if (deal.signedFee > 0 && fee != deal.signedFee)
        Label(terms, Type::Note,
              L::F("по контракту было {0} — пересмотрено", Money::PerWeek(deal.signedFee)));
    AddTraits(terms, brand);
    if (brand.trophyBonus > 0)
        Label(terms, Type::Note,
              L::T("За трофей") + ": " +
                  Text::LowerFirst(L::T(
                      "Чемпионство, континентальный кубок или большой личный приз, раз в сезон")) +
                  ".");
    if (const std::string risk = RiskAtHome(career, brand); !risk.empty())
        Label(terms, Type::Note, Text::UpperFirst(risk) + ".", Tone::Warn);
    WarnOfBigger(terms, career, brand);
    AddProgress(terms, career, brand, deal);
}

void BrandPage::AddBreak(Element& page, const SponsorDef& brand) {
    const int64_t missing = brand.BreakFee() - OpenCareer().hero.money;
    Element& foot = page.New("foot");
    if (missing > 0)
        NoticeLine(foot, L::F("На разрыв не хватает {0}", Money::Format(missing)), Tone::Gold);
    else
        Button(foot, L::F("Разорвать · {0}", Money::Format(brand.BreakFee())), [this] { Break(); },
               {.wide = true, .danger = true})
            .name = "brand-break";
}

void BrandPage::Break() {
    const SponsorDef* brand = SponsorService::Find(OpenCareer().content.sponsors, brandId);
    Screen().Open<Confirmation>(Confirmation::Question{
        .title = L::T("Разорвать договор"),
        .text = brand->brandName + "\n" + L::T("Неустойка") + ": " +
                Money::Format(brand->BreakFee()) + "\n" +
                L::T("Договор прекратится, выплаты от бренда закончатся. Категория освободится."),
        .verb = L::T("Подтвердить разрыв"),
        .answer =
            [this] {
                GameFlow::BreakSponsor(OpenCareer(), brandId);
                Close();
            },
        .danger = true,
        .cancel = L::T("Сохранить договор")});
}
