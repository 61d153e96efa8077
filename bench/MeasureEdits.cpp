// Whether a save that somebody has edited still opens, plays on and shows every page
//   ./measure edits [COUNT] [SEED]
// One value of a career is changed at a time: numbers out of range, long and unknown texts, lists
// that are empty. Each lives in a process of its own, so that a crash or a hang is told and the
// next one goes.
#include <rapidjson/document.h>
#include <rapidjson/stringbuffer.h>
#include <rapidjson/writer.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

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
#include "Flow/SampleCareer.h"
#include "Flow/Start/OpenCareer.h"
#include "GameContent.h"
#include "Platform/Files.h"
#include "Platform/Headless/HeadlessHost.h"
#include "Platform/Json.h"
#include "Save/SaveService.h"
#include "UI/Screens/Pages.h"
#include "UI/Screens/Shell/LiveCareer.h"

using Value = rapidjson::Value;
using Chance = std::mt19937;

constexpr unsigned kSeconds = 60;       // that opening, weeks and pages may take together
constexpr rlim_t kMemory = 3ull << 30;  // bytes
constexpr int kWeeks = 4;

// The values of a save by what they are: "world.clubs[].points" stands for one of all of them.
using Places = std::map<std::string, std::vector<Value*>>;
static void Collect(Value& value, const std::string& name, Places& places) {
    if (!name.empty()) places[name].push_back(&value);
    if (value.IsObject())
        for (auto& field : value.GetObject())
            Collect(field.value, name + "." + field.name.GetString(), places);
    if (value.IsArray())
        for (Value& one : value.GetArray())
            Collect(one, name + "[]", places);
}

// Puts something else there and tells what.
static std::string Change(Value& value, rapidjson::Document& save, Chance& chance) {
    auto& memory = save.GetAllocator();
    const auto pick = [&](auto... values) {
        const std::common_type_t<decltype(values)...> all[] = {values...};
        return all[chance() % std::size(all)];
    };
    if (value.IsNumber()) {
        const int number = pick(INT_MIN, INT_MAX, -1, 0, 99, 1'000'000);
        value.SetInt(number);
        return std::to_string(number);
    }
    if (value.IsString()) {
        const size_t length = pick(0, 1, 3'000'000);
        value.SetString(std::string(length, 'x').c_str(), memory);
        return std::to_string(length) + " letters";
    }
    if (value.IsBool()) {
        value.SetBool(!value.GetBool());
        return value.GetBool() ? "true" : "false";
    }
    if (value.IsArray() && !value.Empty() && chance() % 2) {
        constexpr rapidjson::SizeType kMany = 3000;
        const Value first(value[0], memory);
        while (value.Size() < kMany)
            value.PushBack(Value(first, memory), memory);
        return "3000 of the first";
    }
    value.IsArray() ? value.SetArray() : value.SetObject();
    return "empty";
}

static void ShowEveryPage(CareerScreen& screen, const SaveData& saved) {
    for (const PageEntry& page : AllPages()) {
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
    ShowEveryPage(screen, player.Open().data);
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
        const rlimit memory{kMemory, kMemory};
        setrlimit(RLIMIT_AS, &memory);
        alarm(kSeconds);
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
        return WTERMSIG(status) == SIGALRM ? "hangs"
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
        save.Parse(saves[chance() % saves.size()].c_str());
        Places places;
        Collect(save, "", places);
        const auto& [name, all] =
            *std::next(places.begin(), static_cast<long>(chance() % places.size()));
        const std::string change = Change(*all[chance() % all.size()], save, chance);
        rapidjson::StringBuffer text;
        rapidjson::Writer<rapidjson::StringBuffer> writer(text);
        save.Accept(writer);
        const std::string fate = Fate(*content, text.GetString(), seed);
        if (fate.empty()) continue;
        std::printf("%d: %s = %s %s\n", seed, name.c_str(), change.c_str(), fate.c_str());
        ++failed;
    }
    std::printf("%d edited saves, %d ended badly\n", edits, failed);
    return failed ? 1 : 0;
}
