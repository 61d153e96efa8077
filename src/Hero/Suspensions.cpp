// Cards become bans, and bans are served.
#include <algorithm>

#include "Core/L.h"
#include "Core/Plural.h"
#include "Data/BalanceConfig.h"
#include "Data/DisciplineRules.h"
#include "Hero/CareerProgression.h"
#include "Match/MatchResult.h"
#include "Platform/Text.h"
#include "Records/Hero.h"

namespace CareerProgression {

// ---- The counters of a competition ----

static int PlayerState::*OwnBan(MatchCompetition competition) {
    switch (competition) {
        case MatchCompetition::DomesticCup:
            return &PlayerState::cupSuspension;
        case MatchCompetition::Continental:
            return &PlayerState::continentalSuspension;
        case MatchCompetition::National:
            return &PlayerState::nationalSuspension;
        case MatchCompetition::LeagueCup:
            return &PlayerState::leagueCupSuspension;
        default:
            return &PlayerState::suspensionMatches;
    }
}

static bool SharesDomesticBan(MatchCompetition competition) {
    return competition == MatchCompetition::League ||
           competition == MatchCompetition::DomesticCup ||
           competition == MatchCompetition::LeagueCup;
}
static bool IsSuperCup(MatchCompetition competition) {
    return competition == MatchCompetition::SuperCup ||
           competition == MatchCompetition::ContinentalSuperCup;
}

std::string CompetitionName(MatchCompetition competition, bool inEurope) {
    switch (competition) {
        case MatchCompetition::DomesticCup:
            return L::T("в кубке страны");
        case MatchCompetition::Continental:
            return L::T(inEurope ? "в еврокубке" : "в кубке континента");
        case MatchCompetition::National:
            return L::T("в сборной");
        case MatchCompetition::LeagueCup:
            return L::T("в Кубке лиги");
        case MatchCompetition::SuperCup:
        case MatchCompetition::ContinentalSuperCup:
            return L::T("в суперкубке");
        case MatchCompetition::League:
            break;
    }
    return L::T("в чемпионате");
}
static std::string DomesticName() {
    return L::T("в чемпионате и кубке страны");
}

// ---- What is told ----

static std::string SentOff(const MatchResult& result, int matches, const std::string& where) {
    const bool straight = result.sendOff == CardKind::StraightRed;
    if (where.empty())
        return L::F(straight ? "Красная карточка: пропустишь {0}."
                             : "Удаление за две жёлтые: пропустишь {0}.",
                    Plural::Matches(matches));
    return L::F(straight ? "Красная карточка: пропустишь {0} — {1}."
                         : "Удаление за две жёлтые: пропустишь {0} — {1}.",
                Plural::Matches(matches), where);
}

static std::string Yellows(int count) {
    return Plural::Of(count, "жёлтая", "жёлтых", "жёлтых");
}
static std::string CupYellows(const std::string& where, int count) {
    return L::F("{1} {0} — пропуск следующего матча там же.", where, Yellows(count));
}

// ---- The league and the country's cups ----

static std::string CountryCupYellows(PlayerState& player, int yellows, MatchCompetition competition,
                                     const DisciplineRules& rules) {
    int& count = competition == MatchCompetition::LeagueCup ? player.leagueCupYellowCards
                                                            : player.cupYellowCards;
    const int before = count;
    count += yellows;
    const int bans = rules.CupBans(count) - rules.CupBans(before);
    if (bans < 1) return {};
    player.*OwnBan(competition) += bans;
    return CupYellows(CompetitionName(competition), count);
}

static std::string SeasonYellows(PlayerState& player, int yellows, const BalanceConfig& config,
                                 const DisciplineRules& rules, int leagueMatchesPlayed) {
    const int before = player.seasonYellowCards;
    player.seasonYellowCards += yellows;
    const int bans = rules.LeagueBans(before, player.seasonYellowCards, leagueMatchesPlayed,
                                      config.yellowCardsForBan);
    if (bans < 1) return {};
    (rules.combined ? player.domesticSuspension : player.suspensionMatches) += bans;
    if (bans == 1) return L::F("{0} за сезон — пропуск матча.", Yellows(player.seasonYellowCards));
    return L::F("{0} за сезон — пропустишь {1}.", Yellows(player.seasonYellowCards),
                Plural::Matches(bans));
}

static int DomesticRedBan(const MatchResult& result, const BalanceConfig& config,
                          const DisciplineRules& rules) {
    return result.sendOff == CardKind::StraightRed
               ? rules.StraightRedBan(result.redForDenial, config.straightRedBanMatches)
               : config.secondYellowBanMatches;
}

static std::vector<std::string> ByCountry(PlayerState& player, const MatchResult& result,
                                          const BalanceConfig& config, MatchCompetition competition,
                                          const DisciplineRules& rules, int leagueMatchesPlayed) {
    const bool league = competition == MatchCompetition::League;
    std::vector<std::string> news;
    if (result.SentOff()) {
        const int ban = DomesticRedBan(result, config, rules);
        const bool shared = rules.domesticReds || rules.combined;
        (shared ? player.domesticSuspension : player.*OwnBan(competition)) += ban;
        news.push_back(SentOff(result, ban,
                               shared   ? DomesticName()
                               : league ? ""
                                        : CompetitionName(competition)));
        if (!league) return news;
    } else if (!league && !rules.combined) {
        return {CountryCupYellows(player, result.yellowCards, competition, rules)};
    }
    news.push_back(SeasonYellows(player, result.yellowCards, config, rules, leagueMatchesPlayed));
    return news;
}

// ---- The continent and the national team ----

static int YellowBans(MatchCompetition competition, int yellows) {
    if (competition == MatchCompetition::National) return yellows / 2;
    return yellows < 4 ? 0 : (yellows - 4) / 2 + 1;
}

static int CupRedBan(const MatchResult& result, const BalanceConfig& config) {
    if (result.sendOff == CardKind::SecondYellow) return config.secondYellowBanMatches;
    return result.redForDenial ? DisciplineRules::DenialBan : DisciplineRules::UefaSeriousFoulBan;
}

static std::string ByCupRules(PlayerState& player, const MatchResult& result,
                              const BalanceConfig& config, MatchCompetition competition,
                              bool inEurope) {
    const std::string where = CompetitionName(competition, inEurope);
    int& ban = player.*OwnBan(competition);
    if (result.SentOff()) {
        const int matches = CupRedBan(result, config);
        ban += matches;
        return SentOff(result, matches, where);
    }
    const bool continental = competition == MatchCompetition::Continental;
    int& count = continental ? player.continentalYellowCards : player.nationalYellowCards;
    const int before = count;
    count += result.yellowCards;
    const int bans = YellowBans(competition, count) - YellowBans(competition, before);
    if (bans < 1) return {};
    ban += bans;
    if (continental) player.continentalYellowBan += bans;
    return CupYellows(where, count);
}

// A super cup has no other match to miss: a red card counts elsewhere.
static std::string InSuperCup(PlayerState& player, const MatchResult& result,
                              const BalanceConfig& config, MatchCompetition competition,
                              const DisciplineRules& rules, bool inEurope) {
    if (!result.SentOff()) return {};
    if (competition == MatchCompetition::ContinentalSuperCup) {
        const int matches = CupRedBan(result, config);
        player.continentalSuspension += matches;
        return SentOff(result, matches, CompetitionName(MatchCompetition::Continental, inEurope));
    }
    const int matches = DomesticRedBan(result, config, rules);
    const bool shared = rules.domesticReds || rules.combined;
    (shared ? player.domesticSuspension : player.suspensionMatches) += matches;
    return SentOff(result, matches,
                   shared ? DomesticName() : CompetitionName(MatchCompetition::League));
}

static std::vector<std::string> Punish(PlayerState& player, const MatchResult& result,
                                       const BalanceConfig& config, MatchCompetition competition,
                                       const DisciplineRules& rules, int leagueMatchesPlayed,
                                       bool inEurope) {
    if (IsSuperCup(competition))
        return {InSuperCup(player, result, config, competition, rules, inEurope)};
    if (competition == MatchCompetition::Continental || competition == MatchCompetition::National)
        return {ByCupRules(player, result, config, competition, inEurope)};
    return ByCountry(player, result, config, competition, rules, leagueMatchesPlayed);
}

ReportLines ApplyDiscipline(PlayerState& player, const MatchResult& result,
                            const BalanceConfig& config, MatchCompetition competition,
                            const DisciplineRules& rules, int leagueMatchesPlayed, bool inEurope) {
    if (result.yellowCards < 1 && !result.SentOff()) return {};
    ReportLines news;
    for (const std::string& line :
         Punish(player, result, config, competition, rules, leagueMatchesPlayed, inEurope))
        Tell(news, LineKind::Match, line, LineTone::Bad);
    return news;
}

// ---- Before a match ----

static int BanOfNextYellow(const PlayerState& player, const BalanceConfig& config,
                           MatchCompetition competition, const DisciplineRules& rules,
                           int leagueMatchesPlayed) {
    using enum MatchCompetition;
    const auto next = [](int yellows, auto bans) { return bans(yellows + 1) - bans(yellows); };
    if (IsSuperCup(competition)) return 0;
    if (competition == Continental || competition == National)
        return next(
            competition == Continental ? player.continentalYellowCards : player.nationalYellowCards,
            [&](int yellows) { return YellowBans(competition, yellows); });
    if (competition == League || rules.combined)
        return rules.LeagueBans(player.seasonYellowCards, player.seasonYellowCards + 1,
                                leagueMatchesPlayed, config.yellowCardsForBan);
    return next(competition == LeagueCup ? player.leagueCupYellowCards : player.cupYellowCards,
                [&](int yellows) { return rules.CupBans(yellows); });
}

std::string YellowWarning(const PlayerState& player, const BalanceConfig& config,
                          MatchCompetition competition, const DisciplineRules& rules,
                          int leagueMatchesPlayed, bool inEurope) {
    const int ban = BanOfNextYellow(player, config, competition, rules, leagueMatchesPlayed);
    if (ban < 1) return {};
    const bool shared = rules.combined && SharesDomesticBan(competition);
    return L::F("Ещё одна жёлтая {0} — и пропустишь {1}.",
                shared ? DomesticName() : CompetitionName(competition, inEurope),
                Plural::Matches(ban));
}

// ---- Serving ----

int SuspensionFor(const PlayerState& player, MatchCompetition competition) {
    if (IsSuperCup(competition)) return 0;
    const int shared = SharesDomesticBan(competition) ? player.domesticSuspension : 0;
    return player.*OwnBan(competition) + shared;
}

void ServeSuspension(PlayerState& player, MatchCompetition competition, int matches) {
    for (; matches > 0 && SuspensionFor(player, competition) > 0; --matches) {
        const bool shared = SharesDomesticBan(competition) && player.domesticSuspension > 0;
        --(shared ? player.domesticSuspension : player.*OwnBan(competition));
        player.continentalYellowBan =
            std::min(player.continentalYellowBan, player.continentalSuspension);
    }
}

void WipeContinentalYellows(PlayerState& player) {
    player.continentalYellowCards = 0;
}

void ExpireContinentalYellows(PlayerState& player) {
    player.continentalSuspension -=
        std::min(player.continentalYellowBan, player.continentalSuspension);
    player.continentalYellowCards = player.continentalYellowBan = 0;
}

std::string SuspensionSummary(const PlayerState& player, bool inEurope) {
    std::string summary;
    const auto add = [&](const std::string& where, int matches) {
        if (matches > 0) Text::AddPart(summary, where + " — " + Plural::Matches(matches), " · ");
    };
    add(DomesticName(), player.domesticSuspension);
    for (MatchCompetition competition :
         {MatchCompetition::League, MatchCompetition::DomesticCup, MatchCompetition::LeagueCup,
          MatchCompetition::Continental, MatchCompetition::National})
        add(CompetitionName(competition, inEurope), player.*OwnBan(competition));
    return summary;
}

}  // namespace CareerProgression
