#include "Platform/EnumNames.h"

#include "Platform/Record.h"

EnumType MakeEnumType(std::string_view names, const int32_t* values) {
    EnumType type;
    for (std::string_view name : Reflect::SplitNames(names))
        type.entries.push_back({name, *values++});
    return type;
}

std::string_view EnumName(const EnumType& type, int32_t value) {
    for (const EnumType::Entry& entry : type.entries)
        if (entry.value == value) return entry.name;
    return {};
}

std::optional<int32_t> EnumValue(const EnumType& type, std::string_view name) {
    for (const EnumType::Entry& entry : type.entries)
        if (entry.name == name) return entry.value;
    return std::nullopt;
}
