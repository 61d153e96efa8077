// Advice that people around the hero give him. Each says his line; a week hears one of them at
// most.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

struct CareerState;
class Random;

struct Voice {
    std::string speaker, line;
    int priority = 0;
    bool ofFamily = false;    // a reproach that he can answer on the page of his life
    std::string source = {};  // the text that the line was made of, when it isn't the line
};

// Where advice is heard: beside the week's choice, the next match, an injury and a brand of ill
// repute, or in the week's report.
enum class VoiceCue { WeekChoice, Billboard, Injured, Weekly, Scandal };

namespace VoiceService {

// How much a voice matters: from the warning of somebody who is about to leave to mere chatter.
constexpr int Ultimatum = 100, Low = 60, Warning = 50, Stage = 40, Ordinary = 10, Chatter = 5;

std::optional<Voice> Pick(const std::vector<Voice>& voices, Random& random);
// Important voices always speak, the others only after quiet weeks. Among those that matter as much
// as each other, the one speaks whose words he heard longest ago.
std::optional<Voice> WeeklyPick(std::vector<Voice> voices, CareerState& career, Random& random);
// In most weeks only what matters is said beside the week's choice and the next match.
bool CueQuiet(VoiceCue cue, const CareerState& career);
// Of the texts that somebody has for one matter, the one whose turn it is, and the one that the
// hero heard last, or the first; none of no texts.
const std::string* Next(const std::vector<std::string>& texts, const CareerState& career);
const std::string* Latest(const std::vector<std::string>& texts, const CareerState& career);
// Somebody says the one whose turn it is; {0} in it is whom he speaks about.
std::optional<Voice> InTurn(const std::vector<std::string>& texts, const CareerState& career,
                            int priority, std::string speaker, std::string_view about = {});
void Hear(CareerState& career, const std::string& text);
bool HasHeard(const CareerState& career, const std::string& text);
void Forget(CareerState& career, const std::string& text);
std::string Describe(const Voice& voice);

}  // namespace VoiceService
