// Opens pages of later folders. A page opens those of its own and of earlier folders by their
// class, `screen.Open<ContractPage>()`. For all others there is a function here, written beside the
// page that it opens.
#pragma once

#include <functional>
#include <string>

class CareerScreen;
enum class PeopleRole;
enum class StatScope;
struct Beginning;
struct LifePlace;
struct NamedPlayer;

// ---- Wherever a name stands: a club's dossier, a player's card ----
//
//     ClubSlab(slabs, world, clubId, SlabSize::Row, {.tap = ToClub(Screen(), clubId)});
//
// No tap where there is nothing to open: the hero's own club has a page of its own.
std::function<void()> ToClub(CareerScreen& screen, const std::string& clubId);
std::function<void()> ToPlayer(CareerScreen& screen, NamedPlayer player);
std::function<void()> ToPlayer(CareerScreen& screen, int playerId);  // while the world knows him

// ---- Over the page that he reads ----
void OpenAccount(CareerScreen& screen, const std::string& key);  // of the network
void OpenPerson(CareerScreen& screen, PeopleRole role);  // who works for him, or would like to
void OpenStatistics(CareerScreen& screen, StatScope scope);
void OpenPause(CareerScreen& screen);

// ---- To one of his five pages, from whatever lies over them ----
void OpenLife(CareerScreen& screen, const LifePlace& place);  // where it is dealt with
void OpenCandidates(CareerScreen& screen, PeopleRole role);
void OpenTraining(CareerScreen& screen);
void OpenClubTasks(CareerScreen& screen);

// ---- Into a career, and out of it ----
void OpenMenu(CareerScreen& screen);  // where no career is open: out of one leads LeaveCareer
// In the first free slot. Only when there is none is the player asked.
void StartCareer(CareerScreen& screen, Beginning beginning);
// To the menu, once the career is saved, and `then` on from there.
void LeaveCareer(std::function<void()> then = {});
// When it can't be saved: he hears it, and may leave all the same.
void LeaveUnsaved(std::function<void()> then);
