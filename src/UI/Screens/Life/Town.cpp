#include "UI/Screens/Life/Town.h"

#include <string>

#include "Flow/Career.h"
#include "Life/LifeProjectService.h"
#include "UI/Art/ClubTheme.h"
#include "UI/Kit/ClubLook.h"

namespace {

// What stands for a project. Those that have only changed somebody's life have no house of their
// own.
struct Plot {
    const char *project, *building;
};
constexpr Plot kPlots[] = {
    {"home_stadium", "stadium"},  {"pitch", "hall"},
    {"academy", "depot"},         {"hometown", "pitch"},
    {"charity", "bus"},           {"family_home", "house"},
    {"family_move", "van"},       {"parents", "flowers"},
    {"estate", "manor"},          {"seaside", "beach"},
    {"school", "school"},         {"childcare", "swing"},
    {"wedding", "table"},         {"academy_grant", "bus"},
    {"top_gala", "table"},        {"home_kids_stand", "stadium"},
    {"prodigy_account", "house"}, {"prodigy_school", "school"},
    {"late_debts", "house"},      {"late_trials", "pitch"},
    {"second_recovery", "hall"},
};

const char* PictureOf(ProjectGroup group) {
    switch (group) {
        case ProjectGroup::Parents:
            return "town town--street";
        case ProjectGroup::Family:
            return "town town--lawn";
        case ProjectGroup::Hometown:
        case ProjectGroup::Origin:
            break;
    }
    return "town";
}

// The others of the place that he comes from are first a court, and then a house.
std::string BuildingOf(const LifeProjectDef& project) {
    for (const Plot& plot : kPlots)
        if (project.id == plot.project) return plot.building;
    if (project.group != ProjectGroup::Origin) return {};
    return project.after.empty() ? "court" : "house-own";
}

}  // namespace

void AddTown(Element& body, const Career& career, ProjectGroup group) {
    Element& town = body.New(PictureOf(group));
    ClubTheme::Apply(town, ClubLook::ResolveClubIdentity(career.World(), career.state.clubId));
    for (const LifeProjectDef& project : career.content.tales.projects) {
        if (project.group != group || !LifeProjectService::VisibleTo(career.hero, project))
            continue;
        const std::string building = BuildingOf(project);
        if (building.empty()) continue;
        const int step = LifeProjectService::Step(career.hero, career.state, project);
        town.New("town__plot town__plot--" + building +
                 (step > 2   ? " town__plot--done"
                  : step > 0 ? " town__plot--begun"
                             : ""));
    }
}
