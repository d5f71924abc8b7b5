#pragma once

#include "engine/time/Event.h"

#include <functional>
#include <optional>
#include <string>
#include <utility>
#include <vector>

namespace engine {

struct HttpReply {
    bool ok = false; // a status from 200 to 299
    bool connectionError = false;
    int status = 0; // 0 when no answer came
    std::string body, error;
};

// Requests run beside the game; the reply comes with a later frame, once, whatever has happened. Ending the
// subscription gives the request up. Certificates are always checked, and nothing of what is sent is logged.
namespace Http {

using Pairs = std::vector<std::pair<std::string, std::string>>;
using OnReply = std::function<void(const HttpReply&)>;

Subscription get(const std::string& url, const Pairs& headers, OnReply onReply);
Subscription postForm(const std::string& url, const Pairs& fields, OnReply onReply);

struct Call {
    std::string url;
    Pairs headers, form; // a form is posted
};
// Tests answer here instead of a server; a call left without an answer fails for lack of a connection.
void intercept(std::function<std::optional<HttpReply>(const Call&)> answer);

}

}
