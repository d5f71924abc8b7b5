#include "game/journal/JournalListPage.h"

#include "game/dialogue/catalogues/CharacterCatalogue.h"
#include "game/dialogue/texts/TextTokenResolver.h"
#include "game/inn/ICharacterRecordService.h"

void JournalListPage::Describe(const std::string& name, Ref<Sprite> portrait, const std::string& facts,
                               const std::string& sayings) {
    name_->setText(name);
    portrait_->setSprite(portrait);
    facts_->setText(facts);
    sayings_->setText(sayings);
}

std::vector<ArticyObjectRecord*> JournalListPagePresenter::Records() {
    std::vector<ArticyObjectRecord*> met;
    for (ArticyObjectRecord& character : characters_.GetCharacters())
        if (character.IsMet && !character.IsHidden) met.push_back(&character);
    return met;
}

// Whoever was met has one.
IdListEntry& JournalListPagePresenter::entryOf(const ArticyObjectRecord& guest) const {
    return *std::ranges::find(saves_.GameState().CharacterEntries, FixedString64(guest.ObjectKey),
                              &IdListEntry::CharacterId);
}

JournalEntry JournalListPagePresenter::EntryOf(const ArticyObjectRecord& guest) {
    const auto profile = CharacterCatalogue::instance().GetEntry(guest.ObjectKey);
    JournalEntry entry{.Name = guest.Name, .IsSeen = entryOf(guest).Read};
    if (profile) {
        entry.Icon = profile->ListIcon;
        entry.CurrentIcon = profile->ListIconSelected;
    }
    return entry;
}

void JournalListPagePresenter::Describe(ArticyObjectRecord& guest) {
    const IdListEntry& known = entryOf(guest);
    const auto profile = CharacterCatalogue::instance().GetEntry(guest.ObjectKey);
    const auto taste = db::ArticyIngredientCategory(guest.PrimaryCategory);
    std::vector<std::string> facts = {
        guest.TextD, guest.TextB, guest.TextE, guest.TextF,
        guest.TextC, guest.TextH, guest.TextG, db::ArticyEnumDisplayNames::GetDisplayName(taste)};
    const ObjectFlags friendship = ArticyObjectRecord::FactFlag(db::ArticyEnumL::Friend);
    if ((known.KnownFlags & friendship) == ObjectFlags::None) facts[5] = "…"; // told later than the rest
    const bool isStranger = known.NameVariant == 0; // who has not told their name tells nothing else
    if (isStranger) std::ranges::fill(facts, "…");

    const auto quote = [](const std::string& words) {
        return LocalizedString{"journal", "saying", {words}}.text() + "\n";
    };
    std::string sayings = guest.FreeText.empty() ? "" : quote(texts_.TextOf(guest.FreeText));
    for (const NumberedTextEntry& saying : guest.NumberedTexts)
        if (std::ranges::count(known.CollectedIds, saying.Id)) sayings += quote(texts_.Resolve(saying.Text));
    View->Describe(guest.TextA, profile ? profile->Portrait : nullptr,
                   LocalizedString{"journal", "facts", facts}.text(), sayings);
}

void JournalListPagePresenter::MarkSeen(ArticyObjectRecord& guest) { entryOf(guest).Read = true; }
