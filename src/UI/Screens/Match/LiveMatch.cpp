#include "UI/Screens/Match/LiveMatch.h"

#include <algorithm>
#include <utility>

#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Match/MatchSimulator.h"
#include "Match/MatchTask.h"
#include "Match/Penalties.h"
#include "Match/Periods.h"
#include "Match/Timeline.h"
#include "UI/Screens/Match/CoachWord.h"
#include "UI/Screens/Match/FeedWords.h"

constexpr float kScoredSeconds = 2.5f;
constexpr float kCelebration = 1.8f;  // of a victory, before the result

LiveMatch::LiveMatch(const MatchSetup& setup, MatchStage& stage) : engine(setup), stage(stage) {
    diary.seed = setup.seed;
}

void LiveMatch::Begin() {
    KeepTasks();
    OpenFeed();
    engine.AdvanceTo(0);
    Pace();
    stage.KickOff(MatchBreak::None);
    TakeNews();
}

// ---- After the page was gone ----

void LiveMatch::Note(DeedKind kind, int choice) {
    diary.deeds.push_back({minutesPlayed, kind, choice, engine.TeamScore, engine.OpponentScore});
}

// The coach measures his tasks by trial matches, which an update may change: those that he has
// given stay.
void LiveMatch::KeepTasks() {
    if (!engine.tasks) return;
    const size_t time = diary.tasks.size();
    if (time < given.size()) engine.tasks = given[time];
    diary.tasks.push_back(*engine.tasks);
}

// It has been played, and nothing of it is played again.
void LiveMatch::ShowEnd(const MatchDiary& before) {
    const MatchResult& result = *before.result;
    diary = before;
    engine.Phase = MatchPhase::Finished;
    engine.Result = result;
    engine.TeamScore = known.team = result.teamScore;
    engine.OpponentScore = known.opponent = result.opponentScore;
    known.ended = known.entered = true;
    known.shootout = result.penalties;
    known.kicks = result.kicks;
    known.tasks = result.tasks.value_or(MatchTaskSet());
    scene = Scene::Result;
}

bool LiveMatch::Resume(const MatchDiary& before) {
    given = before.tasks;
    Begin();
    if (before.result) {
        ShowEnd(before);
        return true;
    }
    for (const MatchDeed& deed : before.deeds)
        if (!PlayTo(deed.minutes) || !Repeat(deed)) return false;
    if (!PlayTo(before.minutes)) return false;
    clock = static_cast<float>(engine.Minute);
    ShiftPossession(1);  // all the way
    if (scene == Scene::Play && known.after != MatchBreak::None) stage.KickOff(known.after);
    return true;
}

bool LiveMatch::PlayTo(int minutes) {
    while (minutesPlayed < minutes) {
        if (engine.Phase != MatchPhase::InPlay) return false;
        CloseBrief();
        PlayMinute();
        CatchUp();
    }
    return true;
}

bool LiveMatch::Repeat(const MatchDeed& deed) {
    if (deed.team != engine.TeamScore || deed.opponent != engine.OpponentScore) return false;
    const size_t done = diary.deeds.size();
    CloseBrief();
    switch (deed.kind) {
        case DeedKind::Answer:
            if (engine.Phase == MatchPhase::AwaitingChoice) Answer(deed.choice);
            break;
        case DeedKind::GoOn:
            if (engine.Phase == MatchPhase::HalfTime) scene = Scene::Break;
            Continue();
            break;
        case DeedKind::Tempo:
            SetTempo(static_cast<MatchTempo>(deed.choice));
            break;
        case DeedKind::Intensity:
            SetIntensity(static_cast<MatchIntensity>(deed.choice));
            break;
        case DeedKind::AskOff:
            AskSubstitution();
            break;
        case DeedKind::PlayOut:
            PlayOut();
            break;
    }
    CatchUp();
    return diary.deeds.size() == done + 1;  // or it did not fit
}

// What he has seen already is only told.
void LiveMatch::CatchUp() {
    while (!shows.empty()) {
        const Show show = shows.front();
        Seen(show);
        shows.pop_front();
    }
    TellUpTo(taken);
}

// ---- Time ----

void LiveMatch::Step(float seconds) {
    switch (scene) {
        case Scene::Play:
            return Play(seconds);
        case Scene::Decision:
            left = std::max(0.0f, left - seconds);
            if (left <= 0) Answer(-1);
            return;
        case Scene::Scored:
            scoredLeft -= seconds;
            if (scoredLeft <= 0) CloseScored();
            return;
        default:
            return;
    }
}

