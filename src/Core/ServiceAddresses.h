// Where the game's services in the outside world are: content/services.json. One without an address
// doesn't exist: nobody is asked about it, nothing is collected for it, and no button leads there.
#pragma once

#include <string>

#include "Platform/Record.h"

struct ServiceAddresses {
    std::string store;      // where it can be rated
    std::string community;  // where its players talk
    std::string privacy;    // what is done with what is told
    std::string telemetry;  // takes JSON
    RECORD(ServiceAddresses, store, community, privacy, telemetry)

    static const ServiceAddresses& Get();
    static void Use(const ServiceAddresses& addresses);  // for tests
};
