// What he builds over the years: for his parents, his own family, his home town and the place that
// he comes from.
#pragma once

#include <optional>

#include "Data/LifeTales.h"
#include "UI/Screens/Life/LifeDesk.h"

struct LifeContext;

class ProjectsPage : public PageOfLife {
public:
    explicit ProjectsPage(const LifeProjectDef* open = nullptr) : open(open) {}

    std::string_view Name() const override { return "projects"; }
    void Fill(Element& page) override;
    bool StepBack() override;  // from one project to all of them

private:
    void AddAll(Element& page, const LifeDesk& desk);
    void AddRow(Element& body, const LifeProjectDef& project);
    void AddProject(Element& body, const LifeDesk& desk, const LifeProjectDef& project);
    void AddPlan(Element& body, const LifeDesk& desk, const LifeProjectDef& project);
    void AddStep(Element& body, const LifeDesk& desk, const LifeProjectDef& project);
    void Advance(const LifeDesk& desk, const LifeProjectDef& project, bool pays);

    const LifeProjectDef* open;
    std::optional<ProjectGroup> group;
    std::optional<bool> laterOpen, doneOpen;  // as he has left them
};

bool HasOwnProjects(const Career& career);  // of the place that he comes from
