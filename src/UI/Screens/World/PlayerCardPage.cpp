#include "UI/Screens/World/PlayerCardPage.h"

#include "Context/LeagueIds.h"
#include "Core/L.h"
#include "Core/Money.h"
#include "Core/Plural.h"
#include "Flow/Hero.h"
#include "Platform/Lists.h"
#include "Platform/Text.h"
#include "Press/PressColumnService.h"
#include "UI/Art/CountryFlags.h"
#include "UI/Art/SeasonTrophyArt.h"
#include "UI/Kit/ClubLook.h"
#include "UI/Kit/Portraits.h"
#include "UI/Kit/RatingTone.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Ways.h"
#include "UI/Screens/World/Deeds.h"
#include "World/WorldPlayerCard.h"
#include "World/WorldStatsService.h"

using namespace Parts;

Tap ToPlayer(CareerScreen& screen, NamedPlayer player) {
    if (player.id < 1) return {};
    return [&screen, player = std::move(player)] {
        screen.Open<PlayerCardPage>(player, Dossier::On(screen));
    };
}

Tap ToPlayer(CareerScreen& screen, int playerId) {
    if (playerId < 1) return {};
    const WorldPlayerCard card = WorldPlayerCard::Find(screen.career->data.world, playerId, {}, {});
    return card.hasData ? ToPlayer(screen, {playerId, card.name, card.clubId}) : Tap();
}

namespace {

std::string About(const WorldPlayerCard& card, const WorldDef& world) {
    std::string about = Plural::Age(card.age) + " · " + card.position;
    const CountryDef* country = world.FindCountry(card.nat);
    return country ? about + " · " + WorldContext::CountryName(country) : about;
}

void AddLevel(Element& body, const WorldPlayerCard& card, int own) {
    if (!card.hasData || card.retired) return;
    Element& scale = body.New("scale");
    Element& his = scale.New("scale__side");
    Label(his, Type::Label, "OVR");
    RatingTone::Apply(Label(his, Type::Poster, std::to_string(card.ovr)), card.ovr);
    if (own < 1) return;
    Label(scale, Type::Head, "VS", Tone::Quiet).AddClass("scale__versus");
    Element& yours = scale.New("scale__side scale__side--end");
    Label(yours, Type::Label, L::T("Твой OVR"));
    Label(yours, Type::Poster, std::to_string(own), Tone::Now);
    Element& bar = scale.New("bar bar--parts scale__bar");
    bar.New("scale__his").Set(Style::Share, std::to_string(card.ovr));
    bar.New("scale__yours").Set(Style::Share, std::to_string(own));
}

// What they have shared: of each kind the latest.
void AddPast(Element& body, const Career& career, const WorldPlayerCard& card) {
    std::vector<PersonRole> told = {PersonRole::Coach};
    if (card.isRival) told.push_back(PersonRole::Rival);
    const StableList<PersonMemory>& people = career.state.people;
    for (size_t i = people.size(); i-- > 0;) {
        const PersonMemory& person = people[i];
        if (card.id < 1 || person.playerId != card.id || Contains(told, person.role)) continue;
        told.push_back(person.role);
        const std::string club = career.World().ClubName(person.clubId);
        NoticeLine(body, person.role == PersonRole::NationalTeammate
                             ? L::F("В сборной вместе: {0}", Plural::Matches(person.together))
                         : person.role == PersonRole::Teammate
                             ? L::F("Играли вместе · {0}", club)
                             : L::F("Бывший конкурент · {0}", club));
    }
}

// First what his position is known for, then goals and assists.
void AddSeason(Element& body, const Career& career, const WorldPlayerCard& card) {
    // In summer the old season is closed, and nobody has scored in the new one.
    if (!card.hasData || card.retired || career.state.offseasonWeeksLeft > 0) return;
    const std::vector<StatRow> rows = WorldStatsService::Rows(
        career.data, career.World(), StatScope::League, {card.clubId}, GameFlow::HeroOvr(career));
    const StatRow* row = FirstOf(rows, [&](const StatRow& one) { return one.playerId == card.id; });
    if (!row) return;
    SectionHead(body, L::T("Этот сезон"), {.note = L::T("Лига")});
    std::vector<StatKind> kinds = {PressColumnService::Topics(row->role).front()};
    for (const StatKind kind : {StatKind::Goals, StatKind::Assists})
        if (!Contains(kinds, kind)) kinds.push_back(kind);
    Element& figures = Figures(body);
    for (const StatKind kind : kinds)
        Figure(figures, std::to_string(row->Get(kind)), StatName(kind));
}

void AddAwards(Element& body, const WorldPlayerCard& card) {
    const struct {
        const char* text;
        int count;
        TrophyKind kind;
        bool won = true;  // and not second or third
    } awards[] = {
        {"Золотой мяч ×{0}", card.balls, TrophyKind::GoldenBall},
        {"тройка Золотого мяча ×{0}", card.top3, TrophyKind::GoldenBall, false},
        {"Золотая бутса ×{0}", card.boots, TrophyKind::GoldenBoot},
        {"Игрок сезона ×{0}", card.pots, TrophyKind::Player},
    };
    for (const auto& award : awards) {
        if (award.count < 1) continue;
        Element& row = body.New("award");
        row.New<SeasonTrophyArt>(award.won ? "season-trophy"
                                           : "season-trophy season-trophy--silver")
            .SetKind(award.kind);
        Label(row, Type::Head, L::F(award.text, award.count), Tone::Gold);
    }
}

void AddWay(Element& body, const WorldContext& world, const WorldPlayerCard& card) {
    std::vector<std::string> clubs;
    for (const std::string& club : card.clubs)
        clubs.push_back(world.ClubName(club));
    const int more = card.moves - static_cast<int>(clubs.size());
    const std::string names = Text::Join(clubs, ", ");
    Element& way = Inset(body);
    if (!clubs.empty())
        Label(way, Type::Note,
              more > 0 ? L::F("Прежние клубы: {0} и ещё {1}", names, more)
                       : L::F("Прежние клубы: {0}", names));
    if (card.bestFee > 0 && !card.bestFeeClub.empty())
        Label(way, Type::Note,
              L::F("Самый дорогой переход: {0} в клуб {1}", Money::Format(card.bestFee),
                   world.ClubName(card.bestFeeClub)));
}

}  // namespace

