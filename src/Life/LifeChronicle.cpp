#include "Life/LifeChronicle.h"

#include <algorithm>
#include <tuple>

#include "Core/L.h"
#include "Core/Money.h"
#include "Life/Things.h"
#include "Platform/Text.h"
#include "Records/Career.h"
#include "Records/Hero.h"

namespace LifeChronicle {

When Now(const CareerState& career) {
    return {career.season,
            career.offseasonWeeksLeft > 0 ? -career.offseasonWeeksLeft : career.week};
}

void Add(PlayerState& player, When when, LifeRecordKind kind, std::string text, int64_t money,
         std::string id) {
    player.chronicle.push_back(
        {when.season, when.week, kind, std::move(id), std::move(text), money, true});
}

LifeRecordKind KindOf(LifestyleCategory category) {
    return LifestyleKinds::IsStaff(category) ? LifeRecordKind::Staff : LifeRecordKind::Thing;
}

std::string MoneyLine(const LifeRecord& record) {
    return record.moneyKnown && record.money != 0 ? Money::Signed(record.money) : "";
}

std::optional<int64_t> Total(const std::vector<const LifeRecord*>& records) {
    int64_t total = 0;
    for (const LifeRecord* record : records) {
        if (!record->moneyKnown) return {};
        total += record->money;
    }
    return total;
}

std::vector<const LifeRecord*> Recent(const PlayerState& player, size_t count) {
    std::vector<const LifeRecord*> recent;
    for (auto record = player.chronicle.rbegin();
         record != player.chronicle.rend() && recent.size() < count; ++record)
        recent.push_back(&*record);
    return recent;
}

// Chronicles are kept in Russian: what happened, and after it whom it was about.
static constexpr std::string_view kAbout = " · ";

std::string NameOf(const RelationFace& face, std::string_view what) {
    return face.name.empty() ? std::string(what) : std::string(what).append(kAbout) + face.name;
}
std::string Compose(std::string_view pattern, std::initializer_list<std::string_view> texts) {
    std::string composed(pattern);
    for (const std::string_view text : texts)
        composed.append("\n").append(text);
    return composed;
}

static std::string_view TakeLine(std::string_view& text) {
    const std::string_view line = text.substr(0, text.find('\n'));
    text.remove_prefix(std::min(text.size(), line.size() + 1));
    return line;
}

static std::string Told(std::string_view text) {
    if (text.find('\n') != text.npos) {
        const std::string_view pattern = TakeLine(text), first = TakeLine(text);
        return L::F(pattern, L::T(first), L::T(TakeLine(text)));
    }
    const size_t about = std::min(text.find(kAbout), text.size());
    return L::C("хроника", text.substr(0, about)) + text.substr(about);
}

std::string Describe(const LifeRecord& record, const std::vector<LifestyleItemDef>& pool,
                     bool withSeason) {
    const LifestyleItemDef* item = LifestyleService::Find(pool, record.id);
    std::string line = Told(record.text);
    if (item) Text::AddPart(line, L::T(item->displayName), ": ");
    if (line.empty() || !withSeason || record.season < 1) return line;
    return L::F("{0}, сезон {1}", line, record.season);
}

bool AdoptFromHistory(PlayerState& player, const std::vector<LifestyleItemDef>& pool) {
    if (!player.chronicle.empty()) return false;
    for (const OwnedItem& owned : player.ownedLifestyle) {
        const LifestyleItemDef* item = LifestyleService::Find(pool, owned.id);
        player.chronicle.push_back({owned.season, owned.week,
                                    item ? KindOf(item->category) : LifeRecordKind::Thing, owned.id,
                                    std::string(LifestyleService::SourceKey(owned.origin))});
    }
    for (const Deposit& deposit : player.deposits)
        if (!deposit.id.empty())
            player.chronicle.push_back(
                {0, deposit.weekPlaced, LifeRecordKind::Deposit, deposit.id, "Вложено"});
    for (const RelationFace& face : player.relations.faces) {
        const char* what = face.role == RelationRole::Child     ? "Родился ребёнок"
                           : face.role == RelationRole::Partner ? "Вы вместе"
                                                                : nullptr;
        if (what)
            player.chronicle.push_back(
                {face.sinceSeason, 0, LifeRecordKind::Family, "", NameOf(face, what)});
    }
    std::stable_sort(player.chronicle.begin(), player.chronicle.end(),
                     [](const LifeRecord& one, const LifeRecord& other) {
                         return std::tie(one.season, one.week) < std::tie(other.season, other.week);
                     });
    return !player.chronicle.empty();
}

}  // namespace LifeChronicle
