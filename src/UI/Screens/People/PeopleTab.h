// The people whom the hero pays: who works for him, and who would like to. One trade at a time.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "Flow/Deals/People.h"
#include "UI/Kit/Portraits.h"

class CareerScreen;
class Desk;
class Element;
class ScrollView;

class PeopleTab {
public:
    explicit PeopleTab(PeopleRole role = PeopleRole::Agent) : role(role) {}

    void Fill(ScrollView& body, const Desk& desk);
    std::string_view HelpTopic() const;

private:
    enum class Order { Available, Price, Specialty };

    using Faces = Portraits::UsedFaces;  // no two people on the page share one

    void AddHired(Element& body, CareerScreen& screen, Faces& faces) const;
    std::vector<Specialist> Sorted(const Career& career) const;
    void AddCandidates(Element& body, const Desk& desk, Faces& faces);
    void AddCandidate(Element& body, const Desk& desk, const Specialist& person,
                      Faces& faces) const;
    void AddNewcomers(Element& body, const Desk& desk) const;

    PeopleRole role;
    Order order = Order::Available;
    std::optional<std::string> hired;  // whom he saw here last; empty for nobody
};

std::string RoleName(PeopleRole role);  // "Агент"
// What he is at, in a sentence with a light.
void AddWorkStatus(Element& parent, Career& career, PeopleRole role);
// Whether the best brands write to those who work with him.
void AddTopBrands(Element& parent, const Specialist& marketer);
// What the hero would still lack for new brands.
void AddLackForBrands(Element& parent, const Career& career, const Specialist& marketer);
// What he adds to the XP; only of a trainer.
std::string TrainerGains(const Specialist& trainer, int heroAge);