void LiveMatch::Play(float seconds) {
    if (paused) return;
    ShiftPossession(seconds);
    if (showing) return;
    hold = std::max(0.0f, hold - seconds);
    if (hold > 0 || TellStop()) return;
    if (shows.empty() && toldEvents < taken) TellUpTo(taken);  // what followed a stop
    const bool isBusy = stage.IsBusy();  // a kick-off, or a corner that was told
    if (!shows.empty()) return isBusy ? void() : BeginShow();
    switch (engine.Phase) {
        case MatchPhase::AwaitingChoice:
            return isBusy ? void() : AskHero();
        case MatchPhase::HalfTime:
            return Rest(Scene::Break);
        case MatchPhase::Finished:
            return Rest(Scene::Result);
        default:
            if (!isBusy) RunClock(seconds);
    }
}

void LiveMatch::ShiftPossession(float seconds) {
    known.possession += (known.Share() - known.possession) * std::min(1.0f, 1.4f * seconds);
}

// One minute at a time: what happens in it is seen before the next one begins.
void LiveMatch::RunClock(float seconds) {
    const float unhurried = speed == 1 ? 1.25f : 1;
    const float minute = std::max(0.05f, engine.config.secondsPerMatchMinute * unhurried);
    clock = std::min(clock + seconds * static_cast<float>(speed) / minute,
                     static_cast<float>(engine.Minute + 1));
    const int end = engine.EndMinute();
    if (static_cast<int>(clock) <= engine.Minute && engine.Minute < end) return;
    PlayMinute();
}

void LiveMatch::PlayMinute() {
    Count();  // all of the last one has been told
    ++minutesPlayed;
    engine.AdvanceTo(std::min(engine.Minute + 1, engine.EndMinute()));
    if (engine.Break == MatchBreak::HalfTime) KeepTasks();
    const size_t before = told.size();
    TakeNews();
    if (taken == toldEvents && told.size() == before) MaybeShout();
}

// In a second leg the tie is what counts.
bool LiveMatch::Celebrates() const {
    return TieWon().value_or(engine.TieDiff() > 0);
}

// The whistle goes first, and a victory is celebrated before its figures come.
void LiveMatch::Rest(Scene next) {
    if (!std::exchange(whistled, true)) {
        const bool won = next == Scene::Result && Celebrates();
        stage.Whistle(won);
        if (won) {
            hold = kCelebration;
            return;
        }
    }
    scene = next;
}

// ---- From the engine to the player ----

// Lines up what the engine has just played.
void LiveMatch::TakeNews() {
    for (; taken < engine.Events.size(); ++taken) {
        const MatchEvent& event = engine.Events[taken];
        if (!event.chance || event.chance->end == ChanceEnd::NoShot) continue;
        const bool shown = !shows.empty() && shows.back().answer &&
                           stage.ShownByOutcome(*shows.back().answer, event);
        if (!shown) shows.push_back({.event = taken});
    }
    if (shows.empty() && !TellStop()) TellUpTo(taken);
}

void LiveMatch::BeginShow() {
    showing = true;
    const Show& show = shows.front();
    if (!show.answer)
        Announce(show.event);
    else if (!show.choice.empty())
        told.push_back({.event = {known.minute, MatchEventType::PlayerAction, show.choice, {}},
                        .begins = true});
    const auto seen = [this, show] { Seen(show); };
    const auto over = [this, show] { Over(show); };
    if (show.answer)
        stage.ShowOutcome(*show.answer, show.option, show.penalty, seen, over);
    else
        stage.ShowChance(*engine.Events[show.event].chance, seen, over);
}

void LiveMatch::Announce(size_t event) {
    TellUpTo(event);
    const MatchEvent& due = engine.Events[event];
    known.minute = std::max(known.minute, due.minute);
    if (due.chance->start == ChanceStart::Penalty) return;  // has been told already
    told.push_back({.event = {due.minute, MatchEventType::Info, {}, MatchChance{due.chance->own}},
                    .begins = true});
}

void LiveMatch::Seen(const Show& show) {
    TellUpTo(NextStop(shows.size() > 1 ? shows[1].event : taken));
    if (show.answer) told.push_back({.answer = show.answer, .ratingChange = show.ratingChange});
}

