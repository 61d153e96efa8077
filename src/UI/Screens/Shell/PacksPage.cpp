#include "UI/Screens/Shell/PacksPage.h"

#include <algorithm>

#include "Core/L.h"
#include "Data/Content.h"
#include "Data/CrestPackService.h"
#include "Data/NamePackService.h"
#include "Data/ShippedPacks.h"
#include "Platform/Device.h"
#include "Platform/Outside.h"
#include "UI/Art/CountryFlags.h"
#include "UI/Kit/ForeignNames.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Confirmation.h"
#include "UI/Screens/Shell/OwnFiles.h"
#include "UI/Screens/Shell/PackOffer.h"
#include "World/NamePackTemplate.h"

using namespace Parts;

void PacksPage::Fill(Element& page) {
    ForeignNames::Watch(Screen().content.world);
    Element& head =
        PageHead(page, L::T("Паки"),
                 {.back = [this] { Close(); },
                  .note = L::T("Включённый пак подменяет наши названия и гербы своими.")});
    AddHelp(head, "packs");
    Element& body = Body(page);
    if (!status.empty()) NoticeLine(body, status).name = "packs-status";
    if (coming) {
        Element& line = NoticeLine(body, L::T("Загружаю…"));
        line.Every(0, [this, &line] { GoOn(line); });
    }
    if (ShippedPacks::Available()) AddShipped(body);
    AddOwn(body);
}

void PacksPage::Tell(std::string text) {
    status = std::move(text);
    Refill();
}

// ---- The one that comes with the game ----

static std::string StateOfShipped() {
    if (!ShippedPacks::Installed())
        return L::T("Не установлен · мир играет с вымышленными названиями и гербами");
    const int names = ShippedPacks::NameCount(), crests = ShippedPacks::CrestCount();
    const int shipped = ShippedPacks::ShippedCrestCount();
    if (ShippedPacks::UpdateAvailable())
        return crests < shipped
                   ? L::F("Доступно обновление · эмблем {0} → {1}", crests, shipped)
                   : std::string(L::T("Доступно обновление · названия и эмблемы уточнены"));
    return L::F(
        "Установлен · {0} · {1}",
        names ? L::F("названий {0}", names) : std::string(L::T("названия выключены")),
        crests || !shipped ? L::F("эмблем {0}", crests) : std::string(L::T("эмблемы выключены")));
}

void PacksPage::AddShipped(Element& body) {
    const bool busy = ShippedPacks::Busy(), installed = ShippedPacks::Installed();
    AddPacket(body, L::T("Эмблемы клубов"), ShippedPacks::ShippedCrestCount());
    SectionHead(body, L::T("Настоящие названия и эмблемы"));
    const std::string failure = ShippedPacks::LastError();
    Element& line = NoticeLine(body, failure.empty() ? StateOfShipped() : failure,
                               failure.empty() ? Tone::Plain : Tone::Warn);
    FollowInstall(
        line, [&line](const std::string& text) { line.Child(0)->SetText(text); },
        [this] { Refill(); });
    if (installed && !busy) {
        Toggle(body, L::T("Названия"), ShippedPacks::NamesOn(), [this](bool on) {
            ShippedPacks::SetNamesOn(on);
            Refill();
        });
        if (ShippedPacks::ShippedCrestCount())
            Toggle(body, L::T("Эмблемы"), ShippedPacks::CrestsOn(), [this](bool on) {
                ShippedPacks::SetCrestsOn(on);
                Refill();
            });
    }
    Element& buttons = Buttons(Inset(body));
    if (!installed || ShippedPacks::UpdateAvailable() || busy)
        Button(buttons,
               busy                                   ? L::T("Установка…")
               : ShippedPacks::BlockedByForeignFile() ? L::T("Отложить файл и установить")
               : installed                            ? L::T("Обновить")
                                                      : L::T("Установить"),
               [this] { Install(); }, {.enabled = !busy})
            .name = "pack-install";
    if (installed)
        Button(buttons, L::T("Удалить"),
               [this] {
                   ShippedPacks::Remove();
                   Refill();
               },
               {.enabled = !busy})
            .name = "pack-remove";
}

