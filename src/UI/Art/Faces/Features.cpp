// Heads, and what is on their front.
#include <stdexcept>

#include "UI/Art/Faces/Pieces.h"

namespace {

using Colours::Hex;
using Pieces::Named;

constexpr Rgba kSkins[] = {Hex(0xF8D9C6), Hex(0xF3C7A8), Hex(0xEBB48E), Hex(0xDFA274),
                           Hex(0xE9BB8A), Hex(0xD09565), Hex(0xBF7F52), Hex(0xAB6941),
                           Hex(0x935838), Hex(0x7B4830), Hex(0x65392B), Hex(0x522E28)};

const Named<Head> kHeads[] = {
    {"oval", {19.5f, 19.2f, 15, 6.5f, 67.5f, 11}},
    {"long", {18, 17.6f, 14, 6.5f, 71.5f, 10}},
    {"round", {20.8f, 21.8f, 18.8f, 8, 65, 12}},
    {"square", {19.6f, 20, 18.8f, 11, 68, 11}},
    {"heart", {20.8f, 19.6f, 12.4f, 4.4f, 67.5f, 11}},
    {"gem", {17.6f, 20.4f, 14, 5.2f, 69, 10}},
    {"broad", {20.6f, 22.2f, 20.4f, 11, 67, 12}},
    {"pear", {18, 20.4f, 20.6f, 10, 68, 12}},
    {"lamp", {18.4f, 18.4f, 17.4f, 10.5f, 73, 10}},
    {"slim", {17, 16.6f, 12.4f, 5.5f, 67.5f, 11}},
    {"child", {21, 21.4f, 16.5f, 5.5f, 63.5f, 13, true}},
    {"baby", {22.4f, 25, 19, 7.5f, 67, 15, true, 8}},
};

const Named<Eyes> kEyes[] = {
    {"calm", {4.5f, 2.9f, 1.7f, 0.4f, 1.2f}},
    {"wide", {4.8f, 3.4f, 2, 0.1f, 1.2f, 0.5f}},
    {"keen", {4.6f, 2.2f, 1.5f, 0.7f, 1.2f, -0.3f}},
    {"mono", {4.8f, 2.4f, 1.4f, 0.9f, 0, 0.2f}},
    {"almond", {5, 2.7f, 1.5f, 1.1f, 1.2f, 0.2f}},
    {"sleepy", {4.7f, 2.1f, 1.9f, -0.4f, 2.6f}},
    {"kind", {4.4f, 2.6f, 1.5f, -1, 1.2f, 0.3f}},
    {"small", {3.7f, 2.3f, 1.5f, 0.2f, 1.2f, -0.8f}},
    {"merry", {4.6f, 2.7f, 0.6f, 0.1f, 1.2f}},
};

const Named<Rgba> kIrises[] = {
    {"dark", Hex(0x2B1A14)},  {"brown", Hex(0x5A3420)}, {"hazel", Hex(0x80602C)},
    {"green", Hex(0x557A52)}, {"blue", Hex(0x3F78A8)},  {"grey", Hex(0x647C88)},
};

const Named<Brows> kBrows[] = {
    {"soft", {2.2f, 5.4f, 1.5f, 0, 0}},        {"thick", {3.4f, 5.8f, 1.3f, 0.3f, 0}},
    {"flat", {2.7f, 5.8f, 0.3f, -0.2f, 0.4f}}, {"arch", {2.1f, 5.6f, 2.6f, 0.2f, -0.6f}},
    {"sharp", {2.8f, 5.8f, 0.9f, 1.8f, 0.5f}}, {"fine", {1.3f, 5.4f, 1.7f, 0.2f, -0.5f}},
    {"bushy", {4, 6, 1.1f, -0.7f, 0.3f}},      {"short", {2.9f, 4.3f, 0.9f, 0.2f, 0}},
    {"worry", {2.3f, 5.4f, 1, -1.6f, -0.4f}},
};

const Named<Nose> kNoses[] = {
    {"fine", {3.5f, 1.3f, 0, 0}},           {"long", {3.8f, 1.5f, 2.2f, 0.3f}},
    {"broad", {5.8f, 2.1f, 0, 0}},          {"hawk", {4, 1.7f, 1.6f, 1.6f}},
    {"button", {3.9f, 1.5f, -1.5f, -0.7f}}, {"flat", {5.2f, 2.5f, -0.6f, -0.3f}},
    {"bulb", {5, 1.8f, 0.8f, 0.2f}},        {"bent", {4.5f, 1.9f, 0.8f, 0.9f}},
    {"soft", {4.4f, 1.6f, 0, 0}},
};

const Named<Mouth> kMouths[] = {
    {"calm", {6, 1.5f, 2, 0.2f, 0, 0}},       {"smile", {7, 1.3f, 1.9f, 1.5f, 0, 0}},
    {"grin", {7.6f, 1.2f, 1.6f, 2, 0, 2.8f}}, {"smirk", {6.2f, 1.4f, 1.9f, 0.3f, 1.7f, 0}},
    {"stern", {6, 1.2f, 1.7f, -0.8f, 0, 0}},  {"full", {6.4f, 2.2f, 2.9f, 0.3f, 0, 0}},
    {"warm", {7, 2, 2.6f, 1.4f, 0, 0}},       {"beam", {7.8f, 1.8f, 2.3f, 2.1f, 0, 3.2f}},
    {"thin", {6.4f, 0.7f, 1, 0.2f, 0, 0}},    {"pout", {5, 2, 2.6f, -0.3f, 0, 0}},
    {"laugh", {7.6f, 1.2f, 1.6f, 2, 0, 5}},   {"sad", {5.6f, 1.4f, 1.9f, -1.7f, 0, 0}},
    {"oh", {3, 2.4f, 1.6f, -1.6f, 0, 3.4f}},
};

const Named<Beard> kBeards[] = {
    {"none", {}},
    {"stubble", {0, 1.5f, 0.3f, 1, true}},
    {"short", {0.7f, 1.5f, 1, 1, true}},
    {"boxed", {1.5f, 2.6f, 1, 1, true}},
    {"full", {3.5f, -0.4f, 1, 1, true}},
    {"long", {9, -0.4f, 1, 1, true}},
    {"strap", {0.8f, 0, 1, 0, true}},
    {"goatee", {1.5f, 0, 1, 1}},
    {"chin", {2, 0, 1, 0}},
    {"pencil", {0, 0, 1, 1.2f}},
    {"tache", {0, 0, 1, 2}},
    {"walrus", {0, 0, 1, 3}},
};

const Named<Glasses> kGlasses[] = {
    {"round", {"M-5.9 0a5.9 5.9 0 1 0 11.8 0a5.9 5.9 0 1 0-11.8 0z", 1.1f, Hex(0xC9A25A)}},
    {"thick", {"M-6 0a6 5.6 0 1 0 12 0a6 5.6 0 1 0-12 0z", 2, Hex(0x14181B)}},
    {"square", {"M-6-4.4H6.6V2Q6.6 5 3.5 5H-3Q-6 5-6 2Z", 1.7f, Hex(0x14181B)}},
    {"wire", {"M-5.7-3.4H6V1.5Q6 4 3.5 4H-3.2Q-5.7 4-5.7 1.5Z", 0.9f, Hex(0xAAB6BD)}},
    {"brow",
     {"M-6-2.5Q-6-4.6-3.5-4.6H4.5Q7-4.6 7-2.5Q6.5 4.8 .5 4.8T-6-2.5ZM-6-3.8H7", 1.5f,
      Hex(0x5A3420)}},
    {"pilot", {"M-5.8-3.6H6.5Q7 5.8 .5 6T-5.8-3.6Z", 1.1f, Hex(0xC9A25A)}},
    {"red", {"M-6-4.4H6.6V2Q6.6 5 3.5 5H-3Q-6 5-6 2Z", 1.7f, Hex(0xC2463C)}},
    {"teal", {"M-6 0a6 5.6 0 1 0 12 0a6 5.6 0 1 0-12 0z", 1.9f, Hex(0x2A8C86)}},
};

}  // namespace