void LiveMatch::Over(const Show& show) {
    showing = false;
    if (!shows.empty()) shows.pop_front();
    const bool goal = show.answer && (show.answer->goal || show.answer->assist);
    if (goal) Praise(*show.answer);
    TellUpTo(NextStop(shows.empty() ? taken : shows.front().event));
    const bool goesOn = !shows.empty() && !shows.front().answer &&
                        toldEvents == shows.front().event &&
                        engine.Events[shows.front().event].chance->start == ChanceStart::Counter;
    if (goesOn) return BeginShow();
    constexpr float kLeave = 0.35f;  // the players go before others come
    hold = !show.answer ? kLeave : goal ? 0.92f : std::max(0.6f, 0.85f / static_cast<float>(speed));
}

void LiveMatch::Praise(const MomentResult& answer) {
    const auto goalTold = std::find_if(told.rbegin(), told.rend(), [](const MatchNews& news) {
        return news.event.type == MatchEventType::TeamGoal;
    });
    // Two goals never share a minute, so the board may have his a minute after his choice.
    scored = {goalTold == told.rend() ? answer.minute : goalTold->event.minute, !answer.goal};
    scoredLeft = kScoredSeconds;
    Turn(Scene::Scored);
}

// What he has to read before anything else is shown: he is injured or replaced, or kicks from the
// spot decide the match.
size_t LiveMatch::NextStop(size_t end) const {
    for (size_t i = toldEvents; i < end; ++i) {
        const MatchEventType type = engine.Events[i].type;
        const bool stops = type == MatchEventType::Substitution || type == MatchEventType::Shootout;
        if (stops || CardOf(i) == MatchNews::Card::Injury) return i;
    }
    return end;
}

bool LiveMatch::TellStop() {
    constexpr float kReads = 2;  // seconds
    const size_t end = shows.empty() ? taken : shows.front().event, stop = NextStop(end);
    if (stop >= end) return false;
    if (engine.Events[stop].type == MatchEventType::Shootout) stage.Whistle(false);
    TellUpTo(stop + 1);
    hold = kReads;
    return true;
}

void LiveMatch::TellUpTo(size_t end) {
    for (; toldEvents < end; ++toldEvents) {
        const MatchEvent& event = engine.Events[toldEvents];
        known.team += event.type == MatchEventType::TeamGoal;
        known.opponent += event.type == MatchEventType::OpponentGoal;
        known.half = event.half;
        known.ball = event.ball;
        told.push_back({.event = event, .card = CardOf(toldEvents)});
    }
    if (engine.shootout) FollowShootout();
    if (toldEvents == engine.Events.size()) Learn();
    stage.Follow(known);
}

// Its kicks are the last from the spot. Nothing of it is known while something of the match itself
// is still to be seen.
void LiveMatch::FollowShootout() {
    const auto first = engine.Events.begin() + static_cast<ptrdiff_t>(toldEvents);
    size_t fromTheSpot = 0;
    for (auto event = first; event != engine.Events.end(); ++event) {
        if (!event->chance) continue;
        const bool isKick = event->chance->end != ChanceEnd::NoShot;
        if (event->chance->start != ChanceStart::Penalty || !isKick) return;
        ++fromTheSpot;
    }
    std::vector<ShootoutKick> kicks = MatchPlay::ShootoutKicks(engine);
    if (kicks.size() < fromTheSpot) return;
    kicks.resize(kicks.size() - fromTheSpot);
    known.shootout = true;
    known.kicks = std::move(kicks);
    known.heroKicksNext = fromTheSpot == 0 && engine.CurrentMoment && engine.CurrentMoment->penalty;
}

// After a red one and after an injury nothing more can happen to him.
MatchNews::Card LiveMatch::CardOf(size_t index) const {
    const auto isCard = [](const MatchEvent& event) { return event.type == MatchEventType::Card; };
    if (!isCard(engine.Events[index])) return MatchNews::Card::None;
    const auto next = engine.Events.begin() + static_cast<ptrdiff_t>(index) + 1;
    const bool last = std::none_of(next, engine.Events.end(), isCard);
    if (last && engine.Exit == MatchExit::Injured) return MatchNews::Card::Injury;
    return last && engine.SentOff() ? MatchNews::Card::Red : MatchNews::Card::Yellow;
}

