#include "Data/Attributes.h"

#include "Core/L.h"

std::string AttributeNames::Ru(AttributeType type) {
    static constexpr const char* kNames[AttributeCount] = {
        "Завершение",       "Сила удара", "Игра головой",  "Пас",           "Видение поля",
        "Навесы",           "Штрафные",   "Дриблинг",      "Контроль мяча", "Ловкость",
        "Скорость",         "Сила",       "Напор",         "Прыжок",        "Отбор",
        "Позиционирование", "Перехваты",  "Самообладание", "Лидерство",     "Стабильность"};
    const auto index = static_cast<int>(type);
    if (index < 0 || index >= AttributeCount) return std::to_string(index);
    return L::T(kNames[index]);
}

AttributeCategory AttributeCategories::Of(AttributeType type) {
    const auto index = static_cast<int>(type);
    if (index < 0 || index > 16) return AttributeCategory::Mentality;
    if (index <= 2) return AttributeCategory::Attack;
    if (index <= 6) return AttributeCategory::Playmaking;
    if (index <= 9) return AttributeCategory::Technique;
    return index <= 13 ? AttributeCategory::Physique : AttributeCategory::Defence;
}

std::string AttributeCategories::Name(AttributeCategory category) {
    switch (category) {
        case AttributeCategory::Attack:
            return L::T("Атака");
        case AttributeCategory::Playmaking:
            return L::T("Созидание");
        case AttributeCategory::Technique:
            return L::T("Техника");
        case AttributeCategory::Physique:
            return L::T("Физика");
        case AttributeCategory::Defence:
            return L::T("Оборона");
        default:
            return L::T("Ментальность");
    }
}
