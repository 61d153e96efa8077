#include "UI/Kit/HelpTopics.h"

#include <algorithm>
#include <iterator>

#include "Core/L.h"
#include "Core/Plural.h"
#include "Data/BalanceConfig.h"
#include "Data/LifeDefs.h"

namespace {

// A line stands here, or is made from the balance where it tells of real numbers.
struct Line {
    std::string_view text;
    std::string (*make)(const BalanceConfig&) = nullptr;

    constexpr Line(const char* text = "") : text(text) {}
    constexpr Line(std::string (*make)(const BalanceConfig&)) : make(make) {}
};

std::string Fade(const BalanceConfig& balance) {
    return L::F("Впечатление тает за {0} и сгорает при смене клуба или тренера.",
                Plural::Of(balance.friendlyFadeRounds, "тур", "тура", "туров"));
}

std::string Slots(const BalanceConfig& balance) {
    const std::vector<int>& steps = balance.perkSlotOvrSteps;
    if (steps.empty()) return L::F("Мест {0}.", balance.perkSlotsBase);
    std::string list;
    for (size_t i = 0; i < steps.size(); ++i) {
        if (i > 0) list += i + 1 < steps.size() ? ", " : " " + L::T("и") + " ";
        list += std::to_string(steps[i]);
    }
    return L::F("Мест для навыков: {0}. Ещё одно откроется при OVR {1}.", balance.perkSlotsBase,
                list);
}

std::string Tasks(const BalanceConfig& balance) {
    const auto [least, most] = std::minmax({balance.demandTasksStarter, balance.demandTasksLeader,
                                            balance.demandTasksRotation, balance.demandTasksSquad});
    if (least == most)
        return L::F("На сезон у клуба {0}.", Plural::Of(least, "задача", "задачи", "задач"));
    return L::F("На сезон у клуба {0}–{1} задач.", least, most);
}

std::string Sponsors(const BalanceConfig&) {
    return L::F("До {0} контрактов одновременно — по одному на категорию брендов.",
                static_cast<int>(EnumTypeOf(SponsorCategory{}).entries.size()));
}

std::string Drinks(const BalanceConfig& balance) {
    return L::F("Напитки быстро возвращают энергию — не больше {0} в неделю.",
                balance.drinksPerWeek);
}

std::string Programme(const BalanceConfig&) {
    return L::F("Программа оплачивается сразу за {0} и сама не продлевается.", Plural::Weeks(4));
}

std::string Offers(const BalanceConfig&) {
    return L::F("{0} предложений раз в полгода — 1 июля и 1 января.", 5);
}

std::string Investments(const BalanceConfig&) {
    return L::F("Одновременно — не больше {0} вложений.", 2);
}

constexpr bool kToCome = true;  // its page: nobody would find what the card explains

struct Topic {
    std::string_view id, title;
    Line lines[4];
    bool toCome = false;
};

constexpr Topic kTopics[] = {
    {"match.week",
     "Неделя",
     {"Тренировка даёт XP, отдых возвращает энергию — выбери перед матчем.",
      "Усталость и плохой настрой снижают шансы в моментах матча.",
      "В основу ставят того, у кого выше оценка тренера, — смотри «Решение тренера».",
      "«Листать дни» идёт до ближайшего матча или решения."}},
    {"match.preseason",
     "Сборы",
     {"За 3 и за 2 недели до старта сезона — товарищеские матчи.",
      "Оценка за матч и задания тренера дают впечатление — плюс в споре за место.", Fade,
      "Статистика и премии в товарищеских не считаются."}},
    {"videduvor",
     "Videduvor",
     {"Лента — посты клубов, изданий, игроков и болельщиков.",
      "Подпишись на клуб или издание — его посты будут в «Подписках».",
      "На критику: спокойно — растёт настрой, резко — подписчики, но тренер злится.",
      "В «Сообщениях» — личные просьбы и предложения, некоторые стоят денег."},
     kToCome},
    {"training.attributes",
     "Атрибуты",
     {"Атрибут растёт за XP, и чем он выше, тем дороже следующее очко.",
      "OVR поднимают те атрибуты, которые важны на твоей позиции.",
      "Фокус развития отдаёт часть XP каждой тренировочной недели одному атрибуту.",
      "С возрастом физика и техника уходят, хладнокровие и лидерство растут."}},
    {"training.skills",
     "Навыки",
     {"Навык покупается за XP один раз, навсегда.", "В матче работают только выбранные навыки.",
      Slots}},
    {"profile.contracts.club",
     "Мой клуб",
     {"Зарплата приходит каждую неделю, премии — за то, что записано в контракте.",
      "Раз в сезон можно поговорить с клубом: о новом контракте, аренде или уходе.",
      "Контракт кончается 30 июня — решай заранее, где играть дальше."}},
    {"profile.contracts.transfers",
     "Трансферы",
     {"Сначала клуб присматривается, и только потом приходит предложение.",
      "Переход возможен, пока открыто трансферное окно.",
      "Смотри не только на зарплату, но и на роль: на скамейке не растут.",
      "Сумма отступных в контракте — цена, за которую клуб обязан тебя отпустить."}},
    {"profile.contracts.ads",
     "Реклама",
     {"Бренды платят каждую неделю, пока действует договор.", Sponsors,
      "Новые предложения приходят между матчами."}},
    {"profile.people.agent",
     "Агенты",
     {"Агент торгуется за тебя и берёт долю с зарплаты.",
      "У каждого агента своя сильная сторона — выбирай под то, что нужно сейчас.",
      "Дай агенту задание, и он будет искать именно это."}},
    {"profile.people.coach",
     "Тренер",
     {"Личный тренер добавляет XP к каждой тренировочной неделе.",
      "Лучшие тренеры работают только с известными игроками."}},
    {"profile.people.marketer",
     "Маркетолог",
     {"Маркетолог находит рекламу и берёт за это долю.",
      "От его умения зависит, сколько заплатят бренды.",
      "Дай ему задание, и предложения станут ближе к тому, что ты хочешь."}},
    {"profile.career",
     "Карьера",
     {"Здесь все твои сезоны: матчи, голы, передачи и оценки.",
      "Трофеи и личные награды остаются навсегда."}},
    {"club.tasks",
     "Задачи клуба",
     {Tasks, "Выполненная задача приносит деньги, личная — ещё и доверие тренера.",
      "Провал личной задачи, кроме трудной, снижает доверие."}},
    {"club.trust",
     "Доверие",
     {"Доверие тренера помогает попасть в состав, когда вы с соперником равны.",
      "Команда и болельщики помнят игру, поступки и слова прессе.",
      "Если доверяют все трое, тебе могут предложить капитанскую повязку."}},
    {"club.table",
     "Таблица",
     {"Цвет у места показывает, куда оно ведёт: в еврокубки, стыки или вылет.",
      "При равенстве очков порядок решают правила этой страны.",
      "Нажми на клуб, чтобы узнать о нём больше.",
      "Места в таблице решают, сколько клубу платить и кого покупать."}},
    {"club.national",
     "Сборная",
     {"В сборную зовут за форму, голы и уровень клуба.",
      "У тренера сборной своё доверие: его зарабатывают в её матчах."},
     kToCome},
    {"life.today",
     "Сегодня",
     {"Здесь видно, что ждёт твоего решения вне поля.",
      "Свободное время недели можно потратить на одно занятие."}},
    {"life.people",
     "Близкие",
     {"Близкие поддерживают, когда не идёт игра, — если ты о них помнишь.",
      "Встречи и звонки сближают, долгое молчание отдаляет."}},
    {"life.comfort.things",
     "Жильё и авто",
     {"Жильё и машина помогают восстанавливаться и держат настрой.",
      "За них платят и каждую неделю — считай не только цену.",
      "Работает только то, чем ты пользуешься сейчас; лишнее можно продать."}},
    {"life.comfort.recovery",
     "Восстановление",
     {Drinks, "Сильные напитки открываются с ростом репутации.",
      "Отпуск или курорт для сборов — только в межсезонье, что-то одно за год.",
      "Лечение можно купить, когда есть травма."}},
    {"life.comfort.help",
     "Помощь",
     {Programme, "Неиспользованные недели можно вернуть.",
      "Встреча с психологом — разовая, занимает занятие недели."}},
    {"life.money",
     "Вложения",
     {Offers, Investments, "Деньги вернутся только в конце срока.",
      "Выше риск — больше прибыль и шанс потерять всё."}},
    {"life.path",
     "Путь",
     {"Личные проекты — то, что останется после футбола: дом, семья, поле во дворе детства.",
      "Проект идёт по шагам: замысел, план, вклад."}},
    {"life.chronicle",
     "Хроника",
     {"Здесь записано всё важное: покупки, наймы, вложения, события в семье и договоры."}},
};

}  // namespace

std::vector<std::string_view> HelpTopics::Ids() {
    std::vector<std::string_view> ids;
    for (const Topic& topic : kTopics)
        ids.push_back(topic.id);
    return ids;
}

std::optional<HelpTopic> HelpTopics::Get(std::string_view id, const BalanceConfig& balance) {
    const Topic* topic = std::find_if(std::begin(kTopics), std::end(kTopics),
                                      [id](const Topic& one) { return one.id == id; });
    if (topic == std::end(kTopics)) return std::nullopt;
    HelpTopic card{std::string(id), L::T(topic->title), {}, topic->toCome};
    for (const Line& line : topic->lines) {
        if (line.make)
            card.items.push_back(line.make(balance));
        else if (!line.text.empty())
            card.items.push_back(L::T(line.text));
    }
    return card;
}
