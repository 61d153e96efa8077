// What the player has entered on the way to a new hero. A change of one thing suggests others, as
// long as he has not chosen them himself.
#pragma once

#include <optional>
#include <string>

#include "Data/Content.h"
#include "Flow/Names.h"
#include "Flow/Start/NewCareer.h"
#include "Hero/CareerCreationRules.h"
#include "Hero/ShirtNumbers.h"
#include "Save/HeroDraft.h"

struct HeroForm {
    explicit HeroForm(const Content& content, const Beginning& beginning = {});

    const Content& content;
    const Beginning beginning;              // takes some choices from him (Presets.h)
    std::vector<const OriginDef*> origins;  // to choose from
    std::vector<const CountryDef*> countries;

    const OriginDef* origin = nullptr;
    std::string firstName, lastName, number;
    int portrait = 1;
    const PositionDef* position = nullptr;
    std::optional<Foot> foot;  // none: as the position has it
    const CountryDef* country = nullptr;

    void DrawName();
    void ChooseNumber(std::string text);
    void ChoosePortrait(int id);
    void ChoosePosition(const PositionDef& wanted);
    void ChooseCountry(const CountryDef& wanted);

    // As it is kept while the page may go, and back.
    void Write(HeroDraft& draft) const;
    void Read(const HeroDraft& draft);

    int FirstNameMost() const { return content.creation.firstNameMaxLength; }
    int LastNameMost() const { return content.creation.lastNameMaxLength; }
    CreationGap Gap() const { return CareerCreationRules::FirstGap(firstName, lastName, number); }
    std::optional<int> Number() const { return ShirtNumbers::Parse(number); }
    bool FirstNameIsDrawn() const { return firstName == drawn.first; }
    bool LastNameIsDrawn() const { return lastName == drawn.last; }
    bool NumberIsSuggested() const { return !numberChosen; }
    bool FaceFollowsCountry() const { return !portraitChosen && countries.size() > 1; }
    Foot HeroFoot() const;
    std::string FullName() const;
    int Age() const { return PlayerState().ageYears + (origin ? origin->ageOffset : 0); }
    bool IsComplete() const { return Gap() == CreationGap::None && position && country && origin; }
    GameFlow::NewHero Hero() const;  // of a complete form

private:
    void DrawPortrait();
    bool NameIsDrawn() const { return FirstNameIsDrawn() && LastNameIsDrawn(); }

    GameFlow::RandomName drawn;
    bool numberChosen = false, portraitChosen = false;
};
