// Talking to his own club, once a season: he may ask for a transfer, a loan or a new contract, and
// sees what speaks for and against it.
#pragma once

#include "Deals/ClubTalkService.h"
#include "UI/Screens/Page.h"

class TalkPage : public Page {
public:
    using Request = ClubTalkService::Request;
    using Way = ClubTalkService::Tone;  // of asking
    explicit TalkPage(Request request = Request::Contract) : request(request) {}

    std::string_view Name() const override { return "talk"; }
    void Fill(Element& page) override;

private:
    void AddContract(Element& body);
    void AddRequests(Element& body);
    void AddArguments(Element& body);
    void AddWays(Element& body);
    void Ask(Way way);

    Request request;
};
