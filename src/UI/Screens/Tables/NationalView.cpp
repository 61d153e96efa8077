// The frame of the view, and his country's matches.
#include "UI/Screens/Tables/NationalView.h"

#include <algorithm>
#include <optional>
#include <utility>

#include "Context/GameCalendar.h"
#include "Context/LeagueIds.h"
#include "Core/L.h"
#include "Core/Plural.h"
#include "Data/BalanceConfig.h"
#include "Flow/Dates.h"
#include "Flow/Hero.h"
#include "Flow/National/Status.h"
#include "Flow/News/NextMatch.h"
#include "Hero/AgingService.h"
#include "Hero/CalendarFeed.h"
#include "Hero/NationalCoachService.h"
#include "Hero/RivalService.h"
#include "Platform/Lists.h"
#include "Season/NationsLeagueService.h"
#include "UI/Art/ClubTheme.h"
#include "UI/Art/NationScarf.h"
#include "UI/Art/ShirtBack.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Confirmation.h"
#include "UI/Screens/Tables/MatchRow.h"

using namespace Parts;

namespace {

// ---- What he is to his country ----

void AddStatus(Element& parent, const NationalState& national) {
    if (national.calledUp)
        Badge(parent, L::T("ТЫ В ЗАЯВКЕ"), BadgeKind::Hot);
    else
        Badge(parent, L::T(national.retiredFromNational ? "УШЁЛ ИЗ СБОРНОЙ" : "ВЫЗОВА НЕТ"));
}

std::vector<std::string> NotesOn(const NationalState& national, const CountryDef& country) {
    std::vector<std::string> notes;
    if (!national.retiredFromNational) {
        notes.emplace_back(L::T(national.calledUp ? "Статистика — твои выступления за сборную."
                                : national.caps > 0 || national.everCalledUp
                                    ? "Сейчас тебя нет в заявке — статистика за прошлые вызовы."
                                    : "Тебя ещё не вызывали."));
        notes.push_back(NationalCoachService::Line(national));
    }
    if (national.captain)
        notes.push_back(L::F("Капитан сборной с сезона {0}",
                             SeasonService::SeasonLabel(national.captainSince)));
    if (national.tournamentsPlayed > 0)
        notes.push_back(L::F("Турниров с твоим участием: {0}", national.tournamentsPlayed));
    if (national.nationsLeagueTitles > 0)
        notes.push_back(L::F("{0}: выиграно с тобой — {1}",
                             NationsLeagueService::Name(country.confederation),
                             national.nationsLeagueTitles));
    std::erase(notes, "");
    return notes;
}

// The scarf of his people, and his shirt below it.
void AddHero(Element& list, const Career& career, const CountryDef& country) {
    const NationalState national = GameFlow::NationalNow(career);
    const ClubIdentity kit = career.World().ClubCrest(country.id);
    Element& nation = list.New("nation");
    ClubTheme::Apply(nation, kit);
    nation.New("nation__stand").New<FanRows>(kit);
    nation.New<NationScarf>(kit, WorldContext::CountryName(&country));
    Element& row = nation.New("nation__row");
    Element& copy = row.New("nation__copy");
    AddStatus(copy, national);
    Element& figures = Figures(copy);
    Figure(figures, std::to_string(national.caps), L::T("Твои матчи"), FigureSize::Big);
    Figure(figures, std::to_string(national.goals), L::T("Твои голы"), FigureSize::Big);
    Figure(figures, std::to_string(national.trust), L::T("Доверие тренера"), FigureSize::Big);
    row.New<ShirtBack>("shirt-back nation__shirt").Set(kit, career.hero.shirtNumber);
    Element& notes = Inset(nation);
    for (const std::string& note : NotesOn(national, country))
        Label(notes, Type::Note, note);
}

// ---- His place in the team ----

void AddMan(Element& line, const std::string& name, int ovr, const std::string& club,
            std::optional<int> goals) {
    Element& man = line.New("nation-duel__man");
    Label(man, Type::Head, name + " · " + std::to_string(ovr));
    Label(man, Type::Note, club, Tone::Quiet);
    if (goals)
        Label(man, Type::Note, L::F("голов в сезоне: {0}", *goals) + " · " + L::T("чемпионат"),
              Tone::Quiet);
}

// What keeps him out, if he doesn't start.
std::string WhoStarts(const Career& career, const NationalPlace& place) {
    const PlayerState& hero = career.hero;
    const int trust = career.data.national.trust;
    if (hero.injuryWeeksLeft > 0)
        return L::F("Травма. {0}", Plural::WeeksAlone(hero.injuryWeeksLeft));
    if (GameFlow::MissesNextForCountry(career)) return L::T("Пропустишь матч");
    if (place.startsNow) return L::T("Сейчас в старте ты.");
    if (trust >= place.bar)
        return L::F(
            "Энергия {0:P0} — тренер не ставит в старт ниже {1:P0}, а уставший играет слабее.",
            hero.energy, career.content.balance.squadStarterEnergyFloor);
    return L::F("Сейчас в старте {0}: нужно доверие {1}, у тебя {2}.", place.rival->name, place.bar,
                trust);
}

void AddPlace(Element& list, const Career& career) {
    if (!GameFlow::NationalNow(career).calledUp) return;
    const NationalPlace place = GameFlow::NationalPlaceNow(career);
    if (!place.rival) return;
    const int trust = career.data.national.trust;
    Element& band = Band(list);
    band.name = "national-place";
    SectionHead(band, L::T("Борьба за место"));
    Element& duel = band.New("nation-duel");
    // In summer the old season is closed, and nobody has scored in the new one.
    const auto goals = [summer = career.state.offseasonWeeksLeft > 0](int count) {
        return summer ? std::nullopt : std::optional(count);
    };
    AddMan(duel, L::T("Ты"), place.heroOvr, career.World().ClubName(career.state.clubId),
           goals(place.heroSeasonGoals));
    AddMan(duel, place.rival->name,
           RivalService::OvrOf(career.state.rival, place.rival->id, place.rival->ovr),
           place.rivalClub, goals(place.rival->SeasonGoals()));
    Bar(band, static_cast<float>(trust) / 100,
        {.tone = Tone::Now, .mark = static_cast<float>(place.bar) / 100});
    Label(band, Type::Body, WhoStarts(career, place));
}

// ---- Its matches in the windows of the season ----

using Fixtures = std::vector<CalendarFeed::Entry>;

// Those to come, the next one first; or those that were played, the last one first. A match whose
// day has just gone by may still wait for its result. Of the summer before last nobody keeps the
// tournament, so its other matches are gone, too.
Fixtures MatchesOf(Career& career, bool played) {
    constexpr int kLate = 3;
    const int season = std::max(1, career.state.season - played);
    const Date first = played ? GameCalendar::Saturday(season, 1)
                              : AddDays(GameFlow::CalendarDate(career), -kLate);
    Fixtures matches;
    for (const int one : {season, season + 1})
        for (CalendarFeed::Entry& match : CalendarFeed::OfCountry(career.World(), career.data, one))
            if (match.played == played && match.date >= first) matches.push_back(std::move(match));
    std::stable_sort(matches.begin(), matches.end(), [played](const auto& a, const auto& b) {
        return played ? a.date > b.date : a.date < b.date;
    });
    return matches;
}

}  // namespace

