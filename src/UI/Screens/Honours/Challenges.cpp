#include "UI/Screens/Honours/Challenges.h"

#include "Core/L.h"
#include "Core/Plural.h"
#include "Flow/Career.h"
#include "Flow/Honours/Challenge.h"
#include "Honours/ChallengeService.h"
#include "UI/Art/AchievementBadge.h"
#include "UI/Art/ChallengeMedal.h"
#include "UI/Kit/Parts.h"

using namespace Parts;

namespace Challenges {

// ---- Texts ----

std::string_view MedalName(int medal) {
    return L::T(medal >= 3 ? "Золото" : medal == 2 ? "Серебро" : "Бронза");
}

std::string DeadlineOf(const ChallengeDef& challenge) {
    return challenge.deadlineKind == ChallengeDeadline::Age
               ? L::F("до {0} лет", challenge.deadline)
               : L::F("{0} от старта карьеры", Plural::Seasons(challenge.deadline));
}

std::string ConditionOf(const ChallengeDef& challenge, int medal) {
    if (challenge.goal == ChallengeGoal::OneClubTitle) {
        if (medal < 2) return std::string(L::T("цель взята"));
        return L::F("чемпионств высшего дивизиона: {0}",
                    medal == 2 ? challenge.silverBy : challenge.goldBy);
    }
    if (challenge.goal == ChallengeGoal::BallonDor && medal >= 3)
        return L::F("выиграть Золотой мяч до {0} лет", challenge.deadline);
    const int by = medal >= 3   ? challenge.goldBy
                   : medal == 2 ? challenge.silverBy
                                : challenge.deadline;
    return challenge.deadlineKind == ChallengeDeadline::Age
               ? L::F("до {0} лет", by)
               : L::F(L::C("испытание", "за {0}"), Plural::Seasons(by));
}

std::string GoalOf(const Career& career, const ChallengeDef& challenge) {
    const std::string& own = career.state.challengeStartClubId;
    std::string goal(L::T(challenge.goalText));
    // On loan "this club" would be the one that has borrowed him.
    if (challenge.goal == ChallengeGoal::PromoteStartClub && career.state.clubId != own)
        goal += " (" + career.World().ClubName(own) + ")";
    return goal;
}

std::string TimeLeft(const Career& career, const ChallengeDef& challenge) {
    const int after = GameFlow::ChallengeTimeLeft(career);
    if (after > 0) return L::F("осталось {0}", Plural::Seasons(after + 1));
    return std::string(L::T(challenge.goal == ChallengeGoal::NationalTournament
                                ? "последний шанс — этим летом"
                                : "идёт последний сезон"));
}

static ChallengeStatus StatusOf(const Career& career) {
    return static_cast<ChallengeStatus>(career.state.challengeStatus);
}

std::string StateOf(const Career& career, const ChallengeDef& challenge) {
    switch (StatusOf(career)) {
        case ChallengeStatus::Failed:
            return std::string(L::T("Испытание не пройдено"));
        case ChallengeStatus::Done:
            return L::F("Испытание пройдено · {0}", MedalName(career.state.challengeMedal));
        case ChallengeStatus::Running:
            break;
    }
    return L::F("Испытание: {0} · {1}", GoalOf(career, challenge), TimeLeft(career, challenge));
}

std::string HallLine(std::string_view challengeId, int medal) {
    const ChallengeDef* challenge = ChallengeCatalog::Find(challengeId);
    if (!challenge) return {};
    const std::string_view title = L::T(challenge->title);
    return medal < 1 ? L::F("Испытание «{0}» не пройдено", title)
                     : L::F("Испытание «{0}» — {1}", title, L::ToLowerGame(MedalName(medal)));
}

// ---- Pictures ----

// A number where the challenge has one, else a sign.
Element& AddEmblem(Element& parent, const ChallengeDef& challenge) {
    Element& emblem = parent.New("emblem");
    const auto print = [&](const std::string& number) {
        emblem.NewLabel("emblem__number t-kit fit", number);
    };
    if (challenge.id == "late_start")
        print(std::to_string(challenge.deadline));
    else if (challenge.id == "second_chance")
        print("II");
    else if (challenge.id == "scorer")
        print(std::to_string(challenge.bar));
    else if (challenge.id == "one_club")
        print("01");
    else if (challenge.id == "small_nation")
        print("XI");
    else
        Glyph(emblem, challenge.id == "from_bottom"   ? "sign-up"
                      : challenge.id == "legionnaire" ? "sign-right"
                                                      : "sign-star");
    emblem.SetRole("presentation");
    return emblem;
}

Element& AddMedal(Element& parent, int medal) {
    Element& place = parent.New(
        "medal-place " + std::string(AchievementBadge::ClassOf(ChallengeMedal::TierOf(medal))));
    place.New<ChallengeMedal>(medal);
    place.NewLabel("medal-place__name t-mini", MedalName(medal));
    return place;
}

// ---- In a career ----

static ChallengeService::Way WayOf(const Career& career, const ChallengeDef& challenge) {
    return ChallengeService::Progress(challenge, career.hero, career.state, career.data.national);
}
static float ShareOf(const ChallengeService::Way& way) {
    return std::min(1.0f, static_cast<float>(way.now) / static_cast<float>(std::max(1, way.need)));
}

void AddWay(Element& parent, const Career& career) {
    const ChallengeDef* challenge = GameFlow::CareerChallenge(career);
    const ChallengeService::Way way = WayOf(career, *challenge);
    if (way.need < 2) return;
    Label(parent, Type::Head, L::F("Сейчас: {0} из {1}", way.now, way.need));
    Bar(parent, ShareOf(way));
}

void AddProgress(Element& parent, const Career& career) {
    Element& band = Band(parent, true);
    band.name = "challenge-progress";
    Label(band, Type::Body, StateOf(career, *GameFlow::CareerChallenge(career)))
        .AddClass("is-strong");
    if (StatusOf(career) == ChallengeStatus::Running) AddWay(band, career);
}

// How far he is, where that is counted; else what has to be reached.
static void TellWay(Element& copy, const Career& career, const ChallengeDef& challenge, Tone tone) {
    const ChallengeService::Way way = WayOf(career, challenge);
    std::string left = TimeLeft(career, challenge);
    Element& line = Line(copy);
    Label(line, Type::Strong, L::T(challenge.title)).AddClass("fit");
    if (way.need > 1) {
        Label(line, Type::Strong, std::to_string(way.now) + " / " + std::to_string(way.need));
        Bar(copy, ShareOf(way), {.tone = tone});
    } else {
        left = GoalOf(career, challenge) + " · " + left;
    }
    Label(copy, Type::Note, left, tone);
}

void AddToHub(Element& body, const Career& career, std::function<void(const ChallengeDef&)> open) {
    const ChallengeDef* challenge = GameFlow::CareerChallenge(career);
    if (!challenge) return;
    Element& button = body.NewButton("quest");
    button.name = "hub-challenge";
    AddEmblem(button, *challenge);
    Element& copy = button.New("quest__copy");
    if (StatusOf(career) != ChallengeStatus::Running) {
        Label(copy, Type::Strong, StateOf(career, *challenge), Tone::Gold);
    } else {
        TellWay(copy, career, *challenge,
                GameFlow::ChallengeTimeLeft(career) < 1 ? Tone::Warn : Tone::Plain);
    }
    button.OnClick([challenge, open = std::move(open)] { open(*challenge); });
}

}  // namespace Challenges
