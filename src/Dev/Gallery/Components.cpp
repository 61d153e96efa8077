// Its texts are samples for developers, not shown to players.
#include "Dev/Gallery/Samples.h"
#include "Platform/Toolkit/Controls.h"
#include "UI/Art/Icons.h"
#include "UI/Kit/ChoiceRead.h"
#include "UI/Kit/RatingTone.h"

namespace {

using Samples::Stand;

void Buttons(const Stand& stand) {
    Element& card = stand.Row("Карточка и кнопки").New("card");
    card.Set(Style::Width, "100%");
    Element& facts = card.New("card__facts");
    facts.NewLabel("row__name", "Суббота, 14 марта");
    facts.NewLabel("row__state", "Высшая лига, 27-й тур, дома");
    Element& move = card.NewButton("card__move");
    move.NewLabel("card__verb fit", "Играть матч");
    move.New("card__arrow glyph glyph--back");
    Element& buttons = stand.Row("");
    buttons.NewButton("button--go", "Продолжить");
    buttons.NewButton("button--go", "Недоступно").SetEnabled(false);
    buttons.NewButton("button", "Отмена");
    buttons.NewButton("button button--link", "Подробнее ›");
    for (const char* glyph :
         {"trophy", "star", "crown", "packs", "gear", "exit", "share", "like", "speed", "back"})
        buttons.New(std::string("glyph glyph--") + glyph);
    for (const char* badge :
         {"badge", "badge badge--move", "badge badge--hot", "badge badge--good"})
        buttons.NewLabel(badge, "Новое");
}

void Rows(const Stand& stand) {
    stand.page.NewLabel("gallery__title", "Строки");
    for (const char* name :
         {"Контракт", "Реал-Сосьедад-де-Сан-Себастьян и ещё одно длинное имя клуба"}) {
        Element& row = stand.page.NewButton("row");
        Element& text = row.New("row__text");
        text.Set(Style::FlexGrow, "1");
        text.Set(Style::Width, "0");
        text.NewLabel("row__name fit", name);
        text.NewLabel("row__state", "до 30 июня 2028");
        RatingTone::Apply(row.NewLabel("badge", "78"), 78);
    }
    Element& numbers = stand.Row("Оценки");
    for (int value : {42, 58, 70, 81, 93})
        RatingTone::Apply(numbers.NewLabel("row__name", std::to_string(value)), value);
    RatingTone::SetNumericText(numbers.NewLabel("row__state"), "Форма 82, соперник 64, класс 91");
}

void Switches(const Stand& stand) {
    stand.page.NewLabel("gallery__title", "Вкладки, чипы, полосы");
    Element& tabs = stand.page.New("tabs");
    Element& chips = stand.page.New("chips");
    chips.Set(Sides::Margin, "10px 0");
    for (const char* name : {"Сегодня", "Комфорт", "Близкие", "Деньги", "Путь", "Хроника"}) {
        tabs.NewButton(tabs.Children().empty() ? "tab tab--on" : "tab", name);
        if (chips.Children().size() < 4) chips.NewButton("chip").NewLabel("chip__face", name);
    }
    Element& bars = stand.Row("");
    for (const char* fill : {"bar__fill", "bar__fill bar__fill--warn", "bar__fill bar__fill--low",
                             "bar__fill bar__fill--now"}) {
        Element& bar = bars.New(bars.Children().empty() ? "bar bar--ticks" : "bar");
        bar.Set(Style::Width, "100%");
        bar.New(fill).Set(Style::Width,
                          Percent(20.0f * static_cast<float>(bars.Children().size())));
    }
    bars.New<Slider>("").SetValue(0.6f);
    bars.New<TextField>("").SetPlaceholder("Имя игрока");
}

void Navigation(const Stand& stand) {
    stand.page.NewLabel("gallery__title", "Навигация");
    Element& bar = stand.page.New("nav");
    const std::pair<const char*, const char*> pages[] = {{"profile", "Профиль"},
                                                         {"training", "Рост"},
                                                         {"match", "Матч"},
                                                         {"club", "Клуб"},
                                                         {"life", "Жизнь"}};
    for (const auto& [kind, name] : pages) {
        const bool on = bar.Children().size() == 2;
        Element& item = bar.NewButton(on ? "nav-item nav-item--on" : "nav-item");
        item.New<HubGlyph>(kind, "hub-glyph nav-item__icon");
        item.NewLabel("", name);
        if (bar.Children().size() == 4) item.New("nav-item__dot");
    }
}

}  // namespace

void Samples::Components(const Stand& stand) {
    Element& slab = stand.page.New("gallery__slab");
    slab.NewLabel("card__verb fit", "Вересов-Константинопольский");
    slab.NewLabel("row__state", "Текст на цвете клуба читается всегда");
    Buttons(stand);
    Rows(stand);
    Switches(stand);
    Navigation(stand);
}