// Everything is told: the player may know what the engine knows.
void LiveMatch::Learn() {
    // The clock stands until play goes on. Something may be told of the minute that comes.
    if (!showing) known.minute = std::max(known.minute, engine.Minute);
    constexpr int kGathers = 3;  // minutes
    diary.minutes = minutesPlayed;
    known.attack = MatchPlay::AttackWithin(engine, kGathers);
    known.ended = engine.Phase == MatchPhase::Finished;
    known.momentum = engine.Momentum;
    known.entered = engine.Entered();
    known.onPitch = engine.OnPitch();
    known.sentOff = engine.SentOff();
    known.exit = engine.Exit;
    known.leftMinute = engine.leftMinute;
    known.injuryName = engine.injuryName;
    known.injuryWeeks = engine.injuryWeeks;
    known.rating = engine.CurrentRating();
    known.energy = engine.CurrentEnergy();
    known.yellowCards = engine.YellowCards;
    known.decisions = engine.Decisions;
    known.counts = engine.TaskSnapshot();
    known.tasks = engine.tasks.value_or(MatchTaskSet());
    if (known.ended) diary.result = *engine.Result;

    const bool due =
        !briefed && !showing && known.entered && known.onPitch && known.tasks.Issued() > 0;
    if (!due || engine.Phase != MatchPhase::InPlay || scene != Scene::Play) return;
    briefed = true;
    Turn(Scene::Brief);
}

// He doesn't speak again when the match goes on after the page was gone, and what he says must not
// change how the rest is told: that follows from the line that was read last.
const char* LiveMatch::CoachSays(int matchesPlayed) {
    if (coachWord) return coachWord;
    std::vector<std::string> read = engine.told;
    coachWord = CoachWord(engine.setup, matchesPlayed, read);
    if (!engine.told.empty()) engine.told.emplace(engine.told.end() - 1, coachWord);
    return coachWord;
}

void LiveMatch::CloseBrief() {
    if (scene == Scene::Brief) Turn(Scene::Play);
}

void LiveMatch::CloseScored() {
    if (scene == Scene::Scored) Turn(Scene::Play);
}

// ---- A decision ----

float LiveMatch::DecisionSeconds() const {
    const bool step = engine.CurrentMoment && engine.CurrentMoment->isChainStep;
    const float seconds = std::max(1.0f, engine.config.decisionSeconds);
    return step ? std::max(1.0f, seconds * engine.config.chainDecisionScale) : seconds;
}

void LiveMatch::AskHero() {
    showing = true;
    const int number = engine.CurrentMoment->number;
    stage.ShowDecision(*engine.CurrentMoment, [this, number] {
        // He may have been taken off since.
        if (!engine.CurrentMoment || engine.CurrentMoment->number != number) return;
        showing = false;
        left = DecisionSeconds();
        scene = Scene::Decision;
    });
}

void LiveMatch::Choose(int option) {
    if (scene == Scene::Decision && option >= 0) Answer(option);
}

static std::string NameOf(const PendingMoment& moment, int option) {
    const auto index = static_cast<size_t>(option);
    return option >= 0 && index < moment.options.size() ? moment.options[index].Title() : "";
}

void LiveMatch::Answer(int option) {
    const bool atTheSpot = engine.CurrentMoment->penalty.has_value();
    const float before = engine.CurrentRating();
    const std::string choice = NameOf(*engine.CurrentMoment, option);
    Note(DeedKind::Answer, option);
    const std::optional<MomentResult> result =
        option < 0 ? engine.Timeout() : engine.Choose(option);
    if (!result) return diary.deeds.pop_back();
    scene = Scene::Play;
    failures = result->success ? 0 : failures + 1;
    Show show{.event = taken,
              .answer = result,
              .option = option,
              .choice = choice,
              // A shoot-out brings none, but its last kick ends the match, and that may.
              .ratingChange = engine.shootout ? 0 : engine.CurrentRating() - before};
    if (atTheSpot) show.penalty = engine.LastPenaltyOutcome;

    // His corner is chosen, and the kick is still to come: there is nothing to see yet.
    const std::optional<PendingMoment>& next = engine.CurrentMoment;
    const bool kicksNext = atTheSpot && next && next->isChainStep;
    if (!kicksNext) shows.push_back(show);
    TakeNews();
    if (kicksNext) told.push_back({.answer = show.answer, .ratingChange = show.ratingChange});
}

// ---- What the player does ----

