// A career, week by week: what it tells, what waits for an answer, and what there is to train.
#include <fmt/format.h>

#include "Core/Money.h"
#include "Data/Attributes.h"
#include "Deals/StartOffersService.h"
#include "Dev/Terminal/Ask.h"
#include "Dev/Terminal/Terminal.h"
#include "Flow/Club/Events.h"
#include "Flow/Club/Interrupts.h"
#include "Flow/Club/Place.h"
#include "Flow/Dates.h"
#include "Flow/Deals/Signing.h"
#include "Flow/Due.h"
#include "Flow/Hero.h"
#include "Flow/Names.h"
#include "Flow/News/NextMatch.h"
#include "Flow/SeasonEnd/Ending.h"
#include "Flow/Start/NewCareer.h"
#include "Flow/Start/OpenCareer.h"
#include "Flow/Week/AdRewards.h"
#include "Flow/Week/Calendar.h"
#include "Flow/Week/EnergyOffer.h"
#include "Hero/SquadService.h"
#include "Hero/TrainingService.h"
#include "Hero/WeekFocusService.h"
#include "Life/EventService.h"
#include "Match/MatchResult.h"
#include "Platform/Files.h"
#include "Platform/Json.h"
#include "Players/CareerPlayer.h"

namespace {

const std::string kSaved = "build/career.json";

[[noreturn]] void Leave(const Career& career) {
    const bool safe = Files::Write(kSaved, WriteJson(career.data));
    fmt::print("\nYour career {}.\n", safe ? "waits for you" : "could not be saved");
    std::exit(safe ? 0 : 1);
}

class TerminalCareer : public CareerPlayer {
public:
    using CareerPlayer::CareerPlayer;

    void ShowOutcome(const EventOutcome& outcome) override {
        for (const std::string& line : outcome.told)
            fmt::print("  {}\n", line);
        for (const OutcomeLine& change : outcome.changes)
            fmt::print("  {} {}", change.label, change.value);
        fmt::print("\n");
    }
    void WeekPassed() override {}  // he trains when he wants to

protected:
    // ---- The hub ----

    void AtHub() override {
        TellNews();
        std::string wish;
        do {
            ShowWeek();
            fmt::print("{} · t trains · f changes the week's focus · q leaves\n",
                       GameFlow::CalendarCanPlay(Open()) ? "Enter plays · s lets it be played"
                                                         : "Enter goes on");
            wish = Terminal::AskLine().value_or("q");
            if (wish == "q") Leave(Open());
            if (wish == "t")
                Train();
            else if (wish == "f")
                ChangeFocus();
            else if (!wish.empty() && wish != "s")
                fmt::print("There is no \"{}\" here.\n", wish);
        } while (!wish.empty() && wish != "s");
        watches = wish == "s";
        OfferEnergy();
        GameFlow::CalendarAction(Open());
    }

    MatchResult PlayMatch(const MatchSetup& setup) override {
        return watches ? CareerPlayer::PlayMatch(setup) : Terminal::LiveMatch(setup);
    }

    // ---- What waits for an answer; the rest is answered for him ----

    void Answer(Due due) override {
        TellNews();
        Career& career = Open();
        switch (due) {
            case Due::Event: {
                const EventDef event = *GameFlow::PendingEvent(career);
                return GameFlow::ChooseEventOption(
                    career, Ask(event.title, event.text, event.options, [&](int option) {
                        return EventService::IsOptionAvailable(
                            event, option, {career.hero, career.content.lifestyle});
                    }));
            }
            case Due::Interview: {
                const InterviewDef& interview = *GameFlow::PendingInterview(career);
                return GameFlow::ChooseInterviewOption(
                    career, Ask(interview.reporter, interview.question, interview.options,
                                [](int) { return true; }));
            }
            case Due::Offers:
                return AnswerOffers();
            case Due::SeasonReport:
                Terminal::ShowSeason(*GameFlow::PendingSeasonReport(career));
                return CareerPlayer::Answer(due);
            default:
                return CareerPlayer::Answer(due);
        }
    }

private:
    void TellNews() {
        const auto& report = Open().state.lastReport;
        std::string news;
        for (const ReportLine& line : report)
            news += "  " + line.text + "\n";
        if (news != told) fmt::print("\n{}", news);
        told = std::move(news);
    }

