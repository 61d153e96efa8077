#include "UI/Screens/Shell/PauseSheet.h"

#include <fmt/format.h>

#include "Core/L.h"
#include "Core/ServiceAddresses.h"
#include "Core/ServiceLocator.h"
#include "Flow/RateHints.h"
#include "Flow/RunningCalendar.h"
#include "Platform/Clock.h"
#include "Platform/Files.h"
#include "Save/SaveService.h"
#include "Season/SeasonService.h"
#include "UI/Kit/Notice.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Shell/SettingsPage.h"
#include "UI/Screens/Ways.h"

using namespace Parts;

void OpenPause(CareerScreen& screen) {
    screen.Open<PauseSheet>();
}

static std::string CareerLine(const Career& career) {
    const std::string name = career.hero.FullName();
    const std::string club = career.World().ClubName(career.state.clubId);
    if (club.empty()) return name;
    return name + " · " + club + " · " +
           L::F("Сезон {0}", SeasonService::SeasonLabel(career.state.season));
}

// A way out of the pause, known by its glyph.
static Element& Way(Element& sheet, std::string_view glyph, std::string_view name, Tap tap) {
    Element& row = sheet.NewButton("pause__row t-head");
    Glyph(row, glyph).AddClass("pause__icon");
    row.NewLabel("", name);
    if (tap) row.OnClick(std::move(tap));
    return row;
}

void PauseSheet::Fill(Element& sheet) {
    Career& career = OpenCareer();
    GameFlow::StopCalendar(career, true);
    sheet.SetSpokenName(L::T("ПАУЗА"));
    Element& head = sheet.New("pause__head");
    head.NewLabel("pause__title t-poster fit", L::T("ПАУЗА")).SetRole("heading");
    head.NewLabel("pause__career t-body is-strong", CareerLine(career));
    AddSave(sheet);
    Way(sheet, "gear", L::T("Настройки"), [this] { Screen().Open<SettingsPage>(); }).name =
        "pause-settings";
    if (!ServiceAddresses::Get().store.empty())
        Way(sheet, "like", L::T("Оценить игру"), RateHints::Rate).name = "pause-rate";
    Way(sheet, "exit", L::T("Выйти в главное меню"), [] { LeaveCareer(); }).name = "pause-leave";
    Element& ticket = Ticket(sheet);
    Move(ticket, L::T("Продолжить"), [this] { Close(); }).name = "pause-resume";
}

// The storage may take a moment: until it has the career, nothing claims that it is safe.
void PauseSheet::AddSave(Element& sheet) {
    Element& row = Way(sheet, "save", L::T("Сохранить"), {});
    row.name = "pause-save";
    Element& status = row.NewLabel("pause__status t-note");
    const auto told = std::make_shared<TimerRef>();
    row.OnClick([&row, &status, told] {
        auto& saves = ServiceLocator::Get<SaveService>();
        saves.Save();
        saves.FinishWriting();
        const auto tell = [&row, &status, &saves, told] {
            const SaveService::Progress progress = saves.ProgressNow();
            if (progress == SaveService::Progress::OnItsWay) return;
            const bool refused = progress == SaveService::Progress::Refused;
            told->Cancel();
            row.ToggleClass("pause__row--saved", !refused);
            status.ToggleClass("pause__status--error", refused);
            if (refused && !Files::CanKeep()) {  // trying again would be in vain
                status.SetText(L::T("Карьера не сохранена"));
                return Notice::Show(SaveService::WhyNothingIsKept());
            }
            row.Child(1)->SetText(refused ? L::T("Повторить сохранение") : L::T("Сохранено"));
            const Clock::LocalTime now = Clock::LocalOf(Clock::UnixTime());
            status.SetText(refused
                               ? std::string(L::T("Не удалось сохранить. Попробуй ещё раз."))
                               : L::F("Сохранено в {0}", fmt::format("{:02}:{:02}:{:02}", now.hour,
                                                                     now.minute, now.second)));
        };
        told->Cancel();
        *told = row.Every(100, tell);
        tell();
    });
}
