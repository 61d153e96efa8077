#include "UI/Screens/Hero/IdentityCard.h"

#include "Core/L.h"
#include "Core/Money.h"
#include "Core/Plural.h"
#include "Flow/Career.h"
#include "Flow/Deals/Market.h"
#include "Hero/HeroLevel.h"
#include "UI/Art/ClubTheme.h"
#include "UI/Kit/ClubLook.h"
#include "UI/Kit/Parts.h"
#include "UI/Kit/Portraits.h"
#include "UI/Kit/RatingTone.h"

using namespace Parts;

namespace {

// With an arrow since the last season's end.
std::string ValueLine(const Career& career) {
    const int64_t value = GameFlow::CurrentValue(career);
    std::string line = L::F("Стоимость {0}", Money::Format(value));
    if (career.state.history.empty()) return line;
    const int64_t before = career.state.history.back().marketValue;
    if (before > 0 && before != value) line += value > before ? " ▲" : " ▼";
    return line;
}

}  // namespace

void AddIdentity(Element& parent, const Career& career, bool slim) {
    const PlayerState& hero = career.hero;
    const WorldContext world = career.World();
    const ClubIdentity look = ClubLook::ResolveClubIdentity(world, career.state.clubId);
    const PositionDef* position = career.content.FindPosition(hero.positionId);

    Element& card = parent.New(slim ? "hero-card hero-card--slim" : "hero-card");
    ClubTheme::Apply(card, look);
    if (hero.shirtNumber > 0)
        Label(card, Type::Kit, std::to_string(hero.shirtNumber)).AddClass("hero-card__number");
    Portraits::RenderHero(card.New("hero-card__face"), hero, look);

    Element& copy = card.New("hero-card__copy");
    Label(copy, Type::Head, hero.firstName);
    Label(copy, Type::Title, hero.lastName).SetRole("heading");
    if (!slim) {
        Element& club = copy.New("with-crest hero-card__club");
        ClubLook::Crest(club, world, career.state.clubId);
        Label(club, Type::Head, world.ClubName(career.state.clubId));
        if (career.state.captain) Badge(copy, L::T("КАПИТАН"), BadgeKind::Hot);
    }
    Element& facts = copy.New("hero-card__facts");
    const auto tell = [&facts](std::string_view text) {
        Label(facts, Type::Note, text).AddClass("is-strong");
    };
    const std::string code = position ? position->shortName : "—";
    const std::string shirt = Plural::Age(hero.ageYears) + " · " + L::F("№ {0}", hero.shirtNumber);
    if (slim) {
        tell(code + " · " + shirt);
    } else {
        tell(position ? code + " · " + std::string(L::T(position->displayName)) : code);
        tell(shirt);
    }
    if (!hero.retired) tell(ValueLine(career));

    Element& rating = card.New("hero-card__rating");
    Label(rating, Type::Mini, "OVR", Tone::Quiet);
    const int ovr = SquadService::Ovr(hero, position);
    RatingTone::Apply(Label(rating, Type::Title, std::to_string(ovr)), ovr);
}
