/*
 * Paints one vertex per slot and reads its green channel to see which shade the slot has been
 * given. The slot number travels in the red channel as slot / 15.
 */
#include "game/shared/PaletteRemap.h"
#include "engine/core/Types.h"
#include "engine/render/Renderer.h"
#include "engine/test/TestApp.h"

struct PaletteRemapTest : TestApp {};

TEST_F(PaletteRemapTest, OneNumberRecoloursEverythingThatSharesASlot) {
    registerTypes<PaletteRemap>();
    boot();
    write("flag.json", R"({ "name": "Flag", "components": [{ "type": "MeshRenderer" },
        { "type": "PaletteRemap", "slotIndices": [4, 0, 0, 0, 0, 4, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0] }] })");
    GameObject& flag = Assets::instantiate(*Assets::get<Prefab>("flag.json"));
    const auto paint = [&](int slot) {
        DrawList list;
        list.vertices = {{{}, {float(slot) / 15, 0, 0, 1}, {}}};
        PaletteRemap::Paint(flag.get<MeshRenderer>()->material(), list);
        return list.vertices.front().color.g;
    };
    // Slots 0 and 5 both hold index 4 and come out as 1; slot 1 holds index 0 and comes out as
    // 0.2.
    EXPECT_FLOAT_EQ(paint(0), 1);
    EXPECT_FLOAT_EQ(paint(5), 1);
    EXPECT_FLOAT_EQ(paint(1), 0.2f);
    flag.get<PaletteRemap>()->SetSlotIndices(std::array{0, 9, 2, 2, 2, 2, 2});
    // Index 9 ends up as the last shade, 4, and slot 5 keeps its old 4 although the array has a 2
    // for it.
    EXPECT_FLOAT_EQ(paint(0), 0.2f);
    EXPECT_FLOAT_EQ(paint(1), 1) << "there is no ninth shade";
    EXPECT_FLOAT_EQ(paint(5), 1) << "only the first five are set";
}
