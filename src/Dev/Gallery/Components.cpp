// Its texts are samples for developers, not shown to players.
#include "Context/WorldContext.h"
#include "Data/WorldDef.h"
#include "Dev/Gallery/Samples.h"
#include "Match/MatchFormula.h"
#include "Records/People.h"
#include "Records/World.h"
#include "UI/Art/ChallengeMedal.h"
#include "UI/Art/Icons.h"
#include "UI/Kit/OddsOption.h"
#include "UI/Kit/Parts.h"
#include "UI/Kit/Portraits.h"
#include "UI/Kit/RatingTone.h"
#include "UI/Screens/Shell/AchievementToasts.h"

using namespace Parts;
using enum StandingsService::Result;

namespace {

using Samples::Stand;

constexpr auto kNothing = [] {};
constexpr auto kNoChoice = [](int) {};

// A world on its first day, and clubs of all colours in it.
struct Clubs {
    explicit Clubs(const Content& content) : world{&content.world, &state} {
        for (const CountryDef& country : content.world.countries)
            for (const LeagueDef& division : country.divisions)
                for (const ClubEntry& club : division.clubs)
                    if (ids.size() < 8) ids.push_back(club.id);
    }
    WorldState state;
    WorldContext world;
    std::vector<std::string> ids;
};

void Words(Element& page) {
    SectionHead(page, "Текст", {.band = true});
    Element& block = Inset(page);
    Label(block, Type::Poster, "Победа");
    Label(block, Type::Kit, "27");
    Label(block, Type::Figure, "7,62");
    Label(block, Type::Title, "Страница");
    Label(block, Type::Verb, "Играть матч");
    Label(block, Type::Name, "Имя, вариант");
    Label(block, Type::Head, "Раздел, клуб");
    Label(block, Type::Value, "$6,4 млн", Tone::Gold);
    Label(block, Type::Strong, "Кнопка, строка", Tone::Good);
    Label(block, Type::Label, "Надпись над вещью");
    Label(block, Type::Mini, "Колонка, подпись");
    Label(block, Type::Body, "Предложение, которое читают.");
    Label(block, Type::Note, "Пояснение мельче.");
    Element& numbers = Line(block);
    for (int value : {42, 58, 70, 81, 93})
        RatingTone::Apply(Label(numbers, Type::Value, std::to_string(value)), value);
    RatingTone::SetNumericText(Label(block, Type::Note, ""), "Форма 82, соперник 64, класс 91");
}

void Heads(Element& page) {
    SectionHead(page, "Головы и переключатели", {.band = true});
    PageHead(page, "Жизнь", {.value = "$48 300", .aside = "Сб, 14 ноября"});
    PageHead(page, "Personenbezogene Daten",
             {.back = kNothing, .note = "Выбери, за кого играть. Остальные карьеры подождут."});
    Tabs(page, {"Игрок", "Контракты", {"Реклама", true}, "Карьера", "Достижения"}, 1, kNoChoice);
    Switch(page, {"Мой клуб", "Трансферы · 4", "Реклама · 2/4"}, 0, kNoChoice);
    SwitchRow(page, "Подготовка", {"Тренировка", "Отдых"}, 0, kNoChoice,
              {.state = "+24 XP · −энергия"});
    Toggle(page, "Переходы интерфейса", true, [](bool) {});
    Toggle(page, "Отчёты об ошибках", false, [](bool) {});
    Chips(page, {"Все · 30", "По карману · 11", "Открытые · 4"}, 0, kNoChoice);
}

void Moves(Element& page) {
    SectionHead(page, "Кнопки и билеты", {.band = true});
    Element& row = Buttons(Inset(page));
    Button(row, "Сравнить", kNothing);
    Button(row, "Закрыта", kNothing, {.enabled = false});
    Button(Inset(page), "Распределить опыт по позиции игрока", kNothing, {.wide = true});
    Element& line = Line(Inset(page));
    Button(line, "Удалить карьеру", kNothing, {.danger = true});
    Button(line, "Решение тренера ›", kNothing, {.link = true});
    Element& icons = Line(Inset(page));
    for (const char* glyph : {"back", "close", "search", "gear", "share", "help"})
        IconButton(icons, glyph, glyph, kNothing);
    IconButton(icons, "plus", "plus", kNothing, {.go = true});

    Element& card = Card(page);
    CardFacts(card).NewLabel("t-body", "Можно поговорить с клубом: один раз за сезон.");
    Parts::Move(card, "Discutir a proposta com o clube", kNothing);
    Element& closed = Card(page);
    CardAside(closed, "Отмена", kNothing);
    Parts::Move(closed, "Удалить", kNothing, {.danger = true});
    Parts::Move(Card(page), "Далее", kNothing, {.enabled = false});
    Element& signing = Card(page);
    CardFacts(signing).NewLabel("t-name", "Первый контракт");
    CardPaper(signing).NewLabel("t-label", "Подпись");
    Parts::Move(signing, "Подписать", kNothing, {.done = true});

    Element& picks = Card(page);
    Element& list = picks.New("card__facts card__facts--flush");
    Pick(list, "Тихий вечер", kNothing, {.note = "Энергия +8% · Настрой +2%"});
    Pick(list, "Вечер с командой", kNothing, {.note = "Доверие команды +1", .on = true});
    Pick(list, "Закрыта", kNothing, {.enabled = false});
    Parts::Move(picks, "Провести время", kNothing);
    Element& answers = Stubs(Inset(page));
    Stub(answers, "Угостить всех", kNothing, {.note = "$350"});
    Stub(answers, "В другой раз", kNothing);
    Element& tickets = Answers(page);
    Answer(tickets, "Достать билеты", kNothing, {.note = "Близость с родными +5 · Стоит $940"});
    Answer(tickets, "Закрыта", kNothing, {.note = "Нужно $940", .enabled = false});

    Element& options = Options(Inset(page));
    Option(options, "Спросить капитана", kNothing, {.hint = "Безопасно", .strength = 1});
    Option(options, "Отдать: он его заслужил", kNothing,
           {.hint = "Небольшая цена", .tone = ChoiceTone::Diplomatic, .strength = 2});
    Option(options, "Настоять на своём", kNothing,
           {.hint = "Есть шанс", .skill = "Лидерство 81", .tone = ChoiceTone::Risky});
    Option(options, "Высказать всё", kNothing, {.hint = "Дерзко", .tone = ChoiceTone::Bold});
    Option(options, "Закрыта", kNothing,
           {.hint = "Нужно доверие 60", .tone = ChoiceTone::Deal, .enabled = false});
    Element& taken = Options(Inset(page));
    Option(taken, "Выбрана", kNothing, {.tone = ChoiceTone::Deal});
    Option(taken, "Не выбрана", kNothing);
    ShowTaken(taken, 0);

    using MatchFormula::ChanceTone;
    Element& odds = Options(Inset(page));
    OddsOption(odds, "Пробить в дальний угол", kNothing,
               {.chance = 0.23f,
                .tone = ChanceTone::Open,
                .hint = "Есть шанс",
                .skill = "Завершение 68 · Самообладание 66",
                .way = "glyph--shot",
                .degrees = 39});
    OddsOption(odds, "Сыграть в стенку", kNothing,
               {.chance = 0.75f,
                .tone = ChanceTone::Sure,
                .hint = "Отличный шанс",
                .skill = "Пас 69 · Скорость 74",
                .way = "glyph--pass",
                .degrees = 222});
}

void ClubsAndPeople(const Stand& stand) {
    Element& page = stand.page;
    static const Clubs clubs(stand.content);
    const auto& [state, world, ids] = clubs;
    SectionHead(page, "Клубы и люди", {.band = true});
    Element& match = Slabs(page);
    ClubSlab(match, world, ids[0], SlabSize::Large,
             {.line = "дома · 3-е место", .form = {Win, Draw, Loss, Win, Win}});
    ClubSlab(match, world, ids[1], SlabSize::Large,
             {.line = "2-е место", .form = {Loss, Draw, Win}, .tap = kNothing});
    Versus(match);
    Element& list = Slabs(page);
    ClubSlab(list, world, ids[2], SlabSize::Row,
             {.line = "Дал слово: берут в ближайшее окно", .tap = kNothing});
    ClubSlab(list, world, ids[3], SlabSize::Row, {.end = "2025–27"});
    Route(page, world, ids[4], ids[5]);
    Route(page, world, ids[5], ids[6], {"Из клуба", "Новый клуб"});
    Element& panel = ClubPanel(page, world, ids[6], {.shirtNumber = 27, .shirtName = "Veresov"});
    Figure(panel, "$5 400", "в неделю · сейчас $3 120", FigureSize::Poster);
    Element& line = Line(panel);
    Label(line, Type::Note, "81 · топ чемпионата");
    Badge(line, "Выше");
    Element& seasons = Strip(panel);
    StripCell(seasons, "2027/28", "", {.on = true});
    StripCell(seasons, "2028/29", "");
    Label(ClubPanel(page, world, ids[7], {.unlit = true}), Type::Note, "Следят за выступлениями");
    Parts::Score(page, world, ids[0], ids[1], "2:1");

    const auto hero = Identity(page, "Вересов",
                               {.first = "Лука",
                                .note = "LW · Вестмар · 3-е",
                                .figureLabel = "OVR",
                                .figure = "78",
                                .rating = 78,
                                .badge = "★ Форма 8,1",
                                .number = 27});
    Portraits::RenderPlayerPortrait(hero.face, 17, {.shirt = stand.look});
    const auto agent = Identity(
        page, "Lindqvar-Sørensen",
        {.first = "Твой агент", .note = "Переговорщик · Пробивной", .figure = "71", .rating = 71});
    Portraits::RenderStaffPortrait(agent.face, PeopleRole::Agent, 1);
    const PersonRow you =
        Person(page, "Luka Veresov",
               {.state = "LW · 17 голов", .end = "7,6", .tone = Tone::Good, .you = true});
    Portraits::RenderPlayerPortrait(you.face, 17, {.shirt = stand.look});
    const PersonRow other = Person(page, "Мать", {.state = "Звонила в среду", .tap = kNothing});
    Portraits::RenderPlayerPortrait(other.face, 3);

    Element& table = Table(page, {"#", "", "Клуб", "И", "РМ", "Очки"});
    using enum StandingsService::Zone;
    const StandingsService::Zone zones[] = {
        Champion, Europe, Europe, EuropeSecond, None, None, RelegationPlayoff, Relegation};
    for (size_t i = 0; i < ids.size(); ++i)
        TableRow(table, world, ids[i],
                 {.place = static_cast<int>(i) + 1,
                  .badge = i == 1 ? "След." : "",
                  .cells = {"11", "+14"},
                  .points = std::to_string(30 - 3 * i),
                  .zone = zones[i],
                  .own = i == 2,
                  .cut = i == 0   ? Cut::Zone
                         : i == 5 ? Cut::Drop
                                  : Cut::None,
                  .tap = kNothing});
    Element& compare = Compare(page, "Сейчас", "Станет");
    CompareRow(compare, "Зарплата в неделю", "$3 120", "$4 600", Tone::Good);
    CompareRow(compare, "Сумма выкупа", "$6,4 млн", "$9,8 млн");
}

void Facts(Element& page) {
    SectionHead(page, "Цифры и строки", {.band = true});
    Figure(Inset(page), "$48 300", "на счёте", FigureSize::Poster);
    Element& big = Figures(page);
    Figure(big, "74", "Матчи", FigureSize::Big);
    Figure(big, "31", "Голы", FigureSize::Big);
    Figure(big, "17", "Передачи", FigureSize::Big);
    Element& figures = Figures(page);
    Figure(figures, "+$3 120", "зарплата после налога", FigureSize::Plain, Tone::Good);
    Figure(figures, "−$1 260", "расходы", FigureSize::Plain, Tone::Bad);
    Figure(figures, "—", "ещё нет", FigureSize::Plain, Tone::Quiet);
    for (Tone tone : {Tone::Plain, Tone::Good, Tone::Warn, Tone::Bad, Tone::Now})
        Bar(Inset(page), 0.7f, {.tone = tone, .mark = tone == Tone::Now ? 0.8f : -1.0f});
    Element& vitals = Split(Inset(page));
    Meter(vitals, "Энергия", "82%", 0.82f, {.tap = kNothing});
    Meter(vitals, "Настрой", "31%", 0.31f,
          {.tone = Tone::Bad, .note = "ниже 35% в старт не ставят"});
    Element& days = Strip(page);
    StripCell(days, "ЧТ", "12");
    StripCell(days, "МАТЧ", "14", {.on = true});
    StripCell(days, "ВС", "15");
    Steps(page, {"Начало", "Игрок", "Позиция", "Страна", "Клуб"}, 2);
    Pips(Line(Inset(page)), 2);
    Flaps(Inset(page), "$96 млн");

    SectionHead(page, "Путь по клубам", {.link = "Вся карьера ›", .tap = kNothing});
    Row(page, "Таблица", kNothing, {.state = "3-е место"});
    Element& split = SplitRow(page);
    RowCell(split, "Таблица", "3-е место", kNothing);
    RowCell(split, "Календарь", "Сб, 14 ноября", kNothing);
    TextRow(page, "Тренер «Кальдеры»: «Вересова будем держать вдвоём».", "Лента ›", kNothing);
    Foldout& fold = Fold(page, "Премии и условия", "Суммы до налога и комиссии агента");
    Fact(fold.Content(), "За гол", "$900");
    Fact(page, "Сумма выкупа", "$6,4 млн");
    Fact(page, "Энергия в неделю", "1,0%", {.tone = Tone::Good, .was = "0,5%"});
    Fact(page, "Ожидания", "Нужен игрок основы, который решает матчи", {.words = true});
    Task(page, "Сыграть 10 матчей за клуб", "+30 XP", TaskState::Done);
    Task(page, "Забить 12 за сезон", "Сейчас 9", TaskState::Open, "средняя");
    Task(page, "Отдай голевую передачу", "—", TaskState::Failed);
    Task(page, "Выиграть кубок", "снята", TaskState::Waived);

    Element& band = Band(page, true);
    Element& line = Line(band);
    Status(line, "В старте", Tone::Good, true);
    Button(line, "Решение тренера ›", kNothing, {.link = true});
    Element& badges = Line(Inset(page));
    for (BadgeKind kind : {BadgeKind::Plain, BadgeKind::Good, BadgeKind::Warn, BadgeKind::Bad,
                           BadgeKind::Hot, BadgeKind::Club, BadgeKind::You})
        Badge(badges, "Новое", kind);
    NoticeLine(page, "Бонус клуба за победу: $12 400 на руки.", Tone::Gold);
    NoticeLine(page, "Ларин в ударе: разрыв в оценке −0,8.", Tone::Bad);
    Empty(page, "Кубков пока нет", "Первый встанет сюда сам. До финала кубка лиги три матча.");
}

void Entry(const Stand& stand) {
    Element& page = stand.page;
    SectionHead(page, "Ввод и картинки", {.band = true});
    Element& names = Split(Inset(page));
    const auto ignore = [](const std::string&) {};
    Parts::Field(names, "Имя", "Luka", ignore, {.most = 16});
    Parts::Field(names, "Фамилия", "Konstantinopolskij-B", ignore, {.most = 19}).Wrong(true);
    Parts::Field(Inset(page), "", "", ignore, {.placeholder = "Игрок или клуб"});
    SliderRow(
        page, "Музыка", 0.45f,
        [](float value) { return std::to_string(static_cast<int>(value * 100)) + "%"; },
        [](float) {});
    Element& prices = Line(Inset(page));
    Price(prices, "$18 500");
    Price(prices, "$41 000", false);
    Button(Inset(page), "Весть", [] { Toast("Король бомбардиров"); });
    Button(Inset(page), "Достижение", [&won = stand.content.achievements] {
        static AchievementToasts toasts;
        toasts.Add({&won.front()});
        toasts.ShowNext();
    });
    for (const auto tier : {AchievementTier::Bronze, AchievementTier::Silver, AchievementTier::Gold,
                            AchievementTier::Legend})
        AchievementCard(Inset(page), tier, "Король бомбардиров", static_cast<int>(tier));
    Element& medals = Line(Inset(page));
    for (const int medal : {3, 2, 1})
        medals.New<ChallengeMedal>(medal);

    Element& bar = page.New("nav");
    for (const auto& [kind, name] :
         {std::pair{"profile", "Профиль"}, std::pair{"training", "Тренировка"},
          std::pair{"match", "Матч"}, std::pair{"club", "Клуб"}, std::pair{"life", "Жизнь"}}) {
        const bool on = bar.Children().size() == 2;
        Element& item = bar.NewButton(on ? "nav-item nav-item--on" : "nav-item");
        item.New<HubGlyph>(kind, "hub-glyph nav-item__icon");
        item.NewLabel("", name);
        if (bar.Children().size() == 4) item.New("dot");
    }
}

}  // namespace

void Samples::Components(const Stand& stand) {
    Words(stand.page);
    Heads(stand.page);
    Moves(stand.page);
    ClubsAndPeople(stand);
    Facts(stand.page);
    Entry(stand);
}
