// A page for measuring what painted elements cost: each button shows what it names.
#include "Data/Content.h"
#include "Platform/App.h"
#include "Platform/Toolkit/Toolkit.h"
#include "UI/Art/ClubCrest.h"
#include "UI/Art/MatchHubStadium.h"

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
    stage = &page.New<ScrollView>();
}

}  // namespace

int main() {
    App app;
    app.start = Show;
    app.frame = Toolkit::Frame;
    return RunApp(app);
}
