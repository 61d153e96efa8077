// The game's content, as every measurement begins with it.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "Core/Localization.h"
#include "Data/Content.h"
#include "Platform/Resources.h"

inline std::unique_ptr<const Content> GameContent() {
    Resources::UseFolder(CONTENT_FOLDER);
    Localization::Load();
    std::vector<std::string> problems;
    return LoadContent(problems);
}
