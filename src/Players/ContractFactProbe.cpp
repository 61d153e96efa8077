#include "Players/ContractFactProbe.h"

#include <algorithm>
#include <utility>

#include "Flow/Career.h"
#include "Flow/CareerFact.h"
#include "Flow/Deals/Market.h"
#include "Flow/Hero.h"
#include "Match/MatchResult.h"

float ContractFactProbe::Record::Seasons() const {
    return seasonRounds > 0 ? static_cast<float>(rounds) / seasonRounds : 0;
}

void ContractFactProbe::Hear(const Career& career, const CareerFact& fact) {
    using enum CareerFact::Kind;
    if (fact.kind == Signed) return Open(career, *fact.offer);
    if (!running) return;
    switch (fact.kind) {
        case Week:
            return this->Week(career);
        case Match:
            return this->Match(*fact.result, fact.league);
        case Round:
            running->segments.back().avail += fact.available;
            running->segments.back().starts += fact.available && fact.started;
            return;
        case Cap:
            ++running->caps;
            return;
        case Awards:
            running->awardUnits += std::max(0, fact.units);
            return;
        case Trophies:
            ++running->trophySeasons;
            return;
        case Signed:
        case Bench:
        case Tasks:
            return;
    }
}

void ContractFactProbe::Open(const Career& career, const ContractOffer& offer) {
    Close();
    running = std::make_unique<Record>();
    Record& record = *running;
    record.clubId = offer.clubId;
    record.loan = offer.isLoan;
    record.ovrAtSigning = GameFlow::HeroOvr(career);
    record.ageAtSigning = career.hero.ageYears;
    record.seasonsSigned = offer.seasons;
    record.clubStrength = career.World().Strength(offer.clubId);
    record.scoreAtSigning = GameFlow::HeroMarketScore(career);
    record.expShare = offer.expPlayShare;
    record.expMatches = offer.expMatches;
    record.expGoals = offer.expGoals;
    record.expAssists = offer.expAssists;
    record.expCaps = offer.expCaps;
    record.expAwards = offer.expAwardUnits;
    record.expTrophies = offer.expTrophies;
    const float share = offer.expMatchShare > 0 ? offer.expMatchShare : offer.expPlayShare;
    record.seasonRounds = share > 0 ? offer.expMatches / share : 0;
    record.segments.push_back({.score = record.scoreAtSigning});
    seenPlayed = GameFlow::ClubLeagueMatchesPlayed(career);
}

void ContractFactProbe::Week(const Career& career) {
    const int now = GameFlow::ClubLeagueMatchesPlayed(career);
    const bool newSeason = now < seenPlayed;
    const int played = newSeason ? now : now - seenPlayed;
    seenPlayed = now;
    running->rounds += played;
    if (newSeason) running->segments.push_back({.score = GameFlow::HeroMarketScore(career)});
    running->segments.back().rounds += played;
}

void ContractFactProbe::Match(const MatchResult& result, bool league) {
    Played& played = league ? running->league : running->other;
    ++played.apps;
    played.goals += result.playerGoals;
    played.assists += result.playerAssists;
    if (league) ++running->segments.back().apps;
}

void ContractFactProbe::Close() {
    if (running) closed.push_back(std::move(*std::exchange(running, nullptr)));
}
