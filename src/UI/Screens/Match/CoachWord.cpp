#include "UI/Screens/Match/CoachWord.h"

#include "Match/MatchChronicle.h"
#include "Match/MatchSetup.h"
#include "Platform/Lists.h"
#include "Season/SeasonStakes.h"

namespace {

constexpr float kClearly = 6;  // stronger, by so much

bool IsCoach(const MatchSetup& setup, MatchTaskCoachStyle style) {
    return setup.taskCoach && setup.taskCoach->style == style;
}

// When a sentence is true; the others always are.
struct Occasion {
    bool (*holds)(const MatchSetup&);
    std::vector<const char*> words;
};
const std::vector<Occasion>& Occasions() {
    static const std::vector<Occasion> occasions = {
        {[](const MatchSetup& day) { return day.mark == MatchMark::Derby; },
         {"В дерби я ничего не объясняю. Посмотри на трибуны.",
          "Мой сосед болеет за них. Нам с ним ещё в лифте ехать."}},
        {[](const MatchSetup& day) { return day.mark == MatchMark::FormerClub; },
         {"Они помнят, какой ты был. Покажи, какой стал."}},
        {[](const MatchSetup& day) { return day.mark == MatchMark::Revenge; },
         {"В прошлый раз их вратарь танцевал. Я запомнил."}},
        {[](const MatchSetup& day) { return day.stakes && day.stakes->Exists(); },
         {"Таблицу ты видел. Добавить мне нечего.", "Считать очки буду я. Ты их принеси."}},
        {[](const MatchSetup& day) {
             const bool first = day.firstLegTeamGoals + day.firstLegOpponentGoals == 0;
             return day.knockout && first;
         },
         {"Второй попытки в таких матчах не дают. Я узнавал.",
          "Проиграем, и завтра выходной. Мне он не нужен."}},
        {[](const MatchSetup& day) { return day.opponentStrength - day.teamStrength >= kClearly; },
         {"Они сильнее. Но мяч на поле один.", "Пусть подержат мяч. Он тяжёлый."}},
        {[](const MatchSetup& day) { return day.teamStrength - day.opponentStrength >= kClearly; },
         {"Газеты их уже похоронили. Они читают газеты.",
          "Первые десять минут слабых соперников не бывает."}},
        {[](const MatchSetup& day) { return day.energy01 < 0.5f; },
         {"Ноги у тебя тяжёлые, вижу. Беги головой."}},
        {[](const MatchSetup& day) { return !day.isHome && !day.neutral; },
         {"Нас здесь не любят. Можно не стараться понравиться.",
          "Их трибуны будут петь. Слова учить необязательно.",
          "Автобус назад один. После поражения он едет дольше."}},
        {[](const MatchSetup& day) { return IsCoach(day, MatchTaskCoachStyle::Result); },
         {"После матча назови мне счёт. Остальное я забуду.",
          "Красиво не надо. Надо, чтобы табло нам нравилось."}},
        {[](const MatchSetup& day) { return IsCoach(day, MatchTaskCoachStyle::Worker); },
         {"После матча я выжму твою майку.", "Пробежишь меньше вратаря, я узнаю."}},
    };
    return occasions;
}

// On a day that has a name he speaks of nothing else.
using Day = GreatDay::Kind;
const std::vector<std::pair<Day, std::vector<const char*>>>& OfGreatDays() {
    static const std::vector<std::pair<Day, std::vector<const char*>>> words = {
        {Day::Opening,
         {"Чемоданы я велел разобрать. Мы сюда надолго.",
          "Дома сегодня никто не работает. Дай им повод.",
          "Гимн пой громко. Забудешь слова, пой громче."}},
        {Day::Knockout,
         {"Самолёт домой уже заправили. Пусть летит без нас.",
          "Кто-то сегодня сдаёт ключ от номера. Я свой потерял.",
          "Мой телефон выключен. Включу после финала.",
          "Проиграем, и я увижу отпуск. Не показывай мне его."}},
        {Day::Final,
         {"Кубок у выхода на поле. До свистка руками не трогать.",
          "Второе место я занимал. Медаль лежит дома под ножкой стола.",
          "Ворота как на тренировке. Только людей вокруг больше."}},
        {Day::Title,
         {"Конфетти я спрятал. Где, скажу после свистка.",
          "Соседний матч не слушать. Радио я забрал."}},
        {Day::Promotion,
         {"Дивизионом выше в душе горячая вода. Я проверял.",
          "Автобус на тот сезон я уже выбрал. Дорогой."}},
        {Day::Survival,
         {"Дивизионом ниже я работал. Там сам стрижёшь газон.",
          "Президент клуба не спит третью ночь. Дай человеку поспать."}},
    };
    return words;
}

// To whoever starts and to whoever comes on.
constexpr const char* kAnyTime[] = {
    "Первый мяч отдай своему. Дальше придумаешь.",
    "Буду махать руками, не смотри. Играй.",
    "Потерял мяч, беги за ним. Извинишься в раздевалке.",
    "Всё записано. Прочитай и верни листок.",
    "Не знаешь, что делать, отдай и откройся.",
    "Судья любит свистеть. Руки держи при себе.",
    "Шнурки завязал? Тогда к делу.",
    "Проверь своего в первом же стыке.",
    "На табло не смотри. Это моя работа.",
    "Вчера на доске ты стоял правильно. Повтори.",
    "Кричи. Я не услышу, а они услышат.",
    "Вопросы есть? Ответы после матча.",
};
constexpr const char* kFromStart[] = {
    "Сделай своё — и я это запомню.",
    "На первых минутах без геройства. На последних разрешаю.",
};
constexpr const char* kFromBench[] = {
    "Выходишь на {0}-й. Вот что мне от тебя нужно.",
    "Ты всё видел со скамейки. {0}-я минута, твоя очередь.",
    "{0}-я минута. Свежие ноги на поле одни, и они твои.",
};

const char* AnyWord(std::span<const char* const> ofHisTime, std::vector<std::string>& told) {
    std::vector<const char*> words(std::begin(kAnyTime), std::end(kAnyTime));
    words.insert(words.end(), ofHisTime.begin(), ofHisTime.end());
    return MatchChronicle::LeastRead(words, told);
}

}  // namespace

const char* CoachWord(const MatchSetup& setup, int matchesPlayed, std::vector<std::string>& told) {
    if (setup.enterMinute > 0) return AnyWord(kFromBench, told);
    for (const auto& [kind, words] : OfGreatDays())
        if (kind == setup.greatDay.kind) return MatchChronicle::LeastRead(words, told);
    std::vector<const char*> words;
    for (const Occasion& occasion : Occasions())
        if (occasion.holds(setup))
            words.insert(words.end(), occasion.words.begin(), occasion.words.end());
    std::erase_if(words, [&](const char* word) { return Contains(told, word); });
    // Every other time he has something to say about the day, if he has not said it lately.
    const bool aboutTheDay = matchesPlayed % 2 == 0 && !words.empty();
    return aboutTheDay ? MatchChronicle::LeastRead(words, told) : AnyWord(kFromStart, told);
}
