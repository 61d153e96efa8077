#include "UI/Screens/Deals/BrandOffer.h"

#include <functional>

#include "Context/GameCalendar.h"
#include "Context/SeasonDate.h"
#include "Core/L.h"
#include "Core/Money.h"
#include "Core/Plural.h"
#include "Deals/SponsorEffects.h"
#include "Deals/SponsorService.h"
#include "Deals/SponsorTerms.h"
#include "Flow/Dates.h"
#include "Flow/Deals/Sponsors.h"
#include "Flow/Deals/Staff.h"
#include "Flow/Due.h"
#include "Flow/Hero.h"
#include "Flow/LastSeason.h"
#include "Hero/TrustService.h"
#include "Hero/VoiceService.h"
#include "Life/IncomeService.h"
#include "Platform/Rounding.h"
#include "Platform/Text.h"
#include "Season/SeasonService.h"
#include "UI/Kit/ChoiceRead.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/Deals/Brands.h"
#include "UI/Screens/Deals/StaffVoice.h"

using namespace Parts;

namespace {

std::string Quoted(const SponsorDef& brand) {
    return L::F("«{0}»", brand.brandName);
}

// What both kinds of deals pay beside the weekly fee, and what they take.
void AddRest(Element& copy, const Career& career, const SponsorDef& brand,
             const SponsorContract& deal) {
    const auto bonus = [&](int64_t written) {
        return Money::Format(SponsorService::BonusOf(written, deal));
    };
    if (brand.goalBonus > 0)
        Fact(copy, L::T("За каждый гол"), L::F("{0} · в клубе", bonus(brand.goalBonus)));
    if (brand.trophyBonus > 0) Fact(copy, L::T("За трофей"), bonus(brand.trophyBonus));
    Fact(copy, L::T("На руки после вычетов"),
         IncomeService::RateText(MoneySource::Endorsement, GameFlow::HomeCountryOfClub(career),
                                 career.content.balance, career.state),
         {.words = true});
    if (brand.shootChancePerWeek > 0)
        Fact(copy, L::T("Съёмки"),
             L::F("раз в {0} нед · −{1}% энергии", RoundToInt(1 / brand.shootChancePerWeek),
                  RoundToInt(100 * brand.shootEnergyCost)),
             {.words = true});
}

// Three strips: how much the fans will mind, or like it.
void AddFans(Element& copy, const SponsorDef& brand) {
    const int fans = brand.fanTrustOnSign;
    const bool clean =
        !brand.scandalous && brand.reputationOnSign >= 0 && brand.weeklyMorale >= 0 && fans >= 0;
    if (clean && fans < 1) return;
    const int strips = fans < 0 ? (fans > -7    ? 1
                                   : fans > -12 ? 2
                                                : 3)
                                : (fans < 3   ? 1
                                   : fans < 5 ? 2
                                              : 3);
    Element& row = Fact(copy, TrustNames::FansTrust(), "");
    Element& value = *row.FindClass("fact__value");
    Dress(value, clean ? Tone::Good : Tone::Bad);
    Pips(value, strips);
}

std::string Joined(const std::vector<const SponsorDef*>& brands) {
    std::string names;
    for (size_t i = 0; i < brands.size(); ++i) {
        if (i > 0) names += i + 1 < brands.size() ? ", " : " " + L::T("или") + " ";
        names += Quoted(*brands[i]);
    }
    return names;
}

std::string RiskOf(const Career& career, const SponsorDef& brand,
                   const std::vector<const SponsorDef*>& released, bool doorWouldClose) {
    std::vector<std::string> risks;
    // Who has little of it left loses less.
    const int fans = TrustService::WouldChange(career.state, {.fans = brand.fanTrustOnSign},
                                               career.content.balance)
                         .fans;
    if (fans < 0)
        risks.push_back(L::F("доверие болельщиков падает на {0} сразу и ещё по пункту каждые {1}",
                             -fans, Plural::Weeks(SponsorEffects::WeeksPerPoint(brand))));
    if (brand.weeklyMorale < 0) {
        risks.emplace_back(L::T("настрой будет проседать каждую неделю"));
        if (std::string risk = RiskAtHome(career, brand); !risk.empty())
            risks.push_back(std::move(risk));
    }
    if (brand.scandalous && doorWouldClose)
        risks.push_back(
            L::F("лучшие чистые бренды не напишут {0}", Plural::Weeks(SponsorEffects::DoorWeeks)));
    if (!released.empty())
        risks.push_back(L::F("мировых брендов может быть только {0}: придётся отпустить {1}",
                             SponsorService::MostWorldBrands, Joined(released)));
    return risks.empty() ? "" : Text::UpperFirst(Text::Join(risks, ", ")) + ".";
}

}  // namespace

