// The transfer window, told a week later: deals, rumours, deals that fell through, and what it all
// came to.
#include <algorithm>

#include "Context/GameCalendar.h"
#include "Context/HisClub.h"
#include "Context/SeasonDate.h"
#include "Core/L.h"
#include "Core/Money.h"
#include "Data/WorldDef.h"
#include "Deals/TransferFeeService.h"
#include "Platform/Lists.h"
#include "Platform/Text.h"
#include "Press/NewsService.h"
#include "Press/NewsWeek.h"
#include "Press/SocialAccounts.h"
#include "World/ScorerService.h"
#include "World/TransferPress.h"
#include "World/WorldPlayersService.h"

namespace NewsService {

std::string WeekdayDate(int day) {
    const SeasonDate date = SeasonDate::Of(GameCalendar::FromDay(day));
    return date.WeekDayCode() + " " + date.Figures();
}

}  // namespace NewsService

namespace NewsSections {

using enum NewsScope;

namespace {

constexpr int kNewsAfter = 7, kDaysBefore = 14, kSummaryDays = 14, kFirstRank = 90;

// A move as it is told, whether it happens or not.
struct Move {
    int playerId = 0;
    std::string name, from, to;  // club ids
    int source = 0;
};

// Of a chain of moves the dearest is news.
const TransferRecord& Main(const WindowDeal& deal) {
    return *std::max_element(
        deal.records.begin(), deal.records.end(),
        [](const TransferRecord& a, const TransferRecord& b) { return a.fee < b.fee; });
}

Move From(const WindowDeal& deal) {
    const TransferRecord& main = Main(deal);
    return {main.playerId, main.name, main.fromClubId, main.toClubId, deal.source};
}
Move From(const WindowRumour& rumour) {
    return {rumour.playerId, rumour.playerName, rumour.fromClubId, rumour.toClubId, rumour.source};
}

class WindowDay {
public:
    WindowDay(NewsWeek& week, int day) : week(week), window(week.state.window), day(day) {}

    void Tell() {
        if (day == window.closeDay) TellLastDay();
        TellDeals();
        TellRetirements();
        TellRumours();
        TellFailures();
    }

    void AddWindowSummary() {
        Log log = window.kind == 2 ? window.winterLog : window.summerLog;
        if (log.empty()) return;
        AddHero(log);
        TellDearest(log);
        TellSpenders(log);
        TellOwnClub(log);
    }

private:
    // ---- Who tells it, and how close it is ----

    // 0 for the hero's club, 1 for his league.
    int Distance(const Move& move) const {
        const std::string& own = week.clubId;
        if (!own.empty() && (move.from == own || move.to == own)) return 0;
        return week.PlaceOf(move.from) > 0 || week.PlaceOf(move.to) > 0 ? 1 : 2;
    }
    // He may have gone somewhere else since.
    bool Plays(const Move& move, const std::string& clubId) const {
        return FirstOf(ScorerService::SquadOf(week.room.data.world, clubId),
                       [&](const ScorerState* player) { return player->id == move.playerId; });
    }
    static NewsScope ScopeOf(int distance) {
        return distance == 0 ? Near : distance == 1 ? Division : Far;
    }

    // The paper of the buyer's country, or of the seller's when the buyer's has none.
    const CountryDef* PaperOf(const Move& move) const {
        const CountryDef* buyer = week.world.CountryOfClub(move.to);
        if (move.source != TransferPress::Outlet) return buyer;
        const CountryDef* seller = week.world.CountryOfClub(move.from);
        const bool hasPaper =
            buyer && Contains(TransferPress::OutletCountries(), std::string_view(buyer->id));
        return hasPaper || !seller ? buyer : seller;
    }

    void Sign(NewsItem& item, const Move& move, int onDay) const {
        const CountryDef* country = PaperOf(move);
        std::string source;
        if (move.source == TransferPress::Bramvik) {
            source = L::T("Дарио Брамвик");
            item.author = SocialAccounts::Bramvik;
        } else {
            item.author = SocialAccounts::Outlet(country ? country->id : "");
            source = move.source == TransferPress::Outlet
                         ? std::string(TransferPress::OutletOf(country ? country->id : ""))
                         : WorldContext::CountryName(country);
        }
        item.where = source + " · " + NewsService::WeekdayDate(onDay);
    }

    NewsItem& Add(int distance, std::string text, const Move& move, const std::string& clubId) {
        NewsItem& item = week.Add(ScopeOf(distance), rank++, std::move(text), "");
        item.playerId = move.playerId;
        item.playerName = move.name;
        item.playerClubId = clubId;
        return item;
    }

    std::string Club(const std::string& id) const { return week.world.ClubName(id); }
    static std::string Tag(const Move& move, std::string_view journalist, const char* others) {
        return move.source == TransferPress::Bramvik ? std::string(journalist)
                                                     : std::string(L::T(others));
    }

