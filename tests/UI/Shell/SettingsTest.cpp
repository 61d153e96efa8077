// The settings say what is true while they are open.
#include "UI/Screens/Shell/SettingsPage.h"

#include "Ads/AdService.h"
#include "Platform/Headless/HeadlessDevice.h"
#include "UI/ScreenTest.h"

TEST_F(ScreenTest, TheSettingsHearWhatAnAdvertisingCompanyHasToOffer) {
    static bool required = false;
    AdSdk company;
    company.privacyOptionsRequired = [] { return required; };
    AdService::Use(std::move(company));
    career.Open<SettingsPage>();
    const auto change = [](bool to) {
        required = to;
        AdConsent::Changed.Raise();
    };
    EXPECT_FALSE(root.Find("ad-privacy-options"));
    change(true);
    EXPECT_TRUE(root.Find("ad-privacy-options"));
    career.CloseAll();
    screen.Wait(0.02);
    change(false);  // nobody listens any more
}

TEST_F(ScreenTest, NoSwitchTurnsOnWhatTheDeviceHasTurnedOff) {
    HeadlessDevice::still = true;
    career.Open<SettingsPage>();
    EXPECT_FALSE(Tap("Переходы интерфейса: выключены"));
    HeadlessDevice::still = false;
}