    void ShowWeek() {
        Career& career = Open();
        const PlayerState& hero = career.hero;
        const CareerState& state = career.state;
        fmt::print("\n{} · {} {}, {} · OVR {} · {}, {}\n",
                   SeasonDate::Of(GameFlow::CalendarDate(career)).WithYear(), hero.firstName,
                   hero.lastName, hero.ageYears, GameFlow::HeroOvr(career),
                   career.World().ClubName(state.clubId),
                   GameFlow::PlaceLineOf(career, state.clubId));
        fmt::print("energy {:.0f} % · morale {:.0f} % · trust {} / {} / {} · {} · {} XP · {}\n",
                   hero.energy * 100, hero.morale * 100, state.coachTrust, state.teamTrust,
                   state.fanTrust, Money::Format(hero.money), hero.xp,
                   WeekFocusService::Title(state.weekFocus));
        const NextMatch next = GameFlow::NextClubMatch(career);
        if (!next.exists) return fmt::print("{}. {}\n", next.idleTitle, next.idleNote);
        fmt::print("{} · {} · {}, {} · {}\n", next.eyebrow, next.when,
                   career.World().ClubName(next.opponentId), next.playerIsHome ? "at home" : "away",
                   SquadService::RoleName(state.squadRole));
    }

    void Train() {
        Career& career = Open();
        const BalanceConfig& config = career.content.balance;
        const OriginDef* origin = GameFlow::PlayerOrigin(career);
        const std::vector<AttributeType> worth =
            TrainingService::Attributes({GameFlow::PlayerPosition(career), career.content.moments},
                                        career.hero.attributes, config);
        for (size_t i = 0; i < worth.size(); ++i) {
            const int value = career.hero.attributes[static_cast<size_t>(worth[i])];
            fmt::print("  {}  {} {} · {} XP\n", i + 1, AttributeNames::Ru(worth[i]), value,
                       TrainingService::UpgradeCost(value, worth[i], config, origin));
        }
        fmt::print("You have {} XP.\n", career.hero.xp);
        const auto choice = Terminal::AskNumber(worth.size());
        if (choice && !TrainingService::TryUpgradeAttribute(
                          career.hero, worth[static_cast<size_t>(*choice)], config, origin))
            fmt::print("That's more than you have.\n");
        GameFlow::RefreshSquadRole(career);
    }

    void ChangeFocus() {
        WeekFocus& focus = Open().state.weekFocus;
        focus = focus == WeekFocus::Training ? WeekFocus::Rest : WeekFocus::Training;
    }

    void OfferEnergy() {
        Career& career = Open();
        if (!GameFlow::ShouldOfferEnergy(career)) return;
        GameFlow::MarkEnergyOffered(career);
        const EnergyDrinkDef* drink = GameFlow::OfferDrink(career);
        fmt::print("You're too tired to start. Enter plays on{}{}\n",
                   drink ? " · d drinks: " + std::string(L::T(drink->displayName)) : "",
                   GameFlow::CanAdEnergy(career) ? " · r rests on the house" : "");
        const std::string wish = Terminal::AskLine().value_or("");
        if (wish == "d" && drink) fmt::print("{}\n", GameFlow::BuyDrink(career, *drink));
        if (wish == "r") GameFlow::AdRestoreEnergy(career);
    }

    template <class Open>
    int Ask(const std::string& title, const std::string& text,
            const std::vector<EventOption>& options, Open open) {
        fmt::print("\n{}\n  {}\n", L::T(title), L::T(text));
        std::vector<int> choices;
        for (int i = 0; i < static_cast<int>(options.size()); ++i) {
            if (!open(i)) continue;
            choices.push_back(i);
            fmt::print("  {}  {}\n", choices.size(), L::T(options[static_cast<size_t>(i)].text));
        }
        const auto choice = Terminal::AskNumber(choices.size());
        if (!choice) Leave(this->Open());
        return choices[static_cast<size_t>(*choice)];
    }

