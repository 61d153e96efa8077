// What the great tournaments have to tell: continental cups and national teams. Each scan compares
// them with what it saw the last time and keeps the news of two weeks.
#pragma once

#include <string>

struct SaveData;
struct TourEvent;
struct WorldContext;

namespace TournamentNews {

// After the week's matches, before a season's cups are replaced.
void Scan(SaveData& data, const WorldContext& ctx, int today);

// The news as it is read; empty when its cup is gone.
std::string TextOf(const TourEvent& event, const WorldContext& ctx);

}  // namespace TournamentNews
