#include "UI/Screens/Honours/EpiloguePage.h"

#include "Core/L.h"
#include "Core/Plural.h"
#include "Data/CrestPackService.h"
#include "Flow/Hero.h"
#include "Flow/SeasonEnd/Ending.h"
#include "Honours/CareerLegacy.h"
#include "Honours/HeirService.h"
#include "Honours/LateChapterService.h"
#include "Honours/PersonalRecords.h"
#include "Save/HallOfFame.h"
#include "UI/Art/ClubTheme.h"
#include "UI/Art/FramedShirt.h"
#include "UI/Art/ProfileJersey.h"
#include "UI/Kit/ClubLook.h"
#include "UI/Kit/Parts.h"
#include "UI/Kit/UiMotion.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Honours/CareerCover.h"
#include "UI/Screens/Honours/FinishedCareer.h"
#include "UI/Screens/Honours/HallPage.h"
#include "UI/Screens/Honours/HisClubs.h"
#include "UI/Screens/Honours/PosterPage.h"
#include "UI/Screens/Ways.h"
#include "World/PeopleMemory.h"

using namespace Parts;

namespace {

constexpr const char* kTitles[] = {
    "Карьера окончена", "Что осталось в цифрах", "Полка", "Место в истории", "Твой путь", ""};

CareerVerdict::Tally TallyOf(const Career& career) {
    return CareerVerdict::Collect(career.hero, career.state, career.data.national);
}

void AddWords(Element& body, const std::vector<std::string>& lines, std::string_view title = {}) {
    if (lines.empty()) return;
    if (!title.empty()) SectionHead(body, title);
    Element& words = body.New("epilogue__words");
    for (const std::string& line : lines)
        if (!line.empty()) Label(words, Type::Body, line);
}

}  // namespace

void EpiloguePage::FillStep(Element& body) {
    switch (step) {
        case Farewell:
            return AddFarewell(body);
        case Numbers:
            return AddNumbers(body);
        case Trophies:
            return AddTrophies(body);
        case World:
            return AddWorld(body);
        case Path:
            return AddPath(body);
        case Verdict:
            return AddVerdict(body);
    }
}

void EpiloguePage::Fill(Element& page) {
    constexpr int kAskAgainMs = 100;
    const Career& career = OpenCareer();
    ClubTheme::Apply(page, career.World().ClubCrest(CareerLegacy::MainClub(career.state)));
    const std::string count = L::F("{0} ИЗ {1}", step + 1, Verdict + 1);
    if (step != Verdict) PageHead(page, L::T(kTitles[step]), {.aside = count});
    Element& body = Body(page, "epilogue-" + std::to_string(step));
    if (step == Verdict) Label(body, Type::Label, count).AddClass("epilogue__count");
    FillStep(body);

    Element& ticket = Ticket(page);
    ticket.name = "epilogue-ticket-" + std::to_string(step);  // the same word, but another page
    const Tap share = [this] { Screen().Open<PosterPage>(); };
    if (step == Farewell)
        CardAside(ticket, L::T("Поделиться карточкой карьеры"), share).name = "epilogue-share";
    if (step == Verdict) AddChoice(ticket);
    Move(ticket, step == Verdict ? L::T("В зал славы") : L::T("Дальше"), [this] { Next(); },
         {.enabled = step != Verdict || (!afterKey.empty() && !finishing)})
        .name = "epilogue-next";
    if (step == Verdict)
        Button(ticket, L::T("Поделиться карточкой карьеры"), share, {.wide = true, .link = true})
            .name = "epilogue-share";
    if (finishing) page.After(kAskAgainMs, [this] { Finish(); });
}

// ---- The pages ----

void EpiloguePage::AddFarewell(Element& body) {
    const Career& career = OpenCareer();
    AddCareerCover(body, career, Summary(career));
    Label(body, Type::Body,
          CareerLegacy::Farewell(career.state, career.World().ClubName(career.state.clubId)))
        .AddClass("epilogue__farewell");
}

