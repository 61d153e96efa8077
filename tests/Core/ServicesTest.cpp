#include <gtest/gtest.h>

#include <functional>
#include <stdexcept>

#include "Core/GameClock.h"
#include "Core/ServiceLocator.h"

TEST(ServiceLocator, AnswersOnlyWithWhatWasRegistered) {
    ServiceLocator::Clear();
    EXPECT_THROW(ServiceLocator::Get<GameClock>(), std::logic_error);
    GameClock first, second;
    ServiceLocator::Register(first);
    ServiceLocator::Register(second);
    EXPECT_EQ(&ServiceLocator::Get<GameClock>(), &second);
    ServiceLocator::Clear();
}

TEST(GameClock, WhoLeavesDuringAFrameIsNotCalledInIt) {
    struct Counter : ITickable {
        int calls = 0;
        std::function<void()> action = [] {};
        void Tick(float) override {
            ++calls;
            action();
        }
    };
    GameClock clock;
    Counter first, second, late;
    first.action = [&] {
        clock.Unsubscribe(&second);
        clock.Subscribe(&late);
    };
    clock.Subscribe(&first);
    clock.Subscribe(&first);
    clock.Subscribe(&second);
    clock.Tick(0.016f);
    EXPECT_EQ(first.calls, 1);
    EXPECT_EQ(second.calls, 0);
    EXPECT_EQ(late.calls, 0);
    clock.Tick(0.016f);
    EXPECT_EQ(late.calls, 1);
}
