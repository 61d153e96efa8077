#include "UI/Screens/Match/MatchWords.h"

#include <cstdlib>

#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Match/MatchChronicle.h"
#include "Match/MatchMark.h"
#include "Platform/Text.h"
#include "Season/SeasonStakes.h"
#include "UI/Screens/Match/LiveMatch.h"

std::string MatchWords::TeamName(const MatchSetup& setup) {
    return setup.teamName.empty() ? std::string(L::T("Твоя команда")) : setup.teamName;
}
std::string MatchWords::OpponentName(const MatchSetup& setup) {
    return setup.opponentName.empty() ? std::string(L::T("Соперник")) : setup.opponentName;
}

std::string MatchWords::Occasion(const MatchSetup& setup) {
    if (setup.greatDay.Exists()) return setup.greatDay.name;
    const std::string note(L::T(MatchMarkText::Note(setup.mark)));
    return note.empty() && setup.stakes ? SeasonStakes::Title(*setup.stakes) : note;
}

std::vector<std::string> MatchWords::Opening(const MatchSetup& setup) {
    std::vector<std::string> lines;
    const std::string why = setup.stakes ? SeasonStakes::Why(*setup.stakes) : "";
    const std::string_view venue = setup.neutral  ? L::T("на нейтральном поле")
                                   : setup.isHome ? L::T("дома")
                                                  : L::T("в гостях");
    const std::string whistle =
        setup.opponentName.empty()
            ? std::string(L::T("Стартовый свисток. Удачи!"))
            : L::F("Соперник — «{0}» ({1}). Стартовый свисток!", setup.opponentName, venue);
    const GreatDay& day = setup.greatDay;
    lines.push_back(Text::Sentences(
        {day.Exists() ? Text::UpperFirst(day.name) + "." : "", day.meaning, why, whistle}));

    std::vector<std::string> mates, partners;
    for (const auto& [name, club] : setup.formerTeammates)
        mates.push_back(L::F("{0} (вы играли вместе в клубе «{1}»)", name, club));
    for (const auto& [name, club] : setup.nationalPartners)
        partners.push_back(name);
    if (!mates.empty())
        lines.push_back(L::F("В составе соперника — {0}.", Text::Join(mates, ", ")));
    if (!partners.empty())
        lines.push_back(
            L::F("Партнёры по сборной в составе соперника: {0}.", Text::Join(partners, ", ")));
    return lines;
}

std::string MatchWords::CoachShout(const KnownMatch& match, int lead, bool discouraged, bool first,
                                   std::vector<std::string>& told) {
    static constexpr const char* kDiscouraged[] = {
        "Тренер подбадривает с бровки: «Не вешай нос, играй проще — следующий момент твой!»",
        "Тренер подзывает тебя рукой: «Забыл? Я тоже. Играй».",
        "Тренер кричит тебе с бровки: «Проще! Ещё проще!»",
        "Тренер показывает тебе на мяч: «Вот он. Следующий тоже твой».",
    };
    static constexpr const char* kTense[] = {
        "Тренер кричит с бровки: «Соберитесь, последние минуты решают всё!»",
        "Тренер кричит с бровки: «Кто сядет, тот завтра бегает!»",
        "Тренер стучит по часам: «Они ещё идут!»",
        "Тренер кричит с бровки: «Считать будем потом. Играть!»",
    };
    static constexpr const char* kBehind[] = {
        "Тренер машет руками с бровки: «Выше прессинг, нужно сравнивать!»",
        "Тренер машет руками с бровки: «Вперёд! Сзади нас никто не ждёт!»",
        "Тренер показывает на чужие ворота: «Вон они. Для тех, кто забыл».",
        "Тренер кричит с бровки: «Мяч вперёд, ноги за ним!»",
    };
    static constexpr const char* kAhead[] = {
        "Тренер хлопает у бровки: «Отлично, держим темп и не садимся глубоко!»",
        "Тренер кричит с бровки: «Кто разрешил отходить назад?»",
        "Тренер показывает на табло: «Красиво. Теперь так же, но дольше».",
        "Тренер кричит с бровки: «Ещё один, и я сяду!»",
    };
    const int difference = match.team - match.opponent;
    const auto any = [&told](const auto& shouts) {
        return std::string(L::T(MatchChronicle::LeastRead(shouts, told)));
    };
    if (discouraged) return any(kDiscouraged);
    if (match.IsTense() && std::abs(lead) <= 1) return any(kTense);
    if (match.minute >= 62 && lead < 0) return any(kBehind);
    if (match.minute >= 55 && lead > 0 && difference > 0 && first) return any(kAhead);
    return {};
}

