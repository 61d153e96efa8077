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

// Where the others happen, by how their ids begin: the first that fits. What isn't here is told by
// a word of its id, as situations are, or happens at home.
static std::optional<EventArtScene> PlaceOf(std::string_view id) {
    using enum EventArtScene;
    static constexpr struct {
        std::string_view begin;
        EventArtScene place;
    } kPlaces[] = {
        {"junior_", Team},
        {"son_of_the_rookie", Team},
        {"letter_to_the_next", Team},
        {"loan_arrival", Team},
        {"return_old_club", Team},
        {"return_first_week", Training},
        {"return_first_stairs", Team},
        {"settle_team", Team},
        {"settle_forty_words", Team},
        {"settle_wrong_jacket", City},
        {"bench_extra", Training},
        {"bench_", Team},
        {"bad_run_video", Team},
        {"bad_run_old_video", Team},
        {"bad_run_bread_queue", City},
        {"bad_run_captain_fishing", City},
        {"good_run_team", Team},
        {"good_run_last_dance", Press},
        {"good_run_kids_imitate", Fans},
        {"good_run_youth_team", Team},
        {"good_run_taxi_driver", City},
        {"good_run_borrowed_boots", Team},
        {"good_run_parking", Team},
        {"good_run_buckwheat", Team},
        {"good_run_bus_seat", Team},
        {"prodigy_prom_night", Team},
        {"old_coach", Training},
        {"late_peers_coaches", Training},
        {"late_second_chance", Training},
        {"summer_grass_first", Training},
        {"summer_goal_net", Training},
        {"home_expectations", City},
        {"home_", Fans},
        {"top_return", Fans},
        {"top_", City},
        {"second_talk", Injury},
        {"diary_of_pain", Injury},
        {"new_town", City},
        {"recognized", City},
        {"uncle_get_the_ball", City},
        {"first_grey_hair", City},
        {"old_pitch_supermarket", City},
        {"reading_glasses", City},
        {"town_new_bridge", City},
        {"cafe_named_after_you", City},
        {"plain_signature", City},
        {"fame_school", Fans},
        {"fame_wax_figure", City},
        {"offseason_trip", Flight},
        {"summer_seat_neighbour", Flight},
        {"summer_reunion_boys", City},
        {"summer_sea_at_dawn", City},
        {"summer_learn_to_cook", City},
        {"summer_in_the_picture", City},
        {"summer_melon_queue", City},
        {"summer_carousel_zebra", City},
        {"summer_camp_megaphone", City},
        {"summer_phone_in_sea", City},
    };
    for (const auto& one : kPlaces)
        if (id.starts_with(one.begin)) return one.place;
    return {};
}

static void AddPicture(Element& parent, std::string_view id, std::optional<int> ending) {
    if (const std::string_view scene = SceneOf(id, ending); !scene.empty()) {
        parent.New("tale__scene tale__scene--" + std::string(scene));
        return;
    }
    EventCategoryArt& art = parent.New<EventCategoryArt>();
    if (const auto place = PlaceOf(id))
        art.SetScene(*place);
    else
        art.SetEvent(EventCategory::Personal, id);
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
