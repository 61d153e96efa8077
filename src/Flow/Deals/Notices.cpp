// New chapters of his career: what signing has to show.
#include <utility>

#include "Flow/Career.h"
#include "Flow/Deals/Signing.h"
#include "Flow/Due.h"
#include "Flow/TransferNotice.h"

namespace GameFlow {

void QueueNotice(Career& career, TransferNotice notice) {
    career.Kept<TransferNotices>().push_back(std::move(notice));
}
void CloseTransferNotice(Career& career) {
    TransferNotices& notices = career.Kept<TransferNotices>();
    if (!notices.empty()) notices.pop_front();
    ShowCareer(career);
}

}  // namespace GameFlow
