#include "Context/ClubInText.h"

#include "Core/L.h"

std::string ClubInText(const std::string& clubName) {
    return L::F(L::C("клуб", "«{0}»"), clubName);
}
