// The start of an advertising company's program: it waits for the player's consent, which the
// company asks for itself, and tries again when that fails. No advertisement is ever loaded or
// shown, and without a company (Ads/AdSdk.h) nothing of this happens.
#pragma once

#include "Ads/AdSdk.h"
#include "Platform/Signal.h"

namespace AdConsent {

extern Signal Changed;
bool PrivacyOptionsRequired();  // he must be able to change his mind in the settings
void ShowPrivacyOptions();

}  // namespace AdConsent

namespace AdService {

void Use(AdSdk sdk);
void Init();                // once, at the start
void Tick(double seconds);  // on every frame, with a time that only goes on
bool Started();

}  // namespace AdService
