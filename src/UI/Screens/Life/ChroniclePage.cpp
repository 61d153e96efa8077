#include "UI/Screens/Life/ChroniclePage.h"

#include <algorithm>

#include "Context/LeagueIds.h"
#include "Core/L.h"
#include "Core/Money.h"
#include "Core/Plural.h"
#include "Life/LifeChronicle.h"
#include "Life/LifeSupportService.h"
#include "Platform/Text.h"
#include "UI/Art/SignaturePad.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/CareerScreen.h"

using namespace Parts;

namespace {

using Records = std::vector<const LifeRecord*>;

// Help that was paid again and again is one mark: how long he had it, and what it cost.
struct Mark {
    LifeRecord record;  // the latest, with the money of all
    int times = 1;
};
using Marks = std::vector<Mark>;

struct Season {
    int number = 0;
    Records records;  // the latest first
};

// The one whose latest line is the newest comes first.
std::vector<Season> SeasonsOf(const PlayerState& hero) {
    std::vector<Season> seasons;
    for (const LifeRecord* record : LifeChronicle::Recent(hero, hero.chronicle.size())) {
        auto season = std::find_if(seasons.begin(), seasons.end(),
                                   [&](const Season& one) { return one.number == record->season; });
        if (season == seasons.end()) season = seasons.insert(season, {record->season, {}});
        season->records.push_back(record);
    }
    return seasons;
}

Marks MarksOf(const Records& records) {
    Marks marks;
    for (const LifeRecord* record : records) {
        const auto before = std::find_if(marks.begin(), marks.end(), [record](const Mark& mark) {
            return mark.record.text == record->text && LifeSupportService::PaidFor(*record);
        });
        if (before == marks.end()) {
            marks.push_back({*record});
            continue;
        }
        before->record.money += record->money;
        ++before->times;
    }
    return marks;
}

std::string TextOf(const Mark& mark, const Career& career) {
    if (const auto help = LifeSupportService::PaidFor(mark.record))
        return LifeSupportService::Title(*help) + " · " +
               Plural::Weeks(mark.times * LifeSupportService::Duration);
    return LifeChronicle::Describe(mark.record, career.content.lifestyle, false);
}

std::string KindsOf(const Marks& marks) {
    static constexpr std::pair<LifeRecordKind, const char*> kKinds[] = {
        {LifeRecordKind::Thing, "Вещи {0}"},
        {LifeRecordKind::Staff, "Люди {0}"},
        {LifeRecordKind::Deposit, "Дела {0}"},
        {LifeRecordKind::Family, "Семья {0}"},
        {LifeRecordKind::Personal, "Личные истории {0}"}};
    std::vector<std::string> kinds;
    for (const auto& [kind, text] : kKinds) {
        const auto count =
            std::count_if(marks.begin(), marks.end(),
                          [wanted = kind](const Mark& mark) { return mark.record.kind == wanted; });
        if (count > 0) kinds.push_back(L::F(text, static_cast<int>(count)));
    }
    return Text::Join(kinds, " · ");
}

std::string WeekOf(int week) {
    return week > 0 ? L::F("Н{0}", week) : week < 0 ? std::string(L::T("лето")) : "—";
}

void AddHead(Element& body, int season, const Records& records) {
    const Marks marks = MarksOf(records);
    Element& head = body.New("marks__head");
    head.NewLabel("marks__age", std::to_string(season));
    Element& line = Line(head);
    Label(line, Type::Name, L::F("Сезон {0}", SeasonService::SeasonLabel(season)));
    Label(line, Type::Label,
          records.empty() ? std::string(L::T("пусто"))
                          : Plural::Records(static_cast<int64_t>(marks.size())));
    if (records.empty()) {
        Label(head, Type::Note, L::T("В этом сезоне пока ничего не случилось."));
        return;
    }
    if (const auto total = LifeChronicle::Total(records))
        Label(head, Type::Body,
              *total == 0 ? std::string(L::T("Денег этот сезон не тронул"))
                          : L::F("По деньгам за сезон: {0}", Money::Signed(*total)));
    Label(head, Type::Note, KindsOf(marks));
}

void AddMarks(Element& body, const Records& records, const Career& career) {
    for (const Mark& mark : MarksOf(records)) {
        const std::string text = TextOf(mark, career);
        if (text.empty()) continue;
        const int64_t sum = mark.record.money;
        Element& line = body.New(sum > 0 ? "mark mark--in" : sum < 0 ? "mark mark--out" : "mark");
        line.NewLabel("mark__week", WeekOf(mark.record.week))
            .ToggleClass("mark__week--summer", mark.record.week < 0);
        Label(line, Type::Body, text);
        if (const std::string money = LifeChronicle::MoneyLine(mark.record); !money.empty())
            Label(line, Type::Strong, money, sum > 0 ? Tone::Good : Tone::Plain);
    }
}

}  // namespace

