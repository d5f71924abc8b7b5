#pragma once

#include <gmock/gmock.h>

#include "engine/test/TestApp.h"
#include "game/pch.h"
