#include "UI/Screens/Hero/PlayerTab.h"

#include "Context/HisClub.h"
#include "Context/LeagueIds.h"
#include "Core/L.h"
#include "Core/Money.h"
#include "Core/Plural.h"
#include "Flow/Hero.h"
#include "Records/Album.h"
#include "Save/AlbumFile.h"
#include "UI/Art/SeasonTrophyArt.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Hero/IdentityCard.h"
#include "UI/Screens/Honours/AlbumPage.h"
#include "UI/Screens/Honours/HisHonours.h"
#include "UI/Screens/Honours/RecordsPage.h"
#include "UI/Screens/Tables/TablePage.h"

using namespace Parts;

namespace {

void AddHonours(Element& body, const Career& career, const Tap& toCareer) {
    constexpr size_t kShown = 2;
    const std::vector<Honour> honours = HonoursOf(career);
    if (honours.empty()) {
        Label(body.New("honours honours--none"), Type::Note, WithoutHonours(career));
        return;
    }
    const bool more = honours.size() > kShown;
    Element& line = more ? body.NewButton("honours") : body.New("honours");
    if (more) line.OnClick(toCareer);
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
void AddBooks(Element& body, CareerScreen& screen) {
    Element& row = SplitRow(body);
    RowCell(row, L::T("Достижения"),
            L::F("Открыто {0} из {1}", GlobalAchievements::Read().entries.size(),
                 screen.content.achievements.size()),
            [&screen] { screen.Open<AlbumPage>(); })
        .name = "profile-album";
    RowCell(row, L::T("Рекорды"), L::T("твои и мира"), [&screen] {
        screen.Open<RecordsPage>();
    }).name = "profile-records";
}

void AddCountry(Element& body, CareerScreen& screen) {
    const Career& career = *screen.career;
    const NationalState& national = career.data.national;
    if (!GameFlow::HomeCountry(career)) return;
    const std::string status =
        national.caps > 0 ? Plural::Matches(national.caps) + " · " + Plural::Goals(national.goals)
        : career.hero.retired ? std::string(L::T("За сборную сыграть не позвали."))
        : national.calledUp ? std::string(L::T("Ты в составе · матчей ещё не было"))
                            : std::string(L::T("Вызова пока не было"));
    SectionHead(body, L::T("Сборная"));
    ClubSlab(
        Slabs(body), career.World(), career.state.countryId, SlabSize::Row,
        {.line = status,
         .tap = career.hero.retired ? Tap()  // it tells of the season that comes without him
                                    : [&screen] { screen.Open<TablePage>(NationalView::Matches); }})
        .name = "profile-national";
}

// ---- The clubs on his way, the last one first ----

struct Stay {
    std::string clubId;
    int first = 0, last = 0;  // seasons
    int64_t fee = 0;          // paid for him
};

std::vector<Stay> StaysOf(const Career& career) {
    const CareerState& state = career.state;
    // Who stopped in the middle of a season has it in his history; who did in the summer has not
    // begun the next one.
    const bool told = !state.history.empty() && state.history.back().season == state.season;
    const int last = state.season - (career.hero.retired && !state.history.empty());
    std::vector<Stay> stays;
    const auto add = [&](const std::string& clubId, int season, int64_t fee) {
        if (clubId.empty()) return;
        if (stays.empty() || stays.back().clubId != clubId)
            stays.push_back({.clubId = clubId, .last = season});
        stays.back().first = season;
        if (fee > 0) stays.back().fee = fee;
    };
    const auto addBefore = [&](const std::vector<std::string>& clubs, int season,
                               const std::string& owner) {
        for (size_t i = clubs.size(); i-- > 0;)
            add(clubs[i], season, clubs[i] == owner ? state.joinFee : 0);
    };
    if (!told) {
        const bool onLoan = LoanContractService::OnLoan(state);  // his own club has paid for him
        add(state.clubId, last, onLoan ? 0 : state.joinFee);
        addBefore(state.clubsBefore, last, state.loanParent.clubId);
    }
    for (size_t i = state.history.size(); i-- > 0;) {
        const SeasonRecord& season = state.history[i];
        add(season.clubId, season.season, season.joinFee);
        addBefore(season.clubsBefore, season.season, {});
    }
    return stays;
}

std::string When(const Stay& stay, bool now, const std::string& lender) {
    const std::string first = SeasonService::SeasonLabel(stay.first);
    std::string when = now ? std::string(L::T("Сейчас"))
                       : stay.first == stay.last
                           ? L::F("Сезон {0}", first)
                           : L::F("Сезоны {0}–{1}", first, SeasonService::SeasonLabel(stay.last));
    if (now && !lender.empty()) return L::T("Аренда") + " · " + L::F("Родной клуб: {0}", lender);
    if (stay.fee > 0) when += " · " + L::F("за {0}", Money::Format(stay.fee));
    return when;
}

void AddClubs(Element& body, const Career& career, const Tap& toCareer) {
    constexpr size_t kShown = 3;
    SectionHead(body, L::T("Путь по клубам"),
                {.link = L::T("Вся карьера") + " ›", .tap = toCareer});
    Element& slabs = Slabs(body);
    const std::vector<Stay> stays = StaysOf(career);
    const std::string lender = LoanContractService::OnLoan(career.state)
                                   ? career.World().ClubName(career.state.loanParent.clubId)
                                   : std::string();
    for (size_t i = 0; i < stays.size() && i < kShown; ++i)
        ClubSlab(slabs, career.World(), stays[i].clubId, SlabSize::Row,
                 {.line = When(stays[i], i == 0 && !career.hero.retired, lender)});
}

}  // namespace

void PlayerTab::Fill(Element& body, const Desk& desk, const Tap& toCareer) {
    AddIdentity(body, desk.career);
    AddHonours(body, desk.career, toCareer);
    AddBooks(body, desk.screen);
    statistics.Fill(body, desk);
    AddClubs(body, desk.career, toCareer);
    AddCountry(body, desk.screen);
}
