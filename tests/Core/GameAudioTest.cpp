// Music, cues and the crowd, heard without a loudspeaker.
#include "Core/GameAudio.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <memory>

#include "Core/VolumeSettings.h"
#include "Platform/Files.h"
#include "Platform/Headless/HeadlessAudio.h"
#include "Platform/Headless/HeadlessHost.h"
#include "Platform/Preferences.h"

namespace {

class GameAudioTest : public testing::Test {
protected:
    void SetUp() override {
        Files::UseDataFolder(testing::TempDir());
        Toolkit::Root().Clear();
        VolumeSettings::SetMusic(1);
        VolumeSettings::SetStadium(1);
        VolumeSettings::SetSfx(1);
        sounds.shipped = {{"Audio/music-flow", 60},
                          {"Audio/music-downtown-walk", 60},
                          {"Audio/music-new-one", 60}};
        sounds.heard.clear();
        sounds.playing.clear();
        Start();
    }
    void TearDown() override {
        audio.reset();
        sounds.shipped.clear();
    }
    void Start() {
        audio = std::make_unique<GameAudio>();
        audio->Initialize(clock);
    }
    void Wait(double seconds) {
        constexpr double kFrame = 0.02;
        for (int frame = 0; frame < std::lround(seconds / kFrame); ++frame) {
            screen.Wait(kFrame);
            clock.Tick(static_cast<float>(kFrame));
        }
    }
    // Every title until the first one comes again, skipped by hand.
    std::vector<std::string> Titles() {
        std::vector<std::string> titles;
        for (int i = 0; i < 4; ++i) {
            titles.push_back(audio->CurrentMusicTitle());
            audio->SkipMusic();
            Wait(4.2);
        }
        return titles;
    }

    HeadlessAudio& sounds = HeadlessAudio::Instance();
    HeadlessHost& screen = HeadlessHost::Instance();
    GameClock clock;
    std::unique_ptr<GameAudio> audio;
};

}  // namespace

TEST_F(GameAudioTest, TracksFollowEachOtherInOneOrder) {
    Wait(1);
    const std::vector<std::string> order = {"Flow", "Downtown Walk", "New One"};
    const std::vector<std::string> heard = Titles();
    const auto first = std::find(order.begin(), order.end(), heard[0]) - order.begin();
    for (size_t i = 0; i < heard.size(); ++i)
        EXPECT_EQ(heard[i], order[(static_cast<size_t>(first) + i) % 3]);
}

TEST_F(GameAudioTest, ATrackFadesIntoTheNextFourSecondsBeforeItsEnd) {
    const std::string first = audio->CurrentMusicTitle();
    Wait(55);
    EXPECT_EQ(audio->CurrentMusicTitle(), first);
    EXPECT_TRUE(audio->CanSkipMusic());
    Wait(1.5);
    EXPECT_TRUE(audio->IsChangingMusic());
    EXPECT_FALSE(audio->CanSkipMusic());
    const std::string second = audio->CurrentMusicTitle();
    EXPECT_NE(second, first);
    audio->SkipMusic();  // one change at a time
    EXPECT_EQ(audio->CurrentMusicTitle(), second);
    Wait(4);
    EXPECT_FALSE(audio->IsChangingMusic());
    EXPECT_EQ(audio->CurrentMusicTitle(), second);
}

TEST_F(GameAudioTest, ATrackThatIsMissingIsPassedOver) {
    sounds.shipped.erase("Audio/music-downtown-walk");
    for (int i = 0; i < 8; ++i) {  // wherever it starts
        Start();
        Wait(0.1);
        const std::vector<std::string> heard = Titles();
        EXPECT_EQ(heard[0], heard[2]);
        EXPECT_NE(heard[0], heard[1]);
        EXPECT_EQ(std::count(heard.begin(), heard.end(), "Downtown Walk"), 0);
    }
    sounds.shipped.clear();
    Start();
    Wait(1);
    EXPECT_EQ(audio->CurrentMusicTitle(), "");
    EXPECT_FALSE(audio->CanSkipMusic());
}

TEST_F(GameAudioTest, ATrackPlaysOnUntilTheNextHasLoaded) {
    Wait(1);
    const std::map<std::string, double> all = sounds.shipped;
    const auto [first, volume] = *sounds.playing.begin();
    for (auto& [name, seconds] : sounds.shipped)
        if (name != first) seconds = -1;
    audio->SkipMusic();
    Wait(90);
    EXPECT_TRUE(audio->IsChangingMusic());
    EXPECT_EQ(sounds.playing, (std::map<std::string, float>{{first, volume}}));
    sounds.shipped = all;
    Wait(4.2);
    EXPECT_FALSE(audio->IsChangingMusic());
    EXPECT_EQ(sounds.playing.size(), 1u);
    EXPECT_FALSE(sounds.playing.contains(first));
}

