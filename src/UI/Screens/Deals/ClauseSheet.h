// What the club would pay for instead of a bonus, as much as that is worth.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "UI/Screens/Page.h"

struct BonusClause;
struct ContractOffer;
enum class BonusKind;
enum class TalkItem;

class ClauseSheet : public Page {
public:
    ClauseSheet(std::string clubId, TalkItem item) : clubId(std::move(clubId)), item(item) {}
    // Nothing for a bonus that can't be changed into others.
    static std::vector<BonusKind> KindsFor(const ContractOffer& offer, const BonusClause& clause,
                                           std::string_view positionId);

    std::string_view Name() const override { return "clause"; }
    void Fill(Element& sheet) override;
    bool IsSheet() const override { return true; }

private:
    const std::string clubId;
    const TalkItem item;
};
