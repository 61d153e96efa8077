#include "UI/Screens/Honours/ChallengePage.h"

#include "Core/L.h"
#include "Honours/GlobalAchievements.h"
#include "Save/AlbumFile.h"
#include "Save/HeroDraft.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Honours/Challenges.h"
#include "UI/Screens/Ways.h"

using namespace Parts;

static void AddTerm(Element& body, std::string_view name, std::string_view text) {
    Element& term = body.New("challenge-term");
    Label(term, Type::Label, name);
    Label(term, Type::Body, text);
}

void ChallengePage::Fill(Element& page) {
    Element& body = Body(page, "challenge-detail");
    AddPoster(body);
    if (inCareer) Challenges::AddProgress(body, OpenCareer());
    Label(body, Type::Body, L::T(challenge.description)).AddClass("challenge__lead");
    AddTerm(body, L::T("Старт"), L::T(challenge.startText));
    AddTerm(body, L::T("Цель"), L::T(challenge.goalText));
    AddTerm(body, L::C("испытание", "Срок"), Challenges::DeadlineOf(challenge));
    AddMedals(body);
    Label(body, Type::Note,
          L::T("Правила игры внутри испытания обычные. Цель не взята в срок — карьера "
               "заканчивается и уходит в зал славы с пометкой."))
        .AddClass("challenge__lead");
    if (!inCareer) AddStart(page);
}

void ChallengePage::AddPoster(Element& body) {
    Element& poster = body.New("challenge-poster");
    Element& line = poster.New("challenge-poster__line");
    IconButton(line, "back", inCareer ? L::T("Назад") : L::T("К списку"), [this] {
        Close();
    }).name = "challenge-back";
    Label(line, Type::Head, L::T("Испытание"));
    Label(line, Type::Head, Challenges::DeadlineOf(challenge)).AddClass("fit");
    Challenges::AddEmblem(poster, challenge);
    Label(poster, Type::Poster, L::T(challenge.title)).AddClass("fit");
}

void ChallengePage::AddMedals(Element& body) {
    const int best = GlobalAchievements::BestMedal(GlobalAchievements::Read(), challenge.id);
    Label(body.New("challenge-term"), Type::Label, L::T("Медали"));
    Element& podium = body.New("podium");
    for (int medal = GlobalAchievements::Gold; medal > 0; --medal) {
        Element& place = podium.New("podium__place podium__place--" + std::to_string(medal));
        Element& won = Challenges::AddMedal(place, medal);
        Element& step = place.New("podium__step");
        Label(step, Type::Strong, Challenges::ConditionOf(challenge, medal));
        if (medal == best) Label(step, Type::Label, L::T("твоя лучшая"), Tone::Now);
        won.name = "medal-" + std::to_string(medal);
    }
}

void ChallengePage::AddStart(Element& page) {
    const GlobalAchievementBook& book = GlobalAchievements::Read();
    const bool open = GlobalAchievements::ChallengeUnlocked(book, challenge);
    Element& ticket = Ticket(page);
    if (!open)
        Label(CardFacts(ticket), Type::Body,
              L::F("Медали для открытия: {0} / {1}", GlobalAchievements::MedalCount(book),
                   challenge.medalsToUnlock));
    Move(ticket, L::T("Начать испытание"),
         [this] { StartCareer(Screen(), {.challengeId = std::string(challenge.id)}); },
         {.enabled = open})
        .name = "challenge-start";
}
