#pragma once

#include "engine/di/Container.h"
#include "framework/OneShotOperation.h"
#include "framework/Signal.h"
#include "framework/TypeName.h"

// A class was needed that no container binds.
template <class T> struct TypeNamedException : InvalidOperation {
    explicit TypeNamedException(const std::string& where)
        : InvalidOperation(where + ": " + typeName<T>() + " is not bound") {}
};

class FireSignalOperation : public Operation<> {
  public:
    using Find = EventSignal& (*)(Container&, const std::string& where);
    FireSignalOperation(Container& container, Find find, std::string where)
        : container_(container), find_(find), where_(std::move(where)) {}

    template <class TSignal> static EventSignal& find(Container& container, const std::string& where) {
        if (auto* signal = container.tryResolve<TSignal>()) return *signal;
        throw TypeNamedException<TSignal>(where);
    }

  protected:
    void OnExecute() override { find_(container_, where_).Fire(); }

  private:
    Container& container_;
    Find find_;
    std::string where_; // the rule, for the message
};
