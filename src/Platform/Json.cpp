#include "Platform/Json.h"

#include <fmt/format.h>
#include <rapidjson/error/en.h>
#include <rapidjson/prettywriter.h>
#include <rapidjson/reader.h>
#include <rapidjson/stringbuffer.h>

#include <algorithm>
#include <cmath>
#include <limits>

#include "Platform/Log.h"

namespace Json {

using Reflect::Field;
using Reflect::Kind;
using Reflect::RecordType;
using Reflect::ValueType;

static int64_t ReadWhole(const void* value, size_t size) {
    switch (size) {
        case 1:
            return *static_cast<const int8_t*>(value);
        case 2:
            return *static_cast<const int16_t*>(value);
        case 4:
            return *static_cast<const int32_t*>(value);
        default:
            return *static_cast<const int64_t*>(value);
    }
}

static void StoreWhole(void* value, size_t size, int64_t number) {
    switch (size) {
        case 1:
            *static_cast<int8_t*>(value) = static_cast<int8_t>(number);
            break;
        case 2:
            *static_cast<int16_t*>(value) = static_cast<int16_t>(number);
            break;
        case 4:
            *static_cast<int32_t*>(value) = static_cast<int32_t>(number);
            break;
        default:
            *static_cast<int64_t*>(value) = number;
    }
}

// ---- Writing ----

struct Writer::Walk {
    struct Step {
        const RecordType* record;  // none for a list
        const ValueType* listed;
        const void* at;
        size_t next = 0;
        std::shared_ptr<void> copy = nullptr;
    };

    rapidjson::StringBuffer buffer;
    rapidjson::PrettyWriter<rapidjson::StringBuffer> pretty{buffer};
    rapidjson::Writer<rapidjson::StringBuffer> compact{buffer};
    bool indented;
    std::vector<Step> steps;

    template <class Action>
    void Out(Action action) {
        indented ? action(pretty) : action(compact);
    }

    void OpenRecord(const RecordType& type, const void* record) {
        std::shared_ptr<void> copy;
        if (type.copyForWriting) copy = type.copyForWriting(record);
        steps.push_back({&type, nullptr, copy ? copy.get() : record, 0, copy});
        Out([](auto& out) { out.StartObject(); });
    }

    // A number that has no JSON form would make the whole file unreadable: its default is written.
    template <class Number>
    void WriteReal(const void* value, const Field* field, const RecordType* record) {
        Number number = *static_cast<const Number*>(value);
        if (!std::isfinite(number)) {
            Log::Error(
                fmt::format("[Json] {} is not a number", field ? field->name : "an element"));
            number = 0;
            if (field) {
                number = *reinterpret_cast<const Number*>(
                    static_cast<const char*>(record->defaults) + field->offset);
            }
        }
        char text[40];
        const size_t length = fmt::format_to_n(text, sizeof text, "{}", number).size;
        Out([&](auto& out) { out.RawValue(text, length, rapidjson::kNumberType); });
    }

    void WriteValue(const ValueType& type, const void* value, const Field* field,
                    const RecordType* record) {
        switch (type.kind) {
            case Kind::Bool:
                Out([&](auto& out) { out.Bool(*static_cast<const bool*>(value)); });
                break;
            case Kind::UInt32:
                Out([&](auto& out) { out.Uint(*static_cast<const uint32_t*>(value)); });
                break;
            case Kind::Int32:
            case Kind::Int64:
            case Kind::Enum:
                Out([&](auto& out) { out.Int64(ReadWhole(value, type.size)); });
                break;
            case Kind::Float:
                WriteReal<float>(value, field, record);
                break;
            case Kind::Double:
                WriteReal<double>(value, field, record);
                break;
            case Kind::Text: {
                const auto& text = *static_cast<const std::string*>(value);
                Out([&](auto& out) {
                    out.String(text.data(), static_cast<rapidjson::SizeType>(text.size()));
                });
                break;
            }
            case Kind::Record:
                OpenRecord(type.record(), value);
                break;
            case Kind::List:
                if (type.list->optional) {
                    const bool absent = type.list->count(value) == 0;
                    if (type.element->kind != Kind::Record) {
                        Log::Error("[Json] only a record can be optional in a record");
                        break;
                    }
                    const RecordType& held = type.element->record();
                    OpenRecord(held, absent ? held.defaults : type.list->at(value, 0));
                } else {
                    steps.push_back({nullptr, &type, value});
                    Out([](auto& out) { out.StartArray(); });
                }
        }
    }

