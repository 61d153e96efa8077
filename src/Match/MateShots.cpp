#include "Match/MateShots.h"

#include <vector>

#include "Platform/Lists.h"

namespace MatchPlay {

// As often as they stand here.
static constexpr MateShot kShots[] = {
    {ChanceEnd::Save, "Партнёр бьёт в угол, вратарь достаёт пальцами."},
    {ChanceEnd::Save, "Вратарь отбивает удар партнёра коленом."},
    {ChanceEnd::Save, "Партнёр бьёт сильно и точно во вратаря."},
    {ChanceEnd::Save, "Вратарь отбивает удар партнёра и ругает защитников."},
    {ChanceEnd::Block, "Защитник бросается под удар партнёра."},
    {ChanceEnd::Block, "Удар партнёра попадает защитнику в спину."},
    {ChanceEnd::Block, "Партнёр бьёт, защитник успевает подставить бедро."},
    {ChanceEnd::Miss, "Партнёр бьёт, мяч летит рядом со штангой."},
    {ChanceEnd::Miss, "Партнёр спешит и бьёт мимо."},
    {ChanceEnd::Miss, "Партнёр бьёт мимо и долго смотрит на газон."},
    {ChanceEnd::Post, "Удар партнёра приходится в штангу."},
    {ChanceEnd::Bar, "Партнёр бьёт в перекладину, и она ещё дрожит."},
};

// Whoever is played free from far away rarely gets to shoot. That share is also the share of goals,
// so the shot itself gives nothing away.
std::optional<MateShot> MissedMateShot(MatchEngine& match, const MomentTypeDef& action) {
    if (match.silent || !match.flavorRng.Happens(action.assistReach)) return std::nullopt;
    std::vector<MateShot> shots;
    for (const MateShot& shot : kShots)
        if (!Contains(match.told, shot.line)) shots.push_back(shot);
    if (shots.empty()) shots.assign(std::begin(kShots), std::end(kShots));
    const MateShot shot = match.flavorRng.OneOf(shots);
    match.told.push_back(shot.line);
    return shot;
}

}  // namespace MatchPlay
