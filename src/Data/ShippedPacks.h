// The pack of names and crests that comes with the game. It comes with none yet.
#pragma once

#include <functional>
#include <set>
#include <string>

namespace ShippedPacks {

inline bool Available() {
    return false;
}
inline bool Installed() {
    return false;
}
inline bool UpdateAvailable() {
    return false;
}
inline bool NeedsReinstall() {
    return false;
}
inline void ForgetInstalled() {}

// While an install runs.
inline bool Busy() {
    return false;
}
inline bool Finishing() {
    return false;
}
inline float Progress() {
    return 0;
}
inline std::string LastError() {
    return {};
}
inline bool BlockedByForeignFile() {
    return false;
}
inline void InstallAsync(bool /*setAsideForeign*/, const std::function<void()>& done) {
    if (done) done();
}
inline void Remove() {}

inline std::set<std::string> PlacedNames() {
    return {};
}
inline int NameCount() {
    return 0;
}
inline int CrestCount() {
    return 0;
}
inline int ShippedCrestCount() {
    return 0;
}
inline bool NamesOn() {
    return false;
}
inline bool CrestsOn() {
    return false;
}
inline void SetNamesOn(bool) {}
inline void SetCrestsOn(bool) {}

}  // namespace ShippedPacks
