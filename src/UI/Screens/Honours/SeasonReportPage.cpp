#include "UI/Screens/Honours/SeasonReportPage.h"

#include <utility>

#include "Core/L.h"
#include "Flow/Due.h"
#include "Flow/LastSeason.h"
#include "Flow/RateHints.h"
#include "Flow/SeasonEnd/Report.h"
#include "Platform/Lists.h"
#include "UI/Art/SeasonTrophyArt.h"
#include "UI/Kit/BackKey.h"
#include "UI/Kit/ClubLook.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Honours/AwardRace.h"
#include "UI/Screens/Honours/CeremonyStage.h"
#include "UI/Screens/Honours/SeasonStory.h"
#include "UI/Screens/World/Deeds.h"

using namespace Parts;

const SeasonRecord* SeasonReportPage::Record() const {
    const auto& history = OpenCareer().state.history;
    if (pastSeason == 0) return history.empty() ? nullptr : &history.back();
    return FirstOf(history, [this](const auto& one) { return one.season == pastSeason; });
}

void SeasonReportPage::Fill(Element& page) {
    Career& career = OpenCareer();
    const SeasonRecord* record = Record();
    if (pastSeason > 0 && record)
        return FillReport(page, GameFlow::ReportOfSeason(career, *record));
    const SeasonReport* report = GameFlow::PendingSeasonReport(career);
    if (!report) {
        PageHead(page, L::T("Итоги сезона"), {.back = [this] { Close(); }});
        Empty(Body(page), L::T("Сезон ещё идёт"), L::T("Итоги подведут после последнего матча."));
        return;
    }
    if (!std::exchange(opened, true)) {
        RateHints::NotifyPositiveMoment(RateHintReason::SeasonDone);
        if (report->HasHonours() && !report->awardsSeen) award = 0;
    }
    award&&* award < report->awards.size() ? FillCeremony(page, *report)
                                           : FillReport(page, *report);
}

bool SeasonReportPage::StepBack() {
    return pastSeason == 0 && GameFlow::PendingSeasonReport(OpenCareer()) && BackKey::Refuse();
}

// ---- The ceremony ----

// The pitch needs the room that others have for their trophy.
static void AddTeamHead(Element& page, const SeasonReport::Award& award, bool is433) {
    Element& head = page.New("lineup-head");
    Label(head, Type::Label, L::T("ПОЛЕВЫЕ ИГРОКИ") + (is433 ? " · 4–3–3" : ""), Tone::Quiet);
    Label(head, Type::Title, award.title).SetRole("heading");
    Element& told = Line(head);
    Label(told, Type::Note, award.subtitle);
    if (award.xp > 0) Label(told, Type::Head, L::Format("+{0} XP", {L::Num(award.xp, "N0")}));
    head.New<SeasonTrophyArt>("season-trophy lineup-head__trophy").SetKind(award.trophy);
}

void SeasonReportPage::ShowAward(std::optional<size_t> next) {
    award = next;
    if (!award) GameFlow::LeaveCeremony(OpenCareer());
    Refill();
}

void SeasonReportPage::FillCeremony(Element& page, const SeasonReport& report) {
    const WorldContext world = OpenCareer().World();
    const SeasonReport::Award& shown = report.awards[*award];
    const size_t count = report.awards.size();
    const bool last = *award + 1 == count;
    if (shown.trophy == TrophyKind::SeasonTeam) {
        AddTeamHead(page, shown, TeamOfSeason::Stands433(report.seasonTeam));
        ScrollView& body = Body(page, "award-team");
        body.AddClass("lineup");
        team.Fill(body, body, world, report.seasonTeam, [this] { Refill(); });
    } else {
        const SeasonRecord* record = Record();
        const std::string& club = !shown.won.clubId.empty() ? shown.won.clubId
                                  : record                  ? record->clubId
                                                            : OpenCareer().state.clubId;
        Element& body =
            CeremonyStage(page, shown,
                          {.count = L::F("НАГРАДЫ СЕЗОНА · {0} ИЗ {1}", *award + 1, count),
                           .winner = ClubLook::ResolveClubIdentity(world, club)});
        AddPodium(body, Screen(), shown);
    }
    Element& ticket = Ticket(page);
    // The same place, but another page: a quick thumb must not skip it.
    ticket.name = "award-" + std::to_string(*award);
    if (!last) CardAside(ticket, L::T("Сразу к итогам") + " ›", [this] { ShowAward({}); });
    Move(ticket, L::T(last ? "К итогам сезона" : "Следующая награда"), [this, last] {
        ShowAward(last ? std::nullopt : std::optional(*award + 1));
    }).name = "season-continue";
}

// ---- The report ----

void SeasonReportPage::FillReport(Element& page, const SeasonReport& report) {
    const bool past = pastSeason > 0;
    PageHead(page, report.title,
             {.back = past ? Tap([this] { Close(); }) : Tap(), .note = report.subtitle});
    ScrollView& body = Body(page, "season-list");
    const Career& career = OpenCareer();
    const SeasonRecord* record = Record();
    AddSeasonStory(body, Screen(), report, record);
    if (!report.seasonTeam.empty()) {
        Foldout& best = Fold(body, L::T("Сборная сезона"));
        best.KeepIn(teamOpen);
        Element& who = Inset(best.Content());
        for (const char* line :
             {"Лучшие игроки сильнейших лиг мира", "Полевые игроки · защита, полузащита и атака"})
            Label(who, Type::Note, L::T(line));
        team.Fill(best.Content(), body, career.World(), report.seasonTeam, [this] { Refill(); });
    }
    if (past && record) AddPastDeeds(body, career, *record);
    if (!past && RateHints::CanShowQuietLink())
        TextRow(body, L::T("Нравится игра? Оценка очень помогает."), L::T("Оценить"), [this] {
            RateHints::Rate();
            Refill();
        }).name = "season-rate";
    AddWayOn(page, report);
}

void SeasonReportPage::AddWayOn(Element& page, const SeasonReport& report) {
    Element& ticket = Ticket(page);
    if (pastSeason > 0) {
        Move(ticket, L::T("Назад"), [this] { Close(); }).name = "season-continue";
        return;
    }
    if (!report.awards.empty())
        CardAside(ticket,
                  L::T(report.HasHonours() ? "Посмотреть награды" : "Сборная сезона") + " ›",
                  [this] { ShowAward(0); });
    if (OpenCareer().hero.retired)
        Label(CardFacts(ticket), Type::Body,
              L::T("Карьера окончена: дальше её последние страницы."));
    Move(ticket, L::T(GameFlow::CareerEnds(OpenCareer()) ? "Дальше" : "В межсезонье"), [this] {
        Career& career = OpenCareer();
        Close();
        GameFlow::CloseSeasonReport(career);
    }).name = "season-continue";
}