// His matches are printed like the number on his shirt.
void EpiloguePage::AddNumbers(Element& body) {
    const Career& career = OpenCareer();
    const auto& totals = career.hero.totals;
    const auto whole = [](float value) { return L::Num(value, "N0"); };
    const auto count = [&](Element& label, int to, int milliseconds) {
        if (to > 0) UiMotion::CountValue(label, 0, static_cast<float>(to), whole, milliseconds);
    };
    Element& back = body.New("epilogue__back");
    count(back.NewLabel("epilogue__matches t-kit fit", L::Num(totals.matches, "N0")),
          totals.matches, 380);
    Label(back, Type::Title, L::T("МАТЧИ"));

    Element& figures = body.New("epilogue__figures");
    const auto add = [&](int value, std::string_view label, int milliseconds) {
        Element& figure = Figure(figures, L::Num(value, "N0"), label, FigureSize::Big);
        count(*figure.FindClass("figure__value"), value, milliseconds);
    };
    add(totals.minutes, L::T("МИНУТЫ"), 420);
    add(totals.goals, L::T("ГОЛЫ"), 400);
    add(totals.assists, L::T("АССИСТЫ"), 400);
    add(totals.tackles, L::T("ВЫИГРАНО В ОБОРОНЕ"), 400);
    const float rating = totals.AverageRating();
    const auto exact = [](float value) { return L::Num(value, "F2"); };
    Element& average =
        Figure(figures, rating > 0 ? exact(rating) : "—", L::T("СР. РЕЙТИНГ"), FigureSize::Big);
    if (rating > 0)
        UiMotion::CountValue(*average.FindClass("figure__value"), 5, rating, exact, 440);

    const NationalState& national = career.data.national;
    AddWords(body, {national.caps < 1 ? std::string(L::T("За сборную сыграть не позвали."))
                                      : L::F("За сборную: {0}, {1}", Plural::Matches(national.caps),
                                             Plural::Goals(national.goals)),
                    HeirService::EpilogueLine(career.state.father, totals.goals,
                                              TallyOf(career).Trophies())});
    // Nobody reads the report of a season that he has left before its end.
    if (career.saves)
        AddWords(
            body,
            PersonalRecords::SetLines(HallOfFame::Read(), {career.hero, career.state, national}),
            L::T("Личные рекорды"));
}

void EpiloguePage::AddTrophies(Element& body) {
    const Career& career = OpenCareer();
    std::vector<WonTrophy> trophies = Summary(career).trophies;
    const int promotions = TallyOf(career).promotions;
    if (promotions > 0)
        trophies.push_back({TrophyKind::Cup, L::F("Повышений в классе: {0}", promotions)});
    if (trophies.empty()) {  // something of his stands there all the same
        body.New("cabinet cabinet--bare").New("boots");
        return AddWords(body,
                        {L::T("Полка пуста. Так бывает у большинства — и это тоже карьера.")});
    }
    Element& cabinet = body.New("cabinet");
    for (const WonTrophy& trophy : trophies) {
        Element& place = cabinet.New("cabinet__place");
        PaintTrophy(place.New("cabinet__art"), trophy);
        if (trophy.count > 1)
            place.NewLabel("cabinet__count t-name", "×" + std::to_string(trophy.count));
        place.NewLabel("t-strong", trophy.name);
    }
    UiMotion::StaggerReveal(cabinet, 8, 8);
}

// Ten steps lead up to the best of the world. His shirt stands where he got to.
static void AddStairs(Element& body, const ClubIdentity& look, int best) {
    constexpr int kSteps = 10;
    Element& stairs = body.New("stairs");
    for (int place = kSteps + 1; place >= 1; --place) {
        const bool below = place > kSteps;
        const bool his = below ? best < 1 || best > kSteps : place == best;
        Element& stair = stairs.New(his ? "stairs__one stairs__one--his" : "stairs__one");
        if (his) stair.New<ProfileJersey>("jersey stairs__shirt").SetClubIdentity(look);
        if (!below) stair.NewLabel("t-head", std::to_string(place));
    }
}

void EpiloguePage::AddWorld(Element& body) {
    const Career& career = OpenCareer();
    const CareerVerdict::Tally tally = TallyOf(career);
    const int best = tally.bestWorldPlace;
    Element& view = body.New("epilogue__world");
    if (best > 0) {
        Element& place = view.NewLabel("epilogue__place t-poster", "#" + std::to_string(best));
        Label(view, Type::Verb, L::T("ЛУЧШЕЕ В МИРЕ"));
        UiMotion::Pop(place, 1.18f, 360);
    }
    AddStairs(view, career.World().ClubCrest(CareerLegacy::MainClub(career.state)), best);
    if (best > 0)
        return AddWords(body,
                        {L::F("Лучший сезон: {0}-е место в мире.", best),
                         tally.topThree == 0 ? L::T("В тройку лучших мира подняться не вышло.")
                         : tally.topThree == 1 ? L::T("Один раз ты входил в тройку лучших планеты.")
                                               : L::F("В тройку лучших планеты ты входил {0}.",
                                                      Plural::Times(tally.topThree))});
    AddWords(body, {L::T("В мировой гонке ты не бывал: она разыгрывается среди высших дивизионов "
                         "сильнейших стран.")});
}

