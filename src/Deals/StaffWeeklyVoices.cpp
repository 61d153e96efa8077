#include "Deals/StaffWeeklyVoices.h"

#include <algorithm>

#include "Context/GameCalendar.h"
#include "Core/L.h"
#include "Core/Money.h"
#include "Core/Plural.h"
#include "Data/BalanceConfig.h"
#include "Data/LifeDefs.h"
#include "Deals/MarketerService.h"
#include "Hero/Closeness.h"
#include "Hero/InjuryService.h"
#include "Hero/TrustService.h"
#include "Life/LifestyleService.h"
#include "Life/StaffService.h"
#include "Platform/Rounding.h"
#include "Records/Career.h"
#include "Records/Hero.h"

namespace StaffVoiceService {

using enum LifestyleCategory;
using VoiceService::Chatter;

namespace {

// ---- Money ----

constexpr int kSafeWeeks = 8;

std::string MoneyLine(const Affairs& his, const Employee& manager, int64_t outgo) {
    const int64_t weeks = std::max<int64_t>(0, his.player.money) / outgo;
    if (manager.level > 2)
        return L::F(
            "Уходит {0} в неделю, из них {1} на людей. Перестанут платить — счёта хватит "
            "на {2}.",
            Money::Format(outgo), Money::Format(StaffService::WeeklyWages(his.player, his.pool)),
            Plural::Weeks(weeks));
    if (weeks >= kSafeWeeks)
        return L::F(manager.Of({"Со счётом ровно: нынешние траты тебя не съедят.",
                                "Считал на неделе: прекратятся поступления — счёта хватит {0}."}),
                    RoughWeeks(weeks));
    return L::T(
        manager.Of({"Запаса у тебя нет. Перестанут платить — и месяца не протянем на "
                    "нынешних тратах.",
                    "Считал на неделе: прекратятся поступления — счёт кончится, не "
                    "дотянув до конца месяца."}));
}

void Manager(const Affairs& his, Voices& voices) {
    const Employee manager = Employed(his, Personal, "staff");
    const int64_t outgo = LifestyleService::WeeklyOutgo(his.player, his.pool, his.career);
    if (manager && outgo > 0)
        voices.push_back({manager.name, MoneyLine(his, manager, outgo), Chatter});
}

// ---- Moods ----

enum class Mood { Low, Usual, High };

Mood MoodOf(float morale, float usual) {
    constexpr float kSeen = 0.05f;
    if (morale - usual > kSeen) return Mood::High;
    return morale - usual < -kSeen ? Mood::Low : Mood::Usual;
}

// How much lighter the family makes a blow; below 0 it makes it heavier.
float FamilySupport(const Affairs& his) {
    constexpr float kSeen = 0.02f;
    const float support = 1 + RelationsService::SoftenDrop(-1, his.player.relations, his.config);
    return std::abs(support) > kSeen ? support : 0;
}

std::string PlainMood(Mood mood) {
    return L::T(mood == Mood::High
                    ? "Ты сейчас выше обычного — само оно там не удержится, отойдёт вниз."
                : mood == Mood::Low
                    ? "Ты просел, но это пройдёт само: настроение всегда возвращается к своему "
                      "уровню."
                    : "Настроение у тебя ровное. Держать его специально не надо.");
}

std::string RoughMood(Mood mood, float support) {
    const std::string word = L::T(mood == Mood::High  ? "выше обычного"
                                  : mood == Mood::Low ? "ниже обычного"
                                                      : "на своём уровне");
    return L::F("Ты {0}, и неделя за неделей это выравнивается само. ", word) +
           L::T(support > 0   ? "Провалы ты держишь легче обычного — близкие своё делают."
                : support < 0 ? "Только провалы бьют тебя сильнее обычного: дома у тебя нехорошо."
                              : "Ни лучше, ни хуже среднего ты их не держишь.");
}

std::string ExactMood(const Affairs& his, float usual, float support) {
    const std::string mood = L::F(
        "Обычно у тебя {0}, сейчас {1}. Каждую неделю настрой возвращается к обычному на {2}: и "
        "подъём, и спад проходят.",
        Percent(usual), Percent(his.player.morale), Percent(his.config.moralePullPerWeek));
    if (support == 0) return mood;
    return mood + " " +
           L::F(support > 0 ? "Близкие снимают с провалов {0} — это их работа, не моя."
                            : "И провалы бьют тебя на {0} сильнее обычного: дома у тебя дно, а "
                              "его я не лечу.",
                Percent(support));
}

void MentalCoach(const Affairs& his, Voices& voices) {
    const Employee coach = Employed(his, Health, "mind");
    if (!coach) return;
    const float usual = std::clamp(his.config.moraleRestLevel, 0.0f, 1.0f);
    const Mood mood = MoodOf(his.player.morale, usual);
    const float support = FamilySupport(his);
    voices.push_back({coach.name,
                      coach.level == 1   ? PlainMood(mood)
                      : coach.level == 2 ? RoughMood(mood, support)
                                         : ExactMood(his, usual, support),
                      Chatter});
}

// ---- His name ----

Voice Brands(const Affairs& his, const Employee& adviser) {
    const auto say = [&](std::string line) {
        return Voice{adviser.name, std::move(line), Chatter};
    };
    const auto inTurn = [&](const std::vector<std::string>& lines) {
        return *VoiceService::InTurn(lines, his.career, Chatter, adviser.name);
    };
    const int known = his.player.reputation;
    const int bar = MarketerService::NeededReputation(his.career, his.config);
    if (known < bar)
        return say(
            L::F(adviser.Of({"Брендам ты пока неинтересен: имя маленькое. Это лечится полем, а "
                             "не разговорами.",
                             "До первых предложений тебе ещё расти именем — пока о тебе знают "
                             "слишком мало.",
                             "Писать начнут с {0} репутации, у тебя {1}: не хватает {2}."}),
                 bar, known, bar - known));
    if (adviser.level == 1)
        return inTurn({"Репутации хватает — бренды тебя видят. Кто мельче тебя, подождёт.",
                       "Бренды пишут твою фамилию без ошибок. Это и есть репутация.",
                       "Рекламщики тебя помнят. Пустое место под рекламу они помнят тоже."});
    if (adviser.level == 2)
        return inTurn(
            {"Предложения к тебе идут, но редко: ждать иногда приходится месяцами.",
             "Почту от брендов проверяю каждое утро. Тихо там бывает неделями, это нормально.",
             "Реклама любит терпеливых. Письма приходят, просто не по расписанию."});
    const float chance = his.config.sponsorOfferChancePerWeek *
                         MarketerService::ChanceMultiplier(his.career, his.config);
    if (chance <= 0) return say(L::F("Репутация {0} набрана, но писать тебе сейчас некому.", bar));
    return say(
        L::F("Репутация {0} набрана. Предложение приходит примерно раз в {1} — "
             "торопиться подписывать первое же не надо.",
             bar, Plural::Weeks(std::max(1, RoundToInt(1 / chance)))));
}

// With a brand of each kind he has no place left: nobody else writes.
void SponsorAdviser(const Affairs& his, Voices& voices) {
    if (his.player.sponsors.size() >= EnumTypeOf(SponsorCategory{}).entries.size()) return;
    if (const Employee adviser = Employed(his, Media, "reach"))
        voices.push_back(Brands(his, adviser));
}

std::string Press(const Affairs& his, const Employee& columnist) {
    const int image = LifestyleService::Image(his.player, his.pool, his.config);
    using enum TrustService::FansLove;
    const TrustService::FansLove love = TrustService::LoveOf(his.career.fanTrust);
    const std::string stand = L::T(love == Adored      ? "трибуна тебя обожает"
                                   : love == OnHisSide ? "трибуна за тебя"
                                                       : "трибуна ещё не твоя");
    if (image < 1)
        return L::F(columnist.Of({"О тебе не пишут: имя тебе держит только поле.",
                                  "Своих медиа у тебя нет, репутацию держит игра на поле, а {0}.",
                                  "Вне поля репутацию не поддерживает ничего; {0}."}),
                    stand);
    if (columnist.level > 2)
        return L::F("Медиа и штат поддерживают {0} репутации, пока они у тебя; {1}.", image, stand);
    return L::F(columnist.Of({"О тебе пишут: имя держится и в те недели, когда матчей нет.",
                              "Твои медиа поддерживают репутацию, пока они твои, а {0}."}),
                stand);
}

void Columnist(const Affairs& his, Voices& voices) {
    if (const Employee columnist = Employed(his, Media, "voice"))
        voices.push_back({columnist.name, Press(his, columnist), Chatter});
}

// ---- Those who just did their work ----

struct SmallVoice {
    LifestyleCategory category;
    const char* role;
    std::vector<std::string> lines;
    bool ofMatches = false;  // silent while he plays none
};
const std::vector<SmallVoice>& SmallVoices() {
    static const std::vector<SmallVoice> kSmall = {
        {Personal,
         "cook",
         {"Ужин дома, завтрак с собой. Тебе остаётся только есть вовремя.",
          "Контейнеры подписал по дням. Во вторник ты опять съел четверг.",
          "Соль я убрал повыше. Перец стоит там, где была соль."}},
        {Health,
         "life_nutrition",
         {"Неделю тебе расписал по граммам. Добавки в холодильнике, слева.",
          "Сладкое у тебя теперь по пятницам. Пятница одна, я проверил.",
          "Воды пьёшь больше, уже хорошо. Газировку я за воду не считаю."}},
        {Health,
         "life_masseur",
         {"Спина после выходных села как надо. Завтра тебя жду в то же время.",
          "Левую ногу отпустило. С правой договорились на завтра.",
          "Плечи у тебя держат сумку, даже когда сумки нет. Размял."}},
        {Health,
         "osteopath",
         {"Таз после матча развернуло, я поправил. К вечеру забудешь.",
          "Шея щёлкнула и встала на место. Это был хороший щелчок.",
          "Сидишь ты на одну сторону. Диван проверил, он ровный."},
         true},
        {Media,
         "life_smm",
         {"Ролик с тренировки зашёл лучше всего, что мы выкладывали за месяц.",
          "Под твоим фото спорят третий день. Удалять не стал, спорят вежливо.",
          "Убрал из твоего поста три восклицательных знака. Один оставил до праздника."}},
        {Media,
         "life_stylist",
         {"Костюм на выезд забрал, привезу к четвергу. Обувь подобрал сам.",
          "Рубашки развесил по цветам. Белых пять, и все, говоришь, разные.",
          "Старые кроссовки я не выбросил. Они в дальнем шкафу, думают."},
         true},
        {Media,
         "photographer",
         {"Снял тебя на разминке. Пару кадров отдал в клуб, остальное тебе.",
          "Поймал тебя в прыжке. Мяч в кадр не влез, зато видно шнурки.",
          "Час ждал, пока выйдет солнце. Вышел ты, тоже неплохо."},
         true}};
    return kSmall;
}

}  // namespace

void WeeklyVoices(const Affairs& affairs, Voices& voices) {
    Manager(affairs, voices);
    MentalCoach(affairs, voices);
    SponsorAdviser(affairs, voices);
    Columnist(affairs, voices);
    constexpr int kBreakDays = 14;
    const int sinceMatch = GameCalendar::TodayOf(&affairs.career) - affairs.career.lastMatchDay;
    const bool plays = affairs.career.offseasonWeeksLeft < 1 && sinceMatch < kBreakDays &&
                       !InjuryService::IsInjured(affairs.player);
    for (const SmallVoice& small : SmallVoices())
        if (const Employee speaker = Employed(affairs, small.category, small.role);
            speaker && (plays || !small.ofMatches))
            voices.push_back(
                *VoiceService::InTurn(small.lines, affairs.career, Chatter, speaker.name));
}

}  // namespace StaffVoiceService
