#include "UI/Art/EventCategoryArt.h"

#include <optional>
#include <vector>

#include "Platform/Text.h"

namespace {

constexpr const char* SceneClasses[] = {
    "",
    "sit-art--team",
    "sit-art--personal",
    "sit-art--city",
    "sit-art--dilemma",
    "sit-art--training",
    "sit-art--press",
    "sit-art--injury",
    "sit-art--fans",
    "sit-art--tunnel",
    "sit-art--flight",
    "sit-art--signing",
    "sit-art--yard",
    "sit-art--yard-dry",
    "sit-art--album",
};

Rgba AccentFor(EventCategory category) {
    switch (category) {
        case EventCategory::Injury:
            return {0.97f, 0.44f, 0.44f};
        case EventCategory::Press:
            return {0.22f, 0.74f, 0.97f};
        case EventCategory::Personal:
            return {0.71f, 0.61f, 1};
        case EventCategory::Dilemma:
            return {0.78f, 1, 0.18f};
        default:
            return {0.36f, 0.76f, 0.98f};
    }
}

// The first rule that holds decides: a word in the id, or the category.
struct Rule {
    EventArtScene scene;
    std::optional<EventCategory> category;
    std::vector<std::string_view> words;
};

const std::vector<Rule>& Rules() {
    using enum EventArtScene;
    static const std::vector<Rule> rules = {
        {Flight,
         {},
         {"flight", "airport", "flat_move", "home_move", "voice_move", "away_trip", "travel",
          "plane", "jet"}},
        {Signing,
         {},
         {"new_signing", "transfer_rumor", "topclub_kid_signed", "topclub_loan", "contract_sign",
          "unveil", "signing"}},
        {Tunnel,
         {},
         {"derby", "final", "national", "debut", "tunnel", "anthem", "captain", "big_match",
          "world_cup", "euro_", "ucl", "cup_"}},
        {Fans,
         {},
         {"fan", "ultra", "autograph", "charity", "crowd", "stand", "celebration_signature",
          "shirt_give", "community", "school"}},
        {Training,
         {},
         {"train", "gym", "drill", "warmup", "academy", "pitch", "sprint", "fitness", "session",
          "practice", "tactic", "freekick"}},
        {Injury, EventCategory::Injury, {}},
        {Injury,
         {},
         {"injur", "physio", "med_", "rehab", "doctor", "clinic", "knee", "ankle", "hamstring",
          "scan", "recovery", "sick", "flu"}},
        {Press, EventCategory::Press, {}},
        {Press,
         {},
         {"press", "interview", "media", "journal", "podcast", "column", "tv_", "radio", "social",
          "critic", "headline", "camera"}},
        {City, {}, {"night",      "party",  "bar",     "cafe",    "coffee",   "street",
                    "city",       "friend", "car",     "watch",   "luxury",   "shop",
                    "restaurant", "dinner", "weekend", "hotel",   "vacation", "holiday",
                    "beach",      "casino", "bet",     "farewell"}},
        {Dilemma,
         {},
         {"agent", "sponsor", "brand", "money", "deal", "offer", "salary", "bonus", "invest", "tax",
          "lawyer", "marketer", "negoti", "contract", "clause", "wage"}},
        {Personal,
         {},
         {"fam_", "home", "mom", "dad", "parent", "sister", "brother", "wife", "girlfriend",
          "partner", "child", "birthday", "wedding", "call_home", "letter"}},
    };
    return rules;
}

EventArtScene SceneOf(EventCategory category) {
    switch (category) {
        case EventCategory::Injury:
            return EventArtScene::Injury;
        case EventCategory::Press:
            return EventArtScene::Press;
        case EventCategory::Personal:
            return EventArtScene::Personal;
        case EventCategory::Dilemma:
            return EventArtScene::Dilemma;
        default:
            return EventArtScene::Team;
    }
}

struct Found {
    EventArtScene scene;
    std::string_view word;
};

Found Explain(EventCategory category, std::string_view eventId) {
    if (eventId.empty()) return {SceneOf(category), {}};
    const std::string id = Text::Lower(eventId);
    for (const Rule& rule : Rules()) {
        if (rule.category == category) return {rule.scene, {}};
        for (std::string_view word : rule.words)
            if (id.find(word) != id.npos) return {rule.scene, word};
    }
    return {SceneOf(category), {}};
}

}  // namespace

EventArtScene EventCategoryArt::ResolveScene(EventCategory category, std::string_view eventId) {
    return Explain(category, eventId).scene;
}

std::string_view EventCategoryArt::TellingWord(EventCategory category, std::string_view eventId) {
    return Explain(category, eventId).word;
}

EventCategoryArt::EventCategoryArt() : Element(ElementKind::Plain, "sit-art") {
    IgnorePointer();
    number = &New("sit-art__print").NewLabel("sit-art__number");
    badge = &New("sit-art__badge");
    badge->name = "sit-art-badge";
    dot = &badge->New("sit-art__dot");
    text = &badge->NewLabel("sit-art__label");
    badge->AddClass("hidden");
    SetScene(EventArtScene::Team);
}

void EventCategoryArt::SetEvent(EventCategory category, std::string_view eventId,
                                std::string_view label, int shirtNumber) {
    SetScene(ResolveScene(category, eventId));
    number->SetText(shirtNumber > 0 ? std::to_string(shirtNumber) : "");
    badge->ToggleClass("hidden", label.empty());
    text->SetText(label);
    dot->Set(Style::BackgroundColor, Css(AccentFor(category)));
}

void EventCategoryArt::SetScene(EventArtScene newScene) {
    RemoveClass(SceneClasses[static_cast<size_t>(scene)]);
    scene = newScene;
    AddClass(SceneClasses[static_cast<size_t>(scene)]);
}
