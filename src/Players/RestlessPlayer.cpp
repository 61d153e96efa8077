#include "Players/RestlessPlayer.h"

#include <fmt/format.h>

#include <algorithm>
#include <set>
#include <stdexcept>

#include "Context/GameCalendar.h"
#include "Data/BalanceConfig.h"
#include "Data/Content.h"
#include "Deals/LoanContractService.h"
#include "Deals/ReleaseFeeService.h"
#include "Flow/Deals/ClubTalk.h"
#include "Flow/Deals/Interest.h"
#include "Flow/Deals/People.h"
#include "Flow/Deals/Signing.h"
#include "Flow/Deals/Sponsors.h"
#include "Flow/Deals/Talks.h"
#include "Flow/National/Status.h"
#include "Flow/News/NextMatch.h"
#include "Flow/SeasonEnd/Ending.h"
#include "Flow/Week/AdRewards.h"
#include "Flow/Week/Calendar.h"
#include "Flow/Week/Dates.h"
#include "Hero/EnergyService.h"
#include "Hero/EventService.h"
#include "Hero/InjuryService.h"
#include "Hero/TrustService.h"
#include "Match/MatchEngine.h"
#include "Match/MatchSetup.h"
#include "Platform/Json.h"
#include "Platform/Lists.h"
#include "Records/SaveData.h"
#include "Season/CalendarFeed.h"

namespace {

constexpr int kSinceBirth = 31;  // half of them begin so late that they see the end of a career

template <class List>
const auto& Turn(const List& list, int seed) {
    return list[static_cast<size_t>(seed) % std::size(list)];
}

CareerPlayer::Start StartOf(const Content& content, int seed) {
    static constexpr const char* kCountries[] = {"eng", "bra", "rus", "esp", "mex", "jpn",
                                                 "sco", "arg", "ger", "usa", "tur", "ned"};
    return {.seed = seed,
            .countryId = Turn(kCountries, seed),
            .positionId = Turn(content.positions, seed).id,
            .originId = Turn(content.origins, seed / 2).id,
            .offer = seed % 3 == 0 ? 0 : -1};
}

// What he doesn't do of himself while he lives his weeks.
const WayToPlay& WayOf(int seed) {
    static constexpr const char* kWays[] = {"random", "prodigal", "greedy", "settled",
                                            "never stops"};
    return *FindWay(Turn(kWays, seed));
}

}  // namespace

RestlessPlayer::RestlessPlayer(const Content& content, int seed)
    : CareerPlayer(content, WayOf(seed), StartOf(content, seed)), dice(seed * 7919 + 13) {
    if (seed % 2) Open().hero.ageYears = kSinceBirth;
}

void RestlessPlayer::Live(int seasons) {
    try {
        LiveSeasons(seasons);
    } catch (const std::exception& stop) {
        Expect(false, stop.what());
    }
    Look();
}

// ---- What he does ----

void RestlessPlayer::Did(std::string_view deed) {
    constexpr size_t kRemembered = 6;
    lately.emplace_back(deed);
    if (lately.size() > kRemembered) lately.erase(lately.begin());
}

