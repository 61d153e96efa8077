#include "UI/Screens/Tables/MatchRow.h"

#include "Context/SeasonDate.h"
#include "Core/L.h"
#include "Match/MatchMark.h"
#include "Platform/Lists.h"
#include "Platform/Text.h"
#include "Season/ContinentalCups.h"
#include "UI/Art/ClubTheme.h"
#include "UI/Art/ProfileJersey.h"
#include "UI/Kit/ClubLook.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Ways.h"

using namespace Parts;
using CalendarFeed::Competition;
using CalendarFeed::Entry;
using StandingsService::Result;

namespace {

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

std::string WhereAndWhat(const Entry& entry) {
    const bool ofCup =
        entry.competition != Competition::League && entry.competition != Competition::National;
    // A play-off says where it is, and at a tournament of nations nobody is at home.
    if (!ofCup && !entry.venueKnown) return entry.roundName;
    std::string text = L::T(entry.venueKnown           ? entry.home ? "Дома" : "В гостях"
                            : entry.opponentId.empty() ? "Поле не определено"
                                                       : "Нейтральное поле");
    if (ofCup) text += " · " + entry.competitionName;
    return entry.roundName.empty() ? text : text + " · " + entry.roundName;
}

void AddOutcome(Element& row, const Entry& entry, const MatchRowLook& look) {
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
    } else if (look.place > 0) {
        Label(end, Type::Value, "#" + std::to_string(look.place), Tone::Quiet);
        Label(end, Type::Mini, L::T(look.ownLeague ? "в таблице" : "в своей лиге"), Tone::Quiet);
    } else {
        Label(end, Type::Value, "—", Tone::Quiet);
    }
}

Element& AddEvent(Element& list, const Entry& entry, const Tap& tap) {
    Element& row = tap ? list.NewButton("event") : list.New("event");
    if (tap) row.OnClick(tap);
    row.AddClass(LookOf(entry.competition).colour);
    return row;
}

void AddDate(Element& row, const Entry& entry) {
    Element& date = row.New("event__date");
    const SeasonDate day = SeasonDate::Of(entry.date);
    Label(date, Type::Strong, day.Figures());
    Label(date, Type::Mini, day.WeekDayCode(), Tone::Quiet);
}

std::string NameOf(const Entry& entry, bool leads) {
    if (entry.opponentName.empty()) return L::T("Соперник по жеребьёвке");
    return leads ? entry.opponentName + " ›" : entry.opponentName;
}

// Why it is more than a match.
std::string Occasion(const Career& career, const Entry& entry) {
    if (entry.mark != MatchMark{}) return L::T(MatchMarkText::Title(entry.mark));
    const bool derby = entry.competition != Competition::National && !entry.opponentId.empty() &&
                       career.World().IsDerby(career.state.clubId, entry.opponentId);
    return derby ? std::string(L::T("ДЕРБИ")) : "";
}

// It stands out of the list as the next match stands out of the season.
Element& AddNext(Element& list, CareerScreen& screen, const Entry& entry,
                 const MatchRowLook& look) {
    const Career& career = *screen.career;
    const WorldContext world = career.World();
    const Tap dossier = ToClub(screen, entry.opponentId);
    const ClubIdentity colours = ClubLook::ResolveClubIdentity(world, entry.opponentId);
    Element& slab = dossier ? list.NewButton("slab event-next") : list.New("slab event-next");
    if (dossier) slab.OnClick(dossier);
    if (ClubLook::IsVisible(colours)) {
        ClubTheme::Apply(slab, colours);
        slab.New<ProfileJersey>("jersey slab__shirt").SetClubIdentity(colours);
    } else {
        slab.AddClass("event-next--open");
    }
    Element& date = slab.New("event-next__date");
    const SeasonDate day = SeasonDate::Of(entry.date);
    Label(date, Type::Figure, std::to_string(day.Day));
    Label(date, Type::Strong, day.WeekDayCode());
    if (look.month) Label(date, Type::Mini, L::ToUpperGame(Text::First(day.MonthName(), 3)));
    if (!entry.opponentId.empty()) ClubLook::Crest(slab, world, entry.opponentId);
    Element& copy = slab.New("event-next__copy");
    Badge(copy, L::T("СЛЕДУЮЩИЙ МАТЧ"));
    Label(copy, Type::Verb, NameOf(entry, dossier != nullptr));
    std::string line = WhereAndWhat(entry);
    if (look.place > 0)
        line +=
            " · " + L::F(look.ownLeague ? "{0}-е место" : "{0}-е место в своей лиге", look.place);
    if (const std::string occasion = Occasion(career, entry); !occasion.empty())
        line += " · " + occasion;
    Label(copy, Type::Note, line);
    return slab;
}

}  // namespace

Element& AddMatchRow(Element& list, CareerScreen& screen, const Entry& entry,
                     const MatchRowLook& look) {
    if (look.next) return AddNext(list, screen, entry, look);
    const Career& career = *screen.career;
    const Tap dossier = ToClub(screen, entry.opponentId);
    Element& row = AddEvent(list, entry, dossier);
    AddDate(row, entry);
    if (entry.opponentId.empty())
        Label(row.New("crest"), Type::Value, "?", Tone::Quiet);
    else
        ClubLook::Crest(row, career.World(), entry.opponentId);
    Element& copy = row.New("event__copy");
    Label(copy, Type::Head, NameOf(entry, dossier != nullptr));
    Label(copy, Type::Note, WhereAndWhat(entry), Tone::Quiet);
    if (const std::string occasion = Occasion(career, entry); !occasion.empty())
        Label(copy, Type::Mini, occasion, Tone::Warn);
    AddOutcome(row, entry, look);
    return row;
}

Element& AddBreakRow(Element& list, const Entry& entry) {
    Element& row = AddEvent(list, entry, {});
    AddDate(row, entry);
    Element& copy = row.New("event__copy event__copy--break");
    Label(copy, Type::Strong, entry.competitionName);
    Label(copy, Type::Note, entry.roundName, Tone::Quiet);
    return row;
}

void AddCompetitions(Element& list, const std::vector<Entry>& shown) {
    Element& legend = Legend(list);
    std::vector<Competition> told;
    for (const Entry& entry : shown) {
        if (Contains(told, entry.competition)) continue;
        told.push_back(entry.competition);
        const Look look = LookOf(entry.competition);
        const auto* cup = QualificationService::FindCup(entry.cupId);
        const bool ofEurope = !cup || cup->confederation == Confederation::Uefa;
        LegendItem(legend, look.colour, L::T(ofEurope ? look.name : "кубок континента"));
    }
}
