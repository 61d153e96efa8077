#include <gtest/gtest.h>

#include <algorithm>
#include <map>

#include "Deals/StartOffersService.h"
#include "Flow/Career.h"
#include "Flow/Deals/Demands.h"
#include "Flow/Marks.h"
#include "Flow/ShippedContent.h"
#include "Flow/Start/NewCareer.h"
#include "Hero/OriginGifts.h"
#include "Hero/TrustService.h"
#include "Honours/CareerVerdict.h"
#include "Honours/HeirService.h"
#include "Records/SaveData.h"

// A club says at most that he may have to wait: who stands in his way shows when he joins.
TEST(FirstOffers, TellBeforehandWhetherHeStartsAtOnce) {
    const Content& content = ShippedContent();
    const auto street = std::find_if(content.origins.begin(), content.origins.end(),
                                     [](const OriginDef& one) { return one.id == "street"; });
    int starts = 0;
    constexpr int kOffers = 3, kCareers = 2;
    for (int seed = 0; seed < kCareers * kOffers; ++seed) {
        SCOPED_TRACE(seed);
        SaveData data;
        Career career{content, data, Random(1 + seed / kOffers)};
        const auto offers =
            GameFlow::BeginCareer(career, {"Luka", "Veresov", 9, content.FindPosition("cm"),
                                           content.world.FindCountry("tur"), &*street});
        ASSERT_EQ(offers.size(), static_cast<size_t>(kOffers));
        const int taken = seed % kOffers;
        const bool told = GameFlow::StartsAtOnce(career, offers[static_cast<size_t>(taken)]);
        EXPECT_TRUE(career.state.clubId.empty());  // asking signs nothing
        ASSERT_TRUE(GameFlow::SignFirstContract(career, taken));
        EXPECT_EQ(career.state.squadRole == SquadRole::Starter, told);
        starts += told;
    }
    EXPECT_GT(starts, 0);
    EXPECT_LT(starts, kCareers * kOffers);
}

// The man on his position may be better or worse than the club.
TEST(FirstOffers, PromiseNothingThatHisFirstWeekDenies) {
    const Content& content = ShippedContent();
    SaveData data;
    Career career{content, data, Random(256)};
    const auto offers = GameFlow::BeginCareer(
        career, {"Luka", "Veresov", 9, content.FindPosition("lb"), content.world.FindCountry("ukr"),
                 content.FindOrigin("academy")});
    for (const auto& offer : offers) {
        const bool starts = GameFlow::StartsAtOnce(career, offer);
        EXPECT_NE(offer.priceLine,
                  starts ? "Возьмут на вырост — год на скамье" : "Ты сразу в основе")
            << offer.clubId;
    }
}

TEST(FirstOffers, AreWhatHeSigns) {
    const Content& content = ShippedContent();
    for (const OriginDef& origin : content.origins) {
        SCOPED_TRACE(origin.id);
        SaveData data;
        Career career{content, data, Random(7)};
        const auto offer =
            GameFlow::BeginCareer(career, {"Luka", "Veresov", 9, content.FindPosition("cm"),
                                           content.world.FindCountry("jpn"), &origin})
                .at(0);
        ASSERT_TRUE(GameFlow::SignFirstContract(career, 0));
        EXPECT_EQ(career.state.clubId, offer.clubId);
        EXPECT_EQ(career.state.wagePerWeek, offer.wagePerWeek);
        EXPECT_EQ(career.state.goalBonus, offer.goalBonus);
    }
}

// How often each club calls a newcomer of its country.
static std::map<std::string, int> CallsTo(const std::string& country, const OriginDef& origin,
                                          int careers) {
    const Content& content = ShippedContent();
    std::map<std::string, int> calls;
    for (int seed = 0; seed < careers; ++seed) {
        const PositionDef& position =
            content.positions[static_cast<size_t>(seed) % content.positions.size()];
        PlayerState hero = PlayerState::CreateRookie("Luka", "Veresov", position.id, 9);
        OriginService::Apply(hero, &origin);
        Random random(seed);
        for (const auto& offer : StartOffersService::Build(
                 content.world, country, {&origin, position.ComputeOvr(hero.attributes)},
                 content.balance, random))
            ++calls[offer.clubId];
    }
    return calls;
}

