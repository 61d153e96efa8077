// Starts everything that the game stands on, in one fixed order, and keeps it alive.
#pragma once

#include <memory>

#include "Core/GameAudio.h"
#include "Core/GameClock.h"
#include "Save/SaveService.h"

class GameBootstrap {
public:
    GameBootstrap();

    void Frame(double seconds);
    bool IsSaving() const { return saves->ProgressNow() == SaveService::Progress::OnItsWay; }
    // The page is hidden or about to vanish: everything is handed to the storage now.
    void Paused();
    void Resumed();

private:
    GameClock clock;
    GameAudio audio;
    std::unique_ptr<SaveService> saves;
};
