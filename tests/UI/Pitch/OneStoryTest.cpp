// For every scene, for what perks bring, and for every answer: label, arrow, the men on the grass,
// what comes of it and its words tell one story.
#include <gtest/gtest.h>

#include <map>
#include <set>
#include <tuple>

#include "Data/Content.h"
#include "Data/PerkDef.h"
#include "Flow/ShippedContent.h"
#include "Match/OthersShots.h"
#include "Match/OutcomeWords.h"
#include "Match/Scenes.h"
#include "Platform/Lists.h"
#include "Platform/Text.h"
#include "UI/Pitch/Clips.h"
#include "UI/Pitch/MomentPlay.h"
#include "UI/Pitch/PitchCamera.h"

using Pitch::Distance;

namespace {

// An answer as it is offered: the men stand, and the arrow is drawn.
struct Offer {
    const std::string& told;  // the id of its scene or perk
    const PendingMoment& moment;
    const PitchScene& scene;
    const MomentOption& option;
    const OptionAim& aim;

    Point Hero() const { return scene.Hero().place; }
    float Ahead() const { return aim.to.x - aim.from.x; }
    // How much farther from the middle of the pitch it ends than it begins.
    float Outwards() const {
        return std::abs(aim.to.y - Pitch::kMiddle) - std::abs(aim.from.y - Pitch::kMiddle);
    }
    float Across() const { return std::abs(aim.to.y - aim.from.y); }
    template <class Test>
    bool AnyMan(Test test) const {
        return std::any_of(scene.actors.begin(), scene.actors.end(), test);
    }
};

// ---- What is true of an arrow ----

bool IsToTheNearest(const Offer& offer) {
    return !offer.AnyMan([&](const PitchScene::Actor& man) {
        constexpr float kClearly = 4;
        return man.own && !man.hero && !man.keeper &&
               Distance(man.place, offer.Hero()) + kClearly < Distance(offer.aim.to, offer.Hero());
    });
}

// A receiver stands there, and not only grass.
bool HasItsMan(const Offer& offer) {
    return offer.AnyMan([&](const PitchScene::Actor& man) {
        return man.own && !man.hero && !man.keeper && Distance(man.place, offer.aim.to) < 1;
    });
}

bool Shows(const PitchClip::View& view, Point place) {
    const Size phone{390, 250};
    PitchCamera camera;
    camera.ground = phone;
    camera.Watch(view, false);
    camera.Jump(phone);
    const Point at = camera.Frame(phone, false).At(place);
    return at.x > 0 && at.y > 0 && at.x < phone.width && at.y < phone.height;
}

// Before he gives the ball away, he sees to whom.
bool IsInThePicture(const Offer& offer) {
    return Shows(offer.scene.view, offer.aim.to);
}

bool IsAtTheBall(const Offer& offer) {
    constexpr float kReach = 3.2f;
    return Distance(offer.aim.to, offer.scene.ball) < kReach ||
           offer.AnyMan([&](const PitchScene::Actor& man) {
               return !man.own && Distance(man.place, offer.aim.to) < kReach;
           });
}

bool IsCloserToTheBall(const Offer& offer) {
    return Distance(offer.aim.to, offer.scene.ball) < Distance(offer.Hero(), offer.scene.ball);
}

// Before whoever runs with the ball, where he runs to.
bool IsOnHisWay(const Offer& offer) {
    constexpr float kBeside = 3;
    const Point from = offer.scene.ball, to = offer.scene.threat.value_or(Point{0, 34});
    const Point tip = offer.aim.to;
    const float share = (from.x - tip.x) / std::max(from.x - to.x, 1.0f);
    return tip.x < from.x && Distance(tip, Pitch::Between(from, to, share)) < kBeside;
}

// ---- What labels say ----

struct Phrase {
    const char* words;
    bool (*holds)(const Offer&);
    std::initializer_list<OptionAim::Kind> of;  // the arrows that it speaks of
};

bool GoesBack(const Offer& offer) {
    return offer.Ahead() < 0;
}
bool GivesGround(const Offer& offer) {
    return !offer.scene.IsDefensive() || GoesBack(offer);
}
bool GoesForward(const Offer& offer) {
    return offer.Ahead() > 0;
}
bool GoesStraightOn(const Offer& offer) {
    return offer.Ahead() > offer.Across();
}
bool GoesInside(const Offer& offer) {
    return offer.Outwards() < 0.5f || std::abs(offer.aim.to.y - Pitch::kMiddle) < 10;
}
bool GoesOutside(const Offer& offer) {
    return offer.Outwards() > 0;
}
bool ReachesTheOtherWing(const Offer& offer) {
    return offer.Across() > 18;
}
bool IsNear(const Offer& offer) {
    return Distance(offer.aim.to, offer.aim.from) < 3;
}

using enum OptionAim::Kind;
const Phrase kPhrases[] = {
    {"отдать назад", GoesBack, {Pass, Stand}},
    {"сыграть назад", GoesBack, {Pass}},
    {"скинуть назад", GoesBack, {Pass}},
    {"откатить назад", GoesBack, {Pass}},
    {"отдать вперёд", GoesForward, {Pass}},
    {"бросить вперёд", GoesForward, {Pass}},
    {"вперёд", GoesStraightOn, {Dribble}},
    {"ударить вперёд", GoesForward, {Pass}},
    {"вразрез", GoesForward, {Pass}},
    {"за спину защит", GoesForward, {Pass}},
    {"на другой край", ReachesTheOtherWing, {Pass}},
    {"на дальний край", ReachesTheOtherWing, {Pass}},
    {"отдать ближнему", IsToTheNearest, {Pass}},
    {"кто ближе", IsToTheNearest, {Pass}},
    {"отдать рядом", IsToTheNearest, {Pass}},
    {"отдать ближе", IsToTheNearest, {Pass}},
    {"в центр", GoesInside, {Pass, Dribble}},
    {"центром", GoesInside, {Pass, Dribble}},
    {"внутрь", GoesInside, {Pass, Dribble}},
    {"на центрального", GoesInside, {Dribble}},
    {"к воротам", GoesInside, {Dribble}},
    {"сместиться", GoesInside, {Dribble}},
    {"на край", GoesOutside, {Run}},
    {"отдать на край", GoesOutside, {Pass}},
    {"бровкой", GoesOutside, {Dribble}},
    {"краем", GoesOutside, {Dribble}},
    {"пятиться", GoesBack, {Run, Tackle}},
    {"отойти", GivesGround, {Run, Tackle}},
    {"отходить", GoesBack, {Run, Tackle}},
    {"отступ", GoesBack, {Run, Tackle}},
    {"отскочить", GoesBack, {Run, Tackle}},
    {"сразу назад", GivesGround, {Run, Tackle}},
    {"бежать назад", GivesGround, {Run, Tackle}},
    {"догонять", IsOnHisWay, {Run}},
    {"идти на мяч", IsCloserToTheBall, {Run, Clearance}},
    {"пойти на мяч", IsCloserToTheBall, {Run, Clearance}},
    {"броситься на", IsAtTheBall, {Run, Tackle}},
    {"с мячом", IsAtTheBall, {Tackle}},
    {"в стык", IsAtTheBall, {Pass, Run, Tackle}},
    {"стоять и", IsNear, {Run, Tackle, Pass, Dribble}},
    {"не двигаться", IsNear, {Run, Tackle}},
};

// Only what is cleared comes to somebody who waits for it.
bool IsClearedToHim(const Offer& offer) {
    static constexpr std::string_view kWaits[] = {"sp_edge_volley", "sp_recycle", "volley"};
    static constexpr std::string_view kSaid[] = {"ынос",   "ынес",  "отскок", "отскоч",
                                                 "отскак", "отобь", "кулак"};
    const std::string words = offer.moment.situation + offer.option.label;
    return offer.moment.setPiece == SetPieceRole::Receiver &&
           Contains(kWaits, offer.option.moment->id) &&
           FirstOf(kSaid, [&](std::string_view said) { return words.find(said) != words.npos; });
}

bool Goes(PassWay way, const Offer& offer) {
    switch (way) {
        case PassWay::Forward:
            return GoesForward(offer);
        case PassWay::Back:
            return GoesBack(offer);
        case PassWay::Far:
            return ReachesTheOtherWing(offer) || offer.Across() > 6;
        case PassWay::Inside:
            return GoesInside(offer);
        default:
            return way != PassWay::None;
    }
}

// Whatever the arrow denies.
std::vector<std::string> LiesOf(const Offer& offer) {
    std::vector<std::string> lies;
    const OptionAim& aim = offer.aim;
    const std::optional<PassWay> told = offer.option.pass;  // by a scene
    const PassWay pass = told.value_or(PassWay::Across);
    if (told && (aim.kind == Pass) != (pass != PassWay::None)) lies.push_back("is it a pass?");
    if (aim.kind == Pass && !Goes(pass, offer)) lies.push_back("the pass goes elsewhere");
    if (aim.kind == Pass && !HasItsMan(offer)) lies.push_back("nobody is there");
    if (aim.kind == Pass && !IsInThePicture(offer)) lies.push_back("he isn't in the picture");
    if (aim.kind == Shot && (aim.to.y < Pitch::kNearPost || aim.to.y > Pitch::kFarPost))
        lies.push_back("the shot misses the goal");
    if (aim.kind == Tackle && !IsAtTheBall(offer)) lies.push_back("runs past the ball");
    if (aim.kind == Clearance && !GoesForward(offer)) lies.push_back("clears to his own goal");
    const HeroMove move = offer.option.moment->move;
    const bool chases = move == HeroMove::Track || move == HeroMove::Cover;
    if (chases && offer.option.run == RunWay::None && offer.scene.threat && !IsOnHisWay(offer))
        lies.push_back("runs away from his man");
    if (IsClearedToHim(offer) && aim.off == BallOff::Nobody)
        lies.push_back("it comes straight from the kick");
    const std::string label = " " + Text::Lower(offer.option.label);
    const auto says = [&](const std::string& words) {
        return label.find(" " + words) != label.npos && label.find(" не " + words) == label.npos;
    };
    for (const Phrase& phrase : kPhrases)
        if (Contains(phrase.of, aim.kind) && says(phrase.words) && !phrase.holds(offer))
            lies.push_back("\"" + std::string(phrase.words) + "\"");
    return lies;
}

// ---- What comes of an answer ----

struct Ending {
    MomentResult result;
    std::string text;  // one of those that tell it
};

MomentResult Won(const MomentTypeDef& action) {
    MomentResult result;
    result.moment = &action;
    result.success = true;
    return result;
}

// Whoever it was for has seen it, and nobody has cut it out before.
bool SaysThatItGotThere(const std::string& text) {
    static constexpr std::string_view kSaid[] = {"опорную ногу", "партнёру за спину",
                                                 "партнёр его не достаёт", "где партнёр стоял"};
    return FirstOf(kSaid, [&](std::string_view words) { return text.find(words) != text.npos; });
}

// Whoever gets past him before his goal.
bool ShootsIfHeFails(const PendingMoment& moment, const MomentTypeDef& action) {
    return moment.sceneInOwnBox || (moment.setPiece == SetPieceRole::Defending &&
                                    action.category == MomentCategory::Defense);
}

// All that the match can tell of it, each end that the pitch shows otherwise once.
std::vector<Ending> EndingsOf(const PendingMoment& moment, const MomentOption& option) {
    const MomentTypeDef& action = *option.moment;
    std::vector<Ending> endings;
    MomentResult won = Won(action);
    won.goal = action.isGoalAttempt && !option.LeadsToNext();
    const bool decided = won.goal || option.LeadsToNext();
    const float shots = decided ? 0 : MatchPlay::ShareOfMateShots(moment, action);
    std::set<BallTold> ways;
    for (const std::string& text : action.successTexts) {
        if (shots >= 1 || !MatchPlay::CanBeTold(moment, option, text)) continue;
        MatchPlay::ReadOutcome(won, text);
        if (ways.insert(won.ball).second) endings.push_back({won, text});
    }
    if (shots > 0) {
        won.assist = true;
        endings.push_back({won, "an assist"});
        won.assist = false;
        for (const MatchPlay::OthersShot& shot : MatchPlay::MateShotsFrom(moment, option))
            if (won.mateShot != shot.end) {
                won.mateShot = shot.end;
                endings.push_back({won, shot.line});
            }
    }
    std::set<std::tuple<MomentFailKind, bool, bool, BallTold>> seen;
    for (const std::string& text : action.failTexts) {
        if (!MatchPlay::CanBeTold(moment, option, text)) continue;
        MomentResult lost;
        lost.moment = &action;
        MatchPlay::ReadOutcome(lost, text);
        if (ShootsIfHeFails(moment, action)) lost.theirShot = ChanceEnd::Save;
        if (seen.emplace(lost.failKind, lost.hitBar, SaysThatItGotThere(text), lost.ball).second)
            endings.push_back({lost, text});
    }
    if (action.foulChanceOnFail > 0) {
        MomentResult foul;
        foul.moment = &action;
        foul.foul = true;
        endings.push_back({foul, action.foulTexts.front()});
    }
    return endings;
}

bool Happens(const PitchClip& clip, PitchBeat kind) {
    return std::any_of(clip.beats.begin(), clip.beats.end(),
                       [kind](const PitchClip::Beat& beat) { return beat.kind == kind; });
}

// It is headed or punched out before anybody of his side has it.
bool ComesOff(const PitchClip& clip, BallOff off) {
    const int first = clip.ball.front().receiver;
    return first >= 0 && !clip.runners[static_cast<size_t>(first)].own &&
           clip.runners[static_cast<size_t>(first)].keeper == (off == BallOff::Keeper);
}

// Their forward is left behind the line of the hero's side, in its half.
bool StepsOutOfTheTrap(const PitchClip& clip) {
    const PitchClip::Beat& beat = clip.beats.front();
    return std::any_of(clip.runners.begin(), clip.runners.end(), [&](const auto& man) {
        return !man.own && man.At(beat.at).x < std::min(beat.place.x, Pitch::kCentreSpot.x);
    });
}

// Clearly beyond their last man, the ball and the halfway line.
bool IsBehindThem(const PitchClip& clip, const PitchClip::Runner& man, float second) {
    constexpr float kClearly = 1.5f;
    float line = std::max(clip.BallAt(second).place.x, Pitch::kCentreSpot.x);
    for (const PitchClip::Runner& other : clip.runners)
        if (!other.own && !other.keeper) line = std::max(line, other.At(second).x + kClearly);
    return man.At(second).x > line;
}

// The last touch of his side before he gets it: a pass, or the shot that comes back to him.
const PitchClip::Leg* PlayedTo(const PitchClip& clip, int man) {
    const auto saved = std::find_if(clip.beats.begin(), clip.beats.end(),
                                    [](const auto& beat) { return beat.kind == PitchBeat::Save; });
    const PitchClip::Leg* found = nullptr;
    for (const PitchClip::Leg& leg : clip.ball)
        if (saved == clip.beats.end() ? leg.receiver == man : leg.from < saved->at) found = &leg;
    return found;
}

// Whoever of theirs has the ball plays it on, or keeps it, as the words say.
std::vector<std::string> LiesOfTheirs(const Offer& offer, const MomentResult& result,
                                      const PitchClip& clip) {
    std::vector<std::string> lies;
    const auto isTheirs = [&clip](int man) {
        return man >= 0 && !clip.runners[static_cast<size_t>(man)].own &&
               !clip.runners[static_cast<size_t>(man)].keeper;
    };
    const auto rivals = std::count_if(clip.runners.begin(), clip.runners.end(),
                                      [](const auto& man) { return !man.own && !man.keeper; });
    std::set<int> had;
    for (const PitchClip::Leg& leg : clip.ball)
        if (const int man = std::max(leg.carrier, leg.receiver); isTheirs(man)) had.insert(man);
    const bool passes = result.ball == BallTold::Passed;
    const bool shoots = offer.option.moment->move == HeroMove::Block;
    if (!isTheirs(clip.BallAt(0).carrier) || result.foul || shoots) return lies;
    if (passes && result.success && !Happens(clip, PitchBeat::Interception) &&
        !Happens(clip, PitchBeat::Offside))
        lies.push_back("the words tell of a pass, and he takes it off him");
    if (!result.success && rivals > 1 && result.ball != BallTold::Touched &&
        passes != (had.size() > 1))
        lies.push_back(passes ? "the words tell of a pass, and he keeps the ball"
                              : "he keeps the ball, and is seen to pass it");
    return lies;
}

// As far along his arrow as it is long.
float AlongArrow(const Offer& offer, Point place) {
    const Point from = offer.aim.from, to = offer.aim.to;
    return ((place.x - from.x) * (to.x - from.x) + (place.y - from.y) * (to.y - from.y)) /
           std::max(Distance(from, to), 1.0f);
}

bool RunsAsShown(const Offer& offer, const PitchClip& clip) {
    constexpr float kMost = 0.75f;
    const Point end = clip.runners[static_cast<size_t>(clip.Hero())].At(clip.length);
    return AlongArrow(offer, end) > kMost * Distance(offer.aim.from, offer.aim.to);
}

bool LeavesHisMan(const Offer& offer, const PitchClip& clip) {
    constexpr float kWide = 2.5f;
    const float arrow = Distance(offer.aim.from, offer.aim.to);
    const float end =
        AlongArrow(offer, clip.runners[static_cast<size_t>(clip.Hero())].At(clip.length));
    return std::none_of(clip.runners.begin(), clip.runners.end(), [&](const auto& man) {
        const Point here = man.At(0);
        const float along = AlongArrow(offer, here);
        const float beside =
            Distance(here, Pitch::Between(offer.aim.from, offer.aim.to, along / arrow));
        const bool before = !man.own && along > 1 && along < arrow && beside < kWide;
        return before && AlongArrow(offer, man.At(clip.length)) > end;
    });
}

bool IsInTheirBox(Point place) {
    return place.x > 88.5f && std::abs(place.y - Pitch::kMiddle) < 20.2f;
}

// A pass that dies on the grass, before anybody has it.
bool Creeps(const Offer& offer, const PitchClip& clip) {
    constexpr float kPass = 4, kSlowest = 5;
    const float ends = clip.beats.empty() ? clip.length : clip.beats.front().at;
    return std::any_of(clip.ball.begin(), clip.ball.end(), [&](const PitchClip::Leg& leg) {
        const float away = Distance(clip.BallAt(leg.from).place, clip.BallAt(leg.to).place);
        const bool lies =  // or hangs in the air, until somebody is there
            leg.from == 0 && (offer.scene.IsLoose() || offer.scene.ballHeight > 0);
        return leg.receiver >= 0 && leg.from < ends && away > kPass && !lies &&
               away / (leg.to - leg.from) < kSlowest;
    });
}

// On its way to somebody.
bool LeavesThePitch(const PitchClip& clip) {
    constexpr float kBall = 1, kLook = 0.05f;
    return std::any_of(clip.ball.begin(), clip.ball.end(), [&](const PitchClip::Leg& leg) {
        if (leg.receiver < 0) return false;
        for (float at = leg.from; at < leg.to; at += kLook) {
            const Point ball = clip.BallAt(at).place;
            if (std::abs(ball.x - Pitch::kLength / 2) > Pitch::kLength / 2 + kBall) return true;
        }
        return false;
    });
}

// He has run where he wanted, and stands there with the ball until they come.
bool WaitsForTheTackle(const Offer& offer, const PitchClip& clip) {
    constexpr float kSecond = 1, kStep = 1;
    const auto tackle = std::find_if(clip.beats.begin(), clip.beats.end(), [](const auto& beat) {
        return beat.kind == PitchBeat::Tackle;
    });
    if (offer.aim.kind != Dribble || tackle == clip.beats.end() || tackle->at < kSecond)
        return false;
    const PitchClip::Runner& hero = clip.runners[static_cast<size_t>(clip.Hero())];
    const float before = tackle->at - kSecond;
    return clip.BallAt(before).carrier == clip.Hero() &&
           Distance(hero.At(before), hero.At(tackle->at)) < kStep;
}

// It turns where a man of his own side stands.
bool ComesOffHisOwn(const Offer& offer, const PitchClip& clip) {
    const auto block = std::find_if(clip.beats.begin(), clip.beats.end(),
                                    [](const auto& beat) { return beat.kind == PitchBeat::Block; });
    if (offer.scene.IsDefensive() || block == clip.beats.end()) return false;
    int shooter = -1;
    for (const PitchClip::Leg& leg : clip.ball)
        if (leg.to < block->at) shooter = std::max(leg.carrier, leg.receiver);
    const auto away = [&](const PitchClip::Runner& man) {
        const bool shoots = shooter >= 0 && &man == &clip.runners[static_cast<size_t>(shooter)];
        return shoots ? 99 : Distance(man.At(block->at), block->place);
    };
    const auto nearest = std::min_element(
        clip.runners.begin(), clip.runners.end(),
        [&](const auto& one, const auto& other) { return away(one) < away(other); });
    return nearest->own;
}

std::vector<std::string> LiesOf(const Offer& offer, const Ending& ending, const PitchClip& clip) {
    std::vector<std::string> lies;
    const auto must = [&](bool holds, const char* otherwise) {
        if (!holds) lies.push_back(otherwise);
    };
    for (const PitchClip::Beat& beat : clip.beats)
        must(!clip.view || Shows(*clip.view, beat.place), "how it ends is out of the picture");
    const MomentResult& result = ending.result;
    const MomentTypeDef& action = *offer.option.moment;
    const bool shot = result.goal || result.assist || result.mateShot ||
                      (action.isGoalAttempt && !result.success);
    const bool offside = Happens(clip, PitchBeat::Offside);
    const int last = clip.BallAt(clip.length).carrier;
    const PitchClip::Runner* const holder =
        last < 0 ? nullptr : &clip.runners[static_cast<size_t>(last)];
    if (offer.moment.picture == PitchArchetype::EmptyNet)
        must(!Happens(clip, PitchBeat::Save) && ending.text.find("ратар") == std::string::npos,
             "the empty net has a keeper");
    constexpr float kLongest = 9;  // seconds
    must(shot || clip.length < kLongest, "it takes too long");
    must(!Creeps(offer, clip), "a pass never gets there");
    must(!LeavesThePitch(clip), "the ball is out before he has it");
    must(!WaitsForTheTackle(offer, clip), "he stands with the ball and waits for them");
    must(!ComesOffHisOwn(offer, clip), "the shot comes off his own side");
    for (const std::string& lie : LiesOfTheirs(offer, result, clip))
        lies.push_back(lie);
    if (action.move == HeroMove::StayUpfield) {
        const int heads = clip.ball[1].receiver;
        must(heads >= 0 && clip.runners[static_cast<size_t>(heads)].own && heads != clip.Hero(),
             "nobody of his side clears it");
    }
    must(offer.aim.off == BallOff::Nobody || ComesOff(clip, offer.aim.off),
         "it comes straight from the kick");
    if (result.foul) {
        must(Happens(clip, PitchBeat::HisFoul), "nobody is fouled");
        return lies;
    }
    if (offside) {
        if (offer.scene.IsDefensive()) {
            must(StepsOutOfTheTrap(clip), "nobody is offside");
            return lies;
        }
        const PitchClip::Leg* const pass = PlayedTo(clip, last);
        must(pass, "nobody has played it to him");
        if (!pass) return lies;
        must(holder->hero || offer.aim.kind != Pass || GoesForward(offer),
             "a pass back is offside");
        must(IsBehindThem(clip, *holder, pass->from), "he is onside when it is played");
        return lies;
    }
    if (shot && !Happens(clip, PitchBeat::Tackle)) {
        constexpr float kFarthest = 35;  // metres from the goal
        const PitchClip::Leg* const flight = clip.LastFlight();
        must(!flight || Pitch::kLength - clip.BallAt(flight->from).place.x < kFarthest,
             "the shot comes from midfield");
    }
    const bool shootsUnderHim = action.move == HeroMove::Block && result.ball == BallTold::Passed;
    if (result.theirShot || shootsUnderHim) {
        must(Happens(clip, PitchBeat::Save), "nobody shoots");
        return lies;
    }
    const bool heads = action.id == "sp_header_goal" && offer.scene.IsDeadBall();
    if (result.goal && heads)
        must(clip.BallAt(clip.LastFlight()->from).place.x > 93, "he heads it from the edge");
    if (result.goal && offer.aim.kind == Shot) {
        constexpr float kCorner = 1.2f, kBody = 1.2f;
        must(std::abs(clip.BallAt(clip.seenAt).place.y - offer.aim.to.y) < kCorner,
             "the goal is in another corner");
        must(offer.scene.keeperBeaten || Clips::ClosestToKeeper(clip) > kBody,
             "it flies through the keeper");
    }
    if (shot) return lies;
    if (ending.text.find("уже у лицевой") != std::string::npos)
        must(clip.BallAt(clip.length).place.x > 95, "he isn't at the line");
    if (result.ball == BallTold::Beaten) {
        constexpr float kBefore = 9;  // and what he has run meanwhile
        must(Distance(clip.beats.front().place, offer.aim.to) < kBefore,
             "it never gets to whoever is beaten to it");
    }
    must(!SaysThatItGotThere(ending.text) || !Happens(clip, PitchBeat::Interception),
         "it is cut out on its way");
    const bool clears = Happens(clip, PitchBeat::Clearance) || Happens(clip, PitchBeat::Block);
    if (clears) {
        must(!result.success || clip.BallAt(clip.length).place.x > offer.Hero().x,
             "the ball is cleared to his own goal");
        return lies;
    }
    must(holder, "nobody has the ball in the end");
    if (!holder) return lies;
    const bool isSaved = holder->own && holder->keeper;
    must(holder->own == result.success || isSaved, "the others have the ball");
    if (result.ball == BallTold::ToKeeper) must(holder->keeper, "their keeper doesn't have it");
    if (!result.success) return lies;
    // Whom he chases kicks it to his side.
    const int before = clip.BallAt(0).carrier;
    const bool chasesKeeper = before >= 0 && clip.runners[static_cast<size_t>(before)].keeper;
    if ((offer.aim.kind == Tackle || action.move == HeroMove::Tackle) && !chasesKeeper)
        must(holder->hero, "he has won it, and another has it");
    if (offer.aim.kind == Pass && !holder->hero)
        must(Distance(holder->At(0), offer.aim.to) < 1.2f, "somebody else gets the pass");
    if (offer.aim.kind == Dribble) {
        must(RunsAsShown(offer, clip), "the run isn't seen");
        must(LeavesHisMan(offer, clip), "his man still stands before him");
    }
    const bool free = !offer.scene.IsDefensive() && offer.aim.kind != Stand &&
                      IsInTheirBox(clip.BallAt(clip.length).place);
    must(!free || offer.option.LeadsToNext(),
         "he is free before their goal, and nothing comes of it");
    return lies;
}

// ---- All of them ----

struct Asked {
    const std::string& told;
    PendingMoment moment;
};

// The decision that a perk brings him: each of its actions in each place.
void AddFromPerk(std::vector<Asked>& all, const PerkDef& perk, const PositionDef& position) {
    const bool asks = FirstOf(perk.effects, [](const PerkEffect& effect) {
        return effect.kind == PerkEffectKind::ExtraMoment ||
               effect.kind == PerkEffectKind::CounterPress;
    });
    if (!asks || !perk.FitsPosition(position.id)) return;
    constexpr size_t kOffered = 3;
    std::vector<MomentOption> options;
    for (const MomentTypeDef& action : ShippedContent().moments)
        if (Contains(perk.momentIds, action.id) && !action.sceneOnly &&
            action.FitsPosition(position.id))
            options.push_back({.moment = &action, .label = action.displayName});
    if (options.size() < 2) return;
    for (size_t turn = 0; turn < options.size(); ++turn) {
        std::rotate(options.begin(), options.begin() + 1, options.end());
        PendingMoment moment;
        moment.minute = 30;
        moment.category = options[0].moment->category;
        moment.options.assign(options.begin(),
                              options.begin() + std::min(kOffered, options.size()));
        all.push_back({perk.id, std::move(moment)});
    }
}

std::vector<Asked> AllThatHeIsAsked(const PositionDef& position) {
    std::vector<Asked> all;
    for (const SituationDef& scene : ShippedContent().scenes) {
        if (!scene.FitsPosition(position.id)) continue;
        all.push_back({scene.id, MatchPlay::MomentOfScene(scene, 30)});
        all.back().moment.situation = scene.sceneText;
    }
    for (const PerkDef& perk : ShippedContent().perks)
        AddFromPerk(all, perk, position);
    return all;
}

// An answer that leads on is followed to the next question.
template <class Tell>
void TellOffers(const Asked& asked, const PitchScene& scene, const std::string& position,
                Tell tell) {
    const std::vector<OptionAim> aims = AimsOf(asked.moment, scene);
    for (size_t i = 0; i < aims.size(); ++i) {
        const MomentOption& option = asked.moment.options[i];
        tell(Offer{asked.told, asked.moment, scene, option, aims[i]}, position);
        if (!option.LeadsToNext()) continue;
        Asked step{asked.told, {}};
        step.moment.minute = 30;
        step.moment.category = option.moment->category;
        step.moment.isChainStep = true;
        for (const MomentTypeDef* action : option.next)
            step.moment.options.push_back({.moment = action, .label = action->displayName});
        const PitchClip played = WriteOutcome(scene, WriteArrival(scene, {50, 30}),
                                              {Won(*option.moment), aims[i], std::nullopt, true});
        TellOffers(step, NextScene(scene, played, step.moment), position, tell);
    }
}

// On both wings, in several layouts.
template <class Tell>
void ForEachOffer(Tell tell) {
    for (const PositionDef& position : ShippedContent().positions)
        for (const Asked& asked : AllThatHeIsAsked(position))
            for (const int seed : {4, 5, 77})
                TellOffers(asked, BuildScene(asked.moment, position.id, seed), position.id, tell);
}

// To write what comes of an answer takes a thousand times as long as to ask it. So it is written
// once where many scenes have the same picture.
class Seen {
public:
    bool IsNew(const Offer& offer) {
        const MomentOption& option = offer.option;
        auto& alike =
            pictures[{option.moment, option.pass, option.LeadsToNext(), offer.scene.archetype}];
        Picture now = PictureOf(offer);
        if (FirstOf(alike, [&](const Picture& one) { return AreAlike(one, now); })) return false;
        alike.push_back(std::move(now));
        return true;
    }

