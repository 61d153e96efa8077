#include "UI/Screens/Match/ResultPanel.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "Core/L.h"
#include "Core/Money.h"
#include "Core/Plural.h"
#include "Data/BalanceConfig.h"
#include "Data/PositionDef.h"
#include "Flow/Career.h"
#include "Flow/Dates.h"
#include "Flow/MatchDay/AfterMatch.h"
#include "Flow/MatchDay/Friendlies.h"
#include "Flow/Money.h"
#include "Flow/Week/AdRewards.h"
#include "Match/MatchTaskService.h"
#include "Platform/Rounding.h"
#include "Platform/Text.h"
#include "Season/PreseasonService.h"
#include "Season/SeasonStakes.h"
#include "UI/Art/ClubTheme.h"
#include "UI/Art/Colours.h"
#include "UI/Kit/ClubLook.h"
#include "UI/Kit/EnergyTone.h"
#include "UI/Kit/Parts.h"
#include "UI/Kit/Portraits.h"
#include "UI/Kit/UiMotion.h"
#include "UI/Pitch/PitchKits.h"
#include "UI/Screens/Match/HeroPanels.h"
#include "UI/Screens/Match/LiveMatch.h"
#include "UI/Screens/Match/ShootoutKicks.h"

using namespace Parts;

namespace {

std::string TitleOf(const MatchResult& result) {
    if (result.penalties)
        return result.Won() ? L::T("ПОБЕДА ПО ПЕНАЛЬТИ") : L::T("ПОРАЖЕНИЕ ПО ПЕНАЛЬТИ");
    return result.Won() ? L::T("ПОБЕДА") : result.Lost() ? L::T("ПОРАЖЕНИЕ") : L::T("НИЧЬЯ");
}

// The points, or what decided a tie; often nothing.
std::string SubtitleOf(const LiveMatch& match) {
    const MatchResult& result = match.Result();
    if (match.Setup().tablePoints) return Plural::Points(result.Won() ? 3 : result.Lost() ? 0 : 1);
    if (!result.penalties)
        return result.extraTime ? L::T("ПОСЛЕ ДОПОЛНИТЕЛЬНОГО ВРЕМЕНИ") : std::string();
    const bool ownLeft = match.Setup().OwnOnBoardLeft();
    return L::F("ПЕНАЛЬТИ {0}:{1}", ownLeft ? result.penaltiesFor : result.penaltiesAgainst,
                ownLeft ? result.penaltiesAgainst : result.penaltiesFor);
}

// ---- Goals ----

struct Scorer {
    std::string name, lastName, minutes;
    bool hero = false;
};

std::vector<Scorer> ScorersOf(const MatchResult& result, bool own, const PlayerState& hero) {
    std::vector<Scorer> scorers;
    for (const GoalMark& goal : result.goalMarks) {
        if (goal.own != own) continue;
        const std::string name = goal.byPlayer ? hero.FullName() : goal.scorer;
        const std::string minute = std::to_string(goal.minute) + "′";
        const auto known = std::find_if(scorers.begin(), scorers.end(), [&](const Scorer& one) {
            return !name.empty() && one.name == name && one.hero == goal.byPlayer;
        });
        if (known != scorers.end())
            known->minutes += ", " + minute;
        else
            scorers.push_back(
                {name, goal.byPlayer ? hero.lastName : Text::Surname(name), minute, goal.byPlayer});
    }
    return scorers;
}

// The last name, where it tells him from the others of his side and from the hero.
std::string ShownName(const Scorer& scorer, const std::vector<Scorer>& side,
                      const PlayerState& hero) {
    if (scorer.name.empty()) return L::T("Игрок команды");
    const auto called = std::count_if(side.begin(), side.end(), [&](const Scorer& one) {
        return one.lastName == scorer.lastName;
    });
    const bool namesake = !scorer.hero && scorer.lastName == hero.lastName;
    return called > 1 || namesake ? scorer.name : scorer.lastName;
}

// Three lines fit under a club's name; the others come when they are asked for.
void AddScorers(Element& side, const std::vector<Scorer>& scorers, const PlayerState& hero) {
    constexpr size_t kShown = 3, kFits = 18;  // letters of a column
    const bool tooMany = scorers.size() > kShown;
    for (size_t i = 0; i < scorers.size(); ++i) {
        const std::string text = ShownName(scorers[i], scorers, hero) + "  " + scorers[i].minutes;
        Element& line = side.NewLabel("match-goals__line", text);
        line.ToggleClass("is-strong", scorers[i].hero);
        line.ToggleClass("match-goals__line--long", Text::Length(text) > kFits);
        line.ToggleClass("hidden", i >= kShown);
    }
    if (!tooMany) return;
    Element& more = side.NewButton("match-goals__more", L::T("Все голы"));
    more.OnClick([&side, &more] {
        for (Element* line : side.FindAllClass("match-goals__line"))
            line->RemoveClass("hidden");
        more.Remove();
    });
}

// Whoever has opened it reads it after every match, until he closes it.
struct BreakdownFold {
    bool open = false;
};

std::string ExitLine(const MatchResult& result) {
    switch (result.exit) {
        case MatchExit::SubbedOff:
            return result.subbedForFatigue
                       ? L::F("заменён из-за усталости, {0}'", result.leftMinute)
                       : L::F("заменён, {0}'", result.leftMinute);
        case MatchExit::AskedOff:
            return L::F("попросил замену, {0}'", result.leftMinute);
        case MatchExit::SentOff:
            return L::F("удалён, {0}'", result.leftMinute);
        case MatchExit::Injured:
            return L::F("травма, {0}' · {1}", result.leftMinute,
                        Plural::WeeksAlone(result.injuryWeeks));
        default:
            return {};
    }
}

}  // namespace

