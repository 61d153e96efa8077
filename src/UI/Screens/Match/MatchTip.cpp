#include "UI/Screens/Match/MatchTip.h"

#include "Core/L.h"
#include "UI/Kit/HelpSeen.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/CareerScreen.h"

using namespace Parts;

namespace {

struct Tip {
    std::string_view id, title, lines[4];
};
constexpr Tip kTips[] = {
    {"match.first.choice",
     "Твой момент",
     {"Выбери действие, пока идёт таймер — не успеешь, и мяч уйдёт к сопернику.",
      "Под действием — атрибуты, от которых зависит успех.",
      "Пометка показывает шанс: от «Почти безнадёжно» до «Лучше не будет».",
      "Удачные моменты поднимают оценку и закрывают задания тренера."}},
    {"match.first.halftime",
     "Перерыв",
     {"Здесь видно, какие задания тренера выполнены, а какие ещё нет.",
      "Акцент на второй тайм меняет, каких моментов будет больше: атаки, обороны или поровну.",
      "Устал — можно попросить замену."}},
    {"match.first.result",
     "Итог матча",
     {"XP за матч зависит от рейтинга и заданий — трать его на «Тренировке».",
      "Задания тренера меняют его доверие, а с ним и место в составе.",
      "Энергия после матча влияет на следующий — между матчами можно отдохнуть."}},
};

}  // namespace

bool MatchTip::IsSeen(Kind kind) {
    return HelpSeen::IsSeen(kTips[kind].id);
}

void MatchTip::Fill(Element& sheet) {
    const Tip& tip = kTips[kind];
    Label(Inset(sheet), Type::Label, L::T("Справка"), Tone::Quiet);
    sheet.NewLabel("sheet__title", L::T(tip.title));
    Element& lines = sheet.New<ScrollView>().New("match-tip");
    int number = 0;
    for (const std::string_view line : tip.lines) {
        if (line.empty()) break;
        lines.NewLabel("match-tip__number t-value", std::to_string(++number));
        Label(lines, Type::Body, L::T(line));
    }
    Move(Ticket(sheet), L::T("Понятно"), [this] { Screen().Back(); }, {.done = true}).name =
        "match-tip-ok";
}

// Whatever closes it: he has read it.
bool MatchTip::StepBack() {
    HelpSeen::MarkSeen(kTips[kind].id);
    return false;
}
