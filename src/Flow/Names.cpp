#include "Flow/Names.h"

#include "Data/Content.h"
#include "Flow/Career.h"
#include "Hero/CareerCreationRules.h"

namespace GameFlow {

const NameBankDef& NameBankOf(const Content& content, const CountryDef* country) {
    return country && country->nameBank.IsUsable() ? country->nameBank : content.nameBank;
}
const NameBankDef& NameBankOfClub(const Career& career, const std::string& clubId) {
    return NameBankOf(career.content, career.World().CountryOfClub(clubId));
}
const NameBankDef& HomeNameBank(const Career& career) {
    return NameBankOfClub(career, career.state.clubId);
}
const NameBankDef& FamilyNameBank(const Career& career) {
    return NameBankOf(career.content, career.content.world.FindCountry(career.state.countryId));
}

RandomName RandomPlayerName(const Content& content, const CountryDef* country) {
    constexpr int kDraws = 20;
    const NameBankDef& bank = NameBankOf(content, country);
    Random random;
    for (int draw = 0; bank.IsUsable() && draw < kDraws; ++draw) {
        const std::string& first = random.OneOf(bank.firstNames);
        const std::string& last = random.OneOf(bank.lastNames);
        if (bank.IsReserved(first, last)) continue;
        RandomName name{CareerCreationRules::InLatin(first), CareerCreationRules::InLatin(last)};
        if (!name.first.empty() && !name.last.empty()) return name;
    }
    return {"Miro", "Calden"};
}

}  // namespace GameFlow
