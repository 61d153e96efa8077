#include "Players/AnyDeeds.h"

#include <algorithm>
#include <iterator>
#include <string>
#include <vector>

#include "Context/HisClub.h"
#include "Data/BalanceConfig.h"
#include "Data/Content.h"
#include "Deals/AgentBriefService.h"
#include "Flow/Career.h"
#include "Flow/Club/Events.h"
#include "Flow/Deals/ClubTalk.h"
#include "Flow/Deals/Interest.h"
#include "Flow/Deals/People.h"
#include "Flow/Deals/Sponsors.h"
#include "Flow/Deals/Staff.h"
#include "Flow/Hero.h"
#include "Flow/Money.h"
#include "Flow/Names.h"
#include "Flow/National/Status.h"
#include "Flow/News/Social.h"
#include "Flow/SeasonEnd/Ending.h"
#include "Flow/Week/AdRewards.h"
#include "Flow/Week/Consumables.h"
#include "Flow/Week/EnergyOffer.h"
#include "Hero/EnergyService.h"
#include "Hero/EnergyTrackService.h"
#include "Hero/InjuryService.h"
#include "Hero/ReputationService.h"
#include "Hero/TrainingService.h"
#include "Hero/TrustService.h"
#include "Life/FreeTimeService.h"
#include "Life/HomeService.h"
#include "Life/InvestmentOpportunityService.h"
#include "Life/LifeContext.h"
#include "Life/LifeMomentService.h"
#include "Life/LifePlanService.h"
#include "Life/LifeProjectService.h"
#include "Life/LifeStories.h"
#include "Life/LifeStoryDirector.h"
#include "Life/LifeStoryService.h"
#include "Life/LifeSupportService.h"
#include "Life/LifestyleService.h"
#include "Life/RelationsService.h"
#include "Life/SavingsGoalService.h"
#include "Life/StaffService.h"
#include "Match/Injuries.h"
#include "Match/PerkService.h"
#include "Platform/Random.h"
#include "Press/HeroPostService.h"
#include "Press/PlayerPosts.h"
#include "Press/SocialAccounts.h"
#include "Records/SaveData.h"

