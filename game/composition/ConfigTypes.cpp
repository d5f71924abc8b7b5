#include "game/composition/ConfigTypes.h"

#include "engine/core/Types.h"
#include "game/config/BoardConfig.h"
#include "game/config/CarouselConfig.h"
#include "game/config/GameConfig.h"
#include "game/config/IdMigrationTable.h"
#include "game/config/PageLayouts.h"
#include "game/config/SettingsDefaults.h"
#include "game/config/SoundBank.h"
#include "game/config/TextListConfig.h"
#include "game/config/TextOptionList.h"
#include "game/inn/TimeOfDaySchedule.h"
#include "game/input/ControlHints.h"
#include "game/mixing/MixingConfig.h"
#include "game/persistence/storage/FileStorageSettings.h"
#include "game/title/RandomSlotBook.h"
#include "game/twitch/TwitchSettings.h"

void registerConfigTypes() {
    registerTypes<GameConfig, SoundBank, SettingsDefaults, IdMigrationTable, TextListConfig, BoardConfig,
                  CarouselConfig, PageLayouts, FileStorageSettings, DevicePromptCatalogue, TextOptionList, MixingConfig,
                  TimeOfDaySchedule, SlotTextCatalogue, ControlHints, TwitchSettings>();
}
