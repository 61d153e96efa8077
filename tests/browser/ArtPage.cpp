// A page for measuring what painted elements cost: each button shows what it names.
#include "Data/Content.h"
#include "Platform/App.h"
#include "Platform/Toolkit/Toolkit.h"
#include "Players/Exhibition.h"
#include "Players/SampleCareer.h"
#include "UI/Art/ClubCrest.h"
#include "UI/Art/MatchHubStadium.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Match/MatchPage.h"

namespace {

// No two of them look alike, as in a search through the world's clubs.
void ShowCrests(Element& list, const WorldDef& world) {
    size_t row = 0;
    for (const CountryDef& country : world.countries)
        for (const LeagueDef& league : country.divisions)
            for (const ClubEntry& club : league.clubs) {
                if (row == list.Children().size()) return;
                list.Child(row++)->New<ClubCrest>().Set(world.CrestOf(club.id), world.crestFigures);
            }
}

// A whole live match, at its quickest.
void PlayMatch(const Content& content) {
    static const std::unique_ptr<SaveData> data = MakeSampleCareer(content, SampleDay::Second);
    static CareerScreen screen(Toolkit::Root(), content);
    static Exhibition exhibition(content, 7);
    screen.career.reset(new Career{content, *data, Random(7)});
    const auto setup =
        std::make_shared<const MatchSetup>(exhibition.Match(*content.FindPosition("st"), 11));
    screen.Open<MatchPage>(setup, [](const MatchResult&) {}).Match().SetSpeed(3);
}

void Show() {
    std::vector<std::string> problems;
    static const std::unique_ptr<const Content> content = LoadContent(problems);
    Element& page = Toolkit::Root().New("screen");
    static Element* stage = nullptr;
    const auto button = [&page](const char* name, void (*show)()) {
        Element& made = page.NewButton("button", name);
        made.name = name;
        made.OnClick(show);
    };
    button("list", [] {
        stage->Clear();
        for (int row = 0; row < 80; ++row)
            stage->New("row");
    });
    content->world.CrestOf("");  // the looks are spread once, when a world is opened
    button("crests", [] { ShowCrests(*stage, content->world); });
    button("stadium", [] {
        stage->Clear();
        stage->New<MatchHubStadium>(MatchHubStadium::Idle, false);
    });
    button("duel", [] {
        stage->Clear();
        stage->New<MatchHubStadium>("league", false)
            .SetClubColors(Rgba{0.9f, 0.7f, 0.1f}, Rgba{0.1f, 0.3f, 0.8f}, true, false);
    });
    button("match", [] { PlayMatch(*content); });
    stage = &page.New<ScrollView>();
}

}  // namespace

int main() {
    App app;
    app.start = Show;
    app.frame = Toolkit::Frame;
    return RunApp(app);
}
