// A brand wants the hero, or wants to keep him: what it pays, what it asks, and his answer.
#pragma once

#include "UI/Kit/BackKey.h"
#include "UI/Screens/Page.h"

struct SponsorContract;
struct SponsorDef;

class BrandOfferPage : public Page {
public:
    std::string_view Name() const override { return "brand-offer"; }
    void Fill(Element& page) override;
    bool StepBack() override { return BackKey::Refuse(); }

private:
    void AddScene(Element& body, const SponsorDef& brand, bool renewal);

    // ---- A new deal ----
    void AddOffer(Element& copy, const SponsorDef& brand);
    void AddRisks(Element& copy, const SponsorDef& brand);
    void AddAnswers(Element& copy, const SponsorDef& brand);

    // ---- An old one that could go on ----
    void AddRenewal(Element& copy, const SponsorDef& brand, const SponsorContract& deal);
    void AddRenewalAnswers(Element& copy, const SponsorDef& brand, const SponsorContract& deal,
                           int64_t more);
};
