#include "UI/Screens/Honours/ChallengesPage.h"

#include "Core/L.h"
#include "Honours/ChallengeCatalog.h"
#include "Honours/GlobalAchievements.h"
#include "Save/AlbumFile.h"
#include "UI/Art/AchievementBadge.h"
#include "UI/Art/ChallengeMedal.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Honours/ChallengePage.h"
#include "UI/Screens/Honours/Challenges.h"

using namespace Parts;

void ChallengesPage::Fill(Element& page) {
    const GlobalAchievementBook& book = GlobalAchievements::Read();
    PageHead(page, L::T("Испытания"),
             {.back = [this] { Close(); },
              .note = L::T("Карьера с заданным стартом и целью со сроком. Не успел — карьера "
                           "заканчивается.")});
    const auto all = ChallengeCatalog::All();
    Label(page, Type::Strong,
          L::F("Пройдено с медалью: {0} из {1}", GlobalAchievements::MedalCount(book), all.size()))
        .AddClass("challenges__count");
    Element& list = Body(page, "challenges-list");
    for (const ChallengeDef& challenge : all)
        AddCard(list, challenge, book);
}

void ChallengesPage::AddCard(Element& list, const ChallengeDef& challenge,
                             const GlobalAchievementBook& book) {
    const bool open = GlobalAchievements::ChallengeUnlocked(book, challenge);
    const int best = GlobalAchievements::BestMedal(book, challenge.id);
    Element& card = list.NewButton("challenge");
    card.name = "challenge-card-" + std::string(challenge.id);
    card.ToggleClass("challenge--locked", !open);
    Challenges::AddEmblem(card, challenge);
    Element& copy = card.New("challenge__copy");
    Label(copy, Type::Name, L::T(challenge.title)).AddClass("fit");
    Label(copy, Type::Note, L::T(challenge.goalText)).AddClass("challenge__goal");
    if (open) {
        Label(copy, Type::Note, L::F("Срок: {0}", Challenges::DeadlineOf(challenge)));
    } else {
        const int medals = GlobalAchievements::MedalCount(book);
        Label(copy, Type::Note,
              L::F("Медали для открытия: {0} / {1}", medals, challenge.medalsToUnlock));
        Bar(copy, static_cast<float>(medals) / static_cast<float>(challenge.medalsToUnlock));
    }
    if (best > 0) {
        card.AddClass(AchievementBadge::ClassOf(ChallengeMedal::TierOf(best)));
        Challenges::AddMedal(card, best);
    } else {
        card.NewLabel("challenge__arrow t-name", "›");
    }
    card.OnClick([this, &challenge] { Screen().Open<ChallengePage>(challenge, false); });
}
