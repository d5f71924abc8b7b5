#pragma once

#include "engine/time/Event.h"

#include <map>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <string_view>

namespace engine {

// The shop the game was bought in, as far as the game cares: achievements and counts.
class StoreBackend {
  public:
    virtual ~StoreBackend() = default;
    virtual bool start() = 0; // false: no store, and everything else answers nothing
    virtual void runCallbacks() = 0;
    virtual void shutdown() = 0;
    virtual bool onHandheld() = 0;
    virtual std::string userName() = 0;

    virtual std::optional<bool> achieved(std::string_view achievement) = 0;
    virtual bool achieve(std::string_view achievement) = 0;
    virtual std::optional<int> stat(std::string_view name) = 0;
    virtual bool setStat(std::string_view name, int value) = 0;
    virtual bool commit() = 0; // achievements and counts last from here on

    Event<const std::string&> achievementStored; // from the first runCallbacks after the commit
    Event<const std::string&> warned;            // what the shop's own software complains about
};

class NoStore : public StoreBackend {
  public:
    bool start() override { return false; }
    void runCallbacks() override {}
    void shutdown() override {}
    bool onHandheld() override { return false; }
    std::string userName() override { return {}; }
    std::optional<bool> achieved(std::string_view) override { return std::nullopt; }
    bool achieve(std::string_view) override { return false; }
    std::optional<int> stat(std::string_view) override { return std::nullopt; }
    bool setStat(std::string_view, int) override { return false; }
    bool commit() override { return false; }
};

// Keeps everything in a file in the data folder and knows every achievement it is asked about.
class LocalStore : public StoreBackend {
  public:
    bool start() override;
    void runCallbacks() override;
    void shutdown() override { started_ = false; }
    bool onHandheld() override { return false; }
    std::string userName() override;
    std::optional<bool> achieved(std::string_view achievement) override;
    bool achieve(std::string_view achievement) override;
    std::optional<int> stat(std::string_view name) override;
    bool setStat(std::string_view name, int value) override;
    bool commit() override;

  private:
    bool started_ = false;
    std::set<std::string, std::less<>> achievements_;
    std::map<std::string, int, std::less<>> stats_;
    std::vector<std::string> uncommitted_, unannounced_;
};

namespace Store {
StoreBackend& backend(); // a LocalStore until another one is chosen
void use(std::unique_ptr<StoreBackend> backend);
}

}
