// All that a club's page tells about it, and about the hero and it.
#pragma once

#include <string>
#include <vector>

struct SaveData;
struct WorldContext;

struct ClubDossier {
    struct Player {
        int id = 0;
        std::string name;
        std::string role;      // in short
        std::string fromClub;  // its name; empty when he began here
        int age = 0, ovr = 0;
    };

    std::string clubId, name;
    std::string leagueLine;              // its division, or its country
    std::string eventLine, financeLine;  // empty when nothing has happened
    int place = 0, points = 0, played = 0;
    int strength = 0;
    bool living = false;  // its players have an age and a level
    std::vector<Player> squad;
    std::vector<std::string> ties;  // the hero's, with this club and its people
    std::vector<std::string> transfers;
};

namespace ClubDossierService {

ClubDossier Build(const WorldContext& ctx, const SaveData& save, const std::string& clubId);

}  // namespace ClubDossierService
