#include "Data/PositionDef.h"

#include <algorithm>

#include "Platform/Lists.h"
#include "Platform/Rounding.h"

int PositionDef::ComputeOvr(std::span<const int> attributes) const {
    float sum = 0, total = 0;
    for (const AttributeWeight& entry : ovrWeights) {
        const auto index = static_cast<size_t>(entry.attribute);
        if (index >= attributes.size()) continue;
        sum += entry.weight * static_cast<float>(attributes[index]);
        total += entry.weight;
    }
    return total > 0 ? RoundToInt(sum / total) : 0;
}

float PositionDef::OvrContribution(AttributeType type) const {
    float own = 0, total = 0;
    for (const AttributeWeight& entry : ovrWeights) {
        if (entry.attribute == type) own += entry.weight;
        total += entry.weight;
    }
    return total > 0 ? own / total : 0;
}

bool PositionDef::Uses(AttributeType type) const {
    return std::any_of(ovrWeights.begin(), ovrWeights.end(), [&](const AttributeWeight& entry) {
        return entry.attribute == type && entry.weight > 0;
    });
}

std::vector<AttributeType> PositionDef::KeyAttributes() const {
    std::vector<AttributeType> keys;
    for (const AttributeWeight& entry : ovrWeights)
        if (entry.weight > 0 && !Contains(keys, entry.attribute)) keys.push_back(entry.attribute);
    return keys;
}
