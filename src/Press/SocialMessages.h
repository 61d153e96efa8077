// Direct messages: offers, requests and thanks, each with two answers. Some cost money, and money
// that was lent may come back.
#pragma once

#include <cstdint>
#include <string>

#include "Records/Report.h"

struct Newsroom;
struct PlayerPostFacts;
struct SaveData;
struct SocialMessage;
struct SocialState;
enum class SocialMessageKind;

namespace SocialMessages {

constexpr int Accept = 0, Decline = 1;

// What arrives this week; a second call brings nothing. Tells how the loans have ended that fall
// due.
ReportLines Weekly(const Newsroom& room, const PlayerPostFacts* lastMatch, bool windowOpen);
int Unanswered(const SocialState& social);
// What his club and its players asked ends with his time there.
void OnLeaveClub(SocialState& social);
void OnLeaveAgent(SocialState& social);

// False when it can't be done: answered already, or something keeps him from it.
bool Answer(SaveData& data, size_t index, int answer);
// What keeps him from accepting: its price, or an injury. Empty when nothing does.
std::string WhyNot(const SocialMessage& message, const SaveData& data);

// ---- Money ----
bool Pays(SocialMessageKind kind);  // accepting costs him something
int64_t Cost(SocialMessageKind kind, int64_t weeklyWage);
int64_t PayCost(const SocialMessage& message, const SaveData& data);

// ---- Texts ----
// It says what no other of its kind has said for so long. Whoever sends one calls it.
void TakeTurn(const Newsroom& room, SocialMessage& message);
std::string Text(const SocialMessage& message, const Newsroom& room);
std::string KindLabel(SocialMessageKind kind);  // who writes
std::string AnswerLabel(const SocialMessage& message, int answer);
std::string Response(const SocialMessage& message);  // empty until he has answered

}  // namespace SocialMessages
