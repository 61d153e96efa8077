// What it tells is for developers: not shown to players.
#include "Dev/Panel/DevPanel.h"

#include <fmt/format.h>

#include "Dev/Panel/DevCommands.h"
#include "Dev/Panel/FastForward.h"
#include "Flow/Hero.h"
#include "Platform/Rounding.h"
#include "UI/Kit/Parts.h"

using namespace Parts;

void DevPanel::Run(const Command& command) {
    told = command(OpenCareer());
    DevCommands::Apply(OpenCareer(), told);
    Refill();
}

void DevPanel::Do(Element& parent, std::string_view name, Command command) {
    Row(parent, name, [this, command = std::move(command)] { Run(command); }).name = name;
}

void DevPanel::Do(Element& parent, const std::string& name, Range range, AmountCommand command) {
    int& amount = amounts.try_emplace(name, range.first).first->second;
    const auto width = static_cast<float>(range.most - range.least);
    const auto amountAt = [=](float share) { return range.least + RoundToInt(share * width); };
    SliderRow(
        parent, name, static_cast<float>(amount - range.least) / width,
        [=](float share) { return std::to_string(amountAt(share)); },
        [&amount, amountAt](float share) { amount = amountAt(share); });
    Button(Inset(parent), "Применить", [this, &amount, command = std::move(command)] {
        Run([&](Career& career) { return command(career, amount); });
    });
}

void DevPanel::Fill(Element& page) {
    const Career& career = OpenCareer();
    const PlayerState& hero = career.hero;
    PageHead(page, "Разработчик",
             {.back = [this] { Close(); },
              .note = fmt::format("{} {} · OVR {} · {} лет · сезон {}, неделя {}", hero.firstName,
                                  hero.lastName, GameFlow::HeroOvr(career), hero.ageYears,
                                  career.state.season, career.state.week)});
    if (!told.empty()) NoticeLine(page, told, Tone::Good);
    Element& body = Body(page);
    FillTime(body);
    FillHero(body);
    FillCareer(body);
}

void DevPanel::FillTime(Element& body) {
    SectionHead(body, "Время");
    Do(body, "Прожить неделю", [](Career& career) { return FastForward::Weeks(career, 1); });
    Do(body, "Прожить 5 недель", [](Career& career) { return FastForward::Weeks(career, 5); });
    Do(body, "Прожить недель", {1, 60, 10}, FastForward::Weeks);
    Do(body, "Прожить до конца сезона", FastForward::ToSeasonEnd);
    NoticeLine(body,
               "Матчи считает движок, выборы в эпизодах делает автомат. Голы, рейтинг, травмы и "
               "доверие настоящие. Останавливается на событии, предложении, вопросе прессы и "
               "бренде — отвечать за игрока перемотка не имеет права.");
}

void DevPanel::FillHero(Element& body) {
    using namespace DevCommands;
    SectionHead(body, "Уровень");
    Do(body, "Все атрибуты", {1, 99, 60}, SetAllAttributes);
    Do(body, "Подогнать под OVR", {1, 99, 70}, SetOvr);
    Do(body, "Конкурент за место", {1, 99, 55}, SetRival);

    SectionHead(body, "Ресурсы");
    Do(body, "+5000 XP", [](Career& career) { return AddXp(career, 5000); });
    Do(body, "+100 000 денег", [](Career& career) { return AddMoney(career, 100'000); });
    Do(body, "Полная энергия", [](Career& career) { return SetEnergy(career, 1); });
    Do(body, "Выжат (энергия 15%)", [](Career& career) { return SetEnergy(career, 0.15f); });
    Do(body, "Настрой 95%", [](Career& career) { return SetMorale(career, 0.95f); });
    Do(body, "Настрой 30%", [](Career& career) { return SetMorale(career, 0.3f); });
    Do(body, "Репутация", {0, 1200, std::min(1200, OpenCareer().hero.reputation)}, SetReputation);

    SectionHead(body, "Навыки");
    Do(body, "Открыть все навыки позиции", UnlockAllPerks);
    Do(body, "Закрыть все навыки", LockAllPerks);
}

void DevPanel::FillCareer(Element& body) {
    using namespace DevCommands;
    SectionHead(body, "Отношения");
    Do(body, "Доверие клуба 85", [](Career& career) { return SetTrust(career, 85, 85, 85); });
    Do(body, "Доверие клуба 20", [](Career& career) { return SetTrust(career, 20, 20, 20); });
    Do(body, "Доверие сборной", {0, 100, OpenCareer().data.national.trust}, SetNationalTrust);

    SectionHead(body, "Карьера");
    Do(body, "Прожить год (старение)", AgeOneYear);
    Do(body, "Предложение от клуба силы", {30, 95, 70}, [](Career& career, int strength) {
        return OfferFromClub(career, static_cast<float>(strength));
    });
    Do(body, "Травма на 3 недели", [](Career& career) { return Injure(career, 3); });
    Do(body, "Снять травму", [](Career& career) { return Injure(career, 0); });
}
