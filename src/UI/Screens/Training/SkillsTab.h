// The skills of the hero: which of them play in matches, and what each would add for its price.
#pragma once

#include <string>
#include <unordered_map>
#include <vector>

#include "Match/PerkPreviewService.h"
#include "UI/Screens/Training/Gym.h"

class SkillsTab {
public:
    using Skills = std::vector<const PerkDef*>;
    using Group = std::pair<PerkCategory, Skills>;  // of one kind
    using Groups = std::vector<Group>;

    GymHead Head(const Gym& gym);  // comes first
    void Fill(Element& page, const Gym& gym);

private:
    enum class Filter { All, WithinReach, Unlocked };

    bool Shows(const Career& career, const PerkDef& skill) const;
    void AddFilters(Element& body, const Gym& gym);
    void AddOverview(Element& body, const Gym& gym);
    void AddSections(Element& body, const Gym& gym);
    void AddSection(Element& body, const Gym& gym, const Group& all, bool isOpen);
    void AddNothing(Element& body) const;  // why there is nothing to see
    // A row; the card below it when it is open. `elsewhere`: others of its kind, for those who play
    // at other positions.
    void AddCard(Element& body, const Gym& gym, const PerkDef& skill, int64_t elsewhere);
    void AddTop(Element& card, const Gym& gym, const PerkDef& skill);
    void AddKinds(Element& notes) const;
    void AddEffect(Element& card, const Gym& gym, const PerkDef& skill);
    const PerkPreviewService::Preview& PreviewOf(const Gym& gym, const PerkDef& skill);

    Filter filter = Filter::All;
    bool overviewOpen = false;
    Skills skills;  // of his position, and what else he has
    int withinReach = 0, unlocked = 0;
    std::string open;                  // the one card that is
    std::vector<PerkCategory> turned;  // the groups that he has folded, or unfolded

    // Each is weighed over all moments of a match: what was said holds until the hero, his skills
    // or his club have changed.
    std::string saidFor;
    std::unordered_map<const PerkDef*, PerkPreviewService::Preview> said;
};
