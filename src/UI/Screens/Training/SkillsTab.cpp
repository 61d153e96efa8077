#include "UI/Screens/Training/SkillsTab.h"

#include <algorithm>

#include "Core/L.h"
#include "Core/Localization.h"
#include "Core/Plural.h"
#include "Data/BalanceConfig.h"
#include "Hero/TrustService.h"
#include "Match/PerkService.h"
#include "Platform/Lists.h"
#include "Platform/Rounding.h"
#include "Platform/Text.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Confirmation.h"
#include "UI/Screens/Training/SkillPatch.h"

using namespace Parts;

namespace {

constexpr PerkCategory kCategories[] = {PerkCategory::Technique, PerkCategory::Physique,
                                        PerkCategory::Psychology, PerkCategory::Defence};

int SlotsOf(const Gym& gym) {
    return PerkService::Slots(gym.Ovr(), gym.Balance());
}
int PriceOf(const Career& career, const PerkDef& skill) {
    return PerkService::Cost(career.hero, skill, career.content.balance);
}
std::string Ratio(size_t part, size_t whole) {
    return std::to_string(part) + " / " + std::to_string(whole);
}

// ---- What plays in a match ----

void AddCell(Element& slots, const PerkDef* skill, PatchLook look, std::string_view text) {
    Element& cell = slots.New("slots__cell");
    SkillPatch(cell, skill, look);
    Label(cell, Type::Mini, text);
}

void AddSlots(Element& body, const Gym& gym) {
    const PlayerState& hero = gym.career.hero;
    const int places = SlotsOf(gym), taken = PerkService::ActiveCount(hero);
    Element& panel = ClubPanel(body, gym.career.World(), gym.career.state.clubId,
                               {.title = L::T("Навыки на матч")});
    Label(*panel.Child(0), Type::Head, Ratio(taken, places));
    Element& slots = panel.New("slots");
    int filled = 0;
    for (const PerkDef& skill : gym.career.content.perks)
        if (filled < places && PerkService::IsActive(hero, skill)) {
            AddCell(slots, &skill, PatchLook::Playing, L::T("В МАТЧЕ"));
            ++filled;
        }
    for (; filled < places; ++filled)
        AddCell(slots, nullptr, PatchLook::Free, L::T("СВОБОДНО"));
    for (const int step : gym.Balance().perkSlotOvrSteps)
        if (step > gym.Ovr())
            AddCell(slots, nullptr, PatchLook::Locked, "OVR " + std::to_string(step));
    if (taken < places && taken == static_cast<int>(hero.unlockedPerkIds.size()))
        return;  // none waits for a place
    Label(panel, Type::Note,
          places < taken
              ? L::T("Навыков больше, чем мест: лишние перед матчем снимутся. Выбери свой набор.")
          : taken < places ? L::T("Поставь открытые навыки на свободные места.")
                           : L::T("Все места заняты. Сними навык, чтобы поставить другой."));
}

// ---- Parts of a card ----

// In which kinds of moments it helps: attack, playmaking, defence, key moments.
void AddMomentPips(Element& parent, const PerkDef& skill) {
    Element& pips = parent.New("skill__pips");
    for (int kind = 0; kind < 4; ++kind) {
        const bool on =
            std::any_of(skill.effects.begin(), skill.effects.end(), [&](const PerkEffect& effect) {
                return static_cast<int>(effect.category) == kind && effect.value > 0 &&
                       (effect.kind == PerkEffectKind::ChanceShare ||
                        effect.kind == PerkEffectKind::Ceiling);
            });
        pips.New(on ? "skill__pip skill__pip--on" : "skill__pip");
    }
}

// What he has: in the match, or waiting for a place.
void AddPlace(Element& card, const Gym& gym, const PerkDef& skill) {
    const PlayerState& hero = gym.career.hero;
    const bool plays = PerkService::IsActive(hero, skill);
    const int places = SlotsOf(gym);
    const bool free = PerkService::ActiveCount(hero) < places;
    Element& foot = card.New("skill__foot");
    Element& copy = foot.New();
    Status(copy, plays ? L::T("В МАТЧЕ") : L::T("В ЗАПАСЕ"), plays ? Tone::Good : Tone::Plain);
    Label(copy, Type::Note,
          plays  ? L::T("Занимает 1 место")
          : free ? L::T("Можно включить в матч")
                 : L::T("Сначала освободи место"));
    const auto told = [name = std::string(L::T(skill.displayName))](std::string_view where) {
        return name + " · " + std::string(where);
    };
    if (plays) {
        TellWhatFor(Button(foot, L::T("В запас"),
                           [gym, &skill, told] {
                               if (PerkService::Bench(gym.career.hero, skill))
                                   gym.Done(told(L::T("В ЗАПАСЕ")));
                           }),
                    L::T(skill.displayName));
    } else if (free) {
        TellWhatFor(Stub(foot, L::T("Включить"),
                         [gym, &skill, told, places] {
                             if (PerkService::Activate(gym.career.hero, skill, places))
                                 gym.Done(told(L::T("В МАТЧЕ")));
                         }),
                    L::T(skill.displayName));
    } else {
        Button(foot, L::T("Нет места"), {}, {.enabled = false});
    }
}

void AddPrice(Element& card, const Gym& gym, const PerkDef& skill) {
    const int price = PriceOf(gym.career, skill);
    const float factor = PerkService::CostMultiplier(gym.career.hero, gym.Balance());
    Element& foot = card.New("skill__foot");
    Element& copy = foot.New();
    Element& line = copy.New("skill__price");
    if (skill.xpCost < price)
        Label(line, Type::Strong, L::Num(skill.xpCost, "N0"), Tone::Quiet).AddClass("skill__was");
    Label(line, Type::Name, L::Num(price, "N0") + " XP");
    std::string growth =
        L::F("ОСТАЛЬНЫЕ +{0}% К ЦЕНЕ", RoundToInt(gym.Balance().perkCostGrowthPerUnlocked * 100));
    if (factor > 1.001f) growth = L::F("ЦЕНА ×{0:0.#}", factor) + " · " + growth;
    Label(copy, Type::Mini, growth, Tone::Quiet);
    const auto unlock = [gym, &skill] {
        PlayerState& hero = gym.career.hero;
        if (!PerkService::TryUnlock(hero, skill, gym.Balance())) return;
        PerkService::AfterUnlock(hero, skill, SlotsOf(gym));
        gym.Done(L::T(skill.displayName) + " · " +
                 (PerkService::IsActive(hero, skill) ? L::T("В МАТЧЕ") : L::T("В ЗАПАСЕ")));
    };
    const auto ask = [gym, &skill, price, unlock] {
        gym.screen.Open<Confirmation>(Confirmation::Question{
            .title = std::string(L::T(skill.displayName)),
            .text = L::F("Будет потрачено: {0} XP", L::Num(price, "N0")) + "\n" +
                    L::F("Останется: {0} XP", L::Num(gym.career.hero.xp - price, "N0")),
            .verb = std::string(L::T("ОТКРЫТЬ")),
            .answer = unlock});
    };
    TellWhatFor(OfferStub(foot, gym, {.price = price, .verb = L::T("ОТКРЫТЬ")}, ask),
                L::T(skill.displayName));
}

}  // namespace

