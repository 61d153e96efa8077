// The front of a face: eyes, nose, what life left on it, beard and mouth.
#include <algorithm>

#include "Platform/Toolkit/Style.h"
#include "UI/Art/Faces/FacePainter.h"

using Colours::Hex;
using Colours::Mix;

constexpr Rgba kWhite = Hex(0xFFFFFF);

// ---- Eyes and nose ----

void FacePainter::OpenEyes() {
    const float size = head.child ? 1.1f : who.Has(kWoman) || who.age < 20 ? 1.06f : 1;
    lids.half *= size;
    lids.upper *= size * mood.lids;
    lids.lower *= size * mood.lids;
    for (const float side : {-1.0f, 1.0f}) {
        const bool far = side * turn > 0;
        const float x = faceX + side * (lids.apart + (far ? 8.3f : 8.8f));
        const float half = side * lids.half * (far ? 0.93f : 1);
        const float high = eyeY - lids.upper * 1.3f, low = eyeY + lids.lower * 1.4f;
        eyes.push_back(
            {side, x,
             Path("M", x - half, eyeY + 0.7f, "C", x - half / 2, high, x + half / 2,
                  high - lids.upper * 0.05f - lids.outer * 0.4f, x + half, eyeY - lids.outer),
             Path("C", x + half / 2, low, x - half * 0.4f, low, x - half, eyeY + 0.7f, "Z")});
    }
}

std::string FacePainter::Discs(float radius, Point moved) const {
    const float y = eyeY - (lids.upper - lids.lower) * 0.3f + moved.y;
    std::string discs;
    for (const Eye& eye : eyes)
        discs += Path("M", eye.x + turn / 2 + moved.x - radius, y, "a", radius, radius, 0, 1, 0,
                      2 * radius, 0, "a", radius, radius, 0, 1, 0, -2 * radius, 0);
    return discs;
}

void FacePainter::PaintEyes() {
    const std::string upper = eyes[0].upper + eyes[1].upper;
    if (lids.fold > 0) {
        out.Place("translate(0-1.9)");
        out.Line(upper, shade, lids.fold);
        out.End();
    }
    out.Shape('e', eyes[0].upper + eyes[0].lower + eyes[1].upper + eyes[1].lower);
    out.Draw('e', Hex(0xF6EFE8));
    out.Into('e');
    const float iris = std::max(2.4f, (lids.upper + lids.lower) * 0.51f);
    out.Fill(Discs(iris), *who.iris);
    out.Fill(Discs(iris * 0.48f), Hex(0x120C0C));
    out.Line(upper, Hex(0x3A1F24), 3.6f, 0.35f);
    out.End();
    out.Fill(Discs(0.6f, {-0.9f, -0.8f}), kWhite);
    const bool woman = who.Has(kWoman);
    out.Line(upper, Mix(ownHair, Hex(0x1A0F10), woman ? 1 : 0.75f), woman ? 1.7f : 1.2f);
}

void FacePainter::PaintBrows() {
    const auto& [thick, half, arch, outer, down] = *who.brows;
    std::string brows;
    for (const auto& [side, x, upper, lower] : eyes) {
        const float inner = x - side * half * 0.95f, foot = browY + thick * 0.4f + 1;
        brows += Path("M", inner, foot, "Q", x + side, browY - arch + thick * 0.55f,
                      x + side * (half + 0.3f), browY + 1 - outer - mood.outer, "Q",
                      x + side * 1.5f, browY - arch - thick * 0.8f, inner + side * 0.9f,
                      browY - thick / 2 + 0.4f, "Q", inner - side * 0.3f, browY, inner, foot, "Z");
    }
    out.Fill(brows, Mix(ownHair, Hex(0x20120E), 0.25f));
}

