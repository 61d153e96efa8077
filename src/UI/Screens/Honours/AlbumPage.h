// The album of achievements across all careers: what is won shines, what is not is an empty place
// that tells how far it is.
#pragma once

#include "UI/Screens/Page.h"

struct AchievementContext;
struct AchievementDef;
struct GlobalAchievementBook;

class AlbumPage : public Page {
public:
    enum Opened { AsLeft, Won };  // where he has left it, or on all that is won
    explicit AlbumPage(Opened opened = AsLeft);

    std::string_view Name() const override { return "album"; }
    void Fill(Element& page) override;

private:
    void AddFilters(Element& body, const GlobalAchievementBook& book);
    void AddCards(Element& body, const GlobalAchievementBook& book);
    bool IsShown(const AchievementDef& achievement) const;  // in the chosen part of the album

    bool complete = false;
    bool turned = true;  // to another part: its first cards come in
};
