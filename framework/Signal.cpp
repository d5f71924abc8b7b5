#include "framework/Signal.h"

#include "framework/internal/TypeName.h"

void SignalBase::reportUndeclared(const std::type_info& type) const {
    throw InvalidOperation(typeName(typeid(*this)) + " carries no " + typeName(type));
}
