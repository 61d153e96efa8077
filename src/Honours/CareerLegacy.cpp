#include "Honours/CareerLegacy.h"

#include <algorithm>
#include <map>

#include "Core/L.h"
#include "Data/OriginDef.h"
#include "Hero/Closeness.h"
#include "Hero/OriginService.h"
#include "Honours/CareerVerdict.h"
#include "Life/FamilyVoices.h"
#include "Life/LifeProjectService.h"
#include "Life/LifeStories.h"
#include "Platform/Lists.h"
#include "Platform/Text.h"
#include "Records/Career.h"
#include "Records/Hero.h"
#include "Records/National.h"
#include "Season/NationsService.h"

namespace CareerLegacy {

namespace {

class Past {
public:
    Past(const PlayerState& player, const CareerState& career, const LifeTales& tales)
        : player(player), career(career), tales(tales) {}

    bool Finished(const LifeProjectDef& project) const {
        return LifeProjectService::Step(player, career, project) >= LifeProjectService::Done;
    }
    bool Finished(std::string_view id) const {
        const LifeProjectDef* project = tales.FindProject(id);
        return project && Finished(*project);
    }

    // In the order of what weighs most.
    std::vector<std::string> Lines(const NationalState& national) {
        AddTournament(national);
        AddLegacy();
        if (national.everCaptain) Add("Ты выводил сборную на поле с капитанской повязкой.");
        if (national.farewellPlayed)
            Add("Со сборной ты попрощался сам — прощальным матчем при полных трибунах.");
        AddOriginProjects();
        AddStories();
        for (const LegacyMemory& memory : tales.memories)
            if (Contains(career.eventFlags, memory.flag)) Add(memory.text);
        return std::move(lines);
    }

private:
    void Add(std::string_view line) {
        if (!line.empty()) lines.push_back(L::T(line));
    }
    void AddTournament(const NationalState& national) {
        const NationalTournamentRecord* greatest = nullptr;
        for (const NationalTournamentRecord& played : national.tournamentHistory)
            if (played.won && (!greatest || played.tournamentId == "nt_world")) greatest = &played;
        if (!greatest) return;
        const bool close = RelationsService::IsClose(player, career, RelationsLine::Parents);
        lines.push_back(
            L::F(close ? "{0}: золото. Медаль у родителей, гостям её дают подержать."
                       : "{0}: золото. Медаль лежит у тебя, гостям ты даёшь её подержать.",
                 NationsService::TitleOf(*greatest)));
    }
    void AddLegacy() {
        for (const std::string_view project : {"club_share", "home_stadium", "fund_endowment"}) {
            const bool outshone = project == "club_share" && Finished("home_stadium");
            if (Finished(project) && !outshone) Add(tales.FindProject(project)->result);
        }
    }
    void AddOriginProjects() {
        for (const LifeProjectDef& project : tales.projects)
            if (project.group == ProjectGroup::Origin &&
                LifeProjectService::VisibleTo(player, project) && Finished(project))
                Add(project.result);
    }
    void AddStories() {
        for (const LifeStoryDef& story : tales.stories) {
            if (!story.IsOfOrigin() || story.originId != player.originId) continue;
            const LifeStoryState* told = LifeStoryService::State(career, story.number);
            if (LifeStoryService::IsOver(told, story))
                Add(story.endings[told->finalChoice == 1 ? 1 : 0]);
        }
    }

