#include "Platform/Toolkit/Layout.h"

#include <cstdlib>
#include <rapidxml/rapidxml.hpp>

#include "Platform/Log.h"
#include "Platform/Resources.h"
#include "Platform/Toolkit/Controls.h"

namespace Layout {

namespace {

using Node = rapidxml::xml_node<char>;

std::string_view Attribute(const Node& node, const char* name) {
    const auto* attribute = node.first_attribute(name);
    return attribute ? std::string_view(attribute->value(), attribute->value_size())
                     : std::string_view();
}

float NumberIn(const Node& node, const char* name, float otherwise) {
    const std::string_view text = Attribute(node, name);
    return text.empty() ? otherwise : std::strtof(std::string(text).c_str(), nullptr);
}

Ref<> MakeField(const Node& node, std::string_view classes) {
    auto field = std::make_shared<TextField>(classes);
    field->SetPlaceholder(Attribute(node, "placeholder"));
    field->SetMaxLength(static_cast<int>(NumberIn(node, "most", 0)));
    const std::string_view keyboard = Attribute(node, "keyboard");
    if (keyboard == "latin") field->SetKeyboard(Keyboard::Latin);
    if (keyboard == "number") field->SetKeyboard(Keyboard::Number);
    return field;
}

struct Reader {
    std::string_view layout;

    void Complain(std::string_view what) const {
        Log::Error("[Layout] " + std::string(layout) + ": " + std::string(what));
    }

    Ref<> MakeElement(const Node& node) const {
        const std::string_view tag(node.name(), node.name_size());
        const std::string_view classes = Attribute(node, "class");
        if (tag == "panel") return std::make_shared<Element>(ElementKind::Plain, classes);
        if (tag == "label") return std::make_shared<Element>(ElementKind::Label, classes);
        if (tag == "button") return std::make_shared<Element>(ElementKind::Button, classes);
        if (tag == "scroll")
            return std::make_shared<ScrollView>(classes, Attribute(node, "across") == "yes");
        if (tag == "slider")
            return std::make_shared<Slider>(classes, NumberIn(node, "least", 0),
                                            NumberIn(node, "most", 1), NumberIn(node, "step", 0));
        if (tag == "foldout") return std::make_shared<Foldout>(classes, Attribute(node, "title"));
        if (tag == "field") return MakeField(node, classes);
        Complain("there is no element <" + std::string(tag) + ">");
        return std::make_shared<Element>();
    }

    Ref<> Read(const Node& node) const {
        if (std::string_view(node.name(), node.name_size()) == "include")
            return Load(Attribute(node, "layout"));
        const Ref<> element = MakeElement(node);
        element->name = Attribute(node, "name");
        if (const auto text = Attribute(node, "text"); !text.empty()) element->SetText(text);
        if (const auto tip = Attribute(node, "tooltip"); !tip.empty()) element->SetTooltip(tip);
        if (Attribute(node, "touch") == "no") element->IgnorePointer();
        auto* foldout = dynamic_cast<Foldout*>(element.get());
        Element& inside = foldout ? foldout->Content() : *element;
        for (const Node* child = node.first_node(); child; child = child->next_sibling())
            if (child->type() == rapidxml::node_element) inside.Add(Read(*child));
        return element;
    }
};

}  // namespace

Ref<> Parse(std::string_view xml, std::string_view name) {
    std::string text(xml);  // it is read in place
    rapidxml::xml_document<char> document;
    const Reader reader{name};
    try {
        document.parse<0>(text.data());
    } catch (const rapidxml::parse_error& error) {
        reader.Complain(error.what());
        return std::make_shared<Element>();
    }
    if (!document.first_node()) {
        reader.Complain("it is empty");
        return std::make_shared<Element>();
    }
    return reader.Read(*document.first_node());
}

Ref<> Load(std::string_view name) {
    const auto xml = Resources::Text("layouts/" + std::string(name));
    if (xml) return Parse(*xml, name);
    Log::Error("[Layout] there is no layout " + std::string(name));
    return std::make_shared<Element>();
}

}  // namespace Layout
