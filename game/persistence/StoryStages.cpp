#include "game/persistence/StoryStages.h"

#include "engine/dialogue/DialogueDatabase.h"
#include "game/dialogue_db/TemplateObjects.h"

using namespace engine;

const db::StagePresentation* StoryStages::PresentationOf(uint64_t stageId) {
    const DatabaseObject* stage = DialogueDatabase::instance().find(stageId);
    if (const auto* beginning = dynamic_cast<const db::Beginning*>(stage))
        return dynamic_cast<const db::StagePresentation*>(beginning->beginning().presentation());
    if (const auto* phase = dynamic_cast<const db::PhaseStart*>(stage))
        return dynamic_cast<const db::StagePresentation*>(phase->card().presentation());
    return nullptr;
}

uint64_t StoryStages::FirstStageId() {
    const auto& beginnings = DialogueDatabase::instance().all<db::Beginning>();
    return beginnings.empty() ? 0 : beginnings.front()->id();
}

std::optional<int> StoryStages::ModeOf(uint64_t stageId) {
    const db::StagePresentation* presentation = PresentationOf(stageId);
    if (!presentation) return std::nullopt;
    return static_cast<int>(presentation->edition().textSet()) == 1 ? 1 : 0;
}

bool StoryStages::HasMode(int mode) {
    const auto isOfMode = [&](const DatabaseObject* stage) { return ModeOf(stage->id()) == mode; };
    const DialogueDatabase& database = DialogueDatabase::instance();
    return std::ranges::any_of(database.all<db::Beginning>(), isOfMode) ||
           std::ranges::any_of(database.all<db::PhaseStart>(), isOfMode);
}
