// Situations of a career: which one may come, which one comes, and what the hero's answer does.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "Data/EventDef.h"
#include "Records/Report.h"

class Random;
struct BalanceConfig;
struct CareerState;
struct LifestyleItemDef;
struct NameBankDef;
struct NationalState;
struct PlayerState;

// What is special about the match behind him or ahead.
struct EventSituation {
    std::string opponentId;      // of the coming match
    std::optional<bool> atHome;  // where that is played; none on neutral ground
    std::string interestedClub;  // the name of the club that wants him most
    int goalsToLeagueRecord = 0;
    int lastMatchGoals = 0;
    std::string lastMatchOpponentId;
    int rivalAge = 0;  // 0 when nobody knows it
    bool clubNewOwner = false, clubInContinental = false, playsSaturday = false;
};

struct EventContext {
    const PlayerState& player;
    const CareerState& career;
    const NationalState& national;
    const std::vector<LifestyleItemDef>& lifestyle;
    const BalanceConfig& config;
    bool abroad = false;                        // he plays outside his own country
    int64_t weeklyNet = 0;                      // what a week leaves him
    const EventSituation* situation = nullptr;  // none for what an earlier choice brings
    bool foreignTongue = false;                 // nor is his language spoken there
};

namespace EventService {

using Pool = std::vector<EventDef>;

const EventDef* Find(const Pool& pool, std::string_view id);  // or none

// ---- Which one comes ----
const EventDef* Pick(const Pool& pool, const EventContext& ctx, EventTiming timing, Random& random);
bool IsEligible(const EventDef& def, const EventContext& ctx);
// The part of it that holds for an event that is called by name, too.
bool MatchesGates(const EventDef& def, const EventContext& ctx);
bool MatchesNeed(EventNeed need, const EventContext& ctx);
// Of all that may come in its place, what he has met least often; none for an unknown id.
const EventDef* InTurn(const Pool& pool, const EventContext& ctx, std::string_view id);
// Takes what an earlier choice set off and is due now. What belongs before a match waits for one.
const EventDef* DueFollowUp(const Pool& pool, const EventContext& ctx, CareerState& career,
                            EventTiming timing);
// What his old club has asked, and what was to come of it, doesn't follow him to the next.
void LeaveClub(const Pool& pool, CareerState& career);
// Somebody else competes with him now: what still waits was about the one before.
void ForgetRival(const Pool& pool, CareerState& career);

// ---- Its text and money, as this hero sees them ----
// The money of events is written for a middling wage.
float MoneyScale(int64_t wagePerWeek, const BalanceConfig& config);
int64_t RoundMoney(int64_t value);
EventDef Resolved(const EventDef& def, const CareerState& career, const EventSituation& situation,
                  const BalanceConfig& config);

// ---- Options ----
struct Chooser {
    const PlayerState& player;
    const std::vector<LifestyleItemDef>& lifestyle;
};
bool IsOptionVisible(const EventOption& option, const Chooser& chooser);
int64_t OptionCost(const EventOption& option);
int64_t Shortfall(const EventOption& option, const PlayerState& player);
// Whether he can pay for it. If he can pay for none, he may choose any.
bool IsOptionAvailable(const EventDef& def, int index, const Chooser& chooser);

struct Answer {
    PlayerState& player;
    CareerState& career;
    const std::vector<LifestyleItemDef>& lifestyle;
    const NameBankDef& names;  // for a partner and children
    const BalanceConfig& config;
    Random& random;
};
// What came of it, line by line; none and nothing changed when the option can't be chosen.
std::optional<ReportLines> ApplyChoice(const EventDef& def, int index, const Answer& answer);

}  // namespace EventService
