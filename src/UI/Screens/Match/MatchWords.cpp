#include "UI/Screens/Match/MatchWords.h"

#include "Core/L.h"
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
