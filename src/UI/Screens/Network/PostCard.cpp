#include "UI/Screens/Network/PostCard.h"

#include <algorithm>
#include <memory>

#include "Core/L.h"
#include "Flow/News/News.h"
#include "Flow/News/Social.h"
#include "Platform/Text.h"
#include "Platform/Toolkit/Toolkit.h"
#include "Press/FanComments.h"
#include "Press/PlayerPosts.h"
#include "Press/SocialAccounts.h"
#include "Press/SocialLabels.h"
#include "Press/SocialMetrics.h"
#include "Press/SocialPolls.h"
#include "Press/SocialStorms.h"
#include "UI/Kit/ClubLook.h"
#include "UI/Kit/UiMotion.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Network/Accounts.h"
#include "UI/Screens/Network/Likes.h"
#include "UI/Screens/Ways.h"

using namespace Parts;

namespace {

bool IsHero(const NewsItem& item) {
    return item.author == SocialAccounts::Hero;
}

BadgeKind KindOf(const NewsItem& item) {
    if (item.stormPost == StormPost::Comeback) return BadgeKind::Good;
    if (item.stormPost == StormPost::Critique) return BadgeKind::Bad;
    if (item.kind == NewsKind::DealDone) return BadgeKind::Good;
    return item.kind == NewsKind::DealOff ? BadgeKind::Warn : BadgeKind::Plain;
}

// The player whom it is about; the rival is known only by his name.
NamedPlayer About(const Career& career, const NewsItem& item) {
    const RivalState& rival = career.state.rival;
    if (item.playerId < 1 && rival.Exists() && item.author == SocialAccounts::Player(rival.name))
        return {rival.playerId, rival.name, career.state.clubId};
    return {item.playerId, item.playerName, item.playerClubId};
}

}  // namespace

void AddFoldMark(Element& button, bool open) {
    button.NewLabel("fold-mark", open ? "▲" : "▼").SetRole("presentation");
}

std::string VideduvorWhere(const NewsItem& item, const std::string& author) {
    std::string_view where = item.where;
    if (!author.empty() && where.starts_with(author)) {
        const std::string_view rest = where.substr(author.size());
        constexpr std::string_view kBetween = " · ";
        if (rest.empty()) return {};
        if (rest.starts_with(kBetween)) where = rest.substr(kBetween.size());
    }
    const bool said = item.text.starts_with(std::string(where) + ":");
    return said ? std::string() : std::string(where);
}

void AddShirtNumber(Element& slab, const Career& career) {
    if (career.hero.shirtNumber < 1) return;
    Element& number = Label(slab, Type::Kit, std::to_string(career.hero.shirtNumber));
    number.AddClass("post__number");
    number.SetRole("presentation");
}

// ---- The card ----

PostCard::PostCard(const PostDesk& desk, const NewsItem& item, Place place)
    : Element(ElementKind::Plain, "post"),
      career(desk.career),
      desk(desk),
      item(item),
      key(Likes::KeyOf(item)),
      place(place) {
    SetRole("article");
    if (place == Place::Pinned) AddClass("post--pinned");
    if (place == Place::Feed && IsHero(item)) AddClass("post--hero slab");
    Fill();
}

void PostCard::Fill() {
    const PostFigures figures = SocialMetrics::For(item, GameFlow::NewsroomOf(career));
    if (place == Place::Pinned)
        Label(*this, Type::Label, "★ " + L::ToUpperGame(L::T(SocialLabels::Pinned)));
    if (HasClass("post--hero")) AddShirtNumber(*this, career);
    AddAuthor();
    AddText(figures);
    if (item.pollIndex >= 0) AddPoll(figures);
    AddWays();
    AddFigures(figures);
    AddAnswers();
    if (desk.shelf.unfolded.contains(key)) AddComments(figures);
}

void PostCard::Again() {
    Toolkit::Renew(*this, [this] { Fill(); });
}

void PostCard::AddAuthor() {
    const Newsroom room = GameFlow::NewsroomOf(career);
    const bool leads = place == Place::Feed;
    Element& author = leads ? NewButton("post__author") : New("post__author");
    if (leads) author.OnClick([this] { OpenAccount(desk.screen, item.author); });
    VideduvorAvatar(author, career, item.author, item.playerClubId);
    Element& copy = author.New("post__who");
    AccountName(copy, career, item.author);
    const bool ad = item.adPost != BrandMood::None;
    std::string about = IsHero(item) ? SocialHandle(career.hero.social.handle) : "";
    for (const std::string& more :
         {ad ? item.tag : "", VideduvorWhere(item, SocialAccounts::Name(item.author, room))})
        Text::AddPart(about, more, " · ");
    if (!about.empty()) Label(copy, Type::Note, about);
    if (!item.tag.empty() && !ad) Badge(author, item.tag, KindOf(item));
}

// Nobody has written anything under it, so there is nothing to open.
bool PostCard::IsSilent(const PostFigures& figures) const {
    return figures.comments < 1 && item.stormPost == StormPost::None;
}

