// Keepsakes of the great days of a career.
#pragma once

enum class Memento {
    NationalDebut = 1,
    HatTrick,
    FirstTitle,
    FirstNationalCup,
    FirstContinental,
    NinePlusMatch,
    MonthAward,
    TeamOfSeason,
    DefenderAward,
    Captaincy,
    HundredTackles,
    HundredMatches,
    BallonDor,
    NationalCaptaincy,
    NationalFarewell,
};
