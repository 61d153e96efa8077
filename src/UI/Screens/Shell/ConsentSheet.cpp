#include "UI/Screens/Shell/ConsentSheet.h"

#include "Core/L.h"
#include "Core/ServiceAddresses.h"
#include "Core/Telemetry.h"
#include "Platform/Device.h"
#include "UI/Kit/BackKey.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Shell/CareerOffer.h"

using namespace Parts;

bool ConsentSheet::StepBack() {
    return BackKey::Refuse();
}

// Yes and no are as easy to reach.
void ConsentSheet::Fill(Element& sheet) {
    sheet.NewLabel("sheet__title", L::T("Помочь улучшить игру?"));
    sheet.NewLabel("sheet__text",
                   L::T("Игра может отправлять обезличенную статистику (какие экраны открывают и "
                        "как далеко заходят карьеры) и отчёты об ошибках. Имя игрока и личные "
                        "данные не отправляются. Решение можно изменить в настройках."));
    Element& answers = Stubs(sheet);
    answers.AddClass("stubs--even");
    Stub(answers, L::T("Да, помочь"), [this] { Answer(true); }).name = "consent-yes";
    Stub(answers, L::T("Нет, спасибо"), [this] { Answer(false); }).name = "consent-no";
    const std::string& policy = ServiceAddresses::Get().privacy;
    if (!policy.empty())
        Button(Inset(sheet), L::T("Политика конфиденциальности"),
               [&policy] { Device::OpenLink(policy); }, {.link = true})
            .name = "consent-policy";
}

void ConsentSheet::Answer(bool granted) {
    TelemetryConsent::SetConsent(granted);
    CareerScreen& screen = Screen();
    Close();
    CareerOffer::CheckCloud(screen);
}
