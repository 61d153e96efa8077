#include "UI/Screens/Shell/CareerOffer.h"

#include <fmt/format.h>

#include <algorithm>
#include <set>

#include "Context/LeagueIds.h"
#include "Context/WorldContext.h"
#include "Core/L.h"
#include "Core/ServiceLocator.h"
#include "Core/Telemetry.h"
#include "Data/ClubIdentity.h"
#include "Platform/Device.h"
#include "Platform/Files.h"
#include "Save/AlbumFile.h"
#include "Save/CareerFile.h"
#include "UI/Art/ClubTheme.h"
#include "UI/Art/ShirtBack.h"
#include "UI/Kit/BackKey.h"
#include "UI/Kit/Parts.h"
#include "UI/Kit/Portraits.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Confirmation.h"
#include "UI/Screens/Shell/SavedCareers.h"

using namespace Parts;

// Versions that he has put off: the same one isn't offered again before the next start.
static std::set<std::string> declined;
static std::string KeyOf(const CloudOffer& offer) {
    return fmt::format("{}:{}", offer.slot, offer.cloudTime);
}

void CareerOffer::CheckCloud(CareerScreen& screen) {
    CloudSync::CheckAtMenu([&screen](std::vector<CloudOffer> offers) {
        std::erase_if(offers,
                      [](const CloudOffer& offer) { return declined.contains(KeyOf(offer)); });
        const Page* top = screen.Top();
        const bool inMenu = top && (top->Name() == "menu" || top->Name() == "travel");
        if (!offers.empty() && inMenu && !screen.career)
            screen.Open<CareerOffer>(std::move(offers), From::Cloud);
    });
}

void CareerOffer::OfferAlbum(CareerScreen& screen) {
    if (!CareerFile::AlbumWaits()) return;
    const auto take = [&screen] {
        CareerFile::TakeAlbum();
        screen.RefillAll();
        Files::WhenStored(GlobalAchievements::Path(), [](bool stored) {
            if (stored) Toast(L::T("Готово"));
        });
    };
    screen.Open<Confirmation>(Confirmation::Question{
        .title = L::T("Альбом достижений и зал славы"),
        .text = L::T("Они есть в этом файле. Если он твой, загрузи их: здесь ничего не пропадёт."),
        .verb = L::T("Загрузить"),
        .answer = take,
        .cancel = L::T("Не сейчас")});
}

// An app is updated as others are. For a page there is no such place.
static std::string HowToUpdate() {
    if (Device::HasExit()) return {};
    return " " + L::T("Игра обновится сама: закрой её и открой снова, когда есть интернет.");
}

std::string CareerOffer::ReasonOf(CloudResult result, From from) {
    switch (result) {
        case CloudResult::Ok:
            return {};
        case CloudResult::NotSignedIn:
            return L::T("Папка для карьер не выбрана");
        case CloudResult::Conflict:
            return L::T(
                "В облаке есть более новая версия с другого телефона — выбери, какую "
                "оставить, в главном меню.");
        case CloudResult::SlotOpen:
            return L::T("Эта карьера сейчас открыта. Выйди в главное меню и загрузи её оттуда.");
        case CloudResult::NewerVersion:
            return L::T("Эта карьера сохранена в более новой версии игры. Обнови игру, чтобы "
                        "загрузить её.") +
                   HowToUpdate();
        case CloudResult::Busy:
            return L::T("Облако ещё сохраняет — попробуй через минуту.");
        case CloudResult::NoRoom:
            return L::T(
                "На устройстве не хватило места для этой карьеры. Освободи его и попробуй ещё раз: "
                "здесь ничего не изменилось.");
        case CloudResult::Failed:
        case CloudResult::Nothing:
            break;
    }
    if (from == From::Cloud) return L::T("Не получилось — проверь папку и попробуй ещё раз.");
    if (result == CloudResult::Nothing) return L::T("Всё, что есть в этом файле, уже здесь.");
    return L::T("В этом файле нет карьеры, или он повреждён. Здесь ничего не изменилось.");
}

