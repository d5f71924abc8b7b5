#pragma once

void registerPersistenceTypes(); // the animation states' behaviours, named in animator files
