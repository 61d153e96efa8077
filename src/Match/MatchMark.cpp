#include "Match/MatchMark.h"

#include "Core/L.h"

namespace MatchMarkText {

static std::string_view Choose(MatchMark mark, std::string_view formerClub,
                               std::string_view revenge, std::string_view derby) {
    switch (mark) {
        case MatchMark::FormerClub:
            return L::T(formerClub);
        case MatchMark::Revenge:
            return L::T(revenge);
        case MatchMark::Derby:
            return L::T(derby);
        default:
            return {};
    }
}

std::string_view Title(MatchMark mark) {
    return Choose(mark, "БЫВШИЙ КЛУБ", "МЕСТЬ", "ДЕРБИ");
}
std::string_view Prefix(MatchMark mark) {
    return Choose(mark, "Бывший клуб. ", "Месть. ", "Дерби. ");
}
std::string_view Note(MatchMark mark) {
    return Choose(mark, "против бывшего клуба", "в прошлый раз этот клуб разгромил",
                  "городское дерби");
}

}  // namespace MatchMarkText
