#include "UI/Screens/Life/Keepsakes.h"

#include "UI/Art/MementoArt.h"
#include "UI/Art/SeasonTrophyArt.h"

static Element& Trophy(Element& parent, TrophyKind kind) {
    auto& trophy = parent.New<SeasonTrophyArt>("lv-memento-art");
    trophy.SetKind(kind);
    return trophy;
}

Element& AddKeepsake(Element& parent, Memento memento) {
    switch (memento) {
        case Memento::MonthAward:
            return Trophy(parent, TrophyKind::Player);
        case Memento::DefenderAward:
            return Trophy(parent, TrophyKind::Defender);
        case Memento::HundredTackles:
            return Trophy(parent, TrophyKind::GoldenBoot);
        case Memento::BallonDor:
            return Trophy(parent, TrophyKind::GoldenBall);
        default:
            return parent.New<MementoArt>(memento);
    }
}
