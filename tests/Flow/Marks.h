// Marks what a record holds, and names the marks that a change has left: with a club, a season or
// an injury ends whatever belongs to it.
#pragma once

#include <cstring>
#include <stdexcept>
#include <string>
#include <string_view>

#include "Platform/Record.h"

// Another value than before; a list holds one more.
inline void Mark(const Reflect::ValueType& type, void* value) {
    using enum Reflect::Kind;
    switch (type.kind) {
        case Bool:
            *static_cast<bool*>(value) ^= true;
            break;
        case Int32:
        case UInt32:
            ++*static_cast<int32_t*>(value);
            break;
        case Int64:
            ++*static_cast<int64_t*>(value);
            break;
        case Float:
            ++*static_cast<float*>(value);
            break;
        case Double:
            ++*static_cast<double*>(value);
            break;
        case Text:
            *static_cast<std::string*>(value) += "marked";
            break;
        case Enum:
            for (const EnumType::Entry& entry : type.names().entries)
                if (std::memcmp(&entry.value, value, type.size) != 0) {
                    std::memcpy(value, &entry.value, type.size);
                    break;
                }
            break;
        case Record:
            for (const Reflect::Field& field : type.record().fields)
                Mark(*field.type, static_cast<char*>(value) + field.offset);
            break;
        case List:
            Mark(*type.element, type.list->slot(value, type.list->count(value)));
            break;
    }
}

template <class T>
Reflect::Field FieldOf(std::string_view key) {
    for (const Reflect::Field& field : Reflect::RecordTypeOf<T>().fields)
        if (field.name == key) return field;
    throw std::invalid_argument(std::string(key));
}

template <class T>
void Mark(T& record, std::string_view keys) {
    for (const std::string_view key : Reflect::SplitNames(keys)) {
        const Reflect::Field field = FieldOf<T>(key);
        Mark(*field.type, reinterpret_cast<char*>(&record) + field.offset);
    }
}

// Those of the keys under which two records hold something else.
template <class T>
std::string Differing(const T& one, const T& other, std::string_view keys) {
    std::string differing;
    for (const std::string_view key : Reflect::SplitNames(keys))
        if (!Reflect::SameRecord({{FieldOf<T>(key)}}, &one, &other)) (differing += " ") += key;
    return differing;
}
