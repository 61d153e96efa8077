// The moves of a transfer window: who went where, and for how much.
#pragma once

#include <optional>
#include <vector>

#include "UI/Screens/Page.h"
#include "World/WindowTransfersService.h"

class WindowTransfersPage : public Page {
public:
    std::string_view Name() const override { return "window-transfers"; }
    void Fill(Element& page) override;
    bool KeepsUp() const override { return true; }  // what it opens only tells

private:
    using Move = WindowTransfersService::Row;

    std::string ListName() const;
    void FindMoves();
    void AddChoices(Element& page);
    void AddSearch(Element& page);
    void Search(Element& page);
    void ShowMore(Element& list);
    void AddMove(Element& list, const Move& move);

    std::optional<bool> winter;  // until he chooses: the window that was open last
    WindowTransfersService::Scope scope = WindowTransfersService::Scope::League;
    WindowTransfersService::Sort sort = WindowTransfersService::Sort::Date;
    std::string search;

    struct Found {
        Move move;
        std::string names;  // that he may look for
    };
    std::vector<Found> moves;           // of the window
    std::vector<const Move*> matching;  // what he looks for
    size_t shown = 0;                   // of those
};
