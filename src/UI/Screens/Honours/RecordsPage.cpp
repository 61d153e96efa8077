#include "UI/Screens/Honours/RecordsPage.h"

#include "Core/L.h"
#include "Core/Money.h"
#include "Honours/PersonalRecords.h"
#include "Save/HallOfFame.h"
#include "UI/Art/SeasonTrophyArt.h"
#include "UI/Kit/ClubLook.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Ways.h"
#include "World/WorldRecordService.h"

using namespace Parts;

static TrophyKind TrophyOf(PersonalRecord kind) {
    switch (kind) {
        case PersonalRecord::CareerGoals:
        case PersonalRecord::SeasonGoals:
            return TrophyKind::GoldenBoot;
        case PersonalRecord::BallonDors:
        case PersonalRecord::WorldPlace:
            return TrophyKind::GoldenBall;
        case PersonalRecord::Caps:
            return TrophyKind::Player;
        case PersonalRecord::CapDebutAge:
            return TrophyKind::YoungPlayer;
        case PersonalRecord::Trophies:
        case PersonalRecord::Fee:
            break;
    }
    return TrophyKind::Cup;
}

static bool HasWorld(const Career* career) {
    return career && career->data.world.livingPlayers && !career->data.world.records.empty();
}

void RecordsPage::Fill(Element& page) {
    PageHead(page, L::T("Рекорды"), {.back = [this] { Close(); }});
    if (HasWorld(Screen().career.get()))
        Switch(page, {L::T("Твои карьеры"), L::T("Рекорды мира")}, world ? 1 : 0,
               [this](int chosen) {
                   world = chosen == 1;
                   Refill();
               });
    Element& body = Body(page, world ? "records-world" : "records-personal");
    if (world)
        FillWorld(body);
    else
        FillOwn(body);
}

struct BoardRow {
    TrophyKind trophy;
    std::string_view label;
    std::string value, holder;
    Tap tap = {};
};

// The first one fills the board.
static Element& AddRecord(Element& body, const BoardRow& record) {
    const bool first = body.Children().empty();
    const char* kind = first ? "record record--first" : "record";
    Element& row = record.tap ? body.NewButton(kind) : body.New(kind);
    Element& copy = row.New("record__copy");
    if (first) copy.New<SeasonTrophyArt>("season-trophy record__art").SetKind(record.trophy);
    Label(copy, first ? Type::Head : Type::Strong, record.label);
    Label(copy.New("record__holder"), Type::Note,
          record.tap ? record.holder + " ›" : record.holder);
    Flaps(row, record.value);
    if (record.tap) row.OnClick(record.tap);
    return row;
}

void RecordsPage::FillOwn(Element& body) {
    const auto best = PersonalRecords::Best(HallOfFame::Read());
    for (const PersonalRecords::RecordLine& record : best) {
        const bool league = record.kind == PersonalRecord::SeasonGoals;  // without its cups
        AddRecord(body, {TrophyOf(record.kind), PersonalRecords::Label(record.kind),
                         PersonalRecords::ValueText(record.kind, record.value),
                         league ? record.holder + " · " + L::T("в чемпионате") : record.holder});
    }
    if (!best.empty()) return;
    constexpr const char* kBlank = "   ";
    AddRecord(body, {TrophyKind::GoldenBoot, PersonalRecords::Label(PersonalRecord::CareerGoals),
                     kBlank, ""});
    Label(body, Type::Body, L::T("Доиграй карьеру до конца — рекорды появятся здесь."))
        .AddClass("records__none");
}

void RecordsPage::FillWorld(Element& body) {
    const Career& career = OpenCareer();
    const std::string season = WorldRecordService::SeasonKey(career.state.leagueId);
    const struct {
        std::string_view key, label;
        TrophyKind trophy;
    } kinds[] = {
        {season, L::T("голы за сезон в твоей лиге"), TrophyKind::GoldenBoot},
        {WorldRecordService::CareerGoalsKey, L::T("голы в лигах за карьеру"),
         TrophyKind::GoldenBoot},
        {WorldRecordService::FeeKey, L::T("самый дорогой переход"), TrophyKind::Cup},
        {WorldRecordService::BallonKey, L::T("Золотые мячи"), TrophyKind::GoldenBall},
    };
    for (const auto& [key, label, trophy] : kinds) {
        const WorldRecord* record = WorldRecordService::Find(career.data.world, key);
        if (!record) continue;
        const std::string holder = record->hero ? L::F("{0} (ты)", record->holder) : record->holder;
        Element& row =
            AddRecord(body, {trophy, label,
                             key == WorldRecordService::FeeKey ? Money::Format(record->value)
                                                               : std::to_string(record->value),
                             holder + " · " + std::to_string(record->year),
                             record->hero ? Tap() : ToPlayer(Screen(), record->playerId)});
        row.ToggleClass("record--own", record->hero);
        if (!record->clubId.empty())
            ClubLook::Crest(*row.FindClass("record__holder"), career.World(), record->clubId, 18);
    }
}