void LiveMatch::SetSpeed(int wanted) {
    if (scene == Scene::Decision || scene == Scene::Result) return;
    speed = std::clamp(wanted, 1, 3);
    paused = false;
    Pace();
}

void LiveMatch::Watch(bool watches) {
    if (std::exchange(watched, watches) != watches) Pace();
}

void LiveMatch::PutAway() {
    if (scene == Scene::Decision) left = DecisionSeconds();
    if (scene == Scene::Scored) scoredLeft = kScoredSeconds;
    // A decision, a break or the result that is due comes by itself, and waits for him there.
    const bool isDue = shows.empty() && engine.Phase != MatchPhase::InPlay;
    if (isDue || (scene != Scene::Play && scene != Scene::Scored)) return;
    paused = true;
    Pace();
}

// Nobody plays on behind the coach's word or the card of a goal.
void LiveMatch::Pace() {
    const bool stands = !watched || scene == Scene::Brief || scene == Scene::Scored;
    stage.SetSpeed(stands ? 0 : Speed());
}

void LiveMatch::Turn(Scene next) {
    scene = next;
    Pace();
}

void LiveMatch::TogglePause() {
    if (scene != Scene::Play) return;
    paused = !paused;
    Pace();
}

void LiveMatch::Continue() {
    if (scene != Scene::Break) return;
    Note(DeedKind::GoOn);
    known.after = engine.Break;
    clock = static_cast<float>(engine.Minute);
    whistled = false;
    scene = Scene::Play;
    stage.KickOff(known.after);
    Say(engine.Minute,
        std::string(engine.InExtraTime() ? L::T("Дополнительное время") : L::T("Второй тайм")));
    engine.AdvanceTo(engine.Minute);
    TakeNews();
}

std::string LiveMatch::BeforeExtraTime() const {
    return MatchPlay::BeforeExtraTime(engine);
}

void LiveMatch::SetTempo(MatchTempo tempo) {
    if (tempo != engine.Tempo) Note(DeedKind::Tempo, static_cast<int>(tempo));
    engine.SetTempo(tempo);
    known.tempo = engine.Tempo;
    TakeNews();
}

void LiveMatch::SetIntensity(MatchIntensity intensity) {
    if (intensity != engine.Intensity) Note(DeedKind::Intensity, static_cast<int>(intensity));
    engine.SetIntensity(intensity);
    known.intensity = engine.Intensity;
    TakeNews();
}

void LiveMatch::AskSubstitution() {
    if (!engine.CanAskSubstitution()) return;
    // Behind something else that is shown, his decision is not on the pitch yet.
    const bool asked = engine.CurrentMoment && shows.empty();
    Note(DeedKind::AskOff);
    engine.AskSubstitution();
    if (asked && !engine.CurrentMoment) {
        showing = false;
        if (scene == Scene::Decision) scene = Scene::Play;
        stage.BackToPlay();
    }
    TakeNews();
    if (scene == Scene::Break) TellUpTo(taken);  // the page that he reads says it at once
}

void LiveMatch::PlayOut() {
    if (scene == Scene::Result) return;
    Note(DeedKind::PlayOut);
    stage.Finish();
    Random random;
    MatchSimulator::PlayOut(engine, ChoicePolicy::Balanced, random);
    shows.clear();
    showing = false;
    taken = engine.Events.size();
    TellUpTo(taken);
    scene = Scene::Result;
    Pace();
    stage.Whistle(Celebrates());
}

// ---- Words around the match ----

void LiveMatch::Say(int minute, std::string text, bool byCoach) {
    told.push_back(
        {.event = {minute, MatchEventType::Info, std::move(text), {}}, .byCoach = byCoach});
}

void LiveMatch::OpenFeed() {
    for (std::string& line : FeedWords::Opening(engine.setup))
        Say(0, std::move(line));
}

// The coach shouts at most twice a match, and not into something that is just being told.
void LiveMatch::MaybeShout() {
    const int minute = engine.Minute;
    if (engine.Phase != MatchPhase::InPlay || !known.entered) return;
    if (shouts > 1 || minute < 15 || minute - lastShout < 22) return;
    const bool discouraged = engine.OnPitch() && failures >= 2;
    const std::string shout =
        FeedWords::CoachShout(known, engine.TieDiff(), discouraged, shouts == 0, engine.told);
    if (shout.empty()) return;
    if (discouraged) failures = 0;
    ++shouts;
    lastShout = minute;
    Say(minute, shout, true);
}