// A screen reader hears all of it at once.
void PostCard::AddText(const PostFigures& figures) {
    if (IsSilent(figures)) {
        NewLabel("post__text t-body", item.text);
        return;
    }
    Element& text = NewButton("post__text t-body", item.text);
    text.SetSpokenName(SocialAccounts::Name(item.author, GameFlow::NewsroomOf(career)) + ": " +
                       item.text + " " + L::T("Просмотры") + ": " +
                       SocialMetrics::Short(figures.views));
    text.SetRole("button");
    text.SetChosen(desk.shelf.unfolded.contains(key));
    text.OnClick([this] { Unfold(); });
}

void PostCard::AddWays() {
    const auto add = [this](const std::string& name, Tap tap) -> Element& {
        Element& way = NewButton("post__way with-crest");
        way.OnClick(std::move(tap));
        Label(way, Type::Strong, name + " ›");
        return way;
    };
    const NamedPlayer about = About(career, item);
    if (const Tap open = ToPlayer(desk.screen, about)) {
        Element& way = add(about.name, open);
        if (!about.clubId.empty())
            way.Insert(0, ClubLook::Crest(way, career.World(), about.clubId).Hold());
    }
    if (item.statScope)
        add(L::T("Моя статистика"), [this] { OpenStatistics(desk.screen, *item.statScope); }).name =
            "post-statistics";
}

// ---- How loud it is ----

void PostCard::AddFigures(const PostFigures& figures) {
    Element& line = New("post__figures");
    Element& views = line.New("post__figure");
    if (!IsSilent(figures)) views.SetRole("presentation");  // said with the text
    Glyph(views, "eye");
    Label(views, Type::Label, SocialMetrics::Short(figures.views));

    const bool liked = Likes::Has(key);
    Element& like = line.NewButton(liked ? "post__figure post__figure--liked" : "post__figure");
    const std::string likes = SocialMetrics::Short(figures.likes + (liked ? 1 : 0));
    like.name = "post-like";
    like.SetChosen(liked);
    like.SetSpokenName(L::T("Лайки") + ": " + likes);
    Glyph(like, liked ? "liked" : "like");
    Label(like, Type::Label, likes).AddClass("rolls");
    like.OnClick([this] {
        Likes::Toggle(key);
        Again();
        UiMotion::Pop(*Find("post-like"), 1.18f, 220);
    });

    const bool open = desk.shelf.unfolded.contains(key);
    Element& comments = line.NewButton("post__comments t-label");
    comments.NewLabel(
        "", L::T(SocialLabels::Comments) + " · " + SocialMetrics::Short(figures.comments));
    comments.name = "post-comments";
    comments.OnClick([this] { Unfold(); });
    if (IsSilent(figures)) return comments.SetEnabled(false);
    AddFoldMark(comments, open);
    comments.SetRole("button");
    comments.SetChosen(open);
}

// ---- What he answers ----

void PostCard::AddAnswers() {
    struct Reply {
        std::string text, name;
        std::function<void()> give;
    };
    std::vector<Reply> replies;
    if (PlayerPosts::CanReply(career.hero.social, item))
        for (const PlayerReplyTone tone :
             {PlayerReplyTone::Thanks, PlayerReplyTone::Humor, PlayerReplyTone::Jab})
            replies.push_back({PlayerPosts::ToneLabel(tone),
                               "tl-reply-" + std::to_string(static_cast<int>(tone)),
                               [this, tone] { GameFlow::ReplyToPost(career, item, tone); }});
    if (item.stormPost == StormPost::Critique && SocialStorms::CanAnswer(career.data))
        for (const StormAnswer answer : {StormAnswer::Silent, StormAnswer::Calm, StormAnswer::Snap})
            replies.push_back({SocialStorms::AnswerLabel(answer),
                               "tl-storm-" + std::to_string(static_cast<int>(answer)),
                               [this, answer] { GameFlow::AnswerStorm(career, answer); }});
    if (replies.empty()) return;
    Element& answers = New("post__answers");
    Label(answers, Type::Note, L::T(SocialLabels::Reply));
    for (Reply& reply : replies)
        Stub(answers, reply.text, [this, give = std::move(reply.give)] {
            give();
            desk.shelf.unfolded.insert(key);  // what he wrote stands on top of the comments
            Again();
            if (Element* comments = FindClass("post__thread")) UiMotion::Reveal(*comments, 4);
        }).name = reply.name;
}

void PostCard::Unfold() {
    if (desk.shelf.unfolded.erase(key) == 0) desk.shelf.unfolded.insert(key);
    Again();
}

