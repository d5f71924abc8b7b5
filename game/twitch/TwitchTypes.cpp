/*
 * Registers the views of the connection page and poll panel.
 */
#include "engine/core/Types.h"
#include "game/twitch/TwitchConnectionPage.h"
#include "game/twitch/TwitchPollPanel.h"

void registerTwitchTypes() { registerTypes<TwitchConnectionView, TwitchPollPanelView>(); }
