#include "Press/SocialMessages.h"

#include <algorithm>

#include "Context/GameCalendar.h"
#include "Context/HisClub.h"
#include "Core/Gate.h"
#include "Core/L.h"
#include "Core/Money.h"
#include "Deals/InterestService.h"
#include "Hero/EnergyService.h"
#include "Hero/InjuryService.h"
#include "Hero/MoraleService.h"
#include "Hero/ReputationService.h"
#include "Hero/TrustService.h"
#include "Platform/Hash.h"
#include "Platform/Lists.h"
#include "Platform/Rounding.h"
#include "Press/FanNames.h"
#include "Press/Newsroom.h"
#include "Press/PlayerPosts.h"
#include "Press/SocialAccounts.h"
#include "Press/SocialService.h"
#include "World/ScorerService.h"

namespace SocialMessages {

using enum SocialMessageKind;
using Kind = SocialMessageKind;

// ---- What each kind is ----

namespace {

struct Price {
    double rate = 0;  // of a week's wage
    int64_t least = 0, most = 0;
};

// What an answer changes.
struct Effect {
    int reputation = 0;
    float followers = 0;  // a share of them
    int leastFollowers = 0;
    float morale = 0, energy = 0;
    int coachTrust = 0;
};

struct KindInfo {
    const char* label;
    const char* answers[2];
    const char* responses[2];
    Price price = {};
    Effect effects[2] = {};
};

constexpr KindInfo kKinds[] = {
    {"Твой агент",
     {"Держи в курсе", "Мне и здесь хорошо"},
     {"Понял. Сообщу, если будет что-то серьёзное.", "Уважаю. Тренеру это понравится."},
     {},
     {{}, {.coachTrust = 1}}},
    {"Журналист",
     {"Согласиться", "Не сейчас"},
     {"Отлично! Материал выйдет на неделе.", "Понимаю. В другой раз."},
     {},
     {{.reputation = 2, .followers = 0.01f, .leastFollowers = 30, .energy = -0.02f}}},
    {"Болельщик",
     {"Отправить футболку", "Поблагодарить"},
     {"Не верю! Спасибо огромное!", "Спасибо, что ответил! Это уже счастье."},
     {0.005, 50, 2500},
     {{.followers = 0.005f, .leastFollowers = 20, .morale = 0.01f}, {.leastFollowers = 5}}},
    {"Партнёр",
     {"Иду", "Отдохну"},
     {"Отлично, ждём!", "Понял, восстанавливайся."},
     {},
     {{.morale = 0.02f, .energy = -0.03f}}},
    {"От клуба",
     {"Согласиться", "Отказаться"},
     {"Отлично! Спасибо, детали пришлём чуть позже.", "Понятно, найдём другого."},
     {},
     {{.reputation = 1, .followers = 0.005f, .leastFollowers = 20, .energy = -0.02f}}},
    {"Партнёр по команде",
     {"Спасибо, брат", "Сам разберусь"},
     {"Всегда пожалуйста.", "Как скажешь. Мы рядом."},
     {},
     {{.morale = 0.02f}}},
    {"Бренд",
     {"Опубликовать", "Отказаться"},
     {"Отлично! Оплата уже в пути.", "Жаль. Вернёмся к этому позже."}},
    {"Партнёр",
     {"Угостить всех", "В другой раз"},
     {"Ты лучший! Ребята в восторге.", "Ладно, тогда в другой раз."},
     {0.1, 100},
     {{.morale = 0.03f}}},
    {"Родной город",
     {"Оплатить форму", "Не сейчас"},
     {"Спасибо! Дети будут счастливы.", "Понимаем. Удачи тебе!"},
     {0.3, 200, 20'000},
     {{.reputation = 2, .followers = 0.005f, .leastFollowers = 30, .morale = 0.01f}}},
    {"Блогер",
     {"Заплатить", "Отказаться"},
     {"Договорились! Ролик выйдет на днях.", "Как знаешь. Предложение в силе."},
     {0.25, 100},
     {{.followers = 0.02f, .leastFollowers = 100}}},
    {"Фонд",
     {"Пожертвовать", "Не сейчас"},
     {"Спасибо от всего сердца!", "Понимаем. Спасибо, что ответил."},
     {0.5, 200},
     {{.reputation = 3, .followers = 0.01f, .leastFollowers = 50, .morale = 0.02f}}},
    {"Старый знакомый",
     {"Одолжить", "Не могу помочь"},
     {"Спасибо, выручил! Верну, обещаю.", "Понимаю. Извини, что побеспокоил."},
     {1, 300},
     {{.morale = 0.08f}}},
    {"Благотворительный вечер",
     {"Купить лот", "Не в этот раз"},
     {"Браво! Зал аплодирует стоя.", "Жаль. Ждём в следующий раз."},
     {2},
     {{.reputation = 5, .followers = 0.015f, .leastFollowers = 100, .morale = 0.02f}}},
    {"Старый знакомый", {"Рад помочь", "Береги себя"}, {"Должник навсегда!", "И ты!"}},
    {"Старый знакомый",
     {"Забудь", "Жду деньги"},
     {"Спасибо… Я этого не забуду.", "Постараюсь. Обещаю."}},
};

const KindInfo& Info(Kind kind) {
    return kKinds[static_cast<size_t>(kind)];
}

}  // namespace

static std::string PoolOf(Kind kind) {
    return "message/" + std::string(NameOf(kind));
}

void TakeTurn(const Newsroom& room, SocialMessage& message) {
    const std::string pool = PoolOf(message.kind);
    const auto& messages = room.data.player.social.messages;
    const auto thisWeek =
        std::count_if(messages.begin(), messages.end(), [&](const SocialMessage& other) {
            return other.kind == message.kind && other.week == message.week;
        });
    const std::string_view turn = room.LineInTurn(pool, message.week, static_cast<int>(thisWeek));
    const size_t lines = room.content.press.Of(pool).size();
    for (size_t tries = 1; tries < lines && room.Line(pool, message.variant) != turn; ++tries)
        ++message.variant;
}

// ---- Money ----

static int64_t Friendly(int64_t amount) {
    const int64_t step = amount < 1000 ? 50 : amount < 5000 ? 100 : amount < 50'000 ? 500 : 1000;
    return Money::InSteps(amount, step);
}

bool Pays(Kind kind) {
    return Info(kind).price.rate > 0;
}

int64_t Cost(Kind kind, int64_t weeklyWage) {
    const Price& price = Info(kind).price;
    if (price.rate <= 0) return 0;
    const int64_t share =
        RoundToInt64(static_cast<double>(std::max<int64_t>(0, weeklyWage)) * price.rate);
    const int64_t cost = std::max(price.least, share);
    return Friendly(price.most > 0 ? std::min(price.most, cost) : cost);
}

int64_t PayCost(const SocialMessage& message, const SaveData& data) {
    if (!Pays(message.kind)) return 0;
    return message.cost > 0 ? message.cost : Cost(message.kind, data.career.wagePerWeek);
}

// ---- A week ----

namespace {

constexpr size_t kPerWeek = 2;
constexpr int kLifeWeeks = 2, kLoanAskGapWeeks = 20;
constexpr size_t kMaxLoans = 5;
constexpr int64_t kAuctionMinWage = 100'000;
constexpr int kBloggerFollowers = 5000;

class Post {
public:
    Post(const Newsroom& room, const PlayerPostFacts* lastMatch, bool windowOpen)
        : room(room),
          career(room.data.career),
          social(room.data.player.social),
          match(lastMatch),
          windowOpen(windowOpen),
          // Or the same people would write in the same weeks of each career.
          random(SocialAccounts::Chance(SocialAccounts::Seed(
              career.weeksLived, "dm", 0, static_cast<int>(Hash::Fnv1a(career.careerUid))))) {}

