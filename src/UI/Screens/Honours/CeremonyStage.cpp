#include "UI/Screens/Honours/CeremonyStage.h"

#include "Core/L.h"
#include "Platform/Text.h"
#include "UI/Art/CeremonyGlowArt.h"
#include "UI/Art/ClubTheme.h"
#include "UI/Art/SeasonTrophyArt.h"
#include "UI/Kit/Parts.h"

using namespace Parts;

// What is lit, and by whom.
static void AddTrophy(Element& stage, const SeasonReport::Award& award,
                      const ClubIdentity& winner) {
    if (award.personal && !award.spectator)
        stage.New<CeremonyGlowArt>(award.trophy == TrophyKind::GoldenBall);
    auto& trophy = stage.New<SeasonTrophyArt>("season-trophy ceremony__trophy");
    trophy.SetKind(award.trophy);
    trophy.TieRibbons(winner);
}

// A short name is a poster, a long one takes two lines.
static void AddTitle(Element& plinth, const std::string& title) {
    constexpr size_t kPoster = 18;
    const bool poster = Text::Length(title) <= kPoster;
    plinth.NewLabel(poster ? "ceremony__title fit" : "ceremony__title ceremony__title--long", title)
        .SetRole("heading");
}

// Phones have no letter for the shield: it is drawn.
static void AddBadge(Element& told, const std::string& badge) {
    if (badge == "⛨")
        Glyph(told, "shield");
    else if (!badge.empty())
        Label(told, Type::Strong, badge);
}

Element& CeremonyStage(Element& page, const SeasonReport::Award& award, const CeremonyLook& look) {
    Element& body = Body(page, "award-" + look.count);  // every award comes up anew
    body.AddClass("ceremony");
    body.ToggleClass("ceremony--spectator", award.spectator);
    Label(body, Type::Label, look.count, Tone::Quiet).AddClass("ceremony__count");
    AddTrophy(body.New("ceremony__stage"), award, look.winner);

    Element& plinth = body.New("ceremony__plinth");
    ClubTheme::Apply(plinth, look.winner);
    AddTitle(plinth, award.title);
    Element& line = Line(plinth);
    Element& told = line.New("ceremony__told");
    AddBadge(told, award.badge);
    if (!award.subtitle.empty()) Label(told, Type::Body, award.subtitle);
    if (award.xp > 0)
        Label(line, Type::Verb, L::Format("+{0} XP", {L::Num(award.xp, "N0")}))
            .AddClass("ceremony__xp");
    return body;
}