    // Writes the next field or element; false when nothing is left.
    bool Advance() {
        if (steps.empty()) return false;
        Step& step = steps.back();
        const size_t index = step.next++;
        if (step.record) {
            if (index == step.record->fields.size()) {
                Out([](auto& out) { out.EndObject(); });
                steps.pop_back();
                return true;
            }
            const Field& field = step.record->fields[index];
            Out([&](auto& out) {
                out.Key(field.name.data(), static_cast<rapidjson::SizeType>(field.name.size()));
            });
            WriteValue(*field.type, static_cast<const char*>(step.at) + field.offset, &field,
                       step.record);
        } else if (index == step.listed->list->count(step.at)) {
            Out([](auto& out) { out.EndArray(); });
            steps.pop_back();
        } else {
            WriteValue(*step.listed->element, step.listed->list->at(step.at, index), nullptr,
                       nullptr);
        }
        return true;
    }
};

Writer::Writer(const RecordType& type, const void* record, Style style)
    : walk(std::make_unique<Walk>()) {
    walk->indented = style == Style::Indented;
    walk->pretty.SetIndent(' ', 2);
    walk->OpenRecord(type, record);
}

Writer::~Writer() = default;

bool Writer::Continue(size_t bytes) {
    const size_t goal = walk->buffer.GetSize() + bytes;
    while (walk->buffer.GetSize() < goal)
        if (!walk->Advance()) return true;
    return walk->steps.empty();
}

// What has come since it was last taken.
std::string Writer::TakeText() {
    std::string text(walk->buffer.GetString(), walk->buffer.GetSize());
    walk->buffer.Clear();
    return text;
}

std::string Write(const RecordType& type, const void* record, Style style) {
    Writer writer(type, record, style);
    while (!writer.Continue(1 << 20)) {
    }
    return writer.TakeText();
}

// ---- Reading ----

namespace {

// Receives the reader's events and fills the records that are open.
struct Filler {
    struct Step {
        const RecordType* record;  // none for a list
        const ValueType* listed;
        void* at;
        size_t next = 0;               // the element that comes, or where the key is looked for
        const Field* field = nullptr;  // the field whose value comes
    };

    std::vector<Step> steps;
    const RecordType* root;
    void* rootRecord;
    std::vector<std::string>* problems;
    int skipped = 0;  // how deep inside a value that nobody asked for
    bool started = false;

    std::string Path() const {
        std::string path;
        for (const Step& step : steps) {
            if (step.field) {
                path += path.empty() ? "" : ".";
                path += step.field->name;
            } else if (!step.record) {
                path += fmt::format("[{}]", step.next ? step.next - 1 : 0);
            }
        }
        return path.empty() ? "the file" : path;
    }

    void Complain(std::string_view what) {
        if (problems) problems->push_back(fmt::format("{}: {}", Path(), what));
    }

    // Where the value that comes is to be stored; none when it is to be passed over.
    void* Place(const ValueType*& type) {
        if (steps.empty()) return nullptr;
        Step& step = steps.back();
        if (step.record) {
            if (!step.field) return nullptr;
            type = step.field->type;
            return static_cast<char*>(step.at) + step.field->offset;
        }
        type = step.listed->element;
        void* slot = step.listed->list->slot(step.at, step.next++);
        if (!slot) Complain("the list is longer than it may be");
        return slot;
    }

    bool Number(double real, int64_t whole, bool isWhole) {
        if (skipped) return true;
        const ValueType* type = nullptr;
        void* place = Place(type);
        if (!place) return true;
        switch (type->kind) {
            case Kind::Float:
                if (std::abs(real) > std::numeric_limits<float>::max())
                    Complain("the number is out of range");
                else
                    *static_cast<float*>(place) = static_cast<float>(real);
                break;
            case Kind::Double:
                *static_cast<double*>(place) = real;
                break;
            case Kind::Int32:
            case Kind::Int64:
            case Kind::UInt32:
            case Kind::Enum:
                if (!isWhole) {
                    Complain("a whole number is expected");
                    if (!(std::abs(real) < 9e15)) break;
                    whole = static_cast<int64_t>(std::nearbyint(real));
                }
                if (!Fits(*type, whole)) {
                    Complain("the number is out of range");
                    break;
                }
                if (type->names && EnumName(type->names(), static_cast<int32_t>(whole)).empty()) {
                    Complain(fmt::format("there is no value {}", whole));
                    break;
                }
                StoreWhole(place, type->size, whole);
                break;
            default:
                Complain("a number is not expected here");
        }
        return true;
    }

    static bool Fits(const ValueType& type, int64_t whole) {
        if (type.kind == Kind::Int64) return true;
        if (type.kind == Kind::UInt32) return whole >= 0 && whole <= UINT32_MAX;
        return whole >= INT32_MIN && whole <= INT32_MAX;
    }

    bool Null() { return Passed("null"); }
    bool Passed(std::string_view what) {
        if (skipped) return true;
        const ValueType* type = nullptr;
        if (Place(type)) Complain(fmt::format("{} is not expected here", what));
        return true;
    }
    bool Bool(bool value) {
        if (skipped) return true;
        const ValueType* type = nullptr;
        void* place = Place(type);
        if (!place) return true;
        if (type->kind == Kind::Bool)
            *static_cast<bool*>(place) = value;
        else
            Complain("true or false is not expected here");
        return true;
    }
    bool Int(int value) { return Number(value, value, true); }
    bool Uint(unsigned value) { return Number(value, value, true); }
    bool Int64(int64_t value) { return Number(static_cast<double>(value), value, true); }
    bool Uint64(uint64_t value) {
        const bool fits = value <= INT64_MAX;
        return Number(static_cast<double>(value), fits ? static_cast<int64_t>(value) : 0, fits);
    }
    bool Double(double value) { return Number(value, 0, false); }
    bool RawNumber(const char*, rapidjson::SizeType, bool) { return false; }