    ReportLines Deliver() {
        const int now = career.weeksLived;
        social.messages.RemoveIf([now](const SocialMessage& message) {
            return message.answer < 0 && now - message.week > kLifeWeeks;
        });
        if (FirstOf(social.messages, [now](const SocialMessage& m) { return m.week == now; }))
            return {};
        PickMate();
        SettleLoans();
        HearOfMatch();
        HearOfClubs();
        HearFromPeople();
        HearRequests();
        TakeFirst();
        return std::move(told);
    }

private:
    SocialMessage New(Kind kind, std::string sender, std::string subject = {}) {
        SocialMessage message;
        message.kind = kind;
        message.week = career.weeksLived;
        message.sender = std::move(sender);
        message.subject = std::move(subject);
        message.variant = random.Next(1000);
        // The price holds from now on, whatever he earns by the time he answers.
        message.cost = Cost(kind, career.wagePerWeek);
        return message;
    }

    void Send(SocialMessage message) {
        TakeTurn(room, message);
        social.messages.push_back(std::move(message));
    }

    void Add(Kind kind, std::string sender = {}, std::string subject = {}) {
        waiting.push_back(New(kind, std::move(sender), std::move(subject)));
    }

    std::string FanName() { return FanNames::Nick(random.Next()); }

    void PickMate() {
        std::vector<std::string> names;
        for (const ScorerState* player : ScorerService::SquadOf(room.data.world, career.clubId))
            if (!player->name.empty() && player->name != career.rival.name)
                names.push_back(player->name);
        if (!names.empty()) mate = random.OneOf(names);
    }

