#include "Save/ProgressReset.h"

#include "Save/CloudSync.h"
#include "Save/SaveService.h"

int ProgressReset::ResetAll(SaveService& saves) {
    int left = 0;
    CloudSync::OnProgressReset();
    for (int slot = 1; slot <= SaveService::SlotCount; ++slot)
        left += saves.DeleteSlot(slot);
    return left;
}
