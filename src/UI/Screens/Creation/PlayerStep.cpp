// His face, his name and his number: they go straight onto the shirt.
#include "Core/L.h"
#include "Hero/CareerCreationRules.h"
#include "Platform/Text.h"
#include "UI/Kit/Parts.h"
#include "UI/Kit/Portraits.h"
#include "UI/Kit/UiMotion.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Creation/CreationPage.h"
#include "UI/Screens/Creation/FacesSheet.h"

using namespace Parts;

namespace {

// What he has not typed himself is selected whole by his first tap (web/dom.js): he types over it.
constexpr std::string_view kGiven = "given";

// What changes while he types: the page isn't filled anew, or the keyboard would go.
class PlayerForm {
public:
    PlayerForm(HeroForm& form, Element& shirt) : form(form), shirt(shirt) {}

    void AddFields(Element& host);
    void AddNumber(Element& host);
    void Tell();

    Element* next = nullptr;

private:
    void TellName(const FieldBox& box, const std::string& name, int most);

    HeroForm& form;
    Element& shirt;
    std::optional<FieldBox> first, last, number;
    std::vector<std::pair<int, Element*>> chips;
    Element* numberHint = nullptr;
};

void PlayerForm::AddFields(Element& host) {
    const auto add = [&](std::string_view label, std::string& value, int most) {
        FieldBox box = Field(host, label, value,
                             // What other letters he types are written over for the shirt.
                             [this, &value, most](const std::string& text) {
                                 const std::string latin = CareerCreationRules::InLatin(text);
                                 value = latin.empty()
                                             ? text
                                             : CareerCreationRules::WithCapitals(
                                                   Text::First(latin, static_cast<size_t>(most)));
                                 Tell();
                             },
                             {.most = most, .keyboard = Keyboard::Latin});
        box.field.SetLanguage("en");
        return box;
    };
    first.emplace(add(L::T("Имя"), form.firstName, form.FirstNameMost()));
    first->field.name = "first-name";
    last.emplace(add(L::T("Фамилия"), form.lastName, form.LastNameMost()));
    last->field.name = "last-name";
    last->field.SetEnabled(Presets::LastNameIsFree(form.beginning));
}

void PlayerForm::AddNumber(Element& host) {
    number.emplace(Field(host, L::T("Номер"), form.number,
                         [this](const std::string& text) {
                             form.ChooseNumber(text);
                             number->field.RemoveClass(kGiven);
                             Tell();
                         },
                         {.keyboard = Keyboard::Number}));
    number->field.name = "shirt-number";
    number->field.ToggleClass(kGiven, form.NumberIsSuggested());
    number->field.SetMaxLength(2);
    Element& row = host.New("number-chips");
    for (const int one : form.content.creation.commonNumbers) {
        Element& chip = row.NewButton("number-chip t-kit", std::to_string(one));
        chip.OnClick([this, one] {
            form.ChooseNumber(std::to_string(one));
            number->field.SetValueWithoutNotify(form.number);
            number->field.AddClass(kGiven);
            Tell();
        });
        chips.emplace_back(one, &chip);
    }
    numberHint = &Label(host, Type::Note, "", Tone::Bad);
}

// Says what is wrong with a name where its letters are counted.
void PlayerForm::TellName(const FieldBox& box, const std::string& name, int most) {
    const bool fits = CareerCreationRules::IsLatin(name);
    box.Wrong(!fits);
    Element& count = *box.element.FindClass("field__count");
    if (Text::Trim(name).empty())
        count.SetText(L::T("обязательно · латиницей"));
    else if (!fits)
        count.SetText(L::T("только латиницей"));
    else if (!Text::EqualsIgnoreCase(box.field.Value(), name))
        count.SetText(name);  // as it stands on the shirt
    else
        count.SetText(std::to_string(Text::Length(name)) + " / " + std::to_string(most));
}

void PlayerForm::Tell() {
    first->field.ToggleClass(kGiven, form.FirstNameIsDrawn());
    last->field.ToggleClass(kGiven, form.LastNameIsDrawn());
    TellName(*first, form.firstName, form.FirstNameMost());
    TellName(*last, form.lastName, form.LastNameMost());
    const std::optional<int> shirtNumber = form.Number();
    number->Wrong(!shirtNumber);
    numberHint->SetText(shirtNumber ? L::ShownText("") : L::T("без номера на поле не выпускают"));
    for (const auto& [one, chip] : chips) {
        chip->ToggleClass("number-chip--on", one == shirtNumber);
        chip->SetChosen(one == shirtNumber);
    }
    shirt.FindClass("mm__surname")
        ->SetText(form.lastName.empty() ? std::string(L::T("ФАМИЛИЯ")) : form.lastName);
    Element& printed = *shirt.FindClass("mm__number");
    const std::string figure = shirtNumber ? std::to_string(*shirtNumber) : "—";
    if (shirtNumber && !printed.Text().empty() && printed.Text() != figure) UiMotion::Print(shirt);
    printed.SetText(figure);
    const CreationGap gap = form.Gap();
    next->SetEnabled(gap == CreationGap::None);
    next->FindClass("card__verb")
        ->SetText(L::T(gap == CreationGap::None ? "ДАЛЕЕ · ПОЗИЦИЯ" : GapPrompt(gap)));
}

}  // namespace

void CreationPage::FillPlayer(Element& page) {
    HeroForm& form = Form();
    Element& body = Body(page, "player").New("creation__player");
    Element& shirt = body.New("creation__shirt");
    shirt.New("mm__kit");
    shirt.NewLabel("mm__surname t-title fit");
    shirt.NewLabel("mm__number t-kit");

    Element& entry = body.New("creation__form");
    Element& face = entry.New("creation__face");
    Portraits::RenderPlayerPortrait(face.New("creation__portrait"), form.portrait,
                                    {.age = form.Age()});
    Label(face, Type::Note,
          L::T(form.FaceFollowsCountry() ? "Лицо: подберём под страну" : "Лицо игрока"),
          Tone::Quiet);
    Button(face, L::T("Выбрать лицо"), [this] {
        Screen().Open<FacesSheet>(Form().portrait, Form().Age(), [this](int id) {
            Form().ChoosePortrait(id);
            Refill();
        });
    }).name = "choose-face";
    if (!form.beginning.heir)
        Button(face, L::T("Другое имя"), [this] {
            Form().DrawName();
            Refill();
        }).name = "random-name";

    const auto fields = std::make_shared<PlayerForm>(form, shirt);
    entry.Data<std::shared_ptr<PlayerForm>>() = fields;  // it lives as long as its fields
    fields->AddFields(entry.New("creation__names"));
    fields->AddNumber(entry.New("creation__number"));
    fields->next = &AddNext(Ticket(page), "", true);
    fields->Tell();
}
