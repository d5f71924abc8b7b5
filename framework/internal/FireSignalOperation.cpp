/*
 * Looks the signal up at each run, then fires it.
 */
#include "framework/internal/FireSignalOperation.h"

void FireSignalOperation::OnExecute() {
    EventSignal* signal = find_(container_);
    if (!signal) throw InvalidOperation(missing_);
    signal->Fire();
}
