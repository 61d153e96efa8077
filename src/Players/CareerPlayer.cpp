#include "Players/CareerPlayer.h"

#include <algorithm>
#include <stdexcept>

#include "Data/BalanceConfig.h"
#include "Deals/OfferWage.h"
#include "Deals/ReleaseFeeService.h"
#include "Deals/SponsorService.h"
#include "Deals/StartOffersService.h"
#include "Flow/Club/Events.h"
#include "Flow/Club/Interrupts.h"
#include "Flow/Club/Place.h"
#include "Flow/Dates.h"
#include "Flow/Deals/ClubTalk.h"
#include "Flow/Deals/Interest.h"
#include "Flow/Deals/Market.h"
#include "Flow/Deals/Signing.h"
#include "Flow/Deals/Sponsors.h"
#include "Flow/Deals/Staff.h"
#include "Flow/Due.h"
#include "Flow/Hero.h"
#include "Flow/Honours/Challenge.h"
#include "Flow/National/Tournaments.h"
#include "Flow/SeasonEnd/Ending.h"
#include "Flow/SeasonEnd/GoldenBall.h"
#include "Flow/SeasonEnd/Report.h"
#include "Flow/Start/NewCareer.h"
#include "Flow/Start/OpenCareer.h"
#include "Flow/Week/AdRewards.h"
#include "Flow/Week/EnergyOffer.h"
#include "Hero/SquadService.h"
#include "Hero/TrainingService.h"
#include "Honours/CareerLegacy.h"
#include "Honours/ChallengeService.h"
#include "Honours/HeirService.h"
#include "Life/EventService.h"
#include "Platform/Lists.h"
#include "Players/Ambition.h"

using Answers = WayToPlay::Answers;
using Effort = WayToPlay::Effort;

std::span<const WayToPlay> WaysToPlay() {
    static constexpr WayToPlay kWays[] = {
        {"sensible", ChoicePolicy::Balanced, Answers::Best},
        {"random", ChoicePolicy::Random, Answers::Random},
        {"kind", ChoicePolicy::BestChance, Answers::Kind, true, true, false, true, Living::Ignores,
         Bargaining::None},
        {"greedy", ChoicePolicy::Aggressive, Answers::Greedy, true, true, true, false},
        {"careless", ChoicePolicy::Random, Answers::Random, false, false, false, false,
         Living::Ignores, Bargaining::None},
        // Like the sensible one, but for what they make of their lives.
        {.name = "settled", .answers = Answers::Best, .living = Living::Cares},
        {.name = "casual",
         .answers = Answers::Best,
         .living = Living::Cares,
         .effort = Effort::Some},
        {.name = "ambitious",
         .answers = Answers::Best,
         .living = Living::Cares,
         .effort = Effort::All},
        {.name = "prodigal", .answers = Answers::Best, .living = Living::Prodigal},
        // And but for how they bargain.
        {.name = "asks for everything", .answers = Answers::Best, .bargaining = Bargaining::Greedy},
        {.name = "asks again and again",
         .answers = Answers::Best,
         .bargaining = Bargaining::Repeating},
        {.name = "plays clubs off", .answers = Answers::Best, .bargaining = Bargaining::Leveraging},
        {.name = "never bargains", .answers = Answers::Best, .bargaining = Bargaining::None},
        {.name = "without a marketer", .answers = Answers::Best, .hiresMarketer = false},
        {.name = "never stops", .answers = Answers::Best, .knowsWhenToStop = false},
    };
    return kWays;
}

const WayToPlay* FindWay(std::string_view name) {
    for (const WayToPlay& way : WaysToPlay())
        if (way.name == name) return &way;
    return nullptr;
}

CareerPlayer::CareerPlayer(const Content& content, const WayToPlay& way,
                           std::unique_ptr<SaveData> saved, int seed)
    : content(content),
      way(way),
      random(seed),
      data(std::move(saved)),
      career(new Career{content, *data, Random(seed), this}) {}

CareerPlayer::CareerPlayer(const Content& content, const WayToPlay& way, const Start& start)
    : CareerPlayer(content, way, std::make_unique<SaveData>(), start.seed) {
    Begin(start);
}

