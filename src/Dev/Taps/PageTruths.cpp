// Its texts are those of pages, to be found there: not shown from here.
#include "Dev/Taps/PageTruths.h"

#include "Flow/Career.h"
#include "Flow/Deals/Talks.h"
#include "Flow/Hero.h"
#include "Hero/InjuryService.h"
#include "Life/LifeContext.h"
#include "Life/LifeDeedService.h"
#include "Life/LifeMomentService.h"
#include "Life/LifeProjectService.h"
#include "Life/LifeStoryService.h"
#include "Life/LifeSupportService.h"
#include "Life/SavingsGoalService.h"
#include "Platform/Lists.h"
#include "Platform/Text.h"
#include "Platform/Toolkit/Element.h"
#include "UI/Screens/Life/DeedTexts.h"

namespace {

// ---- Any page ----

// A placeholder that was never filled, or a sentence that has lost a part.
std::string HasABrokenText(const Sight& sight) {
    for (const std::string& line : Text::Split(sight.text, '\n'))
        for (const std::string_view broken :
             {"{0", "{1", "{2", "nan%", " ,", " .", "..", "«»", "()", "−−", ": .", "· ·", "$−"})
            if (Says(line, broken)) return line;
    return {};
}

// ---- The hub ----

// He has seen to it, or can't any more.
bool IsSettled(Career& career, const LifeDeedState& deed) {
    const LifeContext life = GameFlow::LifeOf(career);
    const LifeTales& tales = career.content.tales;
    switch (deed.source) {
        case LifeDeedSource::Story: {
            const LifeStoryDef* story = tales.FindStory(deed.refId);
            return !story ||
                   !LifeStoryService::BlockReason(career.hero, career.state, *story).empty();
        }
        case LifeDeedSource::Project: {
            const LifeProjectDef* project = tales.FindProject(deed.refId);
            return !project || !LifeProjectService::IsReady(life, *project);
        }
        case LifeDeedSource::Moment:
            return career.state.lifeMomentActiveId != deed.refId;
        case LifeDeedSource::Support: {
            const auto* help =
                LifeSupportService::State(career.hero, static_cast<LifeSupport>(deed.refId));
            return help && help->weeksLeft > 0;
        }
        case LifeDeedSource::Plan:
            return career.state.lifePlanActive;
        case LifeDeedSource::Goal:
            return deed.refText != career.state.lifeGoalRef ||
                   career.hero.money < career.state.lifeGoalAmount;
        case LifeDeedSource::Deposit:
        case LifeDeedSource::Memento:
            break;
    }
    return false;
}
std::string CallsHimToWhatIsSettled(const Sight& sight) {
    Element* call = sight.page.Find("hub-life");
    if (!call) return {};
    const std::string words = call->WholeText();
    std::string settled;
    for (const LifeDeedState& deed : sight.career.state.lifeDeeds) {
        const std::string title = DeedTitle(sight.career, deed);
        if (!LifeDeedService::IsOpen(deed) || !Says(words, title)) continue;
        if (!IsSettled(sight.career, deed)) return {};
        settled = title;
    }
    return settled;
}

std::string TrainsAnInjuredMan(const Sight& sight) {
    Element* ticket = sight.page.Find("play");
    const bool trains = ticket && Says(ticket->WholeText(), "Тренировки и отдых");
    return trains && InjuryService::IsInjured(sight.career.hero) ? "beside his injury" : "";
}

std::string SaysThatAClubPlaysInItsHolidays(const Sight& sight) {
    return Says(sight.text, "Межсезонье — клубного футбола нет") &&
                   Says(sight.text, "Клуб играет без тебя.")
               ? "beside an injury"
               : "";
}

// ---- Other clubs ----

// Its offer lies on the table.
std::string WaitsForAClubThatHasDecided(const Sight& sight) {
    for (const ContractOffer& offer : sight.career.state.offers.pending) {
        const std::string club = sight.career.World().ClubName(offer.clubId);
        for (const Element* panel : sight.page.FindAllClass("slab--panel")) {
            const std::string text = panel->WholeText();
            if (Says(text, club) && (Says(text, "Ожидаем решения клуба.") ||
                                     Says(text, "Агент работает с этим клубом")))
                return club;
        }
    }
    return {};
}

constexpr PageTruth kTruths[] = {
    {"a text is broken", HasABrokenText},
    {"the hub calls him to what is settled", CallsHimToWhatIsSettled},
    {"the hub lets an injured man train", TrainsAnInjuredMan},
    {"the hub says that a club plays in its holidays", SaysThatAClubPlaysInItsHolidays},
    {"a page waits for a club that has made its offer", WaitsForAClubThatHasDecided},
};

}  // namespace

std::span<const PageTruth> PageTruths() {
    return kTruths;
}