void NationalView::AddFixtures(Element& list, const Desk& desk, bool played) {
    constexpr size_t kShown = 4;
    Career& career = desk.career;
    Fixtures matches = MatchesOf(career, played);
    // What a tournament has in store now stands above.
    const auto due = played || !career.data.national.pendingTournamentMatch
                         ? std::nullopt
                         : GameFlow::NextNationalMatch(career);
    const auto told = std::find_if(matches.begin(), matches.end(), [&](const auto& match) {
        return due && match.opponentId == due->opponentId;
    });
    if (told != matches.end()) matches.erase(told);
    bool& all = played ? allPlayed : allUpcoming;
    SectionHead(list, L::T(played ? "Результаты сборной" : "Ближайшие матчи"), {.band = true});
    if (matches.empty())
        Label(Inset(list), Type::Note,
              L::T(played ? "Сыгранных матчей отбора и товарищеских пока нет."
                          : "Новых матчей в расписании пока нет."),
              Tone::Quiet);
    const Date today = GameFlow::CalendarDate(career);
    const auto isNext = [&](const auto& match) { return !played && !due && match.date >= today; };
    const auto* next = FirstOf(matches, isNext);
    int year = YearOf(today);  // the rows tell day and month
    for (size_t i = 0; i < matches.size() && (all || i < kShown); ++i) {
        const int its = YearOf(matches[i].date);
        if (std::exchange(year, its) != its) SectionHead(list, std::to_string(its));
        AddMatchRow(list, desk.screen, matches[i], {.next = &matches[i] == next, .month = true});
    }
    if (matches.size() <= kShown) return;
    const std::string verb =
        all ? L::T(played ? "Свернуть результаты" : "Свернуть расписание")
            : L::F(played ? "Все результаты · {0}" : "Все матчи · {0}", matches.size());
    Button(Inset(list), verb,
           [&all, desk] {
               all = !all;
               desk.Refill();
           },
           {.wide = true})
        .name = played ? "national-played-more" : "national-upcoming-more";
}

// ---- A tournament that he plays in ----

void NationalView::AddNextOfTournament(Element& list, const Desk& desk) {
    Career& career = desk.career;
    if (!career.data.national.pendingTournamentMatch) return;
    const auto next = GameFlow::NextNationalMatch(career);
    if (!next) return;
    SectionHead(list, L::T("Матч турнира"),
                {.link = L::T("Таблица и сетка") + " ›", .tap = [this, desk] {
                     side = Tournaments;
                     desk.Refill();
                 }});
    Element& slabs = Slabs(list);
    ClubSlab(slabs, career.World(), next->ownId, SlabSize::Row, {.end = next->ownPlace});
    ClubSlab(slabs, career.World(), next->opponentId, SlabSize::Row, {.end = next->opponentPlace});
    Label(Inset(list), Type::Note, next->eyebrow + " · " + next->when);
}

