#include "UI/Screens/Hub/HubNotes.h"

#include <vector>

#include "Context/HisClub.h"
#include "Core/L.h"
#include "Core/Money.h"
#include "Deals/InterestService.h"
#include "Flow/Dates.h"
#include "Flow/Deals/Interest.h"
#include "Flow/Deals/Window.h"
#include "Flow/Hero.h"
#include "Flow/Money.h"
#include "Hero/InjuryService.h"
#include "Life/LifeDeedService.h"
#include "Match/MatchFormula.h"
#include "Platform/Lists.h"
#include "Platform/Text.h"
#include "UI/Art/ClubTheme.h"
#include "UI/Kit/ClubLook.h"
#include "UI/Kit/FirstTimeTips.h"
#include "UI/Kit/HelpSeen.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Confirmation.h"
#include "UI/Screens/Deals/Contracts.h"
#include "UI/Screens/Deals/Suitors.h"
#include "UI/Screens/Help.h"
#include "UI/Screens/Hub/WeekSummary.h"
#include "UI/Screens/Life/DeedTexts.h"
#include "UI/Screens/Life/LifeDesk.h"
#include "UI/Screens/Training/AttributesTab.h"
#include "UI/Screens/Training/Growth.h"
#include "UI/Screens/Ways.h"

using namespace Parts;

