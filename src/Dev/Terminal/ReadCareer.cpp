// A whole career as its player reads it, week by week, lived by a program: for whoever writes its
// texts. What comes back too often is found by counting its lines. Situations and offers stand
// above the date on which they come.
#include <fmt/format.h>

#include "Core/Money.h"
#include "Data/LifeTales.h"
#include "Dev/Terminal/Ask.h"
#include "Dev/Terminal/Terminal.h"
#include "Flow/Club/Events.h"
#include "Flow/Dates.h"
#include "Flow/Deals/Signing.h"
#include "Flow/Due.h"
#include "Flow/Hero.h"
#include "Flow/News/News.h"
#include "Flow/News/NextMatch.h"
#include "Flow/SeasonEnd/Ending.h"
#include "Flow/TransferNotice.h"
#include "Hero/InjuryService.h"
#include "Hero/SquadService.h"
#include "Hero/VoiceService.h"
#include "Honours/CareerLegacy.h"
#include "Life/LifeMomentService.h"
#include "Life/LifeStories.h"
#include "Life/LifeStoryDirector.h"
#include "Life/LifeStoryService.h"
#include "Platform/Lists.h"
#include "Platform/Text.h"
#include "Platform/Toolkit/Toolkit.h"
#include "Players/CareerPlayer.h"
#include "UI/Screens/Deals/StaffVoice.h"
#include "World/PlayerValueService.h"

namespace {

class ReadCareer : public CareerPlayer {
public:
    using CareerPlayer::CareerPlayer;

    void ShowOutcome(const EventOutcome& outcome) override {
        fmt::print("    > {}\n",
                   L::T(outcome.event.options[static_cast<size_t>(outcome.option)].text));
        for (const std::string& line : outcome.told)
            fmt::print("      {}\n", line);
    }

    void WeekPassed() override {
        spoken.clear();
        const Career& career = Open();
        const CareerState& state = career.state;
        const LifeMomentDef* moment = LifeMomentService::Active(state, career.content.tales);
        const LifeStoryDef* story =
            LifeStoryDirector::Visible(career.hero, state, career.content.tales);
        const std::string person =
            moment ? LifeMomentService::Person(career.hero, state, *moment) : "";
        const std::string evening = story ? LifeStoryService::Body(career.hero, state, *story) : "";
        const size_t moments = state.lifeMomentLog.size();
        const int step = story ? StepOf(*story) : 0;
        CareerPlayer::WeekPassed();
        if (moment && state.lifeMomentLog.size() > moments) {
            const auto choice = static_cast<size_t>(state.lifeMomentLog.back().choice);
            TellTale(moment->title, L::F(moment->text, person), moment->options[choice].text);
        }
        if (story && StepOf(*story) > step)
            TellTale(story->title, evening, LifeStoryService::State(state, story->number)->result);
    }

protected:
    void AtHub() override {
        TellWeek();
        CareerPlayer::AtHub();
    }

    void Answer(Due due) override {
        Career& career = Open();
        if (due == Due::Event) {
            const EventDef& event = *GameFlow::PendingEvent(career);
            fmt::print("  {}{}: {}\n", event.followUpOnly ? "… " : "", L::T(event.title),
                       L::T(event.text));
        } else if (due == Due::Interview) {
            const InterviewDef& interview = *GameFlow::PendingInterview(career);
            fmt::print("  {}: {}\n", L::T(interview.reporter), L::T(interview.question));
        } else if (due == Due::Offers) {
            TellOffers(career);
        } else if (due == Due::TransferNotice) {
            const TransferNotice& notice = *GameFlow::PendingTransferNotice(career);
            fmt::print("  ==> {} · {} · {}\n", career.World().ClubName(notice.terms.clubId),
                       Money::PerWeek(notice.terms.wagePerWeek), notice.until);
            for (const std::string& line : notice.news)
                fmt::print("      {}\n", line);
        } else if (due == Due::SeasonReport) {
            Terminal::ShowSeason(*GameFlow::PendingSeasonReport(career));
        }
        CareerPlayer::Answer(due);
    }

private:
    int StepOf(const LifeStoryDef& story) {
        const LifeStoryState* state = LifeStoryService::State(Open().state, story.number);
        return state ? state->step : 0;
    }

