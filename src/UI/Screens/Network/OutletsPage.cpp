#include "UI/Screens/Network/OutletsPage.h"

#include "Core/L.h"
#include "Data/WorldDef.h"
#include "Flow/News/News.h"
#include "Platform/Lists.h"
#include "Platform/Text.h"
#include "Press/SocialAccounts.h"
#include "Press/SocialLabels.h"
#include "UI/Art/ClubTheme.h"
#include "UI/Art/Colours.h"
#include "UI/Art/CountryFlags.h"
#include "UI/Art/OutletBadge.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Ways.h"
#include "UI/Screens/World/Follow.h"

using namespace Parts;

namespace {

std::string NameOfOutlet(const Career& career, const std::string& key) {
    return SocialAccounts::Name(key, GameFlow::NewsroomOf(career));
}

const CountryDef* CountryOf(const Career& career, const std::string& key) {
    return career.content.world.FindCountry(SocialAccounts::CountryOf(key));
}

// Those of countries without a press come first: his own one's, and others that he follows.
std::vector<std::string> Papers(const Career& career) {
    std::vector<std::string> papers = SocialAccounts::Directory();
    std::vector<std::string> his = career.hero.social.subscriptions;
    his.push_back(SocialAccounts::OwnOutlet(GameFlow::NewsroomOf(career)));
    for (const std::string& key : his)
        if (SocialAccounts::IsOutlet(key) && !Contains(papers, key))
            papers.insert(papers.begin(), key);
    return papers;
}

Colour ColourOf(uint32_t rgb) {
    const Rgba colour = Colours::Hex(rgb);
    return {colour.r, colour.g, colour.b, colour.a};
}

}  // namespace

Element& AddMasthead(Element& parent, const Career& career, const std::string& key) {
    const std::string name = NameOfOutlet(career, key);
    const OutletBadge::StyleSpec look =
        OutletBadge::OutletStyle(SocialAccounts::CountryOf(key), name);
    Element& head = parent.New("masthead slab");
    ClubTheme::Apply(head, {.primary = ColourOf(look.bg), .secondary = ColourOf(look.accent)});
    head.AddClass("masthead--" + std::to_string(static_cast<int>(look.layout)));
    Element& copy = head.New("masthead__copy");
    Label(copy, Type::Name, name).AddClass("masthead__name");
    if (const CountryDef* country = CountryOf(career, key))
        CountryFlags::Row(copy, country->id, WorldContext::CountryName(country), 14)
            .AddClass("t-note");
    return head;
}

void OutletsPage::Fill(Element& page) {
    PageHead(page, L::T(SocialLabels::Outlets), {.back = [this] { Close(); }});
    Element& box = Inset(page);
    box.AddClass("outlets-search");
    Field(box, "", search,
          [this, &page](const std::string& typed) {
              search = typed;
              Search(page);
          },
          {.placeholder = L::T("Название издания или страна")})
        .field.name = "videduvor-search";

    Career& career = OpenCareer();
    Element& body = Body(page);
    for (const std::string& key : Papers(career)) {
        Element& paper = body.New("outlet");
        paper.name = key;
        Element& name = paper.NewButton("outlet__name");
        AddMasthead(name, career, key);
        name.OnClick([this, key] { OpenAccount(Screen(), key); });
        VideduvorFollow(paper, career, key);
    }
    Empty(body, L::T("Ничего не найдено"), "").name = "outlets-none";
    Search(page);
}

void OutletsPage::Search(Element& page) {
    const Career& career = OpenCareer();
    bool found = false;
    for (Element* paper : page.FindAllClass("outlet")) {
        const CountryDef* country = CountryOf(career, paper->name);
        const std::string names = NameOfOutlet(career, paper->name) + " " +
                                  (country ? WorldContext::CountryName(country) : "");
        const bool fits = Text::ContainsIgnoreCaseAndAccents(names, Text::Trim(search));
        paper->ToggleClass("hidden", !fits);
        found |= fits;
    }
    page.Find("outlets-none")->ToggleClass("hidden", found);
}
