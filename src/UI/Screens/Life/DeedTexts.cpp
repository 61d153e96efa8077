#include "UI/Screens/Life/DeedTexts.h"

#include <algorithm>

#include "Core/L.h"
#include "Core/Money.h"
#include "Flow/Career.h"
#include "Honours/MementoService.h"
#include "Life/FreeTimeService.h"
#include "Life/LifeDeedService.h"
#include "Life/LifeMomentService.h"
#include "Life/LifeSupportService.h"
#include "Life/Things.h"
#include "Platform/Lists.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Life/LifeDesk.h"
#include "UI/Screens/Life/ProjectsPage.h"
#include "UI/Screens/Ways.h"

template <class Tale>
static std::string TitleOf(const Tale* tale) {
    return L::T(tale ? tale->title : "История");
}

// All the help that has run out stands in one row.
static std::string HelpTitle(const Career& career, const LifeDeedState& deed) {
    const auto& deeds = career.state.lifeDeeds;
    const auto ended = std::count_if(deeds.begin(), deeds.end(), [](const LifeDeedState& one) {
        return one.source == LifeDeedSource::Support && LifeDeedService::IsOpen(one);
    });
    return ended > 1 && LifeDeedService::IsOpen(deed)
               ? std::string(L::T("Помощь вне поля"))
               : LifeSupportService::Title(static_cast<LifeSupport>(deed.refId));
}

std::string DeedTitle(const Career& career, const LifeDeedState& deed) {
    const LifeTales& tales = career.content.tales;
    switch (deed.source) {
        case LifeDeedSource::Story:
            return TitleOf(tales.FindStory(deed.refId));
        case LifeDeedSource::Project:
            return TitleOf(tales.FindProject(deed.refId));
        case LifeDeedSource::Support:
            return HelpTitle(career, deed);
        case LifeDeedSource::Plan:
            return L::F("План: {0}",
                        FreeTimeService::Title(static_cast<FreeTimeActivity>(deed.refId)));
        case LifeDeedSource::Moment:
            return TitleOf(tales.FindMoment(deed.refId));
        case LifeDeedSource::Goal:
            return L::T("Цель накопления");
        case LifeDeedSource::Memento: {
            const MementoDef* memento = MementoService::Find(static_cast<Memento>(deed.refId));
            return L::T(memento ? memento->title : "Памятная вещь");
        }
        case LifeDeedSource::Deposit:
            break;
    }
    const LifestyleItemDef* venture =
        LifestyleService::Find(career.content.lifestyle, deed.refText);
    return L::T(venture ? venture->displayName : "вклад");
}

static std::string DepositReason(const LifeDeedState& deed) {
    const std::string stake = Money::Format(deed.stake), back = Money::Format(deed.amount);
    switch (static_cast<DepositService::Outcome>(deed.outcome)) {
        case DepositService::Outcome::Hit:
            return L::F("Выстрелило: вложено {0}, вернулось {1}", stake, back);
        case DepositService::Outcome::Meh:
            return L::F("Так себе: из {0} вернулось {1}", stake, back);
        case DepositService::Outcome::Burned:
            break;
    }
    return L::F("Прогорело: {0} потеряны", stake);
}

static std::string MomentReason(const Career& career, const LifeMomentDef* moment) {
    return L::T(moment && moment->context == MomentContext::BigMatch
                    ? "Короткое решение. Ждёт до матча."
                : LifeMomentService::InLastWeek(career.state)
                    ? "Короткое решение. Ждёт последнюю неделю."
                    : "Короткое решение. Без ответа пройдёт мимо через две недели.");
}

std::string DeedReason(const Career& career, const LifeDeedState& deed) {
    if (deed.status == LifeDeedStatus::Expired) return L::T("Не дождалось ответа");
    switch (deed.source) {
        case LifeDeedSource::Story:
            return deed.version < 2 ? L::T("Новая история вне поля") : L::T("История продолжается");
        case LifeDeedSource::Project:
            return L::T("Можно сделать следующий шаг");
        case LifeDeedSource::Support:
            return L::T("Срок услуги закончился. Продлить можно в разделе «Помощь».");
        case LifeDeedSource::Plan:
            return L::T("План закончился. Можно продлить или выбрать другое.");
        case LifeDeedSource::Moment:
            return MomentReason(career, career.content.tales.FindMoment(deed.refId));
        case LifeDeedSource::Goal:
            return L::T("На цель хватает. Покупка — только по твоему решению.");
        case LifeDeedSource::Memento:
            return L::T("Новая памятная вещь за достижение карьеры.");
        case LifeDeedSource::Deposit:
            break;
    }
    return DepositReason(deed);
}

std::string DeedPastNote(const Career& career, const LifeDeedState& deed) {
    if (deed.status == LifeDeedStatus::Expired) return L::T("Истекло");
    // The others told what he could do then; by now he has done it, or lets it be.
    const bool isResult =
        deed.source == LifeDeedSource::Deposit || deed.source == LifeDeedSource::Memento;
    return isResult ? DeedReason(career, deed) : std::string(L::T("Решено"));
}

// ---- The way to where it is dealt with ----

static LifePlace PlaceOf(const LifeDeedState& deed) {
    switch (deed.source) {
        case LifeDeedSource::Story:
            return {LifeTab::People, {}, "life-story"};
        case LifeDeedSource::Project:
            return {LifeTab::People};
        case LifeDeedSource::Support:
            return {LifeTab::Comfort, ComfortView::Help,
                    "life-support-card-" + std::to_string(deed.refId)};
        case LifeDeedSource::Plan:
            return {LifeTab::Today, {}, "life-plan"};
        case LifeDeedSource::Moment:
            return {LifeTab::Today, {}, "life-moment"};
        case LifeDeedSource::Goal:
            return {LifeTab::Money, {}, "life-goal"};
        case LifeDeedSource::Memento:
            return {LifeTab::Comfort, ComfortView::Things, "life-mementos"};
        case LifeDeedSource::Deposit:
            break;
    }
    return {LifeTab::Money, {}, "life-results"};
}

void OpenDeed(CareerScreen& screen, const std::string& key) {
    Career& career = *screen.career;
    const LifeDeedState* deed =
        FirstOf(career.state.lifeDeeds, [&](const auto& one) { return one.key == key; });
    if (!deed) return;
    if (LifeDeedService::MarkSeen(career.state, key)) career.SaveSoon();
    const LifeProjectDef* project = deed->source == LifeDeedSource::Project
                                        ? career.content.tales.FindProject(deed->refId)
                                        : nullptr;
    OpenLife(screen, PlaceOf(*deed));
    if (project) screen.Open<ProjectsPage>(project);
}
