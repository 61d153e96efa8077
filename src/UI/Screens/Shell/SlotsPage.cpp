#include "UI/Screens/Shell/SlotsPage.h"

#include <algorithm>

#include "Context/WorldContext.h"
#include "Core/L.h"
#include "Core/Plural.h"
#include "Core/ServiceLocator.h"
#include "Honours/ChallengeCatalog.h"
#include "Platform/Files.h"
#include "Records/SaveData.h"
#include "Save/CloudSync.h"
#include "Save/TravelRecords.h"
#include "Season/SeasonService.h"
#include "UI/Art/ClubTheme.h"
#include "UI/Art/ShirtBack.h"
#include "UI/Kit/ClubLook.h"
#include "UI/Kit/Parts.h"
#include "UI/Kit/Portraits.h"
#include "UI/Kit/RatingTone.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Shell/CareerEntry.h"
#include "UI/Screens/Shell/EarlierSheet.h"
#include "UI/Screens/Shell/LiveCareer.h"
#include "UI/Screens/Shell/SavedCareers.h"
#include "UI/Screens/Ways.h"

using namespace Parts;

void SlotsPage::Fill(Element& page) {
    const CareerShelf shelf =
        SavedCareers::All(ServiceLocator::Get<SaveService>(), Screen().content);
    const SavedCareer* latest = SavedCareers::Latest(shelf);
    PageHead(
        page, forNewCareer ? L::T("Куда сохранять") : L::T("Твои карьеры"),
        {.back = [this] { Close(); },
         .note = forNewCareer ? L::T("Выбери ячейку для новой карьеры. Занятую можно перезаписать.")
                 : latest     ? L::T("Выбери, за кого играть.")
                 : SavedCareers::AnyDamaged(shelf) ? L::ShownText("")
                                                   : L::T("Свободных ячеек три. Начни с любой.")});
    Element& list = Body(page).New("slots__list");
    for (const SavedCareer& career : shelf) {
        if (!career.info.used)
            AddFree(list, career.info.slot);
        else if (!career.preview)
            AddDamaged(list, career);
        else
            AddCareer(list, career, &career == latest);
    }
}

// ---- One slot ----

static L::ShownText WhatIsWrong(const SavedCareer& career) {
    return career.info.lost ? L::T("Карьера пропала") : L::T("Сохранение повреждено");
}
// Of a damaged one no name is known; of a lost one that is what is left.
static std::string NameOf(const SavedCareer& career) {
    return career.info.playerName.empty() ? std::string(WhatIsWrong(career))
                                          : career.info.playerName;
}

// What is deleted with it, and can't be had back: he may not know that it lies there.
static std::string WhatGoes(const SavedCareer& career) {
    const int slot = career.info.slot;
    std::string text =
        L::F("Ячейка {0} · {1}. Прогресс этой карьеры будет удалён. Отменить это действие нельзя.",
             slot, NameOf(career));
    if (SlotFiles::IsThere(SaveService::SlotPath(slot)) && CloudSync::HoldsSlot(slot))
        text +=
            " " + L::T("Из облака она тоже исчезнет, если её не продолжили на другом телефоне.");
    if (career.info.summary.retired) {
        const SlotFiles::Opened saved = SlotFiles::Open(SaveService::SlotPath(slot));
        if (saved.data && !saved.data->player.epilogueShown)
            text += "\n" +
                    L::T("В зале славы его ещё нет: сначала дойди до последней страницы карьеры.");
    }
    const std::string others = SavedCareers::Beside(slot);
    if (!others.empty())
        text +=
            "\n" + L::F("Вместе с карьерой исчезнет и то, что лежало здесь раньше: {0}.", others);
    return text;
}

// Where nothing can be kept, room is not what it lacks.
static L::ShownText HowItIsSaved(const SaveService::SlotInfo& info, bool latest) {
    if (info.unsaved)
        return Files::CanKeep() ? L::T("Пока не сохранено: освободи место")
                                : L::T("Карьера не сохранена");
    return latest ? L::T("Последнее сохранение") : L::ShownText("");
}

