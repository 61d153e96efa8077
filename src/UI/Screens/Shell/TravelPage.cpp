#include "UI/Screens/Shell/TravelPage.h"

#include "Core/L.h"
#include "Core/ServiceLocator.h"
#include "Platform/Device.h"
#include "Platform/Text.h"
#include "Save/CareerFile.h"
#include "Save/SaveService.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Shell/CareerOffer.h"
#include "UI/Screens/Shell/OwnFiles.h"
#include "UI/Screens/Shell/SavedCareers.h"

using namespace Parts;
using From = CareerOffer::From;
using Outside::Given;

void TravelPage::Fill(Element& page) {
    PageHead(page, L::T("Перенос карьеры"),
             {.back = [this] { Close(); },
              .note = L::T("Все карьеры, альбом и зал славы: на другой телефон или про запас.")});
    Element& body = Body(page);
    if (!status.empty()) NoticeLine(body, status).name = "travel-status";
    if (!stays.empty()) NoticeLine(body, stays, Tone::Warn);
    AddFile(body);
    if (CloudSync::Available()) AddCloud(body);
    AddWarning(body);
}

void TravelPage::AddWarning(Element& body) {
    const std::string why = SaveService::WhyCareersGo();
    if (!why.empty()) Label(Inset(body), Type::Note, why);
}

void TravelPage::Tell(std::string text, std::string warning) {
    busy = false;
    status = std::move(text);
    stays = std::move(warning);
    Refill();
}

// What has given way to another career stays here, and may be all that is left of his.
static std::string WhatStays() {
    std::string careers;
    for (int slot = 1; slot <= SaveService::SlotCount; ++slot)
        Text::AddPart(careers, SavedCareers::Beside(slot), ", ");
    return careers.empty() ? careers : L::F("Прежние карьеры туда не вошли: {0}.", careers);
}

// What he has just played goes along.
static void SaveWhatIsOpen() {
    auto& saves = ServiceLocator::Get<SaveService>();
    saves.FlushDeferred();
    saves.FinishWriting();
}

// ---- A file ----

void TravelPage::AddFile(Element& body) {
    SectionHead(body, L::T("Файлом"));
    Row(body, L::T("Отправить файлом"), [this] { Send(Outside::GiveFile); },
        {.state = L::T("В мессенджер или в почту"), .enabled = !busy})
        .name = "travel-send";
    Row(body, L::T("Сохранить на телефоне"), [this] { Send(Outside::KeepFile); },
        {.state = L::T("Файл останется здесь, даже если игру удалить"), .enabled = !busy})
        .name = "travel-keep";
    const bool open = Screen().career != nullptr;
    Row(body, L::T("Загрузить из файла"), [this] { Receive(); },
        {.state = open ? L::T("Только из главного меню")
                       : L::T("О каждой карьере игра спросит: ничего не пропадёт"),
         .enabled = !busy && !open})
        .name = "travel-receive";
}

void TravelPage::Send(Way way) {
    SaveWhatIsOpen();
    busy = true;
    status = L::T("Собираю файл…");
    Refill();
    CareerFile::Pack(WhileOpen([this, way](const std::string& text) {
        if (text.empty()) return Tell(L::T("Сохранять пока нечего — нет карьер"));
        const auto tell = WhileOpen([this](Given given) {
            if (given == Given::Declined) return Tell({});
            if (given == Given::Failed) return Tell(OwnFiles::NotWritten());
            Tell(
                L::F("Файл {0} готов. На другом телефоне открой его здесь же.", CareerFile::Name()),
                WhatStays());
        });
        way(CareerFile::Name(), text, [tell](Given given) {
            if (given == Given::Yes) CareerFile::WentOut();
            tell(given);
        });
    }));
}

