// The player has chosen English for as long as it lives; after it nobody has chosen anything, or
// careers that were never saved would forget their week when they are opened.
#pragma once

#include "Core/Localization.h"
#include "Platform/Preferences.h"

struct InEnglish {
    InEnglish() { Localization::Set(GameLanguage::English); }
    ~InEnglish() {
        Localization::Set(GameLanguage::Russian);
        Preferences::Delete("Corvane.LanguageChosenAt");
    }
};
