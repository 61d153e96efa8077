// Opens one page over a sample career: ?page=table&day=twentieth&language=en&club=liverpool1.
// Without a name, or with an unknown one, it lists them all.
#pragma once

#include <map>
#include <string>

#include "Platform/Toolkit/Element.h"

struct Content;

namespace OpenPage {

void Show(Element& root, const Content& content, const std::map<std::string, std::string>& wishes);

}  // namespace OpenPage
