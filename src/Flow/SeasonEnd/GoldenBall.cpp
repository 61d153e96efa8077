#include "Flow/SeasonEnd/GoldenBall.h"

#include "Flow/Career.h"
#include "Flow/Due.h"
#include "Hero/XpLedger.h"
#include "Honours/AwardCalendar.h"
#include "Press/HeroPostService.h"
#include "Press/HeroPostTexts.h"

namespace GameFlow {

void CloseBallonDorCeremony(Career& career) {
    SeasonRecord* season = PendingBallonDor(career);
    if (!season) return;
    const int xp = AwardCalendar::CompleteCeremony(*season);
    HeroPostService::Offer(
        career.data, {.kind = HeroPostKind::Award, .refId = std::string(HeroPostTexts::BallonDor)});
    career.hero.xp += xp;
    XpLedger::Note("награда", xp);
    career.Save();
    ShowCareer(career);
}

}  // namespace GameFlow