void PacksPage::Install() {
    ShippedPacks::InstallAsync(ShippedPacks::BlockedByForeignFile(),
                               WhileOpen([this] { Refill(); }));
    if (ShippedPacks::Busy()) Refill();
}

// ---- His own ----

void PacksPage::Ask(const std::string& title, std::function<void()> remove) {
    Screen().Open<Confirmation>(Confirmation::Question{
        .title = L::F("Удалить «{0}»?", title),
        .text =
            L::T("Названия и гербы снова станут нашими. Файл, из которого пак пришёл, останется "
                 "у тебя."),
        .verb = L::T("Удалить пак"),
        .answer =
            [this, remove = std::move(remove)] {
                remove();
                Refill();
            },
        .danger = true});
}

namespace {

// One row for a pack of either kind; a broken one says where to look.
struct Own {
    std::string name, title, count, broken;
    bool enabled = false;
    std::function<void(bool)> set;
    std::function<void()> remove;
};

std::vector<Own> OwnPacks() {
    const std::set<std::string> placed =
        Device::InSafeMode() ? std::set<std::string>() : ShippedPacks::PlacedNames();
    std::vector<Own> all;
    for (const auto& pack : CrestPackService::AvailablePacks()) {
        if (placed.contains(pack.folderName)) continue;
        const std::string name = pack.folderName;
        all.push_back({name, pack.title, L::F("эмблем {0}", pack.entries),
                       pack.broken ? L::T("Пак не читается — проверь pack.json внутри архива.")
                                   : L::ShownText(""),
                       pack.enabled,
                       [name](bool on) {
                           CrestPackService::SetEnabled(name, on);
                           CrestPackService::Reload();
                       },
                       [name] { PackIntake::RemoveCrests(name); }});
    }
    for (const auto& pack : NamePackService::AvailablePacks()) {
        if (placed.contains(pack.fileName)) continue;
        const std::string name = pack.fileName;
        all.push_back({name, pack.title, L::F("названий {0}", pack.entries),
                       pack.broken ? L::T("Файл не читается — проверь, что это правильный json.")
                                   : L::ShownText(""),
                       pack.enabled, [name](bool on) { NamePackService::SetEnabled(name, on); },
                       [name] { PackIntake::RemoveNames(name); }});
    }
    // Nobody has looked into them.
    if (Device::InSafeMode())
        for (Own& pack : all)
            pack.count = pack.broken = "";
    return all;
}

// A thin packet in a colour of its own. Returns the place beside it.
Element& AddThinPacket(Element& body, const Own& pack) {
    Element& host = body.New("own-pack");
    Element& packet = host.New(pack.broken.empty() ? "own-pack__packet"
                                                   : "own-pack__packet own-pack__packet--torn");
    packet.Set(Style::BackgroundColor, Css(CountryFlags::FallbackColor(pack.name)));
    return host.New("own-pack__copy");
}

}  // namespace

void PacksPage::AddOwn(Element& body) {
    const std::vector<Own> packs = OwnPacks();
    const bool unread = Device::InSafeMode() && !packs.empty();
    if (packs.empty() && !ShippedPacks::Available())
        AddPacket(body, L::T("Свои паки"));
    else
        SectionHead(body, L::T("Свои паки"));
    if (packs.empty())
        Empty(body, L::T("Своих паков нет"),
              L::T("Возьми шаблон, впиши свои названия и загрузи его сюда. Гербы приходят архивом "
                   ".zip с файлом pack.json."));
    if (unread)
        NoticeLine(body,
                   L::T("С паками игра не открылась, и сейчас она без них. Включённые вернутся при "
                        "следующем запуске: выключи или удали тот, что мешает."),
                   Tone::Warn);
    for (const Own& pack : packs) {
        Element& copy = AddThinPacket(body, pack);
        if (pack.broken.empty()) {
            Toggle(copy, pack.title, pack.enabled,
                   [this, set = pack.set](bool on) {
                       set(on);
                       Refill();
                   },
                   {.state = pack.count.empty() ? pack.count : pack.name + " · " + pack.count});
        } else {
            Row(copy, pack.name, {}, {.state = pack.broken, .tone = Tone::Warn});
        }
        const std::string title = pack.broken.empty() ? pack.title : pack.name;
        Button(Inset(copy), L::T("Удалить"),
               [this, title, remove = pack.remove] { Ask(title, remove); }, {.link = true});
    }
    // One of the same name would take the place of another that nobody has read.
    if (!unread) AddWaysToAdd(body);
}

