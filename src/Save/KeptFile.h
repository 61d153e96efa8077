// A small file that outlives every career: the achievement album, the hall of fame. It is read once
// and written only when something has changed. A copy stands in for a damaged one, and what the
// storage refuses stays here and is tried again.
#pragma once

#include <string>
#include <string_view>

#include "Platform/Files.h"
#include "Platform/Json.h"

namespace KeptFile {

struct Opened {
    std::string text;  // empty when there is nothing to read
    bool fromCopy = false;
    bool unreadable = false;  // the file itself: it is set aside when a new one takes its place
};
// `isWhole` tells a good text from a damaged one.
Opened Open(const std::string& path, bool (*isWhole)(std::string_view text));
bool Write(const std::string& path, std::string_view text, bool& unreadable);

}  // namespace KeptFile

template <class Book>
class KeptBook {
public:
    explicit KeptBook(const char* name) : name(name) {}

    std::string Path() const { return Files::DataFolder() + "/" + name; }

    // Whoever changes it saves it.
    Book& Open() {
        if (path != Path()) {
            path = Path();
            unsaved = false;
            book = {};
            KeptFile::Opened opened = KeptFile::Open(path, IsWhole);
            unreadable = opened.unreadable;
            if (!opened.text.empty()) ReadJson(opened.text, book);
            written = opened.fromCopy ? std::string() : std::move(opened.text);
        }
        return book;
    }
    enum class Result { Same, Written, Refused };
    Result Save() {
        std::string text = WriteJson(Open());
        if (text == written && !Unsaved()) return Result::Same;
        unsaved = !KeptFile::Write(path, text, unreadable);
        if (unsaved) return Result::Refused;
        written = std::move(text);
        return Result::Written;
    }
    // It has changes that are not stored yet.
    bool Unsaved() const {
        return unsaved || (!path.empty() && Files::StateOf(path) == Files::Storage::Refused);
    }
    void Forget() { path.clear(); }  // the file is read again

private:
    // Any object would read as an empty book: one without its list is something else.
    static bool IsWhole(std::string_view text) {
        Book read;
        return text.find("\"entries\"") != text.npos && ReadJson(text, read);
    }

    const char* name;
    std::string path;     // of what is open; empty before
    std::string written;  // as the file has it
    Book book;
    bool unreadable = false, unsaved = false;
};
