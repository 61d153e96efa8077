#include "UI/Screens/Match/EventCard.h"

#include <algorithm>
#include <cmath>

#include "Core/L.h"
#include "UI/Art/Colours.h"
#include "UI/Kit/UiMotion.h"
#include "UI/Pitch/PitchKits.h"
#include "UI/Screens/Match/LiveMatch.h"
#include "UI/Screens/Match/MatchWords.h"

void EventCard::Fill(Element& parent, const LiveMatch& match, const PitchKits& kits) {
    for (const bool own : {true, false})
        colours[own ? Words::Own : Words::Rival] = Css(KitColours::Bright(kits.Side(own).shirt));
    card = &parent.New("event-card");
    card->SetRole("status");  // read out when it changes
    eyebrow = &card->NewLabel("event-card__eyebrow t-mini");
    title = &card->NewLabel("event-card__title fit");
    text = &card->NewLabel("event-card__text");
    if (last.title.empty()) {
        const std::string occasion = MatchWords::Occasion(match.Engine().setup);
        last = {occasion.empty() ? L::T("ХОД МАТЧА") : occasion, L::T("СТАРТОВЫЙ СВИСТОК"),
                L::T("Матч начинается.")};
    }
    Show(last);
}

void EventCard::Show(const Words& words) {
    last = words;
    eyebrow->SetText(words.eyebrow);
    title->SetText(words.title);
    text->SetText(words.text);
    if (words.side == Words::Nobody)
        card->Unset(Style::BorderLeftColor);
    else
        card->Set(Style::BorderLeftColor, colours[words.side]);
    UiMotion::Reveal(*card, 7);
}

static std::string AnswerTitle(const MomentResult& answer) {
    if (!answer.headline.empty()) return answer.headline;
    return answer.goal      ? L::T("ТВОЙ ГОЛ!")
           : answer.assist  ? L::T("ГОЛЕВАЯ ПЕРЕДАЧА")
           : answer.success ? L::T("ПОЛУЧИЛОСЬ!")
                            : L::T("НЕ УДАЛОСЬ");
}

static std::string TitleOf(const MatchNews& news) {
    switch (news.event.type) {
        case MatchEventType::TeamGoal:
            return L::T("ГОЛ!");
        case MatchEventType::OpponentGoal:
            return L::T("ПРОПУЩЕН ГОЛ");
        case MatchEventType::Card:
            return news.card == MatchNews::Card::Injury ? L::T("ТРАВМА") : L::T("КАРТОЧКА");
        case MatchEventType::PlayerAction:
            return L::T("ТВОЁ ДЕЙСТВИЕ");
        case MatchEventType::Chance:
            return L::T("МОМЕНТ У ВОРОТ");
        default:
            return L::T("ХОД МАТЧА");
    }
}

void EventCard::Tell(const MatchNews& news, const LiveMatch& match) {
    const float pace = 1 / static_cast<float>(std::max(1, match.Speed()));
    if (news.answer) {
        std::string about = L::T("ТВОЁ ДЕЙСТВИЕ");
        if (std::abs(news.ratingChange) >= 0.05f)
            about += " · " + L::F("Рейтинг {0}", L::Num(news.ratingChange, "+0.0;−0.0"));
        Show({about, AnswerTitle(*news.answer), news.answer->text, Words::Own});
        holds = 1.5f * pace;
        return;
    }
    const MatchEvent& event = news.event;
    if (news.byCoach) {
        Show({L::F("{0}′ · БРОВКА", event.minute), L::T("ТРЕНЕР С БРОВКИ"), event.text});
        holds = 1.2f * pace;
        return;
    }
    if (news.begins)
        return Show({L::F("{0}′ · МАТЧ", event.minute), L::T("ОПАСНАЯ АТАКА"),
                     L::T("МОМЕНТ У ВОРОТ"), event.chance->own ? Words::Own : Words::Rival});
    const bool goal =
        event.type == MatchEventType::TeamGoal || event.type == MatchEventType::OpponentGoal;
    const bool matters =
        goal || event.type == MatchEventType::Card || event.type == MatchEventType::Info;
    if (!matters && holds > 0) return;
    const auto side = event.chance ? event.chance->own ? Words::Own : Words::Rival : Words::Nobody;
    Show({L::F("{0}′ · МАТЧ", event.minute), TitleOf(news), event.text, side});
    if (matters) holds = 1.4f * pace;
}