namespace {

using ClubTalkService::Request, ClubTalkService::Tone;

void AnswerAClub(Career& career, Random& dice) {
    const std::vector<ClubInterest> clubs = GameFlow::InterestList(career);
    if (clubs.empty()) return;
    const std::string& club = Turn(clubs, dice.Next(100)).clubId;
    if (dice.Next(3) == 0)
        GameFlow::DeclineInterest(career, club);
    else
        GameFlow::RespondToInterest(career, club);
}

void HireSomebody(Career& career, Random& dice) {
    const auto role = static_cast<PeopleRole>(dice.Next(3));
    for (const Specialist& one : GameFlow::Candidates(career, role))
        if (GameFlow::Hire(career, role, one.id)) return;
}

void ChooseAnEnd(Career& career, Random& dice) {
    const std::vector<LateGoal> goals = GameFlow::LateGoalsAvailable(career);
    if (!goals.empty()) GameFlow::ChooseLateGoal(career, Turn(goals, dice.Next(100)));
}

struct Deed {
    const char* name;
    int oneIn;  // evenings
    void (*happens)(Career& career, Random& dice);
};

constexpr Deed kDeeds[] = {
    // what his pages let him do
    {"answers a club", 8, AnswerAClub},
    {"talks to his club", 12,
     [](Career& career, Random& dice) {
         GameFlow::TalkToClub(career, static_cast<Request>(dice.Next(3)),
                              static_cast<Tone>(dice.Next(3)));
     }},
    {"asks for a new contract", 30,
     [](Career& career, Random&) { GameFlow::OpenRenewalTalk(career); }},
    {"hires somebody", 20, HireSomebody},
    {"dismisses somebody", 60,
     [](Career& career, Random& dice) {
         GameFlow::Dismiss(career, static_cast<PeopleRole>(dice.Next(3)));
     }},
    {"breaks with a brand", 200,
     [](Career& career, Random&) {
         if (!career.hero.sponsors.empty())
             GameFlow::BreakSponsor(career, std::string(career.hero.sponsors.front().sponsorId));
     }},
    {"has his injury treated", 30, [](Career& career, Random&) { GameFlow::AdCutInjury(career); }},
    {"chooses how to end", 60, ChooseAnEnd},
    {"says goodbye to his country", 300,
     [](Career& career, Random&) { GameFlow::AnnounceNationalFarewell(career); }},
    {"ends his career", 900, [](Career& career, Random&) { GameFlow::Retire(career); }},
    // what happens to him
    {"is hurt", 120,
     [](Career& career, Random& dice) {
         InjuryService::Apply(career.hero, InjuryService::Kinds().front().name, 1 + dice.Next(8));
     }},
    {"is banned in the league", 120,
     [](Career& career, Random& dice) { career.hero.suspensionMatches += 1 + dice.Next(3); }},
    {"is banned in the cup", 200, [](Career& career, Random&) { ++career.hero.cupSuspension; }},
    {"is banned by his country", 250,
     [](Career& career, Random&) { ++career.hero.nationalSuspension; }},
    {"is wanted by his country", 80,
     [](Career& career, Random&) { career.data.national.trust = 100; }},
    {"is forgotten by his country", 160,
     [](Career& career, Random&) { career.data.national.trust = 0; }},
    {"is tired", 80, [](Career& career, Random&) { EnergyService::Add(career.hero, -0.9f); }},
    {"falls out with the coach", 100,
     [](Career& career, Random&) { TrustService::Shift(career.state, {.coach = -90}); }},
    {"wins the coach over", 100,
     [](Career& career, Random&) { TrustService::Shift(career.state, {.coach = 90}); }},
    {"may go on loan", 80,
     [](Career& career, Random&) {
         career.state.loanApproved = !LoanContractService::OnLoan(career.state);
     }},
};

}  // namespace

void RestlessPlayer::DoAnything() {
    constexpr int kReopens = 25;
    if (dice.Next(kReopens) == 0) OpenAgain();
    for (const Deed& deed : kDeeds) {
        if (dice.Next(deed.oneIn) != 0) continue;
        Did(deed.name);
        deed.happens(Open(), dice);
        Look();
        if (Open().hero.retired) return;
    }
}

void RestlessPlayer::AtHub() {
    if (!onPitch && !GameFlow::CalendarRunning(Open())) DoAnything();
    if (GameFlow::NextDue(Open()) == Due::Hub) CareerPlayer::AtHub();
}

void RestlessPlayer::Answer(Due due) {
    if (due == Due::Offers)
        AnswerOffers();
    else
        CareerPlayer::Answer(due);
    Look();
}

// He leaves the page, does something else first, and bargains about this and that.
void RestlessPlayer::AnswerOffers() {
    for (int deeds = dice.Next(3); deeds > 0; --deeds)
        DoAnything();
    for (int talks = dice.Next(3); talks > 0; --talks)
        Bargain();
    Career& career = Open();
    const auto& offers = GameFlow::PendingOffers(career);
    if (career.hero.retired || offers.empty()) return;
    const int place = dice.Next(static_cast<int>(offers.size()));
    const ContractOffer chosen = offers[static_cast<size_t>(place)];
    const bool may = !ReleaseFeeService::BlocksExit(chosen, career.state);
    if (!may || (!GameFlow::MustChoose(career) && dice.Next(3) == 0)) {
        Did("stays where he is");
        return CareerPlayer::Answer(Due::Offers);
    }
    const ContractOffer agreed = GameFlow::Agreed(career, chosen);
    Did(chosen.isLoan ? "goes on loan" : chosen.isRenewal ? "signs anew" : "moves");
    GameFlow::AcceptOffer(career, place);
    if (!chosen.isPreContract && !chosen.isLoan)
        Expect(career.state.goalBonus == agreed.goalBonus &&
                   career.state.wagePerWeek >= agreed.wagePerWeek,
               "he isn't paid what he signed",
               fmt::format("wage {} of {}, for a goal {} of {}", career.state.wagePerWeek,
                           agreed.wagePerWeek, career.state.goalBonus, agreed.goalBonus));
    if (dice.Next(2)) OpenAgain();
}

