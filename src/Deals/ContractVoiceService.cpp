#include "Deals/ContractVoiceService.h"

#include <algorithm>

#include "Core/L.h"
#include "Hero/AgingService.h"
#include "Hero/VoiceService.h"
#include "Records/Career.h"

namespace ContractVoiceService {

constexpr int kFirstCall = 1, kSecondCall = 20;  // weeks of the season

// By the agent's class, the lowest first.
constexpr const char* kFirst[] = {
    "контракт у тебя кончается. Подумай, чего хочешь дальше.",
    "это последний год по нынешнему контракту. Начнём слушать, что дают?",
    "это последний год по нынешнему контракту: один сезон и ты свободный агент. Начинаю слушать, "
    "что дают."};
constexpr const char* kSecond[] = {
    "контракт скоро кончится. Пора решать.",
    "полсезона до конца контракта. Тянуть дальше — терять в переговорах.",
    "полсезона до конца контракта. Дальше условия называем не мы — называют нам: с января с тобой "
    "сможет говорить кто угодно."};

void Weekly(const PlayerState& player, const CareerState& career, const BalanceConfig& config,
            std::vector<Voice>& voices) {
    if (career.contractSeasonsLeft != 1 || !career.agent ||
        (career.week != kFirstCall && career.week != kSecondCall) ||
        AgingService::InLastSeason(player, config))  // it is his last one
        return;
    const int tier = std::clamp(career.agent->tier, 1, 3) - 1;
    voices.push_back({career.agent->name,
                      L::T((career.week == kFirstCall ? kFirst : kSecond)[tier]),
                      VoiceService::Warning});
}

}  // namespace ContractVoiceService
