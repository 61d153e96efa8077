#include "UI/Screens/World/Follow.h"

#include "Core/L.h"
#include "Flow/Career.h"
#include "Flow/News/Social.h"
#include "Platform/Toolkit/Toolkit.h"
#include "Press/SocialLabels.h"
#include "Press/SocialService.h"
#include "UI/Kit/Parts.h"

using namespace Parts;

static void FillFollow(Element& follow, Career& career, const std::string& key, const Tap& changed,
                       bool refused) {
    const bool follows = SocialService::IsSubscribed(career.hero.social, key);
    const auto tap = [&follow, &career, key, changed, follows] {
        if (follows) GameFlow::Unsubscribe(career, key);
        const bool refused = !follows && !GameFlow::Subscribe(career, key);
        if (changed && !refused) return changed();
        Toolkit::Renew(follow, [&] { FillFollow(follow, career, key, changed, refused); });
    };
    if (follows) Label(follow, Type::Note, "✓ " + L::T(SocialLabels::Followed), Tone::Good);
    Button(follow, follows ? L::T(SocialLabels::Unfollow) : "+ " + L::T(SocialLabels::Follow), tap)
        .name = "videduvor-follow-" + key;
    if (refused) Label(follow, Type::Note, L::T(SocialLabels::TooMany), Tone::Warn);
}

void VideduvorFollow(Element& parent, Career& career, const std::string& key, const Tap& changed) {
    FillFollow(parent.New("follow"), career, key, changed, false);
}
