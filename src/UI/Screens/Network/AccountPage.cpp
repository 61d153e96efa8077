#include "UI/Screens/Network/AccountPage.h"

#include "Core/L.h"
#include "Flow/News/Social.h"
#include "Press/SocialAccounts.h"
#include "Press/SocialLabels.h"
#include "UI/Art/ClubTheme.h"
#include "UI/Kit/ClubLook.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Network/Accounts.h"
#include "UI/Screens/Network/OutletsPage.h"
#include "UI/Screens/World/ClubDossierPage.h"
#include "UI/Screens/World/Follow.h"

using namespace Parts;

void AddDossierWay(Element& parent, CareerScreen& screen, const std::string& clubId) {
    if (clubId.empty()) return;
    Row(parent, L::T("Досье клуба"), [&screen, clubId] {
        screen.Open<ClubDossierPage>(clubId);
    }).name = "account-dossier";
}

static NewsList WrittenBy(const std::string& key, const NewsList& feed) {
    NewsList posts;
    for (const NewsItem& post : feed)
        if (post.author == key) posts.push_back(post);
    return posts;
}

// A club wears its own colours, a paper its own letters, a player his face.
static void AddIdentity(Element& body, const Career& career, const std::string& key,
                        const std::string& playsFor) {
    const WorldContext world = career.World();
    if (SocialAccounts::IsOutlet(key)) {
        AddMasthead(body, career, key);
        return;
    }
    const std::string clubId =
        SocialAccounts::IsClub(key) ? std::string(SocialAccounts::ClubOf(key)) : playsFor;
    Element& identity = body.New("account-head slab");
    const ClubIdentity look = ClubLook::ResolveClubIdentity(world, clubId);
    if (ClubLook::IsVisible(look))
        ClubTheme::Apply(identity, look);
    else
        identity.AddClass("account-head--plain");
    VideduvorAvatar(identity, career, key, clubId);
    Element& copy = identity.New("account-head__copy");
    AccountName(copy, career, key);
    const std::string place = SocialAccounts::IsClub(key) ? world.CountryName(clubId)
                              : clubId.empty()            ? ""
                                                          : world.ClubName(clubId);
    if (!place.empty()) Label(copy, Type::Note, place);
}

void AccountPage::Fill(Element& page) {
    Career& career = OpenCareer();
    const NewsList posts = WrittenBy(key, GameFlow::SocialFeed(career).forYou);
    PageHead(page, SocialLabels::App, {.back = [this] { Close(); }});
    Element& body = Body(page);
    const bool rival = key == SocialAccounts::Player(career.state.rival.name);
    AddIdentity(body, career, key,
                rival           ? career.state.clubId
                : posts.empty() ? ""
                                : posts.front().playerClubId);
    if (!SocialAccounts::IsPlayer(key))
        VideduvorFollow(Inset(body), career, key, [this] { Refill(); });
    AddDossierWay(body, Screen(), std::string(SocialAccounts::ClubOf(key)));
    SectionHead(body, L::T("Публикации за неделю"));
    AddPosts(body.New("long-list"), {Desk(*this), shelf}, posts, PostCard::Place::OwnPage);
    if (posts.empty()) Empty(body, L::T("Пока нет публикаций"), "");
}
