#include "Players/RestlessPlayer.h"

#include <fmt/format.h>

#include <algorithm>
#include <utility>

#include "Data/Content.h"
#include "Deals/OfferItems.h"
#include "Deals/ReleaseFeeService.h"
#include "Flow/Club/Place.h"
#include "Flow/Dates.h"
#include "Flow/Deals/Signing.h"
#include "Flow/Deals/Sponsors.h"
#include "Flow/Deals/Talks.h"
#include "Flow/Due.h"
#include "Flow/News/NextMatch.h"
#include "Flow/RunningCalendar.h"
#include "Flow/SeasonEnd/Ending.h"
#include "Flow/Week/AdRewards.h"
#include "Flow/Week/Calendar.h"
#include "Hero/CalendarFeed.h"
#include "Hero/InjuryService.h"
#include "Honours/ChallengeService.h"
#include "Honours/HeirService.h"
#include "Match/Injuries.h"
#include "Match/MatchEngine.h"
#include "Match/MatchSetup.h"
#include "Platform/Json.h"
#include "Players/AnyDeeds.h"
#include "Records/SaveData.h"
#include "Save/HallOfFame.h"

namespace {

constexpr int kSinceBirth = 31;  // half of them begin so late that they see the end of a career

template <class List>
const auto& Turn(const List& list, int seed) {
    return list[static_cast<size_t>(seed) % std::size(list)];
}

CareerPlayer::Start StartOf(const Content& content, int seed) {
    static constexpr const char* kCountries[] = {"eng", "bra", "rus", "esp", "mex", "jpn",
                                                 "sco", "arg", "ger", "usa", "tur", "ned"};
    CareerPlayer::Start start{.seed = seed,
                              .countryId = Turn(kCountries, seed),
                              .positionId = Turn(content.positions, seed).id,
                              .originId = Turn(content.origins, seed / 2).id,
                              .offer = seed % 3 == 0 ? 0 : -1};
    constexpr int kHasAChallenge = 5;
    const ChallengeDef& challenge = Turn(ChallengeCatalog::All(), seed / kHasAChallenge);
    if (seed % kHasAChallenge == 0 &&
        ChallengeStart::CountryAllowed(challenge, *content.world.FindCountry(start.countryId),
                                       content.world))
        start.challengeId = challenge.id;
    return start;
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
        for (int left = seasons; left > 0;) {
            const int season = Open().state.season;
            LiveSeasons(left);
            book.ExpectWhatIsAlwaysTrue(Open());
            left -= std::max(1, Open().state.season - season);
            if (Open().hero.retired && left > 0) GoOnAsHeir();
        }
    } catch (const std::exception& stop) {
        Expect(false, stop.what());
    }
}

void RestlessPlayer::GoOnAsHeir() {
    Career& career = Open();
    const CareerVerdict::Result verdict = GameFlow::VerdictOf(career);
    const HallEntry father = HallOfFame::EntryOf(
        career.data, {verdict, career.World().ClubName(career.state.clubId), {}, {}});
    int trophies = 0;
    for (const SeasonRecord& past : career.state.history)
        trophies += static_cast<int>(past.Trophies().size());
    Expect(father.Trophies() == trophies && father.matches == career.hero.totals.matches,
           "his card tells of another career",
           fmt::format("{} trophies of {}", father.Trophies(), trophies));
    const auto heirs = HeirService::Candidates(father, content.world, dice);
    Start start = StartOf(content, dice.Next(1000));
    if (!heirs.empty()) {
        start.challengeId.clear();
        start.heir = &heirs.front();
    }
    book.Did("goes on as his heir");
    BeginAnew(start);
    book.BeginAnew();
    lastMatchDay = lastDay = 0;
}

// ---- What he does ----

void RestlessPlayer::DoAnything() {
    constexpr int kReopens = 25;
    if (dice.Next(kReopens) == 0) OpenAgain();
    for (const AnyDeed& deed : AnyDeeds()) {
        if (dice.Next(deed.oneIn) != 0) continue;
        book.Did(deed.name);
        deed.happens(Open(), dice);
        book.ExpectWhatIsAlwaysTrue(Open());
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
    else if (dice.Next(2) || !Refuse(due))
        CareerPlayer::Answer(due);
    book.ExpectWhatIsAlwaysTrue(Open());
}

// What he wouldn't answer of himself.
bool RestlessPlayer::Refuse(Due due) {
    Career& career = Open();
    switch (due) {
        case Due::Sponsor:
            book.Did("refuses a brand");
            GameFlow::DeclineSponsor(career);
            return true;
        case Due::PromiseBreach:
            book.Did("leaves for a broken promise");
            GameFlow::ResolvePromiseBreach(career, true);
            return true;
        case Due::ChallengeOutcome:
            book.Did("ends his career with his challenge");
            GameFlow::ChallengeFinishCareer(career);
            return true;
        default:
            return false;
    }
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
        book.Did("stays where he is");
        return CareerPlayer::Answer(Due::Offers);
    }
    const ContractOffer agreed = GameFlow::Agreed(career, chosen);
    book.Did(chosen.isLoan ? "goes on loan" : chosen.isRenewal ? "signs anew" : "moves");
    GameFlow::AcceptOffer(career, place);
    if (!chosen.isPreContract) LookAtContract(agreed);
    if (dice.Next(2)) OpenAgain();
}

