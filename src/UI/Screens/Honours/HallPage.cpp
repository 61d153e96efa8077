#include "UI/Screens/Honours/HallPage.h"

#include <algorithm>

#include "Core/L.h"
#include "Core/Plural.h"
#include "Data/CrestPackService.h"
#include "Honours/CareerLegacy.h"
#include "Honours/HeirService.h"
#include "Platform/Text.h"
#include "UI/Art/FramedShirt.h"
#include "UI/Kit/ClubLook.h"
#include "UI/Kit/Parts.h"
#include "UI/Kit/UiMotion.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Honours/Challenges.h"
#include "UI/Screens/Honours/FinishedCareer.h"
#include "UI/Screens/Honours/HeirPage.h"

using namespace Parts;

namespace {

void AddFigures(Element& identity, const FinishedCareer& career) {
    Element& figures = Figures(identity);
    Figure(figures, std::to_string(career.seasons), L::T("СЕЗОНЫ"));
    Figure(figures, std::to_string(career.matches), L::T("МАТЧИ"));
    Figure(figures, std::to_string(career.goals), L::T("ГОЛЫ"));
    Figure(figures, career.caps > 0 ? std::to_string(career.caps) : "—", L::C("матчи", "СБОРНАЯ"));
}

void AddTrophies(Element& card, const FinishedCareer& career, int worldPlace) {
    if (career.trophies.empty() && worldPlace < 1) return;
    Element& shelf = Shelf(card);
    for (const WonTrophy& trophy : career.trophies)
        PaintTrophy(ShelfItem(shelf, trophy.count, trophy.name), trophy);
    if (worldPlace > 0)
        ShelfItem(shelf, "", L::T("ЛУЧШЕЕ В МИРЕ"))
            .NewLabel("hall__place t-name", "#" + std::to_string(worldPlace));
}

std::string FamilyOf(const HallEntry& entry) {
    if (entry.heirOfKey < 1 || entry.heirOfName.empty()) return {};
    return L::F(entry.heirPupil ? "Учитель — {0} · поколение {1}" : "Отец — {0} · поколение {1}",
                entry.heirOfName, entry.generation);
}

std::string AfterwardsOf(const HallEntry& entry, const Content& content) {
    const std::vector<std::string> key = Text::Split(entry.afterCareerKey, ':');
    const OriginDef* origin = key.size() > 1 ? content.FindOrigin(key[1]) : nullptr;
    const std::string line = CareerLegacy::AfterLine(entry.afterCareerKey, origin);
    return line.empty() ? entry.afterCareer : line;
}

}  // namespace

void HallPage::Fill(Element& page) {
    PageHead(page, L::T("Зал славы"), {.back = [this] { Close(); }});
    ScrollView& list = Body(page, "hall-list");
    if (entries.empty()) {
        Element& wall = list.New("hall__card hall__card--empty");
        wall.New<FramedShirt>();
        Label(wall, Type::Body,
              L::T("Здесь пока никого. Доиграй карьеру до конца — и она останется тут навсегда."));
        return;
    }
    const auto newest = std::max_element(entries.begin(), entries.end(), [](auto& a, auto& b) {
        return a.finishedUnixTime < b.finishedUnixTime;
    });
    // One ticket a page: the greatest of those who can be followed.
    bool ticket = true;
    for (const HallEntry& entry : entries) {
        const bool heir = HeirService::Available(entry, Screen().content.world);
        Element& card = AddCard(list, entry, heir && ticket);
        ticket &= !heir;
        if (first == Newest && &entry == &*newest)
            list.After(0, [&list, &card] { list.ScrollTo(card); });
    }
    first = Greatest;  // from now on he scrolls himself
    UiMotion::StaggerReveal(list, 5, 8);
}

Element& HallPage::AddCard(Element& list, const HallEntry& entry, bool ticket) {
    const Content& content = Screen().content;
    const FinishedCareer career = Summary(entry, content.world);
    Element& card = list.New(career.IsStar() ? "hall__card hall__card--star" : "hall__card");
    Element& hero = card.New("hall__hero");
    const std::string& club = entry.ShirtClubId();
    hero.New<FramedShirt>(ClubLook::ResolveClubIdentity({&content.world, nullptr}, club),
                          content.world.crestFigures, CrestPackService::Resolve(club), career.rank);
    Element& identity = hero.New("hall__identity");
    identity.NewLabel("t-verb fit", career.firstName);
    identity.NewLabel("hall__name t-figure fit", career.lastName);
    Label(identity, Type::Head, career.verdict, career.IsStar() ? Tone::Gold : Tone::Quiet)
        .AddClass("hall__rank");
    AddFigures(identity, career);
    AddTrophies(card, career, entry.bestWorldPlace);

    Element& words = card.New("hall__words");
    const std::string challenge = Challenges::HallLine(entry.challengeId, entry.challengeMedal);
    if (!challenge.empty())
        Label(words, Type::Strong, challenge, entry.challengeMedal > 0 ? Tone::Gold : Tone::Quiet);
    if (const std::string family = FamilyOf(entry); !family.empty())
        Label(words, Type::Strong, family);
    if (const std::string now = AfterwardsOf(entry, content); !now.empty())
        Label(words, Type::Body, now);
    if (const std::string last = ClubOf(entry, entry.clubId, content.world); !last.empty())
        Label(words, Type::Note,
              L::F("Закончил карьеру в «{0}» в {1}", last, Plural::Age(career.age)), Tone::Quiet);

    const Tap send = [career] { SendText(career); };
    const Tap goOn = [this, entry] { Screen().Open<HeirPage>(entry); };
    if (ticket) {
        Element& paper = Card(card);
        CardAside(paper, L::T("Отправить текст"), send).name = "hall-send";
        Move(paper, L::T("Продолжить династию"), goOn).name = "hall-heir";
        return card;
    }
    Element& ways = card.New("hall__ways");
    Button(ways, L::T("Отправить текст") + " ›", send, {.link = true});
    if (HeirService::Available(entry, content.world))
        Button(ways, L::T("Продолжить династию") + " ›", goOn, {.link = true});
    return card;
}
