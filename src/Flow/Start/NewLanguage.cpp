#include "Flow/Start/NewLanguage.h"

#include <algorithm>
#include <utility>

#include "Core/L.h"
#include "Core/Retelling.h"
#include "Data/NamePackService.h"
#include "Flow/Career.h"
#include "Flow/SeasonEnd/Report.h"
#include "Platform/Lists.h"

namespace {

// What can't be told anew stays as it is: a name, or a text of an older career.
void Tell(std::string& text, Retelling& retelling) {
    if (auto told = retelling.Tell(text)) text = std::move(*told);
}

void Tell(std::vector<ReportLine>& lines, Retelling& retelling) {
    std::erase_if(lines, [&](ReportLine& line) {
        auto told = retelling.Tell(line.text);
        if (told) line.text = std::move(*told);
        return !told;
    });
}

}  // namespace

void GameFlow::TellInNewLanguage(Career& career) {
    CareerState& state = career.state;
    const std::string now(Localization::Code(Localization::Current()));
    const auto languages = Localization::Languages();
    const LanguageInfo* before = FirstOf(
        languages, [&](const LanguageInfo& one) { return one.Code == state.reportLanguage; });
    if (state.reportLanguage == now) return;
    state.reportLanguage = now;
    if (!before) return;
    Retelling retelling(before->Id, NamePackService::NamesInUse());
    const bool hadReport = !state.lastReport.empty();
    Tell(state.lastReport, retelling);
    Tell(state.thisWeek.lines, retelling);
    if (hadReport && state.lastReport.empty())
        career.AddToReport(LineKind::Event, L::T("Итоги недели появятся после следующей недели."));
    for (SeasonRecord& season : state.history)
        for (WorldTitle& title : season.worldTitles) {
            Tell(title.label, retelling);
            Tell(title.winner, retelling);
        }
    for (std::string& headline : career.data.world.heroPress.headlines)
        Tell(headline, retelling);
    for (ContractOffer& offer : state.offers.pending)
        Tell(offer.note, retelling);
    Tell(state.lifeActivityResult, retelling);
    Tell(state.lifePlanSkipReason, retelling);
    for (LifeSupportState& help : career.hero.lifeSupport)
        Tell(help.lastResult, retelling);
    RetellSeasonReport(career, retelling);
}
