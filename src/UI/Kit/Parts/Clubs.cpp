// Clubs and people: slabs in the colours of a club, scores, faces, who a page is about.
#include "Context/WorldContext.h"
#include "Core/L.h"
#include "Platform/Text.h"
#include "UI/Art/ClubCrest.h"
#include "UI/Art/ClubTheme.h"
#include "UI/Art/ProfileJersey.h"
#include "UI/Art/ShirtBack.h"
#include "UI/Kit/ClubLook.h"
#include "UI/Kit/Parts.h"
#include "UI/Kit/RatingTone.h"

using namespace Parts;

namespace {

void Wear(Element& element, const WorldContext& world, const std::string& clubId) {
    ClubTheme::Apply(element, ClubLook::ResolveClubIdentity(world, clubId));
}

const char* ClassOf(SlabSize size) {
    return size == SlabSize::Large ? "slab slab--large" : "slab slab--row";
}

const char* WordFor(StandingsService::Result result) {
    return result == StandingsService::Result::Win    ? "form-dot form-dot--win"
           : result == StandingsService::Result::Draw ? "form-dot form-dot--draw"
                                                      : "form-dot";
}

}  // namespace

// ---- Slabs ----

Element& Parts::Slabs(Element& parent) {
    return parent.New("slabs");
}

void Parts::Form(Element& parent, const Results& results) {
    Element& form = parent.New("form");
    form.SetRole("img");
    std::string spoken;
    for (const StandingsService::Result result : results) {
        form.New(WordFor(result));
        Text::AddPart(spoken,
                      result == StandingsService::Result::Win    ? L::T("победа")
                      : result == StandingsService::Result::Draw ? L::T("ничья")
                                                                 : L::T("поражение"),
                      ", ");
    }
    form.SetSpokenName(spoken);
    if (!results.empty()) form.Children().back()->AddClass("form-dot--last");
}

Element& Parts::ClubSlab(Element& slabs, const WorldContext& world, const std::string& clubId,
                         SlabSize size, const SlabLook& look) {
    Element& slab = look.tap ? slabs.NewButton(ClassOf(size)) : slabs.New(ClassOf(size));
    Wear(slab, world, clubId);
    if (size == SlabSize::Large)
        slab.New<ProfileJersey>("jersey slab__shirt")
            .SetClubIdentity(ClubLook::ResolveClubIdentity(world, clubId));
    ClubLook::Crest(slab, world, clubId);
    std::string name = look.name.empty() ? world.ClubName(clubId) : look.name;
    if (look.tap && size == SlabSize::Large) name += " ›";
    Element& copy = slab.New("slab__copy");
    copy.NewLabel("slab__name fit", name);
    if (!look.line.empty() || !look.form.empty()) {
        Element& line = copy.New("slab__line");
        line.NewLabel("slab__words fit", look.line);
        if (!look.form.empty()) Form(line, look.form);
    }
    if (size == SlabSize::Row)
        slab.NewLabel("slab__end", look.tap && look.end.empty() ? "›" : look.end);
    if (look.tap) slab.OnClick(look.tap);
    return slab;
}

void Parts::Versus(Element& slabs) {
    slabs.NewLabel("slabs__vs t-strong", "VS");
}

Element& Parts::Route(Element& parent, const WorldContext& world, const std::string& fromId,
                      const std::string& toId, const RouteLook& look) {
    Element& route = parent.New("route");
    const auto add = [&](const char* classes, const std::string& clubId, const std::string& over) {
        Element& club = route.New(classes);
        Wear(club, world, clubId);
        ClubLook::Crest(club, world, clubId);
        Element& copy = club.New("route__copy");
        if (!over.empty()) copy.NewLabel("route__over", over);
        copy.NewLabel("route__name fit", world.ClubName(clubId));
    };
    add("route__club", fromId, look.from);
    add("route__club route__club--to", toId, look.to);
    return route;
}

Element& Parts::ClubPanel(Element& parent, const WorldContext& world, const std::string& clubId,
                          const PanelLook& look) {
    Element& panel =
        look.tap ? parent.NewButton("slab slab--panel") : parent.New("slab slab--panel");
    if (look.tap) panel.OnClick(look.tap);
    Wear(panel, world, clubId);
    panel.ToggleClass("slab--unlit", look.unlit);
    if (look.shirtNumber > 0 || look.unlit)
        panel.New<ShirtBack>("shirt-back slab__shirt")
            .Set(ClubLook::ResolveClubIdentity(world, clubId), look.shirtNumber, look.shirtName);
    Element& head = panel.New("t-head with-crest");
    ClubLook::Crest(head, world, clubId);
    const std::string name = look.title.empty() ? world.ClubName(clubId) : look.title;
    head.NewLabel("fit", look.tap ? name + " ›" : name);
    return panel;
}

