// The hero's brands: a board at the touchline for each kind of them, and the deal behind it.
#pragma once

#include <string>
#include <utility>

#include "UI/Screens/Page.h"

struct SponsorContract;
struct SponsorDef;

std::pair<int, int> BrandsHeld(const Career& career);  // kinds with a deal, of all kinds
void AddBrands(Element& body, CareerScreen& screen);
// Those close to him mind a scandalous one, week after week; empty for others.
std::string RiskAtHome(const Career& career, const SponsorDef& brand);
// While one brand has the place, bigger ones that would have him don't write.
bool KeepsBiggerOut(Career& career, const SponsorDef& brand);
void WarnOfBigger(Element& parent, Career& career, const SponsorDef& brand);
// In its own colours. Fill it with what stands at its end.
Element& BrandBoard(Element& parent, const SponsorDef& brand);
// Along the touchline, where it is one of many.
void BrandBoards(Element& scene, const SponsorDef& brand);

// What a deal pays and asks, and what it costs to break it.
class BrandPage : public Page {
public:
    explicit BrandPage(std::string brandId) : brandId(std::move(brandId)) {}

    std::string_view Name() const override { return "brand"; }
    void Fill(Element& page) override;

private:
    void AddMoney(Element& body, const SponsorDef& brand, const SponsorContract& deal);
    void AddBreak(Element& page, const SponsorDef& brand);
    void Break();

    const std::string brandId;
};