    const PlayerState& player;
    const CareerState& career;
    const LifeTales& tales;
    std::vector<std::string> lines;
};

// Whoever grew up in a stand may have played for everybody but that club.
bool NeverCameHome(const PlayerState& player, const CareerState& career) {
    const std::string& home = player.homeClubId;
    return player.originId == "hometown" && !home.empty() && career.clubId != home &&
           !FirstOf(career.history, [&](const SeasonRecord& season) { return season.With(home); });
}

int SeasonsAtLastClub(const CareerState& career) {
    int seasons = 0;
    for (size_t i = career.history.size(); i-- > 0 && career.history[i].clubId == career.clubId;)
        ++seasons;
    return seasons;
}

}  // namespace

std::vector<std::string> Clubs(const CareerState& career) {
    std::vector<std::string> clubs;
    const auto add = [&](const std::string& id) {
        if (!id.empty() && !Contains(clubs, id)) clubs.push_back(id);
    };
    for (const SeasonRecord& season : career.history) {
        for (const std::string& club : season.clubsBefore)
            add(club);
        for (const TrophyWon& won : season.trophies)  // of clubs that he left before its end
            add(won.clubId);
        add(season.clubId);
    }
    add(career.clubId);
    return clubs;
}

std::string MainClub(const CareerState& career) {
    std::map<std::string, int> seasons;
    std::string main = career.clubId;
    int most = 0;
    for (const SeasonRecord& season : career.history) {
        if (season.clubId.empty()) continue;
        const int count = ++seasons[season.clubId];
        const bool unfinished = season.place < 1;  // it outweighs no whole one
        if (count < most || (count == most && unfinished)) continue;
        most = count;
        main = season.clubId;
    }
    return main;
}

// Years at the club count like the trust of its fans, and more for its captain.
static int FarewellWarmth(const CareerState& career) {
    const int seasons = SeasonsAtLastClub(career);
    const int years = seasons >= 8     ? (career.captain ? 75 : 55)
                      : seasons >= 5   ? 55
                      : career.captain ? 55
                      : seasons >= 3   ? 35
                                       : 0;
    return std::max(career.fanTrust, years);
}

std::string Farewell(const CareerState& career, const std::string& clubName) {
    if (clubName.empty()) return L::T("Ты закончил без клуба — тихо и один.");
    const int warmth = FarewellWarmth(career);
    return L::F(warmth >= 75   ? "Клуб «{0}» провожал тебя стоя: трибуна не садилась до конца."
                : warmth >= 55 ? "Клуб «{0}» проводил тебя тепло — с благодарностью и без слёз."
                : warmth >= 35
                    ? "Клуб «{0}» отпустил тебя ровно: спасибо сказали, речей не готовили."
                    : "Клуб «{0}» расстался с тобой буднично. Трибуна этого дня не заметила.",
                clubName);
}

std::vector<std::string> PathLines(const PlayerState& player, const CareerState& career,
                                   const NationalState& national, const LifeTales& tales,
                                   const OriginDef* origin) {
    constexpr size_t kMost = 4;
    std::vector<std::string> path;
    if (NeverCameHome(player, career))
        path.push_back(
            L::T("Ты вырос на трибуне родного клуба, но сыграть за него так и не довелось."));
    else if (origin && !origin->lines.past.empty())
        path.push_back(L::T(origin->lines.past));
    std::vector<std::string> left = Past(player, career, tales).Lines(national);
    if (left.empty())
        left = {L::T(OriginService::IsHomeClub(player, career.clubId)
                         ? "Ты закончил в клубе родного города. Последний автобус домой ты знаешь "
                           "наизусть."
                         : "Своё прошлое ты оставил позади — к нему ты так и не вернулся.")};
    if (left.size() > kMost) left.resize(kMost);
    path.insert(path.end(), left.begin(), left.end());
    return path;
}

// ---- After football ----

std::vector<AfterOption> AfterOptions(const PlayerState& player, const CareerState& career,
                                      CareerRank rank, const LifeTales& tales,
                                      const OriginDef* origin) {
    constexpr int kSeasonsForCoach = 6;
    const Past past(player, career, tales);
    std::vector<AfterOption> options;
    const auto add = [&](std::string_view title, const std::string& key) {
        options.push_back({L::T(title), AfterLine(key, origin), key});
    };
    if (career.captain)
        add("Тренер", "coach");
    else if (SeasonsAtLastClub(career) >= kSeasonsForCoach)
        add("Тренер", "coach:player");
    if (rank >= CareerRank::Star) add("Эксперт на ТВ", "tv");
    if (origin && !origin->lines.afterwards.empty()) {
        const bool strong = past.Finished(origin->lines.afterwardsProject);
        if (strong || !NeverCameHome(player, career))
            add(origin->lines.afterwards,
                "origin:" + player.originId + (strong ? ":strong" : ":plain"));
    }
    if (past.Finished("home_stadium"))
        add("Совладелец клуба", "owner:stadium");
    else if (past.Finished("club_share"))
        add("Совладелец клуба", "owner:board");
    if (options.size() < 2) add("Обычная жизнь", "life");
    return options;
}

std::string AfterLine(std::string_view key, const OriginDef* origin) {
    const std::vector<std::string> parts = Text::Split(key, ':');
    const std::string& what = parts[0];
    if (what == "coach")
        return L::T(parts.size() > 1
                        ? "Ты получил тренерскую лицензию и возглавил команду — бутсы сменил на "
                          "планшет у бровки."
                        : "Ты получил тренерскую лицензию и возглавил команду — повязку сменил на "
                          "планшет у бровки.");
    if (what == "tv")
        return L::T("Ты разбираешь матчи в эфире — и тебя слушают так же, как когда-то смотрели.");
    if (what == "life")
        return L::T("Ты ушёл из футбола совсем — в тишину, семью и дни без расписания.");
    if (what == "owner")
        return L::T(parts.size() > 1 && parts[1] == "stadium"
                        ? "Ты руководишь клубом родного города — на стадионе, который сам "
                          "построил."
                        : "Ты вошёл в совет клуба родного города и решаешь его будущее вместе со "
                          "всеми.");
    if (what != "origin" || parts.size() < 3 || !origin || origin->id != parts[1]) return {};
    return L::T(parts[2] == "strong" ? origin->lines.afterwardsStrong
                                     : origin->lines.afterwardsPlain);
}

}  // namespace CareerLegacy