namespace {

struct Slip {
    std::string text, figure, hint;
    Tone tone = Tone::Plain;
    bool isNew = false;
    bool quiet = false;  // it is read, not called out
};

Element& Pin(Element& wall, std::string_view name, const Slip& slip, Tap tap) {
    Element& pinned = wall.NewButton("slip");
    pinned.name = name;
    const std::string on = slip.hint.empty() ? " ›" : "";  // behind what is said last
    const bool counts = !slip.figure.empty();
    pinned.NewLabel(slip.quiet ? "t-body slip__text" : "t-strong slip__text",
                    counts ? slip.text : slip.text + on);
    if (counts) Label(pinned, Type::Verb, slip.figure + on, slip.tone);
    if (!slip.hint.empty()) pinned.NewLabel("t-note slip__hint", slip.hint);
    if (slip.isNew) pinned.New("dot");
    pinned.OnClick(std::move(tap));
    return pinned;
}

void Explain(CareerScreen& screen, std::string_view title, std::string text) {
    screen.Open<Confirmation>(Confirmation::Question{
        .title = std::string(title), .text = std::move(text), .verb = L::T("Понятно")});
}

// What lowers his chances in the next match. On holiday, or hurt, he has none.
void PinCondition(Element& wall, CareerScreen& screen) {
    constexpr float kMuch = 0.1f;  // of his chances
    const Career& career = *screen.career;
    const BalanceConfig& config = screen.content.balance;
    const PlayerState& hero = career.hero;
    const bool rests = GameFlow::IsVacation(career) && !career.data.national.MatchPending();
    if (rests || InjuryService::IsInjured(hero)) return;
    const bool tired = MatchFormula::LowEnergy(hero.energy, config);
    const bool low = MatchFormula::LowMorale(hero.morale, config);
    const float lostToMorale = MatchFormula::MoralePenalty(hero.morale, config);
    std::vector<std::string> lines;
    if (tired)
        lines = {MatchFormula::EnergyNote(hero.energy, config),
                 L::T("Энергетик в «Жизни» или неделя отдыха вернут силы.")};
    if (low) lines.push_back(MatchFormula::MoraleNote(hero.morale, config));
    if (lostToMorale >= kMuch)
        lines.emplace_back(L::T("Свободный вечер в «Жизни» или хороший матч поднимут настрой."));
    const auto open = [&screen, text = Text::Join(lines, "\n")] {
        Explain(screen, L::T("Перед выходом на поле"), text);
    };
    const auto lost = [](std::string_view what, float share) {
        return Slip{.text = std::string(what), .figure = L::F("−{0:P0}", share), .tone = Tone::Bad};
    };
    if (tired)
        Pin(wall, "hub-tired",
            lost(L::T("Усталость: шансы"), MatchFormula::EnergyPenalty(hero.energy, config)), open);
    if (low) Pin(wall, "hub-low", lost(L::T("Настрой: шансы"), lostToMorale), open);
}

// The last match, or else what the week is told with first.
Slip SlipOfWeek(const Career& career) {
    const auto& report = career.state.lastReport;
    // A milestone has a scarf of its own above, and trust means little without its cause.
    const ReportLine* first = FirstOf(report, [](const auto& line) {
        return !line.ofInterest && !line.milestone && line.kind != LineKind::Trust;
    });
    if (!first) first = &report.front();
    Slip slip{.text = first->text,
              .hint = std::string(WasSeasonsLast(career) ? L::T("Последняя неделя сезона")
                                                         : L::T("Итоги и события · подробнее ›"))};
    if (slip.text.ends_with(':')) slip.text.pop_back();  // its list stands behind the slip
    for (const ReportLine& line : report)
        if (line.onSlip && &line != first) slip.text += " " + line.text;
    if (first->forcedSale) return slip;
    if (const auto score = WeekScoreOf(career)) {
        slip.text = score->outcome;
        slip.figure = score->goals;
    }
    return slip;
}

// Who has begun to follow him, answered or left.
std::string NewsOfClubs(const std::vector<ReportLine>& report) {
    std::vector<std::string> news;
    for (const ReportLine& line : report)
        if (line.ofInterest) news.push_back(line.text);
    return Text::Join(news, "\n");
}

// Whom he has had a look at since he opened the career.
struct KnownSuitor {
    std::string clubId;
};

// A club that would take him waits for his answer, and not for long.
void PinSuitor(Element& wall, CareerScreen& screen) {
    Career& career = *screen.career;
    const BalanceConfig& config = career.content.balance;
    const std::vector<ClubInterest> clubs = GameFlow::InterestList(career);
    const ClubInterest* suitor = FirstOf(clubs, [&](const ClubInterest& club) {
        return InterestService::Serious(club, config) &&
               GameFlow::InterestRespondBlocker(career, club.clubId).empty();
    });
    if (!suitor) return;
    auto& known = career.Kept<KnownSuitor>();
    Pin(wall, "hub-suitor",
        {.text = career.World().ClubName(suitor->clubId),
         .hint = WordsOf(career, *suitor).line + " ›",
         .isNew = known.clubId != suitor->clubId},
        [&screen, &known, id = suitor->clubId] {
            known.clubId = id;
            screen.Open<ContractPage>(Contracts::Transfers);
        })
        .AddClass("slip--across");
}

void PinWeek(Element& wall, CareerScreen& screen) {
    const Career& career = *screen.career;
    const auto& report = career.state.lastReport;
    if (report.empty()) return;
    const bool lost = report.front().forcedSale;
    const auto pin = [&](std::string_view name, const Slip& slip, Tap tap) -> Element& {
        Element& pinned = Pin(wall, name, slip, std::move(tap));
        pinned.ToggleClass("slip--club", !lost);
        if (!lost)
            ClubTheme::Apply(pinned,
                             ClubLook::ResolveClubIdentity(career.World(), career.state.clubId));
        return pinned;
    };
    const Slip slip = SlipOfWeek(career);
    Element& week = pin("hub-week", slip, [&screen] { screen.Open<WeekSummary>(); });
    if (lost) Dress(*week.FindClass("slip__text"), Tone::Bad);
    const std::string clubs = NewsOfClubs(report);
    const bool sentence = !lost && slip.figure.empty();
    week.ToggleClass("slip--across", sentence || !clubs.empty());
    if (clubs.empty()) return;
    pin("hub-interest", {.text = clubs, .hint = L::T("Трансферы") + " ›", .quiet = true},
        [&screen] { screen.Open<ContractPage>(Contracts::Transfers); })
        .AddClass("slip--across slip--below");  // one more line of the same slip
}

void PinGrowth(Element& wall, CareerScreen& screen) {
    const std::vector<std::string> news = Growth::News(*screen.career);
    if (news.empty()) return;
    const std::string head =
        CallsToTrain(*screen.career)  // nobody spends it for him
            ? L::F("Можно потратить {0} XP", L::Num(screen.career->hero.xp, "N0"))
            : std::string(L::T("Прогресс за неделю"));
    Pin(wall, "hub-growth", {.text = head, .hint = Text::Join(news, ", ") + " ›", .isNew = true},
        [&screen] {
            Growth::Remember(*screen.career);
            OpenTraining(screen);
        });
}

// What has come into his life for the first time is explained once. Whoever never asks has learnt
// it by himself some day.
void PinTip(Element& wall, CareerScreen& screen) {
    constexpr int kLearntByCaps = 10, kFirstContract = 1;
    constexpr size_t kLearntBySeasons = 3;
    Career& career = *screen.career;
    const NationalState& national = career.data.national;
    const size_t seasons = career.state.history.size();
    const std::string_view tip = FirstTimeTips::Pick(
        {.calledUp = national.calledUp && national.caps < kLearntByCaps,
         .hasOffers =
             !career.state.offers.pending.empty() && career.state.contractsSigned <= kFirstContract,
         .windowOpen = GameFlow::TransferWindowOpen(career) && seasons > 0 &&
                       seasons <= kLearntBySeasons && !LoanContractService::OnLoan(career.state),
         .contractsSigned = career.state.contractsSigned},
        HelpSeen::IsSeen);
    if (tip.empty()) return;
    Pin(wall, "hub-tip", {.text = FirstTimeTips::Line(tip), .isNew = true},
        [&screen, tip] { HelpSheet::OpenTip(screen, tip); });
}

// The weightiest matter of his life away from football.
void PinLife(Element& wall, CareerScreen& screen) {
    Career& career = *screen.career;
    const LifeDeedState* deed = LifeDeedService::Top(GameFlow::LifeOf(career));
    if (!deed) return;
    Pin(wall, "hub-life",
        {.text = L::F("Жизнь: {0}", DeedTitle(career, *deed)),
         .isNew = deed->status == LifeDeedStatus::New},
        [&screen, key = deed->key] { OpenDeed(screen, key); })
        .AddClass("slip--across");
}

// He is warned before a week that he can't pay.
void PinMoney(Element& wall, CareerScreen& screen) {
    const Career& career = *screen.career;
    if (!GameFlow::CantPayNextWeek(career)) return;
    Pin(wall, "hub-money",
        {.text = L::T("На следующую неделю не хватит"),
         .figure = Money::Format(GameFlow::WeeklySurplus(career)),
         .tone = Tone::Bad},
        [&screen] { OpenLife(screen, {LifeTab::Money}); });
}

// Three stand in a row, and a sentence has one to itself; what is left alone lies across, too.
void FillRows(Element& wall) {
    constexpr size_t kInARow = 3;
    std::vector<Element*> row;
    const auto end = [&row] {
        if (row.size() == 1) row.front()->AddClass("slip--across");
        row.clear();
    };
    for (const Ref<>& slip : wall.Children()) {
        const bool sentence = slip->HasClass("slip--across");
        if (sentence || row.size() == kInARow) end();
        if (!sentence) row.push_back(slip.get());
    }
    end();
}

}  // namespace

void AddHubNotes(Element& body, CareerScreen& screen) {
    Element& wall = body.New("slips");
    // Somebody waits for his answer.
    PinSuitor(wall, screen);
    PinLife(wall, screen);
    PinMoney(wall, screen);
    PinCondition(wall, screen);
    PinWeek(wall, screen);
    PinGrowth(wall, screen);
    PinTip(wall, screen);
    if (wall.Children().empty()) return wall.Remove();
    FillRows(wall);
}
