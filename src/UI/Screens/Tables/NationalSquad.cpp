// The men of his country, as they stand for the photographer: in the light stands the one who has
// the hero's place.
#include <set>

#include "Core/L.h"
#include "Hero/RivalService.h"
#include "UI/Art/ClubTheme.h"
#include "UI/Art/NationScarf.h"
#include "UI/Kit/Parts.h"
#include "UI/Kit/Portraits.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Tables/NationalView.h"
#include "UI/Screens/World/Dossier.h"
#include "World/NationalSquadService.h"
#include "World/SquadLayout.h"

using namespace Parts;
using NationalSquadService::Squad;

namespace {

// Everybody's own face; when two would have the same, the second gets one that is left.
class Faces {
public:
    explicit Faces(const Career& career) : career(career) {}

    int Of(const ScorerState& player) {
        const std::vector<int>& region = Portraits::FacesFor(player.nat);
        int face =
            Portraits::RivalPortraitId(player.id, player.name, career.hero.portraitId, player.nat);
        for (size_t tried = 0; used.contains(face) && tried < region.size(); ++tried)
            if (region[tried] != career.hero.portraitId) face = region[tried];
        for (int other = 1; used.contains(face) && other <= Portraits::PortraitCount; ++other)
            if (other != career.hero.portraitId) face = other;
        used.insert(face);
        return face;
    }

private:
    const Career& career;
    std::set<int> used;
};

// Attackers sit in front. A place that nobody fills leaves a gap.
void AddPhotograph(Element& list, const Career& career, const Squad& squad, size_t heroSlot) {
    const ClubIdentity kit = career.World().ClubCrest(career.state.countryId);
    Element& photograph = list.New("squad-photo");
    ClubTheme::Apply(photograph, kit);
    photograph.New<FanRows>(kit);
    Faces faces(career);
    std::vector<int> portraits(squad.size());
    if (squad[heroSlot]) portraits[heroSlot] = faces.Of(*squad[heroSlot]);  // the face he knows
    for (size_t slot = 0; slot < squad.size(); ++slot)
        if (squad[slot] && slot != heroSlot) portraits[slot] = faces.Of(*squad[slot]);
    const size_t front = squad.size() / 2;
    for (const bool behind : {true, false}) {
        Element& row = photograph.New(behind ? "squad-photo__row squad-photo__row--behind"
                                             : "squad-photo__row");
        for (size_t slot = behind ? front : 0; slot < (behind ? squad.size() : front); ++slot) {
            Element& man = row.New(slot == heroSlot ? "squad-photo__man squad-photo__man--lit"
                                                    : "squad-photo__man");
            if (squad[slot]) Portraits::RenderPlayerPortrait(man, portraits[slot], {.shirt = kit});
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
    AddPhotograph(list, career, squad, heroSlot);
    SectionHead(list, L::T("Ведущие игроки по позициям"));
    for (size_t slot = 0; slot < squad.size(); ++slot) {
        const ScorerState* player = squad[slot];
        if (!player) continue;
        const int ovr = RivalService::OvrOf(career.state.rival, player->id, player->ovr);
        Row(list, player->name, ToPlayer(screen, {player->id, player->name, player->clubId}),
            {.lead = std::string(layout.Short(static_cast<int>(slot))),
             .state = world.ClubName(player->clubId),
             .end = std::to_string(ovr),
             .badge = slot == heroSlot ? std::string(L::T("На твоей позиции")) : "",
             .rating = ovr})
            .name = "national-player-" + std::to_string(player->id);
    }
}
