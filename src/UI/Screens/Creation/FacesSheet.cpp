#include "UI/Screens/Creation/FacesSheet.h"

#include "Core/L.h"
#include "UI/Kit/Parts.h"
#include "UI/Kit/Portraits.h"

void FacesSheet::Fill(Element& sheet) {
    sheet.NewLabel("sheet__title", L::T("Выбрать лицо"));
    Element& faces = Parts::Body(sheet, "faces").New("faces");
    for (int id = 1; id <= Portraits::PortraitCount; ++id) {
        Element& face = faces.NewButton(id == chosen ? "faces__one faces__one--on" : "faces__one");
        face.name = "face-" + std::to_string(id);
        face.SetSpokenName(L::F("Лицо {0}", id));
        face.SetChosen(id == chosen);
        Portraits::RenderPlayerPortrait(face, id, {.age = age});
        face.OnClick([this, id] {
            const auto tell = choose;
            Close();
            tell(id);
        });
    }
}
