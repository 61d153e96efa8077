// Records as JSON text and back, streamed without a document tree between.
//
// Keys are the field names in declaration order; every listed field is written; enumerations are
// numbers; nothing is null: an absent record is written as its defaults and is absent again after
// reading. Reading skips unknown keys, keeps defaults for missing ones and takes an enumeration by
// name or number.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "Platform/Record.h"

namespace Json {

enum class Style { Compact, Indented };

std::string Write(const Reflect::RecordType& type, const void* record, Style style);

// False when the text is not one whole JSON object; the record is then unchanged. With `problems`,
// whatever a tolerant reader passes over is listed as "path: what is wrong".
bool Read(std::string_view text, const Reflect::RecordType& type, void* record,
          std::vector<std::string>* problems);

// Writes a record in slices, so that a frame is never held up. The record must not change until
// the writer is done.
class Writer {
public:
    Writer(const Reflect::RecordType& type, const void* record, Style style = Style::Compact);
    ~Writer();
    // Goes on for about so many bytes; true when the text is whole.
    bool Continue(size_t bytes);
    std::string TakeText();

private:
    struct Walk;
    std::unique_ptr<Walk> walk;
};

}  // namespace Json

template <class T>
std::string WriteJson(const T& record, Json::Style style = Json::Style::Compact) {
    return Json::Write(Reflect::RecordTypeOf<T>(), &record, style);
}

template <class T>
bool ReadJson(std::string_view text, T& record, std::vector<std::string>* problems = nullptr) {
    T read{};
    if (!Json::Read(text, Reflect::RecordTypeOf<T>(), &read, problems)) return false;
    record = std::move(read);
    return true;
}