// ---- The page ----

GymHead SkillsTab::Head(const Gym& gym) {
    const Career& career = gym.career;
    skills.clear();
    withinReach = unlocked = 0;
    for (const PerkDef& skill : career.content.perks) {
        const bool owned = PerkService::IsUnlocked(career.hero, skill);
        if (!owned && !skill.FitsPosition(career.hero.positionId)) continue;
        skills.push_back(&skill);
        unlocked += owned;
        withinReach += !owned && career.hero.xp >= PriceOf(career, skill);
    }
    return {L::F("{0} / {1} ОТКРЫТО", unlocked, skills.size()), 0,
            WithinReach(withinReach, unlocked == static_cast<int>(skills.size()))};
}

void SkillsTab::Fill(Element& page, const Gym& gym) {
    // Each view begins at its top.
    Element& body = Body(page, "skills-" + std::to_string(static_cast<int>(filter)));
    AddSlots(body, gym);
    AddFilters(body, gym);
    AddSections(body, gym);
    if (filter == Filter::All) AddOverview(body, gym);
}

bool SkillsTab::Shows(const Career& career, const PerkDef& skill) const {
    const bool owned = PerkService::IsUnlocked(career.hero, skill);
    switch (filter) {
        case Filter::WithinReach:
            return !owned && career.hero.xp >= PriceOf(career, skill);
        case Filter::Unlocked:
            return owned;
        case Filter::All:
            break;
    }
    return true;
}

