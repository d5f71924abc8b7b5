#pragma once

#include "engine/anim/Tweens.h"
#include "engine/text/Label.h"
#include "framework/Presenter.h"
#include "framework/SharedValue.h"
#include "game/dialogue/popups/TypewriterText.h"
#include "game/inn/ISceneCharacter.h"
#include "game/signals/DialogueSignals.h"

class IDisplayNameService;
class ISaveService;
class ITextVariantTables;
class TextTokenResolver;

// What the guest says to a drink they do not take. It goes by itself.
class NoticePopupView : public FrameworkBehaviour {
  public:
    void Setup();
    void ShowNotice(const std::string& text, const std::string& speaker, float pace);

  private:
    Ref<TypewriterText> text_;
    Ref<Label> title_;
    float hideDelay_ = 0.5f;
    Subscription completed_, hiding_;

  public:
    static constexpr auto kFields =
        fields<FrameworkBehaviour, &NoticePopupView::text_, &NoticePopupView::title_, &NoticePopupView::hideDelay_>();
};

class NoticePopupPresenter : public Presenter<NoticePopupView> {
  public:
    NoticePopupPresenter(ITextVariantTables& tables, TextTokenResolver& tokens, IDisplayNameService& names,
                         ISaveService& saves, SharedValue<ISceneCharacter>& visitor, sig::DialogueLineSignal& line)
        : tables_(tables), tokens_(tokens), names_(names), saves_(saves), visitor_(visitor), line_(line) {}
    void Initialize() override;

  private:
    void onLine(const EntryRecord& line);
    ITextVariantTables& tables_;
    TextTokenResolver& tokens_;
    IDisplayNameService& names_;
    ISaveService& saves_;
    SharedValue<ISceneCharacter>& visitor_;
    sig::DialogueLineSignal& line_;
};
