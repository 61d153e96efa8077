// The long projects of the hero's life: what each is about, what pays for it, and what is told of
// it.
#pragma once

#include <span>

// Saves keep its number.
enum class LifeProject {
    Parents = 1,
    Hometown,
    FamilyHome,
    FamilyMove,
    Wedding,
    Childcare,
    School,
    Seaside,
    Estate,
    Academy,
    Pitch,
    Charity,
    Foundation,
    AcademyGrant,
    AcademyGroup,
    TopGala,
    TopStudio,
    StreetCourt,
    StreetLeague,
    HomeKidsStand,
    HomeMuseum,
    ProdigyAccount,
    ProdigySchool,
    LateDebts,
    LateTrials,
    SecondRecovery,
    SecondClinic,
    ClubShare,
    HomeStadium,
    FundEndowment,
};

enum class ProjectGroup { Parents, Family, Hometown, Origin };

struct LifeProjectDefinition {
    LifeProject id;
    ProjectGroup group;
    const char* itemId;        // that pays for it; empty for none
    LifeProject prerequisite;  // {} for none
    const char *title, *description, *preparation, *result;
    const char* originId = "";  // whose it is; empty for everybody
    bool needsParents = false;  // beside those of their own group
};

namespace LifeProjectCatalog {

std::span<const LifeProjectDefinition> All();  // as they are listed
const LifeProjectDefinition* Find(LifeProject id);

}  // namespace LifeProjectCatalog
