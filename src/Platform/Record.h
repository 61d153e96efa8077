// Records: plain structs whose fields are named once more, in one line under them. Writing,
// tolerant reading, checking and comparing follow from that line.
//
//     struct ClubStanding {
//         std::string clubId;
//         int played = 0, won = 0;
//         RECORD(ClubStanding, clubId, played, won)
//     };
//
// A field may be a bool, a number, a text, an enumeration, a record, or a std::vector,
// std::array, StableList or std::optional of these. What is not saved sits in one member of type
// Transient<…>, named with RECORD_WITH_CACHE. A record may have hooks: `void BeforeWrite()`,
// called on the copy that is written, and `void AfterRead()`. RECORD_KEYS is for compact records:
// it gives the keys by which the fields are saved, and the number of fields that have none.
// RECORD_PART is for a group of fields that a rule is handed alone: they are saved by these keys
// among the fields of the record that holds the group. What several records have in common is a
// base of theirs: each names its fields among its own.
#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "Platform/EnumNames.h"
#include "Platform/StableList.h"

#define RECORD(Type, ...) RECORD_KEYS(Type, 0, #__VA_ARGS__, __VA_ARGS__)

#define RECORD_WITH_CACHE(Type, cache, ...) RECORD_KEYS(Type, 1, #__VA_ARGS__, __VA_ARGS__)

#define RECORD_KEYS(Type, packed, keys, ...)  \
    template <class Visitor>                  \
    void VisitFields(Visitor&& visit) const { \
        visit(keys, __VA_ARGS__);             \
    }                                         \
    static constexpr size_t CountKeys() {     \
        return Reflect::CountNames(keys);     \
    }                                         \
    static constexpr int kUnlistedFields = packed;

#define RECORD_PART(Type, keys, ...)        \
    RECORD_KEYS(Type, 0, keys, __VA_ARGS__) \
    static constexpr bool kIsPart = true;

// A record that may be absent, saved as a list of one or none.
template <class T>
struct ListedOptional {
    std::optional<T> value;

    ListedOptional& operator=(T record) {
        value = std::move(record);
        return *this;
    }
    explicit operator bool() const { return value.has_value(); }
    void reset() { value.reset(); }
    T* operator->() { return &*value; }
    const T* operator->() const { return &*value; }
    T& operator*() { return *value; }
    const T& operator*() const { return *value; }
};

// What is derived from a record and kept beside it: a copy of the record starts without it.
template <class T>
struct Transient {
    T value{};

    Transient() = default;
    Transient(const Transient&) {}
    Transient& operator=(const Transient&) {
        value = T{};
        return *this;
    }
    T* operator->() { return &value; }
    const T* operator->() const { return &value; }
    T& operator*() { return value; }
    const T& operator*() const { return value; }
};