void ChroniclePage::Fill(Element& page) {
    const Career& career = OpenCareer();
    Element& head = PageHead(page, L::T("Хроника"), {.back = [this] { Screen().Back(); }});
    AddHelp(head, "life.chronicle");
    Element& marks = Body(page, "chronicle").New("marks");
    marks.New("marks__post");
    const std::vector<Season> seasons = SeasonsOf(career.hero);
    const auto now = std::find_if(seasons.begin(), seasons.end(), [&](const Season& season) {
        return season.number == career.state.season;
    });
    const Records current = now == seasons.end() ? Records{} : now->records;
    AddHead(marks, career.state.season, current);
    AddMarks(marks, current, career);
    for (const Season& season : seasons) {
        if (season.number == career.state.season) continue;
        const auto total = LifeChronicle::Total(season.records);
        const std::string title =
            season.number < 1 ? std::string(L::T("Год неизвестен"))
                              : L::F("Сезон {0}", SeasonService::SeasonLabel(season.number));
        if (Element* list =
                AddFold(marks, season.number, title,
                        Plural::Records(static_cast<int64_t>(MarksOf(season.records).size())) +
                            (total.value_or(0) != 0 ? " · " + Money::Signed(*total) : "")))
            AddMarks(*list, season.records, career);
    }
    AddSignatures(marks);
}

// Returns where its lines go; nowhere while it is closed.
Element* ChroniclePage::AddFold(Element& marks, int key, const std::string& title,
                                const std::string& state) {
    Foldout& fold = Fold(marks, title, state);
    if (key > 0) fold.Header().NewLabel("marks__age", std::to_string(key));
    fold.SetOpen(open.contains(key));
    fold.OnToggle([this, key](bool now) {
        now ? static_cast<void>(open.insert(key)) : static_cast<void>(open.erase(key));
        Refill();
    });
    return open.contains(key) ? &fold.Content() : nullptr;
}

void ChroniclePage::AddSignatures(Element& marks) {
    const Career& career = OpenCareer();
    const auto& signatures = career.hero.signatures;
    if (signatures.empty()) {
        Label(Inset(marks), Type::Note,
              L::T("Росписей пока нет: прошлые контракты подписаны без росчерка. Следующий "
                   "подпишешь пальцем."));
        return;
    }
    Element* list =
        AddFold(marks, kSignatures, L::F("Росписи · {0}", static_cast<int>(signatures.size())), "");
    if (!list) return;
    for (auto signature = signatures.rbegin(); signature != signatures.rend(); ++signature) {
        Element& mark = list->New("mark mark--ink");
        mark.NewLabel("mark__week", WeekOf(signature->week));
        Label(mark, Type::Note,
              career.World().ClubName(signature->clubId) + " · " +
                  Money::PerWeek(signature->wagePerWeek));
        mark.New<SignaturePad>("marks__ink").Show(signature->drawing, 1.4f);
    }
}