void CareerPlayer::Begin(const Start& start) {
    const ChallengeDef* challenge = ChallengeCatalog::Find(start.challengeId);
    const auto asked = [&](std::string_view ChallengeDef::*id, const std::string& wish) {
        return challenge && !(challenge->*id).empty() ? std::string(challenge->*id) : wish;
    };
    GameFlow::NewHero hero{"Miro", "Calden", 9,
                           content.FindPosition(asked(&ChallengeDef::positionId, start.positionId)),
                           content.world.FindCountry(start.countryId)};
    hero.challenge = challenge;
    const std::string originId = asked(&ChallengeDef::originId, start.originId);
    const auto origin =
        std::find_if(content.origins.begin(), content.origins.end(),
                     [&](const OriginDef& one) { return originId.empty() || one.id == originId; });
    if (!hero.position || !hero.country || origin == content.origins.end())
        throw std::invalid_argument("no such position, country or origin");
    hero.origin = &*origin;
    if (start.heir) {
        hero.firstName = start.heir->firstName;
        hero.lastName = start.heir->lastName;
        hero.heir = start.heir;
    }
    const auto& offers = GameFlow::BeginCareer(*career, hero);
    const int last = static_cast<int>(offers.size()) - 1;
    if (!GameFlow::SignFirstContract(*career, start.offer < 0 ? last : std::min(start.offer, last)))
        throw std::invalid_argument("no club there signs anybody");
}

void CareerPlayer::BeginAnew(const Start& start) {
    auto fresh = std::make_unique<SaveData>();
    career.reset(new Career{content, *fresh, Random(start.seed), this});
    data = std::move(fresh);
    Begin(start);
}

void CareerPlayer::Reopen() {
    auto copy = CopyOf(*data);
    auto again = std::make_unique<Career>(Career{content, *copy, career->random, this});
    career = std::move(again);
    data = std::move(copy);
    GameFlow::ContinueCareer(*career);
}

// ---- Living ----

MatchResult CareerPlayer::PlayMatch(const MatchSetup& setup) {
    const auto tempo = way.effort == Effort::All ? MatchTempo::Attack : MatchTempo::Balanced;
    return MatchSimulator::Resolve(setup, way.match, random, tempo, MatchIntensity::Normal);
}

void CareerPlayer::AtHub() {
    if (way.knowsWhenToStop && career->state.benchWeeksInRow >= 4 && career->state.week >= 30) {
        GameFlow::Retire(*career);
        if (career->hero.retired) return;
    }
    if (way.restsWhenTired && GameFlow::ShouldOfferEnergy(*career)) {
        GameFlow::MarkEnergyOffered(*career);
        if (const EnergyDrinkDef* drink = GameFlow::OfferDrink(*career))
            GameFlow::BuyDrink(*career, *drink);
        else
            GameFlow::AdRestoreEnergy(*career);
    }
    CareerRunner::AtHub();
}

void CareerPlayer::LiveSeasons(int seasons) {
    const int last = career->state.season + seasons;
    while (career->state.season < last && !career->hero.retired)
        LiveWeek();
    while (career->hero.retired && GameFlow::NextDue(*career) != Due::History)
        Step();
}

// ---- Answers ----

// What begins or ends with an answer, which shows in none of its figures. Whoever lives the game
// takes what life offers him.
static float WorthOfWhatFollows(const EventOption& option) {
    constexpr float kSomebody = 100, kStory = 1;  // above whatever an answer brings at once
    if (option.endsHome || option.estrangesParents) return -kSomebody;
    if (option.TurnsHisLife() || !option.grantsLifestyleId.empty()) return kSomebody;
    // What only may follow is a risk.
    return !option.followUpId.empty() && option.followUpChance >= 1 ? kStory : 0;
}

int CareerPlayer::Pick(const std::vector<EventOption>& options) {
    const auto worth = [&](const EventOption& option) {
        const EventEffect& effect = option.effect;
        const auto trust = static_cast<float>(effect.coachTrustDelta + effect.teamTrustDelta +
                                              effect.fanTrustDelta);
        constexpr float kArmband = 10;
        const float good = 20 * (effect.energyDelta + effect.moraleDelta) + trust +
                           (effect.grantsCaptain ? kArmband : 0);
        const auto money = static_cast<float>(effect.moneyDelta);
        switch (way.answers) {
            case Answers::Best:
                return WorthOfWhatFollows(option) + good +
                       static_cast<float>(effect.reputationDelta) -
                       10 * static_cast<float>(effect.injuryWeeks) + money / 4000;
            case Answers::Kind:
                return trust + 50 * (effect.relationsHome + effect.relationsParents);
            case Answers::Bold:
                return static_cast<float>(effect.reputationDelta) + 20 * effect.moraleDelta - trust;
            case Answers::Greedy:
                return money;
            case Answers::Random:
                break;
        }
        return static_cast<float>(random.NextDouble());
    };
    int best = -1;
    float most = 0;
    for (int i = 0; i < static_cast<int>(options.size()); ++i) {
        const float value = worth(options[static_cast<size_t>(i)]);
        if (best >= 0 && value <= most) continue;
        best = i;
        most = value;
    }
    return best;
}

