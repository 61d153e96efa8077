#include "Core/GameClock.h"

#include "Platform/Lists.h"

void GameClock::Subscribe(ITickable* tickable) {
    if (tickable && !Contains(tickables, tickable)) tickables.push_back(tickable);
}

void GameClock::Unsubscribe(ITickable* tickable) {
    std::erase(tickables, tickable);
}

void GameClock::Tick(float deltaTime) {
    const std::vector<ITickable*> now = tickables;
    for (ITickable* one : now)
        if (Contains(tickables, one)) one->Tick(deltaTime);
}
