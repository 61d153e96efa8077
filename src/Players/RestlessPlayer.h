// A player who does whatever his pages let him do, at any moment, and to whom anything happens:
// hurt, banned, lent, called up. It finds rules that are right only in the order that their authors
// had in mind. What he does is the table of `AnyDeeds`; after each step all that `AlwaysTrue` lists
// is asked. Whoever ends a career lives on as his heir.
//
//     RestlessPlayer player(content, seed);
//     player.Live(8);
//     for (const RestlessPlayer::Complaint& one : player.Complaints()) …
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "Platform/Random.h"
#include "Players/AlwaysTrue.h"
#include "Players/CareerPlayer.h"

class RestlessPlayer : public CareerPlayer {
public:
    // Everything about him follows from the seed: his country, position and origin, too.
    RestlessPlayer(const Content& content, int seed);
    void Live(int seasons);

    struct Complaint {
        std::string what, detail;  // what isn't true, and of whom
        std::string moment;        // when, and what he had done last
    };
    // Each fault once, however often it was met.
    const std::vector<Complaint>& Complaints() const { return complaints; }

    void WeekPassed() override;
    void Play(std::shared_ptr<const MatchSetup> setup,
              std::function<void(const MatchResult&)> finished) override;

protected:
    void Step() override;
    void AtHub() override;
    void Answer(Due due) override;
    MatchResult PlayMatch(const MatchSetup& setup) override;

private:
    void GoOnAsHeir();
    void DoAnything();
    bool Refuse(Due due);
    void AnswerOffers();
    void LookAtContract(const ContractOffer& agreed);
    void Bargain();
    void OpenAgain();
    void Did(std::string_view deed);

    void Look();  // at all that must always be true
    void LookAtCalendar();
    void Expect(bool holds, std::string_view what, const std::string& detail = {});
    std::string Moment();

    Random dice;
    std::vector<Complaint> complaints;
    std::vector<std::string> lately;  // his last deeds
    CareerMemory memory;
    int lastMatchDay = 0, lastDay = 0;
    bool onPitch = false;
};
