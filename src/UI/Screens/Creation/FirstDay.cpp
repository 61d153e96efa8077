#include "UI/Screens/Creation/FirstDay.h"

#include "Core/L.h"
#include "Flow/Due.h"
#include "Flow/Hero.h"
#include "Hero/OriginService.h"
#include "Honours/HeirService.h"
#include "Platform/Lists.h"
#include "Platform/Preferences.h"
#include "Save/HallOfFame.h"
#include "UI/Art/ClubTheme.h"
#include "UI/Art/HeirArt.h"
#include "UI/Art/ShirtBack.h"
#include "UI/Kit/BackKey.h"
#include "UI/Kit/ClubLook.h"
#include "UI/Kit/Parts.h"
#include "UI/Kit/Portraits.h"
#include "UI/Screens/CareerScreen.h"

using namespace Parts;

static std::vector<std::string> AboutFather(const Career& career) {
    const CareerState& state = career.state;
    std::vector<std::string> frames = {
        HeirService::IntroLine(state.father),
        HeirService::ClubLine(state.father, state.clubId, career.World().ClubName(state.clubId))};
    std::erase(frames, "");
    return frames;
}

// Whose son or pupil he is comes first.
static std::vector<std::string> StoryOf(const Career& career) {
    std::vector<std::string> frames = AboutFather(career);
    const OriginDef* origin = GameFlow::PlayerOrigin(career);
    std::vector<std::string> past = OriginIntro::Frames(
        origin, career.hero.FullName(),
        WorldContext::CountryName(career.content.world.FindCountry(career.state.countryId)));
    // It ends with his first day at the club that raised him: not if he has signed elsewhere.
    if (!past.empty() && origin->startOfferOwnClub &&
        !OriginService::IsHomeClub(career.hero, career.state.clubId))
        past.pop_back();
    frames.insert(frames.end(), past.begin(), past.end());
    return frames;
}

static std::string StoryTitle(const Career& career) {
    const FatherRecord& father = career.state.father;
    if (father.key > 0) return L::T(father.pupil ? "Воспитанник" : "Наследник");
    return L::T(GameFlow::PlayerOrigin(career)->displayName);
}

constexpr std::string_view kAhead = "first-day";  // of which career

bool FirstDay::IsAhead(const Career& career) {
    return Preferences::GetText(kAhead, "none") == career.state.careerUid;
}
void FirstDay::End(const Career& career) {
    if (IsAhead(career)) Preferences::Delete(kAhead);
}

void FirstDay::Begin(CareerScreen& screen) {
    Preferences::SetText(kAhead, screen.career->state.careerUid);
    const std::vector<std::string> frames = StoryOf(*screen.career);
    screen.CloseAll();
    if (frames.empty())
        screen.Open<DebutPage>();
    else
        screen.Open<OriginIntroPage>(frames);
}

// ---- The story ----

// It hangs in the hall.
static std::string ShirtClubOf(const FatherRecord& father) {
    const HallEntry* card = FirstOf(HallOfFame::Read(), [&](const HallEntry& one) {
        return one.finishedUnixTime == father.key;
    });
    return card ? card->ShirtClubId() : father.clubId;
}

// He wears what the man before him wore.
static void AddShirt(Element& page, const Career& career) {
    const FatherRecord& father = career.state.father;
    const ClubIdentity look = career.World().ClubCrest(ShirtClubOf(father));
    ClubTheme::Apply(page, look);
    AddHeir(page, look, father.shirtNumber > 0 ? father.shirtNumber : career.hero.shirtNumber,
            father.pupil ? "" : career.hero.lastName, career.hero.portraitId);
}

void OriginIntroPage::Fill(Element& page) {
    const OriginDef& origin = *GameFlow::PlayerOrigin(OpenCareer());
    const bool last = shown + 1 == frames.size();
    if (shown < AboutFather(OpenCareer()).size())
        AddShirt(page, OpenCareer());
    else
        page.New("origin__art origin__art--" + origin.id);
    Element& body = page.New("origin-intro__body");
    Element& head = Line(body);
    Label(head, Type::Title, StoryTitle(OpenCareer())).SetRole("heading");
    Label(head, Type::Verb, std::to_string(shown + 1) + " / " + std::to_string(frames.size()));
    Element& progress = body.New("origin-intro__progress");
    for (size_t i = 0; i < frames.size(); ++i)
        progress.New(i <= shown ? "origin-intro__part origin-intro__part--on"
                                : "origin-intro__part");
    body.NewLabel("origin-intro__text t-body is-strong", frames[shown]).SetRole("status");
    Element& ticket = Ticket(page);
    ticket.name = "frame-" + std::to_string(shown);
    if (!last) CardAside(ticket, L::T("Пропустить всё"), [this] { End(); }).name = "intro-skip";
    Move(ticket, L::T(last ? "Начать" : "Далее"), [this, last] {
        if (last) return End();
        ++shown;
        Refill();
    }).name = "intro-next";
}

bool OriginIntroPage::StepBack() {
    if (shown == 0) {
        BackKey::Refuse();
    } else {
        --shown;
        Refill();
    }
    return true;
}
void OriginIntroPage::End() {
    CareerScreen& screen = Screen();
    Close();
    screen.Open<DebutPage>();
}

// ---- The debut ----

void DebutPage::Fill(Element& page) {
    Career& career = OpenCareer();
    const PlayerState& hero = career.hero;
    const WorldContext world = career.World();
    const ClubIdentity look = world.ClubCrest(career.state.clubId);
    ClubTheme::Apply(page, look);
    page.New("debut__rays");
    Label(page, Type::Title, L::T("ТВОЙ ПУТЬ НАЧИНАЕТСЯ")).AddClass("debut__heading");
    Element& portrait = page.New("debut__portrait");
    portrait.NewLabel(
        hero.shirtNumber < 10 ? "debut__number debut__number--alone t-kit" : "debut__number t-kit",
        std::to_string(hero.shirtNumber));
    Portraits::RenderHero(portrait.New("debut__face"), hero, look);
    Element& identity = page.New("debut__identity");
    identity.NewLabel("debut__first t-label", hero.firstName);
    identity.NewLabel("debut__name t-poster fit", hero.lastName);
    const PositionDef* position = GameFlow::PlayerPosition(career);
    identity.NewLabel("debut__role t-body is-strong",
                      position ? L::T(position->displayName) : L::T("ФУТБОЛИСТ"));

    Element& ticket = Ticket(page);
    Element& facts = CardFacts(ticket);
    facts.AddClass("debut__club");
    ClubLook::Crest(facts, world, career.state.clubId, 48);
    Element& copy = facts.New("debut__copy");
    Label(copy, Type::Label, L::T("ПЕРВЫЙ КОНТРАКТ"));
    Label(copy, Type::Verb, world.ClubName(career.state.clubId)).AddClass("fit");
    facts.New<ShirtBack>("shirt-back debut__kit").Set(look, hero.shirtNumber);
    Label(facts, Type::Note, L::T("Первая подпись. Первый клуб. Твоя история."), Tone::Quiet)
        .AddClass("debut__caption");
    Move(ticket, L::T("Начать путь"), [&career] { GameFlow::ShowCareer(career); }).name =
        "debut-go";
}
