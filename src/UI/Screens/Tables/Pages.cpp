#include "UI/Screens/Pages.h"
#include "Flow/National/Matches.h"
#include "Honours/NationalAwardService.h"
#include "Season/NationsService.h"
#include "UI/Screens/Tables/CalendarPage.h"
#include "UI/Screens/Tables/TablePage.h"

// Called up, with a world championship in its groups or in its knockout.
static PageEntry Nation(std::string name, NationalView::Side side, int days = 0) {
    return {std::move(name), [side, days](CareerScreen& screen) {
                Career& career = *screen.career;
                NationalState& national = career.data.national;
                const int season = career.state.season;
                national.calledUp = national.everCalledUp = national.captain = true;
                national.caps = 46;
                national.goals = 19;
                national.trust = 61;
                national.captainSince = std::max(1, season - 2);
                national.tournamentsPlayed = 3;
                GameFlow::EnsureNationalPlan(career);
                const WorldContext world = career.World();
                const NationsService::TournamentDef& def = NationsService::All().front();
                NationsService::Ids countries{career.state.countryId};
                for (const CountryDef& country : world.def->countries)
                    if (country.id != countries.front() &&
                        static_cast<int>(countries.size()) < def.teams)
                        countries.push_back(country.id);
                if (auto finals =
                        NationsService::CreateFinals(def, countries, world, season, career.random))
                    career.data.world.nationCups.push_back(*std::move(finals));
                for (CupState& cup : career.data.world.nationCups)
                    for (int day = 0; day < days; ++day)
                        NationalAwardService::PlayDay(cup, world, career.content.balance,
                                                      career.random);
                screen.Open<TablePage>(side);
            }};
}

PageList TablesPages() {
    using enum NationalView::Side;
    return {
        Plain<TablePage>("nation?never", Matches),
        Nation("nation", Matches),
        Nation("nation?qualifying", Qualifying),
        Nation("nation?groups", Tournaments, 2),
        Nation("nation?knockout", Tournaments, 5),
        Nation("nation?champion", Tournaments, 9),
        Nation("nation?players", Players),
        Plain<TablePage>("table"),
        Plain<TablePage>("table?scorers", TablePage::View::Scorers),
        Plain<TablePage>("table?cups", TablePage::View::Cups),
        Plain<CalendarPage>("calendar"),
    };
}
