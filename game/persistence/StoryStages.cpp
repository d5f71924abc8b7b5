#include "game/persistence/StoryStages.h"

#include "engine/dialogue/DialogueDatabase.h"
#include "game/dialogue_db/TemplateObjects.h"

using engine::DialogueDatabase;

const db::TemplateObject35* StoryStages::PresentationOf(uint64_t stageId) {
    const engine::DatabaseObject* stage = DialogueDatabase::instance().find(stageId);
    if (const auto* beginning = dynamic_cast<const db::TemplateObject36*>(stage))
        return dynamic_cast<const db::TemplateObject35*>(beginning->Feature32()->Reference5());
    if (const auto* phase = dynamic_cast<const db::TemplateObject11*>(stage))
        return dynamic_cast<const db::TemplateObject35*>(phase->Feature10()->Reference1());
    return nullptr;
}

uint64_t StoryStages::FirstStageId() {
    const auto& beginnings = DialogueDatabase::instance().all<db::TemplateObject36>();
    return beginnings.empty() ? 0 : beginnings.front()->id();
}

std::optional<int> StoryStages::ModeOf(uint64_t stageId) {
    const db::TemplateObject35* presentation = PresentationOf(stageId);
    if (!presentation) return std::nullopt;
    return static_cast<int>(presentation->Feature07()->Enum1()) == 1 ? 1 : 0;
}

bool StoryStages::HasMode(int mode) {
    const auto isOfMode = [&](const engine::DatabaseObject* stage) { return ModeOf(stage->id()) == mode; };
    const DialogueDatabase& database = DialogueDatabase::instance();
    return std::ranges::any_of(database.all<db::TemplateObject36>(), isOfMode) ||
           std::ranges::any_of(database.all<db::TemplateObject11>(), isOfMode);
}
