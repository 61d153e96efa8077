// How the entries of the list of his life read, and where they lead.
#pragma once

#include <string>

struct Career;
struct LifeDeedState;
class CareerScreen;

std::string DeedTitle(const Career& career, const LifeDeedState& deed);
std::string DeedReason(const Career& career, const LifeDeedState& deed);    // why it stands there
std::string DeedPastNote(const Career& career, const LifeDeedState& deed);  // what became of it
void OpenDeed(CareerScreen& screen, const std::string& key);