void RestlessPlayer::Bargain() {
    constexpr int kTerms = 22, kAsks = 4;
    Career& career = Open();
    const int count = static_cast<int>(GameFlow::PendingOffers(career).size());
    if (count == 0) return;
    const int place = dice.Next(count);
    const ContractOffer* offer = GameFlow::BeginTalk(career, place);
    if (!offer) return;
    Did("bargains");
    for (int ask = 0; ask < kAsks; ++ask) {
        const auto item = static_cast<TalkItem>(dice.Next(kTerms));
        const auto range = ContractTalkService::RangeOf(item, *offer, content.balance);
        GameFlow::SetTalk(career, place, item,
                          range.least + (dice.Next(2) ? (range.most - range.least) / 3 : 0));
    }
    if (dice.Next(4) == 0)
        GameFlow::Leverage(career, place);
    else
        GameFlow::SendTalk(career, place);
}

void RestlessPlayer::WeekPassed() {
    CareerPlayer::WeekPassed();
    LookAtCalendar();
}

// ---- His matches ----

void RestlessPlayer::Play(std::shared_ptr<const MatchSetup> setup,
                          std::function<void(const MatchResult&)> finished) {
    onPitch = true;
    Career& career = Open();
    const NextMatch card = GameFlow::NextClubMatch(career);
    const std::string shown = card.exists ? career.World().ClubName(card.opponentId) : "nobody";
    Expect(shown == setup->opponentName, "the hub shows another match",
           shown + " for " + setup->opponentName);
    Expect(!InjuryService::IsInjured(career.hero), "he plays injured");
    const int day = career.state.calendarDay;
    Expect(day != lastMatchDay, "he plays twice on a day");
    lastMatchDay = day;
    CareerPlayer::Play(std::move(setup), std::move(finished));
}

// He changes his mind on the bench as on the pitch.
MatchResult RestlessPlayer::PlayMatch(const MatchSetup& setup) {
    onPitch = false;
    MatchEngine match(setup, MatchVoice::Silent);
    while (match.Phase != MatchPhase::Finished) {
        if (dice.Next(3) == 0) match.SetIntensity(static_cast<MatchIntensity>(dice.Next(3)));
        if (dice.Next(3) == 0) match.SetTempo(static_cast<MatchTempo>(dice.Next(3)));
        if (dice.Next(100) == 0) match.AskSubstitution();
        match.AdvanceTo(match.Minute + 1 + dice.Next(20));
        if (match.CurrentMoment)
            match.Choose(dice.Next(static_cast<int>(match.CurrentMoment->options.size())));
    }
    Expect(match.momentsAsked > 0 || match.Exit != MatchExit::Full, "a match asks him nothing",
           fmt::format("he came on in minute {}", setup.enterMinute));
    MatchResult result = *std::move(match.Result);
    if (result.injuryWeeks < 1 && dice.Next(15) == 0) {
        result.injuryWeeks = 1 + dice.Next(dice.Next(6) == 0 ? 30 : 5);
        result.injuryName = InjuryService::Kinds().front().name;
    }
    return result;
}

// ---- The same career, opened again ----

// Where two records of a career differ first.
static std::string Difference(const SaveData& before, const SaveData& after) {
    constexpr size_t kShown = 90;
    const std::string one = WriteJson(before), other = WriteJson(after);
    const auto differs = std::mismatch(one.begin(), one.end(), other.begin(), other.end());
    const auto at = static_cast<size_t>(differs.first - one.begin());
    const size_t from = std::min(at, one.rfind('\n', at == 0 ? 0 : at - 1));
    return one.substr(from, kShown) + " >< " + other.substr(from, kShown);
}

void RestlessPlayer::OpenAgain() {
    Did("opens the game again");
    GameFlow::StopCalendar(Open(), true);
    const Due due = GameFlow::NextDue(Open());
    const auto before = CopyOf(Open().data);
    Reopen();
    Career& career = Open();
    if (!SameRecord(*before, career.data))
        Expect(false, "opening a career changes it", Difference(*before, career.data));
    // That he has moved is told once, and no save keeps it.
    if (due != Due::TransferNotice)
        Expect(GameFlow::NextDue(career) == due, "something else is due once it is opened again",
               fmt::format("{}, not {}", static_cast<int>(GameFlow::NextDue(career)),
                           static_cast<int>(due)));
}

// ---- What must always be true ----

std::string RestlessPlayer::Moment() {
    const CareerState& state = Open().state;
    std::string deeds;
    for (const std::string& deed : lately)
        deeds += (deeds.empty() ? "" : ", ") + deed;
    return fmt::format("season {}, week {}, {} weeks of summer left, at {}{}; he {}", state.season,
                       state.week, state.offseasonWeeksLeft, state.clubId,
                       state.loanParentClubId.empty() ? "" : " on loan", deeds);
}