    // ---- A day of the window ----

    void TellLastDay() {
        NewsItem& item = week.Add(
            Far, rank++, L::T("Последний день трансферного окна: клубы спешат закрыть сделки."),
            L::T("Дарио Брамвик") + " · " + NewsService::WeekdayDate(day));
        item.tag = L::T("ПОСЛЕДНИЙ ДЕНЬ");
        item.author = SocialAccounts::Bramvik;
    }

    bool NotableFarDeal(const Move& move) const {
        return Distance(move) < 2 || NotableFarLeague(week, week.world.DivisionOfClub(move.from)) ||
               NotableFarLeague(week, week.world.DivisionOfClub(move.to));
    }

    void TellDeals() {
        const size_t most = day == window.closeDay ? 8 : 5;
        std::vector<const WindowDeal*> deals;
        for (const WindowDeal& deal : window.deals)
            if (deal.done && deal.day == day && !deal.records.empty() &&
                NotableFarDeal(From(deal)) && Plays(From(deal), Main(deal).toClubId))
                deals.push_back(&deal);
        std::stable_sort(deals.begin(), deals.end(),
                         [this](const WindowDeal* a, const WindowDeal* b) {
                             const int nearA = Distance(From(*a)), nearB = Distance(From(*b));
                             return nearA != nearB ? nearA < nearB : Main(*a).fee > Main(*b).fee;
                         });
        if (deals.size() > most) deals.resize(most);
        for (const WindowDeal* deal : deals)
            TellDeal(*deal);
    }

    void TellDeal(const WindowDeal& deal) {
        const Move move = From(deal);
        std::string text = L::F("{0} переходит из клуба {1} в клуб {2} за {3}.", move.name,
                                Club(move.from), Club(move.to), Money::Format(Main(deal).fee));
        if (deal.recordFee) text += " " + L::T("Это новый рекорд мира по сумме перехода.");
        NewsItem& item = Add(Distance(move), std::move(text), move, move.to);
        item.tag = deal.recordFee ? std::string(L::T("РЕКОРД"))
                                  : Tag(move, TransferPress::TagDone, "ПЕРЕХОД");
        item.kind = deal.recordFee                          ? NewsKind::Record
                    : move.source == TransferPress::Bramvik ? NewsKind::DealDone
                                                            : NewsKind::Transfer;
        Sign(item, move, deal.shownDay > 0 ? deal.shownDay : deal.day);
    }

    void TellRetirements() {
        std::vector<RetiredStar> stars;
        for (const WindowDeal& deal : window.deals)
            if (deal.done && deal.day == day && deal.retiring && deal.retired &&
                deal.retired->player.id > 0)
                stars.push_back(*deal.retired);
        for (const RetiredStar& star :
             WorldPlayersService::RetirementNews(std::move(stars), &week.career, week.world)) {
            AddRetirement(week, rank++, star.player);
            const CountryDef* country = week.world.CountryOfClub(star.player.clubId);
            week.items.back().author = SocialAccounts::Outlet(country ? country->id : "");
        }
    }

    void TellRumours() {
        constexpr size_t kMost = 3;
        struct Heard {
            int order;
            Move move;
        };
        std::vector<Heard> heard;
        for (const WindowDeal& deal : window.deals)
            if (deal.source != 0 && deal.rumourDay == day && !deal.done && !deal.off &&
                !deal.records.empty())
                heard.push_back({2 * Distance(From(deal)) + !deal.notable, From(deal)});
        for (const WindowRumour& rumour : window.rumours)
            if (rumour.day == day && Plays(From(rumour), rumour.fromClubId))
                heard.push_back({2 * Distance(From(rumour)) + 1, From(rumour)});
        std::stable_sort(heard.begin(), heard.end(),
                         [](const Heard& a, const Heard& b) { return a.order < b.order; });
        if (heard.size() > kMost) heard.resize(kMost);
        for (const auto& [order, move] : heard) {
            NewsItem& item = Add(Distance(move),
                                 L::F("{0} ({1}) близок к переходу в клуб {2}.", move.name,
                                      Club(move.from), Club(move.to)),
                                 move, move.from);
            item.tag = Tag(move, TransferPress::TagClose, "СЛУХ");
            Sign(item, move, day);
        }
        // What nobody has read nobody denies.
        std::erase_if(week.room.data.world.window.rumours, [&](const WindowRumour& rumour) {
            const auto isHe = [&](const Heard& one) {
                return one.move.playerId == rumour.playerId;
            };
            return rumour.day == day && !FirstOf(heard, isHe);
        });
    }

