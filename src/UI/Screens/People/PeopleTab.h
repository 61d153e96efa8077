// The people whom the hero pays: who works for him, and who would like to. One trade at a time.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "Flow/Deals/People.h"

class CareerScreen;
class Desk;
class Element;
class ScrollView;
class StaffFaces;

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