static Element& AddSlot(Element& list, int slot, std::string_view kind, std::string_view state) {
    Element& card = list.New("card " + std::string(kind));
    card.name = "slot-" + std::to_string(slot);
    Element& body = card.New("slot__body");
    Element& head = body.New("slot__head t-note is-strong");
    head.NewLabel("slot__num t-strong", std::to_string(slot));
    head.NewLabel("slot__status", state);
    return body;
}

void SlotsPage::AddFree(Element& list, int slot) {
    Element& body = AddSlot(list, slot, "slot--free", L::T("Свободная ячейка"));
    body.New("slot__peg");
    Element& foot = body.New("slot__act");
    Button(foot, L::T("Начать карьеру ›"), [this, slot] { Begin(slot); }, {.link = true}).name =
        "slot-begin-" + std::to_string(slot);
}

// Nothing of it can be read. Where its files are there, they may still be mended.
void SlotsPage::AddDamaged(Element& list, const SavedCareer& career) {
    const bool lost = career.info.lost;
    Element& body = AddSlot(list, career.info.slot, "slot--damaged", WhatIsWrong(career));
    constexpr Colour kFaded{0.32f, 0.38f, 0.41f}, kPale{0.52f, 0.58f, 0.61f};
    HangShirt(body, "slot__art", {.primary = kFaded, .secondary = kPale}, 0);
    if (!career.info.playerName.empty())
        body.NewLabel("slot__line t-note is-strong", CloudSync::Describe(career.info.summary));
    const std::string what =
        lost ? std::string(L::T("На устройстве её больше нет."))
             : L::T("Прочитать эту карьеру не удалось. Её файлы остались на месте.") + " " +
                   L::T("Открой игру заново: иногда это помогает.");
    body.NewLabel(
        "slot__line t-note",
        what + " " + L::T("Из файла или облака её вернёт «Перенос карьеры» в настройках."));
    AddEarlier(body, career.info.slot);
    Element& foot = body.New("slot__act");
    if (forNewCareer)
        Button(foot, L::T("Занято — начать заново"), [this, career] { Replace(career); },
               {.link = true})
            .name = "slot-replace-" + std::to_string(career.info.slot);
    AddDelete(foot, career);
}

void SlotsPage::AddCareer(Element& list, const SavedCareer& career, bool latest) {
    const SaveService::SlotInfo& info = career.info;
    const MenuCareerPreview& preview = *career.preview;
    const WorldContext world{&Screen().content.world, nullptr};
    const ClubIdentity look = world.ClubCrest(preview.clubId);
    Element& body =
        AddSlot(list, info.slot, latest ? "slot--latest" : "", HowItIsSaved(info, latest));
    ClubTheme::Apply(body, look);
    HangShirt(body, "slot__art", look, preview.shirtNumber);
    if (!preview.firstName.empty()) body.NewLabel("slot__name t-verb fit", preview.firstName);
    body.NewLabel("slot__name t-verb fit", preview.lastName);
    Element& identity = body.New("slot__id");
    Portraits::RenderPlayerPortrait(identity.New("slot__portrait"), preview.portraitId,
                                    {.shirt = look, .age = info.age});
    ClubLook::Crest(identity, world, preview.clubId);
    identity.NewLabel("slot__club t-head fit", info.clubName);
    RatingTone::SetNumericText(identity.NewLabel("slot__rating t-strong"), preview.Facts());
    if (const ChallengeDef* challenge = ChallengeCatalog::Find(preview.challengeId))
        body.NewLabel("slot__line t-note", L::F("Испытание «{0}»", L::T(challenge->title)));
    std::string when = preview.Date();
    if (preview.retired)
        when = L::T("Карьера завершена");
    else if (preview.offseason)
        when += " · " + L::T("Межсезонье");
    body.NewLabel("slot__line t-note", when);
    const std::string age = Plural::Age(info.age), matches = Plural::Matches(info.matches);
    // Whoever stopped in summer never played the season that had begun.
    body.NewLabel("slot__line t-note",
                  preview.retired ? age + " · " + matches
                                  : L::F("Сезон {0} · {1} · {2}",
                                         SeasonService::SeasonLabel(info.season), age, matches));
    AddEarlier(body, info.slot);
    Element& foot = body.New("slot__act");
    const std::string saved = info.unsaved ? "" : SavedCareers::MomentOf(info.savedAt);
    foot.NewLabel("slot__saved t-note", saved.empty() ? saved : L::F("сохранено {0}", saved));
    AddDelete(foot, career);
    AddMove(*body.Parent(), career);
}

