// A page may go while the hero plays: whoever opens his career again finds the same match, whatever
// competition it is in.
#include <gtest/gtest.h>

#include <map>

#include "Flow/ShippedContent.h"
#include "Flow/Start/OpenCareer.h"
#include "Flow/Week/Calendar.h"
#include "Match/MatchSetup.h"
#include "Players/CareerPlayer.h"
#include "Records/SaveData.h"

namespace {

// Opens the career and waits in the match that it leads to.
struct Returned : CareerView {
    Returned(const Content& content, const SaveData& saved)
        : data(CopyOf(saved)), career{content, *data, Random(), this} {
        GameFlow::ContinueCareer(career);
        comesBack = GameFlow::ResumeMatch(career);
    }
    void Show(Due) override { shown = true; }
    void Play(std::shared_ptr<const MatchSetup> given,
              std::function<void(const MatchResult&)>) override {
        setup = std::move(given);
    }

    std::unique_ptr<SaveData> data;
    Career career;
    std::shared_ptr<const MatchSetup> setup;
    bool comesBack = false, shown = false;
};

std::string Told(const MatchSetup& setup) {
    MatchEngine match(setup);
    Random random(1);
    MatchSimulator::PlayOut(match, ChoicePolicy::Balanced, random);
    std::string told = setup.opponentName + std::to_string(setup.enterMinute) + "\n";
    for (const MatchEvent& event : match.Events)
        told += std::to_string(event.minute) + " " + event.text + "\n";
    return told + std::to_string(match.Result->rating);
}

class Leaver : public CareerPlayer {
public:
    using CareerPlayer::CareerPlayer;
    std::map<std::string, int> left;
    std::unique_ptr<SaveData> matchDay;  // fit, and with nothing else to decide

protected:
    MatchResult PlayMatch(const MatchSetup& setup) override {
        const SaveData& data = Open().data;
        const std::string kind = data.national.pendingTournamentMatch ? "finals"
                                 : data.national.pendingMatch         ? "national"
                                 : data.career.playoff.active         ? "playoff"
                                 : data.career.offseasonWeeksLeft > 0 ? "friendly"
                                 : setup.knockout                     ? "cup"
                                                                      : "league";
        if (kind == "league" && !matchDay) matchDay = CopyOf(data);
        if (++left[kind] <= 3) {
            const Returned returned(content, data);
            EXPECT_TRUE(returned.comesBack) << kind;
            EXPECT_FALSE(returned.shown) << kind;
            if (returned.setup) {
                EXPECT_EQ(Told(*returned.setup), Told(setup)) << kind;
            }
        }
        return CareerPlayer::PlayMatch(setup);
    }
};

}  // namespace

TEST(ResumedMatch, IsTheOneThatHeLeft) {
    Leaver player(ShippedContent(), *FindWay("random"), {.seed = 4});
    player.LiveSeasons(1);
    while (player.left["national"] == 0 && player.Open().state.season < 6) {
        player.Open().data.national.trust = 100;  // his country calls
        player.LiveWeek();
    }
    for (const char* kind : {"league", "cup", "friendly", "national"})
        EXPECT_GT(player.left[kind], 0) << kind;
    EXPECT_FALSE(player.Open().state.matchBegun) << "it is over";

    const std::unique_ptr<SaveData> playoff = std::move(player.matchDay);
    CareerState& state = playoff->career;
    state.matchBegun = state.playoff.active = true;
    state.playoff.opponentId = playoff->world.divisions.back().clubIds.front();
    state.pendingEventId.clear();  // nothing else waits for him
    playoff->national.pendingMatch = playoff->national.pendingTournamentMatch = false;
    playoff->player.injuryWeeksLeft = 0;
    playoff->player.energy = 1;
    const Returned once(ShippedContent(), *playoff), again(ShippedContent(), *playoff);
    ASSERT_TRUE(once.setup && again.setup);
    EXPECT_EQ(Told(*once.setup), Told(*again.setup));

    // An update has taken the match away: he is at the hub.
    state.playoff = {};
    state.matchBegun = true;
    playoff->player.injuryWeeksLeft = 3;
    EXPECT_FALSE(Returned(ShippedContent(), *playoff).comesBack);
}
