#include "Dev/Pages/OpenPage.h"

#include "Core/Localization.h"
#include "Data/Content.h"
#include "Dev/Panel/DevPanel.h"
#include "Flow/Career.h"
#include "Flow/SampleCareer.h"
#include "Platform/Toolkit/Controls.h"
#include "UI/Art/ClubTheme.h"
#include "UI/Kit/BackKey.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Hub/HubPage.h"
#include "UI/Screens/Pages.h"

namespace {

using Wishes = std::map<std::string, std::string>;

std::string Wish(const Wishes& wishes, const std::string& name) {
    const auto found = wishes.find(name);
    return found == wishes.end() ? std::string() : found->second;
}

SampleDay DayOf(const std::string& name) {
    return name == "twentieth" ? SampleDay::Twentieth
           : name == "second"  ? SampleDay::Second
                               : SampleDay::First;
}

// Those of the game, and the developers' own.
const PageList& Pages() {
    static const PageList pages = [] {
        PageList all = AllPages();
        all.push_back({"developer", [](CareerScreen& screen) {
                           screen.Open<HubPage>();
                           screen.Open<DevPanel>();
                       }});
        return all;
    }();
    return pages;
}

void ShowList(Element& root) {
    Element& list = root.New("screen").New<ScrollView>("pages");
    for (const PageEntry& page : Pages())
        list.NewLabel("pages__name", page.name);
}

}  // namespace

void OpenPage::Show(Element& root, const Content& content, const Wishes& wishes) {
    const PageEntry* wanted = nullptr;
    for (const PageEntry& page : Pages())
        if (page.name == Wish(wishes, "page")) wanted = &page;
    if (!wanted) return ShowList(root);

    for (const LanguageInfo& language : Localization::Languages())
        if (language.Code == Wish(wishes, "language")) Localization::Set(language.Id);
    static std::unique_ptr<SaveData> data;
    static std::unique_ptr<CareerScreen> screen;
    data = MakeSampleCareer(content, DayOf(Wish(wishes, "day")));
    if (content.world.TryGetClub(Wish(wishes, "club"))) data->career.clubId = Wish(wishes, "club");
    screen = std::make_unique<CareerScreen>(root, content);
    screen->career.reset(new Career{content, *data, Random(7)});
    ClubTheme::Apply(root, screen->career->World().ClubCrest(data->career.clubId));
    wanted->open(*screen);
}
