#include "UI/Screens/Hero/ProfilePage.h"

#include <algorithm>

#include "Context/LeagueIds.h"
#include "Core/L.h"
#include "Core/Money.h"
#include "Core/Plural.h"
#include "Core/ServiceLocator.h"
#include "Deals/LoanContractService.h"
#include "Flow/Hero.h"
#include "Flow/Week/Dates.h"
#include "Records/Album.h"
#include "Save/AlbumFile.h"
#include "UI/Art/SeasonTrophyArt.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Hero/Honours.h"
#include "UI/Screens/Hero/IdentityCard.h"
#include "UI/Screens/Honours/AlbumPage.h"
#include "UI/Screens/Honours/RecordsPage.h"
#include "UI/Screens/Shell/LiveCareer.h"
#include "UI/Screens/Tables/TablePage.h"

using namespace Parts;

namespace {

std::string When(Career& career) {
    if (career.hero.retired)
        return L::F("Карьера завершена в {0}", Plural::Age(career.hero.ageYears));
    const std::string season = SeasonService::SeasonLabel(career.state.season);
    if (GameFlow::IsOffseason(career)) return L::F("Сезон {0} · межсезонье", season);
    return L::F("Сезон {0} · {1}", season,
                SeasonDate::Of(GameFlow::CalendarDate(career)).ToString());
}

// ---- The clubs on his way, the last one first ----

struct Stay {
    std::string clubId;
    int first = 0, last = 0;  // seasons
    int64_t fee = 0;          // paid for him
};

std::vector<Stay> StaysOf(const Career& career) {
    const CareerState& state = career.state;
    // Who stopped in the summer has not begun the season that comes.
    const bool begun = !career.hero.retired || state.history.empty() ||
                       state.history.back().season == state.season;
    const int last = begun ? state.season : state.season - 1;
    std::vector<Stay> stays = {{state.clubId, last, last, state.joinFee}};
    for (size_t i = state.history.size(); i-- > 0;) {
        const SeasonRecord& season = state.history[i];
        if (season.clubId.empty()) continue;
        if (season.clubId != stays.back().clubId)
            stays.push_back({.clubId = season.clubId, .last = season.season});
        stays.back().first = season.season;
        if (season.joinFee > 0) stays.back().fee = season.joinFee;
    }
    return stays;
}

std::string When(const Stay& stay, bool now, bool loan) {
    const std::string first = SeasonService::SeasonLabel(stay.first);
    std::string when = now ? std::string(L::T("Сейчас"))
                       : stay.first == stay.last
                           ? L::F("Сезон {0}", first)
                           : L::F("Сезоны {0}–{1}", first, SeasonService::SeasonLabel(stay.last));
    if (now && loan) return when + " · " + std::string(L::T("Аренда"));
    if (stay.fee > 0) when += " · " + L::F("за {0}", Money::Format(stay.fee));
    return when;
}

}  // namespace

void ProfilePage::Fill(Element& page) {
    Career& career = OpenCareer();
    Element& head = page.New("hero-head");
    Element& when = Label(head, Type::Label, When(career));
    if (tab != Player)
        AddHelp(when, tab == People     ? people.HelpTopic()
                      : tab == Contract ? contracts.HelpTopic()
                                        : "profile.career");
    Label(head, Type::Name, Money::Format(career.hero.money));
    Tabs(page, {L::T("Игрок"), L::T("Люди"), L::T("Контракты"), L::T("Карьера")}, tab,
         [this](int chosen) { Show(static_cast<Tab>(chosen)); });

    const std::string name = "profile-" + std::to_string(tab);
    if (tab == Contract)
        contracts.Fill(page, Desk(*this));
    else if (tab == People)
        people.Fill(Body(page, name), Desk(*this));
    else
        AddHimself(Body(page, name));
    if (career.hero.retired)
        Move(Ticket(page), L::T("Начать новую"), [] {
            ServiceLocator::Get<LiveCareer>().Leave();
        }).name = "profile-leave";
}

