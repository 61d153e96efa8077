#include "UI/Art/Faces/FacePainter.h"

#include <algorithm>

#include "Platform/Toolkit/Style.h"

using Colours::Hex;
using Colours::Mix;

namespace {

constexpr Rgba kWhite = Hex(0xFFFFFF), kBlack = Hex(0x000000);

Rgba Light(const Rgba& colour) {
    return Mix(colour, Hex(0xFFE0BD), 0.2f);
}

const Mood& MoodOf(FaceMood mood) {
    static constexpr Mood kMoods[] = {{nullptr, 0, 0, 1},           {"beam", -0.3f, -0.5f, 0.9f},
                                      {"stern", 1.6f, 1.2f, 0.85f}, {"sad", -2.2f, -0.2f, 0.9f},
                                      {"smirk", 0.6f, -0.3f, 0.8f}, {"oh", -0.4f, -1.4f, 1.25f}};
    return kMoods[static_cast<int>(mood)];
}

// Relatives of a player have his skin, his eyes and his hair.
void TakeAfter(Person& person, const Person& player) {
    person.skin = player.skin;
    person.iris = player.iris;
    person.eyes = player.eyes;
    if (!person.tone->grey)
        person.tone = player.Has(kDyed) ? &Pieces::ToneCalled("ink") : player.tone;
    if (Pieces::IsDark(player.skin) && person.hair->coiled)
        person.hair = &Pieces::HairCalled(person.hair->coiled);
}

// Under 20 there is nothing to shave; from 30 on every player wears what is seen from afar. Who is
// grey in the cast wasn't always.
void GrowTo(Person& person, int age) {
    constexpr int kGrey = 48, kTeens = 13;
    person.age = age;
    if (person.head->child) {
        if (age >= kTeens) person.head = &Pieces::HeadCalled("oval");
        if (age > 1) return;
        person.head = &Pieces::HeadCalled("baby");
        person.hair = &Pieces::HairCalled("fluff");
        person.brows = &Pieces::BrowsCalled("fine");
        person.mouth = &Pieces::MouthCalled("calm");
        return;
    }
    if (age < 20) person.beard = &Pieces::BeardCalled("none");
    if (age >= 30 && person.wearsClubKit) person.beard = &Pieces::AStageOn(*person.beard);
    if (age < kGrey && person.tone->grey && !person.Has(kDyed))
        person.tone = &Pieces::ToneCalled("dark");
}

Person Today(const Person& person, const FaceLook& look) {
    Person today = person;
    if (look.kin > 0) TakeAfter(today, PersonCalled("p" + std::to_string(look.kin)));
    if (look.age > 0) GrowTo(today, look.age);
    if (look.mood != FaceMood::Own) today.mouth = &Pieces::MouthCalled(MoodOf(look.mood).mouth);
    return today;
}

}  // namespace

std::string PaintFace(const Person& person, const FaceLook& look) {
    const Person today = Today(person, look);
    return FacePainter(today, look).Paint();
}

FacePainter::FacePainter(const Person& who, const FaceLook& look)
    : who(who),
      look(look),
      mood(MoodOf(look.mood)),
      turn(who.turn),
      head(*who.head),
      lids(*who.eyes) {
    MixColours();
    Dress();
    GrowHead();
    const float scale = (head.bottom - 41) / 26.5f;
    eyeY = head.child ? 43.5f : 41;
    browY = eyeY - 6.8f + who.brows->down + mood.down;
    noseY = eyeY + 11.5f * scale + who.nose->length;
    mouthY = eyeY + 18.6f * scale;
    faceX = 50 + turn * 1.5f;
    noseX = 50 + turn * 2.4f;
    mouthX = 50 + turn * 1.8f;
    OpenEyes();
}

