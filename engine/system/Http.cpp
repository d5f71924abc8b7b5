/*
 * Sends requests through curl and hands each reply to its callback on the game's thread. A request
 * has two halves: a Transfer, which collects the reply for the network code, and a Waiting, which
 * holds the callback and is tied to the caller's Subscription. The finished reply goes from one to
 * the other through post, and is dropped if the subscription has ended by then. An interceptor,
 * once set, answers in place of the network.
 */
#include "engine/system/Http.h"

#include "engine/system/Network.h"
#include "engine/time/Timers.h"

namespace engine::Http {

namespace {

// The whole time includes connecting. curl reads these options as long, hence the type.
constexpr long kConnectSeconds = 10, kWholeSeconds = 30;
constexpr size_t kLongestBody = 1 << 20;

std::function<std::optional<HttpReply>(const Call&)>& interceptor() {
    static std::function<std::optional<HttpReply>(const Call&)> answer;
    return answer;
}

class Transfer : public detail::Exchange {
  public:
    Transfer(Call call, std::function<void(HttpReply)> deliver)
        : call_(std::move(call)), deliver_(std::move(deliver)) {}
    // curl does not copy the header list, so it has to last as long as the transfer.
    ~Transfer() override { curl_slist_free_all(headers_); }

    void prepare(CURL* curl) override {
        for (const auto& [name, value] : call_.headers)
            headers_ = curl_slist_append(headers_, (name + ": " + value).c_str());
        // Copied by curl, since the encoded string ends with this line. Setting it makes the
        // request a POST; without fields it stays a GET.
        if (!call_.form.empty()) curl_easy_setopt(curl, CURLOPT_COPYPOSTFIELDS, encodeForm(curl).c_str());
        curl_easy_setopt(curl, CURLOPT_URL, call_.url.c_str());
        curl_easy_setopt(curl, CURLOPT_HTTPHEADER, headers_);
        curl_easy_setopt(curl, CURLOPT_CONNECTTIMEOUT, kConnectSeconds);
        curl_easy_setopt(curl, CURLOPT_TIMEOUT, kWholeSeconds);
        curl_easy_setopt(curl, CURLOPT_WRITEDATA, this);
        // The plus turns the lambda into a plain function pointer, which a variadic call needs.
        // curl passes 1 as the second argument, so the third is the number of bytes.
        curl_easy_setopt(
            curl, CURLOPT_WRITEFUNCTION, +[](char* data, size_t, size_t size, Transfer* self) {
                // A body of exactly 1048576 bytes still passes. One byte more makes curl report a
                // write error, which finish turns into connectionError.
                if (self->reply_.body.size() + size > kLongestBody) return size_t(0); // which ends the transfer
                self->reply_.body.append(data, size);
                return size;
            });
    }

    bool finish(CURL* curl, CURLcode result) override {
        long status = 0;
        curl_easy_getinfo(curl, CURLINFO_RESPONSE_CODE, &status);
        reply_.status = int(status);
        reply_.connectionError = result != CURLE_OK;
        // A 404 is thus neither ok nor a connectionError, and its error reads "status 404".
        reply_.ok = result == CURLE_OK && status >= 200 && status < 300;
        if (result != CURLE_OK)
            reply_.error = curl_easy_strerror(result);
        else if (!reply_.ok)
            reply_.error = "status " + std::to_string(status);
        deliver_(std::move(reply_));
        return false;
    }

  private:
    std::string encodeForm(CURL* curl) const {
        std::string form;
        for (const auto& [name, value] : call_.form) {
            // Keeps separators within a value apart from those of the form: a = "x y" and b =
            // "1&2" become "a=x%20y&b=1%262".
            char* escaped = curl_easy_escape(curl, value.data(), int(value.size()));
            form += (form.empty() ? "" : "&") + name + "=" + escaped;
            curl_free(escaped);
        }
        return form;
    }

    Call call_;
    std::function<void(HttpReply)> deliver_;
    HttpReply reply_;
    curl_slist* headers_ = nullptr;
};

// Whoever waits for the reply, on the game's thread.
struct Waiting : detail::Link {
    OnReply onReply;
    // Weak, because the transfer's deliver function already holds this object; two strong pointers
    // would keep both alive for ever.
    std::weak_ptr<Transfer> transfer;

    void end() override {
        live = false;
        onReply = nullptr;
        // Finds nothing once the transfer is over. Otherwise the network is woken to notice the
        // mark.
        if (const auto underWay = transfer.lock()) {
            underWay->dropped = true;
            detail::wakeNetwork();
        }
    }
    void take(const HttpReply& reply) {
        // A reply may already have been posted when the subscription ended.
        if (!live) return;
        live = false;
        // The callback is taken out before it runs, so it may end its own subscription without
        // being destroyed under its own feet.
        std::exchange(onReply, nullptr)(reply);
    }
};

Subscription send(Call call, OnReply onReply) {
    auto waiting = std::make_shared<Waiting>();
    waiting->onReply = std::move(onReply);
    if (interceptor()) {
        const HttpReply none{.connectionError = true, .error = "no answer"};
        // Goes through post like a real reply, instead of calling onReply from within send. An
        // interceptor that returns nothing counts as a failed connection.
        post([waiting, reply = interceptor()(call).value_or(none)] { waiting->take(reply); });
        return Subscription(std::shared_ptr<detail::Link>(waiting));
    }
    auto transfer = std::make_shared<Transfer>(std::move(call), [waiting](HttpReply reply) {
        post([waiting, reply = std::move(reply)] { waiting->take(reply); });
    });
    // Has to be set before the transfer is handed over, so that an early end can find it.
    waiting->transfer = transfer;
    detail::carryOut(std::move(transfer));
    return Subscription(std::shared_ptr<detail::Link>(std::move(waiting)));
}

}

Subscription get(const std::string& url, const Pairs& headers, OnReply onReply) {
    return send({.url = url, .headers = headers}, std::move(onReply));
}
Subscription postForm(const std::string& url, const Pairs& fields, OnReply onReply) {
    return send({.url = url, .form = fields}, std::move(onReply));
}
void intercept(std::function<std::optional<HttpReply>(const Call&)> answer) { interceptor() = std::move(answer); }

}
