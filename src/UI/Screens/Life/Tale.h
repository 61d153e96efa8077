// Something from his life that asks for an answer: a picture of the place, what happened, and below
// it whatever he can do.
#pragma once

#include <optional>
#include <string_view>

#include "Data/EventArtScene.h"

class Element;

struct TalePicture {
    std::string_view id;  // of the story or moment
    EventArtScene scene = EventArtScene::None;
    int heroPortraitId = 0;  // of the boy on old photographs
};

struct TaleText {
    std::string_view badge, title, text;
    std::optional<int> ending = {};  // which, once it is over: it is a photograph now
};
Element& AddTale(Element& body, const TaleText& text, TalePicture picture);
// The same picture in a row of a list.
void AddTalePicture(Element& parent, const TalePicture& picture);