std::string FacePainter::Paint() {
    out.text =
        "<svg viewBox=\"0 0 100 100\" "
        "preserveAspectRatio=\"xMidYMax slice\" stroke-linecap=\"round\" "
        "stroke-linejoin=\"round\">";
    PaintHairBehind();
    PaintNeck();
    PaintClothes();
    Pose();
    PaintEars();
    PaintHead();
    PaintEyes();
    PaintBrows();
    PaintNose();
    PaintYears();
    PaintMarks();
    PaintBeard();
    PaintMouth();
    PaintHair();
    PaintGlasses();
    out.End();
    return out.text + "</svg>";
}

// ---- Who he is today ----

void FacePainter::MixColours() {
    const bool dark = Pieces::IsDark(who.skin);
    skin = Pieces::SkinOf(who.skin);
    shade = Mix(skin, dark ? Hex(0x1C0A1E) : Hex(0x8A2F2A), dark ? 0.36f : 0.3f);
    deep = Mix(skin, Hex(0x2A0D14), 0.62f);
    crease = Mix(shade, deep, 0.35f);
    lit = Mix(skin, dark ? Hex(0xFFC79C) : Hex(0xFFF0D8), dark ? 0.22f : 0.36f);
    rim = Mix(skin, Hex(0xD8ECFF), dark ? 0.42f : 0.55f);
    warm = Mix(skin, Hex(0xC8452F), dark ? 0.1f : 0.17f);

    constexpr Rgba kGrey = Hex(0x949DA2);
    const auto greySince = [this](int age) {
        const int since =
            std::max(age, PersonCalled(who.name).age);  // the cast is as grey as it is
        return std::clamp(static_cast<float>(look.age - since) / 20, 0.0f, 0.4f);
    };
    const float grey = greySince(34);
    // A black beard on dark skin is seen by its first grey.
    const float ownGrey = dark && who.beard->sides ? greySince(27) : 0.7f * grey;
    const Rgba& tone = who.tone->colour;
    ownHair = Mix(who.Has(kDyed) ? Pieces::ToneCalled("ink").colour : tone, kGrey, ownGrey);
    hair = Mix(who.hair->thin > 0 ? Mix(skin, tone, who.hair->thin) : tone, kGrey, grey);
}

// Without a club players train in blue.
void FacePainter::Dress() {
    if (!who.wearsClubKit)
        clothes = {who.own, who.second};
    else if (look.shirt && look.shirt->primary.alpha > 0.1f)
        clothes = ClubKit::Of(*look.shirt);
    else
        clothes = {Pieces::ClothCalled("denim"), Pieces::ClothCalled("chalk")};
}

void FacePainter::GrowHead() {
    if (who.Has(kWoman)) {
        head.jaw *= 0.95f;
        head.chin *= 0.82f;
    }
    if (look.age == 0 || !who.wearsClubKit) return;
    const float years = std::clamp(static_cast<float>(look.age - 25) / 8, -1.0f, 1.0f);
    head.jaw += years * 1.2f;
    head.chin += years * 0.8f;
    head.bottom += years * 1.3f;
}

// ---- The shape of the head: half of it is given, the other half mirrored ----

Point FacePainter::At(float x, float y) const {
    const float round = std::clamp((y - 30) / 25, 0.0f, 1.0f);
    const float stretch = x * turn > 0 ? 1 - 0.07f * round : 1 + 0.04f * round;
    return {50 + x * stretch + turn * (y - 30) * 0.04f, y};
}

std::vector<Point> FacePainter::Half(float beard) const {
    const auto& [temple, cheek, jaw, chin, bottom, crown, child, sunk] = head;
    return {{0, crown},
            {temple * 0.6f, crown + 3.2f},
            {temple * 0.94f, crown + 11.5f},
            {temple, 30},
            {cheek, 44},
            {jaw + beard * 0.6f, 56.5f},
            {chin + beard * 0.5f, bottom - 2 + beard * 0.9f},
            {0, bottom + beard}};
}

std::vector<Point> FacePainter::Whole(std::vector<Point> half) const {
    for (size_t i = half.size() - 1; i-- > 0;)
        half.push_back({-half[i].x, half[i].y});
    for (Point& point : half)
        point = At(point.x, point.y);
    return half;
}

