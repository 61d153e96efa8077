// The career that a player lives through the screens: it is opened from the menu, shows whatever is
// due as a page, and is left again once it is safe.
//
//     ServiceLocator::Get<LiveCareer>().Begin(slot);
#pragma once

#include <functional>
#include <memory>

#include "Core/GameClock.h"
#include "Flow/Career.h"
#include "Save/HeroDraft.h"
#include "UI/Screens/Shell/AchievementToasts.h"

class CareerScreen;
class SaveService;

class LiveCareer : public CareerView, public ITickable {
public:
    LiveCareer(CareerScreen& screen, SaveService& saves);

    void ShowMenu();
    void ShowEmptyMenu();  // all progress is deleted: there is nothing to tell of it
    // False when there is nothing that can be read: the menu stays, and the player has been told.
    bool Open(int slot);
    void Enter();  // to whatever is due in the open career
    // A new career; what is in the slot goes with the first signature.
    void Begin(int slot, Beginning beginning = {});
    void GoOnCreating();  // the hero whom he was making when the page was gone, if there is one
    // To the menu, once the career is saved, and `then` on from there. When it can't be saved, the
    // player hears it and chooses whether he leaves.
    void Leave(std::function<void()> then = {});
    void TellNotSaved(std::function<void()> then);
    bool Back();       // the back key; false when there is nothing to go back from
    void Paused();     // the page is hidden: no day passes until he says so
    void Unfocused();  // nor while he looks at something else beside it
    // A career may be known only by a copy that was not there yet.
    void FilesCame();

    void Show(Due due) override;
    void Play(std::shared_ptr<const MatchSetup> setup,
              std::function<void(const MatchResult&)> finished) override;
    void ShowOutcome(const EventOutcome& outcome) override;
    void TakeTime(std::function<void()> work) override;
    void Tick(float seconds) override;

private:
    Career& Hold(SaveData& data);
    void CloseCareer();
    void FinishLeaving();
    void GoToMenu();
    void AskToQuit();
    void ShowHub(bool isSeen);
    void AskForRating();
    void TellAchievements();
    void TellNews();

    CareerScreen& screen;
    SaveService& saves;
    AchievementToasts achievements;
    std::function<void()> next;  // follows in the next frame, when the flow is at rest
    int shownWeek = 0;           // on the hub
    bool leaving = false;
    std::function<void()> left;  // what follows in the menu
};
