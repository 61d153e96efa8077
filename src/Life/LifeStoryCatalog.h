// The stories of the hero's life, with all that is told in them.
#pragma once

#include <span>
#include <string_view>

// Saves keep its number.
enum class LifeStory {
    ParentsAlbum = 1,
    SharedEvening,
    NewNeighbour,
    OldFriend,
    FirstBudget,
    Kitchen,
    NewTown,
    Distance,
    InjuryDays,
    QuietAfterLoss,
    Recognized,
    Requests,
    ParentsVisit,
    PartnerWork,
    ChildQuestion,
    Hobby,
    HometownSession,
    JuniorPlayer,
    OldCoach,
    SchoolInvitation,
    AlbumEvening,
    VoiceArchive,
    SundayRitual,
    DifferentWeekend,
    FriendBoundary,
    JuniorFollowup,
    NextChapter,
    Homecoming,
    AcademyLetter,
    AcademyStand,
    AcademyReunion,
    TopShowcase,
    TopReserves,
    TopReturn,
    StreetKey,
    StreetWhoMadeIt,
    StreetCourtGone,
    HomeNeighbour,
    HomeExpectations,
    HomePlaque,
    ProdigyPromNight,
    ProdigyOlderFriends,
    ProdigyWhatIf,
    LateFactoryPass,
    LatePeersCoaches,
    LateSecondChance,
    SecondRehabRoommate,
    SecondMotherDiary,
    SecondTalk,
};

enum class StoryCircle { Self, Parents, Partner, Child };  // whose story it is
enum class StoryContext { Any, Early, Move, Injury, LowMorale, Fame, Savings, Veteran };

struct LifeStoryDef {
    LifeStory id;
    StoryCircle circle;
    StoryContext context;
    int minSeason;
    const char* title;
    const char* opening;
    const char* first[2];  // answers
    const char* continuation[2];
    const char* last[2];
    const char* ending[2];
    LifeStory prerequisite{};  // that ended with this answer; {} for none
    int prerequisiteChoice = 0;
    const char* originId = "";  // whose it is; empty for everybody

    bool IsOfOrigin() const { return *originId != 0; }
    std::string_view OpeningFor(std::string_view origin) const;  // some origins have their own
};

namespace LifeStoryCatalog {

std::span<const LifeStoryDef> All();
const LifeStoryDef* Find(LifeStory id);  // or none

}  // namespace LifeStoryCatalog
