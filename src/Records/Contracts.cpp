#include "Records/Contracts.h"

#include <utility>

#include "Platform/Lists.h"

TalkTerm* ContractTalkState::Find(TalkItem item) {
    return const_cast<TalkTerm*>(std::as_const(*this).Find(item));
}

const TalkTerm* ContractTalkState::Find(TalkItem item) const {
    return FirstOf(terms, [&](const TalkTerm& term) { return term.item == item; });
}
