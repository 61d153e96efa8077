// The people whom the hero pays: who works for him, and who would like to. One trade at a time.
#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "Flow/Deals/People.h"
#include "UI/Kit/Portraits.h"

class CareerScreen;
class Element;

class PeopleTab {
public:
    explicit PeopleTab(PeopleRole role = PeopleRole::Agent) : role(role) {}

    // Fills a list; `refill` shows another trade or order.
    void Fill(Element& body, CareerScreen& screen, const std::function<void()>& refill);
    std::string_view HelpTopic() const;

private:
    enum class Order { Available, Price, Specialty };

    using Faces = Portraits::UsedFaces;  // no two people on the page share one

    void AddHired(Element& body, CareerScreen& screen, Faces& faces) const;
    std::vector<Specialist> Sorted(const Career& career) const;
    void AddCandidates(Element& body, CareerScreen& screen, Faces& faces,
                       const std::function<void()>& refill);
    void AddCandidate(Element& body, CareerScreen& screen, const Specialist& person, Faces& faces,
                      const std::function<void()>& refill) const;
    void AddNewcomers(Element& body, Career& career, const std::function<void()>& refill) const;

    PeopleRole role;
    Order order = Order::Available;
};

std::string RoleName(PeopleRole role);  // "Агент"
// What he is at, in a sentence with a light.
void AddWorkStatus(Element& parent, Career& career, PeopleRole role);
// Whether the best brands write to those who work with him.
void AddTopBrands(Element& parent, const Specialist& marketer);
// What he adds to the XP; only of a trainer.
std::string TrainerGains(const Specialist& trainer, int heroAge);
