// The men of his country, as they stand for the photographer: in the light stands the hero, or else
// the one who has his place.
#include "Core/L.h"
#include "Flow/National/Status.h"
#include "Hero/RivalService.h"
#include "UI/Art/ClubTheme.h"
#include "UI/Art/NationScarf.h"
#include "UI/Kit/Parts.h"
#include "UI/Kit/Portraits.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Tables/NationalView.h"
#include "UI/Screens/Ways.h"
#include "UI/Screens/World/Dossier.h"
#include "World/NationalSquadService.h"
#include "World/SquadLayout.h"

using namespace Parts;
using NationalSquadService::Squad;

namespace {

// Attackers sit in front. A place that nobody fills leaves a gap.
void AddPhotograph(Element& list, const Career& career, const Squad& squad, size_t heroSlot,
                   bool withHero) {
    const ClubIdentity kit = career.World().ClubCrest(career.state.countryId);
    Element& photograph = list.New("squad-photo");
    ClubTheme::Apply(photograph, kit);
    photograph.New<FanRows>(kit);
    Portraits::UsedFaces used;
    const auto portrait = [&](const ScorerState& player) {
        const int hero = career.hero.portraitId;
        return Portraits::UnusedPortraitId(
            Portraits::PlayerPortraitId(player.id, player.name, hero, player.nat), hero, used,
            player.nat);
    };
    std::vector<int> portraits(squad.size());
    if (squad[heroSlot]) portraits[heroSlot] = portrait(*squad[heroSlot]);  // the face he knows
    for (size_t slot = 0; slot < squad.size(); ++slot)
        if (squad[slot] && slot != heroSlot) portraits[slot] = portrait(*squad[slot]);
    const size_t front = squad.size() / 2;
    for (const bool behind : {true, false}) {
        Element& row = photograph.New(behind ? "squad-photo__row squad-photo__row--behind"
                                             : "squad-photo__row");
        for (size_t slot = behind ? front : 0; slot < (behind ? squad.size() : front); ++slot) {
            Element& man = row.New(slot == heroSlot ? "squad-photo__man squad-photo__man--lit"
                                                    : "squad-photo__man");
            if (withHero && slot == heroSlot)
                Portraits::RenderHero(man, career.hero, kit);
            else if (squad[slot])
                Portraits::RenderPlayerPortrait(man, portraits[slot],
                                                {.shirt = kit, .age = squad[slot]->age});
        }
    }
}

}  // namespace

void NationalView::FillPlayers(Element& list, CareerScreen& screen) {
    const Career& career = *screen.career;
    const WorldContext world = career.World();
    const SquadLayout& layout = SquadLayout::Of(world.world);
    const Squad squad = NationalSquadService::SquadOf(*world.world, career.state.countryId);
    const auto heroSlot = static_cast<size_t>(layout.SlotForHero(career.hero.positionId));
    if (std::all_of(squad.begin(), squad.end(), [](const ScorerState* one) { return !one; })) {
        Empty(list, L::T("Состав неизвестен"),
              L::T("Подробных данных об игроках этой сборной пока нет."));
        return;
    }
    const bool calledUp = GameFlow::NationalNow(career).calledUp;
    AddPhotograph(list, career, squad, heroSlot, calledUp);
    SectionHead(list, L::T("Ведущие игроки по позициям"));
    for (size_t slot = 0; slot < squad.size(); ++slot) {
        const ScorerState* player = squad[slot];
        const std::string_view role = layout.Short(static_cast<int>(slot));
        if (calledUp && slot == heroSlot)
            AddHeroRow(list, career, role, world.ClubName(career.state.clubId));
        if (!player) continue;
        const int ovr = RivalService::OvrOf(career.state.rival, player->id, player->ovr);
        Row(list, player->name, ToPlayer(screen, {player->id, player->name, player->clubId}),
            {.lead = std::string(role),
             .state = world.ClubName(player->clubId),
             .end = std::to_string(ovr),
             .badge = slot == heroSlot ? std::string(L::T("На твоей позиции")) : "",
             .rating = ovr})
            .name = "national-player-" + std::to_string(player->id);
    }
}
