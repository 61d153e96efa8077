#include "UI/Art/MementoArt.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "UI/Art/Shapes.h"

namespace {

struct Square {
    const Shapes& shapes;
    Rgba ink, paper;
};

void Shirt(const Square& square) {
    square.shapes.Fill(square.ink, {{0.3f, 0.16f},
                                    {0.42f, 0.12f},
                                    {0.5f, 0.22f},
                                    {0.58f, 0.12f},
                                    {0.7f, 0.16f},
                                    {0.88f, 0.34f},
                                    {0.74f, 0.47f},
                                    {0.67f, 0.4f},
                                    {0.67f, 0.86f},
                                    {0.33f, 0.86f},
                                    {0.33f, 0.4f},
                                    {0.26f, 0.47f},
                                    {0.12f, 0.34f}});
    square.shapes.Box(square.paper, 0.46f, 0.36f, 0.08f, 0.31f);
}

void Ball(const Square& square) {
    square.shapes.Polygon(square.paper, {0.5f, 0.5f}, 0.37f, 40);
    square.shapes.Polygon(square.ink, {0.5f, 0.5f}, 0.14f, 5);
    for (int degrees = -90; degrees < 270; degrees += 72) {
        const float angle = static_cast<float>(degrees) * std::numbers::pi_v<float> / 180;
        square.shapes.Polygon(
            square.ink, {0.5f + 0.3f * std::cos(angle), 0.5f + 0.3f * std::sin(angle)}, 0.065f, 5);
    }
}

void Medal(const Square& square, int emblemCorners) {
    square.shapes.Fill(square.paper, {{0.23f, 0.1f}, {0.4f, 0.1f}, {0.58f, 0.48f}, {0.44f, 0.56f}});
    square.shapes.Fill(square.paper, {{0.6f, 0.1f}, {0.77f, 0.1f}, {0.56f, 0.56f}, {0.42f, 0.48f}});
    square.shapes.Polygon(square.ink, {0.5f, 0.65f}, 0.25f, 40);
    square.shapes.Polygon(square.paper, {0.5f, 0.65f}, 0.09f, emblemCorners);
}

void Armband(const Square& square) {
    square.shapes.Box(square.ink, 0.18f, 0.25f, 0.64f, 0.5f);
    square.shapes.Fill(square.paper, {{0.63f, 0.36f},
                                      {0.37f, 0.36f},
                                      {0.37f, 0.64f},
                                      {0.63f, 0.64f},
                                      {0.63f, 0.57f},
                                      {0.45f, 0.57f},
                                      {0.45f, 0.43f},
                                      {0.63f, 0.43f}});
}

void Certificate(const Square& square) {
    square.shapes.Box(square.paper, 0.22f, 0.1f, 0.56f, 0.78f);
    for (float y : {0.27f, 0.39f, 0.51f})
        square.shapes.Box(square.ink, 0.32f, y, 0.36f, 0.03f);
    square.shapes.Polygon(square.ink, {0.57f, 0.72f}, 0.09f, 8);
}

}  // namespace

MementoArt::MementoArt(Memento memento)
    : Element(ElementKind::Plain, "lv-memento-art"), kind(memento) {
    IgnorePointer();
}

void MementoArt::Paint(Painter& painter, Size size) {
    const float side = std::min(size.width, size.height);
    const Shapes shapes(painter, {side, side}, {(size.width - side) / 2, 0});
    const Square square{shapes, CustomColour("--trophy-ink", {0, 0, 0, 0}),
                        CustomColour("--memento-paper", {0, 0, 0, 0})};
    switch (kind) {
        case Memento::NationalDebut:
        case Memento::HundredMatches:
            return Shirt(square);
        case Memento::HatTrick:
            return Ball(square);
        case Memento::FirstTitle:
            return Medal(square, 5);
        case Memento::FirstNationalCup:
            return Medal(square, 4);
        case Memento::FirstContinental:
            return Medal(square, 6);
        case Memento::Captaincy:
            return Armband(square);
        default:
            return Certificate(square);
    }
}
