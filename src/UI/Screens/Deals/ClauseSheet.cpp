#include "UI/Screens/Deals/ClauseSheet.h"

#include "Core/L.h"
#include "Deals/OfferItems.h"
#include "Deals/RoleBonusCatalog.h"
#include "Deals/RoleBonusText.h"
#include "Flow/Deals/Talks.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/Deals/TermText.h"

using namespace Parts;

void ClauseSheet::Fill(Element& sheet) {
    Career& career = OpenCareer();
    const int place = GameFlow::PlaceOfOffer(career, clubId);
    const ContractOffer* offer = GameFlow::OfferAt(career, place);
    if (!offer) return;
    sheet.NewLabel("sheet__title", TermText::Title(career, *offer, item));
    Element& list = Body(sheet, "clauses");
    for (const BonusKind kind :
         ContractTalkService::SwapsFor(*offer, item, career.hero.positionId)) {
        const BonusClause other{.kind = kind,
                                .threshold = RoleBonusCatalog::DefaultThreshold(kind)};
        Pick(list, L::F("Вместо неё: {0}", RoleBonusText::Title(other)),
             [this, &career, place, kind] {
                 GameFlow::SwapTalkClause(career, place, item, kind);
                 Close();
             },
             {.note = RoleBonusText::Condition(other, career.hero.positionId)})
            .name = "clause-" + std::to_string(static_cast<int>(kind));
    }
    Button(Inset(sheet), L::T("Закрыть"), [this] { Close(); }, {.wide = true});
}