// On the grass a green club plays in white, and the score wears that. The line under it has the
// colour that everybody knows the club by.
static Rgba KnownBy(const MatchSetup& setup, bool own) {
    const Rgba mine = ClubLook::ResolveClubAccent(setup.teamCrest);
    if (own) return mine;
    return KitColours::ResolveDistinctAccent(mine, ClubLook::ResolveClubAccent(setup.opponentCrest),
                                             Colours::Of(setup.opponentCrest.secondary));
}

static bool HasBonus(const LiveMatch& match, Career& career) {
    return career.state.matchBonusDoubled || GameFlow::CanAdDoubleBonus(career, match.Result());
}

void ResultPanel::Fill(Element& parent, const LiveMatch& match, const PitchKits& kits,
                       Career& career, std::function<void()> leave) {
    auto& body = Body(parent, "result");
    AddGoals(body, match, kits, career);
    AddOutcome(body, match);
    AddHero(body, match, career);
    AddBreakdown(body, match, career);
    HeroPanels::Tasks(body, match, HeroPanels::TaskTime::Ended);
    AddFacts(body, match, career);
    Element& ticket = Ticket(parent);
    if (HasBonus(match, career)) {
        Element& bonus = CardFacts(ticket);
        bonus.AddClass("match-bonus");
        AddBonus(bonus, match, career);
    }
    Move(ticket, L::T("Продолжить"), std::move(leave)).name = "again-btn";
    seen = true;
}

// The scorers stand under their club's name, the points under the score.
void ResultPanel::AddGoals(Element& parent, const LiveMatch& match, const PitchKits& kits,
                           const Career& career) {
    const MatchSetup& setup = match.Setup();
    const MatchResult& result = match.Result();
    Element& goals = parent.New("match-goals");
    for (const bool left : {true, false}) {
        const bool own = left == setup.OwnOnBoardLeft();
        Element& side = goals.New("match-goals__side t-label");
        ClubTheme::Apply(side, kits.Side(own).Look());
        side.Set(Style::BorderBottomColor, Css(KnownBy(setup, own)));
        const std::vector<Scorer> scorers = ScorersOf(result, own, career.hero);
        AddScorers(side, scorers, career.hero);
        if (scorers.empty() && !result.goalMarks.empty()) side.NewLabel("match-goals__line", "—");
        if (result.penalties) ShootoutKicks::Show(side, match, own);
        if (!left) continue;
        const bool points = setup.tablePoints;
        goals.NewLabel(points ? "match-goals__points t-label fit" : "match-goals__points t-mini",
                       SubtitleOf(match));
    }
}

void ResultPanel::AddOutcome(Element& parent, const LiveMatch& match) {
    const MatchSetup& setup = match.Setup();
    const MatchResult& result = match.Result();
    Element& outcome = parent.New("match-outcome");
    ClubTheme::Apply(outcome, setup.teamCrest);
    outcome.ToggleClass("match-outcome--won", result.Won());
    if (setup.greatDay.Exists())
        outcome.NewLabel("match-outcome__day t-label", Text::UpperFirst(setup.greatDay.name));
    Element& title = outcome.NewLabel(result.penalties ? "match-outcome__title--how t-title"
                                                       : "match-outcome__title t-poster fit",
                                      TitleOf(result));
    title.SetRole("title");
    const std::string after = setup.stakes
                                  ? SeasonStakes::After(*setup.stakes, result.Won(), result.Lost())
                                  : setup.greatDay.End(match.TieWon());
    for (const std::string& line : {after, std::string(L::T(result.lastWord))})
        if (!line.empty()) outcome.NewLabel("match-outcome__stakes is-strong", line);
    if (result.Won() && !seen) UiMotion::Pop(title, 1.1f, 280);
}

