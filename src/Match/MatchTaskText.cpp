// How the coach's tasks read.
#include <algorithm>

#include "Core/L.h"
#include "Core/Plural.h"
#include "Match/MatchTask.h"
#include "Platform/Rounding.h"

using Kind = MatchTaskKind;

namespace MatchTaskText {

static int Target(const MatchTask& task) {
    return std::max(1, RoundToInt(task.bar));
}
static int Percent(float share) {
    return RoundToInt(share * 100);
}

std::string Episodes(int count) {
    return Plural::Of(count, "момент", "момента", "моментов");
}
std::string Number(float value) {
    return L::Num(static_cast<double>(value), "F1");
}

std::string Title(const MatchTask& task) {
    const int target = Target(task);
    switch (task.kind) {
        case Kind::AttackWon:
            return L::F("Выиграй {0} ударом или рывком", Episodes(target));
        case Kind::PlaymakingWon:
            return L::F("Выиграй {0} в пасе", Episodes(target));
        case Kind::DefenseWon:
            return L::F("Выиграй {0} в обороне", Episodes(target));
        case Kind::EpisodesWon:
            return L::F("Сделай {0}", Plural::Of(target, "удачный момент", "удачных момента",
                                                 "удачных моментов"));
        case Kind::Goals:
            if (target == 1) return L::F("Забей");
            return L::F("Забей {0}", Plural::Goals(target));
        case Kind::Assists:
            if (target == 1) return L::F("Отдай голевую передачу");
            return L::F("Отдай {0}", Plural::Passes(target));
        case Kind::GoalInvolvement:
            if (target == 1) return L::F("Отметься голом или передачей");
            return L::F("Голы и передачи: не меньше {0}", target);
        case Kind::Rating:
            return L::F("Рейтинг не ниже {0}", Number(task.bar));
        case Kind::NotLose:
            return L::F("Не проиграть");
        case Kind::Win:
            return L::F("Победа");
        case Kind::NoCards:
            return L::F("Без карточек");
        case Kind::EnergyLeft:
            return L::F("Закончи с энергией не ниже {0}%", Percent(task.bar));
    }
    return {};
}

std::string Short(const MatchTask& task) {
    const auto counted = [&](std::string_view russian) {
        return L::F(russian, RoundToInt(task.progress), Target(task));
    };
    switch (task.kind) {
        case Kind::AttackWon:
            return counted("Удар, рывок {0}/{1}");
        case Kind::PlaymakingWon:
            return counted("В пасе {0}/{1}");
        case Kind::DefenseWon:
            return counted("В обороне {0}/{1}");
        case Kind::EpisodesWon:
            return counted("Удачные {0}/{1}");
        case Kind::Goals:
            return counted("Голы {0}/{1}");
        case Kind::Assists:
            return counted("Передачи {0}/{1}");
        case Kind::GoalInvolvement:
            return counted("Гол+пас {0}/{1}");
        case Kind::Rating:
            return L::F("Рейтинг {0} / {1}", Number(task.progress), Number(task.bar));
        case Kind::EnergyLeft:
            return L::F("Энергия {0}% / {1}%", Percent(task.progress), Percent(task.bar));
        default:
            return Title(task);
    }
}

std::string Tier(MatchTaskTier tier) {
    switch (tier) {
        case MatchTaskTier::Hard:
            return L::F("ТРУДНОЕ");
        case MatchTaskTier::Medium:
            return L::F("СРЕДНЕЕ");
        default:
            return L::F("ЛЁГКОЕ");
    }
}

}  // namespace MatchTaskText

const char* MatchTaskRules::HalfTimeLine(int lead, MatchTaskKind kind) {
    if (lead < 0)
        return kind == Kind::AttackWon ? "Проигрываем — нужно больше атак."
                                       : "Проигрываем — нужен гол.";
    if (lead == 1)
        return kind == Kind::Win ? "Ведём — сохраните победу." : "Ведём — держим оборону.";
    if (lead > 1)
        return kind == Kind::NoCards ? "Ведём — без глупых карточек." : "Ведём — побереги силы.";
    return kind == Kind::Goals || kind == Kind::GoalInvolvement ? "Ничья — дожимаем, нужен гол."
                                                                : "Ничья — нужно больше работы.";
}