// The head leans over the body.
void FacePainter::Pose() {
    out.Place("translate(50 " + Number(75 + head.sunk) + ") rotate(" + Number(who.tilt) +
              ") scale(.94) translate(-50 -75)");
}

// Hair is drawn for a head of 19.5 and stretched. After 32 a player's hairline climbs.
void FacePainter::FitHair(const std::string& moved) {
    const float width = head.temple / 19.5f,
                height = look.age > 32 && who.wearsClubKit && !who.hair->hat ? 0.86f : 1;
    out.Place(moved + "matrix(" + Number(width) + " 0 0 " + Number(height) + " " +
              Path(50 - 50 * width - turn / 2, head.crown - 11 + 8 * (1 - height)) + ")");
}

// ---- Behind and under the head ----

void FacePainter::PaintHairBehind() {
    if (!who.hair->back) return;
    Pose();
    FitHair();
    out.Fill(who.hair->back, who.Has(kTips) ? Pieces::ToneCalled("honey").colour : Dim(hair));
    if (who.hair->rope) out.Plaits(who.hair->rope, Mix(hair, Hex(0xB9CBE0), 0.14f));
    out.End();
    out.End();
}

void FacePainter::PaintNeck() {
    const float half = head.child ? 7.5f : who.Has(kWoman) ? 9 : 10.5f + (head.jaw - 15) * 0.35f;
    const float left = 50 - half, right = 50 + half;
    const std::string foot = Path("L", right + 3.5f, 76, "Q", right, 72, right, 66, "V50Z");
    out.Fill(Path("M", left, 50, "V66Q", left, 72, left - 3.5f, 76, "L50 104") + foot, skin);
    out.Fill(Path("M", left, 56, "V66Q", 47, head.bottom + 6, 50 + half * 0.35f, head.bottom + 8,
                  "L", 50 + half * 0.7f, 84) +
                 foot,
             shade);
}

void FacePainter::PaintClothes() {
    static constexpr const char* kPatterns[] = {
        "", "M50 60h90v60H50z",
        "M44 60h12v60H44zM18 60h13v60H18zM69 60h13v60H69zM-8 60h13v60H-8zM95 60h13v60H95z",
        "M16 74L38 70L96 112H62z", "M-40 81h180v9H-40zM-40 99h180v9H-40z"};
    const float build = head.child         ? 0.74f
                        : who.Has(kWoman)  ? 0.87f
                        : who.wearsClubKit ? 1
                                           : 0.78f + head.jaw * 0.0125f;
    out.Place("matrix(" + Number(build) + " 0 0 1 " + Path(50 - 50 * build) + " 0)");
    for (const auto& [dye, path] : *who.clothes) {
        if (dye == Dye::Lit) {
            out.Fill(path, kWhite, 0.13f);
        } else if (dye == Dye::Shaded) {
            out.Fill(path, kBlack, 0.2f);
        } else if (dye != Dye::Pattern) {
            out.Fill(path, dye == Dye::Own      ? clothes.shirt
                           : dye == Dye::Second ? clothes.trim
                                                : Hex(0xF1EDE4));
        } else if (clothes.pattern != CrestPattern::Solid) {
            out.Shape('w', who.clothes->front().path);
            out.Into('w');
            out.Fill(kPatterns[static_cast<int>(clothes.pattern)], clothes.trim);
            out.End();
        }
    }
    if (who.Has(kCord)) out.Line("M38 76L49 100M62 76L51 100", Hex(0xFF5F4A), 1.6f);
    out.End();
}

// ---- The head ----

void FacePainter::PaintEars() {
    const float size = who.Has(kBigEars) ? 1.4f : 1;
    std::string folds;
    for (const float side : {-1.0f, 1.0f}) {
        const float x =
            At(side * (head.cheek - 0.6f), 42).x - side * (side * turn > 0 ? 1.4f : -0.3f);
        const float reach = side * size;
        out.Fill(Path("M", x, 38, "C", x + 5 * reach, 38 - 3 * size, x + 5.5f * reach, 42,
                      x + 3.8f * reach, 46.5f, "C", x + 2.8f * side, 50.5f, x + side, 51, x - side,
                      50, "Z"),
                 side < 0 ? warm : shade);
        folds += Path("M", x + side, 40.5f, "Q", x + 3.6f * reach, 39.5f, x + 2.4f * reach, 45);
    }
    out.Line(folds, crease, 0.9f);
}

