#pragma once

#include "framework/InstallerBase.h"

// The journal opens over other screens: its views stay, though the next state takes this one's place.
struct JournalInstaller : InstallerBase {
    void InstallBindings() override;
};

// The screens' states, each declared in a file of its own: what it binds, its views' presenters and its rules.
struct TitleScreenInstaller : InstallerBase {
    void InstallBindings() override;
};

// Base of the screens in which guests talk. Each has signals of its own for that: what is said in one stays there.
struct ConversationScreenInstaller : InstallerBase {
  protected:
    void BindConversationSignals();
    void BindConversationPresenters();
};
struct InnInstaller : ConversationScreenInstaller {
    void InstallBindings() override;
};
struct DrinkMixingInstaller : ConversationScreenInstaller {
    void InstallBindings() override;
};
struct RumorBoardInstaller : ConversationScreenInstaller {
    void InstallBindings() override;
};

// The road of an evening beside the inn: what is told before the first one, the card between two, and how it all ends.
struct IntroInstaller : InstallerBase {
    void InstallBindings() override;
};
struct LocationInstaller : InstallerBase {
    void InstallBindings() override;
};
struct EndingInstaller : InstallerBase {
  protected:
    ITransitionBuilder& declare(); // what its screen does first; more may follow
};
struct OutcomeInstaller : EndingInstaller {
    void InstallBindings() override;
};
struct TimedScreenInstaller : EndingInstaller {
    void InstallBindings() override;
};

// What there is to look through beside the title: cards of the house, and its guest book.
struct GalleryInstaller : InstallerBase {
  protected:
    void declare(const char* name);
};
struct CarouselInstaller : GalleryInstaller {
    void InstallBindings() override;
};
struct SlotBookInstaller : GalleryInstaller {
    void InstallBindings() override;
};
