#include "UI/Screens/Tables/CalendarPage.h"

#include <algorithm>
#include <array>
#include <map>
#include <optional>

#include "Context/SeasonDate.h"
#include "Core/L.h"
#include "Core/Plural.h"
#include "Flow/Hero.h"
#include "Flow/Week/Dates.h"
#include "Match/MatchMark.h"
#include "Platform/Lists.h"
#include "Season/CalendarFeed.h"
#include "Season/LeagueService.h"
#include "UI/Kit/ClubLook.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/World/Dossier.h"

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

struct Look {
    std::string_view colour, name;
};
Look LookOf(Competition competition) {
    switch (competition) {
        case Competition::DomesticCup:
            return {"event--cup", "кубок страны"};
        case Competition::Continental:
            return {"event--continental", "еврокубок"};
        case Competition::National:
            return {"event--national", "сборная"};
        case Competition::WinterBreak:
            return {"event--break", "перерыв"};
        case Competition::League:
            break;
    }
    return {"event--league", "чемпионат"};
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
    SectionHead(list, date.MonthName() + " " + std::to_string(date.Year),
                {.note = matches > 0 ? note : "", .band = true});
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
        if (fresh) table->second = LeagueService::SortedTable(*division);
        const auto row =
            std::find_if(table->second.begin(), table->second.end(),
                         [&](const ClubStanding& one) { return one.clubId == clubId; });
        return static_cast<int>(row - table->second.begin()) + 1;
    }

private:
    const WorldContext world;
    std::map<const LeagueState*, LeagueService::Table> tables;
};

std::string WhereAndWhat(const Entry& entry) {
    std::string text = L::T(!entry.venueKnown ? "Поле не определено"
                            : entry.home      ? "Дома"
                                              : "В гостях");
    if (entry.competition != Competition::League)
        text += " · " + (IsNational(entry) ? std::string(L::T("Сборная")) : entry.competitionName);
    return entry.roundName.empty() ? text : text + " · " + entry.roundName;
}

void AddOutcome(Element& row, const Entry& entry, int place) {
    Element& end = row.New("event__end");
    if (entry.played) {
        const Result result = entry.Result();
        Label(end, Type::Value, L::F("{0}:{1}", entry.goalsFor, entry.goalsAgainst));
        Label(end, Type::Mini,
              L::T(result == Result::Win    ? "ПОБЕДА"
                   : result == Result::Draw ? "НИЧЬЯ"
                                            : "ПОРАЖЕНИЕ"),
              result == Result::Win    ? Tone::Good
              : result == Result::Draw ? Tone::Quiet
                                       : Tone::Bad);
    } else if (place > 0) {
        Label(end, Type::Value, "#" + std::to_string(place), Tone::Quiet);
        Label(end, Type::Mini, L::T("в таблице"), Tone::Quiet);
    } else {
        Label(end, Type::Value, "—", Tone::Quiet);
    }
}

Element& AddEvent(Element& list, const Entry& entry, const Tap& tap = {}) {
    Element& row = tap ? list.NewButton("event") : list.New("event");
    if (tap) row.OnClick(tap);
    row.AddClass(LookOf(entry.competition).colour);
    Element& date = row.New("event__date");
    const SeasonDate day = SeasonDate::Of(entry.date);
    Label(date, Type::Strong, day.Short());
    Label(date, Type::Mini, day.WeekDayCode(), Tone::Quiet);
    return row;
}

void AddBreak(Element& list, const Entry& entry) {
    Element& copy = AddEvent(list, entry).New("event__copy event__copy--break");
    Label(copy, Type::Strong, entry.competitionName);
    Label(copy, Type::Note, entry.roundName, Tone::Quiet);
}

void AddMatch(Element& list, CareerScreen& screen, const Entry& entry, bool next, Places& places) {
    const Career& career = *screen.career;
    const WorldContext world = career.World();
    const Tap dossier = ToClub(screen, entry.opponentId);
    Element& row = AddEvent(list, entry, dossier);
    if (next) row.AddClass("event--next");
    if (entry.opponentId.empty())
        Label(row.New("crest"), Type::Value, "?", Tone::Quiet);
    else
        ClubLook::Crest(row, world, entry.opponentId);
    const bool club = !entry.opponentId.empty() && !IsNational(entry);

    Element& copy = row.New("event__copy");
    if (next) Badge(copy, L::T("СЛЕДУЮЩИЙ МАТЧ"));
    Label(copy, Type::Head,
          entry.opponentName.empty() ? std::string(L::T("Соперник по жеребьёвке"))
          : dossier                  ? entry.opponentName + " ›"
                                     : entry.opponentName);
    Label(copy, Type::Note, WhereAndWhat(entry), Tone::Quiet);
    if (entry.mark != MatchMark{})
        Label(copy, Type::Mini, L::T(MatchMarkText::Title(entry.mark)), Tone::Warn);
    else if (club && world.IsDerby(career.state.clubId, entry.opponentId))
        Label(copy, Type::Mini, L::T("ДЕРБИ"), Tone::Warn);
    AddOutcome(row, entry, club && !entry.played ? places.Of(entry.opponentId) : 0);
}

void AddCompetitions(Element& list, const std::vector<Entry>& shown) {
    Element& legend = Legend(list);
    std::vector<Competition> told;
    for (const Entry& entry : shown) {
        if (Contains(told, entry.competition)) continue;
        told.push_back(entry.competition);
        const Look look = LookOf(entry.competition);
        LegendItem(legend, look.colour, L::T(look.name));
    }
}

void ScrollToNearest(ScrollView& list) {
    const Element* match = list.Find(kNearest);
    if (!match) return;
    const float monthHead = 40;
    list.ScrollTo({0, list.Offset().y + match->ScreenRect().y - list.ScreenRect().y - monthHead});
}

struct Schedule {
    std::vector<Entry> shown;
    const Entry* nearest = nullptr;  // to come
    bool nearestIsNext = false;      // and no match of the other side before it
};

void AddSchedule(ScrollView& list, CareerScreen& screen, const Schedule& schedule) {
    Places places(screen.career->World());
    int month = 0;
    for (const Entry& entry : schedule.shown) {
        if (MonthKey(entry) != month) AddMonth(list, schedule.shown, entry);
        month = MonthKey(entry);
        const bool nearest = &entry == schedule.nearest;
        if (entry.competition == Competition::WinterBreak)
            AddBreak(list, entry);
        else
            AddMatch(list, screen, entry, nearest && schedule.nearestIsNext, places);
        if (nearest) list.Children().back()->name = kNearest;
    }
    AddCompetitions(list, schedule.shown);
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
    schedule.nearestIsNext = next && IsNational(*next) == national;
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
    if (called)
        Tabs(page, {L::T("Клуб"), L::T("Сборная")}, national, [this](int chosen) {
            side = static_cast<Side>(chosen);
            Refill();
        });
    if (schedule.shown.empty()) {
        Empty(Body(page), L::T("Расписания сейчас нет"), L::T("Клубный сезон не идёт."));
        return;
    }
    Element& tools = page.New("inset line line--middle");
    Label(tools, Type::Note, L::T("Счёт: твоя команда — соперник"), Tone::Quiet);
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
