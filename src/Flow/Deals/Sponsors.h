// Brands that come to the hero, and what he answers.
#pragma once

#include <cstdint>
#include <string>

struct Career;
struct SponsorDef;

namespace GameFlow {

int64_t BrandWeekly(const Career& career);                 // what they pay a week, before tax
int64_t BrandMatchMoney(const Career& career, int goals);  // before tax
void RollSponsorRenewal(Career& career);
void RollSponsor(Career& career);
const SponsorDef* PendingSponsor(const Career& career);
void SignSponsor(Career& career, const std::string& releasedId = {});
void DeclineSponsor(Career& career);
void RenewSponsor(Career& career);
void DeclineRenewal(Career& career);

}  // namespace GameFlow
