#include "UI/Screens/Match/FeedWords.h"

#include <cstdlib>

#include "Core/L.h"
#include "Match/MatchChronicle.h"
#include "Platform/Text.h"
#include "Season/SeasonStakes.h"
#include "UI/Screens/Match/KnownMatch.h"

std::vector<std::string> FeedWords::Opening(const MatchSetup& setup) {
    std::vector<std::string> lines;
    const std::string why = setup.stakes ? SeasonStakes::Why(*setup.stakes) : "";
    const std::string_view venue = setup.neutral  ? L::T("на нейтральном поле")
                                   : setup.isHome ? L::T("дома")
                                                  : L::T("в гостях");
    const std::string whistle =
        setup.opponentName.empty()
            ? std::string(L::T("Стартовый свисток. Удачи!"))
            : L::F("Соперник — «{0}» ({1}). Стартовый свисток!", setup.opponentName, venue);
    const GreatDay& day = setup.greatDay;
    lines.push_back(Text::Sentences(
        {day.Exists() ? Text::UpperFirst(day.name) + "." : "", day.meaning, why, whistle}));

    std::vector<std::string> mates, partners;
    for (const auto& [name, club] : setup.formerTeammates)
        mates.push_back(L::F("{0} (вы играли вместе в клубе «{1}»)", name, club));
    for (const auto& [name, club] : setup.nationalPartners)
        partners.push_back(name);
    if (!mates.empty())
        lines.push_back(L::F("В составе соперника — {0}.", Text::Join(mates, ", ")));
    if (!partners.empty())
        lines.push_back(
            L::F("Партнёры по сборной в составе соперника: {0}.", Text::Join(partners, ", ")));
    return lines;
}

std::string FeedWords::CoachShout(const KnownMatch& match, int lead, bool discouraged, bool first,
                                  std::vector<std::string>& told) {
    static constexpr const char* kDiscouraged[] = {
        "Тренер подбадривает с бровки: «Не вешай нос, играй проще — следующий момент твой!»",
        "Тренер подзывает тебя рукой: «Забыл? Я тоже. Играй».",
        "Тренер кричит тебе с бровки: «Проще! Ещё проще!»",
        "Тренер показывает тебе на мяч: «Вот он. Следующий тоже твой».",
    };
    static constexpr const char* kTense[] = {
        "Тренер кричит с бровки: «Соберитесь, последние минуты решают всё!»",
        "Тренер кричит с бровки: «Кто сядет, тот завтра бегает!»",
        "Тренер стучит по часам: «Они ещё идут!»",
        "Тренер кричит с бровки: «Считать будем потом. Играть!»",
    };
    static constexpr const char* kBehind[] = {
        "Тренер машет руками с бровки: «Выше прессинг, нужно сравнивать!»",
        "Тренер машет руками с бровки: «Вперёд! Сзади нас никто не ждёт!»",
        "Тренер показывает на чужие ворота: «Вон они. Для тех, кто забыл».",
        "Тренер кричит с бровки: «Мяч вперёд, ноги за ним!»",
    };
    static constexpr const char* kAhead[] = {
        "Тренер хлопает у бровки: «Отлично, держим темп и не садимся глубоко!»",
        "Тренер кричит с бровки: «Кто разрешил отходить назад?»",
        "Тренер показывает на табло: «Красиво. Теперь так же, но дольше».",
        "Тренер кричит с бровки: «Ещё один, и я сяду!»",
    };
    const int difference = match.team - match.opponent;
    const auto any = [&told](const auto& shouts) {
        return std::string(L::T(MatchChronicle::LeastRead(shouts, told)));
    };
    if (discouraged) return any(kDiscouraged);
    if (match.IsTense() && std::abs(lead) <= 1) return any(kTense);
    if (match.minute >= 62 && lead < 0) return any(kBehind);
    if (match.minute >= 55 && lead > 0 && difference > 0 && first) return any(kAhead);
    return {};
}
