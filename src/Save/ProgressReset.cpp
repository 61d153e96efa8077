#include "Save/ProgressReset.h"

#include "Save/CloudSync.h"
#include "Save/SaveRelocation.h"
#include "Save/SaveService.h"

int ProgressReset::ResetAll(SaveService& saves) {
    int left = 0;
    CloudSync::OnProgressReset();
    for (int slot = 1; slot <= SaveService::SlotCount; ++slot)
        left += saves.DeleteSlot(slot);
    // Or it would become the first slot at the next start.
    return left + SlotFiles::Delete(SaveRelocation::SingleSavePath());
}