    void AnswerOffers() {
        Career& career = Open();
        const auto& offers = GameFlow::PendingOffers(career);
        size_t count = 0;
        for (const ContractOffer& offer : offers) {
            const OfferSummary summary = GameFlow::SummaryOf(career, offer);
            fmt::print("\n  {}  {} · {} · {}\n     {}\n", ++count,
                       career.World().ClubName(offer.clubId), Money::PerWeek(offer.wagePerWeek),
                       summary.term, summary.note);
            for (const OfferSummary::Row& term : summary.terms)
                fmt::print("     {}: {}\n", term.title, term.text);
        }
        const bool free = !GameFlow::MustChoose(career);
        if (free) fmt::print("\n  {}  stay\n", ++count);
        const auto choice = Terminal::AskNumber(count);
        if (!choice) Leave(career);
        if (*choice == static_cast<int>(offers.size())) return GameFlow::DeclineOffers(career);
        GameFlow::AcceptOffer(career, *choice);
    }

    std::string told;      // the news that he has read
    bool watches = false;  // the match is played for him
};

// ---- The first day ----

const OriginDef* AskOrigin(const Content& content) {
    std::vector<const OriginDef*> origins;
    for (const OriginDef& origin : content.origins)
        if (!origin.hidden) origins.push_back(&origin);
    for (size_t i = 0; i < origins.size(); ++i)
        fmt::print("  {}  {}. {}\n", i + 1, L::T(origins[i]->displayName),
                   L::T(origins[i]->essence));
    const auto choice = Terminal::AskNumber(origins.size());
    return choice ? origins[static_cast<size_t>(*choice)] : nullptr;
}

std::unique_ptr<SaveData> Begin(const Content& content, const PositionDef& position,
                                const CountryDef& country, int seed) {
    const auto name = GameFlow::RandomPlayerName(content, &country);
    const OriginDef* origin = AskOrigin(content);
    if (!origin) return nullptr;
    auto data = std::make_unique<SaveData>();
    Career career{content, *data, Random(seed)};
    const auto& offers =
        GameFlow::BeginCareer(career, {name.first, name.last, 9, &position, &country, origin});
    for (size_t i = 0; i < offers.size(); ++i)
        fmt::print("  {}  {}, {} · {}. {}\n", i + 1, offers[i].clubName, offers[i].divisionName,
                   Money::PerWeek(offers[i].wagePerWeek), offers[i].priceLine);
    const auto choice = Terminal::AskNumber(offers.size());
    if (!choice) return nullptr;
    GameFlow::SignFirstContract(career, *choice);
    return data;
}

std::unique_ptr<SaveData> Saved() {
    const auto text = Files::Read(kSaved);
    auto data = std::make_unique<SaveData>();
    return text && ReadJson(*text, *data) ? std::move(data) : nullptr;
}

}  // namespace

void Terminal::ShowSeason(const SeasonReport& report) {
    fmt::print("\n{}\n{} {}\n{}\n", report.title, report.verdictEyebrow, report.verdict,
               report.verdictNote);
    for (const SeasonReport::Block& block : report.blocks) {
        fmt::print("\n{}\n", block.header);
        for (const SeasonReport::Entry& entry : block.entries)
            fmt::print("  {} {}\n", entry.text, entry.value);
    }
}

int Terminal::PlayCareer(const Content& content, const std::string& positionId,
                         const std::string& countryId, int seed) {
    std::unique_ptr<SaveData> data = positionId.empty() ? Saved() : nullptr;
    if (!data) {
        const PositionDef* position =
            PositionNamed(content, positionId.empty() ? "st" : positionId);
        const CountryDef* country = CountryNamed(content, countryId);
        if (!position || !country) return 1;
        data = Begin(content, *position, *country, seed);
    }
    if (!data) return 0;
    TerminalCareer player(content, *FindWay("sensible"), std::move(data), seed);
    GameFlow::ContinueCareer(player.Open());
    while (!player.Open().hero.retired)
        player.LiveWeek();
    Files::Delete(kSaved);  // the next one begins anew
    fmt::print("\nYour career is over: {}.\n", GameFlow::VerdictOf(player.Open()).title);
    return 0;
}