// What he has signed is what he is paid.
void RestlessPlayer::LookAtContract(const ContractOffer& agreed) {
    const CareerState& state = Open().state;
    const std::pair<int64_t, int64_t> terms[] = {
        {state.wagePerWeek, agreed.wagePerWeek},
        {state.goalBonus, agreed.goalBonus},
        {state.matchBonus, agreed.matchBonus},
        {state.trophyBonus, agreed.trophyBonus},
        {state.assistBonus, agreed.assistBonus},
        {state.capBonus, agreed.capBonus},
        {state.awardBonus, agreed.awardBonus},
        {state.loyaltyBonus, agreed.loyaltyBonus},
        {state.wageRisePercent, agreed.wageRisePercent},
        {static_cast<int>(state.role), static_cast<int>(agreed.role)},
        {state.starterGuaranteeWeeksLeft, agreed.guaranteeWeeks},
        {state.demand.premiumPerTask > 0, agreed.demandRaised},
    };
    for (const auto& [paid, signedFor] : terms)
        Expect(paid == signedFor, "he isn't paid what he signed",
               fmt::format("{} for {}", paid, signedFor));
}

void RestlessPlayer::Bargain() {
    constexpr int kAsks = 4;
    const int terms = static_cast<int>(EnumTypeOf(TalkItem{}).entries.size());
    Career& career = Open();
    const int count = static_cast<int>(GameFlow::PendingOffers(career).size());
    if (count == 0) return;
    const int place = dice.Next(count);
    const ContractOffer* offer = GameFlow::BeginTalk(career, place);
    if (!offer) return;
    book.Did("bargains");
    for (int ask = 0; ask < kAsks; ++ask) {
        const auto item = static_cast<TalkItem>(dice.Next(terms));
        const auto range = ContractTalkService::RangeOf(item, *offer, content.balance);
        GameFlow::SetTalk(career, place, item,
                          range.least + (range.most - range.least) * dice.Next(4) / 3);
        ChangeBonus(place, item);
    }
    if (dice.Next(4) == 0) {
        GameFlow::Leverage(career, place);
    } else if (GameFlow::SendTalk(career, place) != ContractTalkService::TalkOutcome::Withdrawn) {
        for (const TalkItem item : ContractTalkService::Items())
            if (dice.Next(2)) GameFlow::AcceptTalk(career, place, item);
    }
}

// For another one, or for a higher wage.
void RestlessPlayer::ChangeBonus(int place, TalkItem item) {
    Career& career = Open();
    const ContractOffer& offer = *GameFlow::OfferAt(career, place);
    const auto others = ContractTalkService::SwapsFor(offer, item, career.hero.positionId);
    if (!others.empty() && dice.Next(3) == 0)
        GameFlow::SwapTalkClause(career, place, item, Turn(others, dice.Next(100)));
    const int64_t wage = GameFlow::Agreed(career, offer).wagePerWeek +
                         ContractTalkService::CashOutWage(offer, item, content.balance);
    if (dice.Next(4) == 0 && GameFlow::CashOutTalkClause(career, place, item))
        Expect(GameFlow::Agreed(career, offer).wagePerWeek == wage,
               "a bonus that he has given up doesn't raise his wage by what he was told",
               fmt::format("{}, not {}", GameFlow::Agreed(career, offer).wagePerWeek, wage));
}

void RestlessPlayer::WeekPassed() {
    CareerPlayer::WeekPassed();
    LookAtCalendar();
}

// ---- His matches ----

// A match that was left is there again when the game is opened.
void RestlessPlayer::Step() {
    constexpr int kLeaves = 20;
    if (!onPitch || dice.Next(kLeaves) != 0) return CareerPlayer::Step();
    LeaveMatch();
    onPitch = false;
    lastMatchDay = 0;
    OpenAgain();
    Expect(GameFlow::ResumeMatch(Open()) && onPitch, "a match that he has left is lost");
}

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
    if (dice.Next(2)) GameFlow::AdDoubleMatchBonus(Open(), result);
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
    book.Did("opens the game again");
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

void RestlessPlayer::Expect(bool holds, std::string_view what, const std::string& detail) {
    book.Expect(Open(), holds, what, detail);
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
