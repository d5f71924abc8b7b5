#pragma once

#include <atomic>
#include <curl/curl.h>
#include <memory>
#include <string>

namespace engine {

namespace Network {
void trustAlso(const std::string& certificates); // a file in PEM format, for tests with a server of their own
}

namespace detail {

// What is done with one handle. All of it runs on the network's own thread, which never waits for the game.
class Exchange {
  public:
    virtual ~Exchange() = default;
    virtual void prepare(CURL* curl) = 0;
    virtual bool finish(CURL* curl, CURLcode result) = 0; // true: a connection stands and is to be served
    virtual short serve(CURL* curl) { return 0; }         // moves what it can; what to wait for, or 0 when it is over

    std::atomic<bool> dropped = false; // nobody waits for it any more
};

void carryOut(std::shared_ptr<Exchange> exchange);
void wakeNetwork(); // something has changed that an exchange wants to know

}

}
