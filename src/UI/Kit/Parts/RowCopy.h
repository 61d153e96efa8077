// The words of a row: its name, and its state under it.
#pragma once

#include <string_view>

#include "Platform/Toolkit/Element.h"

inline Element& AddRowCopy(Element& row, std::string_view name, std::string_view state) {
    Element& copy = row.New("row__copy");
    copy.NewLabel("row__name", name);
    if (!state.empty()) copy.NewLabel("row__state", state);
    return copy;
}