// Its shadow side, one wing, the nostrils.
void FacePainter::PaintNose() {
    const auto& [wings, bridge, length, bend] = *who.nose;
    const float x = noseX, y = noseY, ridge = x - turn + bridge;
    out.Fill(Path("M", ridge, eyeY - 4, "C", ridge - 0.4f, eyeY + 2, x + bridge * 0.4f + bend,
                  eyeY + 4, x + bridge * 0.8f + bend * 0.3f, y - 3.6f, "Q", x + bridge, y - 0.8f,
                  x - 1.5f, y + 0.4f, "Q", x, y + 1.5f, x + wings * 0.8f, y + 0.6f, "Q",
                  x + wings + 1, y - 0.6f, x + wings - 0.1f, y - 3, "C", x + bridge + 1.7f, y - 6,
                  ridge + 2, eyeY + 3, ridge + 3.4f, eyeY - 4, "Z"),
             shade);
    out.Fill(Path("M", x - wings + 0.6f, y - 1, "Q", x - wings / 2, y - 4.6f, x + bridge * 0.7f,
                  y - 4, "L", x - 1, y + 0.3f, "Z"),
             warm);
    out.Line(
        Path("M", x - wings + 0.5f, y - 2.8f, "Q", x - wings - 0.9f, y - 0.4f, x - wings + 0.9f, y),
        crease, 1);
    out.Line(
        Path("M", x - wings + 1.6f, y, "Q", x - wings * 0.4f, y - 0.9f, x - 0.8f, y + 0.5f, "M",
             x + wings * 0.25f, y + 0.5f, "Q", x + wings / 2, y - 0.6f, x + wings * 0.8f, y),
        deep, 1.1f);
}

void FacePainter::PaintGlasses() {
    if (!who.glasses) return;
    const auto& [lens, width, rimColour] = *who.glasses;
    const bool dark = who.Has(kSunglasses);
    for (const Eye& eye : eyes) {
        out.Place("matrix(" + Number(eye.side) + " 0 0 1 " + Path(eye.x, eyeY + 0.5f) + ")");
        out.Lens(lens, dark ? Hex(0x1B2227) : kWhite, dark ? 0.9f : 0.1f, rimColour, width);
        out.End();
    }
    const float ear = At(head.cheek, 0).x, left = eyes[0].x, right = eyes[1].x;
    out.Line(Path("M", left + 6, eyeY - 0.5f, "Q", faceX, eyeY - 2.5f, right - 6, eyeY - 0.5f, "M",
                  left - 6, eyeY - 1.5f, "L", 100 - ear, eyeY - 2, "M", right + 6, eyeY - 1.5f, "L",
                  ear, eyeY - 2),
             rimColour, width);
}

// ---- What life left on it ----

void FacePainter::PaintYears() {
    const float years = head.child ? 0
                                   : std::clamp(static_cast<float>(who.age - 28) / 30, 0.0f, 1.0f) *
                                         (who.Has(kWoman) ? 0.65f : 1);
    const Mouth& mouth = *who.mouth;
    std::string cheeks, lines;
    for (const auto& [side, x, upper, lower] : eyes) {
        cheeks += Path("M", noseX + side * (who.nose->wings + 1.2f), noseY - 1.5f, "Q",
                       mouthX + side * (mouth.half + 1.5f), mouthY - 5,
                       mouthX + side * (mouth.half + 2), mouthY - 0.5f - mouth.corners);
        lines += Path("M", x - 3.4f, eyeY + 4, "Q", x, eyeY + 5.8f, x + 3.4f, eyeY + 3.8f);
        if (who.age > 40)
            lines += Path("M", x + side * 6.2f, eyeY - 1.2f, "l", side * 2.2f, -1, "M",
                          x + side * 6.3f, eyeY + 0.8f, "l", side * 2.2f, 0.7f);
    }
    if (who.age > 36)
        lines += Path("M", faceX - 8, 28.5f, "Q", faceX, 27.4f, faceX + 8, 28.5f, "M", faceX - 6,
                      31.2f, "Q", faceX, 30.2f, faceX + 6, 31.2f);
    const bool laughs = mouth.teeth > 0 && mouth.corners > 0;
    if (years > 0 || laughs) out.Line(cheeks, crease, 0.9f, std::max(years, 0.4f));
    if (years > 0) out.Line(lines, crease, 0.9f, years * 0.8f);
}

