#include "UI/Screens/Match/GoalCard.h"

#include "Core/L.h"
#include "Flow/Career.h"
#include "UI/Art/ClubTheme.h"
#include "UI/Art/ShirtBack.h"
#include "UI/Kit/UiMotion.h"
#include "UI/Screens/Match/LiveMatch.h"

void GoalCard::Show(Element& parent, LiveMatch& match, const Career& career) {
    const LiveMatch::Scored& scored = match.LastScored();
    Element& card = parent.NewButton("scored");
    card.name = "scored";
    const ClubIdentity& club = match.Engine().setup.teamCrest;
    ClubTheme::Apply(card, club);
    Element& kind =
        card.NewLabel("scored__kind fit", scored.assist ? L::T("АССИСТ") : L::T("ГОЛ!"));
    card.New<ShirtBack>("shirt-back scored__shirt")
        .Set(club, career.hero.shirtNumber, career.hero.lastName);
    card.NewLabel("scored__text fit", scored.assist ? L::F("{0}' — с твоей передачи", scored.minute)
                                                    : L::F("{0}' — забил ты", scored.minute));
    card.OnClick([&match] { match.CloseScored(); });
    UiMotion::Pop(kind, 1.18f, 320);
}
