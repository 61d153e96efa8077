// A player who taps whatever his pages let him tap, while his career goes on. It finds what a
// program that calls the rules can't: a button that does nothing, a page that is out of date, a hub
// that says something else than what happens then. All that `PageTruths` and `AlwaysTrue` list is
// asked after each tap.
//
//     TappingPlayer player(content, CopyOf(saved), seed);
//     player.Tap(300);
//     for (const Complaint& one : player.Complaints()) …
#pragma once

#include <array>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "Dev/Taps/HubWord.h"
#include "Platform/Headless/HeadlessHost.h"
#include "Platform/Random.h"
#include "Players/ComplaintBook.h"
#include "Records/SaveData.h"
#include "Save/SaveService.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Shell/LiveCareer.h"

class TappingPlayer {
public:
    TappingPlayer(const Content& content, std::unique_ptr<SaveData> saved, int seed);
    ~TappingPlayer();

    void Tap(int taps);  // fewer when nothing can be tapped any more
    const std::vector<Complaint>& Complaints() const { return book.All(); }

private:
    // Most of his matches are over at once.
    class Live : public LiveCareer {
    public:
        explicit Live(TappingPlayer& player);
        void Play(std::shared_ptr<const MatchSetup> setup,
                  std::function<void(const MatchResult&)> finished) override;
        void Tick(float seconds) override;
        bool IsOnPitch() const { return static_cast<bool>(match); }

    private:
        TappingPlayer& player;
        std::function<void()> match;
    };
    // What a tap may change.
    struct Facts {
        int64_t money = 0;
        int xp = 0, day = 0, week = 0;
        std::array<int, 3> games{};  // that are over, in the midweek or with his country
        bool IsSameStop(const Facts& as) const { return week == as.week && games == as.games; }
    };
    struct View {
        int scrolls = 0;
        uint32_t toast = 0;
        std::string text, looks, records;
        bool operator==(const View&) const = default;
    };

    Career& Open() { return *screen.career; }
    Element& Seen();  // the page that he looks at
    bool IsAtMatch() const;
    std::string Where() const;
    Facts FactsNow();
    View ViewNow();

    bool TapOnce();
    Element* Choose(Element& page);
    void Touch(Element& element);
    void DoSomethingElse();
    void PassTime();
    void LetDaysPass();

    void Look();
    void LookWhetherItIsOutOfDate();
    void LookWhetherItDidAnything(const std::string& deed, const View& before);
    void LookAtMoney(const std::string& deed, const Facts& before, const std::string& read);
    void LookAtWeek(const Facts& before);
    void Expect(bool holds, std::string_view what, const std::string& detail = {});

    Random dice;
    HeadlessHost& host = HeadlessHost::Instance();
    std::unique_ptr<SaveData> data;
    SaveService saves;
    CareerScreen screen;
    Live live{*this};
    ComplaintBook book;
    HubWord word;
    bool played = false;  // since his last tap
    int xpOfMatches = 0;  // this week
};
