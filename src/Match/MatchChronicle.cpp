#include "Match/MatchChronicle.h"

#include <algorithm>
#include <cstdlib>

#include "Core/L.h"
#include "Match/MatchMark.h"
#include "Platform/Lists.h"
#include "Platform/Random.h"

namespace MatchChronicle {

static constexpr const char* kNeutral[] = {
    "Игра идёт в центре поля, обе команды присматриваются.",
    "Мяч ходит поперёк — ни одна из команд не спешит вскрываться.",
    "Вязкий отрезок: борьба, подборы, потери с обеих сторон.",
    "Команды разменялись атаками, но до штрафных дело не дошло.",
    "Средняя линия перекрыта, длинные передачи никого не находят.",
    "Темп сбавили: обе скамейки что-то кричат своим.",
    "Единоборство в центре — судья дал играть.",
    "Мяч ушёл за боковую, идёт долгий вброс.",
    "Обе команды поджали линии, пространства нет.",
    "Осторожный футбол: назад пасуют чаще, чем вперёд.",
    "Пара обрезок подряд с обеих сторон — игра рваная.",
    "Соперники бьются в центре, счёт пока не меняется.",
    "Мяч подолгу гуляет между защитниками.",
    "Ни одна атака не доходит до чужой трети.",
    "Судья успокаивает разгорячившихся — игра идёт на грани.",
};
static constexpr const char* kOwnPressure[] = {
    "Твоя команда прижала соперника к его штрафной.",
    "Вы держите мяч, соперник только отбивается.",
    "Ещё одна атака вашей команды вязнет в чужой штрафной.",
    "Игра идёт на половине соперника — он не может выйти из-под давления.",
    "Ваши фланги идут вперёд, соперник садится всё ниже.",
    "Угловой в вашу пользу — соперник выносит мяч подальше.",
    "Соперник выбивает мяч в аут, лишь бы сбить темп.",
    "Вратарь соперника тянет время на выносе.",
    "Ваша команда владеет мячом почти безраздельно.",
    "Соперник фолит в центре, чтобы остановить вашу атаку.",
    "Тренер соперника гонит команду вперёд — своих не слышат.",
    "Трибуны гонят вашу команду вперёд.",
    "Вы разыгрываете штрафной у чужой штрафной — соперник выносит.",
    "Соперник тратит на вбрасывание втрое больше обычного.",
};
static constexpr const char* kOpponentPressure[] = {
    "Соперник забрал мяч и катает его на вашей половине.",
    "Ваша команда садится назад и отбивается.",
    "Соперник давит по флангам, ваши защитники выносят мяч.",
    "Атака соперника захлёбывается на подступах к штрафной.",
    "Ваш вратарь выбивает мяч подальше — передышка нужна всем.",
    "Угловой у ваших ворот — обошлось, мяч выбили.",
    "Соперник разыгрывает штрафной, ваша стенка держит.",
    "Ваша команда фолит в центре, чтобы сбить чужую атаку.",
    "Соперник владеет мячом, вы бегаете за ним.",
    "Ваши держат линию, соперник раз за разом попадает в офсайд.",
    "Трибуны соперника ревут — их команда пошла вперёд.",
    "Ваш тренер кричит с бровки: линии разорваны.",
    "Мяч всё время у чужих полузащитников.",
    "Ваша оборона отбивается, но пока держится.",
};
static constexpr const char* kCharged[] = {
    "Трибуна гудит не переставая — в таком шуме своих не слышно.",
    "Стык в центре поля, и оба поднимаются дольше, чем нужно.",
    "Судья отводит двоих в стороны и что-то говорит обоим.",
    "Скамейки вскочили на ровной передаче — сегодня заводятся с полуслова.",
    "Капитаны о чём-то договариваются у центрального круга.",
    "Мяч ушёл за боковую, а спорят всё ещё трое.",
    "На трибунах подняли баннер, игру на полминуты остановили.",
    "Каждое единоборство встречают свистом — своих заводят, чужих давят.",
};
// The last two name substitutions, which only come in the second half.
static constexpr const char* kStoppage[] = {
    "Фол в центре поля, игра остановлена.",
    "Игрок соперника получает жёлтую за грубый подкат.",
    "Судья долго объясняется с капитанами.",
    "На поле выбегает врач — обошлось, игрок поднялся.",
    "Игрок соперника лежит, судья остановил игру.",
    "Мяч улетел на трибуны, ждут новый.",
    "Судья отменяет атаку — офсайд.",
    "Спор из-за вбрасывания: судья отдаёт мяч сопернику.",
    "Жёлтая карточка вашему партнёру за срыв атаки.",
    "Пауза: судья поправляет что-то в наушнике.",
    "У соперника замена.",
    "Замена в вашей команде.",
};
static constexpr const char* kLateLeading[] = {
    "Ваша команда тянет время у углового флажка.",
    "Тренер снимает атакующего и выпускает свежего защитника.",
    "Вы садитесь всей командой назад — надо довести до свистка.",
    "Соперник идёт вперёд большими силами, вы отбиваетесь.",
    "Ваш вратарь не спешит вводить мяч, трибуны довольны.",
    "Каждый вынос ваша команда встречает как маленькую победу.",
};
static constexpr const char* kLateTrailing[] = {
    "Времени всё меньше, ваша команда идёт вперёд большими силами.",
    "Тренер выпускает ещё одного нападающего — терять нечего.",
    "Соперник тянет время при каждой возможности.",
    "Ваши защитники подключаются к атакам — сзади пусто.",
    "Игра сломалась: длинные забросы в чужую штрафную.",
    "Трибуны свистят: соперник опять лёг после стыка.",
};
static constexpr const char* kLateLevel[] = {
    "Концовка нервная: обе команды боятся ошибиться.",
    "Обе скамейки на ногах — счёт может измениться в любую секунду.",
    "Игра пошла на встречных курсах, о защите обе команды забыли.",
    "Судья добавит несколько минут — на поле это чувствуют.",
    "Каждая потеря мяча встречается стоном трибун.",
};

constexpr size_t kSubstitutionLines = 2;

const Bank Neutral = kNeutral;
const Bank OwnPressure = kOwnPressure;
const Bank OpponentPressure = kOpponentPressure;
const Bank Charged = kCharged;
const Bank StoppageWithSubs = kStoppage;
const Bank Stoppage = Bank(kStoppage).first(std::size(kStoppage) - kSubstitutionLines);
const Bank LateLeading = kLateLeading;
const Bank LateTrailing = kLateTrailing;
const Bank LateLevel = kLateLevel;

static Bank LateBank(int scoreDiff) {
    if (scoreDiff > 0) return LateLeading;
    return scoreDiff < 0 ? LateTrailing : LateLevel;
}

static Bank Choose(const Context& context, Random& random) {
    if (random.Happens(0.22)) return context.minute <= 45 ? Stoppage : StoppageWithSubs;
    if (context.mark != MatchMark::None && random.Happens(0.2)) return Charged;
    if (context.minute >= 75 && random.Happens(0.55)) return LateBank(context.scoreDiff);
    const double pressure = static_cast<double>(context.ownPressure01);
    const double mood = random.NextDouble();
    if (mood < pressure - 0.2) return OwnPressure;
    return mood > pressure + 0.2 ? OpponentPressure : Neutral;
}

// What must be so for a line to be true; the others always are.
struct Condition {
    std::string_view line;
    bool (*holds)(const Context&);
};
static bool OpponentLoses(const Context& now) {
    return now.scoreDiff > 0;
}
static bool StillClose(const Context& now) {
    return std::abs(now.scoreDiff) <= 2;
}
static bool Quiet(const Context& now) {
    return now.sinceChance >= 5;
}
static bool AtHome(const Context& now) {
    return now.isHome;
}
static constexpr Condition kConditions[] = {
    {"Игра идёт в центре поля, обе команды присматриваются.",
     [](const Context& now) { return now.minute <= 30 && Quiet(now); }},
    {"Команды разменялись атаками, но до штрафных дело не дошло.", Quiet},
    {"Соперники бьются в центре, счёт пока не меняется.",
     [](const Context& now) { return now.sinceGoal >= 10; }},
    {"Ни одна атака не доходит до чужой трети.", Quiet},
    {"Вратарь соперника тянет время на выносе.",
     [](const Context& now) { return !OpponentLoses(now); }},
    {"Соперник тратит на вбрасывание втрое больше обычного.",
     [](const Context& now) { return !OpponentLoses(now); }},
    {"Тренер соперника гонит команду вперёд — своих не слышат.", OpponentLoses},
    {"Трибуны гонят вашу команду вперёд.", AtHome},
    {"Ваша команда тянет время у углового флажка.", StillClose},
    {"Тренер снимает атакующего и выпускает свежего защитника.", StillClose},
    {"Вы садитесь всей командой назад — надо довести до свистка.", StillClose},
    {"Соперник идёт вперёд большими силами, вы отбиваетесь.", StillClose},
    {"Ваш вратарь не спешит вводить мяч, трибуны довольны.", AtHome},
    {"Времени всё меньше, ваша команда идёт вперёд большими силами.", StillClose},
    {"Соперник тянет время при каждой возможности.", StillClose},
    {"Трибуны свистят: соперник опять лёг после стыка.", AtHome},
    {"Судья добавит несколько минут — на поле это чувствуют.",
     [](const Context& now) { return now.minute >= 85; }},
};

static bool Fits(std::string_view line, const Context& now) {
    return std::none_of(std::begin(kConditions), std::end(kConditions),
                        [&](const Condition& one) { return one.line == line && !one.holds(now); });
}

// From the drawn line on, the first that fits and was not told yet.
static const char* Unread(Bank bank, size_t drawn, const Context& context,
                          const std::vector<const char*>& told) {
    for (size_t i = 0; i < bank.size(); ++i) {
        const char* line = bank[(drawn + i) % bank.size()];
        const bool wasTold = Contains(told, line);
        if (!wasTold && Fits(line, context)) return line;
    }
    return nullptr;
}

static const char* ToldLongestAgo(const Context& context, const std::vector<const char*>& told) {
    const auto fits = [&](const char* line) { return Fits(line, context); };
    const auto line = std::find_if(told.begin(), told.end(), fits);
    return line == told.end() ? Neutral[0] : *line;
}

std::string_view Line(const Context& context, Random& random, std::vector<const char*>& told) {
    const Bank bank = Choose(context, random);
    const auto drawn = static_cast<size_t>(random.Next(static_cast<int>(bank.size())));
    const char* line = Unread(bank, drawn, context, told);
    if (!line) line = Unread(Neutral, drawn, context, told);
    if (!line) line = ToldLongestAgo(context, told);
    std::erase(told, line);
    return L::T(told.emplace_back(line));
}

}  // namespace MatchChronicle
