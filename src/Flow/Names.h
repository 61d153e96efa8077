// The names of a country's people, of those at a club, and of those around the hero.
#pragma once

#include <string>

struct Career;
struct Content;
struct CountryDef;
struct NameBankDef;

namespace GameFlow {

const NameBankDef& NameBankOf(const Content& content, const CountryDef* country);
const NameBankDef& NameBankOfClub(const Career& career, const std::string& clubId);
const NameBankDef& HomeNameBank(const Career& career);    // where he plays
const NameBankDef& FamilyNameBank(const Career& career);  // where he comes from

struct RandomName {
    std::string first, last;
};
RandomName RandomPlayerName(const Content& content, const CountryDef* country);

}  // namespace GameFlow
