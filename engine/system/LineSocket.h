#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

namespace detail {
struct LineLink;
}

// A connection on which both sides send lines. No call waits for the network, and none of the lines is ever logged.
class LineSocket {
  public:
    enum class State { Closed, Connecting, Open };

    LineSocket() = default;
    LineSocket(LineSocket&&) = default;
    LineSocket& operator=(LineSocket&&) = delete;
    ~LineSocket() { close(); }

    // With TLS the server's certificate must be valid for the host.
    void connect(const std::string& host, int port, bool tls, float timeout = 10);
    State state() const;                   // Closed only after the last line has been read
    std::optional<std::string> readLine(); // without its end; nothing as long as no whole one is there
    void writeLine(std::string_view line); // sent once the connection stands; line breaks in it are left out
    void close();                          // what was written before is still sent

    // Tests are the other side here.
    class Peer {
      public:
        explicit Peer(std::shared_ptr<detail::LineLink> link) : link_(std::move(link)) {}
        void send(std::string_view bytes);
        std::string received(); // since the last call
        void hangUp();
        bool left() const; // the game has closed the connection

      private:
        std::shared_ptr<detail::LineLink> link_;
    };
    static void intercept(std::function<void(Peer)> onConnect);

  private:
    void takeArrived();

    std::shared_ptr<detail::LineLink> link_;
    std::string unread_;
    size_t taken_ = 0;         // of unread_
    bool afterReturn_ = false; // a line feed that follows belongs to the line before
};

}