std::string MatchWords::Standing(const LiveMatch& match) {
    const KnownMatch& known = match.Known();
    const MatchSetup& setup = match.Setup();
    const bool ownLeft = match.Setup().OwnOnBoardLeft();
    const std::string own = TeamName(setup), rival = OpponentName(setup);
    const std::string score = ownLeft ? L::F("{0}:{1}", known.team, known.opponent)
                                      : L::F("{0}:{1}", known.opponent, known.team);
    return std::to_string(known.minute) + "′ " + (ownLeft ? own : rival) + " " + score + " " +
           (ownLeft ? rival : own);
}

std::string MatchWords::Period(const LiveMatch& match) {
    struct Part {
        const char *rest, *play;  // the break, and what follows it
    };
    static constexpr Part kParts[] = {{"", "1-Й ТАЙМ"},
                                      {"ПЕРЕРЫВ", "2-Й ТАЙМ"},
                                      {"ПЕРЕД ДОП. ВРЕМЕНЕМ", "1-Й ДОП. ТАЙМ"},
                                      {"СМЕНА ВОРОТ", "2-Й ДОП. ТАЙМ"}};
    const auto part = [](MatchBreak one) { return kParts[static_cast<size_t>(one)]; };
    if (match.Now() == LiveMatch::Scene::Result) return L::T("МАТЧ ОКОНЧЕН");
    if (match.Now() == LiveMatch::Scene::Break) return L::T(part(match.Break()).rest);
    return L::T(part(match.Known().after).play);
}

std::string MatchWords::DecisionTitle(const PendingMoment& moment) {
    if (moment.penalty)
        return moment.penalty->step == 0 ? L::T("ПЕНАЛЬТИ — КУДА БЬЁШЬ:")
                                         : L::T("ПЕНАЛЬТИ — КАК БЬЁШЬ:");
    if (moment.isChainStep) return L::T("МЯЧ У ТЕБЯ — ЧТО ДАЛЬШЕ:");
    const bool ownSetPiece =
        moment.setPiece != SetPieceRole::None && moment.category != MomentCategory::Defense;
    const std::string_view category =
        ownSetPiece                                     ? L::T("СТАНДАРТ")
        : moment.category == MomentCategory::Attack     ? L::T("АТАКА")
        : moment.category == MomentCategory::Playmaking ? L::T("СОЗИДАНИЕ")
        : moment.category == MomentCategory::Defense    ? L::T("ОБОРОНА")
                                                        : L::T("КЛЮЧЕВОЙ МОМЕНТ");
    return L::F("{0} — ТВОЁ РЕШЕНИЕ:", category);
}

std::string MatchWords::Name(MatchTempo tempo) {
    return tempo == MatchTempo::Attack   ? L::T("Атака")
           : tempo == MatchTempo::Defend ? L::T("Оборона")
                                         : L::T("Баланс");
}
std::string MatchWords::Note(MatchTempo tempo) {
    return tempo == MatchTempo::Attack
               ? L::T(
                     "Больше атак — больше шансов забить самому. Слабого прижимаешь к его "
                     "воротам, против сильного рискуешь пропустить.")
           : tempo == MatchTempo::Defend
               ? L::T(
                     "Больше моментов в обороне — чаще срываешь атаки. Но мяч чаще у соперника: "
                     "против слабого это лишнее, против сильного выручает.")
               : L::T("Атаки и обороны поровну.");
}
std::string MatchWords::Name(MatchIntensity intensity) {
    return intensity == MatchIntensity::Slow   ? L::T("Медленно")
           : intensity == MatchIntensity::Fast ? L::T("Быстро")
                                               : L::C("интенсивность", "Обычно");
}
std::string MatchWords::Note(MatchIntensity intensity) {
    return intensity == MatchIntensity::Slow
               ? L::T("Бережёшь силы, но моментов меньше — реже влияешь на матч.")
           : intensity == MatchIntensity::Fast
               ? L::T("Больше моментов и влияния — но силы уходят быстрее.")
               : L::T("Обычный расход сил и обычное число моментов.");
}

std::string MatchWords::OffPitch(const LiveMatch& match) {
    const KnownMatch& known = match.Known();
    if (known.exit == MatchExit::SentOff || known.exit == MatchExit::Injured)
        return L::F("Ты уже вне игры. Ушёл на {0}-й.", known.leftMinute);
    if (known.entered)
        return known.leftMinute > 0
                   ? L::F("Матч ты досматриваешь со скамейки. Ушёл на {0}-й.", known.leftMinute)
                   : std::string(L::T("Матч ты досматриваешь со скамейки."));
    const std::string& replaced = match.Setup().replacingName;
    return replaced.empty()
               ? std::string(L::T("Ты на скамейке. Тренер решит по ходу матча."))
               : L::F("Ты на скамейке. Место на поле тебе уступит {0}.", Text::Surname(replaced));
}
