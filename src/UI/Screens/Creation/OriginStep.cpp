// Where he comes from.
#include <algorithm>
#include <utility>

#include "Core/L.h"
#include "Honours/CareerVerdict.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/Creation/CreationPage.h"
#include "UI/Screens/Creation/OriginCard.h"

using namespace Parts;

void CreationPage::FillOrigin(Element& page) {
    HeroForm& form = Form();
    ScrollView& body = Body(page, "origins");
    Explain(body, L::F("Вариантов: {0}. Сравни преимущества и ограничения — после старта "
                       "происхождение не изменить.",
                       form.origins.size()));
    for (const OriginDef* origin : form.origins) {
        const bool on = origin == form.origin;
        Element& card = body.NewButton(on ? "origin origin--on" : "origin");
        card.name = "origin-" + origin->id;
        card.SetChosen(on);
        OriginCard::Fill(card, *origin, form.beginning, true);
        card.OnClick([this, origin] {
            Form().origin = origin;
            unfolded = true;
            Refill();
        });
        if (on && std::exchange(unfolded, false))
            body.After(0, [&body, &card] { body.ScrollTo(card); });
    }
    const std::string_view picked = form.beginning.heir ? Presets::Eyebrow(form.beginning)
                                    : form.origin       ? form.origin->displayName
                                                        : std::string_view();
    AddNext(AddPicked(page, L::T(picked)), form.origin ? L::T("ДАЛЕЕ") : L::T("ВЫБЕРИ ВАРИАНТ"),
            form.origin != nullptr);
}

// ---- The card ----

static std::string_view DifficultyName(int level) {
    switch (std::clamp(level, 0, 3)) {
        case 0:
            return "ЛЁГКАЯ";
        case 1:
            return "СРЕДНЯЯ";
        case 2:
            return "СЛОЖНАЯ";
        default:
            return "ОЧЕНЬ СЛОЖНАЯ";
    }
}

static void AddSide(Element& card, std::string_view label, const std::string& text, int pips,
                    bool gives) {
    if (text.empty()) return;
    Element& side = card.New(gives ? "origin__side origin__side--gives" : "origin__side");
    side.NewLabel("origin__label t-strong", L::T(label));
    Pips(side, pips);
    side.NewLabel("origin__what t-note", L::T(text));
}

static void FillHeir(Element& card, const HeirStart& heir, bool whole) {
    card.New("origin__head")
        .NewLabel("origin__name t-name fit", L::T(heir.pupil ? "Воспитанник" : "Наследник"));
    if (whole)
        card.NewLabel("origin__story t-body", HeirService::IntroLine(HeirService::Record(heir)));
    const int bonus =
        HeirService::ReputationBonus(static_cast<CareerRank>(heir.father.rank), heir.pupil);
    if (bonus > 0)
        card.New("origin__none")
            .New("origin__side--gives")
            .NewLabel("origin__label t-strong", L::T("Репутация") + " +" + std::to_string(bonus));
}

void OriginCard::Fill(Element& card, const OriginDef& origin, const Beginning& beginning,
                      bool whole) {
    if (whole) card.New("origin__art origin__art--" + origin.id);
    if (beginning.heir) return FillHeir(card, *beginning.heir, whole);
    Element& head = card.New("origin__head");
    head.NewLabel("origin__name t-name fit", L::T(origin.displayName));
    if (!origin.badge.empty())
        Badge(head, L::T(origin.badge), origin.badgeWarns ? BadgeKind::Warn : BadgeKind::Plain);
    card.NewLabel("origin__difficulty t-mini",
                  L::F("СЛОЖНОСТЬ · {0}", L::T(DifficultyName(origin.difficulty))));
    if (whole)
        card.NewLabel(
            "origin__story t-body",
            L::T(origin.backstoryShort.empty() ? origin.description : origin.backstoryShort));
    if (origin.id == "standard") {
        Element& none = card.New("origin__none");
        none.NewLabel("origin__label t-strong", L::T("БЕЗ ИЗМЕНЕНИЙ"));
        none.NewLabel("origin__what t-note", L::T("с ним сравнивают остальные"));
    } else {
        Element& sides = card.New("origin__sides");
        AddSide(sides, origin.givesLabel, origin.givesText, origin.givesPips, true);
        AddSide(sides, origin.takesLabel, origin.takesText, origin.takesPips, false);
    }
    if (!whole || origin.essence.empty()) return;
    Element& essence = card.New("origin__essence");
    Label(essence, Type::Mini, L::T("СУТЬ"), Tone::Quiet);
    essence.NewLabel("origin__essence-text t-strong", L::T(origin.essence));
}
