/*
 * Carries text lines over a plain or TLS connection that curl sets up and the network's thread
 * keeps moving. The game's calls touch two buffers behind a mutex: `writeLine` adds to `toSend`,
 * which `serve` empties into the socket, and `serve` fills `arrived`, which `readLine` moves to
 * `unread_` when it finds no line there. `unread_`, `taken_` and `afterReturn_` stay on the game's
 * side and need no lock. With an interceptor, a `Peer` works on the same buffers and no exchange
 * is made.
 */
#include "engine/system/LineSocket.h"

#include "engine/system/Network.h"

#include <algorithm>
#include <chrono>
#include <mutex>
#include <poll.h>
#include <utility>

namespace engine {

namespace {

using Clock = std::chrono::steady_clock;

// Counted without the line's end: 16384 characters and a break are still a line, while 16385
// without a break close the connection.
constexpr size_t kLongestLine = 16 * 1024;
constexpr size_t kMostWaiting = 1 << 20; // more is left to the sender until the game has read this
constexpr auto kTimeToLeave = std::chrono::seconds(1);

std::function<void(LineSocket::Peer)>& interceptor() {
    static std::function<void(LineSocket::Peer)> onConnect;
    return onConnect;
}

bool hasLine(std::string_view text) { return text.find_first_of("\r\n") != text.npos; }

}

// What the game and the network's thread share of a connection.
struct detail::LineLink {
    std::mutex mutex;
    std::string arrived, toSend;
    LineSocket::State state = LineSocket::State::Connecting;
    bool left = false;                // the game has
    // The exchange owns this link, so a shared pointer back to it would keep both alive for good.
    std::weak_ptr<Exchange> exchange; // none where a test is the other side
};

namespace {

class LineExchange : public detail::Exchange {
  public:
    LineExchange(std::shared_ptr<detail::LineLink> link, std::string address, float timeout)
        : link_(std::move(link)), address_(std::move(address)), timeout_(timeout) {}

    void prepare(CURL* curl) override {
        curl_easy_setopt(curl, CURLOPT_URL, address_.c_str());
        // The transfer counts as done once the connection stands, with no request sent; after that
        // the handle serves `curl_easy_send` and `curl_easy_recv`.
        curl_easy_setopt(curl, CURLOPT_CONNECT_ONLY, 1L);
        curl_easy_setopt(curl, CURLOPT_PROXY, ""); // one for web pages would answer the lines itself
        curl_easy_setopt(curl, CURLOPT_TCP_KEEPALIVE, 1L);
        curl_easy_setopt(curl, CURLOPT_CONNECTTIMEOUT_MS, long(timeout_ * 1000));
    }

    bool finish(CURL*, CURLcode result) override {
        std::scoped_lock lock(link_->mutex);
        link_->state = result == CURLE_OK ? LineSocket::State::Open : LineSocket::State::Closed;
        return result == CURLE_OK;
    }

    short serve(CURL* curl) override {
        std::scoped_lock lock(link_->mutex);
        // Once the game has left, nothing is read any more and only the rest of `toSend` still
        // matters.
        const bool stands = send(curl) && (link_->left || receive(curl));
        if (!stands) link_->state = LineSocket::State::Closed;
        // Set only once, so that a server that takes nothing cannot put off the end with each
        // further call.
        if (link_->left && !leaveBy_) leaveBy_ = Clock::now() + kTimeToLeave;
        if (!stands || (leaveBy_ && (link_->toSend.empty() || Clock::now() > *leaveBy_))) return 0;
        // With a full buffer, POLLIN would end every wait at once, as the unread bytes are still
        // there. POLLPRI ignores ordinary data and yet is not 0, which would mean that the
        // connection is over.
        const short reading = link_->arrived.size() < kMostWaiting ? CURL_WAIT_POLLIN : CURL_WAIT_POLLPRI;
        return link_->toSend.empty() ? reading : short(reading | CURL_WAIT_POLLOUT);
    }

  private:
    // Both are false once the connection has ended.
    bool send(CURL* curl) {
        while (!link_->toSend.empty()) {
            size_t sent = 0;
            const CURLcode result = curl_easy_send(curl, link_->toSend.data(), link_->toSend.size(), &sent);
            // The socket takes no more for now; the rest stays in `toSend`, and `serve` then asks
            // for POLLOUT as well.
            if (result == CURLE_AGAIN) return true;
            if (result != CURLE_OK) return false;
            link_->toSend.erase(0, sent);
        }
        return true;
    }
    bool receive(CURL* curl) {
        char part[16 * 1024];
        // Checked before each read, so `arrived` can end up to 16383 bytes above the limit.
        while (link_->arrived.size() < kMostWaiting) {
            size_t size = 0;
            const CURLcode result = curl_easy_recv(curl, part, sizeof part, &size);
            if (result == CURLE_AGAIN) return true;
            // Success with no bytes means that the other side has closed the connection.
            if (result != CURLE_OK || size == 0) return false;
            link_->arrived.append(part, size);
        }
        return true;
    }

