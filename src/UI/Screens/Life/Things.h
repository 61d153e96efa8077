// Homes and cars: the one that he uses, those he could have, and those he owns beside it.
#pragma once

#include <string>
#include <vector>

#include "Data/LifeDefs.h"

struct Career;
struct LifeDesk;
class Element;

class Things {
public:
    void Fill(Element& body, const LifeDesk& desk);
    void Close() { open.clear(); }
    void TurnToNews(Career& career);

private:
    using Items = std::vector<const LifestyleItemDef*>;

    void AddCategories(Element& body, const LifeDesk& desk);
    void AddItem(Element& body, const LifeDesk& desk, const LifestyleItemDef& item);
    void AddPreview(Element& body, const LifeDesk& desk, const LifestyleItemDef& item);
    void Buy(const LifeDesk& desk, const LifestyleItemDef& item, int64_t price);
    void AddFold(Element& body, const LifeDesk& desk, std::string_view title, const Items& items,
                 bool& isOpen, std::string_view note = {});

    LifestyleCategory category = LifestyleCategory::Housing;
    std::string open;    // the one whose price he weighs
    bool isNew = false;  // what he uses: its picture pops once
    bool ownedOpen = false, lockedOpen = false;
};
