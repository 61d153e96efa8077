// The press of the transfer market: who writes about which country, which deals leak out before
// they happen, and rumours that nothing stands behind.
#pragma once

#include <string_view>
#include <vector>

struct CareerState;
struct CountryDef;
struct WindowDeal;
struct WorldContext;
class Random;

namespace TransferPress {

// Who tells a rumour, as deals and rumours keep it.
constexpr int Bramvik = 1;  // the transfer journalist
constexpr int Outlet = 2;   // the press of the buyer's country

// The journalist writes English in every language.
constexpr std::string_view TagDone = "Deal done!", TagClose = "Deal close…", TagOff = "Deal off.";

std::string_view OutletOf(std::string_view countryId);
std::vector<std::string_view> OutletCountries();
std::vector<std::string_view> AllOutlets();
const CountryDef* CountryOf(const WorldContext& ctx, const WindowDeal& deal);  // the buyer's

// Once for each window, when its deals have their days.
void Rumours(const WorldContext& ctx, const CareerState* career, Random& random);

}  // namespace TransferPress
