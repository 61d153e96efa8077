#include "Season/DeadlineLabels.h"

#include "Context/GameCalendar.h"
#include "Context/HisClub.h"
#include "Context/SeasonDate.h"
#include "Core/L.h"
#include "Core/Plural.h"
#include "Records/Career.h"
#include "Season/CalendarService.h"

namespace DeadlineLabels {

constexpr int kCountedDays = 7, kContractDays = 30;

int WindowDaysLeft(Date today) {
    if (!CalendarService::TransferWindowOpen(today)) return -1;
    return DaysBetween(today, CalendarService::WindowCloses(today));
}

std::string Window(Date today) {
    const int days = WindowDaysLeft(today);
    if (days < 0) return "";
    if (days == 0) return L::T("Сегодня последний день трансферного окна");
    const std::string closing = SeasonDate::Of(CalendarService::WindowCloses(today)).DayMonth();
    if (days > kCountedDays) return L::F("Трансферное окно открыто до {0}", closing);
    return L::F("Окно до {0} · ещё {1}", closing, Plural::Days(days));
}

int ContractDaysLeft(const CareerState* career, Date today) {
    if (!career || career->contractSeasonsLeft < 1 || LoanContractService::LeavesInSummer(*career))
        return -1;
    const int days = DaysBetween(today, GameCalendar::ContractEnd(*career));
    return days >= 0 && days <= kContractDays ? days : -1;
}

std::string Contract(const CareerState* career, Date today) {
    const int days = ContractDaysLeft(career, today);
    if (days < 0) return "";
    if (days == 0) return L::T("Сегодня последний день договора");
    return L::F("До окончания договора — {0}", Plural::Days(days));
}

}  // namespace DeadlineLabels
