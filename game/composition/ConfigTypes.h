#pragma once

// Makes the configuration files readable; once, before the first of them is used.
void registerConfigTypes();
