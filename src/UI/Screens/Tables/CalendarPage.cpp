#include "UI/Screens/Tables/CalendarPage.h"

#include <algorithm>
#include <array>
#include <map>
#include <optional>

#include "Context/SeasonDate.h"
#include "Core/L.h"
#include "Core/Plural.h"
#include "Flow/Dates.h"
#include "Flow/Hero.h"
#include "Flow/News/NextMatch.h"
#include "Hero/CalendarFeed.h"
#include "Platform/Lists.h"
#include "Platform/Text.h"
#include "Season/LeagueService.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Tables/MatchRow.h"

using namespace Parts;
using CalendarFeed::Competition;
using CalendarFeed::Entry;
using StandingsService::Result;

namespace {

constexpr std::string_view kNearest = "nearest-match";

// Where he had read to. It holds for the day and the club; then the nearest match comes first
// again.
struct ReadTo {
    std::string clubId;
    Date day;
    std::array<std::optional<Point>, 2> offsets;
};

ReadTo& ReadToToday(Career& career) {
    ReadTo& read = career.Kept<ReadTo>();
    const Date today = GameFlow::CalendarDate(career);
    if (read.clubId != career.state.clubId || read.day != today)
        read = {career.state.clubId, today, {}};
    return read;
}

bool IsNational(const Entry& entry) {
    return entry.competition == Competition::National;
}

// ---- Months ----

int MonthKey(const Entry& entry) {
    return YearOf(entry.date) * 12 + MonthOf(entry.date);
}

void AddMonth(Element& list, const std::vector<Entry>& shown, const Entry& first) {
    int matches = 0, won = 0, drawn = 0, lost = 0;
    for (const Entry& entry : shown) {
        if (entry.competition == Competition::WinterBreak || MonthKey(entry) != MonthKey(first))
            continue;
        ++matches;
        if (!entry.played) continue;
        ++(entry.Result() == Result::Win ? won : entry.Result() == Result::Draw ? drawn : lost);
    }
    std::string note = Plural::Matches(matches);
    if (won + drawn + lost > 0) note = L::F("{0}В {1}Н {2}П", won, drawn, lost) + " · " + note;
    const SeasonDate date = SeasonDate::Of(first.date);
    SectionHead(list, date.MonthWithYear(), {.note = matches > 0 ? note : "", .band = true});
}

// ---- The season at a glance: a square for each match, month by month ----

const char* SquareOf(const Entry& entry, const Entry* nearest) {
    if (&entry == nearest) return "form-dot form-dot--now";
    if (!entry.played) return "form-dot form-dot--ahead";
    const Result result = entry.Result();
    return result == Result::Win    ? "form-dot form-dot--win"
           : result == Result::Draw ? "form-dot form-dot--draw"
                                    : "form-dot";
}

void AddSeason(Element& page, const std::vector<Entry>& shown, const Entry* nearest) {
    Element& months = page.New("season-months");
    months.SetRole("presentation");
    Element* squares = nullptr;
    int month = 0;
    for (const Entry& entry : shown) {
        if (entry.competition == Competition::WinterBreak) continue;
        if (MonthKey(entry) != month) {
            month = MonthKey(entry);
            const bool now = nearest && MonthKey(*nearest) == month;
            Element& block = months.New(now ? "season-month season-month--on" : "season-month");
            squares = &block.New("season-month__matches");
            Label(block, Type::Mini,
                  L::ToUpperGame(Text::First(SeasonDate::Of(entry.date).MonthName(), 3)));
        }
        squares->New(SquareOf(entry, nearest));
    }
}

// ---- Matches ----

// The opponent's place in his league. A table is sorted once for all matches against its clubs.
class Places {
public:
    explicit Places(const WorldContext& world) : world(world) {}