void TravelPage::Receive() {
    const auto take = [this](const std::optional<Outside::File>& file) {
        if (!file) return;
        if (file->unread) return Tell(OwnFiles::NotRead(file->name));
        const CareerFile::Arrival arrival = CareerFile::Arrive(file->bytes);
        const bool isPart = arrival.result == CloudResult::Failed &&
                            (!arrival.offers.empty() || CareerFile::AlbumWaits());
        Tell(arrival.hasDamaged
                 ? std::string(L::T("Одна из карьер в файле повреждена и не читается. Сохрани "
                                    "файл: она осталась в нём."))
             : isPart ? std::string(L::T("Файл повреждён: в нём уцелело не всё."))
                      : CareerOffer::ReasonOf(arrival.result, From::File));
        if (arrival.offers.empty()) return CareerOffer::OfferAlbum(Screen());
        Screen().Open<CareerOffer>(arrival.offers, From::File);
    };
    Outside::TakeFile(".txt,text/plain", CareerFile::MaxBytes, WhileOpen(take));
}

// ---- The cloud: a folder that he has chosen ----

void TravelPage::AddCloud(Element& body) {
    const ICloudSaveBackend& cloud = CloudSync::Backend();
    const bool signedIn = cloud.IsSignedIn();
    SectionHead(body, L::T("Облако"));
    const std::string name = cloud.PlayerName();
    const bool isShut = Device::InSafeMode() && !signedIn && !name.empty();
    Row(body, name.empty() ? L::T("Выбрать папку") : L::F("Папка: {0}", name),
        [this] { OpenFolder(); },
        {.state = signedIn ? L::T("Карьеры уходят туда сами")
                  : isShut ? L::T("Закрыта до следующего запуска")
                  : !name.empty()
                      ? L::T("Браузер закрыл её. Коснись, чтобы карьеры снова уходили туда")
                      : L::T("Её видят все твои устройства: карьеры будут уходить туда сами"),
         .enabled = !busy && !isShut})
        .name = "cloud-signin";
    if (isShut)
        Row(body, L::T("Отключить папку"),
            [this] { Outside::ForgetFolder(WhileOpen([this] { Tell({}); })); },
            {.state = L::T("Файлы в ней останутся")})
            .name = "cloud-forget";
    if (!signedIn) return;
    Row(body, L::T("Сохранить в облако сейчас"), [this] { UploadAll(); }, {.enabled = !busy}).name =
        "cloud-upload";
    if (Screen().career) return;
    Row(body, L::T("Загрузить из облака"), [this] { DownloadFromCloud(); }, {.enabled = !busy})
        .name = "cloud-download";
}

void TravelPage::OpenFolder() {
    CloudSync::SignIn(true, WhileOpen([this](bool) { Tell({}); }));
}

void TravelPage::UploadAll() {
    SaveWhatIsOpen();
    busy = true;
    status = L::T("Сохраняю в облако…");
    Refill();
    struct Count {
        int left = SaveService::SlotCount, saved = 0;
        CloudResult worst = CloudResult::Nothing;  // the first failure
    };
    const auto count = std::make_shared<Count>();
    for (int slot = 1; slot <= SaveService::SlotCount; ++slot) {
        const auto tell = [this, count](CloudResult result) {
            if (result == CloudResult::Ok)
                ++count->saved;
            else if (count->worst == CloudResult::Nothing)
                count->worst = result;
            if (--count->left > 0) return;
            if (count->worst != CloudResult::Nothing)
                return Tell(CareerOffer::ReasonOf(count->worst, From::Cloud));
            if (count->saved < 1) return Tell(L::T("Сохранять пока нечего — нет карьер"));
            Tell(L::F("Сохранено в облако: {0}", count->saved), WhatStays());
        };
        CloudSync::UploadNow(slot, WhileOpen(tell));
    }
}

void TravelPage::DownloadFromCloud() {
    busy = true;
    Refill();
    CloudSync::ListSlots(WhileOpen([this](const std::optional<std::vector<CloudOffer>>& offers) {
        if (!offers) return Tell(CareerOffer::ReasonOf(CloudResult::Failed, From::Cloud));
        Tell(offers->empty() ? L::T("В облаке пока нет карьер") : L::ShownText(""));
        if (!offers->empty()) Screen().Open<CareerOffer>(*offers, From::Cloud);
    }));
}
