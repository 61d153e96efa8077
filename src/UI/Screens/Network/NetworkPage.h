// The network "Videduvor": what the world writes this week, whom he follows, his own page, and who
// has written to him.
#pragma once

#include "Press/SocialProfile.h"
#include "UI/Screens/Network/Composer.h"
#include "UI/Screens/Network/PostCard.h"
#include "UI/Screens/Page.h"

class NetworkPage : public Page {
public:
    enum Tab { Feed, Following, Profile, Messages };
    explicit NetworkPage(Tab first = Feed, bool writes = false) : tab(first), composer(writes) {}

    std::string_view Name() const override { return "network"; }
    void Fill(Element& page) override;

    void Show(Tab to);

private:
    void AddTabs(Element& page);
    void AddTools(Element& body);
    void AddComposer(Element& body);
    void AddFeed(Element& body, const PostDesk& desk);
    void AddFollowing(Element& body, const PostDesk& desk);
    void AddProfile(Element& body, const PostDesk& desk);

    Tab tab;
    SocialHighlight highlight = SocialHighlight::All;
    bool allTrends = false;
    Composer composer;
    bool sent = false;  // his post, just now
    int answered = -1;  // the message that he has just answered
    PostShelf shelf;
};
