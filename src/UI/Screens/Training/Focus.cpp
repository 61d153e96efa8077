#include "UI/Screens/Training/Focus.h"

#include <algorithm>

#include "Core/L.h"
#include "Deals/TrainerService.h"
#include "Flow/Deals/People.h"
#include "Hero/DevelopmentFocusService.h"
#include "Hero/TrainingService.h"
#include "Platform/Lists.h"
#include "UI/Kit/HelpSeen.h"
#include "UI/Kit/RatingTone.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Ways.h"

using namespace Parts;

namespace {

constexpr int kBest = TrainingService::BestAttribute;

// What a week of training brings, and how much of it comes from the trainer.
std::string WeeklyGain(const Gym& gym) {
    const auto xp = TrainerService::WeeklyXp(WeekFocus::Training, gym.career.hero, gym.career.state,
                                             gym.Balance(), gym.Origin());
    const int focused = DevelopmentFocusService::WeeklyToFocus(xp);
    return xp.byTrainer < 1 ? L::F("+{0} XP в фокус за тренировочную неделю", focused)
                            : L::F("+{0} XP в фокус за тренировочную неделю, из них {1} от тренера",
                                   focused, xp.byTrainer);
}

}  // namespace

void AddFocus(Element& body, const Gym& gym) {
    const PlayerState& hero = gym.career.hero;
    const int chosen = DevelopmentFocusService::Selected(hero);
    const auto attribute = static_cast<AttributeType>(chosen);
    Element& focus = body.New("focus");
    Label(focus, Type::Note, L::T("Фокус развития"));
    Element& line = focus.New("focus__line");
    Label(line, Type::Name, chosen < 0 ? L::T("Выбрать атрибут") : AttributeNames::Ru(attribute));
    Button(focus, L::T("Изменить"), [gym] { gym.screen.Open<FocusPicker>(gym); });
    if (chosen < 0) {
        Bar(focus, 0);
        Label(focus, Type::Note, WeeklyGain(gym));
        return;
    }
    const int value = hero.attributes[static_cast<size_t>(chosen)];
    const bool done = value >= kBest;
    RatingTone::SetNumericText(
        Label(line, Type::Value, {}),
        done ? L::T("МАКС") : std::to_string(value) + " → " + std::to_string(value + 1));
    const int price = TrainingService::UpgradeCost(value, attribute, gym.Balance(), gym.Origin());
    const auto collected = static_cast<float>(DevelopmentFocusService::Progress(hero, chosen));
    Bar(focus, done ? 1 : collected / static_cast<float>(std::max(1, price)), {.tone = Tone::Now});
    Label(focus, Type::Note,
          done ? L::T("Потолок достигнут — выбери другой атрибут") : WeeklyGain(gym));
}

// He is hired among the people of his profile, where nobody looks for experience: told until he has
// been there.
void AddTrainer(Element& body, const Gym& gym) {
    static constexpr std::string_view kTip = "gym-trainer";
    if (gym.career.state.personalCoach || HelpSeen::IsSeen(kTip)) return;
    const std::vector<Specialist> trainers = GameFlow::Candidates(gym.career, PeopleRole::Coach);
    if (!FirstOf(trainers, [](const Specialist& one) { return one.blocker.empty(); })) return;
    NoticeLine(body, L::T("Личный тренер добавляет XP к каждой тренировочной неделе."), Tone::Plain,
               [gym] {
                   HelpSeen::MarkSeen(kTip);
                   OpenPerson(gym.screen, PeopleRole::Coach);
               })
        .name = kTip;
}

void FocusPicker::Fill(Element& sheet) {
    const PlayerState& hero = gym.career.hero;
    const int chosen = DevelopmentFocusService::Selected(hero);
    sheet.NewLabel("sheet__title", L::T("Фокус развития"));
    sheet.NewLabel(
        "sheet__text",
        L::T("Часть XP с тренировок и весь бонус личного тренера идут в выбранный атрибут. "
             "При смене фокуса прогресс сохраняется."));
    Element& list = Body(sheet);
    const TrainingService::Craft craft = {gym.Position(), gym.career.content.moments};
    for (const AttributeType attribute :
         TrainingService::Attributes(craft, hero.attributes, gym.Balance())) {
        const int number = static_cast<int>(attribute),
                  value = hero.attributes[static_cast<size_t>(number)];
        if (value >= kBest) continue;
        Element& pick = Pick(list, AttributeNames::Ru(attribute),
                             [this, number] { Choose(number + 1); }, {.on = number == chosen});
        RatingTone::Apply(Label(pick, Type::Value, std::to_string(value)), value);
    }
    Element& ticket = Ticket(sheet);
    if (chosen >= 0) CardAside(ticket, L::T("Без фокуса"), [this] { Choose(0); });
    Move(ticket, L::T("Закрыть"), [this] { Close(); }, {.done = true});
}

void FocusPicker::Choose(int focus) {
    gym.career.hero.developmentFocus = focus;
    Close();
    gym.Done();
}
