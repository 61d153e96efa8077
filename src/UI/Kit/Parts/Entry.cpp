// What the player fills in, and pictures that are opened or bought.
#include "Platform/Text.h"
#include "UI/Kit/Parts.h"

using namespace Parts;

FieldBox Parts::Field(Element& parent, std::string_view label, std::string_view value,
                      std::function<void(const std::string&)> changed, const FieldLook& look) {
    Element& box = parent.New("field");
    Element* count = nullptr;
    if (!label.empty() || look.most > 0) {
        Element& head = box.New("field__head");
        head.NewLabel("field__label", label);
        if (look.most > 0) count = &head.NewLabel("field__count");
    }
    auto& field = box.New<TextField>();
    field.SetSpokenName(label.empty() ? look.placeholder : label);
    field.SetKeyboard(look.keyboard);
    field.SetMaxLength(look.most);
    field.SetPlaceholder(look.placeholder);
    field.SetValueWithoutNotify(value);
    const auto tell = [count, most = look.most](const std::string& text) {
        if (count)
            count->SetText(std::to_string(Text::Length(text)) + " / " + std::to_string(most));
    };
    tell(std::string(value));
    field.On(EventKind::Changed, [&field, tell, changed = std::move(changed)](Event&) {
        tell(field.Value());
        changed(field.Value());
    });
    return {box, field};
}

Slider& Parts::SliderRow(Element& parent, std::string_view name, float value,
                         std::function<std::string(float)> format,
                         std::function<void(float)> changed) {
    Element& block = parent.New("inset");
    Element& line = Line(block);
    Label(line, Type::Head, name);
    Element& figure = Label(line, Type::Value, format(value));
    auto& slider = block.New<Slider>();
    slider.SetSpokenName(name);
    slider.SetValueWithoutNotify(value);
    slider.Set(Style::Value, Number(value));
    slider.On(EventKind::Changed,
              [&slider, &figure, format = std::move(format), changed = std::move(changed)](Event&) {
                  slider.Set(Style::Value, Number(slider.Value()));
                  figure.SetText(format(slider.Value()));
                  changed(slider.Value());
              });
    return slider;
}

Element& Parts::Shelf(Element& parent) {
    return parent.New<ScrollView>("shelf", true);
}
Element& Parts::ShelfItem(Element& shelf, std::string_view under, std::string_view name) {
    Element& item = shelf.New("shelf__item");
    Element& art = item.New("shelf__art");
    item.NewLabel("shelf__count", under);
    item.NewLabel("shelf__name", name);
    return art;
}
Element& Parts::ShelfItem(Element& shelf, int count, std::string_view name) {
    Element& art = ShelfItem(shelf, count > 0 ? "×" + std::to_string(count) : "—", name);
    if (count < 1) art.Parent()->AddClass("shelf__item--empty");
    return art;
}

Element& Parts::Scenes(Element& parent) {
    return parent.New("scenes");
}
Element& Parts::Scene(Element& scenes, std::string_view note, std::string_view name, bool on,
                      Tap tap) {
    const char* classes = on ? "scene scene--on" : "scene";
    Element& scene = tap ? scenes.NewButton(classes) : scenes.New(classes);
    if (!note.empty()) scene.NewLabel("scene__note", note);
    scene.NewLabel("t-strong fit", name);
    if (tap) scene.OnClick(std::move(tap));
    return scene;
}
Element& Parts::Price(Element& parent, std::string_view sum, bool withinReach) {
    return parent.NewLabel(withinReach ? "price" : "price price--far", sum);
}
