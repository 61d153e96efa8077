#include "UI/Screens/Life/Tale.h"

#include "UI/Art/EventCategoryArt.h"
#include "UI/Art/HeirArt.h"
#include "UI/Kit/Parts.h"

using namespace Parts;

void AddTalePicture(Element& parent, const TalePicture& picture) {
    EventCategoryArt& art = parent.New<EventCategoryArt>();
    if (picture.scene == EventArtScene::None)
        art.SetEvent(EventCategory::Personal, picture.id);
    else
        art.SetScene(picture.scene);
    if (picture.scene == EventArtScene::Album) AddBoyhood(art, picture.heroPortraitId);
}

Element& AddTale(Element& body, const TaleText& text, TalePicture picture) {
    Element& tale = body.New(text.ending ? "tale tale--over" : "tale");
    // The first answer has mended it.
    if (picture.scene == EventArtScene::Yard && text.ending == 0)
        picture.scene = EventArtScene::DryYard;
    AddTalePicture(tale.New("tale__art"), picture);
    Element& copy = tale.New("tale__copy");
    if (!text.badge.empty())
        Badge(copy, text.badge, text.ending ? BadgeKind::Hot : BadgeKind::Club);
    Label(copy, Type::Title, text.title);
    Label(copy, Type::Body, text.text);
    return tale;
}