void BrandOfferPage::Fill(Element& page) {
    Career& career = OpenCareer();
    const SponsorDef* brand = GameFlow::PendingSponsor(career);
    if (!brand) return;
    const SponsorContract* deal = GameFlow::PendingRenewalContract(career);
    Element& body = Body(page);
    AddScene(body, *brand, deal);
    Element& copy = Inset(body);
    copy.AddClass("situation__copy");
    if (deal)
        AddRenewal(copy, *brand, *deal);
    else
        AddOffer(copy, *brand);
}

// His own crowd, and the brand on the boards before it.
void BrandOfferPage::AddScene(Element& body, const SponsorDef& brand, bool renewal) {
    Career& career = OpenCareer();
    Element& scene = body.New("brand-scene");
    Element& head = Line(scene);
    Label(head, Type::Label,
          L::F(renewal                         ? "Продление контракта · {0}"
               : GameFlow::IsOffseason(career) ? "Межсезонье · предложение · {0}"
                                               : "Предложение бренда · {0}",
               SeasonDate::Of(GameFlow::CalendarDate(career)).ToString()));
    Label(head, Type::Label, L::F("сезон {0}", SeasonService::SeasonLabel(career.state.season)));
    BrandBoards(scene, brand);
}

static void AddKind(Element& copy, const SponsorDef& brand, std::string_view name,
                    std::string_view note) {
    Element& kind = copy.New("situation__kind");
    Badge(kind, name, brand.scandalous ? BadgeKind::Warn : BadgeKind::Club);
    Label(kind, Type::Label,
          SponsorService::CategoryName(brand.category) + " · " + std::string(note));
}

// ---- A new deal ----

void BrandOfferPage::AddOffer(Element& copy, const SponsorDef& brand) {
    Career& career = OpenCareer();
    AddKind(copy, brand, L::T(brand.scandalous ? "Спонсор · скандальный" : "Спонсор"),
            L::T(brand.scandalous ? "платят больше" : "репутация чистая"));
    Label(copy, Type::Body, L::T(brand.description));
    const std::string source = GameFlow::SponsorSourceLine(career);
    if (!source.empty()) Label(copy, Type::Note, source);
    // What it costs comes before what it pays: the answers below cover what stands last.
    AddRisks(copy, brand);
    if (brand.demand != SponsorDemand::None) {
        const std::string demand =
            SponsorYear::DemandText(brand, GameFlow::PlayerPosition(career), nullptr);
        Label(
            copy, Type::Body,
            Text::UpperFirst(
                brand.demandBonus < 1
                    ? L::F("{0} — иначе премии нет. Второй провал подряд закроет контракт.", demand)
                    : L::F("{0} — иначе премии нет. Второй провал подряд закроет контракт. "
                           "Выполнил: {1}",
                           demand, Money::Format(brand.demandBonus))));
    }

    SectionHead(copy, L::T("Условия"),
                {.note = Plural::Years(SponsorService::Years(brand, career.state))});
    // What he would be paid, not what the brand pays others: his marketer and his name count.
    const SponsorContract deal = SponsorService::Offered(
        GameFlow::BrandsOf(career), brand, GameCalendar::ToDay(GameFlow::CalendarDate(career)));
    Element& figures = Figures(copy);
    const Tone tempting = brand.scandalous ? Tone::Gold : Tone::Plain;
    Figure(figures, Money::Format(deal.signedFee), L::T("в неделю"), FigureSize::Big, tempting);
    if (brand.signingBonus > 0)
        Figure(figures, Money::Format(brand.signingBonus), L::T("Бонус за подпись"),
               FigureSize::Big, tempting);
    AddRest(copy, career, brand, deal);
    AddFans(copy, brand);
    AddAnswers(copy, brand);
}

