#pragma once

#include "framework/Presenter.h"
#include "game/journal/JournalPage.h"
#include "game/journal/PageTurner.h"

class IEntryRecordLog;
class ISaveService;
class TextTokenResolver;

struct JournalLine {
    std::string Speaker, Text;
    Color Colour{0, 0, 0, 1}; // of the speaker
};

class JournalLogRow : public Component {
  public:
    void SetLine(const JournalLine& line, float fontSize);
    float Height() const { return name_->measured().y + text_->measured().y + gap_; }

  private:
    Ref<Label> name_, text_;
    float gap_ = 0;    // to the next line
    float darken_ = 0; // of the speaker's colour, for light paper

  public:
    static constexpr auto kFields =
        fields<&JournalLogRow::name_, &JournalLogRow::text_, &JournalLogRow::gap_, &JournalLogRow::darken_>();
};

// What was said lately, to read again. Both pages of a leaf are full of it, and it opens at the end.
class JournalLogPage : public JournalPage {
  public:
    void SetLines(std::vector<JournalLine> lines, int textSize); // a position among the page's sizes

  protected:
    void awake() override;

  private:
    void showLeaf(int leaf);
    void fillPage(RectTransform& page, std::vector<Ref<JournalLogRow>>& rows, size_t number);

    Ref<RectTransform> leftPage_, rightPage_;
    Ref<Prefab> rowPrefab_;
    std::vector<float> fontSizes_;
    Ref<PageTurner> turner_;

    std::vector<JournalLine> lines_;
    std::vector<int> firstLines_{0}; // of the pages
    float fontSize_ = 30;
    std::vector<Ref<JournalLogRow>> leftRows_, rightRows_; // only ever more
    Subscription turned_;

  public:
    static constexpr auto kFields =
        fields<JournalPage, &JournalLogPage::leftPage_, &JournalLogPage::rightPage_, &JournalLogPage::rowPrefab_,
               &JournalLogPage::fontSizes_, &JournalLogPage::turner_>();
};

class JournalLogPagePresenter : public Presenter<JournalLogPage> {
  public:
    JournalLogPagePresenter(IEntryRecordLog& log, ISaveService& saves, TextTokenResolver& texts)
        : log_(log), saves_(saves), texts_(texts) {}
    void Initialize() override;

  private:
    void refresh();
    IEntryRecordLog& log_;
    ISaveService& saves_;
    TextTokenResolver& texts_;
};

// `tags` are names such as "b" and "color"; whatever else stands in angle brackets stays.
std::string WithoutTags(std::string text, const std::vector<std::string>& tags);
