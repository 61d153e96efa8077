// What the wizard that makes a new hero offers.
#pragma once

#include <string>
#include <vector>

#include "Data/PositionDef.h"

struct CreationConfig {
    std::vector<std::string> popularCountryIds = {"eng", "esp", "ita", "ger", "fra", "bra"};
    int searchHintCount = 2;
    std::vector<int> commonNumbers = {7, 10, 11, 23, 99};
    int firstNameMaxLength = 16, lastNameMaxLength = 20;
    std::vector<PositionGroup> positionGroupOrder = {PositionGroup::Midfield, PositionGroup::Attack,
                                                     PositionGroup::Defence,
                                                     PositionGroup::Goalkeeper};
    RECORD(CreationConfig, popularCountryIds, searchHintCount, commonNumbers, firstNameMaxLength,
           lastNameMaxLength, positionGroupOrder)

    static std::string GroupName(PositionGroup group);
};
