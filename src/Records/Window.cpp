#include "Records/Window.h"

// The bits of `flags`; the reason takes two.
static constexpr int kReasonBit = 4, kReasonMask = 3;

void WindowDeal::BeforeWrite() {
    flags = done << 0 | off << 1 | notable << 2 | retiring << 3 |
            (static_cast<int>(offReason) & kReasonMask) << kReasonBit | recordFee << 6;
}

void WindowDeal::AfterRead() {
    done = flags & 1 << 0;
    off = flags & 1 << 1;
    notable = flags & 1 << 2;
    retiring = flags & 1 << 3;
    offReason = static_cast<WindowOffReason>(flags >> kReasonBit & kReasonMask);
    recordFee = flags & 1 << 6;
}
