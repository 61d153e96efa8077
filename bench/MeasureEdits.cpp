// Whether a save that somebody has edited still opens, plays on and shows its pages
//   ./measure edits [COUNT] [SEED]
// One to four values of a career are changed: numbers out of range, long, unknown and mistaken
// texts, lists that are empty, too long or in disorder, values of another kind. Each lives in a
// process of its own, so that a crash or a hang is told and the next one goes.
#include <fmt/format.h>
#include <rapidjson/document.h>
#include <rapidjson/stringbuffer.h>
#include <rapidjson/writer.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <climits>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <exception>
#include <filesystem>
#include <map>
#include <random>

#include "AnyStart.h"
#include "Core/ServiceLocator.h"
#include "Flow/Start/OpenCareer.h"
#include "GameContent.h"
#include "Platform/Files.h"
#include "Platform/Headless/HeadlessHost.h"
#include "Platform/Json.h"
#include "Players/SampleCareer.h"
#include "Save/SaveService.h"
#include "UI/Screens/Pages.h"
#include "UI/Screens/Shell/LiveCareer.h"

using Value = rapidjson::Value;
using Chance = std::mt19937;

constexpr rlim_t kSeconds = 60;         // of work that opening, weeks and pages may take together
constexpr rlim_t kMemory = 3ull << 30;  // bytes
constexpr int kWeeks = 6;
#if __has_feature(address_sanitizer)
constexpr bool kSanitized = true;  // it takes all addresses for itself
#else
constexpr bool kSanitized = false;
#endif

// The values of a save by what they are: "world.clubs[].points" stands for one of all of them.
using Places = std::map<std::string, std::vector<Value*>>;
static void Collect(Value& value, const std::string& name, Places& places) {
    if (!name.empty()) places[name].push_back(&value);
    if (value.IsObject())
        for (auto field = value.MemberBegin(); field < value.MemberEnd(); ++field)
            Collect(field->value, name + "." + field->name.GetString(), places);
    if (value.IsArray())
        for (Value& one : value.GetArray())
            Collect(one, name + "[]", places);
}

template <class List>
static auto& OneOf(List& list, Chance& chance) {
    return *std::next(std::begin(list), static_cast<long>(chance() % std::size(list)));
}

// Each puts something else there and tells what.
static std::string ChangeNumber(Value& value, Chance& chance) {
    constexpr double kNumbers[] = {INT_MIN, INT_MAX, -1, 0, 1, 7, 99, 1'000'000, 9e18, -1e300, 0.5};
    const double number = OneOf(kNumbers, chance);
    if (number == static_cast<double>(static_cast<int64_t>(std::clamp(number, -9e18, 9e18))))
        value.SetInt64(static_cast<int64_t>(number));
    else
        value.SetDouble(number);
    return fmt::format("{}", number);
}

static std::string ChangeText(Value& value, Places& places, rapidjson::Document& save,
                              Chance& chance) {
    constexpr size_t kLengths[] = {0, 1, 3'000'000};
    std::string text(OneOf(kLengths, chance), 'x');
    // What means something elsewhere, such as another club.
    for (int tries = 0; tries < 20 && chance() % 2; ++tries)
        if (const Value& other = *OneOf(OneOf(places, chance).second, chance); other.IsString())
            text = other.GetString();
    value.SetString(text.c_str(), save.GetAllocator());
    return text.size() < 40 ? '"' + text + '"' : fmt::format("{} letters", text.size());
}

static std::string ChangeList(Value& list, rapidjson::Document& save, Chance& chance) {
    constexpr rapidjson::SizeType kMany = 3000;
    if (list.Empty()) return "as it is";
    switch (chance() % 4) {
        case 0: {
            const Value first(list[0], save.GetAllocator());
            while (list.Size() < kMany)
                list.PushBack(Value(first, save.GetAllocator()), save.GetAllocator());
            return "3000 of the first";
        }
        case 1:
            list.PopBack();
            return "without the last";
        case 2:
            std::reverse(list.Begin(), list.End());
            return "in reverse";
        default:
            list.SetArray();
            return "empty";
    }
}

static std::string Change(Value& value, Places& places, rapidjson::Document& save, Chance& chance) {
    if (chance() % 20 == 0) {
        value.SetNull();
        return "null";
    }
    if (value.IsNumber()) return ChangeNumber(value, chance);
    if (value.IsString()) return ChangeText(value, places, save, chance);
    if (value.IsArray()) return ChangeList(value, save, chance);
    if (value.IsObject()) {
        value.SetObject();
        return "empty";
    }
    value.SetBool(!value.GetBool());
    return value.GetBool() ? "true" : "false";
}

