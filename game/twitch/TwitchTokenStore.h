#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

// None until there was one; empty once it has been taken back.
struct TwitchTokenRecord {
    std::optional<std::string> AccessToken, RefreshToken;
    std::optional<std::vector<std::string>> Scopes;
    std::optional<std::string> Login, Channel;
    int32_t AuthState = 0;

    bool HasToken() const { return AccessToken && !AccessToken->empty(); }
};

class ITwitchTokenStore {
  public:
    virtual ~ITwitchTokenStore() = default;
    virtual TwitchTokenRecord& Record() = 0;
    virtual void Load() = 0; // without a file the record stays; a damaged one leaves it empty
    virtual void Save() = 0; // throws when it cannot be written
};

// One file that only this player can read. On a handheld nothing is kept.
class TwitchTokenStore : public ITwitchTokenStore {
  public:
    TwitchTokenRecord& Record() override { return record_; }
    void Load() override;
    void Save() override;

  private:
    TwitchTokenRecord record_;
};
