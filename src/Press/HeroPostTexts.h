// What the hero writes. The words follow from the post alone, so that a post keeps them for ever.
#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

struct HeroPost;
struct Newsroom;
enum class HeroPostKind;
enum class HeroPostTone;

namespace HeroPostTexts {

// The names of awards, as posts carry them.
constexpr std::string_view BallonDor = "Золотой мяч", PlayerOfSeason = "Игрок сезона",
                           YoungPlayer = "Лучший молодой игрок", GoldenBoot = "Золотая бутса",
                           PlayerOfMonth = "Игрок месяца", DefenderOfSeason = "Защитник сезона",
                           AssistCrown = "Лучший ассистент";
// Those of the fans: of a match, a month and a season.
constexpr std::string_view FansAwards[] = {"Игрок матча по версии болельщиков",
                                           "Игрок месяца по версии болельщиков",
                                           "Игрок сезона по версии болельщиков"};
bool IsFansVote(const HeroPost& post);

std::span<const HeroPostTone> Tones(HeroPostKind kind);  // none: it is published as it is

// Else its `b` tells which of its lines he has come to.
bool ShowsTwoNumbers(HeroPostKind kind);
std::string Text(const HeroPost& post, const Newsroom& room);
const std::vector<std::string>& Variants(HeroPostKind kind, HeroPostTone tone,
                                         const Newsroom& room);
std::string Subject(const HeroPost& post, const Newsroom& room);  // whom or what it is about

}  // namespace HeroPostTexts