    int Of(const std::string& clubId) {
        const LeagueState* division = world.DivisionOfClub(clubId);
        if (!division || !LeagueService::Started(division)) return 0;
        auto [table, fresh] = tables.try_emplace(division);
        if (fresh) table->second = LeagueService::SortedTable(world, *division);
        const auto row =
            std::find_if(table->second.begin(), table->second.end(),
                         [&](const ClubStanding& one) { return one.clubId == clubId; });
        return static_cast<int>(row - table->second.begin()) + 1;
    }

private:
    const WorldContext world;
    std::map<const LeagueState*, LeagueService::Table> tables;
};

void ScrollToNearest(ScrollView& list) {
    const Element* match = list.Find(kNearest);
    if (!match) return;
    const float monthHead = 40;
    list.ScrollToTop(*match, monthHead);
}

struct Schedule {
    std::vector<Entry> shown;
    const Entry* nearest = nullptr;  // to come
    bool nearestIsNext = false;      // and no match of the other side before it
};

void AddSchedule(ScrollView& list, CareerScreen& screen, const Schedule& schedule) {
    const WorldContext world = screen.career->World();
    const LeagueState* league = world.DivisionOfClub(screen.career->state.clubId);
    Places places(world);
    int month = 0;
    for (const Entry& entry : schedule.shown) {
        if (MonthKey(entry) != month) AddMonth(list, schedule.shown, entry);
        month = MonthKey(entry);
        const bool nearest = &entry == schedule.nearest;
        const bool stands = !entry.played && !entry.opponentId.empty() && !IsNational(entry);
        Element& row =
            entry.competition == Competition::WinterBreak
                ? AddBreakRow(list, entry)
                : AddMatchRow(list, screen, entry,
                              {.next = nearest && schedule.nearestIsNext,
                               .place = stands ? places.Of(entry.opponentId) : 0,
                               .ownLeague = world.DivisionOfClub(entry.opponentId) == league});
        if (nearest) row.name = kNearest;
    }
    AddCompetitions(list, schedule.shown);
    Label(Inset(list), Type::Note, L::T("Счёт: твоя команда — соперник"), Tone::Quiet);
}

Schedule ScheduleOf(Career& career, const std::vector<Entry>& all, bool national) {
    const auto waits = [today = GameFlow::CalendarDate(career)](const Entry& entry) {
        return !entry.played && entry.competition != Competition::WinterBreak &&
               entry.date >= today;
    };
    Schedule schedule;
    for (const Entry& entry : all)
        if (IsNational(entry) == national) schedule.shown.push_back(entry);
    schedule.nearest = FirstOf(schedule.shown, waits);
    const Entry* next = FirstOf(all, waits);
    // A friendly of the summer comes before all that stands here.
    schedule.nearestIsNext = next && IsNational(*next) == national &&
                             GameFlow::NextClubMatch(career).kind != NextMatch::Kind::Friendly;
    return schedule;
}

std::string PlayedLine(const Career& career, const std::vector<Entry>& shown, bool national) {
    const CountryDef* country = GameFlow::HomeCountry(career);
    const std::string team = national && country ? WorldContext::NationalTeamName(country)
                                                 : career.World().ClubName(career.state.clubId);
    const auto matches = std::count_if(shown.begin(), shown.end(), [](const Entry& entry) {
        return entry.competition != Competition::WinterBreak;
    });
    const auto played = std::count_if(shown.begin(), shown.end(), [](const Entry& entry) {
        return entry.played && entry.competition != Competition::WinterBreak;
    });
    return matches > 0 ? L::F("{0} · сыграно {1} из {2}", team, played, matches) : team;
}

}  // namespace

void CalendarPage::Fill(Element& page) {
    Career& career = OpenCareer();
    const std::vector<Entry> all =
        CalendarFeed::Build(career.World(), career.data, GameFlow::SeasonWeeks(career));
    const bool called = std::any_of(all.begin(), all.end(), IsNational);
    const bool national = called && side == Side::National;
    const Schedule schedule = ScheduleOf(career, all, national);

    PageHead(page, L::T("Календарь"),
             {.back = [this] { Close(); }, .note = PlayedLine(career, schedule.shown, national)});
    if (!schedule.shown.empty()) AddSeason(page, schedule.shown, schedule.nearest);
    Element& tools = page.New("calendar-tools");
    if (called)
        Tabs(tools, {L::T("Клуб"), L::T("Сборная")}, national, [this](int chosen) {
            side = static_cast<Side>(chosen);
            Refill();
        });
    if (schedule.shown.empty()) {
        Empty(Body(page), L::T("Расписания сейчас нет: клубный сезон не идёт."), "");
        return;
    }
    ScrollView& list = Body(page, national ? "national" : "club");
    Button(tools, L::T(schedule.nearest ? "К ближайшему ↓" : "Нет ближайших матчей"),
           [&list] { ScrollToNearest(list); },
           {.enabled = schedule.nearest != nullptr, .link = true});
    AddSchedule(list, Screen(), schedule);

    // Once it stands on the screen it can be scrolled, and what he reads be remembered.
    std::optional<Point>& read = ReadToToday(career).offsets[national];
    list.After(0, [&list, &read] {
        if (read)
            list.ScrollTo(*read);
        else
            ScrollToNearest(list);
        list.On(EventKind::Scrolled, [&list, &read](Event&) { read = list.Offset(); });
    });
}
