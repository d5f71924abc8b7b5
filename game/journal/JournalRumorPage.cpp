/*
 * Fills the journal's page of rumors: the presenter picks and orders the records, turns each into
 * a list entry and hands the texts and picture of a chosen one to the page. Whether a rumor is
 * seen or done is kept in the save's object state, which stateOf() looks up afresh on each call.
 * The told signal writes the current visitor into that same state.
 */
#include "game/journal/JournalRumorPage.h"

#include "game/things/IArticyCollectionService.h"
#include "game/things/catalogues/ThingCatalogues.h"
#include "game/things/texts/RecordTexts.h"

void JournalRumorPage::awake() {
    IndexPage::awake();
    aboutChosen_ = about_->Chosen.AddListener([this] { DescribeNone(); });
}

void JournalRumorPage::Describe(const std::string& name, const std::string& text, bool isOpen, Ref<Sprite> picture) {
    words_->Show(name, text, isOpen);
    // Without a sprite the whole picture object is switched off, so no empty frame is left beside
    // the words.
    picture_->object().setActive(bool(picture));
    picture_->setSprite(picture);
}

void JournalRumorPagePresenter::Initialize() {
    IndexPagePresenter::Initialize();
    Subscriptions += told_.AddListener([this](uint64_t rumorId) {
        ObjectStateEntry* state = stateOf(rumorId);
        // Without a state or a visitor nothing is written, so Enabled and Name are set together or
        // not at all.
        if (!state || !currentVisitor_.HasValue()) return;
        state->Enabled = true;
        state->Name = FixedString64(currentVisitor_->Id());
    });
}

ObjectStateEntry* JournalRumorPagePresenter::stateOf(uint64_t rumorId) const {
    return saves_.GameState().FindObjectState(rumorId);
}

bool JournalRumorPagePresenter::hasBellRung() const {
    const NamedFlagEntry* bell = saves_.GameState().FindNote("Bell");
    return bell && bell->Done;
}

// Those that the story has come back to stand last.
std::vector<const RumorGroupRecord*> JournalRumorPagePresenter::Records() {
    View->ShowBell(hasBellRung());
    std::vector<const RumorGroupRecord*> rumors;
    for (const RumorGroupRecord& rumor : rumors_.GetAll())
        if (collection_.IsCompleted(rumor.Id) && stateOf(rumor.Id)) rumors.push_back(&rumor);
    // Stable, so both parts keep the order of GetAll(): with A and C marked, A, B, C, D becomes B,
    // D, A, C. The unchecked dereference relies on the loop above having dropped rumors without a
    // state.
    std::ranges::stable_partition(rumors, [this](auto* rumor) { return !stateOf(rumor->Id)->Mark; });
    return rumors;
}

JournalEntry JournalRumorPagePresenter::EntryOf(const RumorGroupRecord& rumor) {
    const ObjectStateEntry& state = *stateOf(rumor.Id);
    return {.Name = texts_.NameOf(rumor), .IsSeen = state.FlagB, .IsDone = state.Mark};
}

void JournalRumorPagePresenter::Describe(const RumorGroupRecord& rumor) {
    View->Describe(texts_.NameOf(rumor), texts_.DescriptionOf(rumor), !stateOf(rumor.Id)->Mark,
                   SpriteCatalogue::instance().GetSprite(rumor.MatchKey));
}

void JournalRumorPagePresenter::MarkSeen(const RumorGroupRecord& rumor) {
    if (ObjectStateEntry* state = stateOf(rumor.Id)) state->FlagB = true;
}
