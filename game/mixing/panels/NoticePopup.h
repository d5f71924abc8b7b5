#pragma once

#include "engine/text/Label.h"
#include "framework/Presenter.h"
#include "framework/SharedValue.h"
#include "game/dialogue/popups/TypewriterText.h"
#include "game/mixing/IInteractable.h"
#include "game/signals/DialogueSignals.h"

class IDisplayNameService;
class ISaveService;
class ITextVariantTables;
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
    NoticePopupPresenter(ITextVariantTables& tables, TextTokenResolver& tokens, IDisplayNameService& names,
                         ISaveService& saves, SharedList<IInteractable>& things, sig::DialogueLineSignal& line)
        : tables_(tables), tokens_(tokens), names_(names), saves_(saves), things_(things), line_(line) {}
    void Initialize() override;

  private:
    void onLine(const EntryRecord& line);
    ITextVariantTables& tables_;
    TextTokenResolver& tokens_;
    IDisplayNameService& names_;
    ISaveService& saves_;
    SharedList<IInteractable>& things_;
    sig::DialogueLineSignal& line_;
};
