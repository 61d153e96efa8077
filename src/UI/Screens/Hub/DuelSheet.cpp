#include "UI/Screens/Hub/DuelSheet.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "Core/L.h"
#include "Core/Plural.h"
#include "Data/BalanceConfig.h"
#include "Flow/Hero.h"
#include "Hero/HeroLevel.h"
#include "Hero/RivalService.h"
#include "Hero/SquadService.h"
#include "Platform/Text.h"
#include "UI/Art/ClubTheme.h"
#include "UI/Kit/ClubLook.h"
#include "UI/Kit/Parts.h"
#include "UI/Kit/Portraits.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Hub/CoachVerdict.h"
#include "UI/Screens/Ways.h"

using DuelGap::Duel;
using SquadService::Gap;

// ---- The figures ----

static int Tenths(float value) {
    return static_cast<int>(std::nearbyint(value * 10));
}
static float Round1(float value) {
    return static_cast<float>(Tenths(value)) / 10;
}

static std::string Signed(int tenths) {
    if (tenths == 0) return "0";
    return (tenths > 0 ? "+" : "−") + L::Num(std::abs(tenths) / 10.0, "0.#");
}
std::string DuelGap::Signed(float gap) {
    return ::Signed(Tenths(gap));
}

Duel DuelGap::Of(const Career& career) {
    Duel duel;
    duel.own = Round1(SquadService::PlayerScore(
        career.hero, &career.state, GameFlow::PlayerPosition(career), career.content.balance));
    duel.rival = Round1(RivalService::Score(career.state.rival));
    duel.total = Round1(duel.own - duel.rival);
    return duel;
}

// ---- What the gap is made of ----

using namespace Parts;