// ---- The hero ----

static std::string FeatOf(const MatchResult& result) {
    return result.playerGoals >= 3   ? L::T("ХЕТ-ТРИК")
           : result.playerGoals == 2 ? L::T("ДУБЛЬ")
           : result.rating >= 8.5f   ? L::T("ОТЛИЧНЫЙ МАТЧ")
                                     : std::string();
}

static const char* BandOf(float rating) {
    return rating >= 8.5f ? "rating--elite"
           : rating >= 7  ? "rating--strong"
           : rating < 6   ? "rating--low"
                          : "rating--medium";
}

void ResultPanel::AddHero(Element& parent, const LiveMatch& match, const Career& career) {
    const MatchSetup& setup = match.Setup();
    const MatchResult& result = match.Result();
    Element& hero = parent.New("match-result");
    Element& face = FaceTile(hero, FaceSize::Shirt, true);
    ClubTheme::Apply(face, setup.teamCrest);
    Portraits::RenderHero(face, career.hero, setup.teamCrest);
    if (career.hero.shirtNumber > 0)
        face.NewLabel("face__number", std::to_string(career.hero.shirtNumber));

    Element& copy = hero.New("match-result__copy");
    copy.NewLabel("match-result__name t-verb fit", career.hero.lastName);
    const std::string position =
        setup.position ? L::T(setup.position->shortName) + " · " : std::string();
    copy.NewLabel("match-result__minutes t-note is-quiet fit",
                  position + L::T("Минут на поле") + ": " + std::to_string(result.minutes));
    if (const std::string feat = FeatOf(result); !feat.empty()) Badge(copy, feat, BadgeKind::Hot);

    Element& figures = hero.New("match-result__end");
    Element& rating =
        figures.NewLabel("match-result__rating t-figure", L::Num(result.rating, "F1"));
    rating.AddClass(BandOf(result.rating));
    Element& xp =
        figures.NewLabel("match-result__xp t-value", "+" + std::to_string(result.xp) + " XP");
    if (!seen && result.minutes > 0)
        UiMotion::CountValue(
            rating, match.Config().ratingStart, result.rating,
            [](float value) { return L::Num(value, "F1"); }, 380);
    if (!seen && result.xp > 0)
        UiMotion::CountValue(
            xp, 0, static_cast<float>(result.xp),
            [](float value) { return "+" + std::to_string(RoundToInt(value)) + " XP"; }, 420);

    Element& bar = parent.New("match-result__bar");
    bar.AddClass(BandOf(result.rating));
    bar.New().Set(Style::Width, Percent(std::clamp((result.rating - 4) / 6 * 100, 8.0f, 100.0f)));
    Element& metrics = parent.New("match-metrics");
    metrics.name = "result-metrics";
    const auto metric = [&](const std::string& value, std::string_view name) {
        Element& one = metrics.New("match-metric");
        one.NewLabel("t-name", value);
        one.NewLabel("t-note", name);
    };
    metric(std::to_string(result.playerGoals), L::T("Голы"));
    metric(std::to_string(result.playerAssists), L::T("Голевые передачи"));
    metric(std::to_string(result.decisionsWon) + " / " + std::to_string(result.decisions),
           L::T("Моменты выиграны"));
}

// Every line starts where the one above it ended, on a scale from 4 to 10.
void ResultPanel::AddBreakdown(Element& parent, const LiveMatch& match, Career& career) {
    const MatchResult& result = match.Result();
    if (result.minutes == 0) return;
    Foldout& fold = Fold(parent, L::T("Из чего сложился рейтинг"));
    fold.name = "result-breakdown";
    fold.KeepIn(career.Kept<BreakdownFold>().open);
    const auto place = [](float rating) {
        return std::clamp((rating - 4) / 6 * 100, 0.0f, 100.0f);
    };
    const auto step = [&](std::string_view name, float from, float to, const std::string& value,
                          const char* classes) {
        Element& line = fold.Content().New(classes);
        line.NewLabel("t-note fit", name);
        Element& bar = line.New("match-step__track").New("match-step__bar");
        const float left = place(std::min(from, to));
        bar.Set(Style::Left, Percent(left));
        bar.Set(Style::Width, Percent(std::max(1.0f, place(std::max(from, to)) - left)));
        line.NewLabel("match-step__value t-strong", value);
    };
    float sum = match.Config().ratingStart, shown = sum;
    step(L::T("Стартовая оценка"), 4, sum, L::Num(sum, "F1"), "match-step");
    for (const RatingEntry& entry : result.ratingLog) {
        sum = &entry == &result.ratingLog.back() ? result.rating : sum + entry.delta;
        const float before = shown;
        shown = RoundToTenth(std::clamp(sum, 1.0f, 10.0f));
        if (std::abs(shown - before) < 0.05f) continue;
        step(L::T(entry.label), before, shown, L::Num(shown - before, "+0.0;−0.0"),
             shown > before ? "match-step match-step--up" : "match-step match-step--down");
    }
    if (result.decisions > 0)
        Fact(Inset(fold.Content()), L::T("Удачных моментов"),
             L::F("{0} из {1}", result.decisionsWon, result.decisions));
}

