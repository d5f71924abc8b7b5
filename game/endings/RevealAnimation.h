#pragma once

#include "engine/anim/Animator.h"
#include "engine/assets/Asset.h"
#include "framework/Presenter.h"

class ISaveService;

struct RevealPrefabEntry {
    int32_t RevealId = 0;
    std::string StateName; // how it is shown
    AssetRef<engine::Prefab> Prefab;
    static constexpr auto kFields =
        fields<&RevealPrefabEntry::RevealId, &RevealPrefabEntry::StateName, &RevealPrefabEntry::Prefab>();
};

// The card's picture, slowly moving.
class RevealAnimationView : public FrameworkBehaviour {
  public:
    void Play(int revealId); // nothing when there is no such picture

  private:
    std::vector<RevealPrefabEntry> revealEntries_;
    Ref<Transform> instanceParent_;
    Ref<Animator> animator_;

  public:
    static constexpr auto kFields = fields<FrameworkBehaviour, &RevealAnimationView::revealEntries_,
                                           &RevealAnimationView::instanceParent_, &RevealAnimationView::animator_>();
};

// Chooses the picture of the stage the running game has reached.
class RevealAnimationPresenter : public Presenter<RevealAnimationView> {
  public:
    explicit RevealAnimationPresenter(ISaveService& saves) : saves_(saves) {}
    void Initialize() override;

  private:
    ISaveService& saves_;
};