    std::shared_ptr<detail::LineLink> link_;
    std::string address_;
    float timeout_;
    std::optional<Clock::time_point> leaveBy_;
};

}

void LineSocket::connect(const std::string& host, int port, bool tls, float timeout) {
    close();
    link_ = std::make_shared<detail::LineLink>();
    if (interceptor()) {
        link_->state = State::Open;
        return interceptor()(Peer(link_));
    }
    // The scheme only decides whether TLS is used.
    const std::string address = (tls ? "https://" : "http://") + host + ":" + std::to_string(port);
    auto exchange = std::make_shared<LineExchange>(link_, address, timeout);
    link_->exchange = exchange;
    detail::carryOut(std::move(exchange));
}

LineSocket::State LineSocket::state() const {
    if (!link_) return State::Closed;
    std::scoped_lock lock(link_->mutex);
    if (link_->state != State::Closed) return link_->state;
    // Lines that came before the end can still be read, so the state stays Open until they are
    // gone. A rest without a break does not count.
    const bool allRead = !hasLine(std::string_view(unread_).substr(taken_)) && !hasLine(link_->arrived);
    return allRead ? State::Closed : State::Open;
}

std::optional<std::string> LineSocket::readLine() {
    if (!link_) return {};
    // What is longer can be no line, and looking through all of it would take its time.
    const auto next = [this] { return std::string_view(unread_).substr(taken_, kLongestLine + 1); };
    size_t length = next().find_first_of("\r\n");
    if (length == std::string::npos) {
        takeArrived();
        length = next().find_first_of("\r\n");
    }
    // The end "\r\n" may arrive in two parts, so a line is handed out at '\r' already. From
    // "a\r\nb\n" the first call returns "a" with `taken_` at 2; the second skips the '\n' there
    // and starts again, now with `afterReturn_` false, and returns "b".
    if (afterReturn_ && !next().empty()) {
        afterReturn_ = false;
        if (next()[0] == '\n') {
            ++taken_;
            return readLine();
        }
    }
    if (length == std::string::npos) {
        if (next().size() > kLongestLine) close();
        return {};
    }
    std::string line(next().substr(0, length));
    taken_ += length + 1;
    afterReturn_ = unread_[taken_ - 1] == '\r';
    return line;
}

void LineSocket::takeArrived() {
    // Lines already read are cut off only here, not after each one, which would move the whole
    // rest every time.
    unread_.erase(0, std::exchange(taken_, 0));
    bool wasFull = false;
    {
        std::scoped_lock lock(link_->mutex);
        wasFull = link_->arrived.size() >= kMostWaiting;
        unread_ += std::exchange(link_->arrived, {});
    }
    if (wasFull) detail::wakeNetwork(); // it has stopped listening
}

void LineSocket::writeLine(std::string_view line) {
    if (!link_) return;
    std::string clean(line);
    // A break inside would make two lines of one: "a\nb" is sent as "ab".
    std::erase_if(clean, [](char c) { return c == '\r' || c == '\n'; });
    {
        std::scoped_lock lock(link_->mutex);
        if (link_->state == State::Closed) return;
        link_->toSend += clean + "\r\n";
    }
    // A test's connection has no exchange, and waking the network would start its thread for
    // nothing.
    if (link_->exchange.lock()) detail::wakeNetwork();
}

void LineSocket::close() {
    const auto link = std::exchange(link_, nullptr);
    unread_.clear();
    taken_ = 0;
    afterReturn_ = false;
    if (!link) return;
    const auto exchange = link->exchange.lock();
    {
        std::scoped_lock lock(link->mutex);
        link->left = true;
        // `finish` changes the state under the same mutex, so the connection is either given up
        // while connecting or left to `serve`, which still sends what is waiting.
        if (exchange && link->state == State::Connecting) exchange->dropped = true;
    }
    if (exchange) detail::wakeNetwork();
}

void LineSocket::intercept(std::function<void(Peer)> onConnect) { interceptor() = std::move(onConnect); }

void LineSocket::Peer::send(std::string_view bytes) {
    std::scoped_lock lock(link_->mutex);
    link_->arrived += bytes;
}
std::string LineSocket::Peer::received() {
    std::scoped_lock lock(link_->mutex);
    return std::exchange(link_->toSend, {});
}
void LineSocket::Peer::hangUp() {
    std::scoped_lock lock(link_->mutex);
    link_->state = State::Closed;
}
bool LineSocket::Peer::left() const {
    std::scoped_lock lock(link_->mutex);
    return link_->left;
}

}
