// Somebody's face: one of the cast, as he looks today. It fills its host, and from 120 px on it
// shows more of the shoulders. Who gets which face, `Portraits` knows.
#pragma once

#include <optional>
#include <string>

#include "Data/ClubIdentity.h"
#include "Platform/Toolkit/Element.h"

enum class FaceMood { Own, Glad, Cross, Sad, Proud, Awed };

struct FaceLook {
    std::optional<ClubIdentity> shirt;  // players wear their club's
    int age = 0;                        // 0 for the age that he has in the cast
    FaceMood mood = FaceMood::Own;
    int kin = 0;  // the portrait id of the player whose relative he is: they look alike
};

class Face : public Element {
public:
    explicit Face(std::string_view person, const FaceLook& look = {});

    bool Paints() const override { return true; }
    Still StillPicture() const override;
    std::string WriteStill(Size size) override;

private:
    const std::string person;  // his name in the cast: "p17"
    const FaceLook look;
};
