#include "Press/Newsroom.h"

#include <algorithm>

#include "Platform/Hash.h"
#include "Platform/Lists.h"

int Newsroom::NumberInTurn(std::string_view pool, int occasion, int which) const {
    std::vector<ToldLines>& all = data.world.heroPress.told;
    ToldLines* told = FirstOf(all, [pool](const ToldLines& one) { return one.pool == pool; });
    if (!told) {
        // Each career begins elsewhere, of a son and his father, too.
        const auto start = static_cast<int>(Hash::Fnv1a(data.career.careerUid) % 60);
        told = &all.emplace_back(ToldLines{std::string(pool), occasion, start});
    }
    if (told->occasion != occasion) {
        told->first += std::exchange(told->count, 0);
        told->occasion = occasion;
    }
    told->count = std::max(told->count, which + 1);
    return told->first + which;
}

std::string_view Newsroom::LineInTurn(std::string_view pool, int occasion, int which) const {
    return Line(pool, NumberInTurn(pool, occasion, which));
}

std::string_view Newsroom::ContinentalLine(std::string_view pool, const std::string& clubId,
                                           int occasion, int which) const {
    const int number = NumberInTurn(pool, occasion, which);
    const bool ofEurope = content.press.IsOfEurope(pool, static_cast<uint32_t>(number));
    return ofEurope && !world.InEurope(clubId) ? LineInTurn(pool, occasion, which + 1)
                                               : Line(pool, number);
}
