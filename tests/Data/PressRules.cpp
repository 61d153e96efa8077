#include <algorithm>
#include <set>

#include "Core/Localization.h"
#include "Data/ContentRules.h"
#include "Platform/Text.h"

namespace {

// Pools of one kind: how many lines each has, and which placeholders they may or must hold.
struct Shape {
    std::string_view pools;
    size_t lines;
    std::string_view may = {}, must = {};
};
constexpr std::string_view kJoy = "Modest Bold ToFans", kSad = "BackTeam TakeBlame",
                           kThanks = "Modest ToFans", kNone = "None";
struct PostShape {
    std::string_view kinds, tones, may = {}, must = {};
};
constexpr PostShape kPosts[] = {
    {"Brace HatTrick DerbyGoal NationalGoal", kJoy, "01"},
    {"DecisiveGoal Award Transfer Loan FirstCap DerbyWin FirstClubGoal Renewal Captain FormerClub",
     kJoy, "0"},
    {"Trophy Record", kJoy},
    {"Comeback", kJoy, "1"},
    {"ClubApps", kJoy, "01", "1"},
    {"CareerGoals", kJoy, "1", "1"},
    {"SeasonSummary", kJoy, "12", "12"},
    {"Purchase Charity", kJoy, "0", "0"},
    {"Injury FinalLost Relegated", kSad},
    {"SeasonSummaryPoor", kSad, "12"},
    {"FormerClubLoss", kSad, "0"},
    {"Farewell NationalFarewell", kThanks, "012"},
    {"Milestone", kNone, "1", "1"},
    {"Retirement", kNone, "12"},
};
constexpr Shape kShapes[] = {
    {"fans/WorldNeutral", 53},  // under most posts
    {"fans/Surprise", 24},
    {"fans/RivalFire", 22},
    {"fans/ClubJoy fans/TeamLove", 24, "0"},
    {"fans/ClubAnger fans/StarHype", 22, "0"},
    {"fans/Banter fans/Storm fans/StormSnap fans/AdLoved fans/AdNeutral fans/AdShady "
     "fans/HeroAward fans/HeroLoan fans/HeroFirstCap fans/HeroFinalLost fans/HeroRelegated "
     "fans/HeroMilestone fans/HeroFirstGoal fans/HeroRenewal fans/HeroCaptain fans/HeroComeback "
     "fans/HeroNationalGoal fans/HeroRecord fans/HeroClubApps fans/HeroCareerGoals fans/HeroSeason "
     "fans/HeroSeasonPoor fans/HeroFormerClub fans/HeroPurchase fans/HeroCharity fans/HeroFarewell "
     "fans/HeroRetirement",
     12, "0"},
    {"fans/HeroTrophy fans/HeroTransfer fans/HeroInjury fans/HeroDerby", 18, "0"},
    {"fans/ClubWin fans/ClubWinBig fans/ClubWinDerby fans/ClubWinStreak fans/ClubDraw "
     "fans/ClubDrawDerby fans/ClubLoss fans/ClubLossBig fans/ClubLossDerby fans/ClubLossStreak "
     "fans/ClubTableUp fans/ClubTableDown fans/MatchHype fans/TransferTalk",
     20, "0"},
    {"fans/HeroGoal", 24, "0"},
    {"fans/HeroSupport", 30, "0"},
    {"fans/HeroPraise fans/HeroCritique fans/HeroWarm", 40, "0"},
    {"press/Brilliant press/Strong press/Poor", 6, "01"},
    {"press/BrilliantGoal", 10, "012", "2"},
    {"press/StrongGoal", 6, "012", "2"},
    {"press/TeamAgain", 12, "012"},
    {"press/TeamFirst press/PreviewDerby press/PreviewFinal press/PreviewEuro press/PreviewTop", 6,
     "012"},
    {"press/ExpertNational press/ExpertOutgrown", 6, "01"},
    {"press/ExpertSlump", 11, "01"},
    {"past/FateChampion past/FatePromoted past/FateRelegated past/FateEuro", 6, "01", "01"},
    {"past/MoveTeammate past/MoveRival", 6, "0123", "03"},
    {"past/MoveReunion", 6, "0123", "01"},
    {"past/YearAgo", 9, "01", "01"},
    {"past/ShortlistHero", 6, "01", "01"},
    {"past/RaceMonth past/RaceExpert past/RaceExpertHero past/Shortlist", 6, "0", "0"},
    {"past/Rumour past/RumourSerious past/RumourConfirmed", 6, "012", "01"},
    {"past/PreviewReturn past/PunishFormer", 6, "012", "012"},
    {"player/RivalStart player/MateLoss player/MateDerby player/StarRecord player/StarAward "
     "player/StarGeneric",
     6},
    {"player/MateWin", 16},
    {"player/StarTransfer", 18},
    {"player/RivalJab player/MateTrophy", 6, "0"},
    {"player/RivalRespect", 18, "0"},
    {"player/MateCongrats", 18, "0", "0"},
    {"player/StarHeroTrophy player/ExMateMemory", 6, "0", "0"},
    {"reply/Rival/Thanks reply/Rival/Humor reply/Rival/Jab reply/Friend/Thanks "
     "reply/Friend/Humor reply/Friend/Jab",
     6, "0"},
    {"message/AgentRumor", 6, "0", "0"},
    {"message/Sponsor", 10, "0", "0"},
    {"message/Fan", 14},
    {"message/Journalist", 13},
    {"message/ClubCharity", 11},
    {"message/MateTraining", 10},
    {"message/MateSupport message/Donation message/HometownKit", 6},
    {"message/TeamDinner", 5},
    {"message/Blogger message/LoanAsk message/Auction message/LoanBack message/LoanLost", 3},
    {"poll/Match", 11, "0"},
    {"poll/Month", 8},
    {"poll/Season", 4},
    {"poll/Result", 12, "0", "0"},
    {"poll/Thanks storm/LowRating storm/SentOff storm/ShootoutMiss storm/BigLoss "
     "storm/Comeback",
     4, "0", "0"},
    {"storm/Calm storm/Snap", 3},
    {"ad/Kit ad/Drink ad/Tech ad/Money", 3, "0", "0"},
};

class PressCheck {
public:
    PressCheck(const PressLines& press, Problems& problems) : press(press), problems(problems) {}

