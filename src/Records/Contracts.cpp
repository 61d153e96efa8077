#include "Records/Contracts.h"

#include <algorithm>

TalkTerm* ContractTalkState::Find(TalkItem item) {
    return const_cast<TalkTerm*>(std::as_const(*this).Find(item));
}

const TalkTerm* ContractTalkState::Find(TalkItem item) const {
    const auto found = std::find_if(terms.begin(), terms.end(),
                                    [&](const TalkTerm& term) { return term.item == item; });
    return found == terms.end() ? nullptr : &*found;
}
