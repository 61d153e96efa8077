#include "UI/Art/HeirArt.h"

#include "Platform/Toolkit/Element.h"
#include "UI/Art/Faces/Cast.h"
#include "UI/Art/Faces/Markup.h"
#include "UI/Art/ShirtBack.h"

using Colours::Hex;
using Colours::Mix;

namespace {

// What is seen of him beside the shirt.
class Body : public Element {
public:
    explicit Body(int portraitId) : Element(ElementKind::Plain, "heir__body"), id(portraitId) {
        if (id < 1) return;
        const Person& person = PersonCalled("p" + std::to_string(id));
        skin = Pieces::SkinOf(person.skin);
        hair = person.Has(kDyed) ? Pieces::ToneCalled("ink").colour : person.tone->colour;
    }
    bool Paints() const override { return true; }

protected:
    Still Of(std::string_view part, Size size) const {
        return {std::string(part) + " " + std::to_string(id), size};
    }

    const int id;
    Rgba skin = Hex(0xDFA274), hair = Hex(0x1D1715);
    // The sun stands before him: what we see lies in the shade.
    static Rgba Shaded(const Rgba& colour, float share) {
        return Mix(colour, Hex(0x2A0D14), share);
    }
};

class HeirHands : public Body {
public:
    using Body::Body;
    Still StillPicture() const override { return Of("heir hands", {470, 600}); }
    std::string WriteStill(Size) override {
        Markup out;
        out.text = "<svg viewBox=\"-40 0 470 600\">";
        out.Fill(
            "M123 238L111 250Q108 264 118 266Q129 264 133 250ZM267 238L279 250Q282 264 272 266Q261 "
            "264 257 250Z",
            Shaded(skin, 0.26f));
        return out.text + "</svg>";
    }
};

class HeirHead : public Body {
public:
    explicit HeirHead(int portraitId) : Body(portraitId) { AddClass("heir__head"); }
    Still StillPicture() const override { return Of("heir head", {80, 96}); }
    std::string WriteStill(Size) override {
        constexpr const char* kHair =
            "M170 162Q164 142 169 130L162 126L171 119L169 110L181 112L186 103L195 110L204 102L208 "
            "111L220 109L218 119L228 124L221 131Q226 142 220 162Q215 177 195 179Q175 177 170 162Z";
        Markup out;
        out.text = "<svg viewBox=\"155 96 80 96\">";
        out.Fill("M183 172H207V184Q195 190 183 184Z", Shaded(skin, 0.36f));
        out.Fill("M170 148Q161 144 163 155T173 166ZM220 148Q229 144 227 155T217 166Z",
                 Shaded(skin, 0.2f));
        out.Line(kHair, Hex(0xFFDC9C), 3);
        out.Fill(kHair, Shaded(hair, 0.3f));
        return out.text + "</svg>";
    }
};

}  // namespace

void AddHeir(Element& parent, const ClubIdentity& club, int number, std::string_view name,
             int portraitId) {
    Element& boy = parent.New("heir__art").New("heir__boy");
    boy.New<HeirHands>(portraitId);
    boy.New<ShirtBack>("shirt-back heir__shirt").Set(club, number, name);
    boy.New<HeirHead>(portraitId);
}
