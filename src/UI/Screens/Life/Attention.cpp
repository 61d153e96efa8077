#include "UI/Screens/Life/Attention.h"

#include <algorithm>

#include "Core/L.h"
#include "Flow/Career.h"
#include "Flow/Hero.h"
#include "Honours/MementoService.h"
#include "Life/LifeDeedService.h"
#include "Life/LifeSupportService.h"
#include "Platform/Toolkit/Toolkit.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/Life/DeedTexts.h"
#include "UI/Screens/Life/Keepsakes.h"
#include "UI/Screens/Life/LifeDesk.h"
#include "UI/Screens/Life/Tale.h"

using namespace Parts;

namespace {

constexpr size_t kFirst = 3;

void AddPicture(Element& row, const Career& career, const LifeDeedState& deed) {
    Element& art = row.New("deed__art");
    const LifeTales& tales = career.content.tales;
    switch (deed.source) {
        case LifeDeedSource::Memento:
            art.AddClass("deed__art--won");
            AddKeepsake(art, static_cast<Memento>(deed.refId));
            return;
        case LifeDeedSource::Story:
            if (const LifeStoryDef* story = tales.FindStory(deed.refId))
                AddTalePicture(art, {story->id, story->picture, career.hero.portraitId});
            return;
        case LifeDeedSource::Moment:
            if (const LifeMomentDef* moment = tales.FindMoment(deed.refId))
                AddTalePicture(art, {moment->id, moment->picture});
            return;
        case LifeDeedSource::Deposit:
        case LifeDeedSource::Goal:
            return AddTalePicture(art, {.scene = EventArtScene::Dilemma});
        case LifeDeedSource::Support:
            art.AddClass("deed__art--help");
            art.New(deed.refId == static_cast<int>(LifeSupport::Meals) ? "fridge__meal"
                                                                       : "fridge__pack");
            return;
        case LifeDeedSource::Plan:
            return AddTalePicture(art, {.scene = EventArtScene::Personal});
        case LifeDeedSource::Project:
            return AddTalePicture(art, {.scene = EventArtScene::City});
    }
}

Element& AddDeed(Element& body, const LifeDesk& desk, const LifeDeedState& deed) {
    Element& row = body.NewButton("row deed");
    AddPicture(row, desk.career, deed);
    Element& copy = row.New("row__copy");
    copy.NewLabel("row__name fit", DeedTitle(desk.career, deed));
    copy.NewLabel("row__state", DeedReason(desk.career, deed));
    if (deed.status == LifeDeedStatus::New) row.New("dot");
    row.OnClick([&screen = desk.screen, key = deed.key] { OpenDeed(screen, key); });
    return row;
}

bool IsOnScreen(const Element& row, const Element& body) {
    const Rect place = row.ScreenRect();
    const Point centre{place.x + place.width / 2, place.y + place.height / 2};
    return place.height > 0 && body.ScreenRect().Holds(centre) &&
           Toolkit::Root().ScreenRect().Holds(centre);
}

void WatchWhatIsSeen(Element& row, const Element& body, Career& career, const std::string& key,
                     const Onlooker& onlooker) {
    constexpr int kLookMs = 200;
    auto timer = std::make_shared<TimerRef>();
    *timer = row.Every(kLookMs, [&row, &body, &career, key, onlooker, timer] {
        if (!onlooker.isHere() || !IsOnScreen(row, body)) return;
        timer->Cancel();
        if (!LifeDeedService::MarkSeen(career.state, key)) return;
        if (Element* dot = row.FindClass("dot")) dot->Remove();
        career.SaveSoon();
        onlooker.hasSeen();
    });
}

}  // namespace

void Attention::Fill(ScrollView& body, const LifeDesk& desk, const Onlooker& onlooker) {
    AddOpen(body, desk, onlooker);
    AddHistory(body, desk);
}

void Attention::AddOpen(ScrollView& body, const LifeDesk& desk, const Onlooker& onlooker) {
    const auto open = LifeDeedService::Open(GameFlow::LifeOf(desk.career));
    if (open.empty()) return;
    const std::string link = open.size() <= kFirst ? ""
                             : all ? std::string(L::T("Свернуть список"))
                                   : L::F("И ещё {0}", open.size() - kFirst) + " ›";
    const Tap turn = [this, desk] {
        all = !all;
        desk.Refill();
    };
    Element& head = SectionHead(body, L::T("Требует внимания"), {.link = link, .tap = turn});
    head.name = "life-attention";
    const auto isNew = [](const LifeDeedState* deed) {
        return deed->status == LifeDeedStatus::New;
    };
    if (!all && open.size() > kFirst && std::any_of(open.begin() + kFirst, open.end(), isNew))
        head.Children().back()->New("dot");
    for (size_t i = 0; i < open.size() && (all || i < kFirst); ++i) {
        Element& row = AddDeed(body, desk, *open[i]);
        if (isNew(open[i])) WatchWhatIsSeen(row, body, desk.career, open[i]->key, onlooker);
    }
}

void Attention::AddHistory(ScrollView& body, const LifeDesk& desk) {
    const auto closed = LifeDeedService::History(desk.career.state);
    if (closed.empty()) return;
    const bool nothingNew = LifeDeedService::Open(GameFlow::LifeOf(desk.career)).empty();
    Foldout& fold = Fold(body, L::F("Решённые дела ({0})", closed.size()),
                         nothingNew ? L::T("Новых дел нет") : "");
    fold.name = "life-deeds-history";
    fold.SetOpen(historyOpen);
    fold.OnToggle([this, desk](bool now) {
        historyOpen = now;
        historyShown = kPage;
        desk.Refill();
    });
    if (!historyOpen) return;
    Element& list = fold.Content();
    const size_t shown = std::min(closed.size(), static_cast<size_t>(historyShown));
    for (size_t i = 0; i < shown; ++i)
        Row(list, DeedTitle(desk.career, *closed[i]), {},
            {.state = DeedPastNote(desk.career, *closed[i])});
    if (closed.size() > shown)
        Button(Inset(list), L::F("И ещё {0}", closed.size() - shown) + " ›",
               [this, desk] {
                   historyShown += kPage;
                   desk.Refill();
               },
               {.link = true});
}