void EpiloguePage::AddPath(Element& body) {
    constexpr size_t kPeople = 5;
    const Career& career = OpenCareer();
    const WorldContext world = career.World();
    const auto clubName = [&world](const std::string& id) { return world.ClubName(id); };
    const OriginDef* origin = GameFlow::PlayerOrigin(career);
    body.New("epilogue__home origin__art origin__art--" + (origin ? origin->id : "standard"));
    AddHisClubs(body, career);
    AddWords(body, CareerLegacy::PathLines(career.hero, career.state, career.data.national,
                                           career.content.tales, origin));
    AddWords(body, LateChapterService::EpilogueLines(career.state, clubName),
             L::T("ПОСЛЕДНЯЯ ГЛАВА"));
    AddWords(body, PeopleMemory::EpilogueLines(career.state, clubName, kPeople), L::T("ЛЮДИ"));
}

// ---- The verdict ----

// The first word stands alone, as large as the page lets it: "ЗВЕЗДА / СВОЕГО ВРЕМЕНИ".
static void AddTitle(Element& wall, const std::string& title, bool star) {
    constexpr size_t kShortest = 5;  // bytes of a word that can
    const size_t cut = title.find(' ', kShortest);
    for (const std::string& line :
         {title.substr(0, cut), cut == title.npos ? "" : title.substr(cut + 1)})
        if (!line.empty())
            Label(wall, Type::Poster, line, star ? Tone::Gold : Tone::Plain)
                .AddClass("verdict__line fit");
}

void EpiloguePage::AddVerdict(Element& body) {
    const Career& career = OpenCareer();
    const WorldContext world = career.World();
    const CareerVerdict::Result verdict = GameFlow::VerdictOf(career);
    Element& wall = body.New("verdict");
    wall.SetRole("title");
    const std::string club = CareerLegacy::MainClub(career.state);
    wall.New<FramedShirt>(ClubLook::ResolveClubIdentity(world, club),
                          career.content.world.crestFigures, CrestPackService::Resolve(club),
                          verdict.rank);
    AddTitle(wall, verdict.title, verdict.rank >= CareerRank::Star);
    Label(wall, Type::Body, verdict.reason).AddClass("is-strong");
    Label(wall, Type::Note,
          L::T(HallOfFame::HasRoomFor(verdict.rank)
                   ? "Эта карьера уходит в зал славы — она останется там навсегда."
                   : "Зал славы полон, и карьеры там громче. Эта остаётся в своей ячейке."),
          Tone::Quiet);
}

void EpiloguePage::AddChoice(Element& ticket) {
    const Career& career = OpenCareer();
    Element& facts = CardFacts(ticket);
    facts.AddClass("card__facts--flush");
    Label(facts, Type::Head, L::T("Что дальше?")).AddClass("epilogue__ask");
    for (const CareerLegacy::AfterOption& option :
         CareerLegacy::AfterOptions(career.hero, career.state, GameFlow::VerdictOf(career).rank,
                                    career.content.tales, GameFlow::PlayerOrigin(career))) {
        const bool on = option.key == afterKey;
        Pick(facts, option.title,
             [this, key = option.key] {
                 afterKey = key;
                 Refill();
             },
             {.note = on ? option.line : "", .on = on, .enabled = !finishing})
            .name = "epilogue-after-" + option.key;
    }
}

// ---- On, and out ----

void EpiloguePage::Next() {
    if (step == Verdict) return Finish();
    step = static_cast<Step>(step + 1);
    Refill();
}

// The page stays until his shirt hangs in the hall for good.
void EpiloguePage::Finish() {
    const Files::Storage card = GameFlow::FinishEpilogue(OpenCareer(), afterKey);
    finishing = card == Files::Storage::Waiting;
    Refill();
    if (finishing) return;
    const auto toTheHall = [&screen = Screen()] {
        screen.Open<HallPage>(HallOfFame::Read(), HallPage::Newest);
    };
    if (card == Files::Storage::Refused) return LeaveUnsaved(toTheHall);
    LeaveCareer(toTheHall);
}
