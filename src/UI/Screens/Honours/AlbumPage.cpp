#include "UI/Screens/Honours/AlbumPage.h"

#include <fmt/format.h>

#include <algorithm>
#include <chrono>
#include <optional>
#include <utility>

#include "Core/L.h"
#include "Data/Content.h"
#include "Flow/Honours/Achievements.h"
#include "Honours/AchievementAlbum.h"
#include "Honours/AchievementService.h"
#include "Honours/GlobalAchievements.h"
#include "Platform/Clock.h"
#include "Platform/Lists.h"
#include "Save/AlbumFile.h"
#include "UI/Art/AchievementBadge.h"
#include "UI/Kit/Parts.h"
#include "UI/Kit/UiMotion.h"
#include "UI/Screens/CareerScreen.h"

using namespace Parts;

namespace {

constexpr int kAll = -1;

// Where he was leafing: it opens there again until the game is closed.
struct Bookmark {
    int category = kAll;
    bool won = false;
};
Bookmark bookmark;

constexpr AchievementTier kTiers[] = {AchievementTier::Bronze, AchievementTier::Silver,
                                      AchievementTier::Gold, AchievementTier::Legend};

std::string TierName(AchievementTier tier) {
    switch (tier) {
        case AchievementTier::Silver:
            return L::T("Серебро");
        case AchievementTier::Gold:
            return L::T("Золото");
        case AchievementTier::Legend:
            return L::T("Легенда");
        case AchievementTier::Bronze:
            break;
    }
    return L::T("Бронза");
}

// "Все", then one for each category.
Choices CategoryNames() {
    return {L::T("Все"),
            L::T("Игра"),
            L::T("Трофеи"),
            L::T("Награды"),
            L::C("достижения", "Сборная"),
            L::T("Путь"),
            L::T("Жизнь"),
            L::T("Все карьеры"),
            L::T("Особые")};
}

// ---- What it adds up to ----

void AddTiers(Element& body, const std::vector<AchievementDef>& pool,
              const GlobalAchievementBook& book) {
    Element& tiers = body.New("album-tiers");
    for (const AchievementTier tier : kTiers) {
        const auto isTier = [&](const AchievementDef& one) { return one.tier == tier; };
        const auto all = std::count_if(pool.begin(), pool.end(), isTier);
        const auto won = std::count_if(pool.begin(), pool.end(), [&](const AchievementDef& one) {
            return isTier(one) && GlobalAchievements::IsUnlocked(book, one.id);
        });
        Element& place = tiers.New("album-tier");
        place.AddClass(AchievementBadge::ClassOf(tier));
        place.New<AchievementBadge>(tier, won > 0);
        Label(place, Type::Head, fmt::format("{} / {}", won, all));
        place.NewLabel("album-tier__name t-mini", TierName(tier));
    }
}

void AddSummary(Element& body, const std::vector<AchievementDef>& pool,
                const GlobalAchievementBook& book) {
    const int challenges = GlobalAchievements::ChallengePoints(book);
    const int points = AchievementAlbum::Points(pool, book) + challenges;
    const int level = AchievementAlbum::Level(points);
    const auto won = std::count_if(pool.begin(), pool.end(), [&](const AchievementDef& one) {
        return GlobalAchievements::IsUnlocked(book, one.id);
    });
    Element& summary = body.New("album-summary");
    summary.NewLabel("album-summary__level t-kit", fmt::format("{:02}", level));
    Element& copy = summary.New("album-summary__copy");
    Label(copy, Type::Label, L::T("УРОВЕНЬ АЛЬБОМА"));
    Label(copy, Type::Head, L::F("Открыто {0} из {1}", won, pool.size())).AddClass("fit");
    Element& score = copy.New("album-summary__score");
    Label(score, Type::Verb, L::Num(points, "N0"));
    Label(score, Type::Note, L::T("очки альбома"));
    Bar(copy, AchievementAlbum::LevelProgress(points));
    const int next = AchievementAlbum::PointsPerLevel - points % AchievementAlbum::PointsPerLevel;
    Label(copy, Type::Note, L::F("До уровня {0}: {1} очков", level + 1, next));
    if (challenges > 0) Label(copy, Type::Note, L::F("Испытания: {0} очков", challenges));
}

// ---- A card ----

std::string DayOf(int64_t unixTime) {
    const bool wasAhead = unixTime > Clock::UnixTime();  // the clock
    if (unixTime < 1 || wasAhead) return L::T("дата неизвестна");
    const std::chrono::year_month_day day(Clock::LocalOf(unixTime).date);
    return fmt::format("{:02}.{:02}.{}", static_cast<unsigned>(day.day()),
                       static_cast<unsigned>(day.month()), static_cast<int>(day.year()));
}

std::string ProgressText(const AchievementDef& achievement, int value) {
    return achievement.metric == AchievementMetric::BestMatchRating10 ? L::Num(value / 10.0, "F1")
                                                                      : L::Num(value, "N0");
}

void AddOwner(Element& card, const AchievementDef& achievement, const GlobalAchievementEntry& entry,
              const AchievementContext* open) {
    if (entry.playerName.empty())
        Label(card, Type::Note, L::T("Открыто за все карьеры"));
    else
        Label(card, Type::Note, L::F("Открыл {0}", entry.playerName)).AddClass("is-strong");
    Label(card, Type::Note, DayOf(entry.unlockedUnixTime));
    if (open && AchievementService::IsUnlocked(open->player, achievement) &&
        open->player.FullName() != entry.playerName)
        Label(card, Type::Note, L::T("Есть и у тебя")).AddClass("is-strong");
}

void AddWay(Element& card, const AchievementDef& achievement, const GlobalAchievementBook& book,
            const AchievementContext* open) {
    if (!open && !AchievementAlbum::KnownWithoutCareer(achievement)) {
        Label(card, Type::Note, L::T("Прогресс виден внутри карьеры — открой из профиля игрока"),
              Tone::Quiet);
        return;
    }
    const int value = std::clamp(AchievementAlbum::Progress(achievement, book, open), 0,
                                 std::max(0, achievement.threshold));
    Bar(card, static_cast<float>(value) / static_cast<float>(std::max(1, achievement.threshold)));
    const std::string_view source = achievement.scope == AchievementScope::AllCareers
                                        ? L::T("за все карьеры")
                                    : open ? L::T("в этой карьере")
                                           : L::T("лучшая карьера");
    Label(card, Type::Note,
          fmt::format("{} / {} · {}", ProgressText(achievement, value),
                      ProgressText(achievement, achievement.threshold), source),
          Tone::Quiet);
}

void AddCard(Element& list, const AchievementDef& achievement, const GlobalAchievementBook& book,
             const AchievementContext* open) {
    const GlobalAchievementEntry* entry = FindById(book.entries, achievement.id);
    const bool secret = achievement.hidden && !entry;
    Element& card = list.New(entry ? "sticker sticker--won" : "sticker");
    card.AddClass(AchievementBadge::ClassOf(achievement.tier));
    card.name = "achievement-" + achievement.id;
    Element& seal = card.New("sticker__seal");
    seal.New<AchievementBadge>(achievement.tier, entry != nullptr);
    Element& worth = seal.New("sticker__points");
    worth.NewLabel("sticker__figure t-kit", std::to_string(achievement.Points()));
    Label(worth, Type::Mini, L::T("очков"));
    const std::string state =
        entry ? std::string(L::T("Открыто"))
              : CategoryNames()[static_cast<size_t>(achievement.category) + 1].text;
    card.NewLabel("sticker__tier t-mini", TierName(achievement.tier) + " · " + state);
    Label(card, Type::Head, secret ? L::ShownText("???") : L::T(achievement.title));
    Label(card, Type::Note, secret ? L::T("Особое достижение") : L::T(achievement.description))
        .AddClass("sticker__text");
    if (entry)
        AddOwner(card, achievement, *entry, open);
    else if (!secret)
        AddWay(card, achievement, book, open);
}

}  // namespace

