#include "World/WorldPlayerCard.h"

#include "Platform/Lists.h"
#include "Platform/Text.h"
#include "Records/Career.h"
#include "Records/World.h"
#include "World/NewPlayers.h"
#include "World/SquadLayout.h"

WorldPlayerCard WorldPlayerCard::Find(const WorldState& world, int playerId,
                                      const std::string& name, const std::string& clubId) {
    WorldPlayerCard card;
    card.name = name;
    card.clubId = clubId;
    const auto isHe = [&](const ScorerState& player) {
        return playerId > 0 ? player.id == playerId : player.name == name;
    };
    const ScorerState* living = FirstOf(world.scorers, [&](const ScorerState& player) {
        return player.clubId == clubId && isHe(player);
    });
    if (!living) living = FirstOf(world.scorers, isHe);  // he has moved since he was named
    if (living) {
        if (living->id != 0) card.Fill(*living, living->goals, living->assists);
        return card;
    }
    const RetiredStar* star =
        FirstOf(world.retiredStars, [&](const RetiredStar& one) { return isHe(one.player); });
    if (!star) return card;
    card.Fill(star->player, 0, 0);  // they are career goals already
    card.retired = true;
    card.retiredSeason = star->season;
    return card;
}

void WorldPlayerCard::Fill(const ScorerState& player, int seasonGoals, int seasonAssists) {
    hasData = true;
    id = player.id;
    name = player.name;
    clubId = player.clubId;
    nat = player.nat;
    age = player.age;
    ovr = player.ovr;
    careerGoals = seasonGoals + player.cGoals;
    careerAssists = seasonAssists + player.cAssists;
    boots = player.boots;
    pots = player.pots;
    balls = player.balls;
    top3 = player.top3;
    moves = player.moves;
    position = RoleOf(player.share);
    attacks = SquadLayout::IsAttackShare(player.share);
    if (!player.trail.empty()) clubs = Text::Split(player.trail, ';');
    bestFee = int64_t{player.bestFee} * 1000;
    bestFeeClub = player.BestFeeClub();
}

void WorldPlayerCard::ApplyRival(const CareerState& career, std::string_view heroPosition) {
    const RivalState& rival = career.rival;
    if (!hasData || retired || rival.playerId < 1 || rival.playerId != id) return;
    isRival = true;
    ovr = rival.ovr;
    if (!heroPosition.empty()) position = heroPosition;
}

bool WorldPlayerCard::HasUncountedPast(const CareerState& career) const {
    // Attackers come into the world grown. Who has retired stopped in the summer, a year older.
    return attacks ||
           WorldPlayersService::HasUncountedPast(age, retired ? retiredSeason + 1 : career.season);
}

std::string_view WorldPlayerCard::RoleOf(int share) {
    return SquadLayout::ShortOf(share);
}
