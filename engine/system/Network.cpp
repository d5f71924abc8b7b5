/*
 * Runs all network exchanges on one thread around a single curl multi handle. `carryOut` queues an
 * exchange under a mutex and wakes the thread, which gives it a handle, calls `prepare`, lets curl
 * work, and passes the result to `finish`. If that reports a standing connection, `serve` is
 * called in every round until it returns 0. The thread starts with the first use of `network()`
 * and is joined when the program ends.
 */
#include "engine/system/Network.h"

#include <csignal>
#include <fcntl.h>
#include <mutex>
#include <thread>
#include <vector>

namespace engine {

namespace {

// Guards the path below, which `trustAlso` sets on the caller's thread and the network's thread
// reads for each new handle.
std::mutex certificatesMutex;
std::string extraCertificates;

int keepFromOtherPrograms(void*, curl_socket_t socket, curlsocktype) {
    fcntl(socket, F_SETFD, FD_CLOEXEC); // the browser would hold the chat open
    return CURL_SOCKOPT_OK;
}

class NetworkThread {
  public:
    NetworkThread() {
        curl_global_init(CURL_GLOBAL_DEFAULT); // here, so that what it registers for the program's end runs after us
        multi_ = curl_multi_init();
        // Started last, because `run` uses `multi_` at once.
        thread_ = std::thread([this] { run(); });
    }
    ~NetworkThread() {
        {
            std::scoped_lock lock(mutex_);
            ending_ = true;
        }
        wake();
        // The thread must be gone before the cleanup, as it uses `multi_` up to its last `end`.
        thread_.join();
        curl_multi_cleanup(multi_);
    }

    void add(std::shared_ptr<detail::Exchange> exchange) {
        {
            std::scoped_lock lock(mutex_);
            added_.push_back(std::move(exchange));
        }
        wake();
    }
    // One of the few curl calls allowed from another thread. A wake that comes before the poll has
    // begun makes that poll return at once, so none is lost in between.
    void wake() { curl_multi_wakeup(multi_); }

  private:
    struct Carried {
        std::shared_ptr<detail::Exchange> exchange;
        CURL* curl;
        bool connected = false, over = false;
    };

    void run() {
        sigset_t all; // writing to a closed connection raises one, and the others are the game's
        sigfillset(&all);
        pthread_sigmask(SIG_BLOCK, &all, nullptr);

        // The order lets a new exchange start, finish and be served in the same round. When the
        // program ends, one more round runs without waiting, and whatever is left is then cut off.
        for (bool ending = false; !ending;) {
            ending = takeAdded();
            int running = 0;
            curl_multi_perform(multi_, &running);
            finishTransfers();
            std::vector<curl_waitfd> sockets = serveConnections();
            removeEnded();
            // The wait ends with activity, a wake or after a second at the latest, so deadlines
            // kept by an exchange are noticed without any traffic.
            if (!ending) curl_multi_poll(multi_, sockets.data(), unsigned(sockets.size()), 1000, nullptr);
        }
        for (Carried& carried : carried_) end(carried);
    }

    bool takeAdded() {
        std::vector<std::shared_ptr<detail::Exchange>> added;
        {
            std::scoped_lock lock(mutex_);
            if (ending_) return true;
            // Swapped out so that the lock is not held while handles are set up, and `add` does
            // not keep the game waiting.
            added.swap(added_);
        }
        for (auto& exchange : added) {
            CURL* curl = curl_easy_init();
            curl_easy_setopt(curl, CURLOPT_NOSIGNAL, 1L);
            curl_easy_setopt(curl, CURLOPT_QUICK_EXIT, 1L); // or a name that is never found holds up everything
            curl_easy_setopt(curl, CURLOPT_PROTOCOLS_STR, "http,https");
            curl_easy_setopt(curl, CURLOPT_SOCKOPTFUNCTION, keepFromOtherPrograms);
            {
                std::scoped_lock lock(certificatesMutex);
                // curl copies the path, so the lock is needed only for this call. Exchanges
                // already under way keep the setting they began with.
                if (!extraCertificates.empty()) curl_easy_setopt(curl, CURLOPT_CAINFO, extraCertificates.c_str());
            }
            exchange->prepare(curl);
            curl_multi_add_handle(multi_, curl);
            carried_.push_back({std::move(exchange), curl});
        }
        return false;
    }

    void finishTransfers() {
        int left = 0;
        while (const CURLMsg* message = curl_multi_info_read(multi_, &left)) {
            if (message->msg != CURLMSG_DONE) continue;
            for (Carried& carried : carried_) {
                if (carried.curl != message->easy_handle) continue;
                carried.connected = carried.exchange->finish(carried.curl, message->data.result);
                // Only marked here: taking the handle out of `multi_` would make the message
                // invalid, so that is left to `removeEnded`.
                carried.over = !carried.connected;
            }
        }
    }

    std::vector<curl_waitfd> serveConnections() {
        std::vector<curl_waitfd> sockets;
        for (Carried& carried : carried_) {
            if (!carried.connected) continue;
            const short events = carried.exchange->serve(carried.curl);
            carried.over = !events;
            curl_socket_t socket = CURL_SOCKET_BAD;
            curl_easy_getinfo(carried.curl, CURLINFO_ACTIVESOCKET, &socket);
            // curl no longer watches a connection that was only to be set up, so its socket is
            // handed to the poll separately.
            if (events && socket != CURL_SOCKET_BAD) sockets.push_back({socket, events, 0});
        }
        return sockets;
    }

    void removeEnded() {
        std::erase_if(carried_, [this](Carried& carried) {
            if (!carried.over && !carried.exchange->dropped) return false;
            // The handle goes first and the exchange after it, so anything `prepare` has lent to
            // curl outlives its use.
            end(carried);
            return true;
        });
    }
    void end(Carried& carried) {
        curl_multi_remove_handle(multi_, carried.curl);
        curl_easy_cleanup(carried.curl);
    }

    std::mutex mutex_;
    std::vector<std::shared_ptr<detail::Exchange>> added_;
    bool ending_ = false;
    std::vector<Carried> carried_; // the thread's own
    CURLM* multi_ = nullptr;
    std::thread thread_;
};

NetworkThread& network() {
    static NetworkThread thread;
    return thread;
}

}

void Network::trustAlso(const std::string& certificates) {
    std::scoped_lock lock(certificatesMutex);
    extraCertificates = certificates;
}

namespace detail {
void carryOut(std::shared_ptr<Exchange> exchange) { network().add(std::move(exchange)); }
void wakeNetwork() { network().wake(); }
}

}
