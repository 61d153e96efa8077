#include "Press/HeroPast.h"

#include <map>

#include "Context/HisClub.h"
#include "Context/LeagueIds.h"
#include "Core/L.h"
#include "Core/Plural.h"
#include "Hero/MatchMarkService.h"
#include "Hero/MeetingMemory.h"
#include "Platform/Lists.h"
#include "Platform/Text.h"
#include "Press/HeroPastItem.h"
#include "Press/HeroPostTexts.h"
#include "Press/Newsroom.h"
#include "Press/PressColumnService.h"
#include "Press/SocialAccounts.h"
#include "Press/SocialService.h"
#include "Season/LeagueService.h"
#include "Season/QualificationService.h"
#include "Season/SeasonService.h"

NewsItem PastItem(const Newsroom& room, std::string text, int rank, const char* where,
                  PressTone tone) {
    NewsItem item;
    item.text = std::move(text);
    item.where = L::T(where);
    item.author = SocialAccounts::OwnOutlet(room);
    item.scope = NewsScope::Near;
    item.rank = rank;
    item.weight = 1;
    item.pressPost = tone;
    return item;
}

namespace HeroPast {

// ---- His old clubs ----

std::vector<std::string> FormerClubs(const CareerState& career, size_t most) {
    std::vector<std::string> clubs;
    for (size_t i = career.history.size(); i-- > 0 && clubs.size() < most;) {
        const SeasonRecord& season = career.history[i];
        if (season.matches > 0 && !LoanContractService::IsHisClub(career, season.clubId) &&
            !Contains(clubs, season.clubId))
            clubs.push_back(season.clubId);
    }
    return clubs;
}

bool PlaysBesideHim(const Newsroom& room, const PersonMemory& person) {
    return person.role == PersonRole::NationalTeammate && room.data.national.calledUp;
}

std::string MeetingFact(const Newsroom& room, const std::string& opponentId) {
    constexpr int kFrom = 3;
    const ClubMeeting* meeting = MeetingMemory::Find(room.data.career, opponentId);
    if (!meeting || meeting->played < kFrom) return {};
    // Nobody waits for a defender's goals.
    if (meeting->goals == 0 && PressColumnService::Defender(room.data.player.positionId)) return {};
    const std::string club = room.world.ClubName(opponentId);
    const std::string& hero = room.data.player.lastName;
    const std::string matches = Plural::Matches(meeting->played);
    // Once clubs are forgotten, only the latest matches are sure to be counted.
    if (room.data.career.meetings.size() >= MeetingMemory::Capacity)
        return meeting->goals > 0
                   ? L::F("{1} против клуба {0}: {2} за последние {3}.", club, hero,
                          Plural::Goals(meeting->goals), matches)
                   : L::F("{1} не забивал клубу {0} последние {2}.", club, hero, matches);
    if (meeting->goals > 0)
        return L::F("{1} против клуба {0}: {2} за {3}.", club, hero, Plural::Goals(meeting->goals),
                    matches);
    if (meeting->assists > 0)
        return L::F("{1} ещё не забивал клубу {0}, но отдал {2} за {3}.", club, hero,
                    Plural::Assists(meeting->assists), matches);
    return L::F("{1} ещё не забивал клубу {0}: {2} без голов.", club, hero, matches);
}

// ---- What became of them ----

std::vector<Before> CaptureFormer(const Newsroom& room) {
    constexpr size_t kMost = 4;
    std::vector<Before> clubs;
    for (const std::string& clubId : FormerClubs(room.data.career, kMost)) {
        const LeagueState* division = room.world.DivisionOfClub(clubId);
        if (!division) continue;
        Before club{clubId, division->leagueId};
        club.champion = SeasonService::Tier(division->leagueId) == 1 &&
                        LeagueService::PlaceOf(room.world, division, clubId) == 1;
        club.euro = QualificationService::SlotOf(room.data.world, clubId);
        clubs.push_back(std::move(club));
    }
    return clubs;
}

static FateKind FateOf(const Newsroom& room, const Before& club) {
    if (club.champion) return FateKind::Champion;
    const LeagueState* now = room.world.DivisionOfClub(club.clubId);
    const auto move = SeasonService::MoveBetween(club.leagueId, now ? now->leagueId : "");
    if (move == SeasonService::ClubMove::Promoted) return FateKind::Promoted;
    if (move == SeasonService::ClubMove::Relegated) return FateKind::Relegated;
    return club.euro ? FateKind::Euro : FateKind::None;
}

void SeasonFates(const Newsroom& room, const std::vector<Before>& before) {
    HeroPressState& state = room.data.world.heroPress;
    state.fates.clear();
    state.fateWeek = room.data.career.weeksLived;
    for (const Before& club : before)
        if (const FateKind fate = FateOf(room, club); fate != FateKind::None)
            state.fates.push_back({club.clubId, fate});
}

NewsList FateNews(const Newsroom& room) {
    constexpr int kWeeks = 2;
    constexpr size_t kMost = 2;
    constexpr const char* kPools[] = {"", "past/FateChampion", "past/FatePromoted",
                                      "past/FateRelegated", "past/FateEuro"};
    const HeroPressState& state = room.data.world.heroPress;
    const int age = room.data.career.weeksLived - state.fateWeek;
    NewsList items;
    std::map<FateKind, int> told;
    if (state.fateWeek == 0 || age < 0 || age > kWeeks) return items;
    for (const ClubFate& fate : state.fates) {
        if (items.size() == kMost) break;
        if (!MatchMarkService::WasHisClub(room.data.career, fate.clubId))
            continue;  // he is back there
        const std::string_view line = room.ContinentalLine(
            kPools[static_cast<size_t>(fate.kind)], fate.clubId, state.fateWeek, told[fate.kind]++);
        items.push_back(
            PastItem(room, L::F(line, room.world.ClubName(fate.clubId), room.data.player.lastName),
                     2, "Бывший клуб"));
    }
    return items;
}

// ---- People whom he knows ----

NewsList FormerMoves(const Newsroom& room, int day) {
    constexpr size_t kMost = 2;
    const CareerState& career = room.data.career;
    NewsList items;
    std::vector<int> seen;
    std::map<std::string_view, int> told;
    for (const WindowDeal& deal : room.data.world.window.deals) {
        if (!deal.done || deal.day != day) continue;
        for (const TransferRecord& move : deal.records) {
            if (items.size() == kMost) return items;
            if (move.playerId < 1 || Contains(seen, move.playerId)) continue;
            seen.push_back(move.playerId);
            const PersonMemory* person = FirstOf(career.people, [&](const PersonMemory& known) {
                return known.playerId == move.playerId && known.role != PersonRole::Coach;
            });
            if (!person) continue;
            // Who comes where they "met", and he has left, was signed there in his place.
            if (move.toClubId != career.clubId &&
                (person->clubId == move.toClubId || PlaysBesideHim(room, *person)))
                continue;
            const char* pool = move.toClubId == career.clubId      ? "past/MoveReunion"
                               : person->role == PersonRole::Rival ? "past/MoveRival"
                                                                   : "past/MoveTeammate";
            const std::string place =
                person->role == PersonRole::NationalTeammate
                    ? std::string(L::T("сборной"))
                    : L::F("команде {0}", room.world.ClubName(person->clubId));
            NewsItem& item = items.emplace_back(
                PastItem(room,
                         L::F(room.LineInTurn(pool, day, told[pool]++), move.name,
                              room.data.player.lastName, place, room.world.ClubName(move.toClubId)),
                         2, "Переход"));
            item.playerName = move.name;
            item.playerId = move.playerId;
            item.playerClubId = move.toClubId;
        }
    }
    return items;
}

// ---- A year ago ----

void WeeklyYearAgo(const Newsroom& room) {
    constexpr int kYear = 52, kEveryWeeks = 4;
    HeroPressState& state = room.data.world.heroPress;
    const int now = room.data.career.weeksLived;
    if (state.yearAgoWeek > 0 && now - state.yearAgoWeek < kEveryWeeks) return;
    const HeroPost* chosen = nullptr;
    for (const HeroPost& post : room.data.player.social.posts)
        if (std::abs(post.week - (now - kYear)) <= 1 &&
            (!chosen || (SocialService::IsKeyPost(post) && !SocialService::IsKeyPost(*chosen))))
            chosen = &post;
    if (!chosen) return;
    state.yearAgoWeek = now;
    state.yearAgoPostWeek = chosen->week;
    state.yearAgoKind = static_cast<int>(chosen->kind);
}

// What is quoted quotes in its turn.
static std::string Inner(const std::string& text) {
    std::string inner;
    bool open = false;
    for (const char letter : Text::Replace(Text::Replace(text, "«", "„"), "»", "“"))
        if (letter != '"')
            inner += letter;
        else
            inner += (open = !open) ? "‘" : "’";
    return inner;
}

News YearAgoNews(const Newsroom& room) {
    const HeroPressState& state = room.data.world.heroPress;
    if (state.yearAgoWeek == 0 || state.yearAgoWeek != room.data.career.weeksLived)
        return std::nullopt;
    const HeroPost* post = FirstOf(room.data.player.social.posts, [&](const HeroPost& old) {
        return old.week == state.yearAgoPostWeek && static_cast<int>(old.kind) == state.yearAgoKind;
    });
    if (!post) return std::nullopt;
    NewsItem item =
        PastItem(room,
                 L::F(room.LineInTurn("past/YearAgo", state.yearAgoWeek),
                      Inner(HeroPostTexts::Text(*post, room)), room.data.player.lastName),
                 2, "Год назад");
    item.author = SocialAccounts::Hero;
    item.heroRef = *post;
    return item;
}

}  // namespace HeroPast