    // Up to the kick all shots are one story: each miss is seen once.
    bool IsNew(const Offer& offer, const MomentResult& result) {
        using enum MomentFailKind;
        const bool kicks = result.failKind != Offside && result.failKind != DefenderTackle;
        const bool missed = result.mateShot || (result.moment->isGoalAttempt && !result.success &&
                                                !result.foul && kicks);
        return !missed ||
               misses
                   .emplace(result.moment, offer.scene.archetype, result.failKind, result.mateShot)
                   .second;
    }

private:
    using Picture = std::vector<Point>;  // the ball, the arrow's end and the men

    static Picture PictureOf(const Offer& offer) {
        Picture all = {offer.scene.ball, offer.aim.to};
        for (const PitchScene::Actor& man : offer.scene.actors)
            all.push_back(man.place);
        if (offer.Hero().y < Pitch::kMiddle)  // the other wing is its mirror image
            for (Point& one : all)
                one.y = Pitch::kWidth - one.y;
        return all;
    }

    // No scene stands quite the same twice.
    static bool AreAlike(const Picture& one, const Picture& other) {
        constexpr float kStep = 3;
        return std::equal(one.begin(), one.end(), other.begin(), other.end(),
                          [](Point here, Point there) { return Distance(here, there) < kStep; });
    }

