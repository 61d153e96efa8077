// Careers are lived, and what the hero is asked, told and offered is held against his day: whether
// he plays, where his club is, what he owns and who speaks with him.
#include <gtest/gtest.h>

#include <algorithm>
#include <map>
#include <regex>
#include <set>
#include <utility>

#include "Context/GameCalendar.h"
#include "Core/Localization.h"
#include "Flow/Club/Events.h"
#include "Flow/Dates.h"
#include "Flow/Deals/Signing.h"
#include "Flow/Due.h"
#include "Flow/Hero.h"
#include "Flow/News/NextMatch.h"
#include "Flow/ShippedContent.h"
#include "Flow/Week/Rest.h"
#include "Hero/Closeness.h"
#include "Hero/InjuryService.h"
#include "Life/LifeMomentService.h"
#include "Life/Things.h"
#include "Platform/Lists.h"
#include "Players/CareerPlayer.h"
#include "Season/CupService.h"
#include "Season/QualificationService.h"

namespace {

// ---- What words claim, by their form in Russian ----

struct Claim {
    const char* form;
    bool (*holds)(Career&);
};

bool PlaysToday(Career& career) {
    const auto match = GameFlow::CalendarFixtureDate(career);
    return match && GameFlow::CalendarDate(career) == *match;
}
bool PlaysSaturday(Career& career) {
    return !GameFlow::IsOffseason(career) && GameFlow::PlayerLeagueThisWeek(career);
}
bool OnHoliday(Career& career) {
    return GameFlow::IsVacation(career) && career.data.national.tournamentId.empty();
}
bool WithHisClub(Career& career) {
    return !GameFlow::IsVacation(career);
}
bool IsSeenPlaying(Career& career) {
    constexpr int kTalkedOfDays = 21, kOpenDays = 14;
    return !GameFlow::IsOffseason(career) &&
           GameCalendar::TodayOf(&career.state) - career.state.lastMatchDay <=
               kTalkedOfDays + kOpenDays;
}
bool OwnsNoHome(Career& career) {
    return !LifestyleService::Active(career.hero, career.content.lifestyle,
                                     LifestyleCategory::Housing);
}
bool ParentsSpeak(Career& career) {
    return RelationsService::Speaks(career.hero, career.state, RelationsLine::Parents);
}
bool IsHurt(Career& career) {
    return InjuryService::IsInjured(career.hero);
}

bool HasJustPlayedWell(Career& career) {
    constexpr int kDays = 7;
    return career.hero.recentRatings.back() >= 7 &&
           GameCalendar::TodayOf(&career.state) - career.state.lastMatchDay <= kDays;
}

constexpr Claim kAsked[] = {
    {"[Пп]еред свистком|[Дд]о (матча|игры)[. ,]|С чужой трибуны|На разминке (перед|ты|мяч|фан)",
     PlaysToday},
    {"У (вас|тебя) матч|следующую игру|(едет|уезжает) на (матч|выезд)", PlaysSaturday},
    {"Отпуск,|в отпуске|на пляже|За борт|до отлёта", OnHoliday},
    {"столовой|Капитан зовёт|Команда вышла|[Нн]а твоём шкафчике|крючок в раздевалке", WithHisClub},
    {"Ты в ударе|[Пп]осле хороших матчей|последними матчами|твои три матча", IsSeenPlaying},
    {"словарик|на чужом языке",
     [](Career& career) { return GameFlow::HearsForeignTongue(career); }},
    {"Отец (ездит|едет) на матч|Двор зовёт|У мамы экзамен",
     [](Career& career) { return !GameFlow::IsAbroad(career); }},
    {"берёт за комнату|снятой квартире", OwnsNoHome},
    {"^(Родные|Отец|Мама) ", ParentsSpeak},
};

constexpr Claim kTold[] = {
    {"Место в старте твоё", [](Career& career) { return !IsHurt(career); }},
    {"^Неделя отпуска", [](Career& career) { return GameFlow::IsOffseason(career); }},
    {"Сколько на табло|придраться не к чему|замечаний нет|матч дважды|стирают дважды",
     HasJustPlayedWell},
};

// ---- Who is asked ----

class Asked : public CareerPlayer {
public:
    using CareerPlayer::CareerPlayer;

    std::map<std::string, int> met;  // claims of each form

    void WeekPassed() override {
        for (const ReportLine& line : Open().state.lastReport) {
            Check(kTold, line.text);
            hasTitle |= line.text.find("титул наш") != line.text.npos;
        }
        CareerPlayer::WeekPassed();
    }

protected:
    void AtHub() override {
        Career& career = Open();
        ReadOfClubs();
        if (const auto* moment = LifeMomentService::Active(career.state, content.tales))
            Check(kAsked, moment->text);
        CareerPlayer::AtHub();
    }

    void Answer(Due due) override {
        Career& career = Open();
        if (due == Due::Event) Check(kAsked, GameFlow::PendingEvent(career)->text);
        if (due == Due::Offers)
            for (const ContractOffer& offer : GameFlow::PendingOffers(career))
                Check(offer);
        if (due == Due::SeasonReport) CheckSeason();
        CareerPlayer::Answer(due);
    }

private:
    template <size_t Count>
    void Check(const Claim (&claims)[Count], const std::string& text) {
        for (const Claim& claim : claims) {
            static std::map<const char*, std::regex> forms;
            if (!std::regex_search(text, forms.try_emplace(claim.form, claim.form).first->second))
                continue;
            ++met[claim.form];
            EXPECT_TRUE(claim.holds(Open()))
                << Open().state.season << "/" << Open().state.week << ", "
                << Open().state.offseasonWeeksLeft << ": " << text;
        }
    }

