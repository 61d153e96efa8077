#include "UI/Screens/Match/MatchHead.h"

#include <cmath>
#include <numbers>
#include <utility>

#include "Core/L.h"
#include "Platform/Text.h"
#include "UI/Art/ClubTheme.h"
#include "UI/Art/CountryFlags.h"
#include "UI/Kit/Parts.h"
#include "UI/Kit/UiMotion.h"
#include "UI/Pitch/PitchKits.h"
#include "UI/Screens/Match/LiveMatch.h"
#include "UI/Screens/Match/MatchWords.h"
#include "UI/Screens/Match/ShootoutKicks.h"

namespace {

std::string ScoreOf(const LiveMatch& match) {
    const KnownMatch& known = match.Known();
    int left = known.team, right = known.opponent;
    if (!match.Setup().OwnOnBoardLeft()) std::swap(left, right);
    return L::F("{0}:{1}", left, right);
}

// "23', 67'"
std::string GoalMinutes(const LiveMatch& match, bool own) {
    const MatchEventType wanted = own ? MatchEventType::TeamGoal : MatchEventType::OpponentGoal;
    std::string text;
    for (const MatchNews& news : match.Told())
        if (!news.answer && news.event.type == wanted)
            Text::AddPart(text, std::to_string(news.event.minute) + "'", ", ");
    return text;
}

std::string PictureOf(const std::string& country, const std::string& crest) {
    return country.empty() ? crest : CountryFlags::NationalPicture(country);
}

}  // namespace

void MatchHead::Fill(Element& parent, const LiveMatch& match, const PitchKits& kits) {
    const MatchSetup& setup = match.Setup();
    const Parts::ScoreSide own{MatchWords::TeamName(setup), setup.teamCrest, setup.crestFigures,
                               PictureOf(setup.teamCountry, setup.teamCrestPicture)};
    const Parts::ScoreSide rival{MatchWords::OpponentName(setup), setup.opponentCrest,
                                 setup.crestFigures,
                                 PictureOf(setup.opponentCountry, setup.opponentCrestPicture)};
    const bool ownLeft = setup.OwnOnBoardLeft();
    score = ScoreOf(match);
    goals = &Parts::Score(parent, ownLeft ? own : rival, ownLeft ? rival : own, score).goals;
    goals->name = "score";
    // Each side wears what it wears on the grass, or he would follow the wrong one.
    const std::vector<Element*> sides = parent.FindAllClass("score__side");
    for (const bool isLeft : {true, false})
        ClubTheme::Apply(*sides[isLeft ? 0 : 1], kits.Side(isLeft == ownLeft).Look());
    constexpr size_t kOneLine = 14;  // letters
    for (Element* name : parent.FindAllClass("score__name"))
        name->ToggleClass("score__name--long", Text::Length(name->Text()) > kOneLine);

    clock = &parent.New("match-clock t-label");
    left = &clock->NewLabel("match-clock__goals fit");
    Element& now = clock->New("match-clock__now");
    dot = &now.New("match-clock__dot");
    period = &now.NewLabel("");
    minute = &now.NewLabel("match-clock__minute t-value");
    card = &now.New("match-clock__card hidden");
    card->SetRole("img");
    right = &clock->NewLabel("match-clock__goals match-clock__goals--right fit");
    // Low phones have no legend: there the lines under the names tell who wears what.
    left->Set(Style::BorderBottomColor, Css(kits.Side(ownLeft).shirt));
    right->Set(Style::BorderBottomColor, Css(kits.Side(!ownLeft).shirt));
    kicks = &parent.New("match-shootout hidden");
    strip = &parent.New<MomentumStrip>();
    spoken = &parent.NewLabel("spoken");
    spoken->SetRole("status");
    Follow(match, kits);
}

void MatchHead::Follow(const LiveMatch& match, const PitchKits& kits) {
    const std::string now = ScoreOf(match);
    if (now != score) {
        UiMotion::Flip(*goals, now);
        spoken->SetText(MatchWords::Standing(match));
    }
    score = now;
    const bool ownLeft = match.Setup().OwnOnBoardLeft();
    left->SetText(GoalMinutes(match, ownLeft));
    right->SetText(GoalMinutes(match, !ownLeft));
    period->SetText(MatchWords::Period(match));
    minute->SetText(std::to_string(match.Known().minute) + "'");
    FollowCard(match.Known());
    const LiveMatch::Scene scene = match.Now();
    clock->ToggleClass("match-clock--off",
                       scene == LiveMatch::Scene::Break || scene == LiveMatch::Scene::Result);
    FollowShootout(match);
    strip->Follow(match, kits);
}

void MatchHead::Step(const LiveMatch& match, float seconds) {
    strip->Step(seconds);
    const KnownMatch& known = match.Known();
    const bool runs = match.Now() == LiveMatch::Scene::Play && match.Speed() > 0;
    clock->ToggleClass("match-clock--late", runs && known.IsTense());
    Blink(seconds, runs, known.IsTense());
}

// In steps: an animation of the style sheet's would have a slow phone put the whole page together
// twice as often as the match moves.
void MatchHead::Blink(float seconds, bool runs, bool late) {
    constexpr float kDarkest = 0.3f, kSteps = 6;
    if (!runs || !UiMotion::InterfaceEnabled()) return dot->Unset(Style::Opacity);
    const float half = late ? 0.3f : 0.6f;
    blink = std::fmod(blink + seconds, 2 * half);
    const float light = 0.5f + 0.5f * std::cos(std::numbers::pi_v<float> * blink / half);
    dot->Set(Style::Opacity,
             Number(kDarkest + (1 - kDarkest) * std::round(light * kSteps) / kSteps));
}

void MatchHead::FollowCard(const KnownMatch& known) {
    const bool red = known.sentOff, shown = red || known.yellowCards > 0;
    const bool isNew =
        shown && (card->HasClass("hidden") || card->HasClass("match-clock__card--red") != red);
    card->ToggleClass("hidden", !shown);
    card->ToggleClass("match-clock__card--red", red);
    card->SetSpokenName(red ? L::T("КК") : L::T("ЖК"));
    if (isNew) UiMotion::Pop(*card, 1.5f, 300);
}

// In a shoot-out the kicks stand where the minutes were.
void MatchHead::FollowShootout(const LiveMatch& match) {
    const bool shown = match.Known().shootout && match.Now() != LiveMatch::Scene::Result;
    clock->ToggleClass("hidden", shown);
    kicks->ToggleClass("hidden", !shown);
    if (!shown) return;
    kicks->Clear();
    constexpr int kPlaces = 5;
    const bool ownLeft = match.Setup().OwnOnBoardLeft();
    ShootoutKicks::Show(*kicks, match, ownLeft, kPlaces);
    kicks->NewLabel("match-shootout__goals t-name",
                    L::F("{0}:{1}", ShootoutKicks::Goals(match, ownLeft),
                         ShootoutKicks::Goals(match, !ownLeft)));
    ShootoutKicks::Show(*kicks, match, !ownLeft, kPlaces);
}
