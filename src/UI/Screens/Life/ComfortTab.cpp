#include "UI/Screens/Life/ComfortTab.h"

#include "Core/L.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/Life/LifeDesk.h"
#include "UI/Screens/Life/Recovery.h"
#include "UI/Screens/Life/Support.h"

void ComfortTab::CloseAll() {
    things.Close();
    home.Close();
}

void ComfortTab::Fill(Element& body, const LifeDesk& desk, ComfortView view) {
    Parts::Switch(body, {L::T("Жильё и авто"), L::T("Восстановление"), L::T("Помощь")},
                  static_cast<int>(view), [desk](int chosen) {
                      desk.go({LifeTab::Comfort, static_cast<ComfortView>(chosen)});
                  });
    switch (view) {
        case ComfortView::Things:
            things.Fill(body, desk);
            home.Fill(body, desk);
            break;
        case ComfortView::Recovery:
            AddRecovery(body, desk);
            break;
        case ComfortView::Help:
            AddSupport(body, desk);
            break;
    }
}
