#include "Records/Hero.h"

#include "Platform/Text.h"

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

std::string PlayerState::FullName() const {
    return Text::FullName(firstName, lastName);
}