TEST_F(GameAudioTest, MusicKeepsSilentDuringAMatchAndWhenItIsTurnedDown) {
    Wait(2);
    const std::string track = audio->CurrentMusicTitle();
    audio->SetMatchActive(true);
    EXPECT_FALSE(audio->CanSkipMusic());
    Wait(120);
    audio->SetMatchActive(false);
    Wait(2);
    EXPECT_EQ(audio->CurrentMusicTitle(), track);  // it was held, not played on
    VolumeSettings::SetMusic(0);
    Wait(120);
    EXPECT_FALSE(audio->CanSkipMusic());
    VolumeSettings::SetMusic(0.5f);
    Wait(0.1);
    EXPECT_TRUE(audio->CanSkipMusic());
    EXPECT_EQ(audio->CurrentMusicTitle(), track);
}

TEST_F(GameAudioTest, CuesAreLimited) {
    const auto heard = [&] { return std::exchange(sounds.heard, {}); };
    using Sounds = std::vector<std::string>;

    audio->Play(SoundCue::Button);
    Wait(0.02);
    audio->Play(SoundCue::Button);
    audio->Play(SoundCue::Touch);
    EXPECT_EQ(heard(), (Sounds{"Zell Button", "Zell Touch"}));
    Wait(0.06);
    audio->Play(SoundCue::Button);
    EXPECT_EQ(heard(), Sounds{"Zell Button"});

    VolumeSettings::SetStadium(0);
    audio->Play(SoundCue::Goal);
    VolumeSettings::SetSfx(0);
    audio->Play(SoundCue::Whistle);
    EXPECT_EQ(heard(), Sounds{});

    VolumeSettings::SetSfx(1);
    audio->SetPaused(true);
    audio->Play(SoundCue::Whistle);
    EXPECT_EQ(heard(), Sounds{});
    audio->SetPaused(false);
    audio->Play(SoundCue::Whistle);
    EXPECT_EQ(heard(), Sounds{"Zell Whistle"});
}

TEST_F(GameAudioTest, TheCrowdSwellsAfterAGoalAndGoesWithTheMatch) {
    audio->SetMatchActive(true);
    audio->Stadium(0.4f);
    Wait(1);
    const auto crowd = [&] {
        return sounds.playing.contains("Zell Stadium") ? sounds.playing["Zell Stadium"] : 0;
    };
    EXPECT_NEAR(crowd(), 0.4, 0.001);
    audio->Play(SoundCue::Goal);
    Wait(0.6);
    EXPECT_GT(crowd(), 0.7f);
    Wait(5);
    EXPECT_NEAR(crowd(), 0.4, 0.001);
    audio->SetPaused(true);
    Wait(1);
    EXPECT_EQ(crowd(), 0);
    audio->SetPaused(false);
    Wait(0.1);
    EXPECT_NEAR(crowd(), 0.4, 0.001);
    audio->Stadium(1.4f);
    Wait(2);
    EXPECT_EQ(crowd(), 1);
    audio->Play(SoundCue::Goal);
    audio->Stadium(-0.2f);
    Wait(2);
    EXPECT_EQ(crowd(), 0);
    audio->Stadium(0.4f);  // nothing of the goal is left
    Wait(1);
    EXPECT_NEAR(crowd(), 0.4, 0.001);
}

TEST_F(GameAudioTest, ButtonsClickOnceHoweverOftenTheyAreBound) {
    Element& root = Toolkit::Root();
    Element& button = root.NewButton("button", "Играть");
    Element& icon = button.New("icon");
    Element& plain = root.New("card");
    GameAudio::Bind(root);
    GameAudio::Bind(root);
    const auto clicks = [&](Element& element) {
        Wait(0.1);
        sounds.heard.clear();
        screen.Click(element);
        return sounds.heard.size();
    };
    EXPECT_EQ(clicks(button), 1u);
    EXPECT_EQ(clicks(icon), 1u);
    EXPECT_EQ(clicks(plain), 0u);
    button.SetEnabled(false);
    EXPECT_EQ(clicks(icon), 0u);
    button.SetEnabled(true);
    audio.reset();
    EXPECT_EQ(clicks(button), 0u);
}

TEST_F(GameAudioTest, EveryMadeSoundIsHeardAndNoneIsDistorted) {
    EXPECT_EQ(sounds.made.size(), 8u);
    EXPECT_EQ(sounds.made["Zell Button"].size(), 1213u);
    EXPECT_EQ(sounds.made["Zell Stadium"].size(), 352800u);
    for (const auto& [name, samples] : sounds.made) {
        float peak = 0;
        for (float sample : samples)
            peak = std::max(peak, std::abs(sample));
        EXPECT_GT(peak, 0.04f) << name;
        EXPECT_LT(peak, 1.0f) << name;
    }
}

TEST(VolumeSettings, StayBetweenSilenceAndFull) {
    Files::UseDataFolder(testing::TempDir());
    const std::pair<float, float> kept[] = {{1.7f, 1}, {-3, 0}, {0.4f, 0.4f}};
    for (const auto& [stored, read] : kept) {
        Preferences::SetFloat(VolumeSettings::StadiumKey, stored);
        Preferences::Reload();
        VolumeSettings::Load();
        EXPECT_EQ(VolumeSettings::Stadium(), read);
        VolumeSettings::SetStadium(stored);
        EXPECT_EQ(Preferences::GetFloat(VolumeSettings::StadiumKey), read);
    }
    Preferences::Delete(VolumeSettings::StadiumKey);
    VolumeSettings::Load();
    EXPECT_EQ(VolumeSettings::Stadium(), 0.65f);
}
