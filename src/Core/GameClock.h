// Calls what runs all the time, on every frame.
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
    // Whoever leaves during a frame is not called any more in it, whoever comes is from the next.
    void Tick(float deltaTime);

private:
    std::vector<ITickable*> tickables;
};
