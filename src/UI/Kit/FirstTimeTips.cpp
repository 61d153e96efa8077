#include "UI/Kit/FirstTimeTips.h"

#include "Core/L.h"

namespace {

constexpr std::string_view kNational = "first.national", kOffer = "first.offer",
                           kWindow = "first.window";

struct Tip {
    std::string_view id, title, line, items[3];
};
constexpr Tip kTips[] = {
    {kNational,
     "СБОРНАЯ",
     "Тебя вызвали в сборную — как это устроено",
     {"Вызов зависит от доверия тренера сборной — оно своё, не клубное.",
      "Тренер сборной смотрит на форму, голы, уровень клуба и имя.",
      "Чем сильнее сборная, тем выше планка, чтобы остаться в составе."}},
    {kOffer,
     "ПРЕДЛОЖЕНИЕ КЛУБА",
     "Первое предложение клуба — как его читать",
     {"Зарплата указана в неделю, до налога и доли агента.",
      "Можно торговаться: у клуба есть предел уступок, и он шире, если ты сильнее его уровня.",
      "Агент расширяет этот предел."}},
    {kWindow,
     "ТРАНСФЕРНОЕ ОКНО",
     "Открылось трансферное окно — что это значит",
     {"Пока окно открыто, клубы могут делать предложения о переходе.",
      "Интерес — ещё не предложение: чтобы начать разговор, откликнись в «Трансферах».",
      "После перехода доверие начинается заново — место в составе придётся выигрывать."}},
};

const Tip* Find(std::string_view id) {
    for (const Tip& tip : kTips)
        if (tip.id == id) return &tip;
    return nullptr;
}

}  // namespace

std::string_view FirstTimeTips::Pick(const Moment& moment,
                                     const std::function<bool(std::string_view)>& seen) {
    if (moment.calledUp && !seen(kNational)) return kNational;
    if (moment.contractsSigned < 1) return {};
    if (moment.hasOffers && !seen(kOffer)) return kOffer;
    if (moment.windowOpen && !seen(kWindow)) return kWindow;
    return {};
}

std::string FirstTimeTips::Title(std::string_view id) {
    const Tip* tip = Find(id);
    return tip ? L::T(tip->title) : "";
}

std::string FirstTimeTips::Line(std::string_view id) {
    const Tip* tip = Find(id);
    return tip ? L::T(tip->line) : "";
}

std::vector<std::string> FirstTimeTips::Items(std::string_view id) {
    std::vector<std::string> items;
    if (const Tip* tip = Find(id))
        for (std::string_view item : tip->items)
            items.push_back(L::T(item));
    return items;
}