bool CareerOffer::StepBack() {
    return BackKey::Refuse();
}

// ---- The question ----

void CareerOffer::Fill(Element& sheet) {
    const CloudOffer& offer = offers.front();
    const bool cloud = from == From::Cloud;
    if (!failure.empty()) {
        sheet.NewLabel("sheet__title", cloud ? L::T("Облако") : L::T("Карьера из файла"));
        sheet.NewLabel("sheet__text", failure);
        Element& ticket = Ticket(sheet);
        Move(ticket, L::T("Понятно"), [this] { GoOn(); }, {.done = true}).name = "offer-understood";
        return;
    }
    const bool conflict = offer.action == CloudAction::Conflict;
    sheet.NewLabel("sheet__title", conflict ? L::T("Карьера изменилась в двух местах")
                                   : cloud ? L::T("Карьера в облаке")
                                           : L::T("Карьера из файла"));
    const CareerShelf shelf =
        SavedCareers::All(ServiceLocator::Get<SaveService>(), Screen().content);
    const SavedCareer& here = shelf[static_cast<size_t>(offer.slot - 1)];
    AddPictures(sheet, here);
    if (!conflict && here.preview) {
        const std::string when = SavedCareers::MomentOf(here.info.savedAt);
        sheet.NewLabel("sheet__text",
                       L::F("Сейчас в этой ячейке: {0}. Она будет заменена, копия останется в "
                            "резервной.",
                            CloudSync::Describe(here.info.summary) +
                                (when.empty() ? when : " (" + when + ")")));
    }
    if (here.info.damaged && !here.info.lost)
        sheet.NewLabel("sheet__text", L::T("Карьеру в этой ячейке прочитать не удалось. Её файлы "
                                           "остались на месте."));
    NameTheOlder(sheet, here.info);
    if (conflict && cloud && !offer.career.playerName.empty())  // nothing is left of a broken one
        sheet.NewLabel("sheet__text",
                       L::T("Та, которую не выберешь, останется копией в этой ячейке."));
    AddAnswers(sheet);
}

namespace {

std::string StageOf(const SlotSummary& career, const WorldContext& world) {
    return L::F("{0} · сезон {1}", world.ClubName(career.clubId),
                SeasonService::SeasonLabel(career.season));
}

void AddFacts(Element& facts, const std::string& stage, const std::string& name, int64_t time) {
    Element& side = facts.New("twin-facts__side");
    Label(side, Type::Strong, stage);
    Label(side, Type::Note, name);
    if (const std::string when = SavedCareers::MomentOf(time); !when.empty())
        Label(side, Type::Note, when);
}

}  // namespace

// Of two versions of one career. Their numbers tell more than their clocks, where both have one.
void CareerOffer::NameTheOlder(Element& sheet, const SaveService::SlotInfo& here) {
    const CloudOffer& offer = offers.front();
    if (!here.used || here.damaged || offer.career.playerName != here.playerName) return;
    const bool numbered = offer.career.saveNumber > 0 && here.summary.saveNumber > 0;
    const bool timed = !SavedCareers::MomentOf(offer.cloudTime).empty() && here.savedAt > 0;
    if (!numbered && !timed) return;
    const int64_t there = numbered ? offer.career.saveNumber : offer.cloudTime;
    const int64_t ours = numbered ? here.summary.saveNumber : here.savedAt;
    if (there == ours) return;
    const L::ShownText text = there > ours ? L::T("На телефоне — более ранняя версия.")
                              : from == From::Cloud ? L::T("В облаке — более ранняя версия.")
                                                    : L::T("В файле — более ранняя версия.");
    sheet.NewLabel("sheet__text is-strong", text).name = "offer-older";
}

