#include "UI/Screens/Shell/SettingsPage.h"

#include "Ads/AdService.h"
#include "Core/GameAudio.h"
#include "Core/L.h"
#include "Core/Localization.h"
#include "Core/ServiceAddresses.h"
#include "Core/ServiceLocator.h"
#include "Core/StoreLinks.h"
#include "Core/Telemetry.h"
#include "Core/VolumeSettings.h"
#include "Platform/Device.h"
#include "Platform/Resources.h"
#include "Platform/Rounding.h"
#include "Save/CloudSync.h"
#include "Save/ProgressReset.h"
#include "Save/SaveService.h"
#include "UI/Kit/HelpSeen.h"
#include "UI/Kit/Parts.h"
#include "UI/Kit/UiMotion.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Confirmation.h"
#include "UI/Screens/Help.h"
#include "UI/Screens/Shell/LiveCareer.h"
#include "UI/Screens/Shell/TravelPage.h"

using namespace Parts;

SettingsPage::SettingsPage() : consentChanged(AdConsent::Changed.Add([this] { Refill(); })) {}

SettingsPage::~SettingsPage() {
    AdConsent::Changed.Remove(consentChanged);
}

void SettingsPage::Fill(Element& page) {
    Element& body = Body(page);
    AddSound(body);
    AddLanguages(body);
    AddMotion(body);
    AddHints(body);
    AddServices(body);
    if (!Screen().career) AddReset(body);
    AddCredits(body);
}

// ---- Sound: the stand fills, the bars rise, the ball bounces further ----

struct Fader {
    std::string_view picture, text;
    float (*volume)();
    void (*set)(float);
};
static constexpr Fader kFaders[] = {
    {"crowd", "Стадион {0}%", VolumeSettings::Stadium, VolumeSettings::SetStadium},
    {"bars", "Музыка {0}%", VolumeSettings::Music, VolumeSettings::SetMusic},
    {"bounce", "Эффекты {0}%", VolumeSettings::Sfx, VolumeSettings::SetSfx},
};

static void AddFader(Element& sound, const Fader& fader) {
    Element& host = sound.New("fader fader--" + std::string(fader.picture));
    Element& label = host.NewLabel("fader__label t-head");
    Element& track = host.New("fader__track");
    track.New("fader__art");
    track.New("fader__art fader__art--lit");
    track.New("fader__grip");
    auto& slider = track.New<Slider>();
    const auto tell = [&host, &label, &slider, &fader] {
        host.Set(Style::Value, Number(slider.Value()));
        label.SetText(L::F(fader.text, RoundToInt(slider.Value() * 100)));
        slider.SetSpokenName(label.Text());
    };
    slider.SetValueWithoutNotify(fader.volume());
    tell();
    slider.On(EventKind::Changed, [&slider, &fader, tell](Event&) {
        fader.set(slider.Value());
        tell();
    });
}

void SettingsPage::AddSound(Element& body) {
    Element& sound = body.New("settings__sound");
    PageHead(sound, L::T("Настройки"), {.back = [this] { Close(); }});
    for (const Fader& fader : kFaders) {
        AddFader(sound, fader);
        if (fader.picture == "bars") AddTrack(sound);
    }
}

void SettingsPage::AddTrack(Element& sound) {
    GameAudio* audio = GameAudio::Instance;
    if (!audio) return;
    Element& row = sound.New("set-track");
    Element& name = row.NewLabel("");
    Element& next =
        Button(row, L::T("Другой трек"), [audio] { audio->SkipMusic(); }, {.link = true});
    const auto tell = [audio, &name, &next] {
        const std::string title = audio->CurrentMusicTitle();
        const bool silent = VolumeSettings::Music() <= 0;
        if (title.empty())
            name.SetText(L::T("Музыка недоступна"));
        else if (silent)
            name.SetText(L::T("Музыка выключена — прибавь громкость, чтобы сменить трек"));
        else
            name.SetText(L::F("Трек: {0}", title));
        next.SetText(audio->IsChangingMusic() && !silent ? L::T("Переключение…")
                                                         : L::T("Другой трек"));
        next.SetEnabled(audio->CanSkipMusic() && !silent);
    };
    tell();
    row.Every(250, tell);
}

// ---- Language ----

void SettingsPage::AddLanguages(Element& body) {
    Foldout& fold = Fold(body, L::T("Язык"), Localization::CurrentInfo().NativeName);
    Element& list = fold.Content().New("set-lang");
    for (const LanguageInfo& language : Localization::Languages()) {
        if (!Localization::HasTable(language.Id)) continue;
        const bool on = language.Id == Localization::Current();
        Element& option =
            list.NewButton(on ? "set-lang__option set-lang__option--on t-body is-strong"
                              : "set-lang__option t-body is-strong",
                           language.NativeName);
        option.name = "language-" + std::string(language.Code);
        option.SetLanguage(language.Code);
        option.SetChosen(on);
        option.OnClick([id = language.Id] {
            Localization::Set(id, [](bool there) {
                if (!there) Toast(L::T("Язык не загрузился. Проверь связь."));
            });
        });
    }
}

// ---- The rest ----

