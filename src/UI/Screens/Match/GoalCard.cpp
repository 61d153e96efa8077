#include "UI/Screens/Match/GoalCard.h"

#include "Core/L.h"
#include "Flow/Career.h"
#include "UI/Art/Celebration.h"
#include "UI/Art/ClubTheme.h"
#include "UI/Screens/Match/LiveMatch.h"
#include "UI/Screens/Match/MatchWords.h"

void GoalCard::Fill(Element& parent, LiveMatch& match, const Career& career) {
    const MatchSetup& setup = match.Engine().setup;
    card = &parent.NewButton("scored scored--waiting");
    card->name = "scored";
    ClubTheme::Apply(*card, setup.teamCrest);
    card->New<FansArt>(setup.teamCrest);
    for (const char* classes : {"scored__board fit", "scored__board scored__board--right fit"})
        card->NewLabel(classes, MatchWords::TeamName(setup));
    kind = &card->NewLabel("scored__kind fit");
    card->New<ScorerArt>(career.hero.lastName, career.hero.shirtNumber);
    card->New<TornPaper>(setup.teamCrest);
    text = &card->NewLabel("scored__text fit");
    card->OnClick([&match] { match.CloseScored(); });
}

void GoalCard::Follow(const LiveMatch& match) {
    const bool shown = match.Now() == LiveMatch::Scene::Scored;
    card->ToggleClass("scored--waiting", !shown);
    card->IgnorePointer(!shown);
    if (!shown) return;
    const LiveMatch::Scored& scored = match.LastScored();
    kind->SetText(scored.assist ? L::T("АССИСТ") : L::T("ГОЛ!"));
    card->SetSpokenName(MatchWords::Standing(match));
    text->SetText(scored.assist ? L::F("{0}' — с твоей передачи", scored.minute)
                                : L::F("{0}' — забил ты", scored.minute));
}