void PostCard::AddComments(const PostFigures& figures) {
    Element& thread = New("post__thread");
    const std::string own = SocialHandle(career.hero.social.handle);
    for (const FanComment& comment :
         FanComments::For(GameFlow::NewsroomOf(career), item, figures)) {
        const std::string nick = SocialHandle(comment.nick);
        const bool hero = !own.empty() && nick == own;
        const auto& [text, post] = *desk.shelf.said.try_emplace(comment.text, key).first;
        if (!hero && post != key) continue;  // two fans of one page don't say the same
        Element& said = thread.New("comment");
        if (hero) VideduvorAvatar(said, career, std::string(SocialAccounts::Hero));
        Element& copy = said.New("comment__copy");
        Element& head = Line(copy);
        Label(head, Type::Strong, nick).AddClass("comment__nick");
        Label(head, Type::Note, L::T("Лайки") + " · " + SocialMetrics::Short(comment.likes));
        Label(copy, Type::Body, text);
    }
    if (const int more = figures.comments - static_cast<int>(thread.Children().size()); more > 0)
        Label(thread, Type::Note, L::F("Ещё {0}", SocialMetrics::Short(more)), Tone::Quiet);
}

// ---- A vote of the fans ----

void PostCard::AddPoll(const PostFigures& figures) {
    const StableList<SocialPoll>& polls = career.hero.social.polls;
    if (static_cast<size_t>(item.pollIndex) >= polls.size()) return;
    const SocialPoll& poll = polls[static_cast<size_t>(item.pollIndex)];
    const bool open = poll.week >= career.state.weeksLived;
    Element& block = New("poll");
    if (open)
        AddBallot(block, poll);
    else
        Label(block, Type::Label, L::T(SocialPolls::Award(poll.kind)));

    const size_t winner = SocialPolls::Winner(poll);
    Portraits::UsedFaces faces;
    for (size_t i = 0; !open && i < poll.names.size() && i < poll.shares.size(); ++i) {
        const bool hero = static_cast<int>(i) == poll.hero;
        Element& row = block.New("poll__row");
        VideduvorAvatar(
            row, career,
            hero ? std::string(SocialAccounts::Hero) : SocialAccounts::Player(poll.names[i]),
            poll.clubId, &faces);
        Element& line = Line(row);
        Label(line, i == winner ? Type::Head : Type::Strong,
              (i == winner ? "★ " : "") + poll.names[i] +
                  (hero ? " · " + L::T(SocialLabels::PollYou) : ""));
        Label(line, Type::Value, L::Percent(poll.shares[i]));
        Bar(row, std::clamp(static_cast<float>(poll.shares[i]) / 100, 0.02f, 1.0f),
            {.tone = hero ? Tone::Now : Tone::Plain});
    }

    std::string note = L::F(SocialLabels::PollVotes,
                            SocialMetrics::Short(SocialPolls::Votes(poll, figures.views)));
    if (open)
        note += " · " + L::T(poll.vote < 0 ? SocialLabels::PollUntil : SocialLabels::PollCounted);
    Label(block, Type::Note, note);
}

void PostCard::AddBallot(Element& poll, const SocialPoll& asked) {
    Element& ballot = poll.New("ballot");
    Label(ballot, Type::Label, L::T(SocialPolls::Award(asked.kind))).AddClass("ballot__title");
    for (size_t i = 0; i < asked.names.size(); ++i) {
        const int candidate = static_cast<int>(i);
        const bool picked = candidate == asked.vote;
        const char* classes = picked           ? "ballot__name ballot__name--on"
                              : asked.vote < 0 ? "ballot__name"
                                               : "ballot__name ballot__name--off";
        Element& name = ballot.NewButton(classes);
        name.name = "tl-poll-option-" + std::to_string(i);
        Label(
            name, Type::Name,
            asked.names[i] + (candidate == asked.hero ? " · " + L::T(SocialLabels::PollYou) : ""));
        name.SetChosen(picked);
        name.SetEnabled(asked.vote < 0);
        name.OnClick([this, &name, candidate] {
            UiMotion::TearOff(name);
            GameFlow::VoteInPoll(career, static_cast<size_t>(item.pollIndex), candidate);
            Again();
            UiMotion::Pop(*FindClass("ballot__name--on"), 1.05f, 240);
        });
    }
}

// ---- A list of them ----

static void AddMore(Element& list, const PostDesk& desk, std::shared_ptr<const NewsList> posts,
                    PostCard::Place place, size_t from) {
    constexpr size_t kStep = 4;  // in a frame
    const size_t end = std::min(posts->size(), from + kStep);
    for (; from < end; ++from)
        list.New<PostCard>(desk, (*posts)[from], place);
    if (from == posts->size())
        desk.shelf.whole = true;
    else
        list.After(0,
                   [&list, desk, posts, place, from] { AddMore(list, desk, posts, place, from); });
}

// A page must be there at the tap: what lies below the screen follows once it has come in.
void AddPosts(Element& list, const PostDesk& desk, const NewsList& posts, PostCard::Place place) {
    constexpr size_t kSeen = 3;
    constexpr int kEntersMs = 320;
    const size_t now = desk.shelf.whole ? posts.size() : std::min(posts.size(), kSeen);
    for (size_t i = 0; i < now; ++i)
        list.New<PostCard>(desk, posts[i], place);
    if (now == posts.size()) return;
    list.After(kEntersMs, [&list, desk, rest = std::make_shared<const NewsList>(posts), place,
                           now] { AddMore(list, desk, rest, place, now); });
}
