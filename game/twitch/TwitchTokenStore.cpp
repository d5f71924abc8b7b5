/*
 * Keeps the account as JSON wrapped in base 64, in one file of the data directory. Save() writes
 * the record under the same key names that Load() looks up, so a name has to change on both sides
 * at once. On a handheld both return before they touch the file.
 */
#include "game/twitch/TwitchTokenStore.h"

#include "engine/core/Errors.h"
#include "engine/core/Json.h"
#include "engine/core/Log.h"
#include "engine/system/Base64.h"
#include "engine/system/Files.h"
#include "engine/system/Store.h"
#include "game/twitch/TwitchLog.h"

using namespace engine;

namespace {

std::string tokenFile() { return Files::combine({Files::dataDir(), "twitch-account"}); }

// No value becomes a JSON null, which stays distinct from an empty string when read back.
template <class T> Json toJson(const std::optional<T>& value) { return value ? Json(*value) : Json(); }

// Only a null counts as no value. A missing key throws, and Load() then drops the whole record, so
// a newly added field makes older files unreadable.
template <class T> std::optional<T> optionalIn(const Json& json, const char* name) {
    const Json& value = json.at(name);
    return value.is_null() ? std::nullopt : std::optional(value.get<T>());
}

TwitchTokenRecord recordIn(const Bytes& file) {
    const auto text = fromBase64({reinterpret_cast<const char*>(file.data()), file.size()});
    if (!text) throw DecodeError("no base 64");
    const Json json = Json::parse(*text);
    return {
        .AccessToken = optionalIn<std::string>(json, "AccessToken"),
        .RefreshToken = optionalIn<std::string>(json, "RefreshToken"),
        .Scopes = optionalIn<std::vector<std::string>>(json, "Scopes"),
        .Login = optionalIn<std::string>(json, "Login"),
        .Channel = optionalIn<std::string>(json, "Channel"),
        .AuthState = json.at("AuthState").get<int32_t>(),
    };
}

}

void TwitchTokenStore::Load() {
    if (Store::backend().onHandheld()) return;
    try {
        const auto file = Files::read(tokenFile());
        if (!file) return;
        record_ = recordIn(*file);
        TwitchLog::Log("the account is read");
    } catch (const std::exception&) { // its text may quote the file
        Log::error("the stored Twitch account cannot be read: connect it anew");
        record_ = {};
    }
}

void TwitchTokenStore::Save() {
    if (Store::backend().onHandheld()) return;
    TwitchLog::Log("writing the account");
    const Json json = {
        {"AccessToken", toJson(record_.AccessToken)}, {"RefreshToken", toJson(record_.RefreshToken)},
        {"Scopes", toJson(record_.Scopes)},           {"Login", toJson(record_.Login)},
        {"Channel", toJson(record_.Channel)},         {"AuthState", record_.AuthState},
    };
    // Text that is not valid UTF-8 gets replacement characters; by default dump would throw on it.
    const std::string text = json.dump(-1, ' ', false, Json::error_handler_t::replace);
    Files::write(tokenFile(), base64({reinterpret_cast<const uint8_t*>(text.data()), text.size()}), 0600);
}
