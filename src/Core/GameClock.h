// Calls its subscribers on every frame.
#pragma once

#include <vector>

class ITickable {
public:
    virtual ~ITickable() = default;
    virtual void Tick(float deltaTime) = 0;
};

class GameClock {
public:
    void Subscribe(ITickable* tickable);
    void Unsubscribe(ITickable* tickable);
    // A subscriber removed during a frame isn't called any more; a new one is called from the next
    // frame on.
    void Tick(float deltaTime);

private:
    std::vector<ITickable*> tickables;
};
