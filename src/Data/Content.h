// Everything that designers wrote, read once when the game starts and handed around.
//
// A pool is one file ("positions") or a folder of files ("moments/…"), each {"items": […]}; its
// order is the alphabetical order of the files.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "Data/AchievementDef.h"
#include "Data/CreationConfig.h"
#include "Data/EventDef.h"
#include "Data/LifeDefs.h"
#include "Data/LifeTales.h"
#include "Data/MatchCommentary.h"
#include "Data/MomentDef.h"
#include "Data/OriginDef.h"
#include "Data/PerkDef.h"
#include "Data/PositionDef.h"
#include "Data/PressLines.h"
#include "Data/WorldDef.h"

struct BalanceConfig;

struct Content {
    const BalanceConfig& balance;  // only declared: a new value concerns those who read values
    CreationConfig creation;

    WorldDef world;
    NationalTeamDef nationalTeam;
    NameBankDef nameBank;  // for people whose country has no names of its own

    std::vector<PositionDef> positions;
    std::vector<OriginDef> origins;  // by their order
    std::vector<PerkDef> perks;

    std::vector<MomentTypeDef> moments;
    std::vector<SituationDef> scenes;  // they point into the moments
    MatchCommentary commentary;

    std::vector<EventDef> events;
    std::vector<InterviewDef> interviews;
    std::vector<SponsorDef> sponsors;
    std::vector<LifestyleItemDef> lifestyle;
    std::vector<ConsumableDef> consumables;
    std::vector<EnergyDrinkDef> drinks;
    LifeTales tales;
    std::vector<AchievementDef> achievements;
    PressLines press;

    explicit Content(std::shared_ptr<const BalanceConfig> read)
        : balance(*read), keptBalance(std::move(read)) {}
    Content(const Content&) = delete;
    Content& operator=(const Content&) = delete;

    const PositionDef* FindPosition(std::string_view id) const;  // or none
    const OriginDef* FindOrigin(std::string_view id) const;      // or none
    const MomentTypeDef* FindMoment(std::string_view id) const;  // or none

private:
    std::shared_ptr<const BalanceConfig> keptBalance;
};

// Reads the game's resources. What is wrong in them is listed as "file: place: what is wrong"; the
// rest is read all the same.
std::unique_ptr<const Content> LoadContent(std::vector<std::string>& problems);