// One in eight of them, others for each save.
static void ShowPages(CareerScreen& screen, const SaveData& saved, int seed) {
    constexpr int kShare = 8;
    int turn = seed;
    for (const PageEntry& page : AllPages()) {
        if (turn++ % kShare != 0) continue;
        const auto data = CopyOf(saved);  // pages may prepare it for themselves
        screen.career = std::make_unique<Career>(Career{screen.content, *data, Random(7)});
        page.open(screen);
        HeadlessHost::Instance().Wait(0.02);
        screen.CloseAll();
        screen.career.reset();
    }
}

static void LiveOn(const Content& content, const std::string& folder, int seed) {
    Files::UseDataFolder(folder);
    SaveService saves;
    CareerPlayer player(content, WaysToPlay()[1], CopyOf(saves.OpenSlot(1)), seed);
    if (!GameFlow::ContinueCareer(player.Open())) return;  // the menu tells that there is none
    CareerScreen screen(Toolkit::Root(), content);
    LiveCareer live(screen, saves);
    ServiceLocator::Register(saves);
    ServiceLocator::Register(live);
    ShowPages(screen, player.Open().data, seed);
    for (int week = 0; week < kWeeks && !player.Open().hero.retired; ++week)
        player.LiveWeek();
}

// How the process that lives this save ended; empty when it ended well.
static std::string Fate(const Content& content, const std::string& save, int seed) {
    const std::string folder =
        (std::filesystem::temp_directory_path() / ("edits" + std::to_string(getpid()))).string();
    std::filesystem::create_directories(folder);
    Files::Write(folder + "/save_1.json", save);
    std::fflush(nullptr);
    const pid_t child = fork();
    if (child == 0) {
        // Of work, not of time: other programs may be busy, too.
        const rlimit memory{kMemory, kMemory}, work{kSeconds, kSeconds + 1};
        if (!kSanitized) setrlimit(RLIMIT_AS, &memory);
        setrlimit(RLIMIT_CPU, &work);
        std::freopen("/dev/null", "w", stdout);
        try {
            LiveOn(content, folder, seed);
        } catch (const std::exception& error) {
            std::fprintf(stderr, "    %s\n", error.what());
            _exit(1);
        }
        _exit(0);
    }
    int status = 0;
    waitpid(child, &status, 0);
    std::filesystem::remove_all(folder);
    if (WIFSIGNALED(status))
        return WTERMSIG(status) == SIGXCPU ? "hangs"
                                           : std::string("crashes: ") + strsignal(WTERMSIG(status));
    return WEXITSTATUS(status) ? "stops with an error" : "";
}

int main(int count, char** values) {
    const int edits = count > 1 ? std::atoi(values[1]) : 300;
    const int firstSeed = count > 2 ? std::atoi(values[2]) : 1;
    const std::unique_ptr<const Content> content = GameContent();
    std::vector<std::string> saves;
    for (const SampleDay day : {SampleDay::Second, SampleDay::Twentieth})
        saves.push_back(WriteJson(*MakeSampleCareer(*content, day)));
    CareerPlayer lived(*content, WaysToPlay()[5], AnyStart(*content, 1, 1));
    lived.LiveSeasons(2);
    for (int week = 0; week < 20; ++week)
        lived.LiveWeek();
    saves.push_back(WriteJson(lived.Open().data));

    int failed = 0;
    for (size_t i = 0; i < saves.size(); ++i)
        if (const std::string fate = Fate(*content, saves[i], 1); !fate.empty()) {
            std::printf("save %zu %s before anything is changed\n", i, fate.c_str());
            ++failed;
        }
    for (int seed = firstSeed; seed < firstSeed + edits; ++seed) {
        Chance chance(static_cast<unsigned>(seed));
        rapidjson::Document save;
        save.Parse(OneOf(saves, chance).c_str());
        std::string changes;
        for (auto left = 1 + chance() % 4; left > 0; --left) {
            Places places;
            Collect(save, "", places);
            auto& [name, all] = OneOf(places, chance);
            changes += fmt::format("  {} = ", name);
            changes += Change(*OneOf(all, chance), places, save, chance);
        }
        rapidjson::StringBuffer text;
        rapidjson::Writer<rapidjson::StringBuffer> writer(text);
        save.Accept(writer);
        const std::string fate = Fate(*content, text.GetString(), seed);
        if (fate.empty()) continue;
        std::printf("%d %s:%s\n", seed, fate.c_str(), changes.c_str());
        ++failed;
    }
    std::printf("%d edited saves, %d ended badly\n", edits, failed);
    return failed ? 1 : 0;
}
