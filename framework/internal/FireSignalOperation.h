#pragma once

#include "engine/di/Container.h"
#include "framework/OneShotOperation.h"
#include "framework/Signal.h"
#include "framework/internal/TypeName.h"

// What is wrong has to do with a type: most often that nothing binds it.
template <class T> struct TypeNamedException : InvalidOperation {
    explicit TypeNamedException(const std::string& where = "")
        : InvalidOperation(where + typeName<T>() + " is not bound") {}
};

// Fires a signal without arguments, looked up when the rule runs.
class FireSignalOperation : public Operation<> {
  public:
    using Find = EventSignal& (*)(Container&, const std::string& rule);
    FireSignalOperation(Container& container, Find find, std::string rule)
        : container_(container), find_(find), rule_(std::move(rule)) {}

  protected:
    void OnExecute() override { find_(container_, rule_).Fire(); }

  private:
    Container& container_;
    Find find_;
    std::string rule_; // for the message when nothing binds it
};
