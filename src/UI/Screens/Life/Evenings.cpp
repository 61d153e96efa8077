#include "UI/Screens/Life/Evenings.h"

#include <utility>

#include "Core/L.h"
#include "Core/Plural.h"
#include "Flow/Career.h"
#include "Life/FreeEvening.h"
#include "Life/LifePlanService.h"
#include "Platform/Lists.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/Life/LifeDesk.h"

using namespace Parts;

// Done, not to be done: it may be told as the choice was: "Call home".
static std::string Done(const Career& career) {
    return "✓ " + career.state.lifeActivityResult;
}

bool SpendEvening(const LifeDesk& desk, FreeTimeActivity activity) {
    Career& career = desk.career;
    const bool taken =
        FreeTimeService::Take(activity, career.hero, career.state, career.content.balance);
    if (taken) career.AddToReport(LineKind::Event, Done(career));
    return taken;
}

void Evenings::Fill(Element& body, const LifeDesk& desk) {
    const int now = desk.career.state.weeksLived;
    if (std::exchange(week, now) != now) weekly.reset();
    AddFreeTime(body, desk);
    AddPlan(body, desk);
}

// ---- This week's ----

void Evenings::AddFreeTime(Element& body, const LifeDesk& desk) {
    const Career& career = desk.career;
    const BalanceConfig& config = career.content.balance;
    Element& card = Card(body);
    card.name = "free-time";
    Element& facts = CardFacts(card);
    Label(facts, Type::Head, L::T("Свободное время"));
    if (FreeTimeService::Used(career.state)) {
        evening.reset();
        Label(facts, Type::Body, Done(career), Tone::Good);
        Label(facts, Type::Note, L::T("Следующее занятие — на новой неделе."));
        return;
    }
    bool possible = false;
    const std::vector<FreeTimeActivity> offer =
        FreeTimeService::OfferAtHome(career.hero, career.state, config);
    if (!evening || !Contains(offer, *evening)) evening = offer.front();  // rest
    for (const FreeTimeActivity activity : offer) {
        const std::string blocked =
            FreeTimeService::BlockReason(activity, career.hero, career.state, config);
        const bool chosen = evening == activity;
        possible |= chosen && blocked.empty();
        Pick(facts, FreeTimeService::Title(activity),
             [this, desk, activity] {
                 evening = activity;
                 desk.Refill();
             },
             {.note = blocked.empty()
                          ? FreeTimeService::Effects(activity, career.hero, career.state, config)
                          : blocked,
              .on = chosen});
    }
    Move(card, L::T("Провести время"),
         [this, desk] {
             if (SpendEvening(desk, *evening)) evening.reset();
             desk.Done();
         },
         {.enabled = possible});
}

// ---- What repeats every week ----

void Evenings::AddPlan(Element& body, const LifeDesk& desk) {
    Career& career = desk.career;
    const CareerState& state = career.state;
    if (!state.lifePlanActive) {
        Foldout& plan = Fold(body, L::T("Поставить на план"));
        plan.name = "life-plan";
        plan.KeepIn(planOpen);
        AddPlanChoice(plan.Content(), desk);
        return;
    }
    const std::string title =
        FreeTimeService::Title(static_cast<FreeTimeActivity>(state.lifePlanKind));
    Element& band = Band(body);
    band.name = "life-plan";
    Label(band, Type::Body,
          LifePlanService::IsEndless(state)
              ? L::F("По плану: {0} · пока не отменишь", title)
              : L::F("По плану: {0} · ещё {1}", title, Plural::Weeks(state.lifePlanWeeksLeft)));
    if (!state.lifePlanSkipReason.empty())
        Label(band, Type::Note, L::F("Последний пропуск: {0}", state.lifePlanSkipReason));
    Button(band, L::T("Отменить план"), [desk] {
        LifePlanService::Cancel(desk.career.state);
        desk.Done();
    });
}

// A plan may wait for weeks in which it brings something.
static std::string WhatItBrings(const Career& career, FreeTimeActivity kind) {
    const BalanceConfig& config = career.content.balance;
    const std::string nothing = FreeTimeService::Obstacle(kind, career.hero, career.state, config);
    return nothing.empty() ? FreeTimeService::Effects(kind, career.hero, career.state, config)
                           : nothing;
}

void Evenings::AddPlanChoice(Element& body, const LifeDesk& desk) {
    Career& career = desk.career;
    Label(Inset(body), Type::Note,
          L::T("Занятие повторяется каждую неделю само. Если на неделю выбрать занятие вручную, "
               "план её пропустит."));
    for (const FreeTimeActivity kind : LifePlanService::Kinds) {
        if (!LifePlanService::StartBlock(career.hero, career.state, kind,
                                         LifePlanService::Lengths[0])
                 .empty())
            continue;
        Pick(body, FreeTimeService::Title(kind),
             [this, desk, kind] {
                 weekly = kind;
                 // Below the last row, too.
                 desk.go({.anchor = "life-plan-lengths", .unfolds = true});
             },
             {.note = WhatItBrings(career, kind), .on = weekly == kind});
        if (weekly == kind) AddLengths(body, desk);
    }
}

void Evenings::AddLengths(Element& body, const LifeDesk& desk) {
    Element& start = Inset(body);
    start.name = "life-plan-lengths";
    Label(start, Type::Note, L::T("План начнётся, когда выберешь срок."));
    if (FreeTimeService::Used(desk.career.state))
        Label(start, Type::Note, L::T("Вечер этой недели уже занят, но она войдёт в срок."),
              Tone::Warn);
    Element& lengths = start.New("today__lengths");
    for (const int weeks : LifePlanService::Lengths)
        Button(
            lengths,
            weeks == LifePlanService::Endless ? std::string(L::T("Пока не отменю"))
                                              : L::F("На {0}", Plural::Weeks(weeks)),
            [this, desk, weeks] {
                if (LifePlanService::Start(desk.career.hero, desk.career.state, *weekly, weeks)) {
                    weekly.reset();
                    planOpen = false;
                }
                desk.Done();
            });
}
