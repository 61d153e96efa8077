#include "UI/Screens/Honours/CareerCover.h"

#include "Core/L.h"
#include "Core/Plural.h"
#include "Flow/Career.h"
#include "UI/Art/ShirtBack.h"
#include "UI/Kit/ClubLook.h"
#include "UI/Kit/Parts.h"
#include "UI/Kit/Portraits.h"
#include "UI/Kit/RatingTone.h"
#include "UI/Screens/Honours/FinishedCareer.h"

using namespace Parts;

std::string NationalFigure(const FinishedCareer& career) {
    if (career.caps < 1) return "—";
    return std::to_string(career.caps) + " (" + std::to_string(career.nationalGoals.value_or(0)) +
           ")";
}

// Where he was longest, and how good he was at his best.
static void AddSide(Element& wall, const WorldContext& world, const FinishedCareer& career) {
    Element& side = wall.New("cover__side");
    if (!career.clubName.empty()) {
        Label(side, Type::Mini, L::T("ГЛАВНЫЙ КЛУБ"), Tone::Quiet);
        side.NewLabel("cover__club t-head", career.clubName);
    }
    Label(side, Type::Mini, L::T("ПИК OVR"), Tone::Quiet);
    Element& best = side.New("cover__best");
    Element& peak = Label(best, Type::Figure, career.peak > 0 ? std::to_string(career.peak) : "—");
    if (career.peak > 0) RatingTone::Apply(peak, career.peak);
    if (!career.clubId.empty()) ClubLook::Crest(best, world, career.clubId, 32);
}

static void AddRank(Element& cover, const Career& career, const FinishedCareer& summary) {
    const PlayerState& hero = career.hero;
    Element& rank = cover.New(summary.IsStar() ? "cover__rank cover__rank--star" : "cover__rank");
    if (hero.portraitId >= 1 && hero.portraitId <= Portraits::PortraitCount)
        Portraits::RenderHero(rank.New("cover__face"), hero,
                              career.World().ClubCrest(summary.clubId));
    Element& copy = rank.New("cover__verdict");
    copy.NewLabel("t-verb fit", summary.verdict);
    std::string who = summary.position.empty() ? "" : summary.position + " · ";
    who += Plural::Age(summary.age);
    if (hero.shirtNumber > 0) who += " · " + L::F("№ {0}", hero.shirtNumber);
    copy.NewLabel("t-strong", who);
}

static void AddShelf(Element& cover, const FinishedCareer& career) {
    constexpr size_t kShown = 6;
    if (career.trophies.empty()) {
        Label(cover.New("cover__bare"), Type::Body, L::T("Полка пуста — но история прожита."));
        return;
    }
    Element& shelf = Shelf(cover);
    for (size_t i = 0; i < career.trophies.size() && i < kShown; ++i)
        PaintTrophy(ShelfItem(shelf, career.trophies[i].count, career.trophies[i].name),
                    career.trophies[i]);
    if (career.trophies.size() > kShown)
        ShelfItem(shelf, "", "")
            .NewLabel("cover__more t-name", "+" + std::to_string(career.trophies.size() - kShown));
}

void AddCareerCover(Element& body, const Career& career, const FinishedCareer& summary) {
    const WorldContext world = career.World();
    Element& cover = body.New("cover");
    Element& mast = Line(cover);
    Label(mast, Type::Label, L::T("ОБЛОЖКА КАРЬЕРЫ"));
    Label(mast, Type::Label, Plural::Seasons(summary.seasons));
    cover.NewLabel("cover__first t-verb fit", summary.firstName);
    cover.NewLabel("cover__last t-poster fit", summary.lastName);
    Element& wall = cover.New("cover__wall");
    HangShirt(wall, "cover__shirt", world.ClubCrest(summary.clubId), career.hero.shirtNumber);
    wall.New("boots cover__boots");
    AddSide(wall, world, summary);
    AddRank(cover, career, summary);
    Element& figures = Figures(cover);
    Figure(figures, std::to_string(summary.matches), L::T("МАТЧИ"));
    Figure(figures, std::to_string(summary.goals), L::T("ГОЛЫ"));
    Figure(figures, std::to_string(summary.assists), L::T("АССИСТЫ"));
    Figure(figures, NationalFigure(summary), L::C("матчи", "СБОРНАЯ"));
    AddShelf(cover, summary);
}