void CareerPlayer::Answer(Due due) {
    switch (due) {
        case Due::NationalAward:
            return GameFlow::CloseNationalAward(*career);
        case Due::GoldenBall:
            return GameFlow::CloseBallonDorCeremony(*career);
        case Due::ChallengeOutcome:
            return AnswerChallenge();
        case Due::Epilogue:
            GameFlow::FinishEpilogue(
                *career, CareerLegacy::AfterOptions(
                             career->hero, career->state, GameFlow::VerdictOf(*career).rank,
                             career->content.tales, GameFlow::PlayerOrigin(*career))
                             .front()
                             .key);
            return;
        case Due::SeasonReport:
            return GameFlow::CloseSeasonReport(*career);
        case Due::Interview:
            return GameFlow::ChooseInterviewOption(
                *career, Pick(GameFlow::PendingInterview(*career)->options));
        case Due::Event: {
            // What he can't choose is no answer.
            const EventDef event = *GameFlow::PendingEvent(*career);
            const int wish = Pick(event.options);
            for (int i = 0; i < static_cast<int>(event.options.size()); ++i) {
                const int option = (wish + i) % static_cast<int>(event.options.size());
                if (EventService::IsOptionAvailable(event, option,
                                                    {career->hero, content.lifestyle}))
                    return GameFlow::ChooseEventOption(*career, option);
            }
            break;
        }
        case Due::Sponsor:
            return AnswerSponsor();
        case Due::PromiseBreach:
            return GameFlow::ResolvePromiseBreach(*career, way.answers == Answers::Greedy);
        case Due::TransferNotice:
            return GameFlow::CloseTransferNotice(*career);
        case Due::Offers:
            return AnswerOffers();
        default:
            break;
    }
    throw std::runtime_error("nobody answers what is due: " +
                             std::to_string(static_cast<int>(due)));
}

// Who has met his challenge plays on.
void CareerPlayer::AnswerChallenge() {
    GameFlow::ChallengeContinue(*career);
    if (GameFlow::ChallengeOutcomePending(*career)) GameFlow::ChallengeFinishCareer(*career);
}

// Another one every season.
void CareerPlayer::ChooseLateGoal() {
    const std::vector<LateGoal> goals = GameFlow::LateGoalsAvailable(*career);
    if (!goals.empty())
        GameFlow::ChooseLateGoal(*career,
                                 goals[static_cast<size_t>(career->state.season) % goals.size()]);
}

// Whoever wants to come home doesn't ask how strong the club is; some challenges are met in
// certain countries only.
double CareerPlayer::WorthForGoals(const std::string& clubId) {
    constexpr double kHome = 200, kRightCountry = 20;
    if (career->state.lateGoal == LateGoal::HomeComeback && clubId == career->hero.homeClubId)
        return kHome;
    const ChallengeDef* challenge = GameFlow::ActiveChallenge(*career);
    const CountryDef* country = career->World().CountryOfClub(clubId);
    if (!challenge || !country) return 0;
    const bool right = challenge->goal == ChallengeGoal::PlayerOfSeasonTop
                           ? country->id == career->state.countryId
                           : challenge->goal == ChallengeGoal::ChampionTop5 &&
                                 Contains(ChallengeStart::Top5Europe(content.world), country->id);
    return right ? kRightCountry : 0;
}

// He looks for a place in a better side, or for money.
double CareerPlayer::WorthOf(const std::string& clubId, int64_t wage) {
    if (way.answers == Answers::Random) return random.NextDouble();
    if (way.answers == Answers::Greedy) return static_cast<double>(wage);
    constexpr double kForEachStepToTheSide = 15;
    const float strength = career->World().Strength(clubId);
    const auto place =
        SquadService::OfferOutlookTier(career->hero, career->state, clubId, strength,
                                       GameFlow::PlayerPosition(*career), content.balance);
    return WorthForGoals(clubId) + static_cast<double>(strength) +
           kForEachStepToTheSide * static_cast<int>(place);
}

