// The few objects that the whole game shares, by their type. The start-up registers them first.
#pragma once

#include <typeindex>

namespace ServiceLocator {

void RegisterAs(std::type_index type, void* service);
void* Find(std::type_index type);
void Clear();

template <class T>
void Register(T& service) {
    RegisterAs(typeid(T), &service);
}

// Throws std::logic_error when the start-up has not run.
template <class T>
T& Get() {
    return *static_cast<T*>(Find(typeid(T)));
}

}  // namespace ServiceLocator
