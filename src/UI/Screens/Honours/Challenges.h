// How pages show challenges: the list in the menu, the hub, the hall of fame. Medals count from 1
// to 3, 3 is gold.
#pragma once

#include <functional>
#include <string>
#include <string_view>

class Element;
struct Career;
struct ChallengeDef;

namespace Challenges {

// ---- Texts ----
std::string_view MedalName(int medal);
std::string DeadlineOf(const ChallengeDef& challenge);  // "до 28 лет"
std::string ConditionOf(const ChallengeDef& challenge, int medal);
std::string GoalOf(const Career& career, const ChallengeDef& challenge);
std::string TimeLeft(const Career& career, const ChallengeDef& challenge);
std::string StateOf(const Career& career, const ChallengeDef& challenge);
// Of a finished career: "Испытание «Бомбардир» — золото". Empty without a challenge.
std::string HallLine(std::string_view challengeId, int medal);

// ---- Pictures ----
Element& AddEmblem(Element& parent, const ChallengeDef& challenge);  // as on the back of a shirt
Element& AddMedal(Element& parent, int medal);                       // with its name

// ---- Of the open career ----
void AddProgress(Element& parent, const Career& career);  // how its challenge stands
void AddWay(Element& parent, const Career& career);       // how far he is, where that is counted
// On the hub, with the way to its page; nothing without a challenge.
void AddToHub(Element& body, const Career& career, std::function<void(const ChallengeDef&)> open);

}  // namespace Challenges
