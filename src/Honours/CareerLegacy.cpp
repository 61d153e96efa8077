#include "Honours/CareerLegacy.h"

#include "Core/L.h"
#include "Honours/CareerVerdict.h"
#include "Life/LifeProjectService.h"
#include "Life/LifeStoryService.h"
#include "Platform/Lists.h"
#include "Platform/Text.h"
#include "Records/Career.h"
#include "Records/Hero.h"
#include "Records/National.h"

namespace CareerLegacy {

namespace {

// ---- Where he came from, and where he goes ----

struct Origin {
    std::string_view id;
    const char* past;
    const char* after;  // on a button
    std::string_view project;
    const char *plain, *strong;  // the second once his great project stands
};
constexpr Origin kOrigins[] = {
    {"academy", "Ты пришёл из академии, где с девяти лет учили играть по системе.",
     "Тренер в своей академии", "academy_group",
     "Ты вернулся в академию тренировать тех, кто спит на твоей бывшей койке.",
     "Ты возглавил свою именную группу в академии — и отбираешь мальчишек сам."},
    {"topclub", "Тебя купил большой клуб, когда ты ещё не сыграл ни одного взрослого матча.",
     "Посол большого клуба", "top_studio",
     "Ты стал лицом клуба, который когда-то купил тебя шестнадцатилетним.",
     "Твоя медиастудия снимает истории тех, кого покупают слишком рано."},
    {"street", "Ты пришёл со двора, где играли на асфальте без судей и без замен.",
     "Вернулся во двор", "street_league",
     "Ты вернулся во двор и тренируешь пацанов на той самой коробке.",
     "Ты руководишь районной лигой — на её финал приходит половина района."},
    {"hometown", "Ты вырос на трибуне клуба, за который потом играл.", "Легенда города",
     "home_museum", "Ты остался в штабе родного клуба — город по-прежнему зовёт тебя своим.",
     "Ты ведёшь музей клуба и сам рассказываешь детям про свою первую форму."},
    {"prodigy", "Ты вышел во взрослый футбол в шестнадцать — раньше, чем успел повзрослеть.",
     "Наставник талантов", "prodigy_school",
     "Ты помогаешь юным талантам пройти то, что прошёл сам, — без лишнего шума.",
     "Ты руководишь школой для одарённых — там никто не выбирает между мячом и аттестатом."},
    {"latebloomer", "Ты пришёл в футбол после завода и любителей, когда другие уже были звёздами.",
     "Фонд для поздно начавших", "late_trials",
     "Ты помогаешь тем, кого не взяли в двадцать, получить свой шанс.",
     "Твой фонд просмотров каждый год приводит в профессионалы ребят из любителей."},
    {"secondchance", "В семнадцать тебя списали после разрыва связок — и ты вернулся.",
     "Фонд реабилитации", "second_clinic",
     "Ты помогаешь тем, кого списали после тяжёлой травмы, — как когда-то списали тебя.",
     "Твой центр реабилитации возвращает в спорт тех, от кого отказались клубы."},
};

// ---- What his choices set off ----

struct Memory {
    const char *flag, *line;
};
constexpr Memory kMemories[] = {
    {"academy_helped_kid",
     "Мальчишка, которого ты когда-то привёл на просмотр, стал профессионалом."},
    {"prodigy_dad_agent", "Отец так и вёл твои дела до конца — со всеми спорами и всей любовью."},
    {"late_helped_crew", "Семеро из цеха нашли новое дело — на курсах, которые ты оплатил."},
    {"late_crew_friends", "Бывшая смена с завода не пропустила ни одного твоего матча."},
    {"second_tollenby",
     "Mara Tollenby до конца карьеры знала твоё колено лучше любого клубного врача."},
    {"second_forgave_tellaway",
     "Ты простил тренера, который тебя отпустил, — и он до сих пор благодарит тебя за это."},
    {"second_marrowick",
     "Ivo Marrowick, партнёр по юниорской сборной, был рядом все годы после возвращения."},
    {"second_old_club_war",
     "Бывший клуб так и не забыл тебе ту цитату — а болельщики не забыли её тебе с "
     "благодарностью."},
    {"late_amateur_sponsor",
     "Любительский клуб, которому ты помог, до сих пор играет с твоей фамилией на форме."},
    {"street_pitch_funded", "Поле во дворе, которое ты оплатил, стоит до сих пор."},
    {"street_played_yard", "Двор так и зовёт тебя «наш», сколько бы лет ни прошло."},
    {"topclub_friend_enzo", "Enzo Valdrano пишет тебе после каждого своего матча — уже много лет."},
    {"topclub_showcase", "Витрина большого клуба запомнила тебя раньше, чем поле."},
    {"hometown_ultras_friend",
     "Сектор, к которому ты вышел перед дерби, до сих пор поёт твою фамилию."},
    {"hometown_explained", "Город простил тебе тот разговор о переходе — ты объяснил всё сам."},
    {"room_defended_rookie", "Новичок, за которого ты тогда заступился, сам стал капитаном."},
    {"press_open", "То откровенное интервью до сих пор цитируют — и ты не жалеешь ни о слове."},
    {"agent_risky", "Урок той рискованной сделки ты пересказываешь молодым при каждой встрече."},
};

class Past {
public:
    Past(const PlayerState& player, const CareerState& career, const LifeTales& tales)
        : player(player), career(career), tales(tales) {}