void PlayerCardPage::Fill(Element& page) {
    const Career& career = OpenCareer();
    WorldPlayerCard card =
        WorldPlayerCard::Find(career.data.world, player.id, player.name, player.clubId);
    const PositionDef* position = career.content.FindPosition(career.hero.positionId);
    card.ApplyRival(career.state, position ? position->shortName : "");

    Element& body = Body(page);
    AddHead(body, card);
    AddLevel(body, card, GameFlow::HeroOvr(career));
    AddPast(body, career, card);
    AddSeason(body, career, card);
    if (card.hasData) {
        SectionHead(body, L::T(card.HasUncountedPast(career.state) ? "С начала твоей карьеры"
                                                                   : "За карьеру"));
        Element& figures = Figures(body);
        Figure(figures, std::to_string(card.careerGoals), StatName(StatKind::Goals));
        Figure(figures, std::to_string(card.careerAssists), StatName(StatKind::Assists));
        AddAwards(body, card);
        AddWay(body, career.World(), card);
    }
    AddWaysOut(page);
}

void PlayerCardPage::AddHead(Element& body, const WorldPlayerCard& card) {
    const WorldContext world = OpenCareer().World();
    const ClubIdentity look = ClubLook::ResolveClubIdentity(world, card.clubId);
    Element& cloth = AddCloth(body, look);
    if (!card.hasData)
        HangShirt(cloth, look);
    else if (ClubLook::IsVisible(look))
        Portraits::RenderNamedPlayer(cloth.New("dossier-cloth__man"), world,
                                     {card.id, card.name, card.clubId},
                                     OpenCareer().hero.portraitId, {.shirt = look});
    if (card.isRival) Badge(cloth, L::T("Твой конкурент"));
    const std::string last = Text::Surname(card.name);
    const std::string_view name = Text::Trim(card.name);
    if (last.size() < name.size())
        Label(cloth, Type::Head, Text::Trim(name.substr(0, name.size() - last.size())));
    Label(cloth, Type::Poster, last).SetRole("title");

    if (!card.clubId.empty()) {
        const Tap open = ToClub(Screen(), card.clubId);
        const std::string_view classes = "with-crest dossier-cloth__club";
        Element& club = open ? cloth.NewButton(classes) : cloth.New(classes);
        ClubLook::Crest(club, world, card.clubId);
        Label(club, Type::Head, world.ClubName(card.clubId) + (open ? " ›" : ""));
        if (open) club.OnClick(open);
    }
    if (!card.hasData) return;
    CountryFlags::Row(cloth, card.nat, About(card, *world.def), 16).AddClass("t-note is-strong");
    if (card.retired)
        Label(cloth, Type::Note,
              L::F("Завершил карьеру в {0}", SeasonService::SeasonLabel(card.retiredSeason)));
}
