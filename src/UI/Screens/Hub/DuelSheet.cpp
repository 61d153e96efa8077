#include "UI/Screens/Hub/DuelSheet.h"

#include <algorithm>
#include <cmath>
#include <numeric>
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
#include "UI/Screens/Hub/RolePlate.h"
#include "UI/Screens/World/Dossier.h"

using namespace DuelGap;

// ---- The figures ----

static int Tenths(float value) {
    return static_cast<int>(std::nearbyint(value * 10));
}

float DuelGap::Round1(float value) {
    return static_cast<float>(Tenths(value)) / 10;
}

std::string DuelGap::Signed(float gap) {
    const int tenths = Tenths(gap);
    if (tenths == 0) return "0";
    return (tenths > 0 ? "+" : "−") + L::Num(std::abs(tenths) / 10.0, "0.#");
}

static DuelGap::Parts Raw(const SquadService::Gap& gap) {
    return {gap.level,      gap.form,      gap.energy,         gap.morale,
            gap.perks,      gap.trust,     gap.rivalCondition, gap.rivalPractice,
            gap.injuryForm, gap.preseason, gap.rivalPreseason};
}

bool DuelGap::IsHidden(int part, const DuelGap::Parts& raw) {
    return part >= RivalPractice && raw[static_cast<size_t>(part)] == 0;
}

// What rounding lost goes to the parts that lost the most by it.
DuelGap::Parts DuelGap::Shown(const SquadService::Gap& gap, float total) {
    const DuelGap::Parts raw = Raw(gap);
    std::array<int, PartCount> tenths;
    std::transform(raw.begin(), raw.end(), tenths.begin(), Tenths);
    int missing = Tenths(total) - std::accumulate(tenths.begin(), tenths.end(), 0);
    const int step = missing > 0 ? 1 : -1;
    for (; missing != 0; missing -= step) {
        int most = Level;
        float lost = -INFINITY;
        for (int part = Level; part < PartCount; ++part) {
            const auto i = static_cast<size_t>(part);
            const float loss =
                (raw[i] * 10 - static_cast<float>(tenths[i])) * static_cast<float>(step);
            if (IsHidden(part, raw) || loss <= lost) continue;
            lost = loss;
            most = part;
        }
        tenths[static_cast<size_t>(most)] += step;
    }
    DuelGap::Parts shown;
    std::transform(tenths.begin(), tenths.end(), shown.begin(),
                   [](int one) { return static_cast<float>(one) / 10; });
    return shown;
}

Duel DuelGap::Of(const Career& career) {
    Duel duel;
    duel.own = Round1(SquadService::PlayerScore(
        career.hero, &career.state, GameFlow::PlayerPosition(career), career.content.balance));
    duel.rival = Round1(RivalService::Score(career.state.rival));
    duel.total = Round1(duel.own - duel.rival);
    return duel;
}

// ---- The sheet ----

using namespace Parts;

namespace {

constexpr float kTold = 0.05f;    // less is no difference
constexpr float kWeighs = 0.25f;  // stands out among the rest
constexpr size_t kMostTags = 4;

Tone ToneOf(float gap) {
    return gap >= kTold ? Tone::Good : gap <= -kTold ? Tone::Bad : Tone::Plain;
}

struct PartName {
    const char *row, *tag;
};
constexpr PartName kNames[PartCount] = {
    {"OVR", "OVR"},
    {"Форма", "Форма"},
    {"Энергия", "Энергия"},
    {"Настрой", "Настрой"},
    {"Навыки", "Навыки"},
    {"Доверие тренера", "Доверие"},
    {"Форма конкурента", "Конкурент"},
    {"Практика конкурента", "Практика"},
    {"После травмы", "После травмы"},
    {"Сборы", "Сборы"},
    {"Сборы конкурента", "Его сборы"},
};

std::string ReasonOf(int part, const Career& career, float gap) {
    const PlayerState& hero = career.hero;
    const RivalState& rival = career.state.rival;
    const BalanceConfig& config = career.content.balance;
    switch (part) {
        case Energy:
            return L::F("{0:P0}", hero.energy);
        case Morale:
            return L::F("{0:P0}", hero.morale);
        case Perks:
            return hero.unlockedPerkIds.empty()
                       ? ""
                       : L::F("навыков: {0}", static_cast<int>(hero.unlockedPerkIds.size()));
        case Trust:
            return L::Percent(career.state.coachTrust);
        case RivalCondition:  // how he plays, not how long he has been there
            return L::T(gap < 0 ? "в ударе" : "спад");
        case RivalPractice:
            return RivalService::IsNewcomer(rival, config) ? std::string(L::T("недавно в клубе"))
                                                           : "";
        case InjuryForm:
            return L::T("набираешь форму");
        case Preseason:
            return L::T("твои сборы");
        case RivalPreseason:
            return L::T("сборы конкурента");
        default:
            return "";
    }
}

// What weighs besides level and form, the heaviest first.
std::vector<int> Others(const DuelGap::Parts& shown) {
    std::vector<int> others;
    for (int part = Energy; part < PartCount; ++part)
        if (std::abs(shown[static_cast<size_t>(part)]) >= kTold) others.push_back(part);
    std::stable_sort(others.begin(), others.end(), [&](int one, int other) {
        return std::abs(shown[static_cast<size_t>(one)]) >
               std::abs(shown[static_cast<size_t>(other)]);
    });
    return others;
}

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
    Label(pair, Type::Name, Signed(duel.total), duel.total >= 0 ? Tone::Good : Tone::Bad)
        .AddClass("duel__gap");
}

