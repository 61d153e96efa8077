#include "Data/LifeTales.h"

#include "Platform/Lists.h"

const std::string& StoryPart::TextAfter(int answer) const {
    return text[answer > 0 && text.size() > 1 ? 1 : 0];
}

const std::string& LifeStoryDef::OpeningFor(std::string_view origin) const {
    const StoryOpening* own =
        FirstOf(openings, [&](const StoryOpening& one) { return one.originId == origin; });
    return own ? own->text : parts[0].text[0];
}

template <class List>
static auto FindByNumber(const List& list, int number) {
    return FirstOf(list, [number](const auto& one) { return one.number == number; });
}

const LifeStoryDef* LifeTales::FindStory(std::string_view id) const {
    return FindById(stories, id);
}
const LifeStoryDef* LifeTales::FindStory(int number) const {
    return FindByNumber(stories, number);
}
const LifeMomentDef* LifeTales::FindMoment(std::string_view id) const {
    return FindById(moments, id);
}
const LifeMomentDef* LifeTales::FindMoment(int number) const {
    return FindByNumber(moments, number);
}
const LifeProjectDef* LifeTales::FindProject(std::string_view id) const {
    return FindById(projects, id);
}
const LifeProjectDef* LifeTales::FindProject(int number) const {
    return FindByNumber(projects, number);
}