namespace Reflect {

enum class Kind : uint8_t { Bool, Int32, UInt32, Int64, Float, Double, Text, Enum, Record, List };

struct RecordType;

// How a list of any kind is reached without knowing its element type.
struct ListAccess {
    size_t (*count)(const void* list);
    const void* (*at)(const void* list, size_t index);
    // The element at the index, made when it is the next one; none when the list is full.
    void* (*slot)(void* list, size_t index);
    void (*clear)(void* list);
    size_t fixedLength;  // 0 when the list grows
    bool optional;       // a std::optional: written as its record, absent when equal to defaults
};

struct ValueType {
    Kind kind;
    uint8_t size;                             // of an enumeration
    const RecordType& (*record)() = nullptr;  // of a record
    const EnumType& (*names)() = nullptr;     // of an enumeration with declared names
    const ListAccess* list = nullptr;
    const ValueType* element = nullptr;
    bool part = false;  // a record whose fields stand among those of its holder
};

struct Field {
    std::string_view name;
    size_t offset;
    const ValueType* type;
};

struct RecordType {
    std::vector<Field> fields;
    const void* defaults = nullptr;
    std::shared_ptr<void> (*copyForWriting)(const void* record) = nullptr;  // with BeforeWrite done
    void (*afterRead)(void* record) = nullptr;
};

template <class T>
const RecordType& RecordTypeOf();

constexpr size_t CountNames(std::string_view names) {
    size_t count = 1;
    for (const char c : names)
        count += c == ',';
    return count;
}
std::vector<std::string_view> SplitNames(std::string_view names);

template <class T>
concept IsRecord = requires {
    T::kUnlistedFields;
};

// Stands for a value of any field, to ask how many an aggregate has: not for a base, but for each
// of its fields. So no field may have the type of a base.
template <class Record>
struct AnyFieldOf {
    template <class T, class = std::enable_if_t<!std::is_base_of_v<T, Record>>>
    operator T() const;
};
template <class T, size_t... I>
constexpr bool CanHold(std::index_sequence<I...>) {
    return requires {
        T{(void(I), AnyFieldOf<T>{})...};
    };
}

template <class T>
struct ListTraits : std::false_type {};

template <class T>
struct ListTraits<std::vector<T>> : std::true_type {
    static_assert(!std::is_same_v<T, bool>, "a std::vector<bool> has no addressable elements");
    using Element = T;
    static constexpr ListAccess kAccess{
        [](const void* list) { return static_cast<const std::vector<T>*>(list)->size(); },
        [](const void* list, size_t i) -> const void* {
            return &(*static_cast<const std::vector<T>*>(list))[i];
        },
        [](void* list, size_t i) -> void* {
            auto& items = *static_cast<std::vector<T>*>(list);
            return i < items.size() ? &items[i] : &items.emplace_back();
        },
        [](void* list) { static_cast<std::vector<T>*>(list)->clear(); },
        0,
        false};
};

template <class T>
struct ListTraits<StableList<T>> : std::true_type {
    using Element = T;
    static constexpr ListAccess kAccess{
        [](const void* list) { return static_cast<const StableList<T>*>(list)->size(); },
        [](const void* list, size_t i) -> const void* {
            return &(*static_cast<const StableList<T>*>(list))[i];
        },
        [](void* list, size_t i) -> void* {
            auto& items = *static_cast<StableList<T>*>(list);
            return i < items.size() ? &items[i] : &items.emplace_back();
        },
        [](void* list) { static_cast<StableList<T>*>(list)->clear(); },
        0,
        false};
};

template <class T, size_t N>
struct ListTraits<std::array<T, N>> : std::true_type {
    using Element = T;
    static constexpr ListAccess kAccess{
        [](const void*) { return N; },
        [](const void* list, size_t i) -> const void* {
            return &(*static_cast<const std::array<T, N>*>(list))[i];
        },
        [](void* list, size_t i) -> void* {
            return i < N ? &(*static_cast<std::array<T, N>*>(list))[i] : nullptr;
        },
        [](void* list) { *static_cast<std::array<T, N>*>(list) = {}; },
        N,
        false};
};

template <class T>
struct ListTraits<std::optional<T>> : std::true_type {
    using Element = T;
    static constexpr ListAccess kAccess{
        [](const void* list) -> size_t {
            return static_cast<const std::optional<T>*>(list)->has_value();
        },
        [](const void* list, size_t) -> const void* {
            return &**static_cast<const std::optional<T>*>(list);
        },
        [](void* list, size_t) -> void* {
            auto& value = *static_cast<std::optional<T>*>(list);
            return value ? &*value : &value.emplace();
        },
        [](void* list) { static_cast<std::optional<T>*>(list)->reset(); },
        0,
        true};
};

template <class T>
struct ListTraits<ListedOptional<T>> : std::true_type {
    using Element = T;
    static constexpr ListAccess kAccess{
        [](const void* list) -> size_t {
            return static_cast<const ListedOptional<T>*>(list)->value.has_value();
        },
        [](const void* list, size_t) -> const void* {
            return &**static_cast<const ListedOptional<T>*>(list);
        },
        [](void* list, size_t i) -> void* {
            auto& value = static_cast<ListedOptional<T>*>(list)->value;
            if (i > 0) return nullptr;
            return value ? &*value : &value.emplace();
        },
        [](void* list) { static_cast<ListedOptional<T>*>(list)->reset(); },
        0,
        false};
};

template <class T>
constexpr ValueType MakeValueType();
template <class T>
inline constexpr ValueType kTypeOf = MakeValueType<T>();

template <class T>
constexpr ValueType MakeValueType() {
    if constexpr (std::is_same_v<T, bool>) {
        return {Kind::Bool, 1};
    } else if constexpr (std::is_same_v<T, int32_t>) {
        return {Kind::Int32, 4};
    } else if constexpr (std::is_same_v<T, uint32_t>) {
        return {Kind::UInt32, 4};
    } else if constexpr (std::is_same_v<T, int64_t>) {
        return {Kind::Int64, 8};
    } else if constexpr (std::is_same_v<T, float>) {
        return {Kind::Float, 4};
    } else if constexpr (std::is_same_v<T, double>) {
        return {Kind::Double, 8};
    } else if constexpr (std::is_same_v<T, std::string>) {
        return {Kind::Text, 0};
    } else if constexpr (std::is_enum_v<T>) {
        // Without them a damaged value would be read as it is, and point anywhere.
        static_assert(
            requires { EnumTypeOf(T{}); }, "an enumeration in a record needs its ENUM_NAMES");
        ValueType type{Kind::Enum, sizeof(T)};
        type.names = []() -> const EnumType& { return EnumTypeOf(T{}); };
        return type;
    } else if constexpr (ListTraits<T>::value) {
        return {Kind::List,
                0,
                nullptr,
                nullptr,
                &ListTraits<T>::kAccess,
                &kTypeOf<typename ListTraits<T>::Element>};
    } else {
        static_assert(IsRecord<T>, "this type cannot be a field of a record");
        ValueType type{Kind::Record, 0, &RecordTypeOf<T>};
        type.part = requires {
            T::kIsPart;
        };
        return type;
    }
}

// Where a field lies in a sample of its record, and its type.
using Place = std::pair<const void*, const ValueType*>;
void AddFields(RecordType& record, std::string_view names, const void* sample, const Place* places);

template <class T>
struct FieldCollector {
    const T& sample;
    RecordType& record;

