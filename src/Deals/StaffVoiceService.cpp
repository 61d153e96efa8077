#include "Deals/StaffVoiceService.h"

#include <algorithm>

#include "Context/ClubRating.h"
#include "Core/L.h"
#include "Core/Plural.h"
#include "Data/BalanceConfig.h"
#include "Deals/StaffSpeech.h"
#include "Deals/StaffWeeklyVoices.h"
#include "Hero/CareerProgression.h"
#include "Hero/EnergyService.h"
#include "Hero/TrainingService.h"
#include "Hero/WeekFocusService.h"
#include "Life/LifestyleService.h"
#include "Life/OriginVoices.h"
#include "Match/Injuries.h"
#include "Records/Career.h"
#include "Records/Hero.h"

namespace StaffVoiceService {

using enum LifestyleCategory;
using ClubRating::LevelGap;
using VoiceService::Ordinary, VoiceService::Warning;

namespace {

constexpr float kRisky = 1.5f;   // times the usual risk of an injury
constexpr float kRested = 0.9f;  // energy that nobody needs to talk about
constexpr float kShieldNamed = 0.01f;

float InjuryRisk(const Affairs& his) {
    return InjuryService::FatigueFactor(his.player.energy, his.config);
}

// ---- Beside the week's choice ----

void Doctor(const Affairs& his, Voices& voices) {
    const Employee doctor = Employed(his, Health, "keep");
    const float risk = InjuryRisk(his);
    if (!doctor || risk < kRisky) return;
    const char* line = doctor.Of(
        {"Ты выдохся. В таком состоянии и до мышцы недалеко — поберёг бы себя на этой неделе.",
         "С такой энергией мышцы рвутся {0} чаще обычного. Неделя отдыха — и риск спадёт.",
         "Риск травмы сейчас в {0} раза выше обычного. Выйдешь так в старте — жду тебя у себя "
         "недели через три."});
    voices.push_back(
        {doctor.name, L::F(line, doctor.level > 2 ? Number(risk) : RoughTimes(risk)), Warning});
}

std::string Learning(const Affairs& his, const Employee& coach) {
    const float pace = CareerProgression::XpAgeMultiplier(his.player.ageYears, his.config);
    if (pace < 0.999f)
        return L::F(
            coach.Of({"Учиться тебе стало тяжелее, чем в двадцать. Это не лень, это годы.",
                      "Возраст уже забирает часть опыта с матчей. Зал этого не заметил — неделя в "
                      "нём стоит ровно столько же, сколько стоила.",
                      "Матчи дают тебе на {0} меньше XP, чем давали в двадцать. Возраст не "
                      "отменить — добирай залом."}),
            Percent(1 - pace / CareerProgression::XpAgeMultiplier(20, his.config)));
    if (pace > 1.001f)
        return L::F(
            coach.Of({"Сейчас ты берёшь всё быстрее, чем будешь брать потом. Не трать эти годы.",
                      "Пока молод, матчи учат тебя заметно быстрее обычного. Позже так не будет.",
                      "Матчи дают тебе XP в {0} раза больше, чем будут давать после {1} лет. Эти "
                      "годы не вернутся."}),
            Number(pace), his.config.youthXpAge);
    int cheapest = 0;
    for (const AttributeType type : TrainingService::Attributes({his.position}))
        if (const int value = his.player.attributes[static_cast<size_t>(type)],
            cost = TrainingService::UpgradeCost(value, type, his.config, his.origin);
            value < TrainingService::BestAttribute && (cheapest == 0 || cost < cheapest))
            cheapest = cost;
    return L::F(
        coach.Of({"Возраст тебе пока не мешает. Дальше решает не режим, а опыт на руках.",
                  "Годы тебя ещё не трогают: упирается всё в опыт — копи и вкладывай.",
                  "Возраст тебе не мешает. Самое дешёвое улучшение стоит {0} XP, а у тебя {1}."}),
        cheapest, his.player.xp);
}

void Trainer(const Affairs& his, Voices& voices) {
    if (const Employee coach = PersonalCoach(his))
        voices.push_back({coach.name, Learning(his, coach), Ordinary});
}

std::string WeeksReturn(const Affairs& his, bool physio) {
    constexpr float kNoticed = 0.005f;
    const float comfort = LifestyleService::WeeklyEnergyBonus(his.player, his.pool);
    PlayerState tired = his.player;
    if (his.afterMatches) EnergyService::AfterMatch(tired, *his.afterMatches);
    const float any = EnergyService::WeeklyRecovery(tired, his.config, comfort, his.origin);
    const auto back = [&](WeekFocus focus) {
        return std::min(any + WeekFocusService::RecoveryBonus(focus, his.config), 1 - tired.energy);
    };
    const float week = back(his.career.weekFocus);
    if (!physio)
        return L::F("Питание и режим своё делают: неделя вернёт около {0} энергии.", Percent(week));
    const float rest = back(WeekFocus::Rest) - back(WeekFocus::Training);
    if (rest < kNoticed) return {};
    return L::F(his.career.weekFocus == WeekFocus::Rest
                    ? "Отдых вернёт около {0} энергии — это на {1} больше, чем даст любая другая "
                      "неделя."
                    : "Неделя вернёт около {0} энергии. Отдых вместо тренировки добавит сверху ещё "
                      "{1}.",
                Percent(week), Percent(rest));
}

// The physiotherapist, else the dietitian. Without a doctor they warn in his place.
void Recovery(const Affairs& his, Voices& voices) {
    if (his.player.energy >= kRested) return;
    const Employee physio = Employed(his, Personal, "physio");
    const Employee speaker = physio ? physio : Employed(his, Personal, "dietolog");
    if (!speaker) return;
    if (InjuryRisk(his) >= kRisky && !Employed(his, Health, "keep"))
        voices.push_back({speaker.name,
                          L::T("С такой энергией мышцы рвутся куда охотнее. Поберёг бы себя — "
                               "потом лечить дороже."),
                          Warning});
    else if (std::string words = WeeksReturn(his, bool(physio)); !words.empty())
        voices.push_back({speaker.name, std::move(words), Ordinary});
}

// ---- Beside the next match ----

std::string Advice(float gap) {
    return L::T(gap >= LevelGap ? "сыграть от обороны и ловить их на переходах"
                : gap <= -LevelGap ? "идти первым номером: они сядут назад"
                                   : "играть в свою игру и не рисковать на чужой половине");
}

std::string Reading(const Opponent& them, int tier) {
    const float gap = them.strength - them.ownStrength;
    if (tier == 1)
        return L::T(gap >= LevelGap
                        ? "Они сильнее нас, и это видно по составу. Лёгкой прогулки не будет."
                    : gap <= -LevelGap ? "Мы их сильнее. Такие матчи проигрывают только сами."
                                       : "Они нам ровня. Решит тот, кто первым ошибётся.");
    if (tier == 2)
        return L::F("Класс соперника — {0}. {1}", ClubRating::Tier(them.strength, them.inEurope),
                    FormWords(them.form));
    return L::F("Их класс {0} против наших {1}{2}. Против такого выгоднее {3}.",
                ClubRating::Value(them.strength), ClubRating::Value(them.ownStrength),
                FormTail(them.form), Advice(gap));
}

void Scout(const Affairs& his, Voices& voices) {
    const Employee coach = PersonalCoach(his);
    if (coach && his.opponent)
        voices.push_back({coach.name, Reading(*his.opponent, coach.level), Ordinary});
}

// ---- Beside an injury ----

void Surgeon(const Affairs& his, Voices& voices) {
    const int left = his.player.injuryWeeksLeft;
    const Employee surgeon = Employed(his, Health, "back");
    if (!surgeon || left < 1) return;
    std::string line =
        L::F(surgeon.Of({"Лечение идёт своим чередом. Не гони: вернувшийся раньше срока ломается "
                         "второй раз, и уже надолго.",
                         "По моим прикидкам ты в общей группе через {0}. Раньше не проси — не "
                         "отпущу.",
                         "{0} — и ты в общей группе. "}),
             Plural::Weeks(left));
    if (surgeon.level > 2)
        line += L::T(left > 1 ? "Ждать нет времени — часть срока выкупается в «Восстановлении», но "
                                "последнюю неделю не выкупит никто."
                              : "Последнюю неделю не выкупить ничем: её надо просто прожить.");
    voices.push_back({surgeon.name, std::move(line), Warning});
}

// ---- Beside a brand of ill repute ----

void Guard(const Affairs& his, Voices& voices) {
    const Employee guard = Employed(his, Media, "guard");
    if (!guard) return;
    const float taken = 1 - LifestyleService::ScandalShield(his.player, his.pool);
    constexpr const char* kLittle =
        "Шум будет, и разгребать его мне. Много с тебя я не сниму — предупреждаю сразу.";
    const char* line =
        taken < kShieldNamed
            ? guard.Of({kLittle, kLittle,
                        "Скажу до подписи: гасить этот шум мне нечем — держать его ты будешь сам, "
                        "и дома тоже."})
            : guard.Of({"Подпишешь — шум будет. Часть его я на себя возьму, но не весь.",
                        "Такое я разгребаю: {0} удара по настроению снимаю с тебя. Остальное — "
                        "твоё.",
                        "Считай до подписи: из недельного удара по настроению я сниму {0}, "
                        "остальное держишь ты. И дома прочитают всё целиком — на родных мой щит "
                        "не работает."});
    voices.push_back({guard.name, L::F(line, guard.level > 2 ? Percent(taken) : RoughShare(taken)),
                      guard.level > 2 ? Warning : Ordinary});
}

}  // namespace

void For(VoiceCue cue, const Affairs& affairs, Voices& voices) {
    switch (cue) {
        case VoiceCue::WeekChoice:
            Doctor(affairs, voices);
            Trainer(affairs, voices);
            Recovery(affairs, voices);
            break;
        case VoiceCue::Billboard:
            Scout(affairs, voices);
            break;
        case VoiceCue::Injured:
            Surgeon(affairs, voices);
            break;
        case VoiceCue::Weekly:
            WeeklyVoices(affairs, voices);
            break;
        case VoiceCue::Scandal:
            Guard(affairs, voices);
            break;
    }
    OriginVoices::ParentsOnCue(cue, affairs.player, affairs.career, affairs.origin,
                               affairs.opponent && affairs.opponent->bigMatch, voices);
}

std::optional<Voice> Speak(VoiceCue cue, const Affairs& affairs, Random& random) {
    Voices voices;
    For(cue, affairs, voices);
    std::optional<Voice> voice = VoiceService::Pick(voices, random);
    const bool heard =
        voice && (voice->priority > Ordinary || !VoiceService::CueQuiet(cue, affairs.career));
    return heard ? voice : std::nullopt;
}

}  // namespace StaffVoiceService
