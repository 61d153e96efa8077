#include "Dev/Pages/OpenPage.h"

#include "Core/Localization.h"
#include "Data/Content.h"
#include "Dev/Pages/MatchStudio.h"
#include "Dev/Panel/DevPanel.h"
#include "Flow/Career.h"
#include "Flow/Club/Rival.h"
#include "Flow/Deals/Demands.h"
#include "Flow/Names.h"
#include "Platform/Toolkit/Controls.h"
#include "Players/SampleCareer.h"
#include "UI/Art/ClubTheme.h"
#include "UI/Kit/ForeignNames.h"
#include "UI/Kit/HelpSeen.h"
#include "UI/Kit/HelpTopics.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Hub/HubPage.h"
#include "UI/Screens/Pages.h"
#include "World/CoachService.h"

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

// What his club is to him: its coach, its tasks, his rival, and who believes in him.
void SettleIn(Career& career) {
    CareerState& state = career.state;
    state.coach = CoachService::ForClub(state.clubId, state.season,
                                        GameFlow::NameBankOfClub(career, state.clubId));
    GameFlow::RollDemandSet(career);
    if (!state.demand.tasks.empty()) state.demand.tasks.front().status = DemandTaskStatus::Done;
    state.coachTrust = 74;
    state.fanTrust = 21;
    GameFlow::MeetRival(career);
}

}  // namespace

void OpenPage::Show(Element& root, const Content& content, const Wishes& wishes) {
    for (const LanguageInfo& language : Localization::Languages()) {
        if (language.Code != Wish(wishes, "language") || language.Id == Localization::Current())
            continue;
        Wishes others = wishes;  // once its texts are there
        others.erase("language");
        return Localization::Set(language.Id,
                                 [&root, &content, others](bool) { Show(root, content, others); });
    }
    ForeignNames::Watch(content.world);
    for (const std::string_view topic : HelpTopics::Ids())
        HelpSeen::MarkSeen(topic);  // or each page would open its card
    static std::unique_ptr<SaveData> sample, data;
    static std::unique_ptr<CareerScreen> screen;
    sample = MakeSampleCareer(content, DayOf(Wish(wishes, "day")));
    if (content.world.TryGetClub(Wish(wishes, "club")))
        sample->career.clubId = Wish(wishes, "club");
    screen = std::make_unique<CareerScreen>(root, content);
    // What one page has changed, the next never sees.
    const auto begin = [&content] {
        screen->CloseAll();
        screen->career.reset();
        data = CopyOf(*sample);
        screen->career.reset(new Career{content, *data, Random(7)});
        SettleIn(*screen->career);
    };
    begin();
    ClubTheme::Apply(root, screen->career->World().ClubCrest(data->career.clubId));

    Element& list = root.New("screen").New<ScrollView>();
    for (const PageEntry& page : Pages()) {
        const auto open = [&page, begin] {
            begin();
            page.open(*screen);
        };
        Parts::Row(list, page.name, open).name = page.name;
        if (page.name == Wish(wishes, "page")) open();
    }
    if (wishes.contains("match")) MatchStudio::Open(*screen, wishes);
}
