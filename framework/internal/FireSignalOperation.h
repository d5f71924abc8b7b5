#pragma once

#include "engine/di/Container.h"
#include "framework/OneShotOperation.h"
#include "framework/Signal.h"

#include <string>

// Fires a signal without arguments, looked up when the rule runs.
class FireSignalOperation : public Operation<> {
  public:
    using Find = EventSignal* (*)(Container&);
    FireSignalOperation(Container& container, Find find, std::string missing)
        : container_(container), find_(find), missing_(std::move(missing)) {}

  protected:
    void OnExecute() override;

  private:
    Container& container_;
    Find find_;
    std::string missing_; // the message when nothing binds it
};
