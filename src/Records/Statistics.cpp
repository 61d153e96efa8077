#include "Records/Statistics.h"

#include <functional>
#include <type_traits>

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

// Each figure with that of another line, whatever figures there are.
template <class Line, class Join>
static Line Joined(const Line& one, const Line& other, Join join) {
    Line joined = one;
    joined.VisitFields([&](std::string_view, const auto&... own) {
        other.VisitFields([&](std::string_view, const auto&... its) {
            ((const_cast<std::remove_cvref_t<decltype(own)>&>(own) = join(own, its)), ...);
        });
    });
    return joined;
}

void StatLine::Add(const StatLine& other) {
    *this = Joined(*this, other, std::plus());
}
StatLine StatLine::Without(const StatLine& part) const {
    return Joined(*this, part, std::minus());
}
CareerTotals CareerTotals::Without(const CareerTotals& part) const {
    return Joined(*this, part, std::minus());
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
