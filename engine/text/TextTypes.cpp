#include "engine/core/Phases.h"
#include "engine/core/Types.h"
#include "engine/text/Localizer.h"
#include "engine/text/Typewriter.h"

namespace engine {

void phases::registerTextTypes() { registerTypes<Label, Localizer, Typewriter>(); }

}
