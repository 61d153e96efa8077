// Long projects of the hero's life. So far only which things belong to one.
#pragma once

#include <string_view>

namespace LifeProjectService {

// A thing that is bought step by step, through a project, and follows no branch of its category.
bool IndependentItem(std::string_view itemId);

}  // namespace LifeProjectService
