// What stages and ties of cups are called.
#include <algorithm>

#include "Core/L.h"
#include "Season/CupService.h"

namespace CupService {

std::string StageName(const CupState* cup) {
    if (!cup) return {};
    if (cup->inLeaguePhase && cup->leaguePhase)
        return L::F("этап лиги, тур {0} из {1}",
                    std::min(cup->leaguePhase->round + 1, cup->leaguePhaseMatchdays),
                    cup->leaguePhaseMatchdays);
    if (cup->inGroupStage && !cup->groups.empty()) {
        const int matchdays = GroupMatchdays(cup);
        return L::F("групповой этап, тур {0} из {1}", std::min(cup->groups[0].round + 1, matchdays),
                    matchdays);
    }
    if (cup->inQualifyingRound)
        return L::T(cup->countryId.empty() ? "квалификация" : "предварительный раунд");
    if (cup->inPlayoffRound) return L::T("стыковые матчи");
    return RoundName(cup->clubIds.size(), cup->round);
}

std::string RoundName(size_t clubs, int round) {
    switch (clubs) {
        case 2:
            return L::T("финал");
        case 4:
            return L::T("полуфинал");
        case 8:
            return L::T("четвертьфинал");
        case 16:
            return L::T("1/8 финала");
        case 32:
            return L::T("1/16 финала");
        case 64:
            return L::T("1/32 финала");
        default:
            return L::F("раунд {0}", round + 1);
    }
}

std::string LegLabel(const CupTie* tie) {
    if (!tie || !tie->twoLegs) return {};
    return L::T(tie->leg == 0 ? "1-й матч" : "ответный");
}

// The club's own figure first.
static Goals SeenFrom(const CupTie& tie, std::string_view clubId, Goals goals) {
    return clubId.empty() || tie.homeId == clubId ? goals : Goals{goals.away, goals.home};
}

std::string PenaltiesText(const CupTie& tie, std::string_view clubId) {
    if (!tie.HasPenaltyScore()) return L::T("пенальти");
    const Goals score = SeenFrom(tie, clubId, {tie.homePenalties, tie.awayPenalties});
    return L::F("пенальти {0}:{1}", score.home, score.away);
}

static bool OnPenalties(const CupTie& tie) {
    return tie.homeShootoutGoal || tie.awayShootoutGoal;
}

std::string DecidedText(const CupTie* tie, std::string_view sideId) {
    if (!tie || !tie->played) return {};
    if (OnPenalties(*tie)) {
        if (!tie->HasPenaltyScore()) return L::T("пен.");
        const Goals score = SeenFrom(*tie, sideId, {tie->homePenalties, tie->awayPenalties});
        return L::F("пен. {0}:{1}", score.home, score.away);
    }
    return tie->extraTime ? L::T("д.в.") : "";
}

std::string DecidedSuffix(const CupTie* tie, std::string_view sideId) {
    const std::string decided = DecidedText(tie, sideId);
    return decided.empty() ? "" : ", " + decided;
}

std::string LegSummary(const CupTie* tie, std::string_view clubId, bool final) {
    if (!tie) return {};
    if (!tie->played) return tie->twoLegs ? " · " + L::T("1-й матч") : "";
    const std::string fate = L::T(tie->WinnerId() == clubId ? "проходим" : "вылет");
    if (!tie->twoLegs) {
        if (OnPenalties(*tie))  // from a final nobody goes on
            return " · " + PenaltiesText(*tie, clubId) + (final ? "" : " — " + fate);
        return tie->extraTime ? " · " + L::T("после дополнительного времени") : "";
    }
    const Goals sum = SeenFrom(*tie, clubId, Aggregate(*tie));
    if (OnPenalties(*tie))
        return " · " + L::F("ответный, по сумме {0}:{1}, {2} — {3}", sum.home, sum.away,
                            PenaltiesText(*tie, clubId), fate);
    if (tie->extraTime)
        return " · " +
               L::F("ответный, после дополнительного времени, сумма {0}:{1}", sum.home, sum.away);
    return " · " + L::F("ответный, сумма {0}:{1}", sum.home, sum.away);
}

}  // namespace CupService
