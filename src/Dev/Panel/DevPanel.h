// The developers' page over a career: it lives weeks, and changes the hero and what surrounds him.
// ?page=developer opens it; no player ever does.
#pragma once

#include <map>
#include <string>

#include "UI/Screens/Page.h"

class DevPanel : public Page {
public:
    std::string_view Name() const override { return "developer"; }
    void Fill(Element& page) override;

private:
    using Command = std::function<std::string(Career& career)>;
    using AmountCommand = std::function<std::string(Career& career, int amount)>;
    struct Range {
        int least, most, first;  // first: until he has chosen one
    };

    void Do(Element& parent, std::string_view name, Command command);
    void Do(Element& parent, const std::string& name, Range range, AmountCommand command);
    void Run(const Command& command);

    void FillTime(Element& body);
    void FillHero(Element& body);
    void FillCareer(Element& body);

    std::map<std::string, int> amounts;  // as they were last chosen
    std::string told;                    // what the last command said
};
