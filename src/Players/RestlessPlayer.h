// A player who does whatever his pages let him do, at any moment, and to whom anything happens:
// hurt, banned, lent, called up. It finds rules that are right only in the order that their authors
// had in mind. What he does is the table of `AnyDeeds`; after each step all that `AlwaysTrue` lists
// is asked. Whoever ends a career lives on as his heir.
//
//     RestlessPlayer player(content, seed);
//     player.Live(8);
//     for (const Complaint& one : player.Complaints()) …
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "Platform/Random.h"
#include "Players/CareerPlayer.h"
#include "Players/ComplaintBook.h"

class RestlessPlayer : public CareerPlayer {
public:
    // Everything about him follows from the seed: his country, position and origin, too.
    RestlessPlayer(const Content& content, int seed);
    void Live(int seasons);

    const std::vector<Complaint>& Complaints() const { return book.All(); }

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
    void ChangeBonus(int place, TalkItem item);
    void OpenAgain();

    void LookAtCalendar();
    void Expect(bool holds, std::string_view what, const std::string& detail = {});

    Random dice;
    ComplaintBook book;
    int lastMatchDay = 0, lastDay = 0;
    bool onPitch = false;
};
