#include "UI/Screens/Honours/TeamOfSeason.h"

#include <array>
#include <utility>

#include "Context/WorldContext.h"
#include "Core/L.h"
#include "Platform/Lists.h"
#include "UI/Art/ClubTheme.h"
#include "UI/Art/ProfileJersey.h"
#include "UI/Art/SeasonTeamPitchArt.h"
#include "UI/Kit/ClubLook.h"
#include "UI/Kit/Parts.h"

using namespace Parts;

namespace {

using Team = TeamOfSeason::Team;
using Lines = std::array<std::vector<size_t>, 3>;  // attack, midfield, defence

int LineOf(std::string_view position) {
    constexpr std::string_view kAttack[] = {"LW", "ST", "CF", "RW"},
                               kDefence[] = {"LB", "CB", "RB"};
    return Contains(kAttack, position) ? 0 : Contains(kDefence, position) ? 2 : 1;
}

Lines LinesOf(const Team& team) {
    Lines lines;
    for (size_t i = 0; i < team.size(); ++i)
        lines[static_cast<size_t>(LineOf(team[i].positionShort))].push_back(i);
    return lines;
}

// "L. Veresov"
std::string ShortName(const std::string& name) {
    if (name.empty()) return "—";
    const size_t blank = name.find(' ');
    if (blank == std::string::npos || blank == 0 || blank + 1 >= name.size()) return name;
    size_t first = 1;
    while (first < name.size() && (name[first] & 0xC0) == 0x80)
        ++first;  // the rest of a letter
    return name.substr(0, first) + ". " + name.substr(blank + 1);
}

std::string You(const AwardCandidate& player) {
    return player.isPlayer ? " · " + L::T("ты") : std::string();
}

void AddPlayer(Element& line, const WorldContext& world, const AwardCandidate& player, bool chosen,
               Tap choose) {
    const ClubIdentity look = ClubLook::ResolveClubIdentity(world, player.clubId);
    Element& button = line.NewButton("season-team-player");
    button.ToggleClass("season-team-player--you", player.isPlayer);
    button.ToggleClass("season-team-player--selected", chosen);
    button.SetChosen(chosen);
    ClubTheme::Apply(button, look);
    button.New<ProfileJersey>("jersey season-team-player__kit").SetClubIdentity(look);
    button.NewLabel("season-team-player__name fit", ShortName(player.name));
    Label(button, Type::Mini, player.positionShort + You(player));
    button.OnClick(std::move(choose));
}

Element& AddDetail(Element& parent, const WorldContext& world, const AwardCandidate& player) {
    const ClubIdentity look = ClubLook::ResolveClubIdentity(world, player.clubId);
    Element& detail = parent.New("season-team-detail");
    ClubTheme::Apply(detail, look);
    if (!player.clubId.empty())
        detail.New<ProfileJersey>("jersey season-team-detail__kit").SetClubIdentity(look);
    Element& identity = detail.New("season-team-detail__identity");
    ClubLook::Crest(identity, world, player.clubId, 44);
    Element& copy = identity.New();
    Label(copy, Type::Title, player.name + You(player));
    Label(copy, Type::Strong, player.positionShort + " · " + world.ClubName(player.clubId));
    Element& figures = detail.New("season-team-stats");
    const auto tell = [&](const std::string& value, std::string_view name) {
        Element& figure = figures.New("season-team-stat");
        Label(figure, Type::Verb, value);
        Label(figure, Type::Mini, name);
    };
    tell(player.rating > 0 ? L::Num(player.rating, "0.0") : "—", L::T("РЕЙТИНГ"));
    tell(std::to_string(player.goals), L::T("ГОЛЫ"));
    tell(std::to_string(player.assists), L::T("АССИСТЫ"));
    return detail;
}

}  // namespace

bool TeamOfSeason::Stands433(const Team& team) {
    const Lines lines = LinesOf(team);
    return lines[0].size() == 3 && lines[1].size() == 3 && lines[2].size() == 4;
}

void TeamOfSeason::Fill(Element& parent, ScrollView& view, const WorldContext& world,
                        const Team& team, const std::function<void()>& turned) {
    if (team.empty()) return;
    const Lines lines = LinesOf(team);
    size_t shown = 0;
    for (size_t line = lines.size(); line-- > 0;)
        if (!lines[line].empty()) shown = lines[line].front();
    if (const AwardCandidate* hero = FirstOf(team, [](const auto& one) { return one.isPlayer; }))
        shown = static_cast<size_t>(hero - team.data());
    if (chosen && *chosen < team.size()) shown = *chosen;

    Element& pitch = parent.New("season-team-pitch");
    pitch.New<SeasonTeamPitchArt>();
    for (const std::vector<size_t>& line : lines) {
        if (line.empty()) continue;
        Element& row = pitch.New("season-team-line");
        for (const size_t player : line)
            AddPlayer(row, world, team[player], player == shown, [this, player, turned] {
                chosen = player;
                touched = true;
                turned();
            });
    }
    Label(parent, Type::Note, L::T("Нажми на игрока, чтобы посмотреть статистику"))
        .AddClass("season-team-hint");
    Element& detail = AddDetail(parent, world, team[shown]);
    if (std::exchange(touched, false)) view.After(0, [&view, &detail] { view.ScrollTo(detail); });
}
