#pragma once

#include "engine/render/Renderer.h"
#include "framework/Presenter.h"
#include "game/config/CarouselConfig.h"

// A picture drawn by lot, once for each run of the game: one hangs in the inn, another belongs to the title.
class PickedSpriteView : public FrameworkBehaviour {
  public:
    void SetSprite(Ref<Sprite> sprite) {
        renderer_->setSprite(sprite);
        if (!sprite || size_ == 0) return;
        const auto [width, height] = sprite->size() / kPixelsPerUnit;
        const float scale = size_ / std::max(width, height);
        renderer_->transform().setLocalScale({scale, scale, 1});
        renderer_->transform().setLocalPosition({0, scale * height * sprite->pivot.y, 0});
    }

  private:
    Ref<SpriteRenderer> renderer_;
    float size_ = 0; // things of any size stand there as large as this; 0: each as it is

  public:
    static constexpr auto kFields =
        fields<FrameworkBehaviour, &PickedSpriteView::renderer_, &PickedSpriteView::size_>();
};
struct InnPickedSpriteView : PickedSpriteView {
    static constexpr auto kFields = fields<PickedSpriteView>();
};
struct TitlePickedSpriteView : PickedSpriteView {
    static constexpr auto kFields = fields<PickedSpriteView>();
};

struct InnPickedSprite : Presenter<InnPickedSpriteView> {
    void Initialize() override {
        if (const CarouselEntry* picked = CarouselConfig::instance().SecondPickedEntry())
            View->SetSprite(picked->SceneImage.get());
    }
};
struct TitlePickedSprite : Presenter<TitlePickedSpriteView> {
    void Initialize() override {
        if (const CarouselEntry* picked = CarouselConfig::instance().FirstPickedEntry())
            View->SetSprite(picked->Image.get());
    }
};