    std::map<std::tuple<const MomentTypeDef*, std::optional<PassWay>, bool, PitchArchetype>,
             std::vector<Picture>>
        pictures;
    std::set<
        std::tuple<const MomentTypeDef*, PitchArchetype, MomentFailKind, std::optional<ChanceEnd>>>
        misses;
};

}  // namespace

TEST(OneStoryTest, EveryArrowLeadsWhereItsLabelSays) {
    std::set<std::string> lies;
    ForEachOffer([&](const Offer& offer, const std::string& position) {
        for (const std::string& lie : LiesOf(offer))
            lies.insert(offer.told + ", " + position + ", " + offer.option.label + ": " + lie);
    });
    for (const std::string& lie : lies)
        ADD_FAILURE() << lie;
}

TEST(OneStoryTest, WhatHappensIsWhatHeHasChosenAndWhatIsTold) {
    std::set<std::string> lies;
    Seen seen;
    ForEachOffer([&](const Offer& offer, const std::string& position) {
        if (!seen.IsNew(offer)) return;
        const PitchClip arrival = WriteArrival(offer.scene, {50, 30}, offer.moment.isChainStep);
        for (const Ending& ending : EndingsOf(offer.moment, offer.option)) {
            if (!seen.IsNew(offer, ending.result)) continue;
            const PitchClip clip =
                WriteOutcome(offer.scene, arrival,
                             {ending.result, offer.aim, std::nullopt, offer.option.LeadsToNext()});
            for (const std::string& lie : LiesOf(offer, ending, clip))
                lies.insert(offer.told + ", " + position + ", " + offer.option.label + ", " +
                            ending.text + ": " + lie);
        }
    });
    for (const std::string& lie : lies)
        ADD_FAILURE() << lie;
}