    // A club that gives him up had been told of where time stood still and he could read it.
    void ReadOfClubs() {
        static const std::regex kName("«([^»]+)»");
        for (const ReportLine& line : Open().state.lastReport) {
            std::smatch name;
            if (!line.ofInterest || !std::regex_search(line.text, name, kName)) continue;
            const bool isNew = followers.insert(name[1]).second;
            EXPECT_FALSE(isNew && line.text.find("не дождался") != line.text.npos) << line.text;
        }
    }

    void Check(const ContractOffer& offer) {
        const auto says = [&](const char* words) {
            return offer.note.find(words) != offer.note.npos;
        };
        EXPECT_TRUE(!says("за границу") || GameFlow::IsAbroadMove(Open(), offer.clubId))
            << offer.note;
        EXPECT_FALSE(says("перспективу") && Open().hero.ageYears >= 30) << offer.note;
    }

    // What was celebrated is his, and what was promised comes.
    void CheckSeason() {
        const Career& career = Open();
        const SeasonRecord& season = career.state.history.back();
        EXPECT_TRUE(!std::exchange(hasTitle, false) || season.champion) << season.season;
        const EuroSlot* slot = QualificationService::SlotOf(career.data.world, season.clubId);
        if (!slot) return;
        const auto& cups = career.data.world.cups;
        const bool plays = std::any_of(cups.begin(), cups.end(), [&](const CupState& cup) {
            return cup.countryId.empty() && CupService::IsInCup(&cup, season.clubId);
        });
        const SeasonReport& report = *GameFlow::PendingSeasonReport(career);
        const bool told = FirstOf(report.blocks, [](const SeasonReport::Block& block) {
            return FirstOf(block.entries, [](const SeasonReport::Entry& entry) {
                return entry.text.find("не попал в число участников") != entry.text.npos;
            });
        });
        EXPECT_TRUE(plays || told) << slot->cupId;
    }

    bool hasTitle = false;
    std::set<std::string> followers;
};

struct Life {
    const char *way, *country, *position;
    int seed, seasons;
};

}  // namespace

TEST(Day, AWeekOfTwoMatchesLeavesHimWhatItForetold) {
    for (const char* skill : {"", "second_lungs"}) {
        CareerPlayer player(ShippedContent(), *FindWay("sensible"), {.seed = 5, .offer = 0});
        player.Open().hero.unlockedPerkIds = {skill};
        float foretold = 0, off = 0, weeks = 0;
        int ahead = 0, before = 0;
        player.onWeek = [&](Career& career) {
            const int played = career.hero.seasonBook.OfClubs().matches;
            if (ahead > 1 && played - before == ahead) {  // else he was left out of one
                off += career.hero.energy - foretold;
                ++weeks;
            }
            before = played;
            const bool plays = career.state.squadRole == SquadRole::Starter && !IsHurt(career);
            ahead =
                plays ? GameFlow::MidweekGamesAhead(career) + GameFlow::PlaysAtWeekend(career) : 0;
            career.state.weekFocus = WeekFocus::Training;
            foretold = GameFlow::EnergyNextWeek(career, WeekFocus::Training);
        };
        player.LiveSeasons(3);
        ASSERT_GT(weeks, 3);
        EXPECT_NEAR(off / weeks, 0, 0.05f) << skill;
    }
}

// Two seasons meet few of them: chance says which.
TEST(Claims, AreMadeSomewhere) {
    const Content& content = ShippedContent();
    for (const Claim& claim : kAsked) {
        const std::regex form(claim.form);
        const auto makes = [&](const auto& one) { return std::regex_search(one.text, form); };
        EXPECT_TRUE(FirstOf(content.events, makes) || FirstOf(content.tales.moments, makes))
            << claim.form;
    }
    const Localization::Texts texts = Localization::TextsOf(GameLanguage::English);
    for (const Claim& claim : kTold) {
        const std::regex form(claim.form);
        EXPECT_TRUE(std::any_of(texts.strings.begin(), texts.strings.end(), [&](const auto& text) {
            return std::regex_search(text.first.begin(), text.first.end(), form);
        })) << claim.form;
    }
}

class Day : public testing::TestWithParam<Life> {};

TEST_P(Day, IsAsItIsTold) {
    const Life& life = GetParam();
    Asked player(ShippedContent(), *FindWay(life.way), {life.seed, life.country, life.position});
    player.LiveSeasons(life.seasons);
    EXPECT_FALSE(player.met.empty()) << "nothing was claimed";
}

INSTANTIATE_TEST_SUITE_P(Career, Day,
                         testing::Values(Life{"settled", "mex", "lb", 107, 2},
                                         Life{"settled", "bra", "cm", 7731, 3},
                                         Life{"prodigal", "sco", "st", 3, 2}),
                         [](const auto& life) { return life.param.country; });