// Whoever begins again meets others. One country may have too few clubs for an origin.
TEST(FirstOffers, NoClubCallsEveryNewcomer) {
    constexpr int kCareers = 24;
    for (const OriginDef& origin : ShippedContent().origins) {
        std::string always;
        int countries = 0;
        for (const std::string& country : ShippedContent().creation.popularCountryIds) {
            const size_t before = always.size();
            for (const auto& [club, times] : CallsTo(country, origin, kCareers))
                if (times == kCareers) always += " " + club;
            countries += always.size() > before;
        }
        EXPECT_LE(countries, 1) << origin.id << always;
    }
}

TEST(NewCareer, OfHisFatherAnHeirHasHisNameAlone) {
    const Content& content = ShippedContent();
    HeirStart heir;
    heir.father.firstName = "Marko";
    heir.father.goals = 400;
    heir.father.rank = static_cast<int>(CareerRank::Legend);
    std::string keys;
    for (const Reflect::Field& field : Reflect::RecordTypeOf<CareerState>().fields)
        (keys += field.name) += ", ";
    SaveData own, sons;
    for (SaveData* data : {&own, &sons}) {
        Career career{content, *data, Random(7)};
        GameFlow::NewHero hero{"Luka", "Veresov", 9, content.FindPosition("cm"),
                               content.world.FindCountry("jpn")};
        if (data == &sons) hero.heir = &heir;
        GameFlow::BeginCareer(career, hero);
        ASSERT_TRUE(GameFlow::SignFirstContract(career, 0));
    }
    EXPECT_EQ(Differing(own.career, sons.career, keys), " reputationLegacy father");
    EXPECT_EQ(sons.career.father.name, "Marko");
}

TEST(NewCareer, HisClubSaysAtOnceWhatItAsks) {
    const Content& content = ShippedContent();
    SaveData data;
    Career career{content, data, Random(7)};
    GameFlow::BeginCareer(career, {"Luka", "Veresov", 9, content.FindPosition("cm"),
                                   content.world.FindCountry("jpn")});
    ASSERT_TRUE(GameFlow::SignFirstContract(career, 0));
    const DemandState& demand = career.state.demand;
    EXPECT_FALSE(demand.tasks.empty());
    // The first week's report opens with them.
    EXPECT_EQ(career.state.thisWeek.lines.size(), demand.tasks.size() + 1);
    EXPECT_TRUE(GameFlow::RollDemandSet(career).empty());
}

TEST(NewCareer, NobodyHasChangedHisMindBeforeTheFirstDay) {
    const Content& content = ShippedContent();
    for (const OriginDef& origin : content.origins) {
        SaveData data;
        Career career{content, data, Random(7)};
        GameFlow::BeginCareer(career, {"Luka", "Veresov", 9, content.FindPosition("cm"),
                                       content.world.FindCountry("jpn"), &origin});
        ASSERT_TRUE(GameFlow::SignFirstContract(career, 0)) << origin.id;
        EXPECT_FALSE(TrustService::RecentShift(career.state, career.state.coachTrust,
                                               career.state.coachTrustLastWeek))
            << origin.id;
    }
}

TEST(NewCareer, AWunderkindIsFollowedFromTheFirstDay) {
    const Content& content = ShippedContent();
    for (const auto& [origin, country, clubs] :
         {std::tuple{"prodigy", "eng", 1u}, {"prodigy", "tur", 1u}, {"standard", "eng", 0u}}) {
        SaveData data;
        Career career{content, data, Random(3)};
        GameFlow::BeginCareer(career,
                              {"Luka", "Veresov", 9, content.FindPosition("st"),
                               content.world.FindCountry(country), content.FindOrigin(origin)});
        ASSERT_TRUE(GameFlow::SignFirstContract(career, 0));
        EXPECT_EQ(career.state.interest.size(), clubs) << origin << " " << country;
    }
}

TEST(NewCareer, HisFootIsTheOneThatHeChose) {
    const Content& content = ShippedContent();
    for (const auto& [position, chosen, his] :
         {std::tuple{"st", std::optional(Foot::Left), Foot::Left},
          {"lw", std::optional(Foot::Right), Foot::Right},
          {"lw", std::optional<Foot>(), Foot::Left}}) {
        SaveData data;
        Career career{content, data, Random(7)};
        GameFlow::BeginCareer(career, {"Luka", "Veresov", 9, content.FindPosition(position),
                                       content.world.FindCountry("jpn"), nullptr, chosen});
        EXPECT_EQ(career.hero.preferredFoot, his) << position;
    }
}
