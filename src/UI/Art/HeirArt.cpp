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

// Over ui/life/album.svg, where he stands alone and with his team.
class Boyhood : public Body {
public:
    using Body::Body;
    Still StillPicture() const override { return Of("boyhood", {390, 250}); }
    std::string WriteStill(Size) override {
        Markup out;
        out.text = "<svg viewBox=\"0 0 390 250\" preserveAspectRatio=\"xMidYMin slice\">";
        out.Place("translate(104 10) rotate(-2.5) translate(5.1 8) scale(1.1455) translate(66 40)");
        out.Fill("M-9 45H-1V49H-9ZM2 45H10V49H2Z", Shaded(skin, 0.2f));
        out.Fill(
            "M-23.5 17.6L-14.7 22.5L-17.6 30.4L-24.5 27.4ZM23.5 17.6L14.7 22.5L17.6 30.4L24.5 "
            "27.4ZM-11.3-16.7a11.3 11.3 0 1 0 22.6 0a11.3 11.3 0 1 0-22.6 0",
            skin);
        out.Fill("M-11.8-13.7C-13.7-31.4 13.7-31.4 11.8-13.7C7.8-7.8-7.8-7.8-11.8-13.7Z", hair);
        out.End();
        out.Place("translate(262 10) rotate(8) translate(8 7.8) scale(.84) translate(74 44)");
        out.Fill("M-9 0a9 9 0 1 0 18 0a9 9 0 1 0-18 0", skin);
        out.Fill("M-9-2C-10-13 10-13 9-2Z", hair);
        out.End();
        return out.text + "</svg>";
    }
};

// Over ui/rooms/recovery.svg.
class Bather : public Body {
public:
    using Body::Body;
    Still StillPicture() const override { return Of("bather", {124, 112}); }
    std::string WriteStill(Size) override {
        Markup out;
        out.text = "<svg viewBox=\"0 6 124 112\" preserveAspectRatio=\"xMidYMin slice\">";
        out.Place("translate(46 54) scale(1.15)");
        out.Fill("M-9 0a9 9 0 1 0 18 0a9 9 0 1 0-18 0", skin);
        out.Fill(
            "M-9.5-3Q-11-8-9-10L-12-12L-7-14L-6-18L-1-14L4-18L5-14L11-14L9-9Q11-6 9.5-3Q6-7 "
            "0-7T-9.5-3Z",
            hair);
        out.Line("M-5 0Q-3.5 1.6-2 0M2 0Q3.5 1.6 5 0M-2.5 4.5Q0 6.4 2.5 4.5", Shaded(skin, 0.6f),
                 1.1f);
        out.End();
        out.Fill("M28 66Q34 60 46 64Q56 60 62 65V70H28Z", skin);
        return out.text + "</svg>";
    }
};

}  // namespace

void AddBoyhood(Element& photographs, int portraitId) {
    if (portraitId > 0) photographs.New<Boyhood>(portraitId).IgnorePointer();
}

void AddBather(Element& room, int portraitId) {
    if (portraitId > 0) room.New<Bather>(portraitId).IgnorePointer();
}

void AddHeir(Element& parent, const ClubIdentity& club, int number, std::string_view name,
             int portraitId) {
    Element& boy = parent.New("heir__art").New("heir__boy");
    boy.New<HeirHands>(portraitId);
    boy.New<ShirtBack>("shirt-back heir__shirt").Set(club, number, name);
    boy.New<HeirHead>(portraitId);
}
