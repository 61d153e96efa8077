#include "UI/Screens/Hero/PastSeasons.h"

#include "Context/LeagueIds.h"
#include "Core/L.h"
#include "Core/Plural.h"
#include "Flow/Career.h"
#include "Flow/Hero.h"
#include "Season/NationsService.h"
#include "UI/Art/ClubTheme.h"
#include "UI/Art/CountryFlags.h"
#include "UI/Art/SeasonTrophyArt.h"
#include "UI/Kit/ClubLook.h"
#include "UI/Kit/Parts.h"
#include "UI/Kit/RatingTone.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Honours/HisHonours.h"
#include "UI/Screens/Honours/SeasonReportPage.h"
#include "UI/Screens/Ways.h"

using namespace Parts;

namespace {

// ---- A year of wool, with what is told of it ----

struct YearLook {
    std::string clubId;  // or a country's
    std::string title, note;
    std::string won;      // on its pin
    std::string wonWith;  // another club than the one in which he ended the year
    TrophyKind pin = TrophyKind::Cup;
    Tap tap;
};

struct Year {
    Element& element;
    Element& head;
};

Year AddYear(Element& scarf, const WorldContext& world, const YearLook& look) {
    Element& year = look.tap ? scarf.NewButton("year") : scarf.New("year");
    if (look.tap) year.OnClick(look.tap);
    Element& wool = year.New("year__scarf knit");
    ClubTheme::Apply(wool, ClubLook::ResolveClubIdentity(world, look.clubId));
    if (!look.won.empty()) wool.New("year__pin").New<SeasonTrophyArt>().SetKind(look.pin);
    Element& copy = year.New("year__copy");
    Element& head = Line(copy);
    Label(head, Type::Strong, look.title);
    Element& line = Line(copy);
    Label(line, Type::Note, look.note);
    if (!look.won.empty()) Label(line, Type::Label, look.won, Tone::Gold);
    if (!look.wonWith.empty()) Label(copy, Type::Note, look.wonWith).AddClass("year__club");
    return {year, head};
}

// ---- Seasons ----

std::string PlaceIn(const SeasonRecord& season) {
    const std::string place =
        season.place < 1 ? std::string(L::T("без таблицы")) : L::F("{0}-е место", season.place);
    return season.promoted    ? place + " · " + L::T("повышение")
           : season.relegated ? place + " · " + L::C("дивизион", "вылет")
                              : place;
}

void AddSeason(Element& scarf, CareerScreen& screen, const SeasonRecord& season) {
    const WorldContext world = screen.career->World();
    const std::string club = world.ClubName(season.clubId);
    YearLook look{
        .clubId = season.clubId,
        .title = SeasonService::SeasonLabel(season.season) + " · " + (club.empty() ? "—" : club) +
                 " · " + PlaceIn(season),
        .note = Plural::Matches(season.matches) + " · " + Plural::Goals(season.goals) + " · " +
                Plural::Assists(season.assists),
        .tap = [&screen, number = season.season] { screen.Open<SeasonReportPage>(number); }};
    const std::vector<Honour> honours = HonoursOf(*screen.career, season);
    if (!honours.empty()) {
        look.pin = honours.front().kind;
        look.won = honours.front().name;
        look.wonWith = honours.front().club;
        if (honours.size() > 1) look.won += " +" + std::to_string(honours.size() - 1);
    }
    const Year year = AddYear(scarf, world, look);
    year.element.ToggleClass("year--turn", season.promoted || season.relegated);
    const float rating = season.AverageRating();
    Element& end =
        Label(year.head, Type::Strong, (season.matches > 0 ? L::Num(rating, "F1") : "—") + " ›");
    if (season.matches > 0) RatingTone::Apply(end, static_cast<int>(rating * 10));
}

// ---- Tournaments ----

void AddPrize(Element& rows, CareerScreen& screen, const std::optional<AwardCandidate>& winner,
              bool boot) {
    if (!winner) return;
    const std::string kind = L::T(boot ? "Лучший бомбардир турнира" : "Лучший игрок турнира");
    // Whom the world has forgotten has no card any more.
    Row(rows, winner->name, winner->isPlayer ? Tap() : ToPlayer(screen, winner->playerId),
        {.state = boot ? kind + " · " + Plural::Goals(winner->goals) : kind,
         .tone = winner->isPlayer ? Tone::Gold : Tone::Plain});
}

// The scarf goes on beside them.
void AddPrizes(Element& body, CareerScreen& screen, const NationalTournamentRecord& record) {
    if (!record.awardsResolved || (!record.bestPlayer && !record.topScorer)) return;
    Element& more = body.New("year__more");
    ClubTheme::Apply(more.New("year__scarf knit"),
                     screen.career->World().ClubCrest(screen.career->state.countryId));
    Element& rows = more.New("year__rows");
    AddPrize(rows, screen, record.bestPlayer, false);
    AddPrize(rows, screen, record.topScorer, true);
}

void AddTournament(Element& body, CareerScreen& screen, const NationalTournamentRecord& record) {
    AddYear(body, screen.career->World(),
            {.clubId = screen.career->state.countryId,
             .title = NationsService::TitleOf(record) + " · " +
                      NationsService::ResultText(record.result),
             .note = Plural::Matches(record.matches) + " · " + Plural::Goals(record.goals),
             .won = record.won ? std::string(L::T("ЧЕМПИОН")) : ""});
    AddPrizes(body, screen, record);
}

}  // namespace

void AddSeasons(Element& body, CareerScreen& screen) {
    const auto& history = screen.career->state.history;
    if (history.empty() && screen.career->hero.retired) return;  // none will follow
    SectionHead(body, L::T("Сезоны"),
                {.note = history.empty() ? "" : std::string(L::T("В чемпионате"))});
    if (history.empty()) {
        Empty(body, L::T("Сыгранных сезонов пока нет"),
              L::F("Идёт сезон {0}. Он попадёт сюда, когда завершится.",
                   SeasonService::SeasonLabel(screen.career->state.season)));
        return;
    }
    Element& scarf = body.New("scarf-of-years long-list");
    for (size_t i = history.size(); i-- > 0;)
        AddSeason(scarf, screen, history[i]);
}

void AddNationalHistory(Element& body, CareerScreen& screen) {
    const Career& career = *screen.career;
    const NationalState& national = career.data.national;
    const auto& tournaments = national.tournamentHistory;
    SectionHead(
        body, L::T("Сборная"),
        {.note = national.caps > 0 ? L::F("матчей {0}, голов {1}", national.caps, national.goals)
                                   : std::string()});
    if (const CountryDef* country = GameFlow::HomeCountry(career))
        CountryFlags::Row(Inset(body), country->id, WorldContext::CountryName(country), 14);
    if (national.caps == 0 && tournaments.empty()) {
        const bool called = national.calledUp && !career.hero.retired;
        Empty(body,
              L::T(called                ? "Ты в составе"
                   : career.hero.retired ? "За сборную сыграть не позвали."
                                         : "Вызова пока не было"),
              called ? L::T("Матчей за сборную ещё не было.") : "");
        return;
    }
    if (tournaments.empty()) return;
    std::string count = L::F("Турниров {0}", national.tournamentsPlayed);
    if (national.tournamentsWon > 0) count += L::F(", выиграно {0}", national.tournamentsWon);
    Label(Inset(body), Type::Note, count);
    for (size_t i = tournaments.size(); i-- > 0;)
        AddTournament(body, screen, tournaments[i]);
}
