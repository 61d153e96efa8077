#include "UI/Screens/Shell/MenuPage.h"

#include "Context/WorldContext.h"
#include "Core/L.h"
#include "Core/ServiceAddresses.h"
#include "Core/ServiceLocator.h"
#include "Core/StoreLinks.h"
#include "Flow/RateHints.h"
#include "Platform/Device.h"
#include "Platform/Toolkit/Toolkit.h"
#include "Save/HallOfFame.h"
#include "UI/Art/ClubTheme.h"
#include "UI/Art/MenuAtmosphere.h"
#include "UI/Kit/ClubLook.h"
#include "UI/Kit/Parts.h"
#include "UI/Kit/RatingTone.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Honours/AlbumPage.h"
#include "UI/Screens/Honours/ChallengesPage.h"
#include "UI/Screens/Honours/HallPage.h"
#include "UI/Screens/Honours/RecordsPage.h"
#include "UI/Screens/Shell/CareerEntry.h"
#include "UI/Screens/Shell/LiveCareer.h"
#include "UI/Screens/Shell/PacksPage.h"
#include "UI/Screens/Shell/SavedCareers.h"
#include "UI/Screens/Shell/SettingsPage.h"
#include "UI/Screens/Shell/SlotsPage.h"
#include "UI/Screens/Ways.h"

using namespace Parts;

// Over the shirt they need a ground of their own.
static void AddMissing(Element& notes, const CareerShelf& shelf) {
    for (const SavedCareer& career : shelf)
        if (career.info.damaged)
            NoticeLine(notes,
                       career.info.lost
                           ? L::F("Карьеры в ячейке {0} больше нет на устройстве. Её можно вернуть "
                                  "из файла или облака.",
                                  career.info.slot)
                           : L::F("Карьеру в ячейке {0} прочитать не удалось. Её файлы остались на "
                                  "месте.",
                                  career.info.slot) +
                                 " " + L::T("Открой игру заново: иногда это помогает."),
                       Tone::Warn);
}

void OpenMenu(CareerScreen& screen) {
    screen.Open<MenuPage>();
}

void MenuPage::Fill(Element& page) {
    const CareerShelf shelf =
        SavedCareers::All(ServiceLocator::Get<SaveService>(), Screen().content);
    const SavedCareer* latest = SavedCareers::Latest(shelf);
    AddShirt(page, latest);

    Element& actions = page.New("mm__actions");
    if (SavedCareers::AnyDamaged(shelf)) AddMissing(actions.New("mm__missing"), shelf);
    if (latest) {
        AddCareer(actions, *latest);
    } else {
        Element& card = actions.New("card");
        Move(card, L::T("Начать карьеру"), [this] { StartCareer(Screen(), {}); }).name = "menu-new";
    }
    Element& ways = actions.New("mm__ways");
    if (latest)
        Button(ways, L::T("Новая карьера"), [this] { StartCareer(Screen(), {}); }).name =
            "menu-new";
    if (latest || SavedCareers::AnyDamaged(shelf))
        Button(ways, L::T("Загрузить"), [this] { Screen().Open<SlotsPage>(); }).name = "menu-load";
    Button(ways, L::T("Испытания"), [this] { Screen().Open<ChallengesPage>(); }).name =
        "menu-challenges";
    AddShelf(actions);
}

// What outlives every career, the settings, and the ways out that the game has.
void MenuPage::AddShelf(Element& actions) {
    Element& shelf = actions.New("mm__shelf");
    const auto add = [&](std::string_view name, std::string_view glyph, std::string_view text,
                         Tap tap) {
        Element& button = shelf.NewButton("mm__quiet");
        button.name = name;
        Glyph(button, glyph);
        Label(button, Type::Mini, text).AddClass("fit");
        button.OnClick(std::move(tap));
    };
    add("menu-hall", "trophy", L::C("меню", "Зал славы"),
        [this] { Screen().Open<HallPage>(HallOfFame::Read()); });
    add("menu-album", "star", L::T("Достижения"), [this] { Screen().Open<AlbumPage>(); });
    add("menu-records", "crown", L::T("Рекорды"), [this] { Screen().Open<RecordsPage>(); });
    add("menu-packs", "packs", L::T("Паки"), [this] { Screen().Open<PacksPage>(); });
    add("menu-settings", "gear", L::T("Настройки"), [this] { Screen().Open<SettingsPage>(); });
    const ServiceAddresses& services = ServiceAddresses::Get();
    if (!services.store.empty()) add("menu-rate", "like", L::T("Оценить"), RateHints::Rate);
    if (!StoreLinks::Address().empty())
        add("menu-share", "share", L::T("Поделиться"), [] {
            if (StoreLinks::Share()) Toast(L::T("Ссылка на игру скопирована"));
        });
    if (!services.community.empty())
        add("menu-community", "globe", L::T("Сообщество"), [] { StoreLinks::OpenDiscord("menu"); });
    if (Device::HasExit())
        add("menu-exit", "exit", L::C("игра", "Выйти"),
            [] { ServiceLocator::Get<LiveCareer>().Back(); });
}

static ClubIdentity OwnColours() {
    ClubIdentity look;
    look.primary = {0.17f, 0.25f, 0.94f, 1};
    look.secondary = {0.96f, 0.94f, 0.89f, 1};
    return look;
}

// Without a career it is the game's own shirt that hangs there.
void MenuPage::AddShirt(Element& page, const SavedCareer* latest) {
    Element& tunnel = page.New("mm__tunnel");
    Element& kit = tunnel.New("mm__kit");
    kit.New<MenuAtmosphere>(kit).SetActive(true);
    page.NewLabel("mm__brand t-tag", "BRISOLA");
    const WorldContext world{&Screen().content.world, nullptr};
    // For all pages that are opened from here, too.
    ClubTheme::Apply(Toolkit::Root(),
                     latest ? world.ClubCrest(latest->preview->clubId) : OwnColours());
    if (!latest) {
        tunnel.NewLabel("mm__surname t-title fit", L::T("ТВОЁ ИМЯ"));
        tunnel.NewLabel("mm__number t-kit", "10");
        return;
    }
    tunnel.NewLabel("mm__surname t-title fit", latest->preview->lastName);
    if (latest->preview->shirtNumber > 0)
        tunnel.NewLabel("mm__number t-kit", std::to_string(latest->preview->shirtNumber));
}

void MenuPage::AddCareer(Element& actions, const SavedCareer& latest) {
    const WorldContext world{&Screen().content.world, nullptr};
    Element& card = actions.New("card");
    Element& facts = CardFacts(card);
    facts.AddClass("mm__career");
    ClubLook::Crest(facts, world, latest.preview->clubId);
    Element& copy = facts.New("mm__copy");
    copy.NewLabel("t-name fit", latest.info.clubName);
    const std::string age = latest.preview->Age();
    const bool over = latest.preview->retired;
    copy.NewLabel("t-note fit",
                  (over ? std::string(L::T("Карьера завершена")) : latest.preview->Date()) +
                      (age.empty() ? std::string() : " · " + age));
    RatingTone::SetNumericText(facts.NewLabel("t-value"), latest.preview->Facts());
    Move(card, L::T(over ? "Вся карьера" : "Продолжить"), [this, slot = latest.info.slot] {
        Continue(slot);
    }).name = "menu-continue";
}

void MenuPage::Continue(int slot) {
    Screen().Open<CareerEntry>(slot);
}
