#include "UI/Screens/Network/OwnProfile.h"

#include <algorithm>
#include <limits>

#include "Core/L.h"
#include "Core/Plural.h"
#include "Flow/Career.h"
#include "Flow/Hero.h"
#include "Platform/Text.h"
#include "Press/SocialAccounts.h"
#include "Press/SocialLabels.h"
#include "Press/SocialMetrics.h"
#include "Press/SocialProfile.h"
#include "UI/Art/FollowerStands.h"
#include "UI/Kit/ClubLook.h"
#include "UI/Kit/Parts.h"
#include "UI/Kit/Portraits.h"
#include "UI/Screens/Network/Accounts.h"

using namespace Parts;

namespace {

// "Левый вингер · Вестмар · #27 · 25 лет"
std::string Bio(const Career& career) {
    std::vector<std::string> parts;
    if (const PositionDef* position = GameFlow::PlayerPosition(career))
        parts.emplace_back(L::T(position->displayName));
    if (!career.state.clubId.empty()) parts.push_back(career.World().ClubName(career.state.clubId));
    if (career.hero.shirtNumber > 0) parts.push_back("#" + std::to_string(career.hero.shirtNumber));
    if (career.hero.ageYears > 0) parts.push_back(Plural::Age(career.hero.ageYears));
    return Text::Join(parts, " · ");
}

std::string_view GlyphOf(SocialHighlight highlight) {
    constexpr std::string_view kGlyphs[] = {"all", "trophy", "ball", "flag", "swap", "star"};
    return kGlyphs[static_cast<size_t>(highlight)];
}

void AddHighlights(Element& body, const SocialProfileData& profile, SocialHighlight chosen,
                   const std::function<void(SocialHighlight)>& choose) {
    if (profile.highlights.empty()) return;
    std::vector<SocialHighlight> shown = profile.highlights;
    if (chosen != SocialHighlight::All) shown.insert(shown.begin(), SocialHighlight::All);
    Element& row = body.New("highlights");
    for (const SocialHighlight one : shown) {
        const bool on = one == chosen;
        Element& button = row.NewButton(on ? "highlight highlight--on" : "highlight");
        button.name = "tl-highlight-" + std::to_string(static_cast<int>(one));
        Glyph(button.New("highlight__ring"), GlyphOf(one));
        Label(button, Type::Mini, SocialLabels::Highlight(one));
        button.SetChosen(on);
        button.OnClick([choose, one, on] { choose(on ? SocialHighlight::All : one); });
    }
}

std::string TotalLikes(const SocialProfileData& profile) {
    const int64_t most = std::numeric_limits<int>::max();
    return L::T(SocialLabels::TotalLikes) + " · " +
           SocialMetrics::Short(static_cast<int>(std::min(most, profile.totalLikes)));
}

void AddGrowth(Element& body, const Career& career, const SocialProfileData& profile) {
    if (profile.seasonFollowers.size() < 2) {
        if (profile.posts > 0) Label(Inset(body), Type::Note, TotalLikes(profile));
        return;
    }
    Element& growth = Band(body);
    SectionHead(growth, L::T(SocialLabels::Growth));
    growth.New<FollowerStands>(profile.seasonFollowers,
                               ClubLook::ResolveClubIdentity(career.World(), career.state.clubId));
    // Only today's are counted: for the others the height of a stand must do.
    Label(growth, Type::Mini, SocialMetrics::Short(profile.followers)).AddClass("growth__now");
    if (profile.posts > 0) Label(growth, Type::Note, TotalLikes(profile));
}

}  // namespace

void AddOwnProfile(Element& body, const Career& career, const SocialProfileData& profile,
                   SocialHighlight chosen, const std::function<void(SocialHighlight)>& choose) {
    Element& head = body.New("account-head slab");
    Portraits::RenderHero(FaceTile(head, FaceSize::Large, true), career.hero,
                          ClubLook::ResolveClubIdentity(career.World(), career.state.clubId));
    Element& copy = head.New("account-head__copy");
    AccountName(copy, career, std::string(SocialAccounts::Hero));
    Label(copy, Type::Note, SocialHandle(career.hero.social.handle));
    Label(copy, Type::Note, Bio(career));

    Element& figures = Figures(body);
    Figure(figures, SocialMetrics::Short(profile.posts), L::T(SocialLabels::Posts));
    Figure(figures, SocialMetrics::Short(profile.followers), L::T(SocialLabels::Followers));
    Figure(figures, SocialMetrics::Short(profile.following), L::T(SocialLabels::Following));
    AddHighlights(body, profile, chosen, choose);
    AddGrowth(body, career, profile);
}