namespace {

// Its name in the list and on a tag, and what stands behind it.
struct Part {
    float Gap::*gap;
    const char *row, *tag;
    std::string (*why)(const Career& career, bool helps) = nullptr;
    bool rare = false;  // mostly it plays no part at all
};
constexpr size_t kMain = 2;  // level and form have blocks of their own
constexpr Part kParts[] = {
    {&Gap::level, "OVR", "OVR"},
    {&Gap::form, "Форма", "Форма"},
    {&Gap::energy, "Энергия", "Энергия",
     [](const Career& career, bool) { return L::F("{0:P0}", career.hero.energy); }},
    {&Gap::morale, "Настрой", "Настрой",
     [](const Career& career, bool) { return L::F("{0:P0}", career.hero.morale); }},
    {&Gap::perks, "Навыки", "Навыки",
     [](const Career& career, bool) {
         const size_t skills = career.hero.unlockedPerkIds.size();
         return skills < 1 ? std::string() : L::F("навыков: {0}", skills);
     }},
    {&Gap::trust, "Доверие тренера", "Доверие",
     [](const Career& career, bool) { return L::Percent(career.state.coachTrust); }},
    // How he plays, not how long he has been there.
    {&Gap::rivalCondition, "Форма конкурента", "Конкурент",
     [](const Career&, bool helps) { return std::string(L::T(helps ? "спад" : "в ударе")); }},
    {&Gap::rivalPractice, "Практика конкурента", "Практика",
     [](const Career& career, bool) {
         return RivalService::IsNewcomer(career.state.rival, career.content.balance)
                    ? std::string(L::T("недавно в клубе"))
                    : std::string();
     },
     true},
    {&Gap::injuryForm, "После травмы", "После травмы",
     [](const Career&, bool) { return std::string(L::T("набираешь форму")); }, true},
    {&Gap::preseason, "Сборы", "Сборы",
     [](const Career&, bool) { return std::string(L::T("твои сборы")); }, true},
    {&Gap::rivalPreseason, "Сборы конкурента", "Его сборы",
     [](const Career&, bool) { return std::string(L::T("сборы конкурента")); }, true},
};

struct Weight {
    const Part* part;
    int tenths;
};
using Weights = std::vector<Weight>;

// They add up to the total that is shown: what rounding lost goes to those that lost the most by
// it.
Weights WeightsOf(const Gap& gap, int total) {
    Weights weights;
    for (const Part& part : kParts) {
        weights.push_back({&part, Tenths(gap.*part.gap)});
        total -= weights.back().tenths;
    }
    const int step = total > 0 ? 1 : -1;
    const auto lost = [&](const Weight& one) {
        const float exact = gap.*one.part->gap;
        if (one.part->rare && exact == 0) return -INFINITY;
        return (exact * 10 - static_cast<float>(one.tenths)) * static_cast<float>(step);
    };
    for (; total != 0; total -= step)
        std::max_element(weights.begin(), weights.end(), [&](const Weight& a, const Weight& b) {
            return lost(a) < lost(b);
        })->tenths += step;
    return weights;
}

// What weighs besides level and form, the heaviest first.
Weights Others(const Weights& weights) {
    Weights others(weights.begin() + kMain, weights.end());
    std::erase_if(others, [](const Weight& one) { return one.tenths == 0; });
    std::stable_sort(others.begin(), others.end(), [](const Weight& one, const Weight& other) {
        return std::abs(one.tenths) > std::abs(other.tenths);
    });
    return others;
}

Tone ToneOf(int tenths) {
    return tenths > 0 ? Tone::Good : tenths < 0 ? Tone::Bad : Tone::Plain;
}

// ---- The sheet ----

struct Fighter {
    std::string name, note;
    float score = 0;
    bool leads = false, captain = false;
    Tap tap = {};
};
Element& AddFighter(Element& duel, const Career& career, const Fighter& fighter) {
    const char* classes = fighter.leads ? "duel__side" : "duel__side duel__side--behind";
    Element& side = fighter.tap ? duel.NewButton(classes) : duel.New(classes);
    if (fighter.tap) side.OnClick(fighter.tap);
    ClubTheme::Apply(side, ClubLook::ResolveClubIdentity(career.World(), career.state.clubId));
    Element& face = side.New("duel__face");
    if (fighter.captain) {
        Element& band = side.NewLabel("duel__captain t-name", "C");
        band.name = "hub-captain";
        band.SetSpokenName(L::T("Капитан клуба"));
    }
    Label(side, Type::Name, fighter.tap ? fighter.name + " ›" : fighter.name);
    Label(side, Type::Figure, L::Num(fighter.score, "0.#"));
    Label(side, Type::Note, fighter.note);
    return face;
}

void AddFighters(Element& body, CareerScreen& screen, const Duel& duel) {
    const Career& career = *screen.career;
    const RivalState& rival = career.state.rival;
    const PlayerState& hero = career.hero;
    const NamedPlayer named{rival.playerId, rival.name, career.state.clubId};
    const ClubIdentity shirt = ClubLook::ResolveClubIdentity(career.World(), career.state.clubId);
    std::string note = "OVR " + std::to_string(rival.ovr);
    const std::string condition = RivalService::ConditionNote(rival, career.content.balance);
    if (!condition.empty()) note += " · " + condition;

    Element& pair = body.New("duel");
    Portraits::RenderHero(
        AddFighter(pair, career,
                   {hero.lastName, "OVR " + std::to_string(GameFlow::HeroOvr(career)), duel.own,
                    duel.total >= 0, career.state.captain}),
        hero, shirt);
    Portraits::RenderNamedPlayer(AddFighter(pair, career,
                                            {.name = Text::Surname(rival.name),
                                             .note = note,
                                             .score = duel.rival,
                                             .leads = duel.total < 0,
                                             .tap = ToPlayer(screen, named)}),
                                 career.World(), named, hero.portraitId, {.shirt = shirt});
    Label(pair, Type::Name, DuelGap::Signed(duel.total), duel.total >= 0 ? Tone::Good : Tone::Bad)
        .AddClass("duel__gap");
}

// Where the verdict doesn't follow from the gap, the coach's rule does the rest.
std::string RuleOf(const Career& career, float lead) {
    const CareerState& state = career.state;
    if (state.squadRole == SquadRole::Starter && lead < 0)
        return L::T(state.starterGuaranteeWeeksLeft > 0
                        ? "Место в старте тебе пока обещано контрактом."
                        : "Из-за небольшой разницы тренер не меняет того, кто уже в старте.");
    if (const std::string tired = CoachVerdict::TooTired(career); !tired.empty())
        return Text::UpperFirst(tired) + ".";
    if (state.squadRole != SquadRole::Starter && lead >= 0)
        return L::F("Чтобы занять место в старте, нужен перевес хотя бы {0:0.#}.",
                    career.content.balance.squadStartMargin);
    const int waits =
        SquadService::PatienceWeeks(career.content.balance, GameFlow::PlayerOrigin(career),
                                    state.coach, career.hero.ageYears) -
        state.benchWeeksInRow;
    const bool mayPlay = !SquadService::BelowSubFloor(career.hero, career.content.balance);
    if (state.squadRole == SquadRole::Bench && mayPlay && waits > 0)
        return L::F("Ещё {0} в запасе — и тренер даст шанс.", Plural::WeeksAlone(waits));
    return {};
}

void AddVerdict(Element& body, SquadRole role) {
    const char* classes = role == SquadRole::Starter ? "duel__verdict duel__verdict--good t-name"
                          : role == SquadRole::Substitute
                              ? "duel__verdict t-name"
                              : "duel__verdict duel__verdict--bad t-name";
    body.NewLabel(classes, CoachVerdict::Title(role));
}

std::string FormLine(const Career& career) {
    if (career.hero.recentRatings.empty()) return L::T("Начало сезона");
    return L::F("Оценка {0:F1}", SquadService::Form(career.hero, career.content.balance));
}

void AddMain(Element& parent, std::string_view name, const std::string& note, int tenths) {
    Element& card = Band(parent);
    Element& line = Line(card);
    Label(line, Type::Head, name);
    if (tenths == 0)
        Label(line, Type::Strong, L::T("Ровно"), Tone::Quiet);
    else
        Label(line, Type::Figure, Signed(tenths), ToneOf(tenths));
    Label(card, Type::Note, note);
}

void AddTags(Element& body, const Weights& others) {
    constexpr size_t kMost = 4;
    constexpr int kStandsOut = 3;  // tenths
    Element& block = Inset(body);
    Label(block, Type::Note, L::T("Что ещё влияет"));
    Element& tags = block.New("duel__tags");
    for (const auto& [part, tenths] : others) {
        if (std::abs(tenths) < kStandsOut || tags.Children().size() == kMost) break;
        Badge(tags, (tenths > 0 ? "✓ " : "✕ ") + L::T(part->tag),
              tenths > 0 ? BadgeKind::Good : BadgeKind::Bad);
    }
    if (tags.Children().empty()) Badge(tags, "✓ " + L::T("Других отличий нет"));
}

}  // namespace

