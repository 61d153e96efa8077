// The way to a new career, a step at a time: where he comes from, who he is, where he plays, for
// which country, and whose offer he signs.
#pragma once

#include "Data/ClubIdentity.h"
#include "Save/HeroDraft.h"
#include "UI/Screens/Creation/HeroForm.h"
#include "UI/Screens/Creation/Presets.h"
#include "UI/Screens/Page.h"

namespace StartOffersService {
struct Offer;
}

class CreationPage : public Page {
public:
    using Step = Presets::Step;
    using enum Presets::Step;
    explicit CreationPage(Step first = Origin) : step(first) {}
    explicit CreationPage(HeroDraft draft) : step(Origin), kept(std::move(draft)) {}

    std::string_view Name() const override { return "creation"; }
    void Fill(Element& page) override;
    bool StepBack() override;
    // He has signed: his career begins.
    void Begin(SignatureDrawing signature);
    void Keep();  // what he has entered, while the page may go

private:
    void AddHead(Element& page);
    // What a step is about, unless the beginning has decided it and says so instead.
    void Explain(Element& body, std::string_view text);
    void FillStep(Element& page);
    void FillOrigin(Element& page);
    void FillPlayer(Element& page);
    void FillPosition(Element& page);
    void FillCountry(Element& page);
    void FillClub(Element& page);
    void FillSummary(Element& page);

    // The ticket at the foot: what is chosen, and on to the next step.
    Element& AddNext(Element& ticket, std::string_view verb, bool enabled);
    Element& AddPicked(Element& page, std::string_view picked);
    void GoTo(Step to);
    void MakeWorld();
    // Where the page was gone, he goes on from where he was.
    void GoOn();
    void Next();

    // The list of countries alone, while he types.
    void FillCountries();
    void FillNothingFound();
    void FillSections();
    void AddScarves(const std::vector<const CountryDef*>& some);
    void AddCountry(Element& list, const CountryDef& country, bool scarf);
    void Choose(const CountryDef& country);
    void Search(std::string text);

    const StartOffersService::Offer* PickedOffer() const;  // or none
    void Sign();

    HeroForm& Form();
    ClubIdentity ShirtLook();

    Step step;
    float enters = 0;  // from which side the step comes
    std::unique_ptr<HeroForm> form;
    bool unfolded = false;  // a card, that he wants to read
    int offer = -1;         // that he has picked
    int seed = 0;           // of his world
    HeroDraft kept;
    TimerRef keeping;
    std::string query;  // for countries
    Element* countries = nullptr;
    bool countryChosen = false;  // by him
};

// "ВВЕДИ ИМЯ": the first thing that the form lacks.
std::string_view GapPrompt(CreationGap gap);