    void TellFailures() {
        int left = 2;
        const auto tell = [&](const Move& move, const char* text) {
            if (left-- < 1) return;
            NewsItem& item = Add(2, L::F(text, move.name, Club(move.to)), move, move.from);
            item.tag = Tag(move, TransferPress::TagOff, "СОРВАЛОСЬ");
            item.kind = NewsKind::DealOff;
            Sign(item, move, day);
        };
        for (const WindowDeal& deal : window.deals)
            if (deal.off && deal.day == day && deal.source != 0 && !deal.records.empty())
                tell(From(deal), ReasonText(deal.offReason));
        for (const WindowRumour& rumour : window.rumours)
            if (rumour.offDay == day)
                tell(From(rumour), "{0} не переходит в клуб {1}: слух не подтвердился.");
    }

    static const char* ReasonText(WindowOffReason reason) {
        switch (reason) {
            case WindowOffReason::Squad:
                return "{0} не переходит в клуб {1}: составы клубов изменились.";
            case WindowOffReason::Refused:
                return "{0} не переходит в клуб {1}: клуб передумал.";
            case WindowOffReason::Kept:
                return "{0} не переходит в клуб {1}: клуб не отпустил игрока.";
            case WindowOffReason::None:
                break;
        }
        return "{0} не переходит в клуб {1}.";
    }

    // ---- When it has closed ----

    using Log = std::vector<TransferRecord>;

    // He may have come for nothing, before it opened: that stands in no list.
    void AddHero(Log& log) const {
        constexpr int kFreeBefore = 30;
        if (FirstOf(log, [](const TransferRecord& move) { return move.playerId < 1; })) return;
        const CareerState& career = week.career;
        const int day = career.clubArrivalDay;
        if (day < window.openDay - kFreeBefore || day > window.closeDay) return;
        const bool onLoan = LoanContractService::OnLoan(career);
        log.push_back({.name = week.room.data.player.FullName(),
                       .toClubId = week.clubId,
                       .fee = TransferFeeService::SeasonJoinFee(career.joinFee, onLoan)});
    }

    NewsItem& AddSummary(NewsScope scope, std::string text) {
        NewsItem& item = week.Add(scope, rank++, std::move(text), L::T("Дарио Брамвик"));
        item.tag = L::T("ИТОГИ ОКНА");
        item.author = SocialAccounts::Bramvik;
        return item;
    }

    void TellDearest(const Log& log) {
        const TransferRecord& top = *std::max_element(
            log.begin(), log.end(),
            [](const TransferRecord& a, const TransferRecord& b) { return a.fee < b.fee; });
        NewsItem& item =
            AddSummary(Far, L::F("Итоги окна: самый дорогой переход — {0} в клуб {1} за {2}.",
                                 top.name, Club(top.toClubId), Money::Format(top.fee)));
        if (top.playerId < 1) return;
        item.playerId = top.playerId;
        item.playerName = top.name;
        item.playerClubId = top.toClubId;
    }

    void TellSpenders(const Log& log) {
        constexpr size_t kMost = 3;
        std::vector<std::pair<std::string, int64_t>> spenders;
        for (const TransferRecord& move : log) {
            if (move.fee < 1 || week.PlaceOf(move.toClubId) < 1) continue;
            auto* known =
                FirstOf(spenders, [&](const auto& spent) { return spent.first == move.toClubId; });
            if (!known) known = &spenders.emplace_back(move.toClubId, 0);
            known->second += move.fee;
        }
        if (spenders.empty()) return;
        std::stable_sort(spenders.begin(), spenders.end(),
                         [](const auto& a, const auto& b) { return a.second > b.second; });
        std::vector<std::string> entries;
        for (size_t i = 0; i < std::min(spenders.size(), kMost); ++i)
            entries.push_back(Club(spenders[i].first) + " — " + Money::Format(spenders[i].second));
        AddSummary(Division, L::F("{0}: больше всех за окно потратили {1}.",
                                  week.world.DivisionName(week.division->leagueId),
                                  Text::Join(entries, ", ")));
    }

    void TellOwnClub(const Log& log) {
        std::vector<std::string> arrived, left;
        for (const TransferRecord& move : log) {
            if (move.toClubId == week.clubId) arrived.push_back(move.name);
            if (move.fromClubId == week.clubId) left.push_back(move.name);
        }
        const auto names = [](const std::vector<std::string>& list) {
            return list.empty() ? std::string(L::T("никто")) : Text::Join(list, ", ");
        };
        AddSummary(Near, L::F("{2} за окно: пришли — {0}; ушли — {1}.", names(arrived), names(left),
                              Club(week.clubId)));
    }

    NewsWeek& week;
    const TransferWindowState& window;
    const int day;
    int rank = kFirstRank;
};

}  // namespace

void AddWindowWorld(NewsWeek& week) {
    const TransferWindowState& window = week.state.window;
    const int day = week.today - kNewsAfter;
    if (window.kind == 0 || window.closeDay == 0 || day < window.openDay - kDaysBefore ||
        day > window.closeDay + kSummaryDays)
        return;
    WindowDay news(week, day);
    day > window.closeDay ? news.AddWindowSummary() : news.Tell();
}

}  // namespace NewsSections
