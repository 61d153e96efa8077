#include "UI/Screens/Training/TrainingPage.h"

#include "Core/L.h"
#include "UI/Kit/RatingTone.h"
#include "UI/Kit/UiMotion.h"
#include "UI/Screens/CareerScreen.h"

using namespace Parts;

void TrainingPage::Fill(Element& page) {
    const Gym gym{OpenCareer(), Screen(), [this](const std::string& told) { Changed(told); }};
    AddHead(page, attributes.Head(gym));
    attributes.Fill(page, gym);
}

void TrainingPage::AddHead(Element& page, const GymHead& texts) {
    Element& head = PageHead(page, L::T("Тренировка"));
    Element& wallet = head.New("experience");
    experience = &Label(wallet, Type::Figure, L::Num(OpenCareer().hero.xp, "N0"));
    Label(wallet, Type::Label, "XP");
    Element& line = Line(head);
    RatingTone::SetNumericText(Label(line, Type::Label, {}), texts.note);
    Label(line, Type::Note, texts.within);
}

void TrainingPage::Changed(const std::string& told) {
    OpenCareer().SaveSoon();
    Refill();
    UiMotion::Pulse(*experience);
    if (!told.empty()) Toast(told, {}, true);
}
