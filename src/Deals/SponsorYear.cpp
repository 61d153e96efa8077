#include "Deals/SponsorYear.h"

#include <algorithm>
#include <utility>

#include "Context/GameCalendar.h"
#include "Core/L.h"
#include "Core/Money.h"
#include "Deals/SponsorService.h"
#include "Deals/SponsorTerms.h"
#include "Hero/SquadService.h"
#include "Platform/Rounding.h"
#include "Records/Hero.h"

namespace SponsorYear {

using enum SponsorDemand;

// ---- How far he is ----

// In this year of the deal.
static float DoneOf(const BrandMarket& hero, const SponsorDef& brand, const SponsorContract& deal) {
    const CareerTotals &now = hero.player.totals, &then = deal.yearBase;
    const int matches = now.matches - then.matches, goals = now.goals - then.goals;
    const int assists = now.assists - then.assists;
    switch (brand.demand) {
        case Rating:
            return RoundToTenth(now.Without(then).AverageRating());
        case Goals:
            return static_cast<float>(goals);
        case Matches:
            return static_cast<float>(matches);
        case Contributions:
            return static_cast<float>(goals + assists);
        case Assists:
            return static_cast<float>(assists);
        case Tackles:
            return static_cast<float>(now.tackles - then.tackles);
        case None:
            break;
    }
    return 0;
}

static float BarOf(const BrandMarket& hero, const SponsorDef& brand, const SponsorContract& deal) {
    return brand.demand == Rating ? RatingTarget(brand, hero.position, &deal)
                                  : static_cast<float>(DemandTarget(brand, &deal));
}

static std::string ProgressText(const SponsorDef& brand, float done, float bar) {
    static constexpr const char* kTexts[] = {"Без условий",
                                             "Голы: {0:F0} из {1:F0}",
                                             "Матчи: {0:F0} из {1:F0}",
                                             "Рейтинг: {0:F1} при нужных {1:F1}",
                                             "Голы и передачи: {0:F0} из {1:F0}",
                                             "Голевые передачи: {0:F0} из {1:F0}",
                                             "Выиграно в обороне: {0:F0} из {1:F0}"};
    return L::F(kTexts[static_cast<size_t>(brand.demand)], done, bar);
}

// An average can be raised until the last match; what is counted has to come in time.
static Pace PaceOf(const SponsorDef& brand, const SponsorContract& deal, float done, float bar,
                   int today) {
    constexpr float kRatingInReach = 0.2f, kNearlyInTime = 0.75f, kDaysOfYear = 365;
    if (done >= bar) return Pace::Done;
    if (brand.demand == Rating) {
        if (done <= 0) return Pace::OnCourse;  // he hasn't played yet
        return done >= bar - kRatingInReach ? Pace::Close : Pace::Behind;
    }
    const float gone =
        std::clamp(static_cast<float>(today - deal.yearStartDay) / kDaysOfYear, 0.0f, 1.0f);
    const float due = bar * gone;
    if (due < 1 || done >= due) return Pace::OnCourse;
    return done >= kNearlyInTime * due ? Pace::Close : Pace::Behind;
}

Progress ProgressOf(const BrandMarket& hero, const SponsorDef& brand, const SponsorContract& deal,
                    int today) {
    const float done = DoneOf(hero, brand, deal);
    const float bar = std::max(0.001f, BarOf(hero, brand, deal));
    return {ProgressText(brand, done, bar), std::clamp(done / bar, 0.0f, 1.0f),
            PaceOf(brand, deal, done, bar, today)};
}

void DateLegacy(SponsorContract& deal, const PlayerState& hero, int season) {
    constexpr int kDaysAfterLastRound = 2;
    if (deal.endDay > 0) return;
    const int lastSeason = season + std::max(1, deal.seasonsLeft) - 1;
    deal.endDay = GameCalendar::ToDay(GameCalendar::LastRound(lastSeason)) + kDaysAfterLastRound;
    deal.yearStartDay = GameCalendar::ToDay(GameCalendar::FirstRound(season));
    deal.yearBase = hero.totals.Without(hero.seasonTotals);
}

int NextCheck(const SponsorContract& deal) {
    return std::min(GameCalendar::YearsLater(deal.yearStartDay, 1), deal.endDay);
}

// ---- A year is over ----

// The line of it; the deal remembers a miss.
static std::string Judge(const BrandMarket& hero, const SponsorDef& brand, SponsorContract& deal) {
    const float done = DoneOf(hero, brand, deal), bar = BarOf(hero, brand, deal);
    if (done >= bar) {
        deal.missedSeasons = 0;
        if (brand.demandBonus < 1) return {};
        const int64_t net = hero.pay(brand.demandBonus);
        hero.player.money += net;
        return L::F("«{0}»: условие выполнено, премия {1}.", brand.brandName, Money::Format(net));
    }
    ++deal.missedSeasons;
    return L::F("«{0}»: условие не выполнено ({1}) — премии нет.", brand.brandName,
                DemandText(brand, hero.position, &deal)) +
           " " + ProgressText(brand, done, bar) + ".";
}

ReportLines Turn(const BrandMarket& hero, int today) {
    constexpr int kMissesToLeave = 2;
    ReportLines lines;
    auto& deals = hero.player.sponsors;
    for (size_t i = deals.size(); i-- > 0;) {
        SponsorContract& deal = deals[i];
        const SponsorDef* brand = SponsorService::Find(hero.pool, deal.sponsorId);
        const int yearEnd = GameCalendar::YearsLater(deal.yearStartDay, 1);
        if (!brand) {  // content may go with an update
            deals.erase(i);
            continue;
        }
        if (deal.endDay < 1 || (today < yearEnd && today < deal.endDay)) continue;
        if (brand->demand != None) {
            std::string verdict = Judge(hero, *brand, deal);
            Tell(lines, LineKind::Week, std::move(verdict),
                 deal.missedSeasons > 0 ? LineTone::Bad : LineTone::Money);
        } else {
            deal.missedSeasons = 0;  // an update may have taken its condition away
        }
        if (today >= deal.endDay) {
            Tell(lines, LineKind::Week, L::F("Контракт с «{0}» закончился.", brand->brandName),
                 LineTone::Bad);
            deals.erase(i);
        } else if (deal.missedSeasons >= kMissesToLeave) {
            Tell(lines, LineKind::Week,
                 L::F("«{0}» разрывает контракт: условие не выполнено второй год подряд.",
                      brand->brandName),
                 LineTone::Bad);
            deals.erase(i);
        } else {
            deal.yearStartDay = yearEnd;
            deal.yearBase = hero.player.totals;
            deal.demandSteps += std::exchange(deal.nextDemandSteps, 0);
            if (deal.missedSeasons > 0)
                lines.back().text += " " + L::T("Ещё один такой год — и мы уйдём.");
        }
    }
    return lines;
}

}  // namespace SponsorYear