void BrandOfferPage::AddRisks(Element& copy, const SponsorDef& brand) {
    Career& career = OpenCareer();
    const BrandMarket market = GameFlow::BrandsOf(career);
    const std::string risk = RiskOf(career, brand, SponsorService::ReleaseCandidates(market, brand),
                                    SponsorService::DoorWouldClose(market));
    if (!risk.empty()) Label(copy, Type::Body, risk, Tone::Warn);
    WarnOfBigger(copy, career, brand);
    if (brand.scandalous) StaffVoice::Add(copy, career, VoiceCue::Scandal);
}

// No good deal keeps a better one away.
constexpr const char* kSmall = "Меньше, чем ты стоишь";

static ChoiceTone ToneOf(const SponsorDef& brand, bool small) {
    return brand.scandalous ? ChoiceTone::Bold : small ? ChoiceTone::Diplomatic : ChoiceTone::Deal;
}

void BrandOfferPage::AddAnswers(Element& copy, const SponsorDef& brand) {
    Career& career = OpenCareer();
    const BrandMarket market = GameFlow::BrandsOf(career);
    Element& options = Options(copy);
    int child = 0;
    const auto answer = [&](std::function<void()> act) {
        return [&options, taken = child++, act = std::move(act)] { Take(options, taken, act); };
    };
    const bool small = KeepsBiggerOut(career, brand);
    const OptionLook deal{.tone = ToneOf(brand, small), .strength = brand.scandalous ? 3 : 2};
    const std::vector<const SponsorDef*> released =
        SponsorService::ReleaseCandidates(market, brand);
    for (const SponsorDef* other : released) {
        const SponsorContract* lost =
            SponsorService::ContractIn(career.hero, market.pool, other->category);
        OptionLook look = deal;
        look.hint =
            L::F("Минус {0}",
                 Money::PerWeek(SponsorService::PlayerWeeklyFee(*other, *lost, market.origin)));
        if (brand.scandalous) look.hint = L::F("Грязно · {0}", look.hint);
        Option(options, L::F("Подписать, отпустить «{0}»", other->brandName),
               answer([&career, id = other->id] { GameFlow::SignSponsor(career, id); }), look)
            .name = "brand-sign-" + other->id;
    }
    if (released.empty()) {
        OptionLook look = deal;
        look.hint = brand.scandalous ? std::string(L::T("Грязно · трибуны не простят"))
                    : small ? std::string(L::T(kSmall))
                    : brand.demand != SponsorDemand::None
                        ? std::string(L::T("Выгодно · с условием"))
                        : ChoiceRead::ToneWord(ChoiceTone::Deal);
        Option(options,
               brand.scandalous ? std::string(L::T("Подписать — деньги сейчас"))
                                : L::F("Подписать на {0}",
                                       Plural::Years(SponsorService::Years(brand, career.state))),
               answer([&career] { GameFlow::SignSponsor(career); }), look)
            .name = "brand-sign";
    }
    Option(options, L::T("Отказаться"), answer([&career] { GameFlow::DeclineSponsor(career); }),
           {.hint = L::T("Без последствий"), .tone = ChoiceTone::Safe, .strength = 1})
        .name = "brand-decline";
    if (!GameFlow::PlaysLastSeason(career))
        Label(copy, Type::Note,
              L::T("Место в категории останется свободным — бренд вернётся позже."));
}

// ---- An old one that could go on ----

static std::string TargetText(const Career& career, const SponsorDef& brand,
                              const SponsorContract& deal) {
    return SponsorYear::DemandText(brand, GameFlow::PlayerPosition(career), &deal);
}

