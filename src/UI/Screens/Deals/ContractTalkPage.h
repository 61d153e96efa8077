// The talks on an offer. He asks on three steps, sends all of it at once from the last one, and
// signs the terms that are agreed there. He may leave at any time and continue later.
#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "UI/Screens/Page.h"

struct ContractOffer;
struct TalkTerm;
enum class TalkItem;

class ContractTalkPage : public Page {
public:
    // On an offer that waits for his answer.
    static void Open(CareerScreen& screen, int offer);
    explicit ContractTalkPage(std::string clubId) : clubId(std::move(clubId)) {}

    std::string_view Name() const override { return "contract-talk"; }
    void Fill(Element& page) override;

private:
    ContractOffer* Offer() const;  // none once the club has withdrawn it
    int Place() const;             // among those that wait

    // ---- The frame ----
    void AddHead(Element& page, const ContractOffer& offer);
    void AddSteps(Element& page, const ContractOffer& offer);
    void AddTerms(Element& body, const ContractOffer& offer);
    void AddWayOn(Element& page, const ContractOffer& offer);
    void Show(int step);

    // ---- The last step ----
    void AddAnswers(Element& body, const ContractOffer& offer);
    void AddEnd(Element& page, const ContractOffer& offer);
    void Send();
    void Sign();
    void OpenPaper();

    // ---- A term (ContractTerms.cpp) ----
    void AddTerm(Element& body, const ContractOffer& offer, const TalkTerm& term);
    void AddSettled(Element& body, const ContractOffer& offer, const TalkTerm& term);
    void AddWords(Element& copy, const ContractOffer& offer, const TalkTerm& term);
    void AddControl(Element& ask, const ContractOffer& offer, const TalkTerm& term);
    void AddChoices(Element& ask, const ContractOffer& offer, const TalkTerm& term);
    void AddRelease(Element& ask, const ContractOffer& offer, const TalkTerm& term);
    void AddAmount(Element& ask, const ContractOffer& offer, const TalkTerm& term);
    void AddClauseWays(Element& row, const ContractOffer& offer, const TalkTerm& term);
    void AddAnswer(Element& body, const ContractOffer& offer, const TalkTerm& term);
    void AddAnswerLine(Element& copy, const ContractOffer& offer, const TalkTerm& term);
    void AddTake(Element& parent, const ContractOffer& offer, const TalkTerm& term);
    void Ask(TalkItem item, int64_t value);
    void Typed(TalkItem item, const std::string& text);

    const std::string clubId;
    std::optional<TalkItem> reopened;  // the club agrees, but he wants to change it
    std::optional<TalkItem> mistyped;
    std::string complaint;  // about what he typed there
};
