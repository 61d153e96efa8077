#include "Press/SocialLabels.h"

#include "Core/L.h"
#include "Press/SocialProfile.h"
#include "Records/Social.h"

namespace SocialLabels {

std::string Highlight(SocialHighlight highlight) {
    constexpr const char* kLabels[] = {"Все", "Трофеи", "Голы", "Сборная", "Переходы", "Награды"};
    return L::T(kLabels[static_cast<size_t>(highlight)]);
}

std::string Tone(HeroPostTone tone) {
    constexpr const char* kLabels[] = {"Скромно", "Дерзко", "Болельщикам", "Поддержать команду",
                                       "Взять вину на себя"};
    if (tone == HeroPostTone::None) return {};
    return L::T(kLabels[static_cast<size_t>(tone) - 1]);
}

}  // namespace SocialLabels
