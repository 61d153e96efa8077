// What a new career opens with: the story of where he comes from, and the celebration of his first
// contract.
#pragma once

#include <string>
#include <vector>

#include "UI/Kit/BackKey.h"
#include "UI/Screens/Page.h"

class OriginIntroPage : public Page {
public:
    explicit OriginIntroPage(std::vector<std::string> frames) : frames(std::move(frames)) {}

    std::string_view Name() const override { return "origin-intro"; }
    void Fill(Element& page) override;
    bool StepBack() override;

private:
    void End();

    const std::vector<std::string> frames;
    size_t shown = 0;
};

class DebutPage : public Page {
public:
    std::string_view Name() const override { return "debut"; }
    void Fill(Element& page) override;
    bool StepBack() override { return BackKey::Refuse(); }
};

namespace FirstDay {

void Begin(CareerScreen& screen);
// The page was gone before he had read all of it.
bool IsAhead(const Career& career);
void End(const Career& career);

}  // namespace FirstDay
