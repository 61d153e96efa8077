#include "UI/Screens/Training/TrainingPage.h"

#include <utility>

#include "Core/L.h"
#include "Flow/Deals/Demands.h"
#include "Platform/Toolkit/Toolkit.h"
#include "UI/Kit/RatingTone.h"
#include "UI/Kit/UiMotion.h"
#include "UI/Screens/Training/Growth.h"

using namespace Parts;

void TrainingPage::Fill(Element& page) {
    const Gym gym{Desk(*this)};
    AddHead(page, onSkills ? skills.Head(gym) : attributes.Head(gym));
    Tabs(page, {L::T("Тренировка"), L::T("Навыки")}, onSkills, [this](int chosen) {
        onSkills = chosen == 1;
        Refill();
    });
    if (onSkills)
        skills.Fill(page, gym);
    else
        attributes.Fill(page, gym);
}

void TrainingPage::AddHead(Element& page, const GymHead& texts) {
    Element& head = PageHead(page, onSkills ? L::T("Навыки") : L::T("Тренировка"));
    AddHelp(head, onSkills ? "training.skills" : "training.attributes");
    Element& wallet = head.New("experience");
    shownXp = OpenCareer().hero.xp;
    experience = &Label(wallet, Type::Figure, L::Num(shownXp, "N0"));
    experience->AddClass("rolls");
    Label(wallet, Type::Label, "XP");
    Element& line = Line(head);
    Element& note = Label(line, Type::Label, texts.note);
    if (texts.rating > 0)
        RatingTone::SetNumericText(note, texts.note + " · OVR " + std::to_string(texts.rating));
    Label(line, Type::Note, texts.within);
}

void TrainingPage::Done(const std::string& told) {
    const std::vector<ReportLine>& news = OpenCareer().state.thisWeek.lines;
    const size_t known = news.size();
    GameFlow::RecordDemandGrowth(OpenCareer());
    Growth::Remember(OpenCareer());  // this page tells it
    const int spent = std::exchange(shownXp, OpenCareer().hero.xp) - OpenCareer().hero.xp;
    Page::Done(news.size() > known ? news.back().text : told);  // his club pays for a task
    Element* grown = Toolkit::Root().FindClass("drill--grown");
    if (grown && spent > 0)
        UiMotion::Throw("−" + L::Num(spent, "N0"), *experience, *grown->FindClass("drill__value"));
}
