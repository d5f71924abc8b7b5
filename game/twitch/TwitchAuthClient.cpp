#include "game/twitch/TwitchAuthClient.h"

#include "engine/core/Json.h"
#include "engine/system/Http.h"
#include "engine/system/WallClock.h"
#include "engine/time/Timers.h"
#include "game/twitch/TwitchLog.h"

#include <algorithm>
#include <utility>

namespace {

constexpr double kUsualInterval = 5, kSlowDown = 5;

Json jsonIn(const HttpReply& reply) { return Json::parse(reply.body, nullptr, false); }

std::string textIn(const Json& json, const char* name) {
    const auto found = json.is_object() ? json.find(name) : json.end();
    return json.is_object() && found != json.end() && found->is_string() ? found->get<std::string>() : std::string();
}
double numberOr(double fallback, const Json& json, const char* name) {
    const auto found = json.find(name);
    return found != json.end() && found->is_number() ? found->get<double>() : fallback;
}

DeviceCodeReply deviceCodeIn(const HttpReply& http) {
    if (!http.ok) {
        TwitchLog::LogError(http.error);
        return {};
    }
    TwitchLog::Log("a device code has come");
    const Json json = jsonIn(http);
    DeviceCodeReply reply{.DeviceCode = textIn(json, "device_code"),
                          .VerificationUri = textIn(json, "verification_uri")};
    if (reply.DeviceCode.empty() || !reply.VerificationUri.starts_with("https://")) return {};
    reply.ExpiresIn = numberOr(0, json, "expires_in");
    reply.Interval = std::max(1.0, numberOr(kUsualInterval, json, "interval"));
    reply.Result = AuthResult::Success;
    return reply;
}

void logTokenReply(const HttpReply& reply) {
    if (reply.ok) TwitchLog::Log("tokens have come");
    if (!reply.ok && reply.status != 400) TwitchLog::LogError(reply.error);
}

TokenReply tokenIn(const HttpReply& http) {
    if (!http.ok)
        return {.Result = http.status == 400 || http.status == 401 ? AuthResult::Refused : AuthResult::Unreachable};
    const Json json = jsonIn(http);
    TokenReply reply{.AccessToken = textIn(json, "access_token"), .RefreshToken = textIn(json, "refresh_token")};
    if (reply.AccessToken.empty() || reply.RefreshToken.empty()) return {};
    if (const auto scopes = json.find("scope"); scopes != json.end() && scopes->is_array())
        for (const Json& scope : *scopes)
            if (scope.is_string()) reply.Scopes.push_back(scope);
    reply.Result = AuthResult::Success;
    return reply;
}

// One question at a time, at the pace the service asks for.
class TokenPolling {
  public:
    using Ask = std::function<Subscription(Http::OnReply)>;

    TokenPolling(Ask ask, double interval, double seconds, std::function<void(const TokenReply&)> onReply,
                 std::function<void()> onExpired)
        : ask_(std::move(ask)), interval_(interval), next_(WallClock::now() + interval),
          end_(WallClock::now() + seconds), onReply_(std::move(onReply)), onExpired_(std::move(onExpired)),
          everyFrame_(everyFrame([this] { update(); })) {}

  private:
    void update() {
        if (question_.live()) return;
        const double now = WallClock::now();
        if (now > end_) {
            everyFrame_.end();
            return std::exchange(onExpired_, nullptr)(); // which may be the end of this object
        }
        if (now >= next_) question_ = ask_([this](const HttpReply& reply) { take(reply); });
    }
    void take(const HttpReply& reply) {
        logTokenReply(reply);
        const std::string message = textIn(jsonIn(reply), "message");
        const bool serviceFails = reply.connectionError || reply.status == 429 || reply.status >= 500;
        const bool pending = reply.status == 400 && message == "authorization_pending";
        const bool tooFast = reply.status == 400 && message == "slow_down";
        if (tooFast) interval_ += kSlowDown;
        next_ = WallClock::now() + interval_;
        if (pending || tooFast || serviceFails) return;
        everyFrame_.end();
        std::exchange(onReply_, nullptr)(tokenIn(reply)); // likewise
    }

    Ask ask_;
    double interval_, next_, end_;
    std::function<void(const TokenReply&)> onReply_;
    std::function<void()> onExpired_;
    Subscription everyFrame_, question_;
};

}

Subscription TwitchAuthClient::RequestDeviceCode(std::function<void(const DeviceCodeReply&)> onReply) const {
    return Http::postForm(address_ + "/device", {{"client_id", clientId_}, {"scopes", scopes_}},
                          [onReply = std::move(onReply)](const HttpReply& reply) { onReply(deviceCodeIn(reply)); });
}

Subscription TwitchAuthClient::PollForToken(const DeviceCodeReply& code, double seconds,
                                            std::function<void(const TokenReply&)> onReply,
                                            std::function<void()> onExpired) const {
    const Http::Pairs form = {{"client_id", clientId_},
                              {"scopes", scopes_},
                              {"device_code", code.DeviceCode},
                              {"grant_type", "urn:ietf:params:oauth:grant-type:device_code"}};
    auto ask = [url = address_ + "/token", form](Http::OnReply take) {
        TwitchLog::Log("asking for tokens");
        return Http::postForm(url, form, std::move(take));
    };
    auto polling = std::make_shared<TokenPolling>(std::move(ask), code.Interval, seconds, std::move(onReply),
                                                  std::move(onExpired));
    return Subscription([polling] {}); // it lives as long as this
}

Subscription TwitchAuthClient::RefreshAccessToken(const std::string& refreshToken,
                                                  std::function<void(const TokenReply&)> onReply) const {
    TwitchLog::Log("refreshing the token");
    return Http::postForm(address_ + "/token",
                          {{"grant_type", "refresh_token"}, {"refresh_token", refreshToken}, {"client_id", clientId_}},
                          [onReply = std::move(onReply)](const HttpReply& reply) {
                              logTokenReply(reply);
                              onReply(tokenIn(reply));
                          });
}

Subscription TwitchAuthClient::ValidateToken(const std::string& accessToken,
                                             std::function<void(const TokenValidateReply&)> onReply) const {
    return Http::get(address_ + "/validate", {{"Authorization", "OAuth " + accessToken}},
                     [onReply = std::move(onReply)](const HttpReply& http) {
                         const Json json = jsonIn(http);
                         TokenValidateReply reply{.ClientId = textIn(json, "client_id"),
                                                  .Login = textIn(json, "login")};
                         if (http.status == 401) {
                             TwitchLog::Log("the token is refused");
                             reply.Result = AuthResult::Refused;
                         } else if (!http.ok) {
                             TwitchLog::LogError(http.error);
                         } else if (!reply.ClientId.empty()) {
                             TwitchLog::Log([&] { return "the token belongs to " + reply.Login; });
                             reply.Result = AuthResult::Success;
                         }
                         onReply(reply);
                     });
}
