// Where he plays, on a small pitch, and with which foot.
#include <algorithm>

#include "Core/L.h"
#include "UI/Art/ShirtBack.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/Creation/CreationPage.h"

using namespace Parts;

// In percent of the pitch, the other goal at the top.
struct Place {
    std::string_view positionId;
    int left, top;
};
static constexpr Place kPlaces[] = {
    {"st", 50, 14},
    {"lw", 17, 14},
    {"rw", 83, 14},
    {"cm", 50, 50},
    {"attacking_mid", 50, 32},
    {"defensive_mid", 50, 68},
    {"lb", 17, 86},
    {"cb", 50, 86},
    {"rb", 83, 86},
};

static std::string_view RoleOf(const PositionDef& position) {
    if (position.attackShare >= position.playmakingShare &&
        position.attackShare >= position.defenseShare)
        return "Чаще участвует в завершении атак";
    return position.playmakingShare < position.defenseShare ? "Чаще участвует в обороне"
                                                            : "Чаще участвует в создании атак";
}

static std::string KeySkills(const PositionDef& position) {
    std::vector<AttributeType> key = position.KeyAttributes();
    std::stable_sort(key.begin(), key.end(), [&](AttributeType a, AttributeType b) {
        return position.OvrContribution(a) > position.OvrContribution(b);
    });
    std::string text;
    for (size_t i = 0; i < std::min<size_t>(key.size(), 3); ++i)
        text += (i > 0 ? " · " : "") + std::string(L::T(AttributeNames::Ru(key[i])));
    return text;
}

// Above the ticket, where the pitch never covers it.
static void AddFeet(Element& page, HeroForm& form, const std::function<void()>& changed) {
    const bool left = form.HeroFoot() == Foot::Left;
    SwitchRow(page, L::T("Рабочая нога"), {L::T("Левая"), L::T("Правая")}, left ? 0 : 1,
              [&form, changed](int chosen) {
                  form.foot = chosen == 0 ? Foot::Left : Foot::Right;
                  changed();
              });
}

static void ExplainWings(Element& body, const HeroForm& form) {
    static constexpr std::string_view kWide[] = {"lw", "lb", "rw", "rb"};
    if (std::find(std::begin(kWide), std::end(kWide), form.position->id) != std::end(kWide))
        Label(
            body, Type::Note,
            L::T("Со своей стороны фланга — навесы сильной ногой, с другой — смещение в центр под "
                 "удар."),
            Tone::Quiet)
            .AddClass("creation__note");
}

void CreationPage::FillPosition(Element& page) {
    HeroForm& form = Form();
    Element& body = Body(page, "position");
    Element& pitch = body.New("creation-pitch").New("creation-pitch__field");
    pitch.NewLabel("creation-pitch__goal t-tag", L::T("Ворота соперника"));
    for (const Place& place : kPlaces) {
        const PositionDef* position = form.content.FindPosition(place.positionId);
        if (!position) continue;
        const bool on = position == form.position;
        Element& button =
            pitch.NewButton(on ? "creation-pitch__position creation-pitch__position--on t-tag"
                               : "creation-pitch__position t-tag");
        button.name = "position-" + position->id;
        button.SetSpokenName(position->shortName + ": " + L::T(position->displayName));
        button.SetChosen(on);
        button.SetEnabled(Presets::Allow(form.beginning, *position));
        button.Set(Style::Left, std::to_string(place.left) + "%");
        button.Set(Style::Top, std::to_string(place.top) + "%");
        if (on)
            button.New<ShirtBack>().Set(ShirtLook(), form.Number().value_or(0),
                                        position->shortName);
        else
            button.SetText(position->shortName);
        button.OnClick([this, position] {
            Form().ChoosePosition(*position);
            Refill();
        });
    }
    std::string note(L::T("Позиция задаёт, какие атрибуты и навыки будут доступны в тренировке."));
    if (form.position) {
        Element& role = Inset(body);
        Label(role, Type::Strong,
              L::T(form.position->displayName) + " · " + L::T(RoleOf(*form.position)));
        Label(role, Type::Note, KeySkills(*form.position), Tone::Quiet);
        ExplainWings(body, form);
        if (form.NumberIsSuggested())
            note +=
                " " + L::F("Номер {0} — привычный для этой позиции, сменить можно на шаге «Игрок».",
                           form.number);
    }
    Explain(body, note + " " + L::T("После старта позицию не изменить. Вратарём сыграть нельзя."));
    if (form.position) AddFeet(page, form, [this] { Refill(); });
    AddNext(AddPicked(page, form.position ? L::T(form.position->displayName) : L::ShownText("—")),
            form.position ? L::T("ДАЛЕЕ") : L::T("ВЫБЕРИ ПОЗИЦИЮ"), form.position != nullptr);
}
