#include "UI/Screens/Honours/AwardRace.h"

#include "Core/L.h"
#include "Core/Plural.h"
#include "Flow/Career.h"
#include "Platform/Text.h"
#include "UI/Art/ClubTheme.h"
#include "UI/Kit/ClubLook.h"
#include "UI/Kit/Parts.h"
#include "UI/Kit/Portraits.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Ways.h"

using namespace Parts;

namespace {

// What the race was about.
std::string FiguresOf(const AwardCandidate& player, RaceMetric metric) {
    if (metric == RaceMetric::Goals) return Plural::Goals(player.goals);
    if (metric == RaceMetric::Assists) return Plural::Assists(player.assists);
    std::string text = player.positionShort;
    const auto add = [&text](const std::string& more) { Text::AddPart(text, more, " · "); };
    if (player.rating > 0) add(L::Num(player.rating, "0.0"));
    if (metric == RaceMetric::Full)
        add(L::F("{0}, {1}", Plural::Goals(player.goals), Plural::Assists(player.assists)));
    return text;
}

std::string NameOf(const AwardCandidate& player, const PlayerState& hero) {
    if (!player.isPlayer || !player.name.empty()) return player.name;
    return hero.FullName();
}

void AddFace(Element& rival, const Career& career, const AwardCandidate& player,
             const ClubIdentity& shirt) {
    Element& face = rival.New("face");
    if (player.isPlayer) return Portraits::RenderHero(face, career.hero, shirt);
    Portraits::RenderNamedPlayer(face, career.World(),
                                 {player.playerId, player.name, player.clubId},
                                 career.hero.portraitId, {.shirt = shirt});
}

void AddRivals(Element& parent, CareerScreen& screen, const std::vector<AwardCandidate>& race,
               RaceMetric metric, bool faces) {
    const Career& career = *screen.career;
    const WorldContext world = career.World();
    int place = 0;
    for (const AwardCandidate& player : race) {
        const Tap open = player.isPlayer
                             ? Tap()
                             : ToPlayer(screen, {player.playerId, player.name, player.clubId});
        Element& rival = open ? parent.NewButton("rival") : parent.New("rival");
        if (open) rival.OnClick(open);
        rival.ToggleClass("rival--you", player.isPlayer);
        rival.ToggleClass("rival--face", faces);
        const ClubIdentity shirt = ClubLook::ResolveClubIdentity(world, player.clubId);
        ClubTheme::Apply(rival, shirt);
        Label(rival, Type::Value, std::to_string(++place) + ".").AddClass("rival__place");
        if (faces) AddFace(rival, career, player, shirt);
        Element& copy = rival.New("rival__copy");
        Label(copy, Type::Head, NameOf(player, career.hero));
        const std::string club = world.ClubName(player.clubId);
        Label(copy, Type::Note, (club.empty() ? "" : club + " · ") + FiguresOf(player, metric));
    }
}

}  // namespace

void AddAwardRace(Element& parent, CareerScreen& screen, const std::vector<AwardCandidate>& race,
                  RaceMetric metric) {
    AddRivals(parent, screen, race, metric, false);
}

void AddPodium(Element& body, CareerScreen& screen, const SeasonReport::Award& award) {
    if (award.race.empty()) return;
    Label(Inset(body), Type::Label, award.raceTitle, Tone::Quiet);
    AddRivals(body, screen, award.race, award.raceMetric, true);
}
