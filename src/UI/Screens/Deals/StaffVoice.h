// A line that one of the hero's people says beside what it is about.
#pragma once

class Element;
struct Career;
struct NextMatch;
enum class VoiceCue;

namespace StaffVoice {

// Nothing in a week in which nobody speaks. The same week always hears the same line.
void Add(Element& parent, Career& career, VoiceCue cue, const NextMatch* next = nullptr);

}  // namespace StaffVoice
