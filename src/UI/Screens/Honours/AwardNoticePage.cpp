#include "UI/Screens/Honours/AwardNoticePage.h"

#include "Context/GameCalendar.h"
#include "Context/LeagueIds.h"
#include "Context/SeasonDate.h"
#include "Core/L.h"
#include "Flow/Due.h"
#include "Flow/National/Tournaments.h"
#include "Flow/SeasonEnd/GoldenBall.h"
#include "Platform/Lists.h"
#include "Season/NationsService.h"
#include "UI/Kit/ClubLook.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/Honours/AwardRace.h"
#include "UI/Screens/Honours/CeremonyStage.h"

using namespace Parts;

namespace {

using Award = SeasonReport::Award;

// ---- A national tournament ----

Award Prize(const AwardCandidate& winner, const std::string& tournament, TrophyKind trophy) {
    return {.title = L::T(trophy == TrophyKind::GoldenBoot ? "Лучший бомбардир турнира"
                                                           : "Лучший игрок турнира"),
            .subtitle = tournament + "\n" + winner.name + "\n" +
                        L::F("Голы: {0} · передачи: {1} · рейтинг: {2}", winner.goals,
                             winner.assists, L::Num(winner.rating, "0.00")),
            .personal = true,
            .trophy = trophy};
}

std::vector<Award> PrizesOf(const NationalTournamentRecord& record) {
    const std::string tournament = NationsService::TitleOf(record);
    std::vector<Award> prizes;
    if (record.bestPlayer && record.bestPlayer->isPlayer)
        prizes.push_back(Prize(*record.bestPlayer, tournament, TrophyKind::Player));
    if (record.topScorer && record.topScorer->isPlayer)
        prizes.push_back(Prize(*record.topScorer, tournament, TrophyKind::GoldenBoot));
    return prizes;
}

// ---- The golden ball ----

Award GoldenBall(const SeasonRecord& season) {
    const AwardCandidate* hero =
        FirstOf(season.ballonDorTop, [](const AwardCandidate& one) { return one.isPlayer; });
    const Date day = GameCalendar::FromDay(season.ballonDorCeremonyDay);
    return {.title = L::T("Золотой мяч"),
            .subtitle = (hero ? hero->name + "\n" : "") + L::T("Лучший футболист мира за сезон") +
                        " " + SeasonService::SeasonLabel(season.season) + "\n" +
                        SeasonDate::Of(day).DayMonth(),
            .personal = true,
            .trophy = TrophyKind::GoldenBall,
            .xp = season.awardXpRecorded ? season.ballonDorXp : 0,
            .raceTitle = L::T("ЛУЧШИЕ ИГРОКИ МИРА"),
            .race = season.ballonDorTop};
}

}  // namespace

void AwardNoticePage::Fill(Element& page) {
    Career& career = OpenCareer();
    std::vector<Award> awards;
    ClubIdentity winner;
    if (const NationalTournamentRecord* record = GameFlow::PendingNationalAward(career)) {
        awards = PrizesOf(*record);
        winner = career.World().ClubCrest(career.state.countryId);
    } else if (const SeasonRecord* season = GameFlow::PendingBallonDor(career)) {
        awards = {GoldenBall(*season)};
        winner = ClubLook::ResolveClubIdentity(career.World(), season->clubId);
    }
    if (shown >= awards.size()) return;  // it is his already
    const std::string count = L::F("НАГРАДА · {0} ИЗ {1}", shown + 1, awards.size());
    Element& body = CeremonyStage(page, awards[shown], {.count = count, .winner = winner});
    AddPodium(body, Screen(), awards[shown]);
    const bool last = shown + 1 == awards.size();
    Element& ticket = Ticket(page);
    ticket.name = "award-" + std::to_string(shown);  // a quick thumb must not skip the next one
    if (!last) CardAside(ticket, L::T("Пропустить вручение"), [this] { GoOn(); });
    Move(ticket, last ? L::T("Продолжить") : L::T("Следующая награда"), [this, last] {
        if (last) return GoOn();
        ++shown;
        Refill();
    }).name = "award-next";
}

void AwardNoticePage::GoOn() {
    Career& career = OpenCareer();
    const bool national = GameFlow::PendingNationalAward(career);
    Close();
    national ? GameFlow::CloseNationalAward(career) : GameFlow::CloseBallonDorCeremony(career);
}