void SkillsTab::AddFilters(Element& body, const Gym& gym) {
    Chips(body,
          {L::F("Все · {0}", skills.size()), L::F("По карману · {0}", withinReach),
           L::F("Открытые · {0}", unlocked)},
          static_cast<int>(filter), [this, gym](int chosen) {
              filter = static_cast<Filter>(chosen);
              gym.Refill();
          });
}

void SkillsTab::AddOverview(Element& body, const Gym& gym) {
    const Career& career = gym.career;
    const BalanceConfig& config = gym.Balance();
    Foldout& overview = Fold(body, L::T("О навыках и ценах"));
    overview.KeepIn(overviewOpen);
    Element& text = overview.Content();

    Fact(text, L::T("Для твоей позиции"),
         L::F("{0} из {1}", skills.size(), career.content.perks.size()));
    const PerkDef* cheapest = nullptr;
    for (const PerkDef* skill : skills)
        if (!PerkService::IsUnlocked(career.hero, *skill) &&
            (!cheapest || PriceOf(career, *skill) < PriceOf(career, *cheapest)))
            cheapest = skill;
    if (cheapest)
        Fact(text, L::F("Дешевле всех: {0}", L::T(cheapest->displayName)),
             L::Num(PriceOf(career, *cheapest), "N0") + " XP");
    else
        Label(Inset(text), Type::Note, L::T("открыто всё, что доступно позиции"));

    const float factor = PerkService::CostMultiplier(career.hero, config);
    const float more = config.perkCostGrowthPerUnlocked;
    Element& notes = Inset(text);
    AddKinds(notes);
    Label(notes, Type::Body,
          factor <= 1.001f
              ? L::F("Первый навык — по обычной цене, второй — ×{0:0.#}, третий — ×{1:0.#}.",
                     factor + more, factor + 2 * more)
              : L::F("Цена остальных — ×{0:0.#}, откроешь ещё один — ×{1:0.#}.", factor,
                     factor + more));
    const int moments = config.decisionMomentsPerMatch;
    const float extra = TrustService::TeamMomentExpected(career.state, moments, config);
    const std::string split = PerkPreviewService::EpisodeSplitText(gym.Position(), config);
    Label(notes, Type::Body,
          std::abs(extra) < 0.05f
              ? L::F("Моментов за матч у тебя {0}: {1}", moments, split)
              : L::F("Моментов за матч у тебя {0:0.#} (доверие команды {1}{2:0.#}). Из обычных "
                     "{3}: {4}",
                     static_cast<float>(moments) + extra, extra > 0 ? "+" : "", extra, moments,
                     split));
}

// The largest groups come first, those of a single skill last.
static SkillsTab::Groups GroupsOf(const SkillsTab::Skills& skills) {
    SkillsTab::Groups groups;
    for (const PerkCategory category : kCategories) {
        SkillsTab::Skills group;
        for (const PerkDef* skill : skills)
            if (skill->perkCategory == category) group.push_back(skill);
        if (!group.empty()) groups.emplace_back(category, std::move(group));
    }
    std::stable_sort(groups.begin(), groups.end(), [](const auto& one, const auto& other) {
        return one.second.size() > other.second.size();
    });
    return groups;
}

// How many there are of each kind.
void SkillsTab::AddKinds(Element& notes) const {
    std::string kinds, single;
    for (const auto& [category, group] : GroupsOf(skills)) {
        const std::string name = PerkCategories::Name(category);
        Text::AddPart(kinds, name + " " + std::to_string(group.size()), " · ");
        if (group.size() == 1) single = L::F("«{0}» — один навык", name);
    }
    Label(notes, Type::Body, kinds);
    if (!single.empty()) Label(notes, Type::Note, single);
}

