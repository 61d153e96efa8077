#include "UI/Screens/Life/Tale.h"

#include <string>

#include "UI/Art/EventCategoryArt.h"
#include "UI/Kit/Parts.h"

using namespace Parts;

// Those that have a place of their own.
static std::string_view SceneOf(std::string_view id, std::optional<int> ending) {
    static constexpr struct {
        std::string_view tale, scene;
        std::string_view helped = {};  // what he has made of it with the first ending
    } kScenes[] = {{"old_friend", "yard", "yard-dry"},
                   {"hometown_session", "yard-dry"},
                   {"friend_boundary", "yard-dry"},
                   {"parents_album", "album"},
                   {"album_evening", "album"},
                   {"voice_archive", "album"},
                   {"distance", "album"},
                   {"parents_visit", "album"},
                   {"homecoming", "album"},
                   {"second_mother_diary", "album"},
                   {"mom_sells_the_house", "album"}};
    for (const auto& one : kScenes)
        if (one.tale == id) return ending == 0 && !one.helped.empty() ? one.helped : one.scene;
    return {};
}

static void AddPicture(Element& parent, std::string_view id, std::optional<int> ending) {
    const std::string_view scene = SceneOf(id, ending);
    if (scene.empty())
        parent.New<EventCategoryArt>().SetEvent(EventCategory::Personal, id);
    else
        parent.New("tale__scene tale__scene--" + std::string(scene));
}
void AddTalePicture(Element& parent, std::string_view id) {
    AddPicture(parent, id, {});
}

Element& AddTale(Element& body, const TaleText& text) {
    Element& tale = body.New(text.ending ? "tale tale--over" : "tale");
    AddPicture(tale.New("tale__art"), text.id, text.ending);
    Element& copy = tale.New("tale__copy");
    if (!text.badge.empty())
        Badge(copy, text.badge, text.ending ? BadgeKind::Hot : BadgeKind::Club);
    Label(copy, Type::Title, text.title);
    Label(copy, Type::Body, text.text);
    return tale;
}
