#include "UI/Screens/Honours/ChallengeOutcome.h"

#include "Core/L.h"
#include "Flow/Honours/Challenge.h"
#include "Flow/SeasonEnd/Ending.h"
#include "Honours/ChallengeService.h"
#include "Honours/GlobalAchievements.h"
#include "UI/Art/CeremonyGlowArt.h"
#include "UI/Kit/Parts.h"
#include "UI/Kit/UiMotion.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Confirmation.h"
#include "UI/Screens/Honours/Challenges.h"

using namespace Parts;

// ---- The outcome ----

void ChallengeOutcome::Fill(Element& page) {
    const Career& career = OpenCareer();
    const ChallengeDef& challenge = *GameFlow::CareerChallenge(career);
    if (career.state.challengeStatus == static_cast<int>(ChallengeStatus::Done))
        FillDone(page, challenge);
    else
        FillFailed(page, challenge);
}

static Element& AddVerdict(Element& body, const ChallengeDef& challenge, std::string_view word) {
    Element& verdict = body.New("challenge-verdict");
    Label(verdict, Type::Label, L::F("ИСПЫТАНИЕ «{0}»", L::ToUpperGame(L::T(challenge.title))));
    Label(verdict, Type::Poster, word).AddClass("fit");
    return verdict;
}

void ChallengeOutcome::FillDone(Element& page, const ChallengeDef& challenge) {
    Career& career = OpenCareer();
    const int won = career.state.challengeMedal;
    page.AddClass("is-done");
    Element& body = Body(page);
    Element& stage = body.New("challenge-stage");
    stage.New<CeremonyGlowArt>(won >= GlobalAchievements::Gold);
    UiMotion::Pop(Challenges::AddMedal(stage, won), 1.18f, 360);
    AddVerdict(body, challenge, L::T("ВЫПОЛНЕНО"));
    Label(body, Type::Body, L::F("Цель взята: «{0}».", L::T(challenge.goalText)))
        .AddClass("challenge__lead is-strong");
    Label(body, Type::Body,
          L::T("Медаль записана в разделе «Испытания» и остаётся за тобой. Можно завершить карьеру "
               "сейчас или играть дальше, уже без срока. Наследников у карьеры с испытанием не "
               "бывает."))
        .AddClass("challenge__lead");
    Element& ticket = Ticket(page);
    const auto finish = [this, &career] {
        Screen().Open<Confirmation>(Confirmation::Question{
            .title = L::T("Завершить карьеру?"),
            .text = L::T("Результат останется в зале славы. Продолжить эту карьеру после "
                         "завершения нельзя."),
            .verb = L::T("Завершить карьеру"),
            .answer = [&career] { GameFlow::ChallengeFinishCareer(career); },
            .danger = true});
    };
    CardAside(ticket, L::T("Завершить карьеру"), finish).name = "challenge-finish";
    Move(ticket, L::T("Играть дальше"), [&career] { GameFlow::ChallengeContinue(career); }).name =
        "challenge-continue";
}

void ChallengeOutcome::FillFailed(Element& page, const ChallengeDef& challenge) {
    Career& career = OpenCareer();
    Element& body = Body(page);
    Element& stage = body.New("challenge-stage challenge-stage--dark");
    Challenges::AddEmblem(stage, challenge);
    Challenges::AddWay(AddVerdict(body, challenge, L::T("НЕ ПРОЙДЕНО")), career);
    Label(body, Type::Body,
          ChallengeService::ConditionBroken(challenge, career.state)
              ? std::string(L::T("Ты ушёл из своего клуба — условие испытания нарушено."))
              : L::F("Срок вышел, а цель «{0}» не взята.", L::T(challenge.goalText)))
        .AddClass("challenge__lead is-strong");
    Label(body, Type::Body,
          L::T("Карьера на этом заканчивается и уходит в зал славы с пометкой. Испытание можно "
               "начать заново."))
        .AddClass("challenge__lead");
    Move(Ticket(page), L::T("К итогам карьеры"), [&career] {
        GameFlow::ChallengeFinishCareer(career);
    }).name = "challenge-failed-ok";
}

// ---- The warning ----

void ChallengeWarning::OpenIfDue(CareerScreen& screen) {
    if (GameFlow::ChallengeWarningDue(*screen.career)) screen.Open<ChallengeWarning>();
}

void ChallengeWarning::Fill(Element& sheet) {
    const Career& career = OpenCareer();
    const ChallengeDef& challenge = *GameFlow::ActiveChallenge(career);
    const bool last = GameFlow::ChallengeTimeLeft(career) < 1;
    const bool summer = challenge.goal == ChallengeGoal::NationalTournament;
    sheet.NewLabel("sheet__title", last && !summer ? L::T("Последний сезон испытания")
                                                   : L::T("Срок испытания близко"));
    Element& body = sheet.New<ScrollView>();
    body.NewLabel(
        "sheet__text",
        L::F(!last    ? "На цель «{0}» остаются этот сезон и следующий. Не успеешь — карьера "
                        "закончится."
             : summer ? "Цель «{0}» нужно взять этим летом. Иначе карьера закончится."
                      : "Цель «{0}» нужно взять до конца этого сезона. Иначе карьера закончится.",
             Challenges::GoalOf(career, challenge)));
    Move(Ticket(sheet), L::T("Понятно"), [this] { Screen().Back(); }, {.done = true}).name =
        "challenge-warning-ok";
}

bool ChallengeWarning::StepBack() {
    GameFlow::MarkChallengeWarned(OpenCareer());
    return false;
}
