// The modules' own tests as a phone runs them, and a page on which the game can be made to fall and a
// large career is saved without a pause.
#include <gtest/gtest.h>

#include <stdexcept>

#include "../bench/GrownCareer.h"
#include "Platform/App.h"
#include "Platform/Gzip.h"
#include "Platform/Toolkit/Toolkit.h"
#include "Save/SaveService.h"

static void AddButton(const char* name, std::function<void()> press) {
    Element& button = Toolkit::Root().NewButton("", name);
    button.name = name;
    button.OnClick(std::move(press));
}

static int Endless(int depth) {
    volatile int next = depth + 1;
    return next < 0 ? 0 : Endless(next) + next;
}
static void Fall() {
    throw std::runtime_error("the ball is flat");
}

// Each save is a season later than the one before.
static std::unique_ptr<SaveService> saves;

static void OpenCareer() {
    saves = std::make_unique<SaveService>();
    SaveData& data = saves->OpenSlot(1);
    if (!SaveService::WorthSaving(data)) {
        data = *MakeGrownCareer();
        data.career.season = 0;
    }
    Toolkit::Root().NewLabel("", "").name = "safe";
    Toolkit::Root().NewLabel("", std::to_string(data.career.season)).name = "found";
}

static void Frame(double) {
    if (!saves) return;
    saves->PumpDeferred();
    if (saves->IsSaving()) return;
    CareerState& career = saves->Data()->career;
    if (saves->LastSaveSucceeded())
        Toolkit::Root().Find("safe")->SetText(std::to_string(career.season));
    ++career.season;
    saves->Save();
}

static void Start() {
    AddButton("career", OpenCareer);
    AddButton("throw", Fall);
    AddButton("point", [] { *reinterpret_cast<volatile int*>(0xFFFFFF00) = 1; });
    AddButton("recurse", [] { Toolkit::Root().SetText(std::to_string(Endless(0))); });
    AddButton("abort", [] { std::abort(); });
    AddButton("unsaid", []() noexcept { Fall(); });
    Element& packed = Toolkit::Root().NewLabel("packed", "");
    AddButton("pack", [&packed] {
        const std::string save(5'000'000, 'a');
        Gzip::PackAside(save, [&packed, save](const std::string& bytes) {
            packed.SetText(Gzip::Unpack(bytes) == save ? "packed" : "damaged");
        });
        packed.SetText("packing");
    });
}

int main(int argc, char** argv) {
    if (argc > 1 && argv[1] == std::string("tests=")) {  // ?tests in the address
        testing::InitGoogleTest(&argc, argv);
        return RUN_ALL_TESTS();
    }
    App app;
    app.start = Start;
    app.frame = Frame;
    app.back = [] {
        Toolkit::Root().NewLabel("", "back was pressed");
        return true;
    };
    return RunApp(app);
}
