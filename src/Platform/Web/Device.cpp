#include "Platform/Device.h"

#include <emscripten.h>

#include "Platform/Web/Answers.h"

// A text that the page would run as a script needs a host that allows it `eval`: none is used.
EM_JS(char*, page_name, (),
      { return Module.handOver(`${navigator.userAgent} | RAM ${navigator.deviceMemory || "?"} GB`); });
EM_JS(char*, page_language, (), { return Module.handOver(document.documentElement.lang); });
EM_JS(char*, page_version, (), { return Module.handOver(document.documentElement.dataset.version || ""); });
EM_JS(char*, page_address, (), {
    const isShown = location.protocol === "https:" && !globalThis.phone;
    return Module.handOver(isShown ? location.origin + location.pathname : "");
});
EM_JS(char*, page_forgets, (), {
    const agent = navigator.userAgent;
    const isPad = /iPad|Macintosh/.test(agent) && navigator.maxTouchPoints;
    return Module.handOver(navigator.standalone ? "" : agent.includes("iPhone") ? "iPhone" : isPad ? "iPad" : "");
});
EM_JS(void, page_speak, (const char* code, int chosen), { Module.speak(UTF8ToString(code), chosen > 0); });
EM_JS(int, page_is_in_another_app, (),
      {
          const agent = navigator.userAgent;
          const isApple = agent.includes("iPhone") || agent.includes("iPad");
          return !globalThis.phone && !navigator.standalone &&
              (agent.includes("; wv)") || isApple && !agent.includes("Safari/")) ? 1 : 0;
      });
EM_JS(int, page_in_safe_mode, (), { return Module.inSafeMode() ? 1 : 0; });
EM_JS(void, page_stay_awake, (int on), { Module.stayAwake(on > 0); });
EM_JS(int, page_has_exit, (), { return Module.canLeave ? 1 : 0; });
EM_JS(void, page_leave, (), { Module.leave(); });
EM_JS(void, page_open_link, (const char* address), { window.open(UTF8ToString(address), '_blank', 'noopener'); });
// As plain text: a browser asks another host first whether it may send anything else, and a page that
// is being left does not wait for the answer.
EM_JS(int, page_post, (const char* address, const char* json),
      { return navigator.sendBeacon(UTF8ToString(address), UTF8ToString(json)) ? 1 : 0; });
EM_JS(void, page_copy, (const char* text), { Module.copy(UTF8ToString(text)); });
EM_JS(int, page_share, (const char* title, const char* text), { return Module.share(UTF8ToString(title), UTF8ToString(text)); });

EM_JS(int, page_wants_stillness, (),
      {
          // Asked many times a frame, and the browser looks it up each time.
          if (!globalThis.stillness) {
              const query = globalThis.stillness = matchMedia("(prefers-reduced-motion: reduce)");
              const learn = () => { globalThis.wantsStillness = query.matches ? 1 : 0; };
              query.addEventListener("change", learn);
              learn();
          }
          return globalThis.wantsStillness;
      });

std::string Device::Name() {
    return Answers::Take(page_name());
}
std::string Device::Language() {
    return Answers::Take(page_language());
}
std::string Device::GameVersion() {
    return Answers::Take(page_version());
}
void Device::SetPageLanguage(const std::string& code, bool isChosen) {
    page_speak(code.c_str(), isChosen);
}
std::string Device::Address() {
    return Answers::Take(page_address());
}
std::string Device::ForgetsInAWeek() {
    return Answers::Take(page_forgets());
}
bool Device::IsInAnotherApp() {
    return page_is_in_another_app() != 0;
}
bool Device::InSafeMode() {
    return page_in_safe_mode() != 0;
}
void Device::StayAwake(bool on) {
    page_stay_awake(on);
}
bool Device::WantsStillness() {
    return page_wants_stillness() != 0;
}
bool Device::HasExit() {
    return page_has_exit();
}
void Device::Leave() {
    page_leave();
}
void Device::OpenLink(const std::string& address) {
    page_open_link(address.c_str());
}
bool Device::Post(const std::string& address, const std::string& json) {
    return page_post(address.c_str(), json.c_str());
}
void Device::Copy(const std::string& text) {
    page_copy(text.c_str());
}
bool Device::Share(const std::string& title, const std::string& text) {
    return page_share(title.c_str(), text.c_str());
}
