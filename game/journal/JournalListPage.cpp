/*
 * Builds the journal's page about guests from character records, the saved entries and the
 * character catalogue. Records() picks who is listed, EntryOf() turns each into a list entry, and
 * Describe() puts together the texts beside the list. What the player has learned so far lives in
 * the saved entry, which decides how much of a guest is shown and is also where a guest is marked
 * as read.
 */
#include "game/journal/JournalListPage.h"

#include "game/dialogue/texts/TextTokenResolver.h"
#include "game/things/catalogues/CharacterCatalogue.h"
#include "game/things/texts/RecordTexts.h"

void JournalListPage::Describe(const std::string& name, Ref<Sprite> portrait, const std::string& facts,
                               const std::string& sayings) {
    name_->setText(name);
    portrait_->setSprite(portrait);
    facts_->setText(facts);
    sayings_->setText(sayings);
}

std::vector<const CharacterRecord*> JournalListPagePresenter::Records() {
    // The returned pointers lead into this member, not into a temporary. The next call replaces
    // the list, so pointers from an earlier call must not be used after it.
    everybody_ = characters_.GetCharacters();
    std::vector<const CharacterRecord*> met;
    for (const CharacterRecord& character : everybody_)
        if (character.IsMet && !character.IsHidden) met.push_back(&character);
    return met;
}

// Whoever was met has one.
IdListEntry& JournalListPagePresenter::entryOf(const CharacterRecord& guest) const {
    // The result is dereferenced at once, so call this just for guests with a saved entry. It
    // refers to the saved state itself, which is how MarkSeen() gets its change into the save.
    return *std::ranges::find(saves_.GameState().CharacterEntries, FixedString64(guest.ObjectKey),
                              &IdListEntry::CharacterId);
}

JournalEntry JournalListPagePresenter::EntryOf(const CharacterRecord& guest) {
    const auto profile = CharacterCatalogue::instance().GetEntry(guest.ObjectKey);
    JournalEntry entry{.Name = guest.Name, .IsSeen = entryOf(guest).Read};
    // Without a profile the icon stays empty, and the list button then falls back to the name.
    if (profile) {
        entry.Icon = profile->ListIcon;
        entry.CurrentIcon = profile->ListIconSelected;
        entry.Colour = profile->SpeakerColor;
    }
    return entry;
}

void JournalListPagePresenter::Describe(const CharacterRecord& guest) {
    const IdListEntry& known = entryOf(guest);
    const auto profile = CharacterCatalogue::instance().GetEntry(guest.ObjectKey);
    const auto taste = db::ArticyIngredientCategory(guest.PrimaryCategory);
    std::vector<std::string> facts;
    // The order matters: the facts are handed over by position. These keys fill places 0 to 6, and
    // the taste follows at 7.
    for (const std::string* key : {&guest.TextKeyD, &guest.TextKeyB, &guest.TextKeyE, &guest.TextKeyF, &guest.TextKeyC,
                                   &guest.TextKeyH, &guest.TextKeyG})
        facts.push_back(texts_.TextOf(guest, *key));
    facts.push_back(db::ArticyEnumDisplayNames::GetDisplayName(taste));
    const ObjectFlags friendship = ArticyObjectRecord::FactFlag(db::ArticyEnumL::Friend);
    // Place 5 holds the text of TextKeyH, the sixth key above. It is hidden until the Friend flag
    // is among the known ones.
    if ((guest.KnownFlags & friendship) == ObjectFlags::None) facts[5] = "…"; // told later than the rest
    const bool isStranger = known.NameVariant == 0; // who has not told their name tells nothing else
    // This runs after all eight places are filled, so the taste is hidden as well.
    if (isStranger) std::ranges::fill(facts, "…");

    const auto quote = [](const std::string& words) {
        return LocalizedString{"journal", "saying", {words}}.text() + "\n";
    };
    std::string sayings = guest.FreeText.empty() ? "" : quote(lines_.TextOf(guest.FreeText));
    // A saying appears once its Id is among the collected ones, in the order of the record and not
    // in that of collecting.
    for (const NumberedTextEntry& saying : guest.NumberedTexts)
        if (std::ranges::count(known.CollectedIds, saying.Id))
            sayings += quote(lines_.Resolve(texts_.TextOf(guest, saying.Key)));
    View->Describe(guest.OtherName, profile ? profile->Portrait : nullptr,
                   LocalizedString{"journal", "facts", facts}.text(), sayings);
}

void JournalListPagePresenter::MarkSeen(const CharacterRecord& guest) { entryOf(guest).Read = true; }
