#include "UI/Screens/Honours/PosterPage.h"

#include "Core/L.h"
#include "Core/Plural.h"
#include "Flow/Hero.h"
#include "Platform/Text.h"
#include "UI/Art/ClubTheme.h"
#include "UI/Art/ShirtBack.h"
#include "UI/Kit/ClubLook.h"
#include "UI/Kit/Parts.h"
#include "UI/Kit/Portraits.h"
#include "UI/Kit/RatingTone.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Honours/CareerCover.h"
#include "UI/Screens/Honours/FinishedCareer.h"

using namespace Parts;

namespace {

int FirstAge(const Career& career) {
    const OriginDef* origin = GameFlow::PlayerOrigin(career);
    return PlayerState().ageYears + (origin ? origin->ageOffset : 0);
}

void AddAge(Element& half, int age) {
    Element& years = half.New("poster__age");
    years.NewLabel("poster__years t-kit", std::to_string(age));
    years.NewLabel("t-head", Plural::AgeWord(age));
}

// Whoever ended young has one age, and whoever has no portrait hangs his shirt there.
void AddFace(Element& poster, const Career& career, const ClubIdentity& look) {
    constexpr int kGrownUp = 30;  // from then on it shows in a face
    const PlayerState& hero = career.hero;
    Element& art = poster.New("poster__art");
    if (hero.portraitId < 1 || hero.portraitId > Portraits::PortraitCount) {
        art.New<ShirtBack>("shirt-back poster__shirt").Set(look, hero.shirtNumber);
        return AddAge(art.New("poster__half poster__half--alone"), hero.ageYears);
    }
    const auto add = [&](std::string_view classes, int age) {
        Element& half = art.New(classes);
        AddAge(half, age);
        Portraits::RenderPlayerPortrait(half.New("poster__face"), hero.portraitId,
                                        {.shirt = look, .age = age});
    };
    const bool grown = hero.ageYears >= kGrownUp;
    if (grown) add("poster__half poster__half--boy", FirstAge(career));
    add(grown ? "poster__half poster__half--man" : "poster__half poster__half--alone",
        hero.ageYears);
}

void AddName(Element& poster, const WorldContext& world, const FinishedCareer& career) {
    constexpr size_t kClubs = 6;
    Element& who = poster.New("poster__who");
    who.NewLabel("t-verb fit", career.firstName);
    Element& clubs = who.New("poster__clubs");
    for (size_t i = 0; i < career.clubIds.size() && i < kClubs; ++i)
        ClubLook::Crest(clubs, world, career.clubIds[i], 28);
    poster.NewLabel("poster__name t-poster fit", career.lastName);
}

void AddRank(Element& poster, const FinishedCareer& career, int number) {
    Element& rank = poster.New(career.IsStar() ? "poster__rank cover__rank--star" : "poster__rank");
    rank.NewLabel("poster__verdict t-verb fit", career.verdict);
    Element& role = rank.New("poster__role");
    std::string who = career.position;
    if (number > 0) Text::AddPart(who, L::F("№ {0}", number), " · ");
    role.NewLabel("t-mini", who);
    role.NewLabel("t-mini fit", career.clubName);
}

void AddFigures(Element& poster, const FinishedCareer& career) {
    Element& figures = Figures(poster);
    Element& peak =
        Figure(figures, career.peak > 0 ? std::to_string(career.peak) : "—", L::T("ПИК OVR"));
    if (career.peak > 0) RatingTone::Apply(*peak.FindClass("figure__value"), career.peak);
    Figure(figures, std::to_string(career.matches), L::T("МАТЧИ"));
    Figure(figures, std::to_string(career.goals), L::T("ГОЛЫ"));
    Figure(figures, std::to_string(career.assists), L::T("АССИСТЫ"));
    Figure(figures, NationalFigure(career), L::C("матчи", "СБОРНАЯ"));
}

void AddShelves(Element& poster, const FinishedCareer& career) {
    constexpr size_t kOnOne = 7;
    const size_t count = career.trophies.size();
    if (count == 0) {
        poster.New("poster__shelf").NewLabel("t-strong", L::T("Полка пуста — но история прожита."));
        return;
    }
    const size_t shelves = (count + kOnOne - 1) / kOnOne, each = (count + shelves - 1) / shelves;
    Element* shelf = nullptr;
    for (size_t i = 0; i < count; ++i) {
        if (i % each == 0) shelf = &poster.New("poster__shelf");
        const WonTrophy& trophy = career.trophies[i];
        Element& place = shelf->New("poster__trophy");
        PaintTrophy(place, trophy);
        if (trophy.count > 1)
            place.NewLabel("poster__count t-strong", "×" + std::to_string(trophy.count));
        place.NewLabel("t-mini", trophy.name);
    }
}

}  // namespace

void PosterPage::Fill(Element& page) {
    const Career& career = OpenCareer();
    const FinishedCareer summary = Summary(career);
    const ClubIdentity look = career.World().ClubCrest(summary.clubId);
    ClubTheme::Apply(page, look);
    Element& poster = page.New("poster");
    AddFace(poster, career, look);
    Element& mast = poster.New("poster__mast");
    mast.NewLabel("t-head", "BRISOLA");
    mast.NewLabel("t-head", Plural::Seasons(summary.seasons));
    AddName(poster, career.World(), summary);
    AddRank(poster, summary, career.hero.shirtNumber);
    AddFigures(poster, summary);
    AddShelves(poster, summary);
    if (!clean) return AddButtons(page);
    poster.On(
        EventKind::PointerDown,
        [this](Event& event) {
            event.Stop();
            Show(true);
        },
        true);
}

void PosterPage::AddButtons(Element& page) {
    Element& foot = page.New("foot poster__ways");
    Element& ways = Buttons(foot);
    Button(ways, L::T("Отправить текст"), [this] { SendText(Summary(OpenCareer())); }).name =
        "poster-send";
    Button(ways, L::T("Чистый кадр"), [this] { Show(false); }).name = "poster-clean";
    Button(ways, L::T("Закрыть"), [this] { Close(); }).name = "poster-close";
}

// The hint goes by itself, or it would be in every picture.
void PosterPage::Show(bool buttons) {
    clean = !buttons;
    Refill();
    if (clean) Toast(L::T("Нажми в любом месте, чтобы вернуть кнопки"));
}
