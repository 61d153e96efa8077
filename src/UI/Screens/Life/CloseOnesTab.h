// The people close to him: his family, how near they are, what he can do for them, and the stories
// that he lives through with them.
#pragma once

#include <optional>

struct LifeDesk;
struct LifeStoryDef;
class Element;
enum class RelationsLine;

class CloseOnesTab {
public:
    void Fill(Element& body, const LifeDesk& desk);
    void Close() { answer.reset(); }

private:
    void AddStory(Element& body, const LifeDesk& desk);
    void AddAnswers(Element& tale, const LifeDesk& desk, const LifeStoryDef& story, int step);

    struct Answer {
        int story, step, choice;
    };
    std::optional<Answer> answer;  // marked, not yet given
};