// It opens as `isOpen` says until he turns it.
void SkillsTab::AddSection(Element& body, const Gym& gym, const Group& all, bool isOpen) {
    const auto& [category, group] = all;
    const auto owned = std::count_if(group.begin(), group.end(), [&](const PerkDef* skill) {
        return PerkService::IsUnlocked(gym.career.hero, *skill);
    });
    Skills shown = group;
    std::erase_if(shown, [&](const PerkDef* skill) { return !Shows(gym.career, *skill); });
    if (shown.empty()) return;
    std::stable_sort(shown.begin(), shown.end(), [](const PerkDef* one, const PerkDef* other) {
        return one->xpCost < other->xpCost;
    });
    const bool single = group.size() == 1;
    Foldout& section = Fold(body, PerkCategories::Name(category),
                            L::F("{0} / {1} ОТКРЫТО", owned, group.size()) +
                                (single ? " · " + L::T("ЕДИНСТВЕННЫЙ НА ПОЗИЦИИ") : ""));
    section.SetOpen(isOpen != Contains(turned, category));
    section.OnToggle([this, kind = category](bool) {
        if (std::erase(turned, kind) == 0) turned.push_back(kind);
    });
    const auto& pool = gym.career.content.perks;
    const auto ofOthers = [this, kind = category](const PerkDef& skill) {
        return skill.perkCategory == kind && !Contains(skills, &skill);
    };
    const auto elsewhere = single ? std::count_if(pool.begin(), pool.end(), ofOthers) : 0;
    for (const PerkDef* skill : shown)
        AddCard(section.Content(), gym, *skill, elsewhere);
}

void SkillsTab::AddNothing(Element& body) const {
    Empty(body, L::T("Здесь пока пусто"),
          filter == Filter::Unlocked
              ? L::T("Пока нет открытых навыков. Перейди во «Все», чтобы выбрать первый.")
          : unlocked == static_cast<int>(skills.size())
              ? L::T("Все навыки твоей позиции уже открыты. Посмотреть свой набор можно в "
                     "«Открытых».")
              : L::T("Сейчас не хватает XP на новый навык. Во «Все» можно посмотреть цены и "
                     "выбрать, на что копить."));
}

// The kinds that his position has no skills of.
static void AddMissing(Element& body, const SkillsTab::Groups& groups) {
    std::vector<std::string> names;
    for (const PerkCategory category : kCategories)
        if (!FirstOf(groups, [&](const auto& group) { return group.first == category; }))
            names.push_back(L::F("«{0}»", PerkCategories::Name(category)));
    if (names.empty()) return;
    Label(
        Inset(body), Type::Note,
        L::F(names.size() == 1 ? "Раздела {0} на этой позиции нет: таких навыков у неё не бывает."
                               : "Разделов {0} на этой позиции нет: таких навыков у неё не бывает.",
             Text::Join(names, ", ")));
}

void SkillsTab::AddSections(Element& body, const Gym& gym) {
    constexpr int kFew = 8;  // so that the whole list is never longer than a few screens
    const auto shown = std::count_if(skills.begin(), skills.end(), [&](const PerkDef* skill) {
        return Shows(gym.career, *skill);
    });
    const Groups groups = GroupsOf(skills);
    for (const Group& group : groups)
        AddSection(body, gym, group, shown <= kFew || &group == &groups.front());
    if (shown == 0) AddNothing(body);
    if (filter == Filter::All) AddMissing(body, groups);
}

