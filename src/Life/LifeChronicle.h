// What happened in the hero's private life, line by line, with the money that it moved.
#pragma once

#include <cstdint>
#include <initializer_list>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "Data/LifeDefs.h"

struct CareerState;
struct LifeRecord;
struct PlayerState;
struct RelationFace;
enum class LifeRecordKind;

namespace LifeChronicle {

// Weeks of the summer are those until the season begins, below zero.
struct When {
    int season = 0, week = 0;
};
When Now(const CareerState& career);
// The text is Russian, as the chronicle keeps it; an id is that of the thing it is about.
void Add(PlayerState& player, When when, LifeRecordKind kind, std::string text, int64_t money = 0,
         std::string id = {});
LifeRecordKind KindOf(LifestyleCategory category);
std::string MoneyLine(const LifeRecord& record);  // empty when nobody knows
// None as soon as one of the sums is not known.
std::optional<int64_t> Total(const std::vector<const LifeRecord*>& records);
std::vector<const LifeRecord*> Recent(const PlayerState& player, size_t count);  // newest first
std::string Describe(const LifeRecord& record, const std::vector<LifestyleItemDef>& pool,
                     bool withSeason = true);
// "Свадьба · Ida": what happened, as the chronicle keeps it.
std::string NameOf(const RelationFace& face, std::string_view what);
// A text of the chronicle that is put together when it is read: a pattern, and the texts that fill
// it. All of them are in Russian, as it is kept.
std::string Compose(std::string_view pattern, std::initializer_list<std::string_view> texts);
// A first chronicle for careers from before there was one.
bool AdoptFromHistory(PlayerState& player, const std::vector<LifestyleItemDef>& pool);

}  // namespace LifeChronicle
