// Puts a person of the cast together: a lamp shines on him from the front left, a cold one from
// behind.
#pragma once

#include <string>
#include <vector>

#include "UI/Art/ClubKit.h"
#include "UI/Art/Faces/Cast.h"
#include "UI/Art/Faces/Face.h"
#include "UI/Art/Faces/Markup.h"

std::string PaintFace(const Person& person, const FaceLook& look);  // as SVG

// Hair and cloth where the lamp does not reach.
inline Rgba Dim(const Rgba& colour, float share = 0.4f) {
    return Colours::Mix(colour, Colours::Hex(0x0A0508), share);
}

// A mood has a mouth of its own and moves the brows and lids.
struct Mood {
    const char* mouth;
    float outer, down, lids;
};
class FacePainter {
public:
    FacePainter(const Person& who, const FaceLook& look);
    std::string Paint();

private:
    struct Eye {
        float side, x;
        std::string upper, lower;  // its lids
    };

    void MixColours();
    void Dress();
    void GrowHead();
    void OpenEyes();
    Point At(float x, float y) const;  // on a head that is turned a little
    std::vector<Point> Half(float beard) const;
    std::vector<Point> Whole(std::vector<Point> half) const;
    std::string BeardShape() const;
    std::string JawBeard() const;
    std::string Moustache() const;
    std::string ChinBeard() const;
    std::string Discs(float radius, Point moved = {}) const;  // in both eyes

    // From the back to the front
    void PaintHairBehind();
    void PaintNeck();
    void PaintClothes();
    void PaintEars();
    void PaintHead();
    void PaintLight();
    void PaintEyes();
    void PaintBrows();
    void PaintNose();
    void PaintYears();
    void PaintMarks();
    void PaintBeard();
    void PaintMouth();
    void PaintDummy();
    void PaintHair();
    void PaintHat();
    void PaintGlasses();
    void Pose();
    void FitHair(const std::string& moved = {});

    const Person& who;
    const FaceLook& look;
    const Mood& mood;
    const float turn;
    Head head;
    Eyes lids;
    std::vector<Eye> eyes;
    Markup out;

    Rgba skin, shade, deep, crease, lit, rim, warm, hair, ownHair;
    ClubKit clothes;
    // The heights of eyes, brows, nose and mouth, and their middles: the nose turns furthest.
    float eyeY, browY, noseY, mouthY, faceX, noseX, mouthX;
};
