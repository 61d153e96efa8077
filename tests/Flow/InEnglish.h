// The player has chosen English for as long as it lives.
#pragma once

#include "Core/Localization.h"

struct InEnglish {
    InEnglish() { Localization::Set(GameLanguage::English); }
    ~InEnglish() { Localization::Set(GameLanguage::Russian); }
};
