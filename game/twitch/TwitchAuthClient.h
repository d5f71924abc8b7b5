#pragma once

#include "engine/time/Event.h"

#include <functional>
#include <string>
#include <vector>

using namespace engine;

enum class AuthResult {
    Success,
    Refused,     // a final answer: the code or token is worth nothing
    Unreachable, // no connection, a fault of the service, or an answer that cannot be read
};

struct DeviceCodeReply {
    AuthResult Result = AuthResult::Unreachable;
    std::string DeviceCode, VerificationUri;
    double ExpiresIn = 0, Interval = 0; // seconds
};

struct TokenReply {
    AuthResult Result = AuthResult::Unreachable;
    std::string AccessToken, RefreshToken;
    std::vector<std::string> Scopes;
};

struct TokenValidateReply {
    AuthResult Result = AuthResult::Unreachable;
    std::string ClientId, Login;
};

// Speaks with the service that hands out tokens, and keeps none. Each reply comes once, with a later frame; ending the
// subscription gives the question up.
class TwitchAuthClient {
  public:
    TwitchAuthClient(std::string address, std::string clientId, std::string scopes)
        : address_(std::move(address)), clientId_(std::move(clientId)), scopes_(std::move(scopes)) {}

    Subscription RequestDeviceCode(std::function<void(const DeviceCodeReply&)> onReply) const;
    // Asks until the player has approved or refused the game in the browser, or `seconds` have passed.
    Subscription PollForToken(const DeviceCodeReply& code, double seconds,
                              std::function<void(const TokenReply&)> onReply, std::function<void()> onExpired) const;
    Subscription RefreshAccessToken(const std::string& refreshToken,
                                    std::function<void(const TokenReply&)> onReply) const;
    Subscription ValidateToken(const std::string& accessToken,
                               std::function<void(const TokenValidateReply&)> onReply) const;

  private:
    std::string address_, clientId_, scopes_;
};
