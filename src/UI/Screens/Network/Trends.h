// What everybody talks about this week, and the page of a topic.
#pragma once

#include <string>
#include <vector>

#include "Press/SocialTrends.h"
#include "UI/Screens/Network/PostCard.h"
#include "UI/Screens/Page.h"

std::string TrendTitle(const SocialTrend& topic);
std::string TrendMeta(const SocialTrend& topic);

// Three, until he wants to see all.
void AddTrends(Element& body, const Desk& desk, const std::vector<SocialTrend>& topics, bool& all);

class TopicPage : public Page {
public:
    TopicPage(SocialTrend topic, int rank) : topic(std::move(topic)), rank(rank) {}

    std::string_view Name() const override { return "topic"; }
    void Fill(Element& page) override;

private:
    const SocialTrend topic;
    const int rank;
    PostShelf shelf;
};
