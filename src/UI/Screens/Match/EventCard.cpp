#include "UI/Screens/Match/EventCard.h"

#include <algorithm>
#include <cmath>

#include "Core/L.h"
#include "UI/Kit/UiMotion.h"
#include "UI/Pitch/PitchKits.h"
#include "UI/Screens/Match/LiveMatch.h"
#include "UI/Screens/Match/MatchWords.h"

void EventCard::Fill(Element& parent, const LiveMatch& match, const PitchKits& kits) {
    for (const bool own : {true, false})
        colours[own ? Words::Own : Words::Rival] = Css(KitColours::Bright(kits.Side(own).shirt));
    colours[Words::Warning] = "var(--bad)";
    card = &parent.New("event-card");
    card->SetRole("status");  // read out when it changes
    streaks = &card->New();
    streaks->IgnorePointer();
    eyebrow = &card->NewLabel("event-card__eyebrow t-mini");
    title = &card->NewLabel("event-card__title t-name fit");
    text = &card->NewLabel("event-card__text");
    const bool opens = last.title.empty();
    if (opens) {
        const std::string occasion = MatchWords::Occasion(match.Setup());
        last = {occasion.empty() ? L::T("ХОД МАТЧА") : occasion, L::T("СТАРТОВЫЙ СВИСТОК"),
                L::T("Матч начинается.")};
    }
    Show(last);
    if (!opens) return;
    // A match that goes on tells where it was left.
    const auto left = std::find_if(
        match.Told().rbegin(), match.Told().rend(),
        [](const MatchNews& news) { return news.event.minute > 0 && !news.event.text.empty(); });
    if (left != match.Told().rend()) Tell(*left, match);
}

void EventCard::Show(const Words& words) {
    last = words;
    next = {};
    eyebrow->SetText(words.eyebrow);
    title->SetText(words.title);
    text->SetText(words.text);
    streaks->Clear();
    if (words.edge == Words::Nobody) {
        card->Unset(Style::BorderLeftColor);
        streaks->Unset(Style::Color);
    } else {
        card->Set(Style::BorderLeftColor, colours[words.edge]);
        streaks->Set(Style::Color, colours[words.edge]);
    }
    UiMotion::Reveal(*card, 7);
}

void EventCard::Step(float seconds) {
    isFresh = false;
    holds = holds > seconds ? holds - seconds : 0;
    if (holds <= 0 && !next.title.empty()) Show(Words(next));
}

// Streaks of light run across the card, and the title swells.
void EventCard::Strike(Impact impact) {
    if (!UiMotion::InterfaceEnabled()) return;
    streaks->New(impact == Hard ? "event-card__streaks event-card__streaks--hard"
                                : "event-card__streaks");
    UiMotion::Pop(*title, impact == Hard ? 1.08f : 1.025f, impact == Hard ? 850 : 500);
}

static std::string AnswerTitle(const MomentResult& answer) {
    if (!answer.headline.empty()) return answer.headline;
    return answer.goal       ? L::T("ТВОЙ ГОЛ!")
           : answer.assist   ? L::T("ГОЛЕВАЯ ПЕРЕДАЧА")
           : answer.mateShot ? L::T("МОМЕНТ СОЗДАН")
           : answer.success  ? L::T("ПОЛУЧИЛОСЬ!")
                             : L::T("НЕ УДАЛОСЬ");
}

static bool IsGoal(const MatchEvent& event) {
    return event.type == MatchEventType::TeamGoal || event.type == MatchEventType::OpponentGoal;
}