static ScoreBoard ScoreOf(Element& parent, const std::function<void(Element&, bool home)>& fill,
                          std::string_view goals) {
    Element& score = parent.New("score");
    fill(score.New("score__side"), true);
    Element& figure = score.NewLabel("score__goals", goals);
    fill(score.New("score__side"), false);
    return {score, figure};
}
ScoreBoard Parts::Score(Element& parent, const WorldContext& world, const std::string& homeId,
                        const std::string& awayId, std::string_view goals) {
    const auto fill = [&](Element& side, bool home) {
        const std::string& clubId = home ? homeId : awayId;
        Wear(side, world, clubId);
        ClubLook::Crest(side, world, clubId);
        side.NewLabel("score__name fit", world.ClubName(clubId));
    };
    return ScoreOf(parent, fill, goals);
}
ScoreBoard Parts::Score(Element& parent, const ScoreSide& home, const ScoreSide& away,
                        std::string_view goals) {
    const auto fill = [&](Element& element, bool isHome) {
        const ScoreSide& side = isHome ? home : away;
        ClubTheme::Apply(element, side.look);
        auto& crest = element.New<ClubCrest>();
        if (side.figures) crest.Set(side.look, *side.figures);
        if (!side.picture.empty()) crest.SetPicture(side.picture);
        element.NewLabel("score__name fit", side.name);
    };
    return ScoreOf(parent, fill, goals);
}

// ---- People ----

Element& Parts::FaceTile(Element& parent, FaceSize size, bool you) {
    std::string classes = "face";
    if (size == FaceSize::Large) classes += " face--large";
    if (size == FaceSize::Shirt) classes += " face--shirt";
    if (you) classes += " face--you";
    return parent.New(classes);
}
IdentityHead Parts::Identity(Element& parent, std::string_view name, const IdentityLook& look) {
    Element& identity = parent.New("identity");
    // The face fills its own place, so that the number stays when it is painted anew.
    Element& tile = FaceTile(identity, look.number > 0 ? FaceSize::Shirt : FaceSize::Large);
    Element& face = tile.New("face__place");
    if (look.number > 0) tile.NewLabel("face__number", std::to_string(look.number));
    Element& copy = identity.New("identity__copy");
    if (!look.first.empty()) copy.NewLabel("identity__first fit", look.first);
    copy.NewLabel("identity__name fit", name).SetRole("heading");
    if (!look.note.empty()) copy.NewLabel("identity__note fit", look.note);
    Element& end = identity.New("identity__end");
    if (!look.figureLabel.empty()) Label(end, Type::Mini, look.figureLabel, Tone::Quiet);
    if (!look.figure.empty()) {
        Element& figure = end.NewLabel("identity__figure rolls", look.figure);
        if (look.rating > 0) RatingTone::Apply(figure, look.rating);
    }
    if (!look.badge.empty()) {
        constexpr size_t kShort = 14;  // a long one has a line of its own
        const bool isLong = Text::Length(look.badge) > kShort;
        Badge(isLong ? identity : end, look.badge, BadgeKind::Hot)
            .ToggleClass("identity__badge", isLong);
    }
    return {identity, face, end};
}

PersonRow Parts::Person(Element& parent, std::string_view name, const PersonLook& look) {
    Element& row = look.tap ? parent.NewButton("row row--person") : parent.New("row row--person");
    Element& face = FaceTile(row, FaceSize::Small, look.you);
    Element& copy = row.New("row__copy");
    copy.NewLabel("row__name fit", name);
    if (!look.state.empty()) copy.NewLabel("row__state", look.state);
    const bool leads = look.tap && look.end.empty();
    if (leads || !look.end.empty()) {
        Element& end = Label(row, Type::Value, leads ? "›" : look.end, look.tone);
        end.AddClass("row__end");
        if (look.rating > 0) RatingTone::Apply(end, look.rating);
    }
    if (look.tap) row.OnClick(look.tap);
    return {row, face};
}