void SlotsPage::AddEarlier(Element& body, int slot) {
    if (forNewCareer || !TravelRecords::HasCopies(slot)) return;
    Button(body, L::T("Вернуть прежнюю ›"), [this, slot] { Screen().Open<EarlierSheet>(slot); },
           {.link = true})
        .name = "slot-earlier-" + std::to_string(slot);
}

void SlotsPage::AddDelete(Element& foot, const SavedCareer& career) {
    const int slot = career.info.slot;
    Element& button = foot.NewButton("slot__del t-label", L::T("Удалить"));
    button.name = "slot-delete-" + std::to_string(slot);
    button.OnClick([this, slot, career] {
        const auto remove = [this, slot] {
            ServiceLocator::Get<SaveService>().DeleteSlot(slot);
            HeroDraft::Forget(slot);  // a career that was never safe would begin anew
            Screen().RefillAll();     // the menu below shows it, too
        };
        AskToLose(career, {.title = L::T("Удалить карьеру?"),
                           .verb = L::T("Удалить навсегда"),
                           .answer = remove});
    });
}

// Right after the start copies may come while he reads: he agrees to what stands there.
void SlotsPage::AskToLose(const SavedCareer& career, Confirmation::Question question) {
    question.text = WhatGoes(career);
    question.danger = true;
    Confirmation::Question shown = question;
    shown.answer = [this, career, question] {
        WhatGoes(career) == question.text ? question.answer() : AskToLose(career, question);
    };
    Screen().Open<Confirmation>(std::move(shown));
}

// ---- What a tap does ----

void StartCareer(CareerScreen& screen, Beginning beginning) {
    const CareerShelf shelf = SavedCareers::All(ServiceLocator::Get<SaveService>(), screen.content);
    const auto free = std::find_if(shelf.begin(), shelf.end(),
                                   [](const SavedCareer& career) { return !career.info.used; });
    if (free == shelf.end())
        screen.Open<SlotsPage>(std::move(beginning));
    else
        ServiceLocator::Get<LiveCareer>().Begin(free->info.slot, std::move(beginning));
}

void SlotsPage::AddMove(Element& card, const SavedCareer& career) {
    const int slot = career.info.slot;
    const bool over = career.preview && career.preview->retired;
    Element& move = forNewCareer ? Move(card, L::T("Занято — начать заново"),
                                        [this, career] { Replace(career); }, {.danger = true})
                                 : Move(card, L::T(over ? "Вся карьера" : "Играть"),
                                        [this, slot] { Screen().Open<CareerEntry>(slot); });
    move.name = "slot-play-" + std::to_string(slot);
}

void SlotsPage::Replace(const SavedCareer& career) {
    AskToLose(career, {.title = L::T("Начать заново?"),
                       .verb = L::T("Стереть и начать"),
                       .answer = [this, slot = career.info.slot] { Begin(slot); }});
}

void SlotsPage::Begin(int slot) {
    ServiceLocator::Get<LiveCareer>().Begin(slot, beginning);
}
