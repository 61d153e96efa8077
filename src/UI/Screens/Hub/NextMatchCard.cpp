#include "UI/Screens/Hub/NextMatchCard.h"

#include "Core/L.h"
#include "Core/Plural.h"
#include "Flow/Career.h"
#include "Flow/Dates.h"
#include "Flow/Hero.h"
#include "Flow/News/NextMatch.h"
#include "Hero/CalendarFeed.h"
#include "Season/CupService.h"
#include "Season/LeagueService.h"
#include "UI/Art/ClubTheme.h"
#include "UI/Art/Colours.h"
#include "UI/Art/MatchHubStadium.h"
#include "UI/Art/ProfileJersey.h"
#include "UI/Kit/ClubLook.h"
#include "UI/Kit/Parts.h"
#include "UI/Pitch/PitchKits.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Ways.h"

using namespace Parts;

namespace {

using Kind = NextMatch::Kind;

// Some countries play semi-finals for theirs.
bool IsForSuperCup(const NextMatch& next) {
    return next.isFinal &&
           (next.cupKind == CupKind::Super || next.cupKind == CupKind::ContinentalSuper);
}

// What fills the stand: a word, and room for it.
std::string Occasion(const Career& career, const NextMatch& next) {
    if (GameFlow::IsDerby(career, next)) return L::T("Дерби");
    return next.isFinal ? std::string(L::T("Финал")) : "";
}

std::string Venue(const NextMatch& next) {
    return L::T(next.neutral ? "нейтральное поле" : next.playerIsHome ? "дома" : "в гостях");
}

// His own side's line also says where they play, and has room for a figure only.
std::string PlaceOf(const Career& career, const NextMatch& next, const std::string& clubId) {
    if (next.National()) return clubId == next.ownId ? "" : next.opponentPlace;
    const LeagueState* division = career.World().DivisionOfClub(clubId);
    if (division && !LeagueService::Started(division))
        return clubId == career.state.clubId ? "" : std::string(L::T("до первого тура"));
    const LeagueState* own = GameFlow::PlayerDivision(career);
    const int place = LeagueService::PlaceOf(career.World(), division, clubId);
    const bool elsewhere = !own || !division || own->leagueId != division->leagueId;
    // Half a card has no room for "Scottish Premier Division", and the country says as much.
    const WorldContext world = career.World();
    if (place > 0 && world.CountryOfClub(clubId) != world.CountryOfClub(career.state.clubId))
        return L::F("{0} · {1}-е", world.CountryName(clubId), place);
    if (place < 1 || elsewhere) return GameFlow::PlaceLineOf(career, clubId);
    return L::F(clubId == career.state.clubId ? "{0}-е" : "{0}-е место", place);
}

const std::string& OwnSide(const Career& career, const NextMatch& next) {
    return next.National() ? next.ownId : career.state.clubId;
}

// As the side will look in this match.
ClubIdentity LookOf(const Career& career, const NextMatch& next, const std::string& clubId) {
    const ClubIdentity look = ClubLook::ResolveClubIdentity(career.World(), clubId);
    if (clubId != next.opponentId || !ClubLook::IsVisible(look)) return look;
    return KitColours::Beside(ClubLook::ResolveClubIdentity(career.World(), OwnSide(career, next)),
                              look);
}

// ---- The light ----

std::string LightOf(const NextMatch& next) {
    if (next.National()) return "national";
    if (next.kind == Kind::Continental) return next.cupId;
    return next.kind == Kind::Cup || next.kind == Kind::Playoff ? "cup" : "";
}

// So dark that his name can be read there.
std::string Dimmed(Rgba colour) {
    constexpr Rgba kCaption = Colours::Hex(0xB7C3CA);
    while (ClubTheme::Contrast(colour, kCaption) < 4.6f)
        colour = Colours::Mix(colour, {0, 0, 0}, 0.05f);
    return Css(colour);
}

// ---- The stand ----

void AddScene(Element& card, const Career& career, const NextMatch& next) {
    const std::string word = Occasion(career, next);
    card.ToggleClass("next-match--tall", !word.empty() || !next.exists);
    auto& scene =
        card.New<MatchHubStadium>(next.exists ? "duel" : MatchHubStadium::Idle, next.isFinal);
    if (!next.exists) return;
    const std::string& own = OwnSide(career, next);
    const auto tone = [&](const std::string& clubId) -> std::optional<Rgba> {
        const ClubIdentity look = LookOf(career, next, clubId);
        if (!ClubLook::IsVisible(look)) return {};
        return ClubTheme::Of(look).slab;
    };
    const std::string& home = next.playerIsHome ? own : next.opponentId;
    const std::string& away = next.playerIsHome ? next.opponentId : own;
    scene.SetClubColors(tone(home), tone(away), !word.empty() && !next.isFinal, next.isFinal);
    scene.SetWord(word);
}

// ---- The head ----

std::string IdleWhen(Career& career) {
    if (GameFlow::IsVacation(career))
        return L::F("Отпуск · до сборов {0}",
                    Plural::WeeksAlone(GameFlow::VacationWeeksLeft(career)));
    if (GameFlow::IsOffseason(career))
        return L::F("Сборы · до старта {0}", Plural::WeeksAlone(career.state.offseasonWeeksLeft));
    if (GameFlow::IsFifaWeekNow(career))
        return L::F("Пауза на матчи сборных · {0}",
                    SeasonDate::Of(GameFlow::StopDate(career)).ToString());
    return L::F("{0} · пауза", SeasonDate::Of(GameFlow::CalendarDate(career)).ToString());
}

std::string Competition(const NextMatch& next) {
    if (!next.exists) return next.idleTitle;
    return next.eyebrow.empty() ? next.competition : next.eyebrow;
}

void AddHead(Element& card, Career& career, const NextMatch& next) {
    Element& head = Inset(card);
    head.AddClass("next-match__head");
    Element& first = Line(head);
    Label(first, Type::Label,
          L::T(!next.exists ? "Клубный календарь"
               : next.gone  ? "Матч без тебя"
                            : "Следующий матч"));
    const std::string aside = !next.exists          ? std::string(L::T("матчей нет"))
                              : IsForSuperCup(next) ? std::string(L::T("Матч за трофей"))
                                                    : next.aside;
    if (!aside.empty()) Label(first, Type::Note, aside, Tone::Gold);
    Element& second = Line(head);
    if (next.exists) Label(second, Type::Head, Competition(next));
    Label(second, Type::Strong, next.exists ? next.when : IdleWhen(career));
}

// ---- The sides ----

void AddSide(Element& slabs, CareerScreen& screen, const NextMatch& next,
             const std::string& clubId) {
    const Career& career = *screen.career;
    const bool own = clubId != next.opponentId;
    std::string line = PlaceOf(career, next, clubId);
    const bool onlyVenue = line.empty() || next.kind == Kind::Friendly;
    if (own) line = onlyVenue ? Venue(next) : Venue(next) + " · " + line;
    const Results form = next.National() ? Results{} : GameFlow::FormOf(career, clubId);
    Element& slab = ClubSlab(slabs, career.World(), clubId, SlabSize::Large,
                             {.line = line, .form = form, .tap = ToClub(screen, clubId)});
    const ClubIdentity look = LookOf(career, next, clubId);
    if (!ClubLook::IsVisible(look)) return;
    ClubTheme::Apply(slab, look);
    dynamic_cast<ProfileJersey&>(*slab.FindClass("slab__shirt")).SetClubIdentity(look);
}

}  // namespace

