// What the moving pitch can show, piece by piece, for those who draw it: every move of a chance,
// every decision and every way in which it can end.
//
//     ?match                             a list of all of them
//     ?match=play&seed=7&position=cb&speed=3    a whole match
//         &cup for a final (or &cup=NAME), &club=ID for his team, &enter=60 from the bench
//     ?match=WingCutback&end=Goal&side=rival    one move
//     ?match=shot_box&end=KeeperSave     one decision and its outcome; &turned for the other goal
//
// One that is named in the address is shown again and again.
#pragma once

#include <map>
#include <string>

#include "UI/Screens/Page.h"

class CareerScreen;
class PitchView;

namespace MatchStudio {

void Open(CareerScreen& screen, const std::map<std::string, std::string>& wishes);

}  // namespace MatchStudio
