#pragma once

#include <string>
#include <typeinfo>

// The name of a class as its author wrote it, for messages.
std::string typeName(const std::type_info& type);
template <class T> std::string typeName() { return typeName(typeid(T)); }