void FacePainter::PaintMarks() {
    if (who.Has(kFreckles)) {
        std::string freckles;
        for (const Point& place : {Point{-12, 47},
                                   {-9, 49},
                                   {-6.5f, 46.8f},
                                   {-10.5f, 45.6f},
                                   {6.5f, 46.8f},
                                   {9, 49},
                                   {11.5f, 46.4f},
                                   {-3, 44.5f},
                                   {2.5f, 47},
                                   {-7.5f, 51}})
            freckles += Path("M", faceX + place.x, place.y, "h.9v.9h-.9z");
        out.Fill(freckles, crease, 0.75f);
    }
    if (who.Has(kMole))
        out.Fill(Path("M", mouthX - 9.5f, mouthY - 3, "a.7.7 0 1 0 1.4 0a.7.7 0 1 0-1.4 0"), deep);
    if (who.Has(kScar))
        out.Line(
            Path("M", faceX + 6, 30.5f, "L", faceX + 10.5f, 37, "M", faceX + 11, 44.5f, "l1.2 2"),
            Mix(lit, kWhite, 0.2f), 1.1f);
    if (who.Has(kSlit)) out.Line(Path("M", eyes[0].x - 3.8f, browY - 2.5f, "l1.5 4.5"), skin, 1.1f);
    if (who.Has(kStrip))
        out.Fill(Path("M", noseX - 5.5f, 46.5f, "Q", noseX, 43.5f, noseX + 5.5f, 46.5f, "L",
                      noseX + 5, 49.5f, "Q", noseX, 46.5f, noseX - 5, 49.5f, "Z"),
                 Hex(0xF4EFE3));
    if (who.Has(kRing))
        out.Fill(
            Path("M", At(-head.cheek, 44).x - 2.5f, 50, "a1.1 1.1 0 1 0 2.2 0a1.1 1.1 0 1 0-2.2 0"),
            Hex(0xFFD84D));
}

// ---- Beard and mouth ----

std::string FacePainter::BeardShape() const {
    if (who.beard->sides) return JawBeard();
    return who.beard->lip > 1 ? Moustache() : ChinBeard();
}

// Outside it follows the jaw; inside it runs from the ear to the moustache, or along the jaw.
std::string FacePainter::JawBeard() const {
    const float low = who.beard->low, burn = head.cheek - 3;
    std::vector<Point> half = Half(who.beard->grows);
    half.erase(half.begin(), half.begin() + 4);
    std::vector<Point> line = Whole(half);
    const float right = line.front().x, left = line.back().x;
    const float innerRight = At(burn, 44).x, innerLeft = At(-burn, 44).x;
    line.insert(line.begin(), 2, {right, 39});
    const auto cheek = [&](float side) {
        return Point{((side < 0 ? innerLeft : innerRight) + mouthX + side * 9) / 2 + side * low,
                     42 + (mouthY - 46) / 2 + low + 1};
    };
    const auto add = [&line](std::initializer_list<Point> points) {
        line.insert(line.end(), points);
    };
    add({{left, 39}, {left, 39}, {innerLeft, 40}, {innerLeft, 40}});
    if (who.beard->lip > 0)
        add({cheek(-1),
             {mouthX - 9, mouthY - 4.5f},
             {mouthX - 5.5f, mouthY - 4},
             {mouthX, mouthY - 4.6f},
             {mouthX + 5.5f, mouthY - 4},
             {mouthX + 9, mouthY - 4.5f},
             cheek(1)});
    else
        add({At(2.8f - head.jaw, 56), At(-head.chin, head.bottom - 5), At(0, head.bottom - 3.6f),
             At(head.chin, head.bottom - 5), At(head.jaw - 2.8f, 56)});
    add({{innerRight, 40}, {innerRight, 40}});
    return Loop(line);
}

std::string FacePainter::Moustache() const {
    const float lip = who.beard->lip, x = mouthX, top = mouthY - 2 - lip;
    const float under = mouthY - 1.6f + lip / 2, high = mouthY - 3.4f - lip;
    const float end = 8 + lip, low = mouthY + lip * 0.6f - who.mouth->corners * 0.7f;
    return Path("M", x, top, "Q", x + 6, high, x + end, low, "Q", x + 4, under, x, mouthY - 1, "Q",
                x - 4, under, x - end, low, "Q", x - 6, high, x, top, "Z");
}

