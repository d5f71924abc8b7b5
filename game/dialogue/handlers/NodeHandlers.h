#pragma once

class ITransitionBuilder;

// Adds a handler for each kind of node to a rule on FlowPausedSignal. Only the one that fits does anything.
void AddNodeHandlers(ITransitionBuilder& rule);
