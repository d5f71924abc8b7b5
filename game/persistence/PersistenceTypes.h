#pragma once

void registerPersistenceTypes(); // what files may name: the storage settings and the animation states' behaviours
