// Whether the hero belongs to the national team: its coach, the call-up, his place in it, the
// armband and the farewell.
#pragma once

#include <string>

class Random;
struct Career;
struct CountryDef;
struct MatchInPlay;
struct MatchResult;
struct MatchSetup;
struct MatchSummary;
struct NationalState;
struct ScorerState;

// The man whose place he wants, and what it takes.
struct NationalPlace {
    const ScorerState* rival = nullptr;  // none without players of his country
    std::string rivalClub;
    int heroOvr = 0, heroSeasonGoals = 0;
    int bar = 0;  // the trust that he needs to start
    bool startsNow = false;
};

namespace GameFlow {

float NationalStrength(const Career& career, const CountryDef* country);
float HomeNationalStrength(const Career& career);
int NationalTrustRequired(const Career& career);   // to be called up
int NationalTrustDropLevel(const Career& career);  // to stay
NationalPlace NationalPlaceNow(const Career& career);
bool MissesNextForCountry(const Career& career);  // hurt or banned; friendlies count no ban
bool IsAtFinals(const Career& career);            // hurt, he stays at home
// Who goes to a tournament is named before it: a call in those weeks would lead to no match.
bool AtFinalsWithoutHim(const Career& career);

// ---- Every week ----
std::string UpdateNationalCoach(Career& career);
void UpdateNationalCallUp(Career& career);

// ---- What he does in his club ----
void ImpressNationalCoach(Career& career, const MatchSummary& match);
void DisappointNationalCoach(Career& career);  // a week on the bench

// ---- A match for his country ----
void ChooseNationalRole(const Career& career, MatchInPlay& match, MatchSetup& setup, bool knockout,
                        Random& random);
void TellNationalTrust(Career& career, const MatchInPlay& match, const MatchResult& result);

// ---- His farewell, and what his country plays before it ----
enum class BeforeFarewell { Nothing, Playoff, Tournament };
BeforeFarewell WhatComesBeforeFarewell(const Career& career);
bool SaysFarewellNext(const Career& career);  // who has announced it
bool FarewellIsAhead(const Career& career);   // once it is announced
// What he is to his country: who has announced his farewell and has no match left for it is out.
NationalState NationalNow(const Career& career);
bool MayAnnounceFarewell(const Career& career);
void AnnounceNationalFarewell(Career& career);

}  // namespace GameFlow
