// The football world as rules and screens see it: the definition that designers wrote, together
// with the running world of a career. Made anew wherever it is needed.
#pragma once

#include <string>
#include <vector>

struct ClubForm;
struct ClubIdentity;
struct CountryDef;
struct CrestFigureLibrary;
struct CupState;
struct LeagueState;
struct WorldDef;
struct WorldState;

struct WorldContext {
    const WorldDef* def;
    WorldState* world;

    // A country id stands for its national team in all of these.
    std::string ClubName(const std::string& clubId) const;
    std::string ClubShortName(const std::string& clubId) const;
    ClubIdentity ClubCrest(const std::string& clubId) const;
    const CrestFigureLibrary& CrestFigures() const;
    float Strength(const std::string& clubId) const;
    std::vector<std::string> StrongestFirst(std::vector<std::string> clubIds) const;

    const CountryDef* CountryOfClub(const std::string& clubId) const;
    bool InEurope(const std::string& clubId) const;  // elsewhere a continent's cup isn't Europe's
    std::string CountryName(const std::string& clubId) const;
    std::string DivisionName(const std::string& leagueId) const;
    LeagueState* DivisionOfClub(const std::string& clubId) const;
    bool IsDerby(const std::string& clubId, const std::string& opponentId) const;

    // How a club's strength has drifted from the one that its designer gave it.
    float FormDelta(const std::string& clubId) const;
    ClubForm* FindForm(const std::string& clubId) const;
    void SetFormDelta(const std::string& clubId, float value) const;
    void AddFormDelta(const std::string& clubId, float delta, float limit) const;

    static std::string NationalTeamName(const CountryDef* country);
    static float NationalStrength(const CountryDef* country);
    static std::string NationCupTitle(const CupState* cup);
    static std::string CountryName(const CountryDef* country);
    static std::string CupName(const CupState* cup);
};
