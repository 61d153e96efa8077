// A hero with parents, money and a few things to be had.
#pragma once

#include "Context/GameCalendar.h"
#include "Data/NameBankDef.h"
#include "Flow/ShippedContent.h"
#include "Hero/HeroFixture.h"
#include "Life/LifeContext.h"
#include "Life/LifestyleService.h"
#include "Life/RelationsService.h"

struct OwnLifeTest : HeroTest {
    OwnLifeTest() {
        player.money = 100'000;
        player.energy = player.morale = 0.5f;
        career.lifeStorySeed = 7;
        names.firstNames = {"Ned", "Odo", "Ian"};
        names.lastNames = {"Marsh", "Pell", "Rook"};
        Add("flat", LifestyleCategory::Housing, 20'000);
    }
    LifestyleItemDef& Add(const char* id, LifestyleCategory category, int64_t price) {
        LifestyleItemDef& item = pool.emplace_back();
        item.id = item.displayName = id;
        item.category = category;
        item.price = price;
        return item;
    }
    bool Buy(const char* id) {
        return LifestyleService::TryBuy(life, *LifestyleService::Find(pool, id), false);
    }
    void Marry() {
        RelationsService::StartDating(player.relations, "Ida", career.season);
        RelationsService::Marry(player.relations);
    }
    int Today() const { return GameCalendar::TodayOf(&career); }
    void NextWeeks(int weeks = 1) { career.week += weeks; }

    std::vector<LifestyleItemDef> pool;
    NameBankDef names;
    const LifeTales& tales = ShippedContent().tales;
    LifeContext life{player, career, pool, nullptr, config, tales};
};
