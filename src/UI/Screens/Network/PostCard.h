// A post of the network: who writes, what, how loud it is, and what the hero or the player can do
// about it. A tap changes the card in its place.
#pragma once

#include <map>
#include <set>
#include <string>

#include "Press/NewsItem.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/Page.h"

struct PostFigures;

// What a page of posts keeps while it is open.
struct PostShelf {
    std::set<std::string> unfolded;           // posts whose comments he reads
    std::map<std::string, std::string> said;  // comments, each with the post that has it
    bool whole = false;  // until then the posts that he can't see yet are still to come
};

struct PostDesk : Desk {
    PostShelf& shelf;
};

class PostCard : public Element {
public:
    // Among those of others the hero's words are a slab in his colours, and a name leads to its
    // account. On the account's own page all are the same.
    enum class Place { Feed, OwnPage, Pinned };
    PostCard(const PostDesk& desk, const NewsItem& item, Place place);

private:
    void Fill();
    void Again();  // something about it has changed
    void Unfold();
    bool IsSilent(const PostFigures& figures) const;

    void AddAuthor();
    void AddText(const PostFigures& figures);
    void AddWays();
    void AddFigures(const PostFigures& figures);
    void AddAnswers();
    void AddComments(const PostFigures& figures);
    void AddPoll(const PostFigures& figures);
    void AddBallot(Element& poll, const SocialPoll& asked);

    Career& career;
    const PostDesk desk;
    const NewsItem item;
    const std::string key;
    const Place place;
};

void AddPosts(Element& list, const PostDesk& desk, const NewsList& posts,
              PostCard::Place place = PostCard::Place::Feed);

// On the cloth behind his words.
void AddShirtNumber(Element& slab, const Career& career);

// "▼" on what opens, "▲" once it is open.
void AddFoldMark(Element& button, bool open);

// Where it was written, without what stands beside it anyway.
std::string VideduvorWhere(const NewsItem& item, const std::string& author);
