// How pages show the people who work for the hero, or would like to.
#pragma once

#include <map>
#include <string>

#include "Flow/Deals/People.h"

class Element;

std::string RoleName(PeopleRole role);  // "Агент"
// What he is at, in a sentence with a light.
void AddWorkStatus(Element& parent, Career& career, PeopleRole role);
// Whether the best brands write to those who work with him.
void AddTopBrands(Element& parent, const Specialist& marketer);
// What the hero would still lack for new brands.
void AddLackForBrands(Element& parent, const Career& career, const Specialist& marketer);
// What he adds to the XP; only of a trainer.
std::string TrainerGains(const Specialist& trainer, int heroAge);

// No two of a trade share a face, and each keeps his own however they are sorted.
class StaffFaces {
public:
    StaffFaces(const Career& career, PeopleRole role);
    void Show(Element& host, const Specialist& person) const;

private:
    std::map<std::string, int> places;  // by id
};
