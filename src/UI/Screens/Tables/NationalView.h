// His country, as he follows it: what he is to its coach, its matches, how it qualifies, the summer
// tournaments, and the men whom he competes with. A view of the tables' page.
#pragma once

class CareerScreen;
class Desk;
class Element;
class ScrollView;
struct BracketFold;
struct Career;

// The tournaments of this summer, or of the last one; false when there were none.
bool AddNationalTournaments(ScrollView& list, const Career& career, const BracketFold& fold);
// His last match for it: he may ask for one, or has.
void AddFarewell(Element& list, const Desk& desk);

class NationalView {
public:
    enum Side { Matches, Qualifying, Tournaments, Players };
    explicit NationalView(Side first = Matches) : side(first) {}

    void Fill(Element& page, const Desk& desk, const BracketFold& fold);

private:
    void FillMatches(Element& list, const Desk& desk);
    void AddNextOfTournament(Element& list, const Desk& desk);
    void AddFixtures(Element& list, const Desk& desk, bool played);
    static void FillQualifying(ScrollView& list, const Career& career);
    static void FillPlayers(Element& list, CareerScreen& screen);

    Side side;
    bool allUpcoming = false, allPlayed = false;
};