    void SettleLoans() {
        std::vector<SocialLoan>& loans = social.loans;
        for (size_t i = loans.size(); i-- > 0;) {
            const SocialLoan loan = loans[i];
            if (career.weeksLived < loan.dueWeek) continue;
            loans.erase(loans.begin() + static_cast<std::ptrdiff_t>(i));
            SocialMessage message = New(loan.repays ? LoanBack : LoanLost, loan.sender);
            if (loan.repays) {
                room.data.player.money += loan.amount;
                message.cost = loan.amount;
            }
            Send(std::move(message));
            TellLoan(loan);
        }
    }

    void TellLoan(const SocialLoan& loan) {
        const std::string who = loan.sender.empty() ? KindLabel(LoanAsk) : loan.sender;
        const std::string sum = Money::Format(loan.amount);
        Tell(told, LineKind::Week,
             loan.repays ? L::F("{0}: долг возвращён, {1}.", who, sum)
                         : L::F("{0}: долг не возвращён, {1}.", who, sum),
             loan.repays ? LineTone::Money : LineTone::Bad);
    }

    bool TalkedOfMatch() const {
        const int day = career.lastMatchDay;
        return day != 0 && FirstOf(social.messages, [day](const SocialMessage& message) {
                   return message.matchDay == day;
               });
    }

    // Neither hurt nor on holiday, which begins in the very week after the last round.
    bool Trains() const {
        const int lastRound = GameCalendar::ToDay(GameCalendar::LastRound(career.season));
        return career.offseasonWeeksLeft < 1 && GameCalendar::TodayOf(&career) <= lastRound &&
               !InjuryService::IsInjured(room.data.player);
    }

    void HearOfMatch() {
        if (match && (match->minutes < 1 || TalkedOfMatch())) match = nullptr;
        if (!match) return;
        if (match->goals >= 2 || match->rating >= 8) Add(Journalist);
        const bool bad = match->rating > 0 && match->rating < 6;
        if (bad && !mate.empty() && Trains()) Add(MateSupport, mate);  // of the next match
        for (SocialMessage& message : waiting)
            message.matchDay = career.lastMatchDay;
    }

    void HearOfClubs() {
        if (!windowOpen || !career.agent || career.agent->name.empty() || random.Next(3) != 0)
            return;
        std::vector<std::string> clubs;
        for (const ClubInterest& interest : career.interest)
            if (!LoanContractService::IsHisClub(career, interest.clubId) && !interest.responded &&
                interest.agreedSeason < 1 &&  // or he talks to it already
                !Contains(clubs, interest.clubId) &&
                !InterestService::LeavesThisWeek(interest, career, room.content.balance))
                clubs.push_back(interest.clubId);
        if (!clubs.empty()) Add(AgentRumor, career.agent->name, random.OneOf(clubs));
    }

    void HearFromPeople() {
        constexpr int kSeenMatches = 5;  // before them he is nobody's idol
        const int roll = random.Next(10);
        if (roll < 3) {
            if (room.data.player.totals.matches >= kSeenMatches) Add(Fan, FanName());
            return;
        }
        if (roll < 5 && !mate.empty() && Trains()) return Add(MateTraining, mate);
        if (roll < 6) Add(ClubCharity);
    }

    void HearRequests() {
        const bool dinner = random.Next(3) == 0;
        const int roll = random.Next(100);
        if (dinner && match && match->outcome > 0 && !mate.empty()) Add(TeamDinner, mate);
        if (roll < 8) return Add(HometownKit);
        if (roll < 14) return Add(Donation);
        if (roll < 20 && social.followers >= kBloggerFollowers) return Add(Blogger, FanName());
        if (roll < 22 && career.wagePerWeek >= kAuctionMinWage) return Add(Auction);
        if (roll < 25) AskForLoan();
    }

