#pragma once

#include "framework/Presenter.h"
#include "game/journal/JournalIconButton.h"
#include "game/journal/JournalPage.h"
#include "game/journal/PageTurner.h"
#include "game/persistence/ISaveService.h"

// A page that lists things on the left and describes one of them on the right.
class IndexPage : public JournalPage {
  public:
    Signal<int> Described; // the right page is to tell about this entry
    Signal<int> Seen;      // and the player is looking

    void SetEntries(std::vector<JournalEntry> entries, bool withNames); // and describes the first
    void DescribeNone();                                                // but says what the page is about
    bool HasNews() const override;
    void FocusFirst() override;

  protected:
    void awake() override;
    bool IsDescribing() const { return current_ >= 0; } // an entry, not what the page is about

  private:
    void choose(int entry);
    void showList();

    std::vector<Ref<JournalIconButton>> buttons_; // as many as a leaf holds
    Ref<PageTurner> turner_;
    Ref<GameObject> description_, introduction_; // the second one in place of the first
    std::vector<JournalEntry> entries_;
    bool withNames_ = true;
    int current_ = -1; // none
    Bag choices_;

  public:
    static constexpr auto kFields = fields<JournalPage, &IndexPage::buttons_, &IndexPage::turner_,
                                           &IndexPage::description_, &IndexPage::introduction_>();
};

// Fills such a page with records of one kind.
template <class TPage, class TRecord> class IndexPagePresenter : public Presenter<TPage> {
  public:
    explicit IndexPagePresenter(ISaveService& saves) : saves_(saves) {}
    void Initialize() override {
        TPage& page = *this->View;
        this->Subscriptions += page.RefreshRequested.AddListener([this] { refresh(); });
        this->Subscriptions += page.Described.AddListener([this](int i) { Describe(*records_.at(size_t(i))); });
        this->Subscriptions += page.Seen.AddListener([this](int i) { MarkSeen(*records_.at(size_t(i))); });
    }

  protected:
    virtual std::vector<const TRecord*> Records() = 0; // that the player has, in the list's order
    virtual JournalEntry EntryOf(const TRecord& record) = 0;
    virtual void Describe(const TRecord& record) = 0;
    virtual void MarkSeen(const TRecord& record) = 0;

    ISaveService& saves_;

  private:
    void refresh() {
        records_ = Records();
        std::vector<JournalEntry> entries;
        for (const TRecord* record : records_) entries.push_back(EntryOf(*record));
        const bool onlyPictures = saves_.Settings().GetBool(SettingKey::JournalOption);
        this->View->SetEntries(std::move(entries), !onlyPictures);
    }
    std::vector<const TRecord*> records_;
};