void RestlessPlayer::Expect(bool holds, std::string_view what, const std::string& detail) {
    if (holds || FirstOf(complaints, [&](const Complaint& one) { return one.what == what; }))
        return;
    complaints.push_back({std::string(what), detail, Moment()});
}

void RestlessPlayer::Look() {
    LookAtSeasons();
    if (Open().hero.retired) return;
    LookAtClubs();
    LookAtOffers();
    LookAtWhatWaits();
}

void RestlessPlayer::LookAtClubs() {
    Career& career = Open();
    const CareerState& state = career.state;
    Expect(career.World().DivisionOfClub(state.clubId), "his club plays nowhere", state.clubId);
    Expect(state.wagePerWeek > 0, "he is paid nothing");
    Expect(state.contractSeasonsLeft > 0 || GameFlow::MustChoose(career), "he has no contract");
    Expect(state.loanParentClubId != state.clubId, "he is on loan at his own club");
    Expect(career.hero.money >= 0, "he has debts");
    for (const float share : {career.hero.energy, career.hero.morale})
        Expect(share >= 0 && share <= 1, "energy or morale leaves its range");
    std::set<std::string> known;
    for (const ClubInterest& club : state.interest) {
        Expect(known.insert(club.clubId).second, "a club follows him twice", club.clubId);
        Expect(club.clubId != state.clubId && club.clubId != state.loanParentClubId,
               "his own club follows him", club.clubId);
        const bool goesOn = club.agentCountdown > 0 || club.agreedSeason > 0 ||
                            GameFlow::PlaceOfOffer(career, club.clubId) >= 0;
        Expect(!club.responded || goesOn, "a talk that is over keeps his agent busy", club.clubId);
    }
}

void RestlessPlayer::LookAtOffers() {
    const CareerState& state = Open().state;
    std::set<std::string> clubs;
    for (const ContractOffer& offer : state.offers.pending) {
        Expect(clubs.insert(offer.clubId).second, "a club makes two offers", offer.clubId);
        Expect(offer.isRenewal || offer.clubId != state.clubId || offer.isLoanBuyout,
               "his own club bids for him", offer.clubId);
        Expect(offer.wagePerWeek > 0, "an offer without a wage", offer.clubId);
    }
}

// Nothing of a club that he has left waits for an answer.
void RestlessPlayer::LookAtWhatWaits() {
    const CareerState& state = Open().state;
    const auto follow = [&](const std::string& id, Asked& asked) {
        if (id != asked.id) asked = {id, state.clubId};
        return id.empty() || asked.clubId == state.clubId;
    };
    const bool sameClub = follow(state.pendingEventId, situation);
    const EventDef* event = EventService::Find(content.events, state.pendingEventId);
    Expect(sameClub || !event || !(event->ofClub || event->directedOnly),
           "a situation of his old club waits", state.pendingEventId);
    Expect(follow(state.pendingInterviewId, interview), "an interview of his old club waits",
           state.pendingInterviewId);
}

void RestlessPlayer::LookAtCalendar() {
    Career& career = Open();
    const CareerState& state = career.state;
    if (career.hero.retired) return;
    constexpr int kLongestSeason = 48;
    Expect(state.week < kLongestSeason, "a season without end");
    Expect(state.calendarDay >= lastDay, "the calendar goes back");
    lastDay = state.calendarDay;
    if (state.offseasonWeeksLeft > 0) return;
    const Date today = GameFlow::CalendarDate(career);
    for (const CalendarFeed::Entry& match :
         CalendarFeed::Build(career.World(), career.data, GameFlow::SeasonWeeks(career)))
        Expect(match.played || match.date >= today ||
                   match.competition == CalendarFeed::Competition::WinterBreak,
               "a match of the past was never played",
               match.competitionName + ", " + match.roundName + ", " + match.opponentName);
}

// A season in which he has played is in his history, once.
void RestlessPlayer::LookAtSeasons() {
    const Career& career = Open();
    const CareerState& state = career.state;
    if (state.season != season || career.hero.retired) {
        const auto told =
            std::count_if(state.history.begin(), state.history.end(),
                          [&](const SeasonRecord& past) { return past.season == season; });
        Expect(told == 1 || (told == 0 && seasonMatches == 0 && career.hero.retired),
               "a season isn't in his history once",
               fmt::format("season {}, {} matches, {} times", season, seasonMatches, told));
    }
    season = state.season;
    if (!career.hero.retired) seasonMatches = career.hero.seasonTotals.matches;
}
