#pragma once

void registerShowcaseTypes(); // makes them known to the scene files
