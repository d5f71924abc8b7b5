#include "engine/core/Types.h"
#include "game/title/BuildInfoLabel.h"
#include "game/title/Carousel.h"
#include "game/title/HoldToggle.h"
#include "game/title/RandomSlotBook.h"
#include "game/title/ScreenButton.h"
#include "game/title/TitleScreen.h"

void registerTitleTypes() {
    registerTypes<TitleScreenView, HoldToggleView, ScreenButtonView, BuildInfoLabel, CarouselView, CarouselPageView,
                  CarouselCardView, RandomSlotView>();
}
