#include "game/dialogue/DialogueFlowDebugView.h"

#include "engine/core/Log.h"
#include "engine/dialogue/DialogueDatabase.h"
#include "engine/input/Input.h"
#include "game/dialogue_db/TemplateObjects.h"
#include "game/things/catalogues/CharacterCatalogue.h"

namespace {

// Nothing when objects of this type have no such property.
std::optional<ScriptValue> property(const DatabaseObject& object, std::string_view name) {
    const auto* typed = dynamic_cast<const db::ObjectType*>(&object);
    const bool has = typed && std::ranges::count(typed->table().rows, name, &db::PropDef::technicalName) > 0;
    return has ? object.getPropertyByName(name) : std::nullopt;
}

std::optional<std::string> wordsIn(const DatabaseObject& object, std::string_view name) {
    const auto value = property(object, name);
    return value ? std::optional(value->value().toText()) : std::nullopt;
}

// What is said stands in the text files under the object's name, unless the object brings its own text.
std::optional<std::string> textOf(const DatabaseObject& object) {
    auto text = wordsIn(object, "text");
    if (!text || !text->empty()) return text;
    const std::string said = resolveText(&object, object.technicalName());
    return said == object.technicalName() ? "" : said;
}

std::string labelOf(const DatabaseObject* target) {
    if (!target) return "(leads nowhere)";
    std::string label;
    if (const auto menuText = wordsIn(*target, "menuText"))
        label = !menuText->empty() ? *menuText : textOf(*target).value_or("");
    if (label.empty()) label = wordsIn(*target, "title").value_or("");
    if (label.empty()) label = target->technicalName();
    return label.empty() ? std::string(target->typeName()) : label;
}

}

void DialogueFlowDebugView::awake() {
    clearBranches(); // samples, to lay the panel out with
    flowPlayer_ = object().get<FlowPlayer>();
    if (!flowPlayer_) return;
    flowPlayer_->includeInvalid |= ShowFalseBranches;
    watching_ += flowPlayer_->paused.on([this](DatabaseObject* object) { onFlowPaused(*object); });
    watching_ += flowPlayer_->branchesUpdated.on([this](auto& branches) { onBranchesUpdated(branches); });
}

void DialogueFlowDebugView::start() {
    if (!flowPlayer_) return;
    if (!startOn_.empty()) flowPlayer_->setStartOn(DialogueDatabase::instance().findByName(startOn_));
    if (!flowPlayer_->startOn()) textLabel_->setText("There is no object to start on: give \"startOn\" its name.");
}

void DialogueFlowDebugView::onFlowPaused(const DatabaseObject& object) {
    typeLabel_->setText(std::string(object.typeName()));
    idLabel_->setText(std::to_string(object.id()));
    technicalNameLabel_->setText(object.technicalName());
    displayNameLabel_->setText(wordsIn(object, "title").value_or(""));
    textLabel_->setText(textOf(object).value_or(""));
    showPreviewImage(object);
}

void DialogueFlowDebugView::showPreviewImage(const DatabaseObject& object) {
    const auto speaker = property(object, "speaker");
    const auto* character = dynamic_cast<const db::Character*>(speaker ? speaker->toObject() : &object);
    const auto profile = character ? CharacterCatalogue::instance().GetEntry(character->guest().key()) : nullptr;
    previewImage_->setSprite(profile ? profile->Portrait : nullptr);
    previewImage_->setEnabled(bool(previewImage_->sprite()));
}

void DialogueFlowDebugView::onBranchesUpdated(const std::vector<Branch>& branches) {
    clearBranches();
    for (const Branch& branch : branches) {
        if (!branch.valid && !ShowFalseBranches) continue;
        GameObject& button = Assets::instantiate(*branchPrefab_, branchLayoutPanel_.get());
        auto* way = button.getInChildren<BranchButton>();
        (way ? *way : button.add<BranchButton>()).AssignBranch(*flowPlayer_, branch);
    }
}

void DialogueFlowDebugView::clearBranches() {
    for (int i = 0; i < branchLayoutPanel_->childCount(); ++i) destroy(branchLayoutPanel_->child(i).object());
}

void BranchButton::AssignBranch(FlowPlayer& player, const Branch& branch) {
    dialogText_ = object().getInChildren<Label>();
    dialogText_->setText(labelOf(branch.target));
    dialogText_->setColor(branch.valid ? Color{0, 0, 0, 1} : Color{1, 0, 0, 1});
    click_ = object().getInChildren<Button>()->onClick.on([&player, branch] { player.play(branch); });
}

void BranchButton::onPointerDown(const PointerEvent&) {
    Clipboard::set(dialogText_->text());
    Log::info("copied: " + Clipboard::get());
}
