#include "UI/Screens/Hero/CareerTab.h"

#include "Context/SeasonDate.h"
#include "Core/L.h"
#include "Flow/Career.h"
#include "UI/Art/ClubTheme.h"
#include "UI/Art/SeasonTrophyArt.h"
#include "UI/Kit/ClubLook.h"
#include "UI/Kit/Parts.h"
#include "UI/Kit/Portraits.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Hero/IdentityCard.h"
#include "UI/Screens/Hero/LateChapter.h"
#include "UI/Screens/Hero/PastSeasons.h"
#include "UI/Screens/Honours/Ending.h"
#include "UI/Screens/Honours/HisHonours.h"
#include "UI/Screens/Tables/NationalView.h"
#include "UI/Screens/Ways.h"

using namespace Parts;

namespace {

void AddShelf(Element& body, const Career& career) {
    const std::vector<Honour> honours = HonoursOf(career);
    if (honours.empty()) {
        Empty(body, WithoutHonours(career), {});
        return;
    }
    Element& shelf = Shelf(body);
    for (const Honour& honour : honours)
        ShelfItem(shelf, honour.count, honour.name).New<SeasonTrophyArt>().SetKind(honour.kind);
}

// "September 2027 · Premier Division"
std::string MonthOf(const MonthlyAwardRecord& award, const WorldContext& world) {
    const Date month = MakeDate(award.month / 100, award.month % 100, 1);
    return SeasonDate::Of(month).MonthWithYear() + " · " + world.DivisionName(award.leagueId);
}

// His own month wears his club's colours.
void AddMonth(Element& parent, CareerScreen& screen, const MonthlyAwardRecord& award) {
    const WorldContext world = screen.career->World();
    const AwardCandidate& winner = award.winner;
    const Tap open =
        winner.isPlayer ? Tap() : ToPlayer(screen, {winner.playerId, winner.name, winner.clubId});
    Element& month = open ? parent.NewButton("month") : parent.New("month");
    if (open) month.OnClick(open);
    month.ToggleClass("month--own", winner.isPlayer);
    if (winner.isPlayer)
        ClubTheme::Apply(month, ClubLook::ResolveClubIdentity(world, winner.clubId));
    month.New<SeasonTrophyArt>().SetKind(TrophyKind::Player);
    Element& copy = month.New("month__copy");
    Label(copy, Type::Note, MonthOf(award, world));
    Element& name = copy.New("with-crest");
    if (!winner.clubId.empty()) ClubLook::Crest(name, world, winner.clubId, 18);
    Label(name, Type::Strong, winner.name + " · " + winner.positionShort);
    Label(copy, Type::Note,
          L::F("Голы: {0} · передачи: {1} · рейтинг: {2}", winner.goals, winner.assists,
               L::Num(winner.rating, "F2")));
    if (winner.isPlayer)
        Badge(copy, L::T("Награда твоя"), BadgeKind::Hot);
    else if (award.playerPlace > 0)
        Label(copy, Type::Note, L::F("Твоё место в гонке: {0}", award.playerPlace));
}

}  // namespace

void CareerTab::AddMonths(Element& body, CareerScreen& screen) {
    constexpr int kShown = 3;  // or twenty years of months bury the page
    const auto& awards = screen.career->state.monthlyAwards.history;
    std::vector<const MonthlyAwardRecord*> newest;
    for (size_t i = awards.size(); i-- > 0;)
        if (!awards[i].winner.name.empty()) newest.push_back(&awards[i]);
    if (newest.empty()) return;
    SectionHead(body, L::T("Игрок месяца"));
    Element* parent = &body;
    for (size_t i = 0; i < newest.size(); ++i) {
        if (i == kShown) {
            Foldout& older = Fold(body, L::T("Раньше"), std::to_string(newest.size() - kShown));
            older.KeepIn(monthsOpen);
            parent = &older.Content();
        }
        AddMonth(*parent, screen, *newest[i]);
    }
}

void CareerTab::Fill(Element& body, const Desk& desk) {
    CareerScreen& screen = desk.screen;
    AddIdentity(body, desk.career, true);
    AddShelf(body, desk.career);
    // They wait for him: below twenty seasons he would not find them.
    AddLateChapter(body, desk, chaptersOpen);
    AddEnding(body, screen);
    if (!desk.career.hero.retired) AddFarewell(body, desk);
    charts.Fill(body, desk);
    AddSeasons(body, screen);
    AddMonths(body, screen);
    AddNationalHistory(body, screen);
}
