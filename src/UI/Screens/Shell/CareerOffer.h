// A career has come from another device: which version counts? Each is asked about in its turn, and
// only an answer closes the sheet.
#pragma once

#include <string>
#include <vector>

#include "Save/CloudSync.h"
#include "Save/SaveService.h"
#include "UI/Screens/Page.h"

struct SavedCareer;

class CareerOffer : public Page {
public:
    // Where they have come from: a file that he chose, or the folder that stands for the cloud.
    enum class From { File, Cloud };

    CareerOffer(std::vector<CloudOffer> offers, From from)
        : offers(std::move(offers)), from(from) {}
    // Looks into the cloud, and asks when there is something to ask. Only the menu can be asked.
    static void CheckCloud(CareerScreen& screen);
    // Asks about album and hall of a file of which he has taken no career.
    static void OfferAlbum(CareerScreen& screen);
    // Why it came to nothing; empty when all went well.
    static std::string ReasonOf(CloudResult result, From from);

    std::string_view Name() const override { return "career-offer"; }
    void Fill(Element& sheet) override;
    bool IsSheet() const override { return true; }
    bool StepBack() override;

private:
    void AddPictures(Element& sheet, const SavedCareer& here);
    void NameTheOlder(Element& sheet, const SaveService::SlotInfo& here);
    void AddAnswers(Element& sheet);
    void Answer(bool take);
    void Settle(CloudResult result);
    void GoOn();

    std::vector<CloudOffer> offers;  // the first one is asked about
    From from;
    bool waits = false;   // for the cloud, or the device's storage
    std::string failure;  // of the last answer
};
