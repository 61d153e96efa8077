// Long projects of the hero's life. So far only which things belong to one.
#pragma once

#include <string>
#include <string_view>

struct CareerState;
struct PlayerState;
enum class FreeTimeActivity;

namespace LifeProjectService {

// A thing that is bought step by step, through a project, and follows no branch of its category.
bool IndependentItem(std::string_view itemId);
// What an evening with the family brings back of a project that is done.
inline std::string EveningMemory(const PlayerState&, const CareerState&, FreeTimeActivity) {
    return {};
}

}  // namespace LifeProjectService
