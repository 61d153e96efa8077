#include "UI/Screens/Creation/HeroForm.h"

#include <algorithm>

#include "Hero/FootService.h"
#include "Honours/ChallengeCatalog.h"
#include "Platform/Random.h"
#include "Platform/Text.h"
#include "UI/Kit/Portraits.h"
#include "UI/Screens/Creation/Presets.h"

HeroForm::HeroForm(const Content& content, const Beginning& beginning)
    : content(content), beginning(beginning), number(std::to_string(ShirtNumbers::Default(""))) {
    for (const OriginDef& one : content.origins)
        if (!one.hidden && Presets::Allow(beginning, one)) origins.push_back(&one);
    for (const CountryDef& one : content.world.countries)
        if (one.HasLeagues() && Presets::Allow(beginning, one, content.world))
            countries.push_back(&one);
    if (!origins.empty()) origin = origins.front();
    if (!countries.empty()) country = countries.front();
    if (const PositionDef* given = content.FindPosition(Presets::PositionOf(beginning)))
        ChoosePosition(*given);
    DrawName();
    // Whoever stays with this country never chooses one and is shown a face of it.
    if (country) DrawPortrait();
    if (!beginning.heir) return;
    drawn = {beginning.heir->firstName, beginning.heir->lastName};
    firstName = drawn.first;
    lastName = drawn.last;
    const int father = beginning.heir->father.portraitId;
    if (!beginning.heir->pupil && father > 0) portrait = father;
}

void HeroForm::DrawPortrait() {
    Random random;
    portrait = Portraits::RegionPortrait(country->id, random);
}

void HeroForm::DrawName() {
    drawn = GameFlow::RandomPlayerName(content, country);
    drawn.first = Text::First(drawn.first, static_cast<size_t>(FirstNameMost()));
    drawn.last = Text::First(drawn.last, static_cast<size_t>(LastNameMost()));
    firstName = drawn.first;
    lastName = drawn.last;
}

void HeroForm::ChooseNumber(std::string text) {
    number = std::move(text);
    numberChosen = true;
}
void HeroForm::ChoosePortrait(int id) {
    portrait = id;
    portraitChosen = true;
}

void HeroForm::ChoosePosition(const PositionDef& wanted) {
    position = &wanted;
    if (!numberChosen) number = std::to_string(ShirtNumbers::Default(wanted.id));
}

void HeroForm::ChooseCountry(const CountryDef& wanted) {
    if (country == &wanted) return;
    country = &wanted;
    if (!portraitChosen) DrawPortrait();
    if (NameIsDrawn()) DrawName();
}

void HeroForm::Write(HeroDraft& draft) const {
    draft.originId = origin ? origin->id : "";
    draft.firstName = firstName;
    draft.lastName = lastName;
    draft.number = number;
    draft.portrait = portrait;
    draft.positionId = position ? position->id : "";
    draft.foot = foot ? static_cast<int>(*foot) : -1;
    draft.countryId = country ? country->id : "";
    draft.nameChosen = !NameIsDrawn();
    draft.numberChosen = numberChosen;
    draft.portraitChosen = portraitChosen;
    draft.beginning = beginning;
}

void HeroForm::Read(const HeroDraft& draft) {
    const auto find = [](const auto& list, const std::string& id, auto otherwise) {
        const auto found =
            std::find_if(list.begin(), list.end(), [&](const auto* one) { return one->id == id; });
        return found == list.end() ? otherwise : *found;
    };
    origin = find(origins, draft.originId, origin);
    country = find(countries, draft.countryId, country);
    position = content.FindPosition(draft.positionId);
    firstName = draft.firstName;
    lastName = draft.lastName;
    number = draft.number;
    portrait = draft.portrait;
    foot =
        draft.foot < 0 ? std::nullopt : std::optional(draft.foot == 0 ? Foot::Right : Foot::Left);
    if (!draft.nameChosen) drawn = {firstName, lastName};
    numberChosen = draft.numberChosen;
    portraitChosen = draft.portraitChosen;
}

Foot HeroForm::HeroFoot() const {
    return foot.value_or(FootService::DefaultFoot(position ? position->id : ""));
}

std::string HeroForm::FullName() const {
    return Text::FullName(firstName, lastName);
}

GameFlow::NewHero HeroForm::Hero() const {
    return {firstName,
            lastName,
            Number().value_or(0),
            position,
            country,
            origin,
            HeroFoot(),
            ChallengeCatalog::Find(beginning.challengeId),
            beginning.heir ? &*beginning.heir : nullptr};
}
