// The one thing that he wants and can't pay for yet, and how far it is.
#pragma once

#include <cstdint>
#include <optional>
#include <string>

struct Career;
struct LifeDesk;
class Element;

class SavingsGoal {
public:
    void Fill(Element& body, const LifeDesk& desk);

    struct Progress {
        std::string title;
        int64_t saved = 0, price = 0;
        bool chosen = false;  // by him

        std::string Name() const;
        float Share() const;
        std::string Percent() const;
    };
    static std::optional<Progress> Of(Career& career);

private:
    void AddChoice(Element& body, const LifeDesk& desk);

    bool open = false;
};
