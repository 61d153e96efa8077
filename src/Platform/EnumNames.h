// Enumerations whose names are read from content or reach the page declare them once:
//
//     enum class Foot { Right, Left };
//     ENUM_NAMES(Foot, Right, Left)
#pragma once

#include <cstdint>
#include <optional>
#include <string_view>
#include <vector>

struct EnumType {
    struct Entry {
        std::string_view name;
        int32_t value;
    };
    std::vector<Entry> entries;
};

EnumType MakeEnumType(std::string_view names, const int32_t* values);
std::string_view EnumName(const EnumType& type, int32_t value);
std::optional<int32_t> EnumValue(const EnumType& type, std::string_view name);

#define ENUM_NAMES(Type, ...)                                          \
    inline const EnumType& EnumTypeOf(Type) {                          \
        static const EnumType type = [] {                              \
            using enum Type;                                           \
            const Type listed[] = {__VA_ARGS__};                       \
            int32_t values[sizeof(listed) / sizeof(Type)];             \
            for (size_t i = 0; i < sizeof(listed) / sizeof(Type); ++i) \
                values[i] = static_cast<int32_t>(listed[i]);           \
            return MakeEnumType(#__VA_ARGS__, values);                 \
        }();                                                           \
        return type;                                                   \
    }

// The name of a value as it is declared, or an empty text.
template <class E>
std::string_view NameOf(E value) {
    return EnumName(EnumTypeOf(value), static_cast<int32_t>(value));
}

template <class E>
std::optional<E> ValueOf(std::string_view name) {
    const std::optional<int32_t> value = EnumValue(EnumTypeOf(E{}), name);
    return value ? std::optional<E>(static_cast<E>(*value)) : std::nullopt;
}
