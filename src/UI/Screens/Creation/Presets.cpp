#include "UI/Screens/Creation/Presets.h"

#include "Context/WorldContext.h"
#include "Core/L.h"
#include "Data/OriginDef.h"
#include "Data/PositionDef.h"
#include "Data/WorldDef.h"
#include "Honours/ChallengeService.h"
#include "Platform/Text.h"
#include "Save/HeroDraft.h"

namespace Presets {

static const ChallengeDef* ChallengeOf(const Beginning& beginning) {
    return ChallengeCatalog::Find(beginning.challengeId);
}

// ---- What is decided ----

// An heir's own story takes the place of an origin.
static std::string_view OriginOf(const Beginning& beginning) {
    if (beginning.heir) return "standard";
    const ChallengeDef* challenge = ChallengeOf(beginning);
    return challenge ? challenge->originId : std::string_view();
}
std::string_view PositionOf(const Beginning& beginning) {
    const ChallengeDef* challenge = ChallengeOf(beginning);
    return challenge ? challenge->positionId : std::string_view();
}

bool Allow(const Beginning& beginning, const OriginDef& origin) {
    const std::string_view given = OriginOf(beginning);
    return given.empty() || origin.id == given;
}
bool Allow(const Beginning& beginning, const PositionDef& position) {
    const std::string_view given = PositionOf(beginning);
    return given.empty() || position.id == given;
}
bool Allow(const Beginning& beginning, const CountryDef& country, const WorldDef& world) {
    if (beginning.heir) return country.id == beginning.heir->father.countryId;
    const ChallengeDef* challenge = ChallengeOf(beginning);
    return !challenge || ChallengeStart::CountryAllowed(*challenge, country, world);
}
bool LastNameIsFree(const Beginning& beginning) {
    return !beginning.heir || beginning.heir->pupil;
}

// ---- How it is said ----

std::string_view Eyebrow(const Beginning& beginning) {
    if (!beginning.heir) return "Твой путь в футболе";
    return beginning.heir->pupil ? "Воспитанник" : "Наследник";
}

static std::string NoteOfChallenge(const ChallengeDef& challenge, Step step) {
    const std::string_view title = L::T(challenge.title);
    switch (step) {
        case Origin:
            if (challenge.originId.empty()) break;
            return L::F("Задано испытанием «{0}»: происхождение выбрать нельзя.", title);
        case Position:
            if (challenge.positionId.empty()) break;
            return L::F("Задано испытанием «{0}»: позицию выбрать нельзя.", title);
        case Country:
            if (challenge.countries == ChallengeCountries::Any) break;
            return L::F("Испытание «{0}»: {1}. Остальные страны скрыты.", title,
                        L::T(challenge.startText));
        case Club:
            if (!challenge.weakestThirdDivisionClub) break;
            return L::F("Испытание «{0}»: зовёт один клуб — слабейший в третьем по силе дивизионе.",
                        title);
        default:
            return {};
    }
    return L::F("Испытание «{0}»: здесь выбор свободный.", title);
}

static std::string RuleOfHeir(const HeirStart& heir, Step step, const WorldDef& world) {
    switch (step) {
        case Origin:
            return std::string(L::T("Его история вместо происхождения — «Обычный путь»."));
        case Player:
            return std::string(L::T(heir.pupil ? "Имя и фамилию можно вписать свои."
                                               : "Фамилия — отцовская, имя можно вписать своё."));
        case Country:
            return std::string(L::T("Страна — его."));
        case Club:
            if (!world.TryGetClub(heir.father.clubId)) break;
            return L::F("Среди предложений — его последний клуб, «{0}».",
                        WorldContext{&world, nullptr}.ClubName(heir.father.clubId));
        default:
            break;
    }
    return {};
}

std::string Note(const Beginning& beginning, Step step, const WorldDef& world) {
    if (const ChallengeDef* challenge = ChallengeOf(beginning))
        return NoteOfChallenge(*challenge, step);
    if (!beginning.heir) return {};
    const HeirStart& heir = *beginning.heir;
    const std::string rule = RuleOfHeir(heir, step, world);
    if (rule.empty()) return {};
    const std::string father = Text::FullName(heir.father.firstName, heir.father.lastName);
    return L::F(heir.pupil ? "Учитель — {0}." : "Отец — {0}.", father) + " " + rule;
}

}  // namespace Presets