void SettingsPage::AddMotion(Element& body) {
    const bool moves = UiMotion::InterfaceEnabled();
    const std::string_view state =
        L::T(moves ? "Переходы интерфейса: включены" : "Переходы интерфейса: выключены");
    if (Device::WantsStillness()) {  // he can't switch on here what is off for every app
        Row(body, state, {}, {.state = L::T("Анимация отключена в настройках устройства")});
        return;
    }
    Toggle(body, state, moves, [this](bool on) {
        UiMotion::SetInterfaceEnabled(on);
        Refill();
    });
}

void SettingsPage::AddHints(Element& body) {
    Row(body, L::T("Перенос карьеры"), [this] { Screen().Open<TravelPage>(); }).name = "travel";
    Row(body, L::T("Справка"), [this] { Screen().Open<HelpIndex>(); }).name = "help-index";
    if (hintsReset) {
        Row(body, L::T("Подсказки покажутся снова"), {});
        return;
    }
    Row(body, L::T("Показать подсказки заново"), [this] {
        HelpSeen::ResetAll();
        hintsReset = true;
        Refill();
    }).name = "hints-reset";
}

// Each stands here only when the game has such a service.
void SettingsPage::AddServices(Element& body) {
    const ServiceAddresses& services = ServiceAddresses::Get();
    const auto toggle = [&](std::string_view text, bool on, void (*set)(bool)) {
        Toggle(body, text, on, [this, set](bool wanted) {
            set(wanted);
            Refill();
        });
    };
    if (!services.telemetry.empty()) {
        toggle(L::T("Отправлять статистику"),
               TelemetryConsent::Analytics() == ConsentAnswer::Granted,
               TelemetryConsent::SetAnalytics);
        toggle(L::T("Отправлять отчёты об ошибках"), TelemetryConsent::Crashes(),
               TelemetryConsent::SetCrashes);
    }
    if (!services.community.empty())
        Row(body, L::T("Нашёл ошибку или есть идея? Напиши нам"), [] {
            StoreLinks::OpenDiscord("settings");
        }).name = "settings-community";
    if (!services.privacy.empty())
        Row(body, L::T("Политика конфиденциальности"), [] {
            Device::OpenLink(ServiceAddresses::Get().privacy);
        }).name = "telemetry-policy";
    if (AdConsent::PrivacyOptionsRequired())
        Row(body, L::T("Конфиденциальность рекламы"), AdConsent::ShowPrivacyOptions).name =
            "ad-privacy-options";
}

void SettingsPage::AddCredits(Element& body) {
    Foldout& fold = Fold(body, L::T("Музыка и авторы"));
    if (const std::string version = Device::GameVersion(); !version.empty())
        fold.Content().NewLabel("settings__credits t-note is-strong", "Brisola " + version).name =
            "version";
    for (const char* name : {"Audio/Credits", "Credits/ThirdParty"})
        if (const auto text = Resources::Text(name))
            fold.Content().NewLabel("settings__credits t-note", *text);
}

// A folder of his may be all that he thinks he still has.
static std::string WhatGoes() {
    std::string text(L::T(
        "Удалятся карьеры во всех ячейках, достижения и зал славы. Настройки и паки останутся. "
        "Отменить это действие нельзя."));
    bool inCloud = false;
    for (int slot = 1; slot <= SaveService::SlotCount; ++slot)
        inCloud |= SlotFiles::IsThere(SaveService::SlotPath(slot)) && CloudSync::HoldsSlot(slot);
    if (!inCloud) return text;
    return text + " " +
           L::T("Карьеры исчезнут и из облака, если их не продолжили на другом телефоне.");
}

void SettingsPage::AddReset(Element& body) {
    SectionHead(body, L::T("Прогресс"), {.band = true});
    Element& row = Row(
        body, L::T("Сбросить весь прогресс"),
        [this] {
            Screen().Open<Confirmation>(Confirmation::Question{
                .title = L::T("Сбросить весь прогресс?"),
                .text = WhatGoes(),
                .verb = L::T("Продолжить"),
                .answer = [this] {
                    Screen().Open<Confirmation>(Confirmation::Question{
                        .title = L::T("Точно удалить всё?"),
                        .text =
                            L::T("Это последний шаг: после него игра начнётся с чистого листа."),
                        .verb = L::T("Удалить навсегда"),
                        .answer = [this] { Reset(); },
                        .danger = true});
                }});
        },
        {.tone = Tone::Bad});
    row.name = "progress-reset";
}

void SettingsPage::Reset() {
    const int left = ProgressReset::ResetAll(ServiceLocator::Get<SaveService>());
    HelpSeen::ResetAll();
    CareerScreen& screen = Screen();
    ServiceLocator::Get<LiveCareer>().ShowEmptyMenu();
    if (left == 0) return Toast(L::T("Весь прогресс удалён"));
    screen.Open<Confirmation>(Confirmation::Question{
        .title = L::T("Удалено не всё"),
        .text =
            L::F("Не удалось стереть файлов: {0}. Попробуй ещё раз после перезапуска игры.", left),
        .verb = L::T("Понятно")});
}