void SkillsTab::AddTop(Element& card, const Gym& gym, const PerkDef& skill) {
    const PlayerState& hero = gym.career.hero;
    const PerkPreviewService::Preview& says = PreviewOf(gym, skill);
    const bool owned = PerkService::IsUnlocked(hero, skill),
               plays = PerkService::IsActive(hero, skill);
    Element& top = card.NewButton("skill__top");
    SkillPatch(top, &skill, plays ? PatchLook::Playing : PatchLook::Owned);
    Element& copy = top.New();
    Label(copy, Type::Strong, L::T(skill.displayName));
    Label(copy, Type::Note,
          says.capped ? std::string(L::T("ПРЕДЕЛ БОНУСА ДОСТИГНУТ"))
                      : says.number + " · " + L::ToLowerGame(says.what));
    if (owned)
        Status(top, plays ? L::T("В МАТЧЕ") : L::T("В ЗАПАСЕ"), plays ? Tone::Good : Tone::Plain);
    else
        Label(top, Type::Strong, L::Num(PriceOf(gym.career, skill), "N0") + " XP",
              hero.xp < PriceOf(gym.career, skill) ? Tone::Quiet : Tone::Plain);
    top.SetChosen(open == skill.id);
    top.OnClick([this, gym, other = open == skill.id ? std::string() : skill.id] {
        open = other;
        gym.Refill();
    });
}

void SkillsTab::AddCard(Element& body, const Gym& gym, const PerkDef& skill, int64_t elsewhere) {
    const bool shown = open == skill.id;
    Element& card = body.New(shown ? "skill skill--open" : "skill");
    card.name = "skill-" + skill.id;
    AddTop(card, gym, skill);
    if (!shown) return;
    const std::string summary = PerkPreviewService::Summary(skill);
    if (!summary.empty()) Label(card, Type::Body, summary).AddClass("skill__text");
    AddEffect(card, gym, skill);
    if (PerkService::IsUnlocked(gym.career.hero, skill))
        AddPlace(card, gym, skill);
    else
        AddPrice(card, gym, skill);
    if (elsewhere > 0 && !PerkService::IsUnlocked(gym.career.hero, skill))
        Label(card, Type::Note,
              L::F("Ещё {0} раздела — для других позиций.", Plural::Skills(elsewhere)));
}

void SkillsTab::AddEffect(Element& card, const Gym& gym, const PerkDef& skill) {
    const PerkPreviewService::Preview& says = PreviewOf(gym, skill);
    Element& effect = card.New("skill__effect");
    if (!says.capped) Label(effect, Type::Note, says.comparison);
    Element& gain = effect.New("skill__gain");
    Label(gain, Type::Verb, says.number, says.capped ? Tone::Quiet : Tone::Good);
    Label(gain, Type::Strong, says.what);
    if (PerkPreviewService::IsClass(skill) && !skill.HasActionScope() &&
        !PerkService::IsUnlocked(gym.career.hero, skill))
        AddMomentPips(gain, skill);
    Element& more = effect.New("skill__more");
    if (PerkPreviewService::IsClass(skill)) Badge(more, L::T("В ТРУДНЫХ"));
    Label(more, Type::Note, says.when);
    for (const std::string& line : says.details)
        Label(more, Type::Note, line);
}

const PerkPreviewService::Preview& SkillsTab::PreviewOf(const Gym& gym, const PerkDef& skill) {
    const Career& career = gym.career;
    const PlayerState& hero = career.hero;
    const PerkPreviewService::Reference reference = {
        .attributes = hero.attributes,
        .position = gym.Position(),
        .moments = career.content.moments,
        .opponent = career.World().Strength(career.state.clubId),
        .assistMultiplier = TrustService::TeamAssistMultiplier(career.state),
        .config = gym.Balance(),
        .captain = career.state.captain,
    };
    std::string about = std::to_string(static_cast<int>(Localization::Current())) + " " +
                        std::to_string(reference.opponent) + " " +
                        std::to_string(reference.assistMultiplier) + " " +
                        std::to_string(hero.unlockedPerkIds.size());
    for (const int value : hero.attributes)
        about += " " + std::to_string(value);
    about += " " + std::to_string(hero.penaltySkill) + (reference.captain ? " captain" : "");
    for (const PerkDef& perk : career.content.perks)
        if (PerkService::IsActive(hero, perk)) about += " " + perk.id;
    if (about != saidFor) {
        said.clear();
        saidFor = std::move(about);
    }
    const auto [place, fresh] = said.try_emplace(&skill);
    if (fresh)
        place->second =
            PerkPreviewService::DescribeCurrent(hero, reference, skill, career.content.perks);
    return place->second;
}
