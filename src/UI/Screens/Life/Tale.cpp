#include "UI/Screens/Life/Tale.h"

#include <string>

#include "UI/Art/EventCategoryArt.h"
#include "UI/Kit/Parts.h"

using namespace Parts;

// Those that have a place of their own.
static std::string_view SceneOf(std::string_view id) {
    static constexpr std::pair<std::string_view, std::string_view> kScenes[] = {
        {"old_friend", "yard"},     {"hometown_session", "yard"}, {"friend_boundary", "yard"},
        {"parents_album", "album"}, {"album_evening", "album"},   {"voice_archive", "album"}};
    for (const auto& [tale, scene] : kScenes)
        if (tale == id) return scene;
    return {};
}

void AddTalePicture(Element& parent, std::string_view id) {
    const std::string_view scene = SceneOf(id);
    if (scene.empty())
        parent.New<EventCategoryArt>().SetEvent(EventCategory::Personal, id);
    else
        parent.New("tale__scene tale__scene--" + std::string(scene));
}

Element& AddTale(Element& body, const TaleText& text) {
    Element& tale = body.New("tale");
    AddTalePicture(tale.New("tale__art"), text.id);
    Element& copy = tale.New("tale__copy");
    if (!text.badge.empty()) Badge(copy, text.badge, BadgeKind::Club);
    Label(copy, Type::Title, text.title);
    Label(copy, Type::Body, text.text);
    return tale;
}
