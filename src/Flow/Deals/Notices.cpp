// New chapters that wait to be shown. They are not saved: the hub tells the same in its report.
#include <deque>
#include <utility>

#include "Flow/Career.h"
#include "Flow/Deals/Signing.h"
#include "Flow/Due.h"

namespace GameFlow {

using Notices = std::deque<TransferNotice>;

void QueueNotice(Career& career, TransferNotice notice) {
    career.Kept<Notices>().push_back(std::move(notice));
}
bool TransferNoticePending(Career& career) {
    return PendingTransferNotice(career);
}
const TransferNotice* PendingTransferNotice(Career& career) {
    const Notices& notices = career.Kept<Notices>();
    return notices.empty() ? nullptr : &notices.front();
}
void CloseTransferNotice(Career& career) {
    Notices& notices = career.Kept<Notices>();
    if (!notices.empty()) notices.pop_front();
    ShowCareer(career);
}

}  // namespace GameFlow
