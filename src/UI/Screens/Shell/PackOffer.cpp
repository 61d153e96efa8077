#include "UI/Screens/Shell/PackOffer.h"

#include "Core/L.h"
#include "Data/NamePackService.h"
#include "Data/ShippedPacks.h"
#include "UI/Kit/Parts.h"

using namespace Parts;

bool PackOffer::IsDue() {
    return ShippedPacks::Available() && !ShippedPacks::Installed() &&
           NamePackService::LoadedPacks().empty();
}

void AddPacket(Element& parent, std::string_view what, int count) {
    Element& packet = parent.New("packet");
    if (count > 0) packet.NewLabel("packet__brand t-tag", "BRISOLA");
    packet.NewLabel("packet__count t-poster", count > 0 ? L::Num(count, "N0") : "BRISOLA");
    packet.NewLabel("packet__what t-head", what);
}

void FollowInstall(Element& host, std::function<void(const std::string&)> tell,
                   std::function<void()> ended) {
    if (!ShippedPacks::Busy()) return;
    host.Every(100, [tell = std::move(tell), ended = std::move(ended)] {
        if (!ShippedPacks::Busy()) return ended();
        tell(ShippedPacks::Finishing()
                 ? std::string(L::T("Почти готово…"))
                 : L::F("Установка… {0}%", static_cast<int>(ShippedPacks::Progress() * 100)));
    });
}

void PackOffer::Fill(Element& page) {
    PageHead(page, L::T("Новая карьера"),
             {.back = [this] { Close(); },
              .note = L::T("Перед стартом можно поставить настоящий футбольный мир.")});
    Element& body = Body(page);
    AddPacket(body, L::T("Эмблемы клубов"), ShippedPacks::ShippedCrestCount());
    Element& words = Inset(body);
    Label(words, Type::Verb, L::T("Настоящие названия и эмблемы"));
    Label(words, Type::Note,
          L::F("Настоящие названия клубов, лиг и турниров и эмблемы клубов (всего {0}). Без пака "
               "мир вымышленный.",
               L::Num(ShippedPacks::ShippedCrestCount(), "N0")));
    Label(words, Type::Note,
          L::T("Пак ставится один раз. Убрать его можно в любой момент в «Паках» главного меню."));

    const bool busy = ShippedPacks::Busy();
    if (!ShippedPacks::LastError().empty()) NoticeLine(page, ShippedPacks::LastError(), Tone::Warn);
    Element& ticket = Ticket(page);
    CardAside(ticket, L::T("Без пака"), begin).SetEnabled(!busy);
    Element& move = Move(ticket,
                         busy                                   ? L::T("Установка…")
                         : ShippedPacks::BlockedByForeignFile() ? L::T("Отложить файл и установить")
                                                                : L::T("Установить и начать"),
                         [this] { Install(); }, {.enabled = !busy});
    move.name = "pack-install";
    FollowInstall(
        ticket, [&move](const std::string& text) { move.Child(0)->SetText(text); },
        [this] { GoOn(); });
}

void PackOffer::Install() {
    ShippedPacks::InstallAsync(ShippedPacks::BlockedByForeignFile(), WhileOpen([this] { GoOn(); }));
    if (ShippedPacks::Busy()) Refill();
}

void PackOffer::GoOn() {
    if (ShippedPacks::Installed()) return begin();
    Refill();
}
