// The content that players get, read once.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "Data/Content.h"

inline const Content& ShippedContent() {
    static const std::unique_ptr<const Content> content = [] {
        std::vector<std::string> problems;
        return LoadContent(problems);
    }();
    return *content;
}
