// A program that lives a career in a player's place: for tests, measurements and the terminal. It
// can be told to do a part of it otherwise: to play a match, to answer, or what to do at the hub.
//
//     CareerPlayer player(content, WaysToPlay().front(), {.seed = 7});
//     player.LiveSeasons(20);
#pragma once

#include <functional>
#include <memory>
#include <span>
#include <string>
#include <string_view>

#include "Match/MatchSimulator.h"
#include "Players/Bargainer.h"
#include "Players/CareerRunner.h"
#include "Players/LifePlayer.h"

// What kind of player he is. Whoever asks the player something new adds to the table.
struct WayToPlay {
    std::string_view name;
    ChoicePolicy match = ChoicePolicy::Balanced;
    enum class Answers { Best, Random, Kind, Bold, Greedy };
    Answers answers = Answers::Random;  // to events and interviews
    bool spendsXp = true, restsWhenTired = true;
    bool answersClubs = true;     // that follow him; and lets an agent work for him
    bool knowsWhenToStop = true;  // once he is old and on the bench
    Living living = Living::Ignores;
    Bargaining bargaining = Bargaining::Fair;
    bool hiresMarketer = true;  // when he gives the best answers, and once brands know him
    // Some has a trainer, the cheapest skills and whatever is free. All has the best skills, and
    // attacks.
    enum class Effort { None, Some, All } effort = Effort::None;
};
std::span<const WayToPlay> WaysToPlay();
const WayToPlay* FindWay(std::string_view name);  // or none

struct HeirStart;

class CareerPlayer : public CareerRunner {
public:
    struct Start {
        int seed = 1;
        std::string countryId = "eng", positionId = "st", originId;  // no origin: the first
        int offer = -1;                // -1: the last, the strongest club
        std::string challengeId = {};  // it decides on origin and position
        const HeirStart* heir = nullptr;
    };
    CareerPlayer(const Content& content, const WayToPlay& way, const Start& start);
    // Goes on with a career that exists.
    CareerPlayer(const Content& content, const WayToPlay& way, std::unique_ptr<SaveData> saved,
                 int seed);

    Career& Open() override { return *career; }
    void LiveSeasons(int seasons);  // or until his career is over and told
    void Reopen();                  // saves the career and opens it again
    std::function<void(Career&)> onWeek = {};

    void WeekPassed() override;

protected:
    void BeginAnew(const Start& start);  // another career, in place of this one
    void AtHub() override;
    void Answer(Due due) override;
    MatchResult PlayMatch(const MatchSetup& setup) override;

    const Content& content;

private:
    void Begin(const Start& start);
    void AnswerOffers();
    void AnswerClubs();
    void HireMarketer();
    void AskOwnClub();
    void AnswerSponsor();
    void AnswerChallenge();
    double WorthOf(const std::string& clubId, int64_t wage);
    void ChooseLateGoal();
    double WorthForGoals(const std::string& clubId);
    int Pick(const std::vector<EventOption>& options);

    const WayToPlay& way;
    Random random;
    std::unique_ptr<SaveData> data;
    std::unique_ptr<Career> career;
};