// ---- What else there is to know ----

static std::string TrustOf(int delta) {
    return delta > 0   ? "+" + std::to_string(delta)
           : delta < 0 ? "−" + std::to_string(-delta)
                       : L::T("без изменений");
}

// What the win has brought him, once or, if he asks for it, twice. It stands on the ticket: nobody
// goes on without having seen it.
void ResultPanel::AddBonus(Element& parent, const LiveMatch& match, Career& career) {
    const MatchResult& result = match.Result();
    const bool doubled = career.state.matchBonusDoubled;
    const int64_t money = GameFlow::MatchMoney(career, result) * (doubled ? 2 : 1);
    Element& bonus =
        Fact(parent, L::T("Премия за этот матч"), Money::Format(money), {.tone = Tone::Gold});
    Label(bonus, Type::Note,
          L::T("На руки") + ": " + Money::Format(GameFlow::FootballNet(career, money)));
    const auto ask = [this, &parent, &match, &career, &result] {
        GameFlow::AdDoubleMatchBonus(career, result);
        parent.Clear();
        AddBonus(parent, match, career);
    };
    Button(parent, doubled ? L::T("Премия удвоена") : L::T("Удвоить премию"), ask,
           {.enabled = !doubled, .wide = true})
        .name = "result-bonus";
    if (!doubled) Label(parent, Type::Note, L::T("Бесплатно, после каждой победы"), Tone::Quiet);
}

// What the tasks have done to his trust, and why they did nothing: had he stayed, they would have.
static void AddTrust(Element& parent, const LiveMatch& match, const Career& career) {
    const MatchResult& result = match.Result();
    const int delta = MatchTaskService::TrustDelta(result, match.Config());
    const auto note = [&](std::string_view text) { Label(parent, Type::Note, text, Tone::Quiet); };
    const int trust = GameFlow::TrustForTasks(career, !match.Setup().teamCountry.empty(), delta);
    note(L::F("Доверие тренера за задания: {0}", TrustOf(trust)));
    if (delta > 0 && trust == 0) note(L::T("Задания уже не поднимут доверие выше."));
    if (delta != 0) return;
    const int stayed = MatchTaskService::TrustFor(result.tasks->Issued(), result.tasks->DoneCount(),
                                                  false, match.Config());
    if (stayed < 0) note(L::T("За невыполненные задания нет штрафа: ты завершил игру досрочно."));
    if (stayed > 0)
        note(L::T(
            "XP за выполненные задания сохранён. Доверие не выросло: ты ушёл раньше времени."));
}

void ResultPanel::AddFacts(Element& parent, const LiveMatch& match, const Career& career) {
    const MatchResult& result = match.Result();
    const BalanceConfig& config = match.Config();
    Element& facts = Inset(parent);
    if (result.tasks && result.tasks->Issued() > 0 && match.Known().entered)
        AddTrust(facts, match, career);
    if (result.fouls > 0 || result.yellowCards > 0)
        Fact(facts, L::T("Нарушения и жёлтые"),
             std::to_string(result.fouls) + " · " + std::to_string(result.yellowCards),
             {.tone = Tone::Warn});
    if (const std::string left = ExitLine(result); !left.empty())
        Fact(facts, L::T("Ушёл с поля"), left, {.words = true});
    if (result.playerPenalty >= 0)
        Fact(facts, L::T("Твой удар в серии"),
             result.playerPenalty == 1 ? L::T("забит") : L::T("не забит"),
             {.tone = result.playerPenalty == 1 ? Tone::Good : Tone::Warn, .words = true});
    if (GameFlow::FriendlyDueNow(career)) {
        const auto [added, total] = GameFlow::FriendlyImpression(career, result);
        const auto shown = [](float value) { return L::Num(value, "+0.0;−0.0;0.0"); };
        const Tone tone = std::max(added, total) > 0   ? Tone::Good
                          : std::min(added, total) < 0 ? Tone::Warn
                                                       : Tone::Plain;
        Fact(facts, L::T("Тренер запомнил"),
             L::F("впечатление {0} · за сборы {1}", shown(added), shown(total)),
             {.tone = tone, .words = true});
    }
    Fact(facts, L::T("Энергия"), L::Num(result.energyAfter, "P0"),
         {.tone = EnergyTone::Of(result.energyAfter, config)});
}
