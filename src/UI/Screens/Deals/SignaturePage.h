// A contract is signed by hand: the club's press wall, the hero's new shirt, and the paper.
#pragma once

#include <functional>
#include <string>

#include "Records/Hero.h"
#include "UI/Screens/Page.h"

class SignaturePad;

class SignaturePage : public Page {
public:
    struct Contract {
        std::string title, terms, clubId;
        std::function<void(SignatureDrawing)> signedBy;  // once, after the page has gone
    };
    explicit SignaturePage(Contract contract) : contract(std::move(contract)) {}

    std::string_view Name() const override { return "sign"; }
    void Fill(Element& page) override;
    bool StepBack() override;

private:
    void AddWall(Element& page);
    void AddPaper(Element& page);
    void Finish(const SignatureDrawing& drawing);

    Contract contract;
    SignaturePad* signature = nullptr;
};