void Pieces::FailToFind(std::string_view name) {
    throw std::logic_error("no piece of a face is called \"" + std::string(name) + "\"");
}

const Head& Pieces::HeadCalled(std::string_view name) {
    return Find(kHeads, name);
}
const Eyes& Pieces::EyesCalled(std::string_view name) {
    return Find(kEyes, name);
}
const Rgba& Pieces::IrisCalled(std::string_view name) {
    return Find(kIrises, name);
}
const Brows& Pieces::BrowsCalled(std::string_view name) {
    return Find(kBrows, name);
}
const Nose& Pieces::NoseCalled(std::string_view name) {
    return Find(kNoses, name);
}
const Mouth& Pieces::MouthCalled(std::string_view name) {
    return Find(kMouths, name);
}
const Beard& Pieces::BeardCalled(std::string_view name) {
    return Find(kBeards, name);
}

const Glasses* Pieces::GlassesCalled(std::string_view name) {
    for (const Named<Glasses>& each : kGlasses)
        if (each.name == name) return &each.piece;
    return nullptr;
}

const Beard& Pieces::AStageOn(const Beard& beard) {
    constexpr std::pair<std::string_view, std::string_view> kStages[] = {
        {"none", "short"},    {"stubble", "boxed"}, {"short", "full"},
        {"boxed", "full"},    {"strap", "boxed"},   {"goatee", "boxed"},
        {"pencil", "goatee"}, {"chin", "goatee"},   {"tache", "boxed"}};
    for (const auto& [young, grown] : kStages)
        if (&BeardCalled(young) == &beard) return BeardCalled(grown);
    return beard;
}

Rgba Pieces::SkinOf(int shade) {
    return kSkins[shade];
}
