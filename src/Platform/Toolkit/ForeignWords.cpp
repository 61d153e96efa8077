#include "Platform/Toolkit/ForeignWords.h"

#include <utility>

static ForeignWords::Marker mark;

void ForeignWords::MarkWith(Marker marker) {
    mark = std::move(marker);
}
std::string ForeignWords::Marked(std::string_view text) {
    return mark ? mark(text) : std::string();
}
