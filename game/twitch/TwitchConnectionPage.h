#pragma once

#include "engine/ui/Controls.h"
#include "framework/ButtonSignal.h"
#include "game/input/DoubleClickFilter.h"
#include "game/settings/SubPage.h"
#include "game/twitch/ITwitchService.h"

// How the page looks at one point of the way to the viewers.
struct TwitchStage {
    LocalizedString Status, Advice, Authorize; // the last on the button that does
    Ref<Sprite> Picture;
    static constexpr auto kFields =
        fields<&TwitchStage::Status, &TwitchStage::Advice, &TwitchStage::Authorize, &TwitchStage::Picture>();
};

class TwitchConnectionView : public SubPageView {
  public:
    ButtonSignal AuthorizeClicked, ActionClicked;
    Signal<std::string> LoginEdited, ChannelEdited;

    void ShowStatus(ITwitchService& twitch);
    void ShowNames(const std::string& login, const std::string& channel);

  protected:
    void awake() override;

  private:
    std::array<TwitchStage, 4> stages_;           // by TwitchAuthState
    TwitchStage asking_, joining_, comingBack_;   // in place of those, until an answer comes
    std::array<LocalizedString, 3> actionLabels_; // by TwitchConnectionState
    std::array<LocalizedString, 8> troubleTexts_; // by TwitchTrouble
    LocalizedString notSetUp_;
    Ref<Image> picture_;
    Ref<Label> status_, advice_, authorizeLabel_, actionLabel_;
    Ref<Button> authorizeButton_, actionButton_;
    Ref<TextField> loginField_, channelField_;
    Ref<GameObject> names_, whatViewersCan_; // one in place of the other
    Bag edits_;

  public:
    static constexpr auto kFields =
        fields<SubPageView, &TwitchConnectionView::AuthorizeClicked, &TwitchConnectionView::ActionClicked,
               &TwitchConnectionView::stages_, &TwitchConnectionView::asking_, &TwitchConnectionView::joining_,
               &TwitchConnectionView::comingBack_, &TwitchConnectionView::actionLabels_,
               &TwitchConnectionView::troubleTexts_, &TwitchConnectionView::notSetUp_, &TwitchConnectionView::picture_,
               &TwitchConnectionView::status_, &TwitchConnectionView::advice_, &TwitchConnectionView::authorizeLabel_,
               &TwitchConnectionView::actionLabel_, &TwitchConnectionView::authorizeButton_,
               &TwitchConnectionView::actionButton_, &TwitchConnectionView::loginField_,
               &TwitchConnectionView::channelField_, &TwitchConnectionView::names_,
               &TwitchConnectionView::whatViewersCan_>();
};

// Leads a player who streams to their viewers: first to the approval in the browser, then into the chat.
class TwitchConnectionPage : public SubPagePresenter<TwitchConnectionView> {
  public:
    TwitchConnectionPage(SubPageServices& services, ITwitchService& twitch)
        : SubPagePresenter(MainMenuEntryId::Twitch, services), twitch_(twitch) {}
    void Initialize() override;

  protected:
    void OnOpen() override;
    void OnClose() override { twitch_.CancelAuthorization(); }

  private:
    void showStatus();
    void showNames() { View->ShowNames(twitch_.Login(), twitch_.Channel()); }
    void joinOrLeave();
    void letGoOfButton();

    ITwitchService& twitch_;
    DoubleClickFilter press_; // the second of a double click would undo the first
};
