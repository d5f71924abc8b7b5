/*
 * Splits the popup into a view that types out finished strings and a presenter that decides when
 * it shows and what it says. The presenter looks up text and name for each line, so the view needs
 * no access to records.
 */
#pragma once

#include "engine/text/Label.h"
#include "framework/Presenter.h"
#include "framework/SharedValue.h"
#include "game/dialogue/popups/TypewriterText.h"
#include "game/mixing/IInteractable.h"
#include "game/signals/DialogueSignals.h"

class IDisplayNameService;
class RecordTexts;
class TextTokenResolver;

// What is said of a drink that nobody takes. It stays until the player takes something up again.
class NoticePopupView : public FrameworkBehaviour {
  public:
    void ShowNotice(const std::string& text, const std::string& speaker, float pace);

  private:
    Ref<TypewriterText> text_;
    Ref<Label> title_;

  public:
    static constexpr auto kFields = fields<FrameworkBehaviour, &NoticePopupView::text_, &NoticePopupView::title_>();
};

class NoticePopupPresenter : public Presenter<NoticePopupView> {
  public:
    // These are kept as references, so they must outlive the presenter.
    NoticePopupPresenter(RecordTexts& texts, TextTokenResolver& tokens, IDisplayNameService& names,
                         SharedList<IInteractable>& things, sig::DialogueLineSignal& line)
        : texts_(texts), tokens_(tokens), names_(names), things_(things), line_(line) {}
    void Initialize() override;

  private:
    void onLine(const EntryRecord& line);
    RecordTexts& texts_;
    TextTokenResolver& tokens_;
    IDisplayNameService& names_;
    // Asked each frame whether something is held, which closes the popup.
    SharedList<IInteractable>& things_;
    sig::DialogueLineSignal& line_;
};
