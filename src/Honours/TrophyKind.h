// What a season's honours look like.
#pragma once

enum class TrophyKind {
    Cup,
    GoldenBall,
    GoldenBoot,
    Player,
    Playmaker,
    Defender,
    YoungPlayer,
    SeasonTeam,
};
