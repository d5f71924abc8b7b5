/*
 * Shows the log of past dialogue as a book with two pages to a leaf. The presenter turns log
 * entries into lines with speaker, colour and cleaned text; the page measures each line, works out
 * which line starts each page and opens the last leaf. Turning a leaf refills the rows from the
 * stored lines without measuring again. A change of text or font size therefore has to go through
 * SetLines().
 */
#include "game/journal/JournalLogPage.h"

#include "game/config/GameConfig.h"
#include "game/dialogue/IEntryRecordLog.h"
#include "game/dialogue/texts/TextTokenResolver.h"
#include "game/journal/Leaves.h"
#include "game/persistence/ISaveService.h"
#include "game/things/catalogues/CharacterCatalogue.h"

std::string WithoutTags(std::string text, const std::vector<std::string>& tags) {
    for (const std::string& tag : tags)
        for (const std::string& begin : {"<" + tag, "</" + tag})
            for (size_t at = text.find(begin); at != std::string::npos; at = text.find(begin, at)) {
                // For the tag "b", "<b>" has its ">" right after the name and is cut out. "<br>"
                // has an "r" there and stays, and "<color=red>" passes for "color" because of the
                // "=". Without a closing ">" nothing is cut.
                const size_t next = at + begin.size(), end = text.find('>', next);
                const bool isTag = end == next || (end != std::string::npos && text[next] == '=');
                // After a cut the search goes on at the same place, since the rest has moved up.
                // Otherwise it must step on, or it would find the same spot for ever.
                isTag ? void(text.erase(at, end + 1 - at)) : void(++at);
            }
    return text;
}

void JournalLogRow::SetLine(const JournalLine& line, float fontSize) {
    name_->fontSize = text_->fontSize = fontSize;
    name_->setText(line.Speaker);
    name_->setColor({line.Colour.r - darken_, line.Colour.g - darken_, line.Colour.b - darken_, 1});
    text_->setText(line.Text);
}

void JournalLogPage::awake() {
    // The rows are refilled before LeafTurned is fired, so listeners find the new leaf in place.
    turned_ = turner_->Turned.AddListener([this](int by) {
        showLeaf(turner_->Leaf());
        LeafTurned.Fire(by);
    });
    // SetLines() measures with the first left row, so one has to exist before any lines arrive.
    leftRows_.emplace_back(Assets::instantiate(*rowPrefab_, leftPage_.get()).get<JournalLogRow>());
}

void JournalLogPage::SetLines(std::vector<JournalLine> lines, int textSize) {
    lines_ = std::move(lines);
    // A size out of range takes the nearest end: with three sizes, 5 becomes 2. The list of sizes
    // must not be empty.
    fontSize_ = fontSizes_.at(size_t(std::clamp(textSize, 0, int(fontSizes_.size()) - 1)));

    std::vector<float> heights;
    for (const JournalLine& line : lines_) {
        // This row serves as a ruler for every line; showLeaf() below gives it its proper content
        // again.
        leftRows_.front()->SetLine(line, fontSize_);
        heights.push_back(leftRows_.front()->Height());
    }
    firstLines_ = FirstLinesOfPages(heights, leftPage_->size().y);
    const int leaves = LeafCount(int(firstLines_.size()), 2);
    turner_->SetLeaves(leaves, leaves - 1);
    showLeaf(leaves - 1);
}

void JournalLogPage::showLeaf(int leaf) {
    // Leaf 2 shows pages 4 and 5, counted from 0.
    fillPage(*leftPage_, leftRows_, size_t(leaf) * 2);
    fillPage(*rightPage_, rightRows_, size_t(leaf) * 2 + 1);
}

void JournalLogPage::fillPage(RectTransform& page, std::vector<Ref<JournalLogRow>>& rows, size_t number) {
    const auto firstLine = [this](size_t of) {
        return of < firstLines_.size() ? size_t(firstLines_[of]) : lines_.size();
    };
    const size_t first = firstLine(number), count = firstLine(number + 1) - first;
    while (rows.size() < count) rows.emplace_back(Assets::instantiate(*rowPrefab_, &page).get<JournalLogRow>());
    // Rows are kept for later pages, so those beyond the count are switched off, or they would
    // still show old lines.
    for (size_t i = 0; i < rows.size(); ++i) {
        rows[i]->object().setActive(i < count);
        if (i < count) rows[i]->SetLine(lines_[first + i], fontSize_);
    }
}

void JournalLogPagePresenter::Initialize() {
    Subscriptions += View->RefreshRequested.AddListener([this] {
        if (View->IsActive()) refresh(); // to measure every line takes its time
    });
}

void JournalLogPagePresenter::refresh() {
    const GameConfig& config = GameConfig::instance();
    std::vector<JournalLine> lines;
    for (const EntryRecord& entry : log_.Entries()) {
        JournalLine line{.Speaker = entry.SpeakerName, .Text = WithoutTags(entry.Text, config.TextTagTable)};
        // Lines without a speaker go to the narrator and keep the default black, as do speakers
        // the catalogue does not know.
        if (entry.SpeakerName.empty())
            line.Speaker = texts_.NarratorName();
        else if (const auto speaker = CharacterCatalogue::instance().GetEntry(entry.SpeakerKey))
            line.Colour = speaker->SpeakerColor;
        lines.push_back(std::move(line));
    }
    View->SetLines(std::move(lines), saves_.Settings().GetInt(SettingKey::TextOption));
}
