// Those who are close to him: how near, what they say when he neglects them, and the visit and the
// evening that bring them nearer.
#pragma once

struct Career;
struct LifeDesk;
class Element;

namespace Family {

void Add(Element& body, const LifeDesk& desk);
bool IsNeglected(const Career& career);      // somebody reproaches him with it
bool CanMeetSomebody(const Career& career);  // this week

}  // namespace Family
