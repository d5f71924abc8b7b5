#pragma once

void registerGameTypes(); // every view and asset that the game's files may name