namespace {

// One of a list, or none of an empty one.
template <class List>
auto AnyOf(List& list, Random& dice) -> decltype(&*std::begin(list)) {
    const auto count = static_cast<int>(std::size(list));
    return count == 0 ? nullptr : &*std::next(std::begin(list), dice.Next(count));
}

template <class Enum>
Enum AnyUpTo(Enum last, Random& dice) {
    return static_cast<Enum>(dice.Next(static_cast<int>(last) + 1));
}

// ---- His club and others ----

void AnswerAClub(Career& career, Random& dice) {
    const std::vector<ClubInterest> clubs = GameFlow::InterestList(career);
    const ClubInterest* club = AnyOf(clubs, dice);
    if (!club) return;
    if (dice.Next(3) == 0)
        GameFlow::DeclineInterest(career, club->clubId);
    else
        GameFlow::RespondToInterest(career, club->clubId);
}

void TalkToHisClub(Career& career, Random& dice) {
    using ClubTalkService::Request, ClubTalkService::Tone;
    GameFlow::TalkToClub(career, static_cast<Request>(dice.Next(3)),
                         static_cast<Tone>(dice.Next(3)));
}

void ChooseAnEnd(Career& career, Random& dice) {
    const std::vector<LateGoal> goals = GameFlow::LateGoalsAvailable(career);
    if (const LateGoal* goal = AnyOf(goals, dice)) GameFlow::ChooseLateGoal(career, *goal);
}

// ---- Those who work for him ----

void HireSomebody(Career& career, Random& dice) {
    const PeopleRole role = AnyUpTo(PeopleRole::Coach, dice);
    for (const Specialist& one : GameFlow::Candidates(career, role))
        if (GameFlow::Hire(career, role, one.id)) return;
}

void OrderClubs(Career& career, Random& dice) {
    const auto places = AgentBriefService::WhereOptions(career.World(), career.state);
    GameFlow::SetAgentBrief(career, *AnyOf(places, dice));
    GameFlow::SetAgentBrief(career, AnyUpTo(AgentBriefPriority::Euro, dice));
}

void OrderBrands(Career& career, Random& dice) {
    GameFlow::SetMarketerBrief(career, {AnyUpTo(MarketerBriefWhat::Money, dice),
                                        AnyUpTo(MarketerBriefClean::DirtyWanted, dice),
                                        AnyUpTo(MarketerBriefPriority::Long, dice)});
}

void LookForOthers(Career& career, Random& dice) {
    GameFlow::AdRerollMarket(career, AnyUpTo(PeopleRole::Coach, dice));
    if (const AgentState* agent = AnyOf(career.state.agentOffers, dice))
        GameFlow::AdReveal(career, PeopleRole::Agent, std::string(agent->id));
}

void BreakWithABrand(Career& career, Random& dice) {
    if (const SponsorContract* deal = AnyOf(career.hero.sponsors, dice))
        GameFlow::BreakSponsor(career, std::string(deal->sponsorId));
}

// ---- Training ----

void Train(Career& career, Random& dice) {
    PlayerState& hero = career.hero;
    const BalanceConfig& config = career.content.balance;
    const auto attribute = static_cast<AttributeType>(dice.Next(std::ssize(hero.attributes)));
    TrainingService::TryUpgradeAttribute(hero, attribute, config, GameFlow::PlayerOrigin(career));
    if (dice.Next(2)) TrainingService::TryUpgradeWeakFoot(hero, config);
    if (dice.Next(2)) TrainingService::TryUpgradePenalty(hero, config);
    if (dice.Next(2)) EnergyTrackService::TryUpgrade(hero, config);
}

void ChooseFocus(Career& career, Random& dice) {
    const auto useful =
        TrainingService::Attributes({GameFlow::PlayerPosition(career), career.content.moments});
    career.hero.developmentFocus = dice.Next(4) ? static_cast<int>(*AnyOf(useful, dice)) + 1 : 0;
}

void ChangeSkills(Career& career, Random& dice) {
    const BalanceConfig& config = career.content.balance;
    const int places = PerkService::Slots(GameFlow::HeroOvr(career), config);
    const PerkDef& skill = *AnyOf(career.content.perks, dice);
    // Training leaves him less than any skill costs.
    if (!PerkService::IsUnlocked(career.hero, skill))
        career.hero.xp += PerkService::Cost(career.hero, skill, config);
    if (PerkService::TryUnlock(career.hero, skill, config))
        PerkService::AfterUnlock(career.hero, skill, places);
    else if (!PerkService::Bench(career.hero, skill))
        PerkService::Activate(career.hero, skill, places);
}

// ---- What he owns ----

void Buy(Career& career, Random& dice) {
    const LifeContext life = GameFlow::LifeOf(career);
    const LifestyleItemDef& item = *AnyOf(life.pool, dice);
    if (!LifestyleService::IsOwned(life.player, item)) LifestyleService::TryBuy(life, item, true);
}

const LifestyleItemDef* AnyOwned(const LifeContext& life, Random& dice) {
    const OwnedItem* owned = AnyOf(life.player.ownedLifestyle, dice);
    return owned ? LifestyleService::Find(life.pool, owned->id) : nullptr;
}

void SellSomething(Career& career, Random& dice) {
    const LifeContext life = GameFlow::LifeOf(career);
    if (const LifestyleItemDef* item = AnyOwned(life, dice)) LifestyleService::Sell(life, *item);
}

void UseAnother(Career& career, Random& dice) {
    const LifeContext life = GameFlow::LifeOf(career);
    if (const LifestyleItemDef* item = AnyOwned(life, dice))
        LifestyleService::SetActive(life.player, life.pool, *item);
}

void PartWithHelp(Career& career, Random& dice) {
    const auto staff = StaffService::Everybody(career.hero, career.content.lifestyle);
    if (const auto* person = AnyOf(staff, dice))
        StaffService::Dismiss(career.hero, **person, LifeChronicle::Now(career.state), false);
}

void FurnishHome(Career& career, Random& dice) {
    const auto all = HomeService::All();
    HomeService::Buy(GameFlow::LifeOf(career), AnyOf(all, dice)->id);
}

void Save(Career& career, Random& dice) {
    const LifeContext life = GameFlow::LifeOf(career);
    const auto wishes = SavingsGoalService::Wishes(life);
    if (dice.Next(4) == 0)
        SavingsGoalService::Clear(career.state);
    else if (const auto* wish = AnyOf(wishes, dice))
        SavingsGoalService::Choose(life, *wish);
}

void Invest(Career& career, Random& dice) {
    const auto ventures = InvestmentOpportunityService::Offers(
        career.hero, career.state, career.content.lifestyle, GameFlow::WeeklyIncome(career));
    if (const auto* venture = AnyOf(ventures, dice))
        InvestmentOpportunityService::Place(career.hero, career.state, **venture, career.random);
}

// ---- His evenings and those close to him ----

void SpendEvening(Career& career, Random& dice) {
    const BalanceConfig& config = career.content.balance;
    const auto options = FreeTimeService::Options(career.hero, career.state, config);
    if (const FreeTimeActivity* activity = AnyOf(options, dice))
        FreeTimeService::Take(*activity, career.hero, career.state, config);
}

void PlanEvenings(Career& career, Random& dice) {
    if (career.state.lifePlanActive) return LifePlanService::Cancel(career.state);
    LifePlanService::Start(career.hero, career.state, *AnyOf(LifePlanService::Kinds, dice),
                           *AnyOf(LifePlanService::Lengths, dice));
}

void VisitSomebody(Career& career, Random& dice) {
    RelationsService::Visit(career.hero, career.state, AnyUpTo(RelationsLine::Home, dice),
                            career.content.balance);
}

void AnswerMoment(Career& career, Random& dice) {
    const LifeMomentDef* moment = LifeMomentService::Active(career.state, career.content.tales);
    if (!moment) return;
    if (dice.Next(4) == 0)
        LifeMomentService::Dismiss(career.state);
    else
        LifeMomentService::Choose(career.hero, career.state, career.content.balance, *moment,
                                  dice.Next(2), GameFlow::HomeNameBank(career));
}

void GoOnWithStory(Career& career, Random& dice) {
    const LifeStoryDef* story =
        LifeStoryDirector::Visible(career.hero, career.state, career.content.tales);
    if (!story) return;
    const LifeStoryState* state = LifeStoryService::State(career.state, story->number);
    if (dice.Next(5) == 0)
        LifeStoryDirector::Dismiss(career.state, story->number);
    else
        LifeStoryService::Choose(career.hero, career.state, career.content.balance, *story,
                                 state ? state->step : 0, dice.Next(2));
}

void FollowProject(Career& career, Random& dice) {
    const LifeContext life = GameFlow::LifeOf(career);
    const LifeProjectDef& project = *AnyOf(life.tales.projects, dice);
    const LifeProjectState* state = LifeProjectService::State(life.career, project);
    if (!state)
        LifeProjectService::Start(life, project);
    else if (dice.Next(6) == 0)
        LifeProjectService::Pause(life.player, life.career, project, !state->paused);
    else if (dice.Next(6) == 0)
        LifeProjectService::Replan(life, project);
    else
        LifeProjectService::Advance(life, {project, state->step, dice.Next(2) == 0});
}

void PayForHelp(Career& career, Random& dice) {
    const BalanceConfig& config = career.content.balance;
    const LifeSupport kind = dice.Next(2) ? LifeSupport::Meals : LifeSupport::Recovery;
    if (!LifeSupportService::State(career.hero, kind))
        LifeSupportService::Buy(career.hero, career.state, kind, config);
    else if (dice.Next(3) == 0)
        LifeSupportService::Cancel(career.hero, career.state, kind);
    else
        LifeSupportService::SetAutoRenew(career.hero, kind, dice.Next(2) == 0);
    if (dice.Next(3) == 0) LifeSupportService::Psychology(career.hero, career.state, config);
}

void UseAService(Career& career, Random& dice) {
    GameFlow::BuyConsumable(career, *AnyOf(career.content.consumables, dice));
}

void RestoreHimself(Career& career, Random& dice) {
    if (dice.Next(2)) GameFlow::AdRestoreEnergy(career);
    if (dice.Next(2)) GameFlow::AdRestoreMorale(career);
    if (dice.Next(2)) GameFlow::BuyDrink(career, *AnyOf(career.content.drinks, dice));
}

// ---- The network ----

void FollowSomebody(Career& career, Random& dice) {
    const auto& followed = career.hero.social.subscriptions;
    if (const std::string* account = dice.Next(2) ? AnyOf(followed, dice) : nullptr)
        return GameFlow::Unsubscribe(career, std::string(*account));
    const auto press = SocialAccounts::Directory();
    const auto& clubs = career.World().DivisionOfClub(career.state.clubId)->clubIds;
    GameFlow::Subscribe(
        career, dice.Next(2) ? *AnyOf(press, dice) : SocialAccounts::Club(*AnyOf(clubs, dice)));
}

void AnswerMessage(Career& career, Random& dice) {
    if (const SocialMessage* message = AnyOf(career.hero.social.messages, dice))
        GameFlow::AnswerMessage(career, *message, dice.Next(2));
}

void Post(Career& career, Random& dice) {
    if (career.hero.social.pending.kind == HeroPostKind::None) return;
    if (dice.Next(4) == 0) return GameFlow::DismissHeroPost(career);
    const auto tones = HeroPostService::Tones(career.hero.social.pending.kind);
    const HeroPostTone* tone = AnyOf(tones, dice);
    GameFlow::PublishHeroPost(career, tone ? *tone : HeroPostTone::None);
}

void ReadNetwork(Career& career, Random& dice) {
    const NewsList& posts = GameFlow::SocialFeed(career).forYou;
    if (const NewsItem* post = AnyOf(posts, dice);
        post && PlayerPosts::CanReply(career.hero.social, *post))
        GameFlow::ReplyToPost(career, NewsItem(*post), AnyUpTo(PlayerReplyTone::Jab, dice));
    const auto& polls = career.hero.social.polls;
    if (const SocialPoll* poll = AnyOf(polls, dice); poll && !poll->names.empty())
        GameFlow::VoteInPoll(career, static_cast<size_t>(polls.IndexOf(poll)),
                             dice.Next(static_cast<int>(poll->names.size())));
}

// ---- What happens to him ----

// A situation with such an answer, if one may come to him now.
void ComeTo(Career& career, Random& dice, bool (*answer)(const EventOption& option)) {
    std::vector<std::string> situations;
    for (const EventDef& event : career.content.events)
        if (std::any_of(event.options.begin(), event.options.end(), answer))
            situations.push_back(event.id);
    GameFlow::RaiseDirectedEvent(career, *AnyOf(situations, dice));
}

constexpr AnyDeed kDeeds[] = {
    // his club and others
    {"answers a club", 8, AnswerAClub},
    {"talks to his club", 12, TalkToHisClub},
    {"asks for a new contract", 30,
     [](Career& career, Random&) { GameFlow::OpenRenewalTalk(career); }},
    {"chooses how to end", 60, ChooseAnEnd},
    {"says goodbye to his country", 300,
     [](Career& career, Random&) { GameFlow::AnnounceNationalFarewell(career); }},
    {"ends his career", 900, [](Career& career, Random&) { GameFlow::Retire(career); }},
    // those who work for him
    {"hires somebody", 20, HireSomebody},
    {"dismisses somebody", 60,
     [](Career& career, Random& dice) {
         GameFlow::Dismiss(career, AnyUpTo(PeopleRole::Coach, dice));
     }},
    {"sends his agent elsewhere", 40, OrderClubs},
    {"wants other brands", 40, OrderBrands},
    {"looks for other people", 40, LookForOthers},
    {"breaks with a brand", 200, BreakWithABrand},
    // training
    {"trains", 10, Train},
    {"trains something else", 40, ChooseFocus},
    {"changes his skills", 20, ChangeSkills},
    {"plans his week anew", 6,
     [](Career& career, Random& dice) {
         career.state.weekFocus = dice.Next(2) ? WeekFocus::Rest : WeekFocus::Training;
     }},
    {"is treated", 30, [](Career& career, Random&) { GameFlow::AdCutInjury(career); }},
    // what he owns
    {"buys something", 12, Buy},
    {"sells something", 40, SellSomething},
    {"uses another home or car", 40, UseAnother},
    {"parts with a helper", 60, PartWithHelp},
    {"furnishes his home", 40, FurnishHome},
    {"saves for something", 30, Save},
    {"invests", 30, Invest},
    // his evenings and those close to him
    {"spends an evening", 8, SpendEvening},
    {"plans his evenings", 30, PlanEvenings},
    {"visits somebody", 20, VisitSomebody},
    {"travels with his family", 20,
     [](Career& career, Random&) { HomeService::Trip(career.hero, career.state); }},
    {"answers a moment", 6, AnswerMoment},
    {"goes on with a story", 8, GoOnWithStory},
    {"follows a project", 10, FollowProject},
    {"pays for help", 20, PayForHelp},
    {"uses a service", 15, UseAService},
    {"restores himself", 10, RestoreHimself},
    // the network
    {"follows somebody", 40, FollowSomebody},
    {"answers a message", 8, AnswerMessage},
    {"writes a post", 6, Post},
    {"reads the network", 40, ReadNetwork},
    {"answers the storm", 10,
     [](Career& career, Random& dice) {
         GameFlow::AnswerStorm(career, AnyUpTo(StormAnswer::Snap, dice));
     }},
    // what happens to him
    {"meets with something", 12,
     [](Career& career, Random&) {
         career.state.interruptCooldown = 0;
         GameFlow::RollEvent(career);
     }},
    {"comes into money", 80, [](Career& career, Random&) { career.hero.money += 3'000'000; }},
    {"has lost his money", 150, [](Career& career, Random&) { career.hero.money = 0; }},
    {"is famous", 120, [](Career& career, Random&) { ReputationService::Add(career.hero, 300); }},
    {"may find, marry or lose somebody, or become a father", 20,
     [](Career& career, Random& dice) {
         ComeTo(career, dice, [](const EventOption& option) {
             return option.TurnsHisLife() || option.estrangesParents;
         });
     }},
    {"is offered help, or a thing", 6,
     [](Career& career, Random& dice) {
         ComeTo(career, dice,
                [](const EventOption& option) { return !option.grantsLifestyleId.empty(); });
     }},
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

std::span<const AnyDeed> AnyDeeds() {
    return kDeeds;
}