// ---- The end of it ----

namespace {

// What he reads of his farewell once it is announced, and what he is asked before.
struct FarewellWords {
    const char *announced, *asked;
};
const FarewellWords& WordsOfFarewell(const Career& career) {
    static constexpr FarewellWords kWords[] = {
        // Nothing
        {"Ты объявил об уходе. Ближайший матч сборной — прощальный: ты выйдешь в старте.",
         "Ближайший матч сборной станет прощальным: ты выйдешь в старте. После него вызовов больше "
         "не будет — решение не отменить."},
        // Playoff
        {"Ты объявил об уходе. Прощальный матч — первый после плей-офф: ты выйдешь в старте.",
         "Прощальным станет первый матч сборной после плей-офф: ты выйдешь в старте. После него "
         "вызовов больше не будет — решение не отменить."},
        // Tournament
        {"Ты объявил об уходе. Прощальный матч — первый после турнира: ты выйдешь в старте.",
         "Прощальным станет первый матч сборной после турнира: ты выйдешь в старте. После него "
         "вызовов больше не будет — решение не отменить."},
    };
    return kWords[static_cast<size_t>(GameFlow::WhatComesBeforeFarewell(career))];
}

}  // namespace

void AddFarewell(Element& list, const Desk& desk) {
    const NationalState& national = desk.career.data.national;
    const bool isLast = AgingService::InLastSeason(desk.career.hero, desk.career.content.balance);
    const std::string waits =
        GameFlow::MissesNextForCountry(desk.career)
            ? " " + L::T(isLast ? "Но пока тебе нельзя на поле, и карьера может кончиться раньше."
                                : "Пока тебе нельзя на поле, этот матч тебя ждёт.")
            : std::string();
    if (national.farewellPlayed)
        NoticeLine(list, L::T("Карьера в сборной завершена — ты попрощался прощальным матчем."));
    else if (national.farewellAnnounced && GameFlow::FarewellIsAhead(desk.career))
        NoticeLine(list, L::T(WordsOfFarewell(desk.career).announced) + waits);
    else if (GameFlow::MayAnnounceFarewell(desk.career))
        Button(Inset(list), L::T("Объявить об уходе из сборной"),
               [desk, waits] {
                   desk.screen.Open<Confirmation>(Confirmation::Question{
                       .title = L::T("Уйти из сборной?"),
                       .text = L::T(WordsOfFarewell(desk.career).asked) + waits,
                       .verb = L::T("Объявить"),
                       .answer =
                           [desk] {
                               GameFlow::AnnounceNationalFarewell(desk.career);
                               desk.Refill();
                           },
                       .danger = true});
               },
               {.wide = true})
            .name = "national-farewell";
}

void NationalView::FillMatches(Element& list, const Desk& desk) {
    const Career& career = desk.career;
    AddHero(list, career, *GameFlow::HomeCountry(career));
    AddNextOfTournament(list, desk);
    AddPlace(list, career);
    AddFixtures(list, desk, false);
    AddFixtures(list, desk, true);
    AddFarewell(list, desk);
}

// On a small phone the best thirds begin below the screen: when his country is one of them, the
// list opens on it.
static void OpenOnOwnThird(ScrollView& list) {
    const auto isThirds = [](const auto& part) { return part->HasClass("nations--thirds"); };
    const auto* thirds = FirstOf(list.Children(), isThirds);
    const Element* own = thirds ? (*thirds)->FindClass("table__row--own") : nullptr;
    if (!own) return;
    list.After(0, [&list, own] {
        if (list.Offset().y <= 0) list.ScrollTo(*own);
    });
}

void NationalView::Fill(Element& page, const Desk& desk, const BracketFold& fold) {
    const Career& career = desk.career;
    if (!GameFlow::HomeCountry(career)) {
        Empty(Body(page, "national"), L::T("Сборная не определилась."), "");
        return;
    }
    Switch(page, {L::T("Матчи"), L::C("сборная", "Отбор"), L::T("Турниры"), L::T("Игроки")}, side,
           [this, desk](int chosen) {
               side = static_cast<Side>(chosen);
               desk.Refill();
           });
    ScrollView& list = Body(page, "national-" + std::to_string(side));
    if (side == Matches)
        FillMatches(list, desk);
    else if (side == Qualifying)
        FillQualifying(list, career);
    else if (side == Players)
        FillPlayers(list, desk.screen);
    else if (AddNationalTournaments(list, career, fold))
        OpenOnOwnThird(list);
    else
        Empty(list, L::T("Турниров сейчас нет"),
              L::T("Финальные турниры ещё не начались. Расписание отбора — в разделе «Матчи»."));
}
