#include "World/ClubFinanceService.h"

#include "Context/ClubInText.h"
#include "Context/HisClub.h"
#include "Context/WorldContext.h"
#include "Core/L.h"
#include "Platform/Hash.h"
#include "Records/Career.h"
#include "Records/World.h"

namespace ClubFinanceService {

double Roll(std::string_view clubId, int season, int salt) {
    uint32_t bits =
        (Hash::Fnv1a(clubId) ^ (static_cast<uint32_t>(season) * 0x9E3779B1u)) * 16777619u;
    bits ^= static_cast<uint32_t>(salt) * 0x9E3779B9u;
    bits = (bits ^ (bits >> 15)) * 0x2C1B3C6Du;
    bits = (bits ^ (bits >> 12)) * 0x297A2D39u;
    return static_cast<double>((bits & 0xFFFFFFu) ^ (bits >> 15)) / 16777216.0;
}

const ClubFinance* Find(WorldState& world, const std::string& clubId) {
    return world.cache->clubFinanceIndex.Find(world.clubFinances, clubId);
}

ClubFinanceLevel Level(WorldState& world, const std::string& clubId) {
    const ClubFinance* finance = Find(world, clubId);
    return finance ? finance->level : ClubFinanceLevel::Normal;
}

double UpChanceMul(ClubFinanceLevel level) {
    if (level == ClubFinanceLevel::Crisis) return 1.5;
    return level == ClubFinanceLevel::Modest ? 1.2 : 1;
}
bool BuysFirst(ClubFinanceLevel level) {
    return level == ClubFinanceLevel::Rich || level == ClubFinanceLevel::NewOwner;
}
bool CanBuy(ClubFinanceLevel level) {
    return level != ClubFinanceLevel::Crisis;
}
int PurchaseBarShift(ClubFinanceLevel level) {
    return level == ClubFinanceLevel::NewOwner ? 2 : 0;
}

// ---- With the hero ----

bool RenewalFrozen(ClubFinanceLevel level) {
    return level == ClubFinanceLevel::Crisis;
}

struct Means {
    float fee, offer, renewal;
};
static const Means& MeansOf(ClubFinanceLevel level) {
    // Normal, Crisis, Modest, Rich, NewOwner
    static constexpr Means kMeans[] = {
        {1, 1, 1}, {0.7f, 0.85f, 1}, {0.85f, 0.93f, 0.93f}, {1.15f, 1.1f, 1.05f}, {1.25f, 1.2f, 1}};
    return kMeans[static_cast<size_t>(level)];
}
float FeeCapMul(ClubFinanceLevel level) {
    return MeansOf(level).fee;
}
float OfferMul(ClubFinanceLevel level) {
    return MeansOf(level).offer;
}
float RenewalMul(ClubFinanceLevel level) {
    return MeansOf(level).renewal;
}

bool NoteHeroSale(WorldState& world, const std::string& sellerId, const HeroSale& sale) {
    if (sale.fee < 1 || sale.maxFee < 1 || 4 * sale.fee < sale.maxFee) return false;
    const ClubFinanceLevel level = Level(world, sellerId);
    if (level != ClubFinanceLevel::Crisis && level != ClubFinanceLevel::Modest) return false;
    if (sale.offseason)
        Shift(world, sellerId, 1, ClubFinanceLevel::Rich,
              {ClubFinanceReason::HeroSale, sale.season});
    else
        world.cache->clubFinanceIndex.Find(world.clubFinances, sellerId)->pendingHeroSale = 1;
    return true;
}

// ---- In words ----

static std::string ReasonName(ClubFinanceReason reason, bool inEurope) {
    switch (reason) {
        case ClubFinanceReason::Relegated:
            return L::T("после вылета");
        case ClubFinanceReason::Promoted:
            return L::T("после повышения");
        case ClubFinanceReason::EuroCup:
            return L::T(inEurope ? "деньги еврокубков" : "деньги кубка континента");
        case ClubFinanceReason::Champion:
            return L::T("деньги за титул");
        case ClubFinanceReason::OwnerLeft:
            return L::T("владелец ушёл");
        case ClubFinanceReason::HeroSale:
            return L::T("заработал на продаже игрока");
        default:
            return {};
    }
}

std::string OfferNote(const WorldContext& ctx, const std::string& clubId) {
    const ClubFinance* finance = Find(*ctx.world, clubId);
    if (!finance || finance->level == ClubFinanceLevel::Normal) return {};
    if (finance->level == ClubFinanceLevel::NewOwner)
        return " · " + L::T("новые хозяева при деньгах");
    const std::string reason = ReasonName(finance->reason, ctx.InEurope(clubId));
    return " · " +
           L::T(finance->level == ClubFinanceLevel::Crisis   ? "клуб в кризисе"
                : finance->level == ClubFinanceLevel::Modest ? "скромный бюджет"
                                                             : "богатый клуб") +
           (reason.empty() ? "" : " — " + reason);
}

std::string CrisisRenewalNote(const std::string& clubName, bool belowCurrent) {
    return L::F(belowCurrent
                    ? "«{0}» в кризисе — платить как сейчас не может, но держать тебя не станут"
                    : "«{0}» в кризисе — прибавки не будет, но держать тебя не станут",
                clubName);
}

static std::string LevelName(ClubFinanceLevel level) {
    static constexpr const char* kNames[] = {"Норма", "Кризис", "Скромно", "Богато",
                                             "Новый владелец"};
    return L::C("финансы", kNames[static_cast<size_t>(level)]);
}

std::string DossierLine(const WorldContext& ctx, const std::string& clubId) {
    const ClubFinance* finance = Find(*ctx.world, clubId);
    if (!finance || finance->level == ClubFinanceLevel::Normal) return {};
    const std::string reason = ReasonName(finance->reason, ctx.InEurope(clubId));
    if (reason.empty()) return L::F("Финансы: {0}", LevelName(finance->level));
    return L::F("Финансы: {0} · {1}", LevelName(finance->level), reason);
}

static const char* ChangeText(const ClubFinance& change, bool inEurope) {
    const ClubFinanceReason reason = change.reason;
    const bool relegated = reason == ClubFinanceReason::Relegated;
    switch (change.level) {
        case ClubFinanceLevel::Crisis:
            return relegated ? "«{0}» после вылета в финансовом кризисе."
                             : "«{0}» в финансовом кризисе: денег не хватает даже на зарплаты.";
        case ClubFinanceLevel::Modest:
            if (reason == ClubFinanceReason::OwnerLeft)
                return "Владелец «{0}» ушёл — бюджет урезан.";
            return relegated ? "«{0}» после вылета урезает бюджет."
                             : "Клуб «{0}» выбрался из кризиса.";
        case ClubFinanceLevel::Rich:
            if (reason == ClubFinanceReason::EuroCup)
                return inEurope ? "Клуб «{0}» заработал на еврокубках — бюджет вырос."
                                : "Клуб «{0}» заработал на кубке континента — бюджет вырос.";
            return reason == ClubFinanceReason::Champion ? "Титул принёс «{0}» большие деньги."
                                                         : "«{0}» при деньгах — бюджет вырос.";
        case ClubFinanceLevel::NewOwner:
            return "У «{0}» новые хозяева — обещают большие вложения.";
        default:
            return "Бюджет «{0}» вернулся к обычному.";
    }
}

std::string ChangeLine(const ClubFinance& change, const WorldContext& ctx,
                       const std::string& heroName) {
    const std::string clubName = ctx.ClubName(change.clubId);
    if (change.reason != ClubFinanceReason::HeroSale)
        return L::F(ChangeText(change, ctx.InEurope(change.clubId)), clubName);
    if (heroName.empty())
        return L::F("Продажа игрока выручила «{0}»: финансы клуба поправились.", clubName);
    return L::F("{0} продан, и это выручило «{1}»: финансы клуба поправились.", heroName, clubName);
}

// Not while he plays elsewhere, is leaving or is about to talk anyway.
static bool OwnersInvite(const CareerState& career, const std::string& clubId) {
    return !LoanContractService::LeavesInSummer(career) && career.contractSeasonsLeft >= 1 &&
           !career.offers.pendingRaise && career.clubId == clubId;
}

std::string SeasonStartForHero(CareerState& career, WorldState& world, const std::string& clubId,
                               const std::string& clubName) {
    const ClubFinance* finance = Find(world, clubId);
    if (!finance || finance->sinceSeason != career.season) return {};
    const std::string who = clubName.empty() ? std::string(L::T("Клуб")) : ClubInText(clubName);
    if (finance->level == ClubFinanceLevel::Crisis)
        return L::F("{0} в финансовом кризисе: прибавки не будет, но держать тебя не станут.", who);
    if (finance->level == ClubFinanceLevel::Modest &&
        finance->reason == ClubFinanceReason::OwnerLeft)
        return L::F("Владелец {0} ушёл — бюджет клуба урезан.", who);
    if (finance->level != ClubFinanceLevel::NewOwner) return {};
    if (!OwnersInvite(career, clubId))
        return L::F("У {0} новые хозяева: они обещают большие вложения в состав.", who);
    career.offers.pendingRaise = true;
    career.offers.ownerRaiseSeason = career.season;
    return L::F(
        "У {0} новые хозяева: они обещают вложения и сами зовут пересмотреть твой контракт.", who);
}

}  // namespace ClubFinanceService
