#include "Records/Statistics.h"

int StatLine::Get(StatKind kind) const {
    switch (kind) {
        case StatKind::Goals:
            return goals;
        case StatKind::Assists:
            return assists;
        case StatKind::KeyPasses:
            return keyPasses;
        case StatKind::Tackles:
            return tackles;
        case StatKind::Interceptions:
            return interceptions;
        case StatKind::Duels:
            return duels;
        case StatKind::Blocks:
            return blocks;
        default:
            return 0;
    }
}

void StatLine::Add(const StatLine& other) {
    matches += other.matches;
    minutes += other.minutes;
    goals += other.goals;
    assists += other.assists;
    keyPasses += other.keyPasses;
    tackles += other.tackles;
    interceptions += other.interceptions;
    duels += other.duels;
    blocks += other.blocks;
}

StatLine StatLine::Without(const StatLine& part) const {
    return {matches - part.matches,
            minutes - part.minutes,
            goals - part.goals,
            assists - part.assists,
            keyPasses - part.keyPasses,
            tackles - part.tackles,
            interceptions - part.interceptions,
            duels - part.duels,
            blocks - part.blocks};
}

CareerTotals CareerTotals::Without(const CareerTotals& part) const {
    return {matches - part.matches, minutes - part.minutes, goals - part.goals,
            assists - part.assists, tackles - part.tackles, ratingSum - part.ratingSum};
}

StatLine& StatBook::Of(StatScope scope) {
    if (lines.size() < Scopes) lines.resize(Scopes);
    return lines[static_cast<size_t>(scope)];
}

StatLine StatBook::Total() const {
    StatLine total;
    for (const StatLine& line : lines)
        total.Add(line);
    return total;
}

StatLine StatBook::OfClubs() const {
    constexpr auto kNational = static_cast<size_t>(StatScope::National);
    return lines.size() > kNational ? Total().Without(lines[kNational]) : Total();
}
