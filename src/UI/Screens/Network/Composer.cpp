#include "UI/Screens/Network/Composer.h"

#include "Core/L.h"
#include "Flow/Career.h"
#include "Flow/News/News.h"
#include "Flow/News/Social.h"
#include "Press/HeroPostService.h"
#include "Press/SocialAccounts.h"
#include "Press/SocialLabels.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/Network/Accounts.h"
#include "UI/Screens/Network/PostCard.h"

using namespace Parts;

void Composer::Fill(Element& body, const Desk& desk, const std::function<void()>& published) {
    const Career& career = desk.career;
    if (career.hero.social.pending.kind == HeroPostKind::None) return;
    Element& compose = body.New("compose");
    compose.name = "videduvor-compose";
    Element& entry = compose.NewButton("compose__entry");
    entry.name = "videduvor-compose-open";
    VideduvorAvatar(entry, career, std::string(SocialAccounts::Hero));
    Element& title = entry.New("compose__title");
    Label(title, Type::Name, L::T(SocialLabels::NewOccasion));
    AddFoldMark(title, open);
    Glyph(entry, "pen");
    entry.SetRole("button");
    entry.SetChosen(open);
    entry.OnClick([this, desk] {
        open = !open;
        desk.Refill();
    });
    if (!open) return;

    AddTones(compose, desk);
    Element& ticket = Card(compose);
    CardAside(ticket, L::T(SocialLabels::DontPublish), [this, desk] {
        *this = {};
        GameFlow::DismissHeroPost(desk.career);
        desk.Refill();
    }).name = "videduvor-dismiss";
    Move(ticket, L::T(SocialLabels::Publish),
         [this, desk, published] {
             GameFlow::PublishHeroPost(desk.career, tone);
             published();
         },
         {.enabled = tone != HeroPostTone::None})
        .name = "videduvor-publish";
}

void Composer::AddTones(Element& compose, const Desk& desk) {
    const Career& career = desk.career;
    for (const HeroPostTone one : HeroPostService::Tones(career.hero.social.pending.kind)) {
        const std::string name(NameOf(one));
        Element& option = compose.NewButton("tone tone--" + name);
        option.name = "videduvor-tone-" + name;
        if (one == tone) {
            option.AddClass("tone--on slab");
            AddShirtNumber(option, career);
        }
        Label(option, Type::Label, SocialLabels::Tone(one));
        Label(option, one == HeroPostTone::Bold ? Type::Verb : Type::Body,
              HeroPostService::Preview(GameFlow::NewsroomOf(career), one))
            .AddClass("tone__words");
        option.SetChosen(one == tone);
        option.OnClick([this, one, desk] {
            tone = one;
            desk.Refill();
        });
    }
}
