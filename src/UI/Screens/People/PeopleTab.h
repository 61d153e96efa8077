// The people whom the hero pays: who works for him, and who would like to. One trade at a time.
#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "Flow/Deals/People.h"

class CareerScreen;
class Desk;
class Element;
class ScrollView;

// No two of a trade share a face, and each keeps his own however they are sorted.
class StaffFaces {
public:
    StaffFaces(const Career& career, PeopleRole role);
    void Show(Element& host, const Specialist& person) const;

private:
    std::map<std::string, int> places;  // by id
};

class PeopleTab {
public:
    explicit PeopleTab(PeopleRole role = PeopleRole::Agent) : role(role) {}

    void Fill(ScrollView& body, const Desk& desk);
    std::string_view HelpTopic() const;

private:
    enum class Order { Available, Price, Specialty };

    void AddHired(Element& body, CareerScreen& screen, const StaffFaces& faces) const;
    std::vector<Specialist> Sorted(const Career& career) const;
    void AddCandidates(Element& body, const Desk& desk, const StaffFaces& faces);
    void AddCandidate(Element& body, const Desk& desk, const Specialist& person,
                      const StaffFaces& faces) const;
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