// ---- The page ----

AlbumPage::AlbumPage(Opened opened) {
    if (opened == Won) bookmark = {kAll, true};
}

void AlbumPage::Fill(Element& page) {
    constexpr int kOpenedMs = 400;
    // Careers that the album doesn't know take a moment to read: it is there before.
    if (!std::exchange(complete, true) && !GlobalAchievements::KnowsSavedCareers())
        page.After(kOpenedMs, [this] {
            GlobalAchievements::ImportSavedCareers();
            Refill();
        });
    const GlobalAchievementBook& book = GlobalAchievements::Read();
    const std::vector<AchievementDef>& pool = Screen().content.achievements;
    PageHead(page, L::T("Достижения"), {.back = [this] { Close(); }});
    Element& body = Body(page, "achievements-list");
    AddSummary(body, pool, book);
    AddTiers(body, pool, book);
    AddFilters(body, book);
    AddCards(body, book);
}

bool AlbumPage::IsShown(const AchievementDef& achievement) const {
    return bookmark.category == kAll || static_cast<int>(achievement.category) == bookmark.category;
}

void AlbumPage::AddFilters(Element& body, const GlobalAchievementBook& book) {
    int won = 0, closed = 0;
    for (const AchievementDef& achievement : Screen().content.achievements)
        if (IsShown(achievement))
            ++(GlobalAchievements::IsUnlocked(book, achievement.id) ? won : closed);
    Chips(body, CategoryNames(), bookmark.category + 1, [this](int chosen) {
        bookmark.category = chosen - 1;
        turned = true;
        Refill();
    });
    Switch(body,
           {L::T("Закрытые") + " · " + std::to_string(closed),
            L::T("Открытые") + " · " + std::to_string(won)},
           bookmark.won ? 1 : 0, [this](int chosen) {
               bookmark.won = chosen == 1;
               turned = true;
               Refill();
           });
    Label(body, Type::Note, bookmark.won ? L::T("Сначала новые") : L::T("Сначала ближайшие"),
          Tone::Quiet)
        .AddClass("album-order");
}

void AlbumPage::AddCards(Element& body, const GlobalAchievementBook& book) {
    std::optional<AchievementContext> open;
    if (Screen().career && !Screen().career->hero.retired)
        open.emplace(GameFlow::AchievementsOf(*Screen().career));
    const AchievementContext* context = open ? &*open : nullptr;
    Element& cards = body.New("stickers");
    for (const AchievementDef* achievement :
         AchievementAlbum::Order(Screen().content.achievements, book, context))
        if (IsShown(*achievement) &&
            GlobalAchievements::IsUnlocked(book, achievement->id) == bookmark.won)
            AddCard(cards, *achievement, book, context);
    if (std::exchange(turned, false)) UiMotion::StaggerReveal(cards, 6, 6, 30);
    if (!cards.Children().empty()) return;
    cards.Remove();
    Element& none = Empty(
        body, bookmark.won ? L::T("Первые открытия впереди") : L::T("Всё в этом разделе открыто"),
        L::T("Выбери другой раздел или переключи фильтр."));
    none.New<AchievementBadge>(AchievementTier::Silver, false);
}