    bool Finished(const LifeProjectDef& project) const {
        constexpr int kDone = 3;
        return LifeProjectService::Step(player, career, project) >= kDone;
    }
    bool Finished(std::string_view id) const {
        const LifeProjectDef* project = tales.FindProject(id);
        return project && Finished(*project);
    }

    // In the order of what weighs most.
    std::vector<std::string> Lines(const NationalState& national) {
        AddLegacy();
        if (national.everCaptain) Add("Ты выводил сборную на поле с капитанской повязкой.");
        if (national.farewellPlayed)
            Add("Со сборной ты попрощался сам — прощальным матчем при полных трибунах.");
        AddOriginProjects();
        for (const Memory& memory : kMemories)
            if (Contains(career.eventFlags, memory.flag)) Add(memory.line);
        AddStories();
        return std::move(lines);
    }

private:
    void Add(std::string_view line) {
        if (!line.empty()) lines.push_back(L::T(line));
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
           !FirstOf(career.history,
                    [&](const SeasonRecord& season) { return season.clubId == home; });
}

int SeasonsAtLastClub(const CareerState& career) {
    int seasons = 0;
    for (size_t i = career.history.size(); i-- > 0 && career.history[i].clubId == career.clubId;)
        ++seasons;
    return seasons;
}

}  // namespace

std::vector<std::string> PathLines(const PlayerState& player, const CareerState& career,
                                   const NationalState& national, const LifeTales& tales) {
    constexpr size_t kMost = 4;
    std::vector<std::string> path;
    if (NeverCameHome(player, career))
        path.push_back(
            L::T("Ты вырос на трибуне родного клуба, но сыграть за него так и не довелось."));
    else if (const Origin* origin = FindById(kOrigins, player.originId))
        path.push_back(L::T(origin->past));
    std::vector<std::string> left = Past(player, career, tales).Lines(national);
    if (left.empty())
        left = {L::T("Своё прошлое ты оставил позади — к нему ты так и не вернулся.")};
    if (left.size() > kMost) left.resize(kMost);
    path.insert(path.end(), left.begin(), left.end());
    return path;
}

// ---- After football ----

std::vector<AfterOption> AfterOptions(const PlayerState& player, const CareerState& career,
                                      CareerRank rank, const LifeTales& tales) {
    constexpr int kSeasonsForCoach = 6;
    const Past past(player, career, tales);
    std::vector<AfterOption> options;
    const auto add = [&](const char* title, const std::string& key) {
        options.push_back({L::T(title), AfterLine(key), key});
    };
    if (career.captain)
        add("Тренер", "coach");
    else if (SeasonsAtLastClub(career) >= kSeasonsForCoach)
        add("Тренер", "coach:player");
    if (rank >= CareerRank::Star) add("Эксперт на ТВ", "tv");
    if (const Origin* origin = FindById(kOrigins, player.originId)) {
        const bool strong = past.Finished(origin->project);
        if (strong || !NeverCameHome(player, career))
            add(origin->after, "origin:" + player.originId + (strong ? ":strong" : ":plain"));
    }
    if (past.Finished("home_stadium"))
        add("Совладелец клуба", "owner:stadium");
    else if (past.Finished("club_share"))
        add("Совладелец клуба", "owner:board");
    if (options.size() < 2) add("Обычная жизнь", "life");
    return options;
}

std::string AfterLine(std::string_view key) {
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
    const Origin* origin =
        what == "origin" && parts.size() > 2 ? FindById(kOrigins, parts[1]) : nullptr;
    return origin ? std::string(L::T(parts[2] == "strong" ? origin->strong : origin->plain)) : "";
}

}  // namespace CareerLegacy