    // What he has lived through beside football, and how he answered or how it ended.
    static void TellTale(std::string_view title, const std::string& text, std::string_view answer) {
        fmt::print("  [{}] {}\n    > {}\n", L::T(title), text, L::T(answer));
    }

    // What each club gives and asks, beside what he is worth and earns.
    static void TellOffers(const Career& career) {
        const CareerState& state = career.state;
        const int64_t value =
            PlayerValueService::Value(career.hero, GameFlow::PlayerPosition(career),
                                      career.content.balance, GameFlow::PlayerOrigin(career));
        fmt::print("  Offers: {} · {} · {}\n", SquadService::RoleName(state.squadRole),
                   Money::Format(value), Money::PerWeek(state.wagePerWeek));
        for (const ContractOffer& offer : GameFlow::PendingOffers(career)) {
            const OfferSummary summary = GameFlow::SummaryOf(career, offer);
            fmt::print("    {} · {} · {}\n", career.World().ClubName(offer.clubId),
                       Money::PerWeek(offer.wagePerWeek),
                       Text::Join({summary.note, summary.price, summary.homeClub}, " "));
            for (const OfferSummary::Row& term : summary.terms)
                fmt::print("      {}: {}\n", term.title, term.text);
        }
    }

    // What is new on the hub: the report, the first headline, and who speaks to him.
    void TellWeek() {
        Career& career = Open();
        std::vector<std::string> news;
        std::vector<std::string> report;
        for (const ReportLine& line : career.state.lastReport) {
            report.push_back(line.text);
            if (line.kind != LineKind::Account && !Contains(told, line.text))
                news.push_back(line.text);
        }
        told = std::move(report);
        if (const NewsList headlines = GameFlow::WeekNews(career);
            !headlines.empty() && GameFlow::HeadlineOf(career, headlines).text != headline)
            news.push_back("# " + (headline = GameFlow::HeadlineOf(career, headlines).text));
        const NextMatch next = GameFlow::NextClubMatch(career);
        Element& voices = Toolkit::Root().New();
        StaffVoice::Add(voices, career, VoiceCue::WeekChoice);
        StaffVoice::Add(
            voices, career,
            InjuryService::IsInjured(career.hero) ? VoiceCue::Injured : VoiceCue::Billboard, &next);
        for (size_t i = 0; i < voices.Children().size(); ++i)
            if (std::string line = "@ " + voices.Child(i)->WholeText(); !Contains(spoken, line))
                spoken.push_back(line), news.push_back(std::move(line));
        voices.Remove();
        if (news.empty()) return;
        TellHead(career, next);
        for (const std::string& line : news)
            fmt::print("  {}\n", line);
    }

    static void TellHead(Career& career, const NextMatch& next) {
        const std::string& club = career.state.clubId;
        fmt::print("\n{} · {} · OVR {} · {}, {} · {} · {}\n",
                   SeasonDate::Of(GameFlow::CalendarDate(career)).WithYear(), career.hero.ageYears,
                   GameFlow::HeroOvr(career), career.World().ClubName(club),
                   GameFlow::PlaceLineOf(career, club), Money::Format(career.hero.money),
                   next.exists ? next.eyebrow + " " + next.when : next.idleTitle);
    }

    std::vector<std::string> told, spoken;  // what he has read this week
    std::string headline;
};

}  // namespace

int Terminal::ReadCareer(const Content& content, const std::string& positionId,
                         const std::string& countryId, int seed, const std::string& way) {
    const PositionDef* position = PositionNamed(content, positionId);
    const CountryDef* country = CountryNamed(content, countryId);
    const WayToPlay* found = FindWay(way);
    if (!found) fmt::print(stderr, "Nobody plays \"{}\".\n", way);
    if (!position || !country || !found) return 1;
    const auto& origins = content.origins;
    ::ReadCareer reader(content, *found,
                        {.seed = seed,
                         .countryId = countryId,
                         .positionId = positionId,
                         .originId = origins[static_cast<size_t>(seed) % origins.size()].id});
    constexpr int kLongest = 24;
    reader.LiveSeasons(kLongest);
    Career& career = reader.Open();
    fmt::print("\n{}\n", GameFlow::VerdictOf(career).title);
    for (const std::string& line :
         CareerLegacy::PathLines(career.hero, career.state, career.data.national, content.tales,
                                 GameFlow::PlayerOrigin(career)))
        fmt::print("  {}\n", line);
    return 0;
}
