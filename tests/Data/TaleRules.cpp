// Stories, moments and projects of the hero's life.
#include <set>

#include "Data/ContentRules.h"
#include "Platform/Lists.h"
#include "Platform/Text.h"

namespace {

// Rules know these by name.
constexpr const char* kKnownStories[] = {"old_friend", "hometown_session"};
constexpr const char* kKnownProjects[] = {"hometown",     "family_move",   "wedding",
                                          "childcare",    "school",        "club_share",
                                          "home_stadium", "fund_endowment"};

constexpr size_t kTitle = 32, kAnswer = 36, kText = 145, kOutcome = 120;

class TaleRules {
public:
    TaleRules(const Content& content, Problems& problems) : content(content), problems(problems) {}

    void Check() {
        const LifeTales& tales = content.tales;
        CheckPool("life/stories", tales.stories);
        for (const LifeStoryDef& story : tales.stories)
            CheckStory(story);
        CheckPool("life/moments", tales.moments);
        for (const LifeMomentDef& moment : tales.moments)
            CheckMoment(moment);
        CheckPool("life/projects", tales.projects);
        for (const LifeProjectDef& project : tales.projects)
            CheckProject(project);
        for (const char* id : kKnownStories)
            if (!tales.FindStory(id)) problems.Add("life/stories", id, "it is missing");
        for (const char* id : kKnownProjects)
            if (!tales.FindProject(id)) problems.Add("life/projects", id, "it is missing");
    }

private:
    template <class... Arguments>
    void Add(fmt::format_string<Arguments...> what, Arguments&&... arguments) {
        problems.Add(pool, id, what, std::forward<Arguments>(arguments)...);
    }

    template <class Tale>
    void CheckPool(const char* name, const std::vector<Tale>& tales) {
        pool = name;
        CheckIds(pool, tales, problems);
        std::set<int> numbers;
        for (const Tale& tale : tales) {
            id = tale.id;
            if (tale.number < 1 || !numbers.insert(tale.number).second)
                Add("number {} is taken: the next free one is {}", tale.number,
                    *numbers.rbegin() + 1);
            CheckText("title", tale.title, kTitle);
        }
    }

    void CheckText(const char* what, const std::string& text, size_t longest) {
        if (text.empty()) Add("{} is missing", what);
        if (Text::Length(text) > longest)
            Add("{} has {} letters, not {}: \"{}\"", what, Text::Length(text), longest, text);
    }

    void CheckTexts(const char* what, const std::vector<std::string>& texts, size_t longest) {
        for (const std::string& text : texts)
            CheckText(what, text, longest);
    }

    void CheckOrigin(const std::string& originId) {
        if (!originId.empty() && !FindById(content.origins, originId))
            Add("there is no origin \"{}\"", originId);
    }

    void CheckStory(const LifeStoryDef& story) {
        id = story.id;
        CheckOrigin(story.originId);
        if (story.parts.empty()) return Add("parts are missing");
        for (const StoryPart& part : story.parts) {
            const size_t most = &part == &story.parts[0] ? 1 : 2;
            if (part.text.empty() || part.text.size() > most)
                Add("a part has {} texts", part.text.size());
            if (part.answers.size() != 2) Add("a part has {} answers", part.answers.size());
            CheckTexts("text", part.text, kText);
            CheckTexts("answer", part.answers, kAnswer);
            for (const std::string& text : part.text)
                if (text.find("{partner}") != text.npos && story.circle != StoryCircle::Partner)
                    Add("{{partner}} needs \"circle\": \"Partner\"");
        }
        if (story.endings.size() != 2) Add("it has {} endings", story.endings.size());
        CheckTexts("ending", story.endings, kOutcome);
        for (const StoryOpening& opening : story.openings) {
            CheckOrigin(opening.originId);
            CheckText("opening", opening.text, kText);
        }
    }

    static std::vector<float> Gains(const LifeMomentOption& option) {
        return {option.moraleDelta,
                option.energyDelta,
                option.relationsHome,
                option.relationsParents,
                static_cast<float>(option.coachTrustDelta),
                static_cast<float>(option.teamTrustDelta),
                static_cast<float>(option.fanTrustDelta),
                static_cast<float>(option.reputationDelta),
                -option.priceWeeks,
                option.makesFriend ? 1.0f : 0.0f};
    }

    void CheckMoment(const LifeMomentDef& moment) {
        id = moment.id;
        CheckText("text", moment.text, kText);
        if ((moment.context == MomentContext::Move) == moment.moves.empty())
            Add("\"moves\" and \"context\": \"Move\" need each other");
        for (const std::string& other : moment.turnsWith)
            if (const LifeMomentDef* step = content.tales.FindMoment(other);
                !step || step->moves.empty() || !step->turnsWith.empty())
                Add("it can't take turns with \"{}\"", other);
        constexpr int kKnownByThen = 22;
        if (moment.context == MomentContext::Fame && !moment.oncePerCareer &&
            moment.minAge > kKnownByThen)
            Add("whoever is famous has become it before that age");
        const bool aboutSomebody =
            moment.needs != MomentNeeds::None && moment.needs != MomentNeeds::Parents;
        if (moment.text.find("{0}") != moment.text.npos && !aboutSomebody)
            Add("{{0}} needs somebody that it is about");
        if (moment.options.size() != 2) return Add("it has {} options", moment.options.size());
        for (const LifeMomentOption& option : moment.options)
            CheckText("option", option.text, kAnswer);
        for (const size_t one : {size_t{0}, size_t{1}}) {
            const auto gains = Gains(moment.options[one]), others = Gains(moment.options[1 - one]);
            if (std::equal(gains.begin(), gains.end(), others.begin(), std::less_equal<>()))
                Add("nobody has a reason for \"{}\"", moment.options[one].text);
        }
    }

    void CheckProject(const LifeProjectDef& project) {
        id = project.id;
        CheckOrigin(project.originId);
        CheckText("description", project.description, kText);
        CheckText("preparation", project.preparation, kOutcome);
        if (id == "hometown") return;  // it has no price of its own
        CheckText("result", project.result, kOutcome);
        const LifestyleItemDef* item = FindById(content.lifestyle, project.itemId);
        if (!item || item->category != LifestyleCategory::Family || item->price <= 0)
            Add("\"{}\" is no item of the family that has a price", project.itemId);
        else if (!item->branch.empty())
            Add("its item \"{}\" can't be a step of a branch", project.itemId);
    }

    const Content& content;
    Problems& problems;
    std::string pool, id;  // what is looked at
};

}  // namespace

void CheckTales(const Content& content, Problems& problems) {
    TaleRules(content, problems).Check();
}