    bool String(const char* text, rapidjson::SizeType length, bool) {
        if (skipped) return true;
        const ValueType* type = nullptr;
        void* place = Place(type);
        if (!place) return true;
        const std::string_view value(text, length);
        if (type->kind == Kind::Text) {
            static_cast<std::string*>(place)->assign(value);
        } else if (type->kind == Kind::Enum && type->names) {
            if (const auto number = EnumValue(type->names(), value))
                StoreWhole(place, type->size, *number);
            else
                Complain(fmt::format("there is no value \"{}\"", value));
        } else {
            Complain("a text is not expected here");
        }
        return true;
    }

    bool StartObject() {
        if (skipped) return ++skipped, true;
        if (!started) {
            started = true;
            steps.push_back({root, nullptr, rootRecord});
            return true;
        }
        const ValueType* type = nullptr;
        void* place = Place(type);
        if (place && type->kind == Kind::List && type->list->optional) {
            place = type->list->slot(place, 0);
            type = type->element;
        }
        if (place && type->kind == Kind::Record) {
            steps.push_back({&type->record(), nullptr, place});
        } else {
            if (place) Complain("a record is not expected here");
            skipped = 1;
        }
        return true;
    }
    bool Key(const char* text, rapidjson::SizeType length, bool) {
        if (skipped) return true;
        Step& step = steps.back();
        const std::string_view name(text, length);
        const auto& fields = step.record->fields;
        step.field = nullptr;
        for (size_t tried = 0; tried < fields.size(); ++tried) {
            const size_t index = (step.next + tried) % fields.size();
            if (fields[index].name != name) continue;
            step.field = &fields[index];
            step.next = index + 1;
            return true;
        }
        Complain(fmt::format("unknown key \"{}\"", name));
        return true;
    }
    bool EndObject(rapidjson::SizeType) {
        if (skipped) return --skipped, true;
        const Step done = steps.back();
        steps.pop_back();
        if (done.record->afterRead) done.record->afterRead(done.at);
        if (!steps.empty()) ForgetEmptyOptional(*done.record, done.at);
        return true;
    }
    // An absent record was written as its defaults: it is absent again.
    void ForgetEmptyOptional(const RecordType& type, const void* record) {
        const Step& step = steps.back();
        const ValueType* holder = step.record ? step.field->type : step.listed->element;
        if (holder->kind != Kind::List || !holder->list->optional) return;
        if (!step.record || !Reflect::SameRecord(type, record, type.defaults)) return;
        holder->list->clear(static_cast<char*>(step.at) + step.field->offset);
    }
    bool StartArray() {
        if (skipped) return ++skipped, true;
        if (!started) return false;
        const ValueType* type = nullptr;
        void* place = Place(type);
        if (place && type->kind == Kind::List && !type->list->optional) {
            if (!type->list->fixedLength) type->list->clear(place);
            steps.push_back({nullptr, type, place});
        } else {
            if (place) Complain("a list is not expected here");
            skipped = 1;
        }
        return true;
    }
    bool EndArray(rapidjson::SizeType count) {
        if (skipped) return --skipped, true;
        const size_t length = steps.back().listed->list->fixedLength;
        steps.pop_back();
        if (length && count < length) Complain(fmt::format("the list must have {} values", length));
        return true;
    }
};

}  // namespace

bool Read(std::string_view text, const RecordType& type, void* record,
          std::vector<std::string>* problems) {
    constexpr std::string_view kMark = "\xEF\xBB\xBF";  // some editors put it before every text
    if (text.starts_with(kMark)) text.remove_prefix(kMark.size());
    Filler filler{{}, &type, record, problems};
    rapidjson::Reader reader;
    // Unpacked where they stand, texts take half the time.
    std::string unpacked(text);
    rapidjson::InsituStringStream stream(unpacked.data());
    constexpr unsigned kFlags = rapidjson::kParseInsituFlag | rapidjson::kParseFullPrecisionFlag |
                                rapidjson::kParseIterativeFlag;
    const auto result = reader.Parse<kFlags>(stream, filler);
    if (!result && problems) {
        const std::string_view before = text.substr(0, result.Offset());
        const auto line = 1 + std::count(before.begin(), before.end(), '\n');
        problems->push_back(
            fmt::format("line {}: {}", line, rapidjson::GetParseError_En(result.Code())));
    }
    return !result.IsError() && filler.started;
}

}  // namespace Json
