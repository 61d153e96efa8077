// The picture over an event: a scene that suits what it tells of, darkened where text lies on it.
#pragma once

#include "Data/EventDef.h"
#include "Platform/Toolkit/Element.h"

class EventCategoryArt : public Element {
public:
    EventCategoryArt();

    // The badge shows only with a label, and the hero's shirt is printed only with his number.
    void SetEvent(EventCategory category, std::string_view eventId, std::string_view label = {},
                  int shirtNumber = 0);
    void SetScene(EventArtScene scene);
    EventArtScene CurrentScene() const { return scene; }
    // By what the event's id tells; where it tells nothing, by the category.
    static EventArtScene ResolveScene(EventCategory category, std::string_view eventId);
    // The word in the id that chose the scene; none when the category did.
    static std::string_view TellingWord(EventCategory category, std::string_view eventId);

private:
    EventArtScene scene = EventArtScene::Team;
    Element *number, *badge, *dot, *text;
};