std::string FacePainter::ChinBeard() const {
    const float grows = who.beard->grows, x = mouthX, y = mouthY;
    const float half = std::min(7.0f, head.chin) - 1 + who.beard->lip;
    std::vector<Point> line;
    if (who.beard->lip > 0)
        line = {{x - 5.5f, y - 4},
                {x, y - 4.6f},
                {x + 5.5f, y - 4},
                {x + 8.5f, y - 0.5f},
                {x + 8.5f, y + 3}};
    else
        line = {{x - 3, y + 4.5f}, {x + 3, y + 4.5f}};
    for (const Point& point : {At(half, head.bottom - 2 + grows), At(0, head.bottom + grows),
                               At(-half, head.bottom - 2 + grows)})
        line.push_back(point);
    if (who.beard->lip > 0) {
        line.push_back({x - 8.5f, y + 3});
        line.push_back({x - 8.5f, y - 0.5f});
    }
    return Loop(line);
}

void FacePainter::PaintBeard() {
    if (who.beard->strength == 1)
        out.Lump('b', BeardShape(), ownHair, Dim(ownHair, 0.22f), {-1.8f, -1});
}

// A baby's dummy.
void FacePainter::PaintDummy() {
    const float x = mouthX, y = mouthY;
    out.Fill(Path("M", x - 7, y, "Q", x - 7, y - 4, x, y - 3, "Q", x + 7, y - 4, x + 7, y, "Q",
                  x + 6, y + 5, x, y + 4, "Q", x - 6, y + 5, x - 7, y, "Z"),
             Hex(0xF4EFE3));
    out.Line(Path("M", x - 3, y + 1, "a3 3 0 1 0 6 0a3 3 0 1 0-6 0"), clothes.shirt, 1.5f);
}

void FacePainter::PaintMouth() {
    if (head.sunk > 0) return PaintDummy();
    const auto& [half, upper, lower, corners, crooked, teeth] = *who.mouth;
    const float x = mouthX, y = mouthY, left = x - half, right = x + half;
    const float leftY = y - corners * 0.7f, rightY = leftY - crooked, middle = y + corners * 0.8f;
    const bool woman = who.Has(kWoman);
    const Rgba red = Mix(skin, woman ? Hex(0xB0263C) : Hex(0x8A2C36),
                         woman                      ? 0.55f
                         : Pieces::IsDark(who.skin) ? 0.3f
                                                    : 0.36f);
    std::string slit = Path("M", left, leftY, "Q", x, middle + 0.6f, right, rightY);
    if (teeth > 0) {
        slit += Path("Q", x, middle + teeth * 1.7f + 1, left, leftY, "Z");
        out.Fill(slit, half < 5 ? deep : Hex(0xFBF6EE));
    }
    const float bow = y - upper * 1.1f, under = middle + teeth + lower * 1.4f;
    out.Fill(Path("M", left, leftY, "Q", x - half / 2, bow, x - 1.2f, y - upper, "Q", x,
                  y - upper + 0.9f, x + 1.2f, y - upper, "Q", x + half / 2, bow, right, rightY, "Q",
                  x, middle + 0.6f, left, leftY, "Z"),
             red);
    out.Fill(Path("M", left + 1, leftY + 0.4f, "Q", x, middle + teeth * 1.6f + 0.6f, right - 1,
                  rightY + 0.4f, "Q", x + half / 2, under, x, middle + teeth * 0.8f + lower, "Q",
                  x - half / 2, under, left + 1, leftY + 0.4f, "Z"),
             Mix(red, skin, 0.4f));
    out.Line(slit, deep, teeth > 0 ? 0.7f : 1);
    if (who.beard->strength == 1 && who.beard->grows > 0) return;  // it covers the chin
    const float chin = middle + teeth + lower * 1.2f + 1.3f;
    out.Line(Path("M", x - 2.6f, chin, "Q", x, chin + 0.9f, x + 2.6f, chin), shade, 1.1f);
}
