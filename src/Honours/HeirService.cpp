#include "Honours/HeirService.h"

#include <algorithm>

#include "Core/L.h"
#include "Data/WorldDef.h"
#include "Hero/CareerCreationRules.h"
#include "Hero/ReputationService.h"
#include "Honours/CareerVerdict.h"
#include "Platform/Lists.h"
#include "Platform/Random.h"
#include "Platform/Text.h"
#include "Records/Career.h"
#include "Records/Hero.h"

using CareerCreationRules::InLatin;

namespace HeirService {

// ---- Who follows ----

bool Available(const HallEntry& entry, const WorldDef& world) {
    const CountryDef* country = world.FindCountry(entry.countryId);
    return country && country->HasLeagues() && entry.challengeId.empty();
}

// Both get names that a new hero may bear.
static std::string PupilSurname(const NameBankDef& bank, const std::string& teacher,
                                Random& random) {
    constexpr int kDraws = 20;
    for (int draw = 0; !bank.lastNames.empty() && draw < kDraws; ++draw)
        if (const std::string name = InLatin(random.OneOf(bank.lastNames));
            !name.empty() && name != teacher)
            return name;
    return "Kestrow";
}

std::vector<HeirStart> Candidates(const HallEntry& entry, const WorldDef& world, Random& random) {
    std::vector<HeirStart> heirs;
    if (!Available(entry, world)) return heirs;
    for (const std::string& son : entry.children)
        if (const std::string name = InLatin(son); !name.empty())
            heirs.push_back({entry, name, entry.lastName});
    if (!heirs.empty()) return heirs;
    const NameBankDef& bank = world.FindCountry(entry.countryId)->nameBank;
    const std::string first = InLatin(bank.RandomFirst(random));
    heirs.push_back(
        {entry, first.empty() ? "Miro" : first, PupilSurname(bank, entry.lastName, random), true});
    return heirs;
}

bool IsDaughter(std::string_view name, const WorldDef& world, const NameBankDef& home) {
    // Older careers have her without the signs of her country: "Lucia".
    const std::string latin = InLatin(name);
    if (latin.empty()) return false;
    const auto hers = [&](const NameBankDef& bank) {
        return std::any_of(bank.femaleFirstNames.begin(), bank.femaleFirstNames.end(),
                           [&](const std::string& other) { return InLatin(other) == latin; });
    };
    return hers(home) ||
           std::any_of(world.countries.begin(), world.countries.end(),
                       [&](const CountryDef& country) { return hers(country.nameBank); });
}

// ---- What he inherits ----

int ReputationBonus(CareerRank father, bool pupil) {
    const int bonus = father >= CareerRank::Legend         ? 30
                      : father == CareerRank::Star         ? 20
                      : father == CareerRank::NationalName ? 10
                                                           : 0;
    return pupil ? bonus / 2 : bonus;
}

FatherRecord Record(const HeirStart& heir) {
    const HallEntry& entry = heir.father;
    FatherRecord father;
    father.key = entry.finishedUnixTime;
    father.name = Text::FullName(entry.firstName, entry.lastName);
    father.rank = entry.rank;
    father.clubId = entry.clubId;
    father.clubName = entry.clubName;
    father.goals = entry.goals;
    father.trophies = entry.Trophies();
    father.caps = entry.caps;
    father.ballonDors = entry.ballonDors;
    father.generation = std::max(1, entry.generation);
    father.pupil = heir.pupil;
    father.clubIds = entry.clubIds;
    father.shirtNumber = entry.shirtNumber;
    return father;
}

void ApplyStart(CareerState& career, PlayerState& player, const HeirStart& heir) {
    career.father = Record(heir);
    const int bonus = ReputationBonus(static_cast<CareerRank>(heir.father.rank), heir.pupil);
    career.reputationLegacy += bonus;
    ReputationService::Add(player, bonus);
    if (heir.pupil) return;  // he has parents of his own
    for (RelationFace& face : player.relations.faces) {
        if (face.role == RelationRole::Father) face.name = heir.father.firstName;
        if (face.role == RelationRole::Mother && !heir.father.mother.empty())
            face.name = heir.father.mother;
    }
}

// ---- What is said of it ----

std::string IntroLine(const FatherRecord& father) {
    if (father.key < 1) return {};
    const auto rank = static_cast<CareerRank>(father.rank);
    if (rank == CareerRank::Unfulfilled)  // which is no title that one bears
        return L::F(father.pupil ? "Твой учитель — {0}. Своя карьера у него не сложилась. Теперь "
                                   "попробуешь ты."
                                 : "Твой отец — {0}. Карьера у него не сложилась. Теперь "
                                   "попробуешь ты.",
                    father.name);
    const std::string title = Text::LowerFirst(CareerVerdict::TitleOf(rank, 0));
    return L::F(father.pupil ? "Твой учитель — {0}, {1}. Теперь его имя ждёт, что ты скажешь своё."
                             : "Твой отец — {0}, {1}. Фамилию на футболке узнают раньше, чем тебя.",
                father.name, title);
}

std::string ClubLine(const FatherRecord& father, const std::string& clubId,
                     const std::string& clubName) {
    if (father.key < 1 || !Contains(father.clubIds, clubId)) return {};
    return father.pupil
               ? L::F("В «{0}» помнят твоего учителя: {1} играл здесь.", clubName, father.name)
               : L::F("В «{0}» помнят твоего отца — он играл здесь.", clubName);
}

ReportLines PassedLines(FatherRecord& father, int goals, const CareerVerdict::Tally& heir) {
    struct Mark {
        int heir, father;
        const char *ofFather, *ofTeacher;
    };
    const Mark marks[] = {
        {goals, father.goals, "Ты обогнал отца по голам: {0} против {1}.",
         "Ты обогнал учителя по голам: {0} против {1}."},
        {heir.Trophies(), father.trophies, "Ты обогнал отца по трофеям: {0} против {1}.",
         "Ты обогнал учителя по трофеям: {0} против {1}."},
        {heir.caps, father.caps, "Ты обогнал отца по матчам за сборную: {0} против {1}.",
         "Ты обогнал учителя по матчам за сборную: {0} против {1}."},
        {heir.ballonDors, father.ballonDors, "Ты обогнал отца по Золотым мячам: {0} против {1}.",
         "Ты обогнал учителя по Золотым мячам: {0} против {1}."},
    };
    ReportLines lines;
    int bit = 1;
    for (const Mark& mark : marks) {
        const bool passed = father.key > 0 && mark.heir > mark.father && !(father.passed & bit);
        if (passed) {
            father.passed |= bit;
            Tell(lines, LineKind::Week,
                 L::F(father.pupil ? mark.ofTeacher : mark.ofFather, mark.heir, mark.father));
        }
        bit *= 2;
    }
    return lines;
}

std::string EpilogueLine(const FatherRecord& father, int goals, int trophies) {
    if (father.key < 1) return {};
    return L::F(father.pupil ? "Учитель забил {0} и взял трофеев: {1}. Ты — {2} и {3}."
                             : "Отец забил {0} и взял трофеев: {1}. Ты — {2} и {3}.",
                father.goals, father.trophies, goals, trophies);
}

}  // namespace HeirService