void BrandOfferPage::AddRenewal(Element& copy, const SponsorDef& brand,
                                const SponsorContract& deal) {
    Career& career = OpenCareer();
    const BrandMarket market = GameFlow::BrandsOf(career);
    const SponsorContract next = SponsorService::Renewed(market, brand, deal);
    const int64_t now = SponsorService::PlayerWeeklyFee(brand, deal, market.origin);
    const int64_t then = SponsorService::PlayerWeeklyFee(brand, next, market.origin);
    const bool outgrown = brand.tier < SponsorService::BestTier(market) && then > now;
    AddKind(copy, brand, L::T("Спонсор · продление"),
            L::T(brand.scandalous ? "грязные деньги остаются"
                 : outgrown       ? "держат деньгами"
                 : then < now     ? "условия хуже"
                                  : "срок истекает"));
    Label(copy, Type::Body,
          L::F(outgrown ? "Срок контракта кончается. «{0}» не хочет отпускать: за это время твоё "
                          "имя выросло, и они готовы платить больше."
               : then < now ? "Срок контракта кончается. «{0}» готов остаться, но на "
                              "условиях хуже прежних."
                            : "Срок контракта кончается. «{0}» предлагает продолжить: они "
                              "тобой довольны, а ты по-прежнему их уровня.",
               brand.brandName));
    if (brand.demand != SponsorDemand::None) {
        const std::string before = TargetText(career, brand, deal);
        const std::string after = TargetText(career, brand, next);
        if (before != after) Fact(copy, L::T("Было"), before, {.words = true});
        Fact(copy, L::T("Что нужно выполнить"), after, {.words = true});
        Label(copy, Type::Note,
              Text::UpperFirst(
                  L::T("иначе премии нет, а второй такой год подряд закроет контракт.")));
    }
    SectionHead(copy, L::T("Было → станет"),
                {.note = Plural::Years(SponsorService::Years(brand, career.state))});
    Fact(copy, L::C("реклама", "Ставка"), Money::PerWeek(then),
         {.tone = then > now   ? Tone::Good
                  : then < now ? Tone::Bad
                               : Tone::Plain,
          .was = now == then ? "" : Money::Format(now)});
    AddRest(copy, career, brand, next);
    if (brand.fanTrustOnSign < 0)
        Fact(copy, TrustNames::FansTrust(), L::T("продолжит падать весь новый срок"),
             {.tone = Tone::Bad, .words = true});
    if (const std::string risk = RiskAtHome(career, brand); !risk.empty())
        Label(copy, Type::Note, Text::UpperFirst(risk) + ".", Tone::Warn);
    WarnOfBigger(copy, career, brand);
    AddRenewalAnswers(copy, brand, deal, then - now);
}

void BrandOfferPage::AddRenewalAnswers(Element& copy, const SponsorDef& brand,
                                       const SponsorContract& deal, int64_t more) {
    Career& career = OpenCareer();
    const std::string end = SponsorService::EndText(deal);
    const bool small = KeepsBiggerOut(career, brand);
    Element& options = Options(copy);
    Option(options,
           L::F("Продлить на {0}", Plural::Years(SponsorService::Years(brand, career.state))),
           [&career, &options] { Take(options, 0, [&career] { GameFlow::SignSponsor(career); }); },
           {.hint = brand.scandalous ? std::string(L::T("Грязные деньги ещё на срок"))
                    : small          ? std::string(L::T(kSmall))
                    : more < 0 ? Text::UpperFirst(L::T("условия хуже"))
                    : brand.demand == SponsorDemand::None
                        ? ChoiceRead::ToneWord(ChoiceTone::Deal)
                        : std::string(L::T(more > 0 ? "Больше денег · условие труднее"
                                                    : "Выгодно · с условием")),
            .tone = ToneOf(brand, small),
            .strength = brand.scandalous ? 3 : 2})
        .name = "brand-sign";
    Option(
        options, L::T("Отпустить"),
        [&career, &options] { Take(options, 1, [&career] { GameFlow::DeclineSponsor(career); }); },
        {.hint = L::F("Освободит место {0}", end), .tone = ChoiceTone::Safe, .strength = 1})
        .name = "brand-decline";
    Label(copy, Type::Note,
          L::F("Откажешься — контракт доработает до {0} и закончится. Место освободится только "
               "тогда.",
               end));
}
