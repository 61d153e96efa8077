#include "Platform/Record.h"

#include <cstring>

namespace Reflect {

std::vector<std::string_view> SplitNames(std::string_view names) {
    std::vector<std::string_view> split;
    while (!names.empty()) {
        const size_t comma = names.find(',');
        split.push_back(names.substr(0, comma));
        names.remove_prefix(comma == names.npos ? names.size() : comma + 1);
        while (!names.empty() && names.front() == ' ')
            names.remove_prefix(1);
    }
    return split;
}

void AddFields(RecordType& record, std::string_view names, const void* sample,
               const Place* places) {
    for (const std::string_view name : SplitNames(names)) {
        const auto& [place, type] = *places++;
        const auto offset =
            static_cast<size_t>(static_cast<const char*>(place) - static_cast<const char*>(sample));
        if (!type->part) {
            record.fields.push_back({name, offset, type});
            continue;
        }
        for (const Field& field : type->record().fields)
            record.fields.push_back({field.name, offset + field.offset, field.type});
    }
}

static bool SameValue(const ValueType& type, const void* one, const void* other) {
    switch (type.kind) {
        case Kind::Text:
            return *static_cast<const std::string*>(one) == *static_cast<const std::string*>(other);
        case Kind::Float:
            return *static_cast<const float*>(one) == *static_cast<const float*>(other);
        case Kind::Double:
            return *static_cast<const double*>(one) == *static_cast<const double*>(other);
        case Kind::Record:
            return SameRecord(type.record(), one, other);
        case Kind::List: {
            const size_t count = type.list->count(one);
            if (count != type.list->count(other)) return false;
            for (size_t i = 0; i < count; ++i)
                if (!SameValue(*type.element, type.list->at(one, i), type.list->at(other, i)))
                    return false;
            return true;
        }
        default:
            return std::memcmp(one, other, type.size) == 0;
    }
}

bool SameRecord(const RecordType& type, const void* one, const void* other) {
    std::shared_ptr<void> written[2];
    if (type.copyForWriting) {
        written[0] = type.copyForWriting(one);
        written[1] = type.copyForWriting(other);
        one = written[0].get();
        other = written[1].get();
    }
    for (const Field& field : type.fields)
        if (!SameValue(*field.type, static_cast<const char*>(one) + field.offset,
                       static_cast<const char*>(other) + field.offset))
            return false;
    return true;
}

}  // namespace Reflect
