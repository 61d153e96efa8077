#include "Data/Content.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>

#include "Data/BalanceConfig.h"
#include "Platform/Json.h"
#include "Platform/Lists.h"
#include "Platform/Resources.h"

namespace {

template <class T>
struct Pool {
    std::vector<T> items;
    RECORD(Pool, items)
};

struct WorldList {
    std::vector<std::string> countries;
    RECORD(WorldList, countries)
};

class Loader {
public:
    explicit Loader(std::vector<std::string>& problems) : problems(problems) {}

    template <class T>
    void ReadRecord(const std::string& file, T& record) {
        if (!ReadIfThere(file, record)) Complain(file, "there is no such file");
    }

    // The balance and the wizard's settings may be left as they are.
    template <class T>
    bool ReadIfThere(const std::string& file, T& record) {
        std::vector<std::string> found;
        const bool isThere = Read(file, record, found);
        Report(file, found);
        return isThere;
    }

    template <class T>
    void ReadPool(const std::string& name, std::vector<T>& items) {
        ReadPoolFile(name, items);
        for (const std::string& file : Resources::List(name))
            ReadPoolFile(file, items);
    }

    void Complain(std::string_view file, std::string_view what) {
        problems.push_back(fmt::format("{}: {}", file, what));
    }

private:
    template <class T>
    static bool Read(const std::string& file, T& record, std::vector<std::string>& found) {
        const std::optional<std::string> text = Resources::Text(file);
        if (text) ReadJson(*text, record, &found);
        return text.has_value();
    }

    template <class T>
    void ReadPoolFile(const std::string& file, std::vector<T>& items) {
        Pool<T> pool;
        std::vector<std::string> found;
        if (!Read(file, pool, found)) return;
        for (std::string& problem : found)
            NameItem(pool.items, problem);
        Report(file, found);
        for (T& item : pool.items)
            items.push_back(std::move(item));
    }

    // "items[12].price: …" says little: "long_shot.price: …" can be searched for.
    template <class T>
    static void NameItem(const std::vector<T>& items, std::string& problem) {
        constexpr std::string_view kStart = "items[";
        size_t index = 0;
        const char* digits = problem.data() + kStart.size();
        if (!problem.starts_with(kStart)) return;
        const auto [end, error] = std::from_chars(digits, problem.data() + problem.size(), index);
        if (error != std::errc{} || index >= items.size()) return;
        if constexpr (requires { items[index].id; }) {
            const size_t length = static_cast<size_t>(end - problem.data()) + 1;
            if (!items[index].id.empty()) problem.replace(0, length, items[index].id);
        }
    }

    void Report(const std::string& file, const std::vector<std::string>& found) {
        for (const std::string& problem : found)
            Complain(file, problem);
    }

    std::vector<std::string>& problems;
};

void ReadWorld(Loader& loader, Content& content) {
    WorldList list;
    loader.ReadRecord("world/world", list);
    for (const std::string& id : list.countries) {
        const std::string file = "world/countries/" + id;
        CountryDef& country = content.world.countries.emplace_back();
        loader.ReadRecord(file, country);
        if (country.id != id) loader.Complain(file, fmt::format("its id is \"{}\"", country.id));
        loader.ReadIfThere("names/" + id, country.nameBank);
    }
    loader.ReadPool("crests", content.world.crestFigures.figures);
    loader.ReadIfThere("national_team", content.nationalTeam);
    if (const CountryDef* england = content.world.FindCountry("eng"))
        content.nameBank = england->nameBank;
}

// Scenes name their moments by id; a match follows the pointers.
void FindMomentsOfScenes(Loader& loader, Content& content) {
    const auto find = [&](const SituationDef& scene, const std::string& id) {
        const MomentTypeDef* moment = content.FindMoment(id);
        if (!moment)
            loader.Complain("scenes", fmt::format("{}: there is no moment \"{}\"", scene.id, id));
        return moment;
    };
    for (SituationDef& scene : content.scenes)
        for (SituationOption& option : scene.options) {
            option.actions.moment = find(scene, option.moment);
            for (const std::string& id : option.next)
                if (const MomentTypeDef* moment = find(scene, id))
                    option.actions.next.push_back(moment);
        }
}

// Stories and projects name the one that comes before them by id.
template <class List>
void FindWhatComesBefore(Loader& loader, std::string_view file, List& list) {
    for (auto& one : list) {
        one.before = FindById(list, one.after);
        if (!one.before && !one.after.empty())
            loader.Complain(file, fmt::format("{}: there is no \"{}\"", one.id, one.after));
    }
}

void ReadTales(Loader& loader, LifeTales& tales) {
    loader.ReadPool("life/stories", tales.stories);
    loader.ReadPool("life/moments", tales.moments);
    loader.ReadPool("life/projects", tales.projects);
    loader.ReadPool("life/memories", tales.memories);
    FindWhatComesBefore(loader, "life/stories", tales.stories);
    FindWhatComesBefore(loader, "life/projects", tales.projects);
}

}  // namespace

const PositionDef* Content::FindPosition(std::string_view id) const {
    return FindById(positions, id);
}

const OriginDef* Content::FindOrigin(std::string_view id) const {
    return FindById(origins, id);
}

const MomentTypeDef* Content::FindMoment(std::string_view id) const {
    return FindById(moments, id);
}

std::unique_ptr<const Content> LoadContent(std::vector<std::string>& problems) {
    Loader loader(problems);
    const auto balance = std::make_shared<BalanceConfig>();
    loader.ReadIfThere("balance", *balance);
    auto content = std::make_unique<Content>(balance);
    loader.ReadIfThere("creation", content->creation);
    ReadWorld(loader, *content);
    loader.ReadPool("positions", content->positions);
    loader.ReadPool("origins", content->origins);
    std::stable_sort(content->origins.begin(), content->origins.end(),
                     [](const OriginDef& a, const OriginDef& b) { return a.order < b.order; });
    for (OriginDef& origin : content->origins)
        loader.ReadIfThere("origin_lines/" + origin.id, origin.lines);
    if (const OriginDef* standard = content->FindOrigin("standard"))
        for (OriginDef& origin : content->origins)
            if (&origin != standard) origin.lines.AddForAnybody(standard->lines);
    loader.ReadPool("perks", content->perks);
    loader.ReadPool("moments", content->moments);
    loader.ReadPool("scenes", content->scenes);
    FindMomentsOfScenes(loader, *content);
    loader.ReadIfThere("commentary", content->commentary);
    loader.ReadPool("events", content->events);
    loader.ReadPool("interviews", content->interviews);
    loader.ReadPool("sponsors", content->sponsors);
    loader.ReadPool("lifestyle", content->lifestyle);
    loader.ReadPool("consumables", content->consumables);
    loader.ReadPool("drinks", content->drinks);
    ReadTales(loader, content->tales);
    loader.ReadPool("achievements", content->achievements);
    loader.ReadPool("press", content->press.pools);
    return content;
}