void CareerPlayer::AnswerOffers() {
    const CareerState& state = career->state;
    // What is left is asked about again.
    if (way.bargaining == Bargaining::Leveraging && Bargainer::PlayAgainstEachOther(*career))
        return;
    int best = -1;
    constexpr double kNever = -1e12, kForHisChallenge = 1e10;
    double most = GameFlow::MustChoose(*career) ? kNever : WorthOf(state.clubId, state.wagePerWeek);
    const auto& offers = GameFlow::PendingOffers(*career);
    for (int i = 0; i < static_cast<int>(offers.size()); ++i) {
        const ContractOffer& offer = offers[static_cast<size_t>(i)];
        if (ReleaseFeeService::BlocksExit(offer, state)) continue;
        double worth = WorthOf(offer.clubId, offer.wagePerWeek);
        if (GameFlow::OfferBreaksChallenge(*career, offer)) worth -= kForHisChallenge;
        if (worth < most || (worth == most && !offer.isRenewal)) continue;
        best = i;
        most = worth;
    }
    if (best < 0) return GameFlow::DeclineOffers(*career);
    if (Bargainer::Talk(*career, best, way.bargaining)) GameFlow::AcceptOffer(*career, best);
}

// Once a season: for a place elsewhere when he has none, else for a better contract.
void CareerPlayer::AskOwnClub() {
    using ClubTalkService::Request, ClubTalkService::Tone;
    constexpr float kWorthAsking = 0.55f;
    constexpr int kMonthOnTheBench = 4, kYoung = 24;
    const CareerState& state = career->state;
    const bool insists = way.bargaining == Bargaining::Repeating;
    if (way.bargaining == Bargaining::None || !GameFlow::CanTalkToClub(*career)) return;
    if (state.benchWeeksInRow >= kMonthOnTheBench)
        GameFlow::TalkToClub(
            *career, career->hero.ageYears < kYoung ? Request::Loan : Request::Transfer, Tone::Ask);
    else if (insists || GameFlow::TalkChance(*career, Request::Contract, Tone::Ask) >= kWorthAsking)
        GameFlow::TalkToClub(*career, Request::Contract, insists ? Tone::Push : Tone::Ask);
}

// The agent is sent to every club that would be a step up.
void CareerPlayer::AnswerClubs() {
    const CareerState& state = career->state;
    if (!state.agent)
        for (const AgentState& agent : std::vector(state.agentOffers))
            if (agent.hireFee * 4 < career->hero.money &&
                !GameFlow::HireAgent(*career, agent).empty())
                break;
    const double now = WorthOf(state.clubId, state.wagePerWeek);
    for (const ClubInterest& club : GameFlow::InterestList(*career))
        if (WorthOf(club.clubId,
                    TransferService::WageEstimate(GameFlow::MarketOf(*career), club.clubId)) > now)
            GameFlow::RespondToInterest(*career, club.clubId);
}

// The best brands write only through a marketer who doesn't sign whatever comes.
void CareerPlayer::HireMarketer() {
    const CareerState& state = career->state;
    if (state.marketer || career->hero.reputation < content.balance.sponsorMinReputation) return;
    for (const MarketerState& marketer : std::vector(state.marketerOffers))
        if (marketer.flaw != MarketerFlaw::Sloppy && marketer.hireFee * 4 < career->hero.money &&
            !GameFlow::HireMarketer(*career, marketer).empty())
            break;
}

// He takes what he can, but for brands of ill repute, which those close to him would pay for. Of
// two brands that the whole world knows, the first one goes for a third.
void CareerPlayer::AnswerSponsor() {
    const SponsorDef& brand = *GameFlow::PendingSponsor(*career);
    const auto held = SponsorService::ReleaseCandidates(GameFlow::BrandsOf(*career), brand);
    if ((way.answers == Answers::Kind && !held.empty()) ||
        (way.living == Living::Cares && brand.scandalous))
        return GameFlow::DeclineSponsor(*career);
    GameFlow::SignSponsor(*career, held.empty() ? std::string() : held.front()->id);
}

void CareerPlayer::WeekPassed() {
    if (!career->hero.retired) {
        if (way.answersClubs) AnswerClubs();
        AskOwnClub();
        if (way.answers == Answers::Best) {
            ChooseLateGoal();
            if (way.hiresMarketer) HireMarketer();
        }
    }
    LifePlayer::LiveWeek(*career, way.living);
    const bool saves = way.effort != Effort::None && !career->hero.retired &&
                       !Ambition::LiveWeek(*career, way.effort == Effort::All);
    if (way.spendsXp && !saves)
        TrainingService::AutoSpend(career->hero,
                                   {GameFlow::PlayerPosition(*career), content.moments},
                                   content.balance, GameFlow::PlayerOrigin(*career));
    constexpr float kFresh = 0.88f;
    const bool rests = way.restsWhenTired &&
                       (career->hero.energy < kFresh || GameFlow::MidweekGamesAhead(*career) > 0);
    career->state.weekFocus = rests ? WeekFocus::Rest : WeekFocus::Training;
    if (onWeek) onWeek(*career);
}