void PacksPage::AddWaysToAdd(Element& body) {
    SectionHead(body, L::T("Добавить"));
    Row(body, L::T("Загрузить пак"), [this] { Bring(); },
        {.state = L::T("Названия — .json, гербы — .zip"), .enabled = !coming})
        .name = "pack-bring";
    Row(body, L::T("Взять шаблон"), [this] { WriteTemplate(); },
        {.state = L::T("Файл со всеми названиями игры")})
        .name = "pack-template";
    Row(body, L::T("Взять список гербов"), [this] { WriteCrestList(); },
        {.state = L::T("Файл pack.json: все клубы и страны")})
        .name = "pack-crests";
}

// ---- In ----

void PacksPage::Bring() {
    const auto take = [this](const std::optional<Outside::File>& file) {
        if (!file) return;
        if (file->unread) return Tell(OwnFiles::NotRead(file->name));
        if (file->tooBig) return Tell(L::T("Пак слишком большой: игра берёт файлы до 48 МБ."));
        coming = std::make_unique<PackIntake>(
            file->name, file->bytes,
            NamePackService::PackFile{NamePackTemplate::Title(),
                                      NamePackTemplate::OwnNames(Screen().content.world)});
        Tell({});
    };
    Outside::TakeFile(".json,.zip", PackIntake::MaxBytes, WhileOpen(take));
}

static std::string Outcome(PackIntake::State state, const PackIntake::Count& pictures) {
    using State = PackIntake::State;
    switch (state) {
        case State::Names:
            return L::T("Названия на месте: они уже в игре.");
        case State::Crests:
            if (pictures.taken == pictures.listed) return L::T("Гербы на месте: они уже в игре.");
            return L::F(
                "Гербов в игре: {0} из {1}. Остальных картинок нет в архиве, или они больше 2048 "
                "точек.",
                pictures.taken, pictures.listed);
        case State::Refused:
            return L::T("Хранилище не приняло пак: освободи место на телефоне.");
        case State::NotAPack:
        case State::Working:
            break;
    }
    if (pictures.listed > 0)
        return L::T("В архиве нет ни одной картинки из списка: нужны .png или .jpg до 2048 точек.");
    return L::T("Это не пак: нужен файл .json с названиями или архив .zip с pack.json.");
}

void PacksPage::GoOn(Element& line) {
    constexpr double kShareOfFrame = 0.02;
    const PackIntake::State state = coming->Continue(kShareOfFrame);
    const PackIntake::Count pictures = coming->Pictures();
    if (state == PackIntake::State::Working)
        return line.Child(0)->SetText(
            L::F("Загружаю… {0}%", 100 * pictures.done / std::max(1, pictures.listed)));
    coming.reset();
    Tell(Outcome(state, pictures));
}

// ---- Out ----

void PacksPage::Keep(const std::string& file, std::string_view text, std::string done) {
    using Outside::Given;
    Outside::KeepFile(file, text, WhileOpen([this, done = std::move(done)](Given given) {
                          if (given == Given::Yes) Tell(done);
                          if (given == Given::Failed) Tell(OwnFiles::NotWritten());
                      }));
}

void PacksPage::WriteTemplate() {
    const NamePackTemplate::Names names = NamePackTemplate::OwnNames(Screen().content.world);
    const std::string file(NamePackTemplate::FileName);
    Keep(file, NamePackTemplate::Write(names),
         L::F("Файл {0} создан: названий {1}. Замени названия на свои и загрузи его сюда — они "
              "появятся в игре сразу.",
              file, names.size()));
}

void PacksPage::WriteCrestList() {
    Keep(
        CrestPackService::Manifest, NamePackTemplate::WriteCrestList(Screen().content.world),
        L::T("Файл pack.json создан. Положи рядом с ним свои картинки, упакуй всё в .zip и загрузи "
             "сюда."));
}
