#include "UI/Screens/Training/Gym.h"

#include "Core/L.h"
#include "Hero/HeroLevel.h"
#include "UI/Kit/RatingTone.h"

using namespace Parts;

int Gym::Ovr() const {
    return SquadService::Ovr(career.hero, Position());
}

std::string WithinReach(int offers, bool allDone) {
    if (offers > 0) return L::F("можно улучшить: {0}", offers);
    return allDone ? L::T("всё куплено") : L::T("Не хватает XP");
}

void TellWhatFor(Element& button, std::string_view thing) {
    std::string told = std::string(thing) + ": " + button.Text();
    for (const auto& part : button.Children())
        if (!part->Text().empty()) told += " " + part->Text();
    button.SetSpokenName(told);
}

std::string ToldOf(std::string_view thing, int price) {
    return std::string(thing) + " +1 · −" + L::Num(price, "N0") + " XP";
}

Element& OfferStub(Element& parent, const Gym& gym, const Offer& offer, Tap buy) {
    if (offer.done) {
        Element& done = Label(parent, Type::Label, L::T("МАКС"), Tone::Quiet);
        done.AddClass("drill__done");
        return done;
    }
    const int xp = gym.career.hero.xp, missing = offer.price - xp;
    if (missing <= 0) {
        Element& stub = Stub(parent, offer.verb, std::move(buy), {.note = offer.note});
        stub.AddClass("fit");
        return stub;
    }
    return Stub(parent, L::T("НЕ ХВАТАЕТ"), {},
                {.enabled = false,
                 .note = L::Num(missing, "N0") + " XP",
                 .gathered = static_cast<float>(xp) / static_cast<float>(offer.price)});
}

Element& DrillRow(Element& parent, const Gym& gym, const Drill& drill, const Offer& offer,
                  Tap buy) {
    Element& row = parent.New("drill");
    row.ToggleClass("drill--goal", drill.goal);
    row.ToggleClass("drill--told", drill.told);
    if (drill.from >= 0) row.AddClass("drill--grown");
    row.name = drill.id;
    Element& main = row.New("drill__main");
    Element& top = main.New("drill__top");
    Label(top, Type::Strong, drill.name);
    if (!drill.tag.empty()) Label(top, Type::Mini, drill.tag, Tone::Quiet);
    Element& value = Label(top, Type::Name, drill.value);
    value.AddClass("drill__value rolls");
    if (drill.rating > 0) RatingTone::Apply(value, drill.rating);
    Element& foot = main.New("drill__foot");
    Element& bar = Bar(foot, drill.share, {.ticks = drill.ticks, .from = drill.from});
    if (drill.steep >= 0) bar.New("drill__steep").Set(Style::Value, Number(drill.steep));
    Label(foot, Type::Note, drill.effect);
    Element& stub = OfferStub(row, gym, offer, std::move(buy));
    if (!offer.done) TellWhatFor(stub, drill.name);
    return row;
}

Element& NumberedHead(Element& parent, int number, std::string_view name) {
    Element& head = SectionHead(parent, name, {.band = true});
    head.Child(0)->SetRuns(
        {{L::Num(number, "00") + "  ", "var(--ink-3)"}, {std::string(name), {}}});
    return head;
}
