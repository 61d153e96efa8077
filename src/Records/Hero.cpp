#include "Records/Hero.h"

#include <algorithm>

bool SignatureDrawing::HasInk() const {
    return std::any_of(strokes.begin(), strokes.end(),
                       [](const SignatureStroke& stroke) { return !stroke.points.empty(); });
}

PlayerState PlayerState::CreateRookie(std::string firstName, std::string lastName,
                                      std::string positionId, int shirtNumber) {
    PlayerState rookie;
    rookie.firstName = std::move(firstName);
    rookie.lastName = std::move(lastName);
    rookie.positionId = std::move(positionId);
    rookie.shirtNumber = shirtNumber;
    rookie.lifeNewsSeeded = true;
    rookie.attributes.fill(40);
    return rookie;
}
