// A year of a deal with a brand: how far the hero is with what it asks, and how the year ends.
#pragma once

#include <string>

#include "Records/Report.h"

struct BrandMarket;
struct PlayerState;
struct SponsorContract;
struct SponsorDef;

namespace SponsorYear {

enum class Pace { Done, OnCourse, Close, Behind };
// How far he is with it in this year of the deal.
struct Progress {
    std::string text;
    float share = 0;
    Pace pace = Pace::OnCourse;
};
Progress ProgressOf(const BrandMarket& hero, const SponsorDef& brand, const SponsorContract& deal,
                    int today);
// Deals of older careers have no days: this one began with the season and lasts what is left of it.
void DateLegacy(SponsorContract& deal, const PlayerState& hero, int season);
int NextCheck(const SponsorContract& deal);  // the day on which the year is judged

// Years that are over are judged and paid; deals end. The lines of it.
ReportLines Turn(const BrandMarket& hero, int today);

}  // namespace SponsorYear
