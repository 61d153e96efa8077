#include "Life/LifeProjectService.h"

#include "Platform/Lists.h"

bool LifeProjectService::IndependentItem(std::string_view itemId) {
    static constexpr std::string_view kItems[] = {"life_parents_help",
                                                  "life_family_home",
                                                  "family_move",
                                                  "life_wedding",
                                                  "nanny",
                                                  "school_kids",
                                                  "family_seaside",
                                                  "family_estate",
                                                  "hometown_academy",
                                                  "life_home_pitch",
                                                  "life_charity",
                                                  "named_fund",
                                                  "legacy_club_share",
                                                  "legacy_home_stadium",
                                                  "legacy_fund_endowment",
                                                  "org_academy_grant",
                                                  "org_academy_group",
                                                  "org_top_gala",
                                                  "org_top_studio",
                                                  "org_street_court",
                                                  "org_street_league",
                                                  "org_home_kids_stand",
                                                  "org_home_museum",
                                                  "org_prodigy_account",
                                                  "org_prodigy_school",
                                                  "org_late_debts",
                                                  "org_late_trials",
                                                  "org_second_recovery",
                                                  "org_second_clinic"};
    return Contains(kItems, itemId);
}