void ProfilePage::TurnToPeople(PeopleRole role) {
    tab = People;
    people = PeopleTab(role);
}

void ProfilePage::AddHimself(Element& body) {
    Career& career = OpenCareer();
    if (tab == Past) {
        AddIdentity(body, career, true);
        return past.Fill(body, Desk(*this));
    }
    AddIdentity(body, career);
    AddHonours(body);
    AddBooks(body);
    statistics.Fill(body, Desk(*this));
    AddClubs(body);
    AddCountry(body);
}

bool ProfilePage::StepBack() {
    if (tab == Player && !statistics.StepBack()) return false;
    Show(Player);
    return true;
}

void ProfilePage::Show(Tab chosen) {
    tab = chosen;
    Refill();
}

void ProfilePage::AddHonours(Element& body) {
    constexpr size_t kShown = 2;
    const std::vector<Honour> honours = HonoursOf(OpenCareer());
    if (honours.empty()) {
        Label(body.New("honours honours--none"), Type::Note, WithoutHonours(OpenCareer()));
        return;
    }
    const bool more = honours.size() > kShown;
    Element& line = more ? body.NewButton("honours") : body.New("honours");
    if (more) line.OnClick([this] { Show(Past); });
    Element& gold = line.New("honours__gold");
    std::string text;
    for (size_t i = 0; i < honours.size() && i < kShown; ++i) {
        gold.New<SeasonTrophyArt>().SetKind(honours[i].kind);
        text += (i > 0 ? " · " : "") + honours[i].Counted();
    }
    if (more) text += " · " + L::F("ещё {0}", honours.size() - kShown) + " ›";
    Label(line, Type::Strong, text, Tone::Gold).AddClass("honours__text");
}

// What he has won beside others of the player's careers.
void ProfilePage::AddBooks(Element& body) {
    Element& row = SplitRow(body);
    RowCell(row, L::T("Достижения"),
            L::F("Открыто {0} из {1}", GlobalAchievements::Read().entries.size(),
                 Screen().content.achievements.size()),
            [this] { Screen().Open<AlbumPage>(); })
        .name = "profile-album";
    RowCell(row, L::T("Рекорды"), L::T("твои и мира"), [this] {
        Screen().Open<RecordsPage>();
    }).name = "profile-records";
}

void ProfilePage::AddClubs(Element& body) {
    constexpr size_t kShown = 3;
    const Career& career = OpenCareer();
    SectionHead(body, L::T("Путь по клубам"),
                {.link = L::T("Вся карьера") + " ›", .tap = [this] { Show(Past); }});
    Element& slabs = Slabs(body);
    const std::vector<Stay> stays = StaysOf(career);
    for (size_t i = 0; i < stays.size() && i < kShown; ++i)
        ClubSlab(slabs, career.World(), stays[i].clubId, SlabSize::Row,
                 {.line = When(stays[i], i == 0 && !career.hero.retired,
                               LoanContractService::OnLoan(career.state))});
}

void ProfilePage::AddCountry(Element& body) {
    const Career& career = OpenCareer();
    const NationalState& national = career.data.national;
    if (!GameFlow::HomeCountry(career)) return;
    const std::string status =
        national.caps > 0 ? Plural::Matches(national.caps) + " · " + Plural::Goals(national.goals)
        : career.hero.retired ? std::string(L::T("За сборную сыграть не позвали."))
        : national.calledUp ? std::string(L::T("Ты в составе · матчей ещё не было"))
                            : std::string(L::T("Вызова пока не было"));
    SectionHead(body, L::T("Сборная"));
    ClubSlab(Slabs(body), career.World(), career.state.countryId, SlabSize::Row,
             {.line = status, .tap = [this] { Screen().Open<TablePage>(NationalView::Matches); }})
        .name = "profile-national";
}
