#include "UI/Screens/Hero/PlayerTab.h"

#include "Core/L.h"
#include "Core/Plural.h"
#include "Flow/Hero.h"
#include "Records/Album.h"
#include "Save/AlbumFile.h"
#include "UI/Art/SeasonTrophyArt.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Hero/IdentityCard.h"
#include "UI/Screens/Honours/AlbumPage.h"
#include "UI/Screens/Honours/HisClubs.h"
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

}  // namespace

void PlayerTab::Fill(Element& body, const Desk& desk, const Tap& toCareer) {
    constexpr size_t kClubsShown = 3;
    AddIdentity(body, desk.career);
    AddHonours(body, desk.career, toCareer);
    AddBooks(body, desk.screen);
    statistics.Fill(body, desk);
    SectionHead(body, L::T("Путь по клубам"),
                {.link = L::T("Вся карьера") + " ›", .tap = toCareer});
    AddHisClubs(body, desk.career, kClubsShown);
    AddCountry(body, desk.screen);
}
