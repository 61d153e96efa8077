#include "Data/NamePackService.h"

#include "Core/L.h"

std::string NamePackService::Resolve(std::string_view id, std::string_view fallback) {
    return std::string(id.empty() ? fallback : L::T(fallback));
}

std::string NamePackService::ResolveShort(std::string_view, std::string_view fallback) {
    return std::string(fallback);
}