    void Pool(const std::string& id, const Shape& shape) {
        expected.insert(id);
        const std::vector<std::string>& lines = press.Of(id);
        if (lines.size() != shape.lines)
            problems.Add("press", id, "{} lines, not {}", lines.size(), shape.lines);
        for (size_t i = 0; i < lines.size(); ++i) {
            Line(id, lines[i], shape);
            if (lines[i].find("врокуб") != std::string::npos && !press.IsOfEurope(id, uint32_t(i)))
                problems.Add("press", id, "\"{}\" is about Europe", lines[i]);
        }
        // Where nobody fills its subject, a fan or the hero still has something to say.
        const bool speaks = id.starts_with("post/") || id.starts_with("fans/");
        if (speaks && shape.must.find('0') == shape.must.npos &&
            std::all_of(lines.begin(), lines.end(),
                        [](const std::string& line) { return line.find("{0}") != line.npos; }))
            problems.Add("press", id, "every line needs {{0}}");
    }

    void NothingElse() {
        for (const LinePool& pool : press.pools)
            if (!expected.contains(pool.id))
                problems.Add("press", pool.id, "nothing reads this pool");
    }

    // Two kinds of pools share some lines on purpose.
    void NoneAlike(std::string_view bank) {
        std::set<std::string> russian, english;
        for (const LinePool& pool : press.pools) {
            if (!pool.id.starts_with(bank) || pool.id == "past/RaceExpertHero") continue;
            for (const std::string& line : pool.lines) {
                if (!russian.insert(line).second)
                    problems.Add("press", pool.id, "\"{}\" is there twice", line);
                const std::string shown = Localization::TIn(GameLanguage::English, line);
                if (shown == line) problems.Add("press", pool.id, "\"{}\" has no English", line);
                if (!english.insert(shown).second)
                    problems.Add("press", pool.id, "\"{}\" is there twice", shown);
            }
        }
    }

private:
    void Line(const std::string& id, const std::string& line, const Shape& shape) {
        for (char number = '0'; number <= '9'; ++number) {
            const bool has = line.find(std::string("{") + number + "}") != line.npos;
            if (has && shape.may.find(number) == shape.may.npos)
                problems.Add("press", id, "nothing fills {{{}}} in \"{}\"", number, line);
            if (!has && shape.must.find(number) != shape.must.npos)
                problems.Add("press", id, "{{{}}} is missing in \"{}\"", number, line);
        }
    }

    const PressLines& press;
    Problems& problems;
    std::set<std::string> expected;
};

std::vector<std::string> Words(std::string_view text) {
    return Text::Split(text, ' ');
}

}  // namespace

void CheckPress(const PressLines& press, Problems& problems) {
    PressCheck check(press, problems);
    for (const PostShape& post : kPosts)
        for (const std::string& kind : Words(post.kinds))
            for (const std::string& tone : Words(post.tones))
                check.Pool("post/" + kind + "/" + tone, {{}, 6, post.may, post.must});
    for (const Shape& shape : kShapes)
        for (const std::string& pool : Words(shape.pools))
            check.Pool(pool, shape);
    check.NothingElse();
    for (const std::string_view bank :
         {"post/", "fans/", "press/", "past/", "player/", "reply/", "message/", "storm/"})
        check.NoneAlike(bank);
}
