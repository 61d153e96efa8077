// The bonuses of a contract in words.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

struct BonusClause;
struct CareerState;

namespace RoleBonusText {

std::string Title(const BonusClause& clause, bool inEurope = true);  // where the club plays
// What he has to do for it. The target of a season is another one at each position.
std::string Condition(const BonusClause& clause, std::string_view positionId = {});
// How far he has come under his contract; empty for what is paid match by match.
std::string Progress(const BonusClause& clause, const CareerState& career);
std::string FieldNote(const std::vector<BonusClause>& clauses);  // stands under all of them
// For who comes in winter, when there are bonuses that a season's end decides.
std::string NextSeasonNote(const std::vector<BonusClause>& clauses);

void AddTitle(std::vector<std::string>& titles, const BonusClause& clause, int hits);
std::string HitsLine(const std::vector<std::string>& titles, int64_t money);
std::string RaiseLine(const BonusClause& clause);  // his wage grows

}  // namespace RoleBonusText
