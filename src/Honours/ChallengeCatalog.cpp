#include "Honours/ChallengeCatalog.h"

#include "Platform/Lists.h"

namespace ChallengeCatalog {

std::span<const ChallengeDef> All() {
    using Countries = ChallengeCountries;
    using Goal = ChallengeGoal;
    using enum ChallengeDeadline;
    static constexpr ChallengeDef kAll[] = {
        {.id = "from_bottom",
         .title = "Из низов",
         .description =
             "Начни в слабейшем клубе третьего по силе дивизиона и не уходи из него, пока "
             "не поднимешь клуб наверх.",
         .startText = "Слабейший клуб третьего по силе дивизиона выбранной страны, происхождение "
                      "«Обычный путь»",
         .goalText = "Выйти с этим клубом в высший дивизион",
         .originId = "standard",
         .countries = Countries::WithThirdDivision,
         .weakestThirdDivisionClub = true,
         .goal = Goal::PromoteStartClub,
         .deadlineKind = Seasons,
         .deadline = 9,
         .silverBy = 6,
         .goldBy = 5},
        {.id = "late_start",
         .title = "Поздний старт",
         .description = "Ты пришёл в футбол позже остальных. Докажи, что до сборной можно дойти и "
                        "так.",
         .startText = "Происхождение «Поздний старт», страна с крепким чемпионатом",
         .goalText = "Сыграть матч за сборную",
         .originId = "latebloomer",
         .countries = Countries::NotableLeague,
         .goal = Goal::NationalCap,
         .deadlineKind = Age,
         .deadline = 24,
         .silverBy = 23,
         .goldBy = 22},
        {.id = "second_chance",
         .title = "Второй шанс",
         .description = "Академия тебя отпустила. Вернись домой и стань лучшим игроком высшего "
                        "дивизиона своей страны.",
         .startText = "Происхождение «Второй шанс», страна с крепким чемпионатом",
         .goalText = "Стать игроком сезона в высшем дивизионе своей страны",
         .originId = "secondchance",
         .countries = Countries::NotableLeague,
         .goal = Goal::PlayerOfSeasonTop,
         .deadlineKind = Age,
         .deadline = 28,
         .silverBy = 25,
         .goldBy = 24},
        {.id = "scorer",
         .title = "Бомбардир",
         .description = "Только голы. Страну и клуб выбираешь сам.",
         .startText = "Нападающий, происхождение «Обычный путь»; страна и клуб — свободно",
         .goalText = "Забить 250 голов за клубы",
         .originId = "standard",
         .positionId = "st",
         .goal = Goal::CareerGoals,
         .bar = 250,
         .deadlineKind = Age,
         .deadline = 28,
         .silverBy = 26,
         .goldBy = 25},
        {.id = "one_club",
         .title = "Один клуб",
         .description = "Десять сезонов в клубе первого контракта: без переходов и аренд. И хотя "
                        "бы один титул.",
         .startText = "Происхождение «Обычный путь», страна не из слабейших; клуб первого "
                      "контракта — твой клуб",
         .goalText = "10 сезонов в одном клубе и титул чемпиона дивизиона",
         .originId = "standard",
         .countries = Countries::NoTinyLeague,
         .goal = Goal::OneClubTitle,
         .bar = 10,
         .deadlineKind = Seasons,
         .deadline = 10,
         .silverBy = 1,
         .goldBy = 2,
         .medalsToUnlock = 2},
        {.id = "legionnaire",
         .title = "Легионер",
         .description = "Начни вдали от больших лиг и доберись до титула в одной из пяти "
                        "сильнейших стран Европы.",
         .startText = "Страна вне пяти сильнейших в Европе, происхождение «Обычный путь»",
         .goalText = "Стать чемпионом высшего дивизиона страны из топ-5 Европы",
         .originId = "standard",
         .countries = Countries::OutsideTop5Europe,
         .goal = Goal::ChampionTop5,
         .deadlineKind = Age,
         .deadline = 29,
         .silverBy = 27,
         .goldBy = 26,
         .medalsToUnlock = 2},
        {.id = "small_nation",
         .title = "Малая сборная",
         .description = "Сборная, от которой никто ничего не ждёт. Выиграй с ней турнир.",
         .startText = "Страна со слабой сборной, происхождение «Обычный путь»",
         .goalText = "Выиграть турнир со сборной",
         .originId = "standard",
         .countries = Countries::WeakNational,
         .goal = Goal::NationalTournament,
         .deadlineKind = Age,
         .deadline = 34,
         .silverBy = 28,
         .goldBy = 26,
         .medalsToUnlock = 4},
        {.id = "ballon_dor",
         .title = "Золотой мяч",
         .description = "От тебя ждут всего и сразу. Войди в тройку лучших игроков мира, пока "
                        "тебя ещё зовут вундеркиндом, а выиграешь сам мяч — будет золото.",
         .startText = "Происхождение «Вундеркинд»",
         .goalText = "Попасть в тройку Золотого мяча",
         .originId = "prodigy",
         .goal = Goal::BallonDor,
         .deadlineKind = Age,
         .deadline = 28,
         .silverBy = 26,
         .goldBy = 28,
         .medalsToUnlock = 4},
    };
    return kAll;
}

const ChallengeDef* Find(std::string_view id) {
    const auto all = All();
    return FindById(all, id);
}

}  // namespace ChallengeCatalog
