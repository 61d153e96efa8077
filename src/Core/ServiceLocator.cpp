#include "Core/ServiceLocator.h"

#include <stdexcept>
#include <string>
#include <unordered_map>

static std::unordered_map<std::type_index, void*> services;

void ServiceLocator::RegisterAs(std::type_index type, void* service) {
    services[type] = service;
}

void* ServiceLocator::Find(std::type_index type) {
    const auto found = services.find(type);
    if (found != services.end()) return found->second;
    std::string name = type.name();
    name.erase(0, name.find_first_not_of("0123456789"));  // compilers write the length before it
    // For developers, not shown.
    throw std::logic_error("[ServiceLocator] Сервис " + name +
                           " не зарегистрирован. Проверь, что GameBootstrap есть в сцене и "
                           "отработал раньше (он регистрирует сервисы при создании)");
}

void ServiceLocator::Clear() {
    services.clear();
}
