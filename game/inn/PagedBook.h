#pragma once

#include "engine/assets/Asset.h"
#include "engine/ui/Graphic.h"
#include "framework/Presenter.h"
#include "game/signals/DialogueSignals.h"
#include "game/signals/InnSignals.h"

#include <optional>

class IAppStateService;
class IAudioParameterModel;
class ISaveService;
struct PageLayout;

// Of the four cells a page has: 0 and 1 above, 2 and 3 below.
enum class PageEntrySize : int32_t {
    Single,
    Wide, // a row
    Tall, // a column
};
constexpr std::array<std::string_view, 3> enumNames(PageEntrySize) { return {"Single", "Wide", "Tall"}; }

// At the root of everything that can stand on a page, beside a CanvasGroup.
struct PageEntry : Component {
    PageEntrySize Size{};
    float FadeDuration = 0.5f;
    float SlideOffset = 0; // on a page whose entries slide into place
    static constexpr auto kFields = fields<&PageEntry::Size, &PageEntry::FadeDuration, &PageEntry::SlideOffset>();
};

// Where the next entry goes. A page of two kinds has its single entries first.
class PageCells {
  public:
    explicit PageCells(std::vector<PageEntrySize> page = {}) : page_(std::move(page)) {}
    int Take(PageEntrySize size);

  private:
    int takeSingle();
    std::vector<PageEntrySize> page_;
    bool taken_[3] = {}; // nothing depends on the last one
};

// A page of the guest book, on which one thing after another appears.
class PagedBookView : public FrameworkBehaviour {
  public:
    EventSignal EntryShown, FadeCompleted;

    void FadeIn();
    void FadeOut();
    void HideAtOnce();
    void SetPage(const std::string& id, const std::vector<PageEntrySize>& sizes); // empty so far
    virtual void PlaceEntry(const Prefab& prefab);
    void ShowAtOnce(); // whatever is still on its way to its place
    void ShowEndMarker() { endMarker_->setActive(true); }

  protected:
    virtual void onEntryShown(GameObject& entry, int cell) {}
    virtual bool beginsInMiddle() const { return true; } // a single entry, until another one comes
    std::vector<Ref<GameObject>> placedEntries_;

  private:
    bool giveUpMiddle(GameObject& first); // true: once there is room

    Ref<CanvasGroup> canvasGroup_;
    float fadeDuration_ = 0.5f;
    std::array<Ref<Transform>, 4> cells_;
    Ref<GameObject> endMarker_;
    PageCells next_;

  public:
    static constexpr auto kFields =
        fields<FrameworkBehaviour, &PagedBookView::canvasGroup_, &PagedBookView::fadeDuration_, &PagedBookView::cells_,
               &PagedBookView::endMarker_>();
};

// Plays a page when it is asked for, and the evening's own at its second step. A press shows the rest at once. The
// evening goes on when the page has been read: with the next press, or by itself where the lines do.
class PagedBookPresenter : public Presenter<PagedBookView> {
  public:
    PagedBookPresenter(sig::ShowBookPageSignal& showPage, IAudioParameterModel& evening, ISaveService& saves,
                       IAppStateService& appState, sig::AutoAdvanceSignal& autoAdvance, sig::SkipModeSignal& skipMode)
        : evening_(evening), showPage_(showPage), saves_(saves), appState_(appState), autoAdvance_(autoAdvance),
          skipMode_(skipMode) {}
    void Initialize() override;

  protected:
    virtual void onPageOpened() {}
    virtual void onPageFilled(); // stays until it has been read
    IAudioParameterModel& evening_;
    bool isOpen_ = false; // changes with each completed fade

  private:
    void showPage(const std::string& id);
    void showEvening();
    void onFadeCompleted();
    void onPress();
    void placeNext();
    void closePage();

    sig::ShowBookPageSignal& showPage_;
    ISaveService& saves_;
    IAppStateService& appState_;
    sig::AutoAdvanceSignal& autoAdvance_;
    sig::SkipModeSignal& skipMode_;
    const PageLayout* layout_ = nullptr;
    size_t nextEntry_ = 0;
    bool goesOnByItself_ = false;
    std::optional<float> filledAt_;
    Subscription next_;
};
