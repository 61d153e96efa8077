#include "UI/Screens/Honours/HeirPage.h"

#include "Core/L.h"
#include "Hero/ShirtNumbers.h"
#include "Platform/Random.h"
#include "Platform/Text.h"
#include "Save/HeroDraft.h"
#include "UI/Art/ClubTheme.h"
#include "UI/Art/HeirArt.h"
#include "UI/Kit/ClubLook.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Ways.h"

using namespace Parts;

// A son has his father's hair and skin.
static void AddBoy(Element& page, const HallEntry& father, const WorldDef& world, bool pupil) {
    const ClubIdentity look =
        ClubLook::ResolveClubIdentity({&world, nullptr}, father.ShirtClubId());
    ClubTheme::Apply(page, look);
    const int number =
        father.shirtNumber > 0 ? father.shirtNumber : ShirtNumbers::Default(father.positionId);
    AddHeir(page, look, number, pupil ? "" : father.lastName, pupil ? 0 : father.portraitId);
}

void HeirPage::Fill(Element& page) {
    const WorldDef& world = Screen().content.world;
    if (heirs.empty()) {
        Random random;
        heirs = HeirService::Candidates(father, world, random);
    }
    const bool pupil = heirs.empty() || heirs.front().pupil;
    AddBoy(page, father, world, pupil);
    Label(page, Type::Title, L::T("Продолжить династию")).AddClass("heir__title fit");
    Element& foot = page.New("foot heir__foot");
    const std::string name = Text::FullName(father.firstName, father.lastName);
    Label(foot, Type::Body,
          L::F(pupil ? "Отец династии — {0}. Сыновей у него не было: карьеру начнёт воспитанник "
                       "его школы."
                     : "Отец династии — {0}. Кто из сыновей начнёт свою карьеру?",
               name))
        .AddClass("is-strong");
    auto& list = foot.New<ScrollView>("scroll-view heir__choices");
    Element& answers = Answers(list);
    for (size_t i = 0; i < heirs.size(); ++i) {
        const HeirStart& heir = heirs[i];
        Answer(answers, Text::FullName(heir.firstName, heir.lastName),
               [this, heir] { StartCareer(Screen(), {.heir = heir}); },
               {.note = L::T(heir.pupil ? "Воспитанник" : "Наследник")})
            .name = "heir-choice-" + std::to_string(i);
    }
    Button(foot, L::T("Отмена"), [this] { Close(); }, {.wide = true, .link = true});
}
