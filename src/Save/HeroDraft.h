// The hero that is being created: what the player has entered, until the first contract is signed
// and the career is stored. If the page closes meanwhile, it opens again at the same step. Storing
// a career takes too long for the moment of the signature, but it can be made again from this.
#pragma once

#include <optional>
#include <string>

#include "Honours/HeirService.h"
#include "Platform/Record.h"
#include "Records/Signature.h"

// What stands before a hero is made: the challenge that he begins, or the career that goes on in
// him. Never both.
struct Beginning {
    std::string challengeId;
    std::optional<HeirStart> heir = {};
    RECORD(Beginning, challengeId, heir)
};

struct HeroDraft {
    int slot = 0;  // that the career will lie in; 0: nobody is being made
    int step = 0, offer = -1;
    int seed = 0;  // his world and his offers are made from it again
    std::string originId, firstName, lastName, number, positionId, countryId;
    int portrait = 1, foot = -1;  // -1: as his position has it
    // What he has chosen himself, and no longer follows from the rest.
    bool nameChosen = false, numberChosen = false, portraitChosen = false, countryChosen = false;
    Beginning beginning;
    SignatureDrawing signature;  // under the first contract
    std::string careerUid;       // that it has begun
    RECORD(HeroDraft, slot, step, offer, seed, originId, firstName, lastName, number, positionId,
           countryId, portrait, foot, nameChosen, numberChosen, portraitChosen, countryChosen,
           beginning, signature, careerUid)

    bool HasSigned() const { return signature.HasInk(); }

    static std::string PathOf(int slot);
    // Of all who aren't safe yet, the one to go on with: who has signed comes first.
    static HeroDraft Read();
    void Keep() const;
    static void Forget(int slot);
};
