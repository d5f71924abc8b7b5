#include "game/persistence/SaveOperations.h"

#include "game/persistence/ISaveService.h"

void SessionFlushTrigger::OnExecute() {
    saves_.EmptyOperation();
    saves_.SaveLooks();
    saves_.FlushProfile();
}

void ScreenIdStamp::OnExecute() { saves_.GameState().ScreenId = ScreenId; }
