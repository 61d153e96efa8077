// The season that ends, while the career already moves on: what the stages of its close share.
#pragma once

#include <string>

#include "Flow/SeasonEnd/Awards.h"
#include "Flow/SeasonEnd/ContractYear.h"
#include "Platform/Date.h"
#include "Press/HeroPast.h"
#include "World/WorldRecordService.h"

struct CountryDef;

struct Closing {
    SeasonRecord record;  // what will be remembered of it
    CareerTotals league;  // his figures in the league where he ended it
    ContractSeason contract;
    const CountryDef* country = nullptr;
    std::string divisionName;
    bool inStages = false;  // with two champions; the last table is that of the second
    Date lastSaturday;
    bool coachGoes = false;
    bool captain = false;  // of the club where he ended it
    SeasonAwards awards;
    std::vector<HeroPast::Before> formerClubs;
    WorldRecordService::Tops scorers;  // the best of each division
};
