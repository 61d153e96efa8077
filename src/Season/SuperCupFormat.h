// What a super cup is: who plays one and how, and its id, by which it is known from other cups.
#pragma once

#include <string>
#include <string_view>

struct CupState;

namespace SuperCupService {

inline constexpr std::string_view Prefix = "scup_";
inline constexpr std::string_view ContinentalId = "scup_uefa";

struct Format {
    bool exists = true;
    bool four = false;       // two semi-finals and a final
    bool extraTime = false;  // before penalties
    int month = 0, day = 0;  // of the first round; 0 for no fixed date
};
Format FormatOf(std::string_view countryId);

std::string CupId(const std::string& countryId);
bool IsSuperCup(const CupState* cup);
bool IsContinental(const CupState* cup);
bool PlaysExtraTime(const CupState* cup);

}  // namespace SuperCupService
