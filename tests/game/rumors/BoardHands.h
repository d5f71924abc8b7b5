#pragma once

#include "game/rumors/RumorBoardView.h"
#include "game/things/records/RumorGroupRecord.h"
#include "tests/game/composition/PlayerFixture.h"

// A player who can put rumors together.
struct BoardHands : virtual PlayerFixture {
    bool isAtBoard() {
        return appState().CurrentAppState() == AppStateId::RumorBoard && !findObjects<RumorBoardView>().empty();
    }
    static RumorBoardView& board() { return *findObjects<RumorBoardView>().front(); }
    static InteractiveItemView& item(const RumorPiece& piece) {
        const auto& items = board().Pieces.All();
        return **std::ranges::find(items, piece.Id, [](const auto& item) { return item->Record->Id; });
    }
    static Vec2 slot(int number) {
        constexpr const char* names[] = {"First place", "Second place", "Third place"};
        return findByName(names[number])->transform().position().xy();
    }
    static bool isPinned(const RumorPiece& piece) {
        return item(piece).transform().parent()->object().name.ends_with("place");
    }

    void dragTo(const RumorPiece& piece, Vec2 place) {
        drag(item(piece).object(), place);
        pointAt({20, 540});
        run(0.3f);
    }
    void pin(const RumorPiece& piece, int number) {
        if (hand == Hand::Mouse) return dragTo(piece, slot(number));
        use(item(piece).object());
        carry(item(piece).transform(), slot(number));
        tapOn("", "keyboard/space", "pad/south");
        run(0.4f);
    }
    void handIn() { hand == Hand::Mouse ? use("Hand in") : tapOn("", "keyboard/tab", "pad/west"); }
};
