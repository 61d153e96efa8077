// A career's account: all that came in, less all that went out, is what he has.
#include <gtest/gtest.h>

#include "Flow/Due.h"
#include "Flow/Money.h"
#include "Flow/ShippedContent.h"
#include "Flow/TransferNotice.h"
#include "Players/CareerPlayer.h"

namespace {

// Buys nothing for himself: what he earns, what events bring and what his people take is all.
constexpr WayToPlay kSaver{.name = "saver",
                           .answers = WayToPlay::Answers::Best,
                           .restsWhenTired = false,
                           .knowsWhenToStop = false};

// Keeps the books beside the game. Whatever is not earned has to come out of a decision.
class Bookkeeper : public CareerPlayer {
public:
    using CareerPlayer::CareerPlayer;

    void WeekPassed() override {
        Booked([&] { CareerPlayer::WeekPassed(); });  // he hires people
    }
    int64_t Expected() { return began + Earned() + Open().hero.depositsReturned + decided; }
    void Reopen() {
        earnedBefore = Earned();
        CareerPlayer::Reopen();
    }

protected:
    void Answer(Due due) override {
        const bool signs = due == Due::Offers;
        const int64_t before = decided;
        Booked([&] { CareerPlayer::Answer(due); });
        Open().hero.ownedLifestyle.clear();  // what events bring him would cost him every week
        const TransferNotice* signedNow = GameFlow::PendingTransferNotice(Open());
        const int64_t agentCut = signs && signedNow ? signedNow->agentCut : 0;
        const bool free = due == Due::Event || due == Due::Interview;
        EXPECT_TRUE(free || decided - before == -agentCut)
            << static_cast<int>(due) << " brought " << decided - before;
    }

private:
    int64_t Earned() { return earnedBefore + GameFlow::EarnedSoFar(Open()); }

    // Weeks may pass inside a decision; what is booked there counts once.
    template <class Action>
    void Booked(Action action) {
        const int64_t money = Open().hero.money, earned = Earned();
        const int64_t inner = decided;
        action();
        decided = inner + Open().hero.money - money - (Earned() - earned);
    }

    const int64_t began = Open().hero.money;
    int64_t earnedBefore = -GameFlow::EarnedSoFar(Open()), decided = 0;
};

}  // namespace

TEST(Account, AddsUpToTheLastCoinOverTwentySeasons) {
    Bookkeeper player(ShippedContent(), kSaver, {.seed = 12, .countryId = "ned"});
    int64_t richest = 0;
    for (int season = 1; season <= 20 && !player.Open().hero.retired; ++season) {
        player.LiveSeasons(1);
        ASSERT_EQ(player.Open().hero.money, player.Expected()) << "after season " << season;
        richest = std::max(richest, player.Open().hero.money);
        if (season % 5 == 0) player.Reopen();
    }
    EXPECT_GT(richest, 1'000'000);
}
