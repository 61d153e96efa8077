#include "Season/SeasonStakes.h"

#include <algorithm>

#include "Core/L.h"
#include "Core/Plural.h"
#include "Records/League.h"
#include "Season/LeagueService.h"

namespace SeasonStakes {

constexpr int Margin = 6;                    // the widest gap that still is a race
constexpr float FinalStretch = 0.33333334f;  // of the season, at its end

// The race around one line of the table: the first `inside` places are on its good side.
static bool Race(const LeagueService::Table& table, int position, int inside, int left,
                 Read& read) {
    read.ahead = position < inside;
    const int rival = read.ahead ? inside : inside - 1;
    const int points = table[static_cast<size_t>(position)].points;
    const int other = table[static_cast<size_t>(rival)].points;
    read.gap = read.ahead ? points - other : other - points;
    return read.gap <= Margin && read.gap < 3 * left;
}

static Read RaceOf(const LeagueService::Table& table, const Question& question, int promotionPlaces,
                   const std::string& clubId, int left) {
    const int size = static_cast<int>(table.size());
    const auto row = std::find_if(table.begin(), table.end(),
                                  [&](const ClubStanding& of) { return of.clubId == clubId; });
    Read none, read;
    none.left = read.left = left;
    if (row == table.end() || size < 2) return none;
    const int position = static_cast<int>(row - table.begin());

    if (question.tier == 0) {
        read.stake = Stake::Title;
        if (Race(table, position, 1, left, read)) return read;
    } else if (promotionPlaces > 0 && promotionPlaces < size) {
        read.stake = Stake::Promotion;
        if (Race(table, position, promotionPlaces, left, read)) return read;
    }
    const int safe = size - question.swapPlaces;
    if (question.swapPlaces > 0 && question.lowerTierExists && safe >= 1) {
        read.stake = Stake::Survival;
        if (Race(table, position, safe, left, read)) return read;
    }
    return none;
}

Read For(const WorldContext& ctx, const Question& question) {
    if (question.divisions.size() != 1 || question.clubId.empty()) return {};
    const LeagueState& division = *question.divisions[0];
    const int rounds = LeagueService::RoundsPerSeason(division), left = rounds - division.round;
    if (division.stageSplitRound >= 1 || rounds < 1 || left < 1) return {};
    if (static_cast<float>(left) > static_cast<float>(rounds) * FinalStretch) return {};

    const LeagueService::Table table = LeagueService::SortedTable(ctx, division);
    const int places =
        question.promotionPlaces < 1 ? question.swapPlaces : question.promotionPlaces;
    Read read = RaceOf(table, question, places, question.clubId, left);
    if (!read.Exists()) return {};
    read.viaPlayoff = read.stake == Stake::Promotion && places > question.swapPlaces;
    read.direct = !question.opponentId.empty() &&
                  RaceOf(table, question, places, question.opponentId, left).stake == read.stake;
    return read;
}

bool Decides(const Read& read) {
    return read.Exists() && (read.left == 1 || (read.ahead && read.gap > 3 * (read.left - 1)));
}

std::string Champion(const WorldContext& ctx, const Question& question) {
    if (question.divisions.size() != 1) return {};
    const LeagueState& division = *question.divisions[0];
    const LeagueService::Table table = LeagueService::SortedTable(ctx, division);
    if (table.size() < 2) return {};
    // Of two championships a year it is the one that is played: its table has begun anew.
    const int split = division.stageSplitRound, season = LeagueService::RoundsPerSeason(division);
    const int rounds = split > 0 ? split : season;
    const int ended = split * static_cast<int>(division.stageChampionIds.size());
    // The hero's match is booked before the rest of its round.
    const bool open = division.round < std::min(ended + rounds, season) &&
                      std::any_of(table.begin() + 1, table.end(), [&](const ClubStanding& other) {
                          return other.points + 3 * (rounds - other.played) >= table[0].points;
                      });
    return open ? std::string() : table[0].clubId;
}

Fate FateOf(const WorldContext& ctx, const Question& question) {
    if (question.divisions.size() != 1) return Fate::Open;
    const LeagueState& division = *question.divisions[0];
    const LeagueService::Table table = LeagueService::SortedTable(ctx, division);
    const int size = static_cast<int>(table.size());
    const int place = LeagueService::PositionOf(ctx, division, question.clubId);
    if (division.stageSplitRound >= 1 || place < 1) return Fate::Open;
    const int rounds = LeagueService::RoundsPerSeason(division);
    const auto most = [&](const ClubStanding& club) {
        return club.points + 3 * (rounds - club.played);
    };
    const ClubStanding& own = table[static_cast<size_t>(place) - 1];
    int best = 1, worst = size;
    for (const ClubStanding& other : table) {
        best += other.points > most(own);
        worst -= &other != &own && most(other) < own.points;
    }
    if (division.round >= rounds) best = worst = place;
    const int safe = question.lowerTierExists ? size - question.swapPlaces : size;
    return question.tier > 0 && worst <= question.directPlaces ? Fate::Up
           : best > safe                                       ? Fate::Down
           : worst <= safe - question.shakyPlaces              ? Fate::Safe
                                                               : Fate::Open;
}

// ---- Texts ----

std::string Title(const Read& read) {
    std::string title;
    const bool decides = Decides(read);
    switch (read.stake) {
        case Stake::Title:
            title = L::T(decides ? "матч за титул" : "борьба за титул");
            break;
        case Stake::Promotion:
            title = L::T(!decides          ? "борьба за повышение"
                         : read.viaPlayoff ? "матч за место в стыках"
                                           : "матч за повышение");
            break;
        case Stake::Survival:
            title = L::T(decides ? "матч за выживание" : "борьба за выживание");
            break;
        default:
            return {};
    }
    if (read.direct) title.append(" · ").append(L::T("очная встреча"));
    return title;
}

static const char* WhyText(const Read& read) {
    switch (read.stake) {
        case Stake::Title:
            return read.ahead ? "Ты в лидерах, отрыв {0}, до конца {1}. Каждое очко на счету."
                              : "До первого места {0}, до конца {1}. Титул ещё можно отобрать.";
        case Stake::Promotion:
            if (read.viaPlayoff)
                return read.ahead
                           ? "Ты в зоне стыков за повышение, отрыв {0}, до конца {1}. Отдавать "
                             "нельзя."
                           : "До места в стыках за повышение {0}, до конца {1}. Повышение ещё "
                             "возможно.";
            return read.ahead ? "Ты в зоне повышения, отрыв {0}, до конца {1}. Отдавать нельзя."
                              : "До зоны повышения {0}, до конца {1}. Повышение ещё возможно.";
        case Stake::Survival:
            return read.ahead
                       ? "Над зоной вылета {0}, до конца {1}. Оступишься — окажешься в ней."
                       : "До спасения {0}, до конца {1}. Такие матчи решают, где клуб сыграет "
                         "следующий сезон.";
        default:
            return "";
    }
}

std::string Why(const Read& read) {
    if (!read.Exists()) return {};
    return L::F(WhyText(read), Plural::Points(read.gap), Plural::Matches(read.left));
}

std::string After(const Read& read, bool won, bool lost) {
    static constexpr const char* kTexts[][3] = {
        {"", "", ""},
        {"Три очка в гонке за титул.", "Тяжёлое поражение в гонке за титул.",
         "Ничья в гонке за титул — очко, но не шаг вперёд."},
        {"Три очка в борьбе за повышение.", "Поражение в борьбе за повышение — соперники не ждут.",
         "Ничья в борьбе за повышение."},
        {"Три очка в борьбе за выживание.",
         "Поражение в борьбе за выживание — дальше будет тяжелее.",
         "Ничья в борьбе за выживание: очко тоже может спасти."},
    };
    // What a lost point has cost on the last day, the other grounds decide.
    if (!read.Exists() || (read.left == 1 && !won)) return {};
    return L::T(kTexts[static_cast<int>(read.stake)][won ? 0 : lost ? 1 : 2]);
}

}  // namespace SeasonStakes
