#pragma once

// What most of the game's files include anyway. Changing any of it compiles them all, so nothing of the game itself but
// the types of the story project.
#include "engine/pch.h"

#include "engine/anim/Animator.h"
#include "engine/anim/Tweens.h"
#include "engine/audio/Audio.h"
#include "engine/core/Scene.h"
#include "engine/di/Container.h"
#include "engine/records/Codec.h"
#include "engine/records/OrderedTable.h"
#include "engine/text/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Selectable.h"
#include "framework/Presenter.h"
#include "framework/SharedValue.h"
#include "game/dialogue_db/TemplateObjects.h"