// He stands there twice: in the phone and in the clouds. Another's shirt has no print yet.
void CareerOffer::AddPictures(Element& sheet, const SavedCareer& here) {
    const CloudOffer& offer = offers.front();
    const bool conflict = offer.action == CloudAction::Conflict;
    Element& twins = sheet.New(conflict ? "twins" : "twins twins--one");
    const WorldContext world{&Screen().content.world, nullptr};
    constexpr Colour kAir{0.15f, 0.4f, 0.58f}, kWhite{0.96f, 0.94f, 0.89f};
    const auto stand = [&](Element& place, const ClubIdentity& shirt) {
        Portraits::RenderPlayerPortrait(place.New("twin__man"), here.preview->portraitId,
                                        {.shirt = shirt, .age = here.info.age});
    };
    if (conflict && here.preview) {
        Element& phone = twins.New("twin");
        Label(phone, Type::Head, L::T("На телефоне"));
        Element& glass = phone.New("twin__phone");
        const ClubIdentity shirt = world.ClubCrest(here.preview->clubId);
        ClubTheme::Apply(glass, shirt);
        stand(glass, shirt);
    }
    Element& sky = twins.New("twin twin--cloud");
    Label(sky, Type::Head, from == From::Cloud ? L::T("В облаке") : L::T("В файле"));
    sky.New("twin__air");
    const ClubIdentity plain{.primary = kAir, .secondary = kWhite};
    if (here.preview && here.info.playerName == offer.career.playerName)
        stand(sky, plain);
    else
        HangShirt(sky, "twin__shirt", plain, 0);
    sky.New("twin__air twin__air--front");

    Element& facts = sheet.New(conflict ? "twin-facts" : "twin-facts twin-facts--one");
    if (conflict)
        AddFacts(facts, StageOf(here.info.summary, world), here.info.playerName, here.info.savedAt);
    const bool known = !offer.career.playerName.empty();
    AddFacts(facts, known ? StageOf(offer.career, world) : offer.cloudDescription,
             offer.career.playerName, offer.cloudTime);
}

void CareerOffer::AddAnswers(Element& sheet) {
    const bool conflict = offers.front().action == CloudAction::Conflict;
    const bool cloud = from == From::Cloud;
    Element& answers = Stubs(sheet);
    answers.AddClass("stubs--even");
    Element& keep = Stub(answers, conflict ? L::T("Оставить с телефона") : L::T("Не сейчас"),
                         [this] { Answer(false); }, {.enabled = !waits});
    Element& take = Stub(answers,
                         !conflict ? L::T("Загрузить")
                         : cloud   ? L::T("Взять из облака")
                                   : L::T("Взять из файла"),
                         [this] { Answer(true); }, {.enabled = !waits});
    keep.name = "offer-keep";
    take.name = "offer-take";
}

// ---- His answer ----

void CareerOffer::Answer(bool take) {
    const CloudOffer offer = offers.front();
    const bool conflict = offer.action == CloudAction::Conflict;
    if (conflict)
        Telemetry::Event("cloud_conflict", {{"choice", std::string(take ? "cloud" : "local")}});
    if (from == From::File && !take) {
        CareerFile::KeepLocal(offer.slot);
        return GoOn();
    }
    if (!take && !conflict) {
        declined.insert(KeyOf(offer));
        return GoOn();
    }
    waits = true;
    Refill();
    const auto settle = WhileOpen([this](CloudResult result) { Settle(result); });
    if (from == From::File)
        CareerFile::Take(offer.slot, settle);
    else
        take ? CloudSync::Download(offer.slot, settle) : CloudSync::KeepLocal(offer.slot, settle);
}

void CareerOffer::Settle(CloudResult result) {
    waits = false;
    failure = ReasonOf(result, from);
    if (!failure.empty()) return Refill();
    Toast(L::T("Готово"));
    GoOn();
}

void CareerOffer::GoOn() {
    failure.clear();
    offers.erase(offers.begin());
    if (!offers.empty()) return Refill();
    CareerScreen& screen = Screen();
    const bool fromFile = from == From::File;
    Close();
    screen.RefillAll();  // the menu below shows it, too
    if (fromFile) OfferAlbum(screen);
}