// The lamp behind leaves an edge: the face itself lies a little to the left of its outline.
void FacePainter::PaintHead() {
    std::vector<Point> outline = Whole(Half(0));
    outline.pop_back();  // the crown again
    out.Shape('f', Loop(outline));
    out.Draw('f', Mix(rim, shade, 0.2f));
    out.Into('f');
    out.Into('f', -1.4f);
    out.Draw('f', skin);
    PaintLight();
    if (who.beard->strength > 0 && who.beard->strength < 1)
        out.Fill(BeardShape(), ownHair, who.beard->strength);
    out.End();
    const Hair& worn = *who.hair;
    if (const char* shadow = worn.brim ? worn.brim : worn.hat ? worn.hat : worn.top) {
        FitHair("translate(1.2 2.2) ");
        out.Fill(shadow, shade);
        out.End();
    }
    out.End();
}

// Planes of light on the left and of shadow on the right.
void FacePainter::PaintLight() {
    const auto plane = [this](std::initializer_list<Point> points) {
        PathText path;
        for (const Point& point : points) {
            path.Put(path.text.empty() ? "M" : "L");
            path.Put(Point{faceX + point.x, point.y});
        }
        return path.text + "Z";
    };
    out.Fill(plane({{-40, 0},
                    {-7, 0},
                    {-10.5f, 27},
                    {-14.5f, 33},
                    {-13.8f, 40},
                    {-14.5f, 45},
                    {-8.5f, 50},
                    {-12.5f, 56},
                    {-9, 64},
                    {-40, 80}}),
             lit, 0.62f);
    out.Fill(plane({{40, 0},
                    {11, 0},
                    {12.5f, 27},
                    {15.5f, 33},
                    {14, 40},
                    {14.8f, 46},
                    {10, 52},
                    {8.5f, 58},
                    {9.5f, 62},
                    {4, 76},
                    {40, 80}}),
             shade);
    if (!who.hair->top && !who.hair->hat)
        out.Fill(Path("M38 21Q", 41, head.crown + 3, 48, head.crown + 2.5f, "Q", 44, head.crown + 6,
                      42.5f, 22, "Z"),
                 Mix(lit, kWhite, 0.3f), 0.7f);
}

// ---- What he has on his head ----

void FacePainter::PaintHair() {
    const Hair& worn = *who.hair;
    FitHair();
    if (worn.sides) out.Fill(worn.sides, ownHair, 0.62f);
    if (worn.knot) out.Lump('k', worn.knot, hair, Light(hair), {2, 2.2f});
    // On black hair the light is a narrow cold edge, or it drowns in the slate.
    if (worn.top && who.tone->black)
        out.Lump('h', worn.top, hair, Mix(hair, Hex(0xB4CDE2), 0.56f), {0.9f, 1});
    else if (worn.top)
        out.Lump('h', worn.top, hair, Light(hair), {3, 3.5f});
    if (worn.line) out.Line(worn.line, worn.onScalp ? Mix(hair, skin, 0.5f) : Dim(hair), 0.9f);
    if (worn.hat) PaintHat();
    if (who.Has(kBand))
        out.Fill("M29.5 29Q50 19 70.5 29L70.3 25Q50 14.5 29.7 25Z",
                 clothes.trim.g < 0.27f ? clothes.shirt : clothes.trim);
    out.End();
}

void FacePainter::PaintHat() {
    const Hair& worn = *who.hair;
    const Rgba colour = who.hat;
    out.Lump('c', worn.hat, colour, Light(colour), {3, 3.5f});
    if (worn.fold) out.Line(worn.fold, Dim(colour), 0.9f);
    if (worn.brim) out.Fill(worn.brim, Dim(colour, 0.28f));
    if (worn.badge) out.Fill(worn.badge, clothes.shirt);
}
