// Every situation that is written can come: each in a career that has what it asks for.
#include <algorithm>

#include "Context/GameCalendar.h"
#include "Data/Content.h"
#include "Flow/ShippedContent.h"
#include "Hero/Closeness.h"
#include "Hero/HeroFixture.h"
#include "Life/EventService.h"
#include "Life/RelationsService.h"
#include "Life/Things.h"
#include "Match/Injuries.h"
#include "Platform/Lists.h"

namespace {

struct SituationsTest : HeroTest {
    SituationsTest() {
        career.clubArrivalDay = 1;
        career.coach.name = "Leo Rast";
    }

    SeasonRecord& PastSeason(const std::string& clubId) {
        SeasonRecord& past = career.history.emplace_back();
        past.season = career.season - 1;
        past.clubId = clubId;
        return past;
    }

    void HaveChild(int season) {
        RelationsService::AddFace(player.relations, RelationRole::Child, "Ida", season);
        player.relations.home = std::max(player.relations.home, 0.5f);
    }

    void Give(EventNeed need) {
        switch (need) {
            case EventNeed::Injured:
            case EventNeed::Recovering:
                player.injuryWeeksLeft = 2;
                break;
            case EventNeed::Bench:
                career.benchWeeksInRow = 2;
                break;
            case EventNeed::Child:
                HaveChild(1);
                break;
            case EventNeed::AskingChild:
                HaveChild(-3);
                break;
            case EventNeed::FormerClub:
                PastSeason("eng_b1");
                break;
            case EventNeed::FormerClubOpponent:
            case EventNeed::ScoredVsFormerClub:
                PastSeason(situation.opponentId = situation.lastMatchOpponentId = "eng_b1");
                situation.lastMatchGoals = 1;
                break;
            case EventNeed::RecentMove:
            case EventNeed::NewCoach:
                career.lifeStoryMoveDay = GameCalendar::TodayOf(&career);
                break;
            case EventNeed::TopFlight:
                career.leagueId = "league_eng_top";
                break;
            case EventNeed::Trophy:
                PastSeason(career.clubId).champion = true;
                break;
            case EventNeed::Agent:
                career.agent.emplace();
                break;
            case EventNeed::Followers:
                player.social.followers = 1'000'000;
                break;
            case EventNeed::RecentPost:
                player.social.posts.emplace_back().week = career.weeksLived;
                break;
            case EventNeed::ClubInterest:
                situation.interestedClub = "Norfield";
                break;
            case EventNeed::RecordNear:
                situation.goalsToLeagueRecord = 2;
                break;
            case EventNeed::ScoredLastMatch:
                situation.lastMatchGoals = 1;
                break;
            case EventNeed::NewOwner:
                situation.clubNewOwner = true;
                break;
            case EventNeed::Relegated:
                PastSeason(career.clubId).relegated = true;
                break;
            case EventNeed::None:
            case EventNeed::Summer:
            case EventNeed::TransferWindow:
            case EventNeed::UnknownCoach:
            case EventNeed::Lodger:
                break;
        }
    }

    void GiveFamily(const EventDef& event) {
        RelationsState& relations = player.relations;
        relations.parents = (event.minParents + event.maxParents) / 2;
        if (event.requiresStage > StageGate::None) {
            RelationsService::StartDating(relations, "Mia", 1 - event.minTogether);
            if (event.requiresStage == StageGate::Married) RelationsService::Marry(relations);
        }
        if (event.minHome > 0 || event.maxHome < 1 || RelationsService::Has(relations.home))
            relations.home = (event.minHome + event.maxHome) / 2;
        if (event.requiresParentsLost) relations.parentsFrozenUntilDay = 0;
        if (event.requiresHomeLost) relations.homeFrozenUntilDay = 0;
        const bool another = event.need == EventNeed::AskingChild;
        for (int child = another; child < event.children; ++child)
            HaveChild(-3);
    }

    void EmployWhomHeFollows(const std::string& id) {
        const auto& pool = ShippedContent().lifestyle;
        const LifestyleItemDef* next = LifestyleService::Find(pool, id);
        for (const LifestyleItemDef& item : pool)
            if (next && next->step > 1 && item.branch == next->branch &&
                item.step == next->step - 1)
                player.ownedLifestyle.push_back({item.id});
    }

    void GiveAll(const EventDef& event) {
        career.season = event.minSeason;
        player.reputation = std::max(event.minReputation, event.maxReputation);
        if (event.maxReputation == 0) player.reputation = std::max(300, event.minReputation);
        if (event.minAge > 0) player.ageYears = event.minAge;
        if (event.maxAge > 0) player.ageYears = event.maxAge;
        if (!event.originIds.empty()) player.originId = event.originIds.front();
        career.eventFlags.push_back(event.requiresFlag);
        national.calledUp = national.pendingMatch = event.requiresNationalCall;
        player.totals.matches = 100;
        if (event.requiresHomeClub) player.homeClubId = career.clubId;
        situation.clubInContinental = situation.playsSaturday = true;
        situation.rivalAge = 30;
        if (Contains(event.gates, EventGate::Offseason)) career.offseasonWeeksLeft = 2;
        if (Contains(event.gates, EventGate::Holiday)) career.offseasonWeeksLeft = 8;
        situation.atHome = !Contains(event.gates, EventGate::AwayMatch);
        for (const EventOption& option : event.options)
            if (!option.requiresLifestyleId.empty())
                player.ownedLifestyle.push_back({option.requiresLifestyleId});
        for (const EventOption& option : event.options)
            EmployWhomHeFollows(option.grantsLifestyleId);
        player.money = 1'000'000'000;
        GiveFamily(event);
        Give(event.need);
    }

    bool CanCome(const EventDef& event) {
        const EventContext ctx{
            player,
            career,
            national,
            ShippedContent().lifestyle,
            config,
            event.place == EventPlace::AbroadOnly,
            100'000'000,
            event.followUpOnly && event.timing == EventTiming::AfterMatch ? nullptr : &situation,
            event.place == EventPlace::ForeignTongue};
        // Summer, and the weeks when clubs sell and buy, are found in the calendar.
        for (career.week = 1; career.week <= config.seasonWeeks; ++career.week)
            if (EventService::IsEligible(event, ctx)) return true;
        return false;
    }

    EventSituation situation;
};

struct Anybody : SituationsTest {
    void TestBody() override {}
};

}  // namespace

TEST_F(SituationsTest, EachCanCome) {
    for (const EventDef& event : ShippedContent().events) {
        Anybody hero;
        hero.GiveAll(event);
        EXPECT_TRUE(hero.CanCome(event)) << event.id;
        EXPECT_TRUE(event.injury.empty() || InjuryService::Find(event.injury)) << event.id;
    }
}

TEST_F(SituationsTest, SeventyAskForNothing) {
    RelationsService::EstrangeParents(player, GameCalendar::TodayOf(&career));
    career.season = 1;
    career.offseasonWeeksLeft = 7;
    career.rival = {};
    player.reputation = 0;
    player.injuryWeeksLeft = 3;
    const EventSituation nothing;
    const EventContext ctx{player, career, national, ShippedContent().lifestyle,
                           config, false,  0,        &nothing};
    EXPECT_GE(std::count_if(ShippedContent().events.begin(), ShippedContent().events.end(),
                            [&](const EventDef& event) {
                                return !event.directedOnly && !event.followUpOnly &&
                                       EventService::IsEligible(event, ctx);
                            }),
              70);
}
