#pragma once

#include "framework/OneShotOperation.h"

#include <string>
#include <vector>

using namespace engine;

class IAddressableAssetCache;
class IAppStateService;
class ISaveService;
namespace engine {
class DatabaseObject;
}

// Who is going to speak or come in, as far as the story leads straight on from here and the room for characters lasts.
std::vector<std::string> UpcomingCharacters(const DatabaseObject* from, const IAddressableAssetCache& known);

// How long to stay with what has changed in the room: only before words does the player need time to see it.
float SecondsToSee(const DatabaseObject* change, float beforeWords);

// Makes them ahead, so that nobody keeps the story waiting. The first step for everything the story pauses on.
class ConversationPreloader : public Operation<> {
  public:
    ConversationPreloader(IAddressableAssetCache& characters, IAppStateService& appState)
        : characters_(characters), appState_(appState) {}

    DatabaseObject* StartNode = nullptr;
    static constexpr auto kArgs = std::tuple{&ConversationPreloader::StartNode};

  protected:
    void OnExecute() override;

  private:
    IAddressableAssetCache& characters_;
    IAppStateService& appState_;
};

// Drops somebody who has left, unless they come back soon.
class CharacterInstanceKeeper : public Operation<> {
  public:
    CharacterInstanceKeeper(IAddressableAssetCache& characters, ISaveService& saves)
        : characters_(characters), saves_(saves) {}

    std::string CharacterId;
    static constexpr auto kArgs = std::tuple{&CharacterInstanceKeeper::CharacterId};

  protected:
    void OnExecute() override;

  private:
    IAddressableAssetCache& characters_;
    ISaveService& saves_;
};