void DuelSheet::Fill(Element& sheet) {
    const Career& career = OpenCareer();
    const Duel duel = DuelGap::Of(career);
    const Gap gap = SquadService::Explain(career.hero, career.state,
                                          GameFlow::PlayerPosition(career), career.content.balance);
    const Weights weights = WeightsOf(gap, Tenths(duel.total)), others = Others(weights);

    AddHelp(sheet.NewLabel("sheet__title", L::T("Выбор состава")), "training.attributes");
    Element& body = Body(sheet);
    AddFighters(body, Screen(), duel);
    AddVerdict(body, career.state.squadRole);
    if (const std::string rule = RuleOf(career, duel.total); !rule.empty())
        Label(Inset(body), Type::Note, rule);
    Element& main = body.New("duel__main");
    const RivalState& rival = career.state.rival;
    AddMain(main, "OVR",
            rival.IsInjured() ? RivalService::ConditionNote(rival, career.content.balance)
                              : L::F("{0} против {1}", GameFlow::HeroOvr(career), rival.ovr),
            weights[0].tenths);
    AddMain(main, L::T("Форма"), FormLine(career), weights[1].tenths);
    AddTags(body, others);

    int sum = 0;
    for (const Weight& one : others)
        sum += one.tenths;
    Element& rest = Fold(body, L::T("Подробнее"), others.empty() ? "" : Signed(sum)).Content();
    for (const auto& [part, tenths] : others)
        Row(rest, L::T(part->row), {},
            {.state = part->why(career, tenths > 0),
             .end = Signed(tenths),
             .tone = ToneOf(tenths)});
    Fact(rest, L::F("Итого: {0} против {1}", L::Num(duel.own, "0.#"), L::Num(duel.rival, "0.#")),
         DuelGap::Signed(duel.total), {.tone = ToneOf(Tenths(duel.total))});
    Move(Ticket(sheet), L::T("Понятно"), [this] { Close(); }, {.done = true});
}
