#include "UI/Screens/Match/GoalCard.h"

#include "Core/L.h"
#include "Flow/Career.h"
#include "Platform/Toolkit/Toolkit.h"
#include "UI/Art/Celebration.h"
#include "UI/Art/ClubTheme.h"
#include "UI/Kit/UiMotion.h"
#include "UI/Screens/Match/LiveMatch.h"
#include "UI/Screens/Match/MatchWords.h"

void GoalCard::Fill(Element& parent, LiveMatch& match, const Career& career) {
    const MatchSetup& setup = match.Setup();
    card = &parent.NewButton("scored scored--waiting");
    card->name = "scored";
    ClubTheme::Apply(*card, setup.teamCrest);
    const bool away = !setup.isHome && !setup.neutral;
    card->New<FansArt>(setup.teamCrest, away ? setup.opponentCrest : setup.teamCrest);
    for (const char* classes :
         {"scored__board t-head fit", "scored__board scored__board--right t-head fit"})
        card->NewLabel(classes,
                       away ? MatchWords::OpponentName(setup) : MatchWords::TeamName(setup));
    goal = &card->NewLabel("scored__kind t-poster fit", L::T("ГОЛ!"));
    assist = &card->NewLabel("scored__kind t-poster fit", L::T("АССИСТ"));
    card->New<ScorerArt>(career.hero.lastName, career.hero.shirtNumber);
    card->New<TornPaper>(setup.teamCrest);
    text = &card->NewLabel("scored__text t-figure fit");
    card->New("scored__flash");
    card->OnClick([this, &match] { Tap(match); });
}

// The first tap ends the motion, the next one goes on.
void GoalCard::Tap(LiveMatch& match) {
    constexpr double kMoves = 1.2;
    if (UiMotion::InterfaceEnabled() && !card->HasClass("scored--landed") &&
        Toolkit::Now() < since + kMoves)
        return card->AddClass("scored--landed");
    match.CloseScored();
}

void GoalCard::Follow(const LiveMatch& match) {
    const bool shown = match.Now() == LiveMatch::Scene::Scored;
    card->ToggleClass("scored--waiting", !shown);
    card->IgnorePointer(!shown);
    if (!shown) return;
    since = Toolkit::Now();
    card->RemoveClass("scored--landed");
    const LiveMatch::Scored& scored = match.LastScored();
    goal->ToggleClass("scored__kind--other", scored.assist);
    assist->ToggleClass("scored__kind--other", !scored.assist);
    card->SetSpokenName(MatchWords::Standing(match));
    text->SetText(scored.assist ? L::F("{0}' — с твоей передачи", scored.minute)
                                : L::F("{0}' — забил ты", scored.minute));
}
