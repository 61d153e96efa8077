#include "UI/Screens/Shell/AchievementToasts.h"

#include "Core/L.h"
#include "Platform/Text.h"
#include "Platform/Toolkit/Toolkit.h"
#include "UI/Art/AchievementBadge.h"
#include "UI/Kit/Parts.h"
#include "UI/Kit/UiMotion.h"

using namespace Parts;

Element& AchievementCard(Element& parent, AchievementTier tier, std::string_view name, int points) {
    Element& card = parent.NewButton("won");
    card.AddClass(AchievementBadge::ClassOf(tier));
    card.SetRole("status");
    Element& medal = card.New("won__medal");
    medal.New<AchievementBadge>(tier);  // its dark back, until it has turned
    medal.New<AchievementBadge>(tier);
    Element& copy = card.New("won__copy");
    Label(copy, Type::Label, L::T("ДОСТИЖЕНИЕ ОТКРЫТО"));
    copy.NewLabel("won__name t-name", name);
    Element& worth = card.New("won__points");
    worth.SetRole("img");
    worth.SetSpokenName(L::F("+{0} очков", points));
    worth.NewLabel("won__figure t-kit", std::to_string(points));
    Label(worth, Type::Mini, L::T("очков"));
    card.New("won__shine");
    return card;
}

void AchievementToasts::Add(const std::vector<const AchievementDef*>& won) {
    waiting.insert(waiting.end(), won.begin(), won.end());
}

void AchievementToasts::ShowNext() {
    constexpr size_t kTogether = 4;
    constexpr int kShownMs = 3000, kNameMs = 700;  // each name takes a moment to read
    if (card || waiting.empty()) return;
    onCard = waiting.size() < kTogether ? 1 : waiting.size();
    int points = 0;
    for (size_t i = 0; i < onCard; ++i)
        points += waiting[i]->Points();
    const AchievementDef& first = *waiting.front();
    const std::string name =
        onCard == 1 ? std::string(L::T(first.title)) : L::F("Открыто достижений: {0}", onCard);
    card = AchievementCard(Toolkit::Root(), first.tier, name, points).Hold();
    card->name = "achievement-toast";
    if (onCard > 1) {
        std::vector<std::string> names;
        for (size_t i = 0; i < onCard; ++i)
            names.emplace_back(L::T(waiting[i]->title));
        Label(*card->FindClass("won__copy"), Type::Note, Text::Join(names, " · "));
    }
    card->AddClass("won--over");
    card->ToggleClass("won--many", onCard > 1);
    card->OnClick([this] {
        Leave(true);
        if (OpenAlbum) OpenAlbum();
    });
    card->After(kShownMs + (onCard > 1 ? static_cast<int>(onCard) * kNameMs : 0),
                [this] { Leave(true); });
}

void AchievementToasts::MakeRoom() {
    if (card) Leave(false);
}

void AchievementToasts::Leave(bool told) {
    constexpr int kLeavingMs = 260;
    if (card->HasClass("won--away")) return;
    card->AddClass("won--away");
    card->After(UiMotion::InterfaceEnabled() ? kLeavingMs : 0, [this, told] {
        if (told)
            waiting.erase(waiting.begin(), waiting.begin() + static_cast<std::ptrdiff_t>(onCard));
        card->Remove();
        card.reset();
    });
}

void AchievementToasts::Clear() {
    waiting.clear();
    if (card) card->Remove();
    card.reset();
}
