#include "Core/ServiceAddresses.h"

#include "Platform/Json.h"
#include "Platform/Resources.h"

static ServiceAddresses& Known() {
    static ServiceAddresses addresses = [] {
        ServiceAddresses read;
        if (const auto text = Resources::Text("services")) ReadJson(*text, read);
        return read;
    }();
    return addresses;
}

const ServiceAddresses& ServiceAddresses::Get() {
    return Known();
}
void ServiceAddresses::Use(const ServiceAddresses& addresses) {
    Known() = addresses;
}