// Where the verdict doesn't follow from the gap, the coach's rule does the rest.
std::string RuleOf(const Career& career, float lead) {
    const CareerState& state = career.state;
    if (state.squadRole == SquadRole::Starter && lead < 0)
        return L::T(state.starterGuaranteeWeeksLeft > 0
                        ? "Место в старте тебе пока обещано контрактом."
                        : "Из-за небольшой разницы тренер не меняет того, кто уже в старте.");
    if (const std::string tired = RolePlate::TooTired(career); !tired.empty())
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
    body.NewLabel(classes, RolePlate::Title(role));
}

std::string FormLine(const Career& career) {
    if (career.hero.recentRatings.empty()) return L::T("Начало сезона");
    return L::F("Оценка {0:F1}", SquadService::Form(career.hero, career.content.balance));
}

void AddMain(Element& parent, std::string_view name, const std::string& note, float gap) {
    Element& card = Band(parent);
    Element& line = Line(card);
    Label(line, Type::Head, name);
    if (std::abs(gap) < kTold)
        Label(line, Type::Strong, L::T("Ровно"), Tone::Quiet);
    else
        Label(line, Type::Figure, Signed(gap), ToneOf(gap));
    Label(card, Type::Note, note);
}

void AddTags(Element& body, const std::vector<int>& others, const DuelGap::Parts& shown) {
    Element& block = Inset(body);
    Label(block, Type::Note, L::T("Что ещё влияет"));
    Element& tags = block.New("duel__tags");
    size_t count = 0;
    for (const int part : others) {
        const float gap = shown[static_cast<size_t>(part)];
        if (std::abs(gap) < kWeighs - 0.001f || count == kMostTags) break;
        Badge(tags, (gap > 0 ? "✓ " : "✕ ") + L::T(kNames[part].tag),
              gap > 0 ? BadgeKind::Good : BadgeKind::Bad);
        ++count;
    }
    if (count == 0) Badge(tags, "✓ " + L::T("Других отличий нет"));
}

}  // namespace

void DuelSheet::Fill(Element& sheet) {
    const Career& career = OpenCareer();
    const Duel duel = DuelGap::Of(career);
    const SquadService::Gap gap = SquadService::Explain(
        career.hero, career.state, GameFlow::PlayerPosition(career), career.content.balance);
    const DuelGap::Parts shown = DuelGap::Shown(gap, duel.total);
    const std::vector<int> others = Others(shown);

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
            shown[Level]);
    AddMain(main, L::T("Форма"), FormLine(career), shown[DuelGap::Form]);
    AddTags(body, others, shown);

    float sum = 0;
    for (const int part : others)
        sum += shown[static_cast<size_t>(part)];
    Element& rest = Fold(body, L::T("Подробнее"), others.empty() ? "" : Signed(sum)).Content();
    for (const int part : others) {
        const float one = shown[static_cast<size_t>(part)];
        const std::string reason = ReasonOf(part, career, one);
        Row(rest, L::T(kNames[part].row), {},
            {.state = reason, .end = Signed(one), .tone = ToneOf(one)});
    }
    Fact(rest, L::F("Итого: {0} против {1}", L::Num(duel.own, "0.#"), L::Num(duel.rival, "0.#")),
         Signed(duel.total), {.tone = ToneOf(duel.total)});
    Move(Ticket(sheet), L::T("Понятно"), [this] { Close(); }, {.done = true});
}