std::string NextMatchCard::KeyOf(const NextMatch& next) {
    return next.exists ? next.opponentId + "|" + next.competition + "|" + next.when : "";
}

void NextMatchCard::AddLight(Element& page, const Career& career, const NextMatch& next) {
    const std::string light = LightOf(next);
    if (light.empty()) return;
    Element& element = page.New("hub-light hub-light--" + light);
    if (!next.National()) return;
    const ClubTheme::Colours country = ClubTheme::Of(LookOf(career, next, next.ownId));
    element.Set(Style::Club, Dimmed(country.slab));
    element.Set(Style::ClubTape, Dimmed(country.tape));
}

void NextMatchCard::Add(Element& hub, CareerScreen& screen, const NextMatch& next, bool enters) {
    Career& career = *screen.career;
    Element& card = hub.New("next-match");
    AddScene(card, career, next);
    AddHead(card, career, next);
    if (!next.exists) {
        Element& idle = Inset(card);
        idle.AddClass("next-match__idle");
        Label(idle, Type::Name, next.idleTitle);
        Label(idle, Type::Note, next.idleNote);
        return;
    }
    const std::string& own = OwnSide(career, next);
    Element& slabs = Slabs(hub);
    slabs.ToggleClass("slabs--enter", enters);
    slabs.ToggleClass("slabs--missed", GameFlow::IsHurtIn(career, next.daysAhead) ||
                                           GameFlow::IsBanned(career.hero, next));
    AddSide(slabs, screen, next, next.playerIsHome ? own : next.opponentId);
    Versus(slabs);
    AddSide(slabs, screen, next, next.playerIsHome ? next.opponentId : own);
}

void NextMatchCard::AddEarlier(Element& hub, const Career& career, const NextMatch& next) {
    if (next.National() || next.opponentId.empty()) return;
    const auto season =
        CalendarFeed::OfClub(career.World(), career.data, GameFlow::SeasonWeeks(career));
    std::string scores;  // the latest last
    StandingsService::Result result{};
    for (const auto& entry : season) {
        if (!entry.played || entry.opponentId != next.opponentId) continue;
        scores += scores.empty()
                      ? L::F("Ранее в сезоне: {0}:{1}", entry.goalsFor, entry.goalsAgainst)
                      : " · " + L::F("{0}:{1}", entry.goalsFor, entry.goalsAgainst);
        result = entry.Result();
    }
    if (scores.empty()) return;
    Label(Band(hub), Type::Note, scores,
          result == StandingsService::Result::Win    ? Tone::Good
          : result == StandingsService::Result::Loss ? Tone::Bad
                                                     : Tone::Plain);
}