    void AskForLoan() {
        const int last = social.loanAskWeek;
        if (social.loans.size() >= kMaxLoans ||
            (last != 0 && career.weeksLived - last < kLoanAskGapWeeks))
            return;
        // Whom he left last season, once: he may never have paid back. Not in summer, after which
        // the weeks are counted anew.
        const PersonMemory* former = PlayerPosts::FormerMate(career);
        const bool isFirst = career.offseasonWeeksLeft < 1 && former &&
                             former->toSeason == career.season - 1 &&
                             last <= career.weeksLived - career.week;
        Add(LoanAsk, isFirst ? former->name : "");
    }

    void TakeFirst() {
        if (waiting.size() > kPerWeek) waiting.resize(kPerWeek);
        for (SocialMessage& message : waiting) {
            if (message.kind == LoanAsk) social.loanAskWeek = career.weeksLived;
            Send(std::move(message));
        }
        while (social.messages.size() > SocialLimits::MaxMessages)
            social.messages.erase(0);
    }

    const Newsroom& room;
    const CareerState& career;
    SocialState& social;
    const PlayerPostFacts* match;
    bool windowOpen;
    Random random;
    std::string mate;
    std::vector<SocialMessage> waiting;
    ReportLines told;
};

}  // namespace

ReportLines Weekly(const Newsroom& room, const PlayerPostFacts* lastMatch, bool windowOpen) {
    return Post(room, lastMatch, windowOpen).Deliver();
}

int Unanswered(const SocialState& social) {
    return static_cast<int>(
        std::count_if(social.messages.begin(), social.messages.end(),
                      [](const SocialMessage& message) { return message.answer < 0; }));
}

void OnLeaveClub(SocialState& social) {
    constexpr Kind kOfTheClub[] = {AgentRumor, ClubCharity, MateTraining, MateSupport, TeamDinner};
    social.messages.RemoveIf(
        [&](const SocialMessage& message) { return Contains(kOfTheClub, message.kind); });
}
void OnLeaveAgent(SocialState& social) {
    social.messages.RemoveIf(
        [](const SocialMessage& message) { return message.kind == AgentRumor; });
}

// ---- Answers ----

static void Apply(const Effect& effect, SaveData& data) {
    PlayerState& hero = data.player;
    ReputationService::Add(hero, effect.reputation);
    MoraleService::Shift(hero, effect.morale);
    EnergyService::Add(hero, effect.energy);
    TrustService::Shift(data.career, {.coach = effect.coachTrust});
    if (effect.leastFollowers > 0)
        SocialService::AddFollowersShare(hero, effect.followers, effect.leastFollowers);
}

static void Lend(SaveData& data, const SocialMessage& message) {
    SocialLoan loan;
    loan.sender = message.sender;
    loan.amount = message.cost;
    loan.repays = message.variant / 7 % 2 == 0;
    loan.dueWeek = data.career.weeksLived + message.variant % 7 + 4;
    data.player.social.loans.push_back(std::move(loan));
}

std::string WhyNot(const SocialMessage& message, const SaveData& data) {
    if (message.kind == MateTraining && InjuryService::IsInjured(data.player))
        return L::T("Травма");
    return Gate::Money(PayCost(message, data), data.player.money);
}

bool Answer(SaveData& data, size_t index, int answer) {
    StableList<SocialMessage>& messages = data.player.social.messages;
    if (index >= messages.size() || (answer != Accept && answer != Decline)) return false;
    SocialMessage& message = messages[index];
    if (message.answer >= 0 || (message.kind == Sponsor && answer == Accept)) return false;
    if (answer == Accept) {
        if (!WhyNot(message, data).empty()) return false;
        const int64_t cost = PayCost(message, data);
        data.player.money -= cost;
        if (cost > 0) message.cost = cost;
        if (message.kind == LoanAsk) Lend(data, message);
    }
    message.answer = answer;
    Apply(Info(message.kind).effects[answer], data);
    return true;
}

// ---- Texts ----

std::string Text(const SocialMessage& message, const Newsroom& room) {
    const std::string_view line = room.Line(PoolOf(message.kind), message.variant);
    return L::F(line,
                message.kind == Sponsor ? message.sender : room.world.ClubName(message.subject));
}

std::string KindLabel(Kind kind) {
    return L::T(Info(kind).label);
}

std::string AnswerLabel(const SocialMessage& message, int answer) {
    return L::T(Info(message.kind).answers[answer == Accept ? 0 : 1]);
}

std::string Response(const SocialMessage& message) {
    if (message.answer < 0) return {};
    return L::T(Info(message.kind).responses[message.answer == Accept ? 0 : 1]);
}

}  // namespace SocialMessages