static std::string TitleOf(const MatchNews& news) {
    const std::optional<MatchChance>& chance = news.event.chance;
    if (chance && chance->start == ChanceStart::Penalty && !IsGoal(news.event))
        return L::T("ПЕНАЛЬТИ");
    switch (news.event.type) {
        case MatchEventType::TeamGoal:
            return L::T("ГОЛ!");
        case MatchEventType::OpponentGoal:
            return L::T("ПРОПУЩЕН ГОЛ");
        case MatchEventType::Card:
            return news.card == MatchNews::Card::Injury ? L::T("ТРАВМА") : L::T("КАРТОЧКА");
        case MatchEventType::PlayerAction:
            return L::T("ТВОЁ ДЕЙСТВИЕ");
        case MatchEventType::Substitution:
            return L::T("ЗАМЕНА");
        case MatchEventType::Shootout:
            return L::T("СЕРИЯ ПЕНАЛЬТИ");
        case MatchEventType::Chance:  // or an attack that never came so far
            return chance->end == ChanceEnd::NoShot ? L::T("ХОД МАТЧА") : L::T("МОМЕНТ У ВОРОТ");
        default:
            return L::T("ХОД МАТЧА");
    }
}

void EventCard::TellAnswer(const MatchNews& news, float pace) {
    std::string about = L::T("ТВОЁ ДЕЙСТВИЕ");
    const MomentResult& answer = *news.answer;
    // Whoever is praised for a miss wants to know why.
    const bool missedWell =
        !answer.success && answer.moment && answer.moment->isGoalAttempt && news.ratingChange > 0;
    const std::string change = L::Num(news.ratingChange, "+0.0;−0.0");
    if (std::abs(news.ratingChange) >= 0.05f)
        about += " · " + (missedWell ? std::string(L::T(RatingEntry::DangerousShots)) + " " + change
                                     : L::F("Рейтинг {0}", change));
    const bool good = answer.success || answer.penaltyWon;
    const Words due = isFresh && last.mustBeRead ? last : Words{};
    Show({about, AnswerTitle(answer), answer.Ending(), good ? Words::Own : Words::Warning});
    next = due;  // what it has cost him: a card, a goal
    Strike(answer.goal || answer.assist || answer.penaltyWon ? Hard : Light);
    holds = 1.5f * pace;
}

void EventCard::TellBeginning(const MatchEvent& event) {
    if (!event.chance) return Show({L::T("ТВОЁ ДЕЙСТВИЕ"), event.text, "", Words::Own});
    Show({L::F("{0}′ · МАТЧ", event.minute), L::T("ОПАСНАЯ АТАКА"), L::T("МОМЕНТ У ВОРОТ"),
          event.chance->own ? Words::Own : Words::Rival});
}

bool EventCard::TellEvent(const MatchNews& news, float pace) {
    const MatchEvent& event = news.event;
    const bool goal = IsGoal(event);
    const bool seen = event.chance && event.chance->end != ChanceEnd::NoShot;
    const bool info = event.type == MatchEventType::Info;
    const bool loud = goal || seen || event.type == MatchEventType::Card ||
                      event.type == MatchEventType::Substitution ||
                      event.type == MatchEventType::Shootout;
    const auto edge = event.chance ? event.chance->own ? Words::Own : Words::Rival
                      : event.type == MatchEventType::Card ? Words::Warning
                                                           : Words::Nobody;
    const bool against =
        event.type == MatchEventType::Card || event.type == MatchEventType::OpponentGoal;
    const Words words{L::F("{0}′ · МАТЧ", event.minute), TitleOf(news), event.text, edge, against};
    if (!loud && (isFresh || (holds > 0 && !info))) {
        if (info) next = words;
        return false;
    }
    Show(words);
    if (goal || event.type == MatchEventType::Chance) Strike(goal ? Hard : Light);
    isFresh = loud || info || event.type == MatchEventType::Chance;
    if (loud || info) holds = 1.4f * pace;
    return true;
}

bool EventCard::Tell(const MatchNews& news, const LiveMatch& match) {
    const float pace = 1 / static_cast<float>(std::max(1, match.Speed()));
    const MatchEvent& event = news.event;
    if (news.answer) {
        TellAnswer(news, pace);
    } else if (news.byCoach) {
        Show({L::F("{0}′ · БРОВКА", event.minute), L::T("ТРЕНЕР С БРОВКИ"), event.text});
        holds = 1.2f * pace;
    } else if (news.begins) {
        TellBeginning(event);
    } else {
        return TellEvent(news, pace);
    }
    return true;
}