    template <class... Fields>
    void operator()(std::string_view names, const Fields&... fields) {
        constexpr size_t count = sizeof...(Fields) + T::kUnlistedFields;
        static_assert(CanHold<T>(std::make_index_sequence<count>{}) &&
                          !CanHold<T>(std::make_index_sequence<count + 1>{}),
                      "a field of this record is missing in its list: it would never be saved");
        static_assert(T::CountKeys() == sizeof...(Fields),
                      "each field of this record has one key, by which it is saved");
        const Place places[] = {{&fields, &kTypeOf<Fields>}...};
        AddFields(record, names, &sample, places);
    }
};

template <class T>
const RecordType& RecordTypeOf() {
    static const T defaults{};
    static const RecordType type = [] {
        RecordType made;
        made.defaults = &defaults;
        if constexpr (requires(T & record) { record.BeforeWrite(); }) {
            made.copyForWriting = [](const void* record) -> std::shared_ptr<void> {
                auto copy = std::make_shared<T>(*static_cast<const T*>(record));
                copy->BeforeWrite();
                return copy;
            };
        }
        if constexpr (requires(T & record) { record.AfterRead(); }) {
            made.afterRead = [](void* record) { static_cast<T*>(record)->AfterRead(); };
        }
        defaults.VisitFields(FieldCollector<T>{defaults, made});
        return made;
    }();
    return type;
}

bool SameRecord(const RecordType& type, const void* one, const void* other);

}  // namespace Reflect

// Whether two records hold the same values; what is not saved does not count.
template <class T>
bool SameRecord(const T& one, const T& other) {
    return Reflect::SameRecord(Reflect::RecordTypeOf<T>(), &one, &other);
}
