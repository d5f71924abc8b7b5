/*
 * Brings finished frames to the window, through an SDL renderer where a graphics card answers and
 * otherwise through the software target and the window's surface. openTarget makes that choice,
 * and show follows it for each frame until closeTarget. Images and fading groups get their
 * textures when a batch first needs them, and later frames use them again. All of it shares one
 * state object, whose id tells textures of the present renderer from those of one that is gone.
 */
#include "engine/core/Errors.h"
#include "engine/core/Log.h"
#include "engine/render/Target.h"

#include <SDL.h>
#include <utility>

#include <chrono>
#include <filesystem>
#include <string_view>
#include <thread>

namespace engine::detail {

namespace {

struct WindowTarget {
    SDL_Window* window = nullptr;
    SDL_Renderer* renderer = nullptr; // null: no graphics card
    // Goes up at opening and at closing: after open, close, open it is 3, and a texture made under
    // 1 is neither used nor destroyed again.
    uint32_t id = 0;                  // textures belong to one renderer
    // Groups of the same depth take turns with one sheet, since each is laid down before the next
    // begins.
    std::vector<SDL_Texture*> sheets; // for groups that fade as one picture, by depth
    SoftwareTarget software;
    bool vSync = true;
    std::chrono::steady_clock::time_point lastShown;
};
WindowTarget& target() {
    static WindowTarget* target = new WindowTarget; // pictures may end later than everything else
    return *target;
}

// Source plus what the source's alpha leaves of the ground: 128 with alpha 128 over 200 gives
// about 228. With alpha 0 the ground stays whole and the sum stops at 255, which makes light.
const SDL_BlendMode kMultipliedAlpha =
    SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD,
                               SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD);

// A driver that only imitates a graphics card is several times slower than the software target.
bool imitated() {
    using GetString = const unsigned char*(SDLCALL*)(unsigned);
    constexpr unsigned rendererName = 0x1F01;
    // Asks the OpenGL context that is current, so createRenderer must have made its renderer
    // before. Without an answer the name is empty and counts as not imitated.
    const auto getString = reinterpret_cast<GetString>(SDL_GL_GetProcAddress("glGetString"));
    const auto* text = getString ? reinterpret_cast<const char*>(getString(rendererName)) : nullptr;
    const std::string_view name = text ? text : "";
    for (std::string_view imitation : {"llvmpipe", "softpipe", "swrast", "Software"})
        if (name.find(imitation) != std::string_view::npos) return true;
    return false;
}

bool hasGraphicsCard() {
    std::error_code unreadable;
    return std::filesystem::exists("/dev/dri", unreadable) || std::filesystem::exists("/dev/nvidiactl", unreadable);
}

SDL_Renderer* createRenderer(SDL_Window* window) {
    if (!hasGraphicsCard()) return nullptr; // trying would cost most of the start
    SDL_Renderer* renderer = SDL_CreateRenderer(window, -1, SDL_RENDERER_ACCELERATED);
    if (!renderer) return nullptr;
    SDL_RendererInfo info;
    // The blend mode is part of the test, because SDL refuses a custom one that the renderer
    // cannot do. It also serves the batches without a texture.
    const bool usable = SDL_GetRendererInfo(renderer, &info) == 0 && !(info.flags & SDL_RENDERER_SOFTWARE) &&
                        SDL_SetRenderDrawBlendMode(renderer, kMultipliedAlpha) == 0;
    if (usable && !(std::string_view(info.name).starts_with("opengl") && imitated())) return renderer;
    SDL_DestroyRenderer(renderer);
    return nullptr;
}

SDL_Texture* textureOf(Image& image) {
    WindowTarget& to = target();
    // Uploads happen only for a new renderer or a new version of the picture.
    if (image.texture && image.renderer == to.id && image.textureVersion == image.version) return image.texture;
    // Must come before the size is read, since the pixels of a picture from a file are emptied
    // after each upload.
    image.load();
    const Pixmap& map = image.pixels;
    // A texture of an earlier renderer is simply replaced: it was destroyed together with that
    // renderer.
    if (!image.texture || image.renderer != to.id) {
        image.texture =
            SDL_CreateTexture(to.renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, map.width, map.height);
        if (!image.texture) {
            Log::error(std::string("no room for a picture: ") + SDL_GetError());
            return nullptr;
        }
        SDL_SetTextureBlendMode(image.texture, kMultipliedAlpha);
        image.renderer = to.id;
    }
    SDL_UpdateTexture(image.texture, nullptr, map.pixels.data(), map.width * 4);
    image.textureVersion = image.version;
    if (image.fromFile()) image.pixels = {};
    return image.texture;
}

// Null where the card cannot: the group is then shown without fading.
SDL_Texture* sheetFor(size_t depth, Vec2i size) {
    auto& sheets = target().sheets;
    if (sheets.size() <= depth) sheets.resize(depth + 1);
    SDL_Texture*& sheet = sheets[depth];
    Vec2i known;
    if (sheet) SDL_QueryTexture(sheet, nullptr, nullptr, &known.x, &known.y);
    // After a change of the frame's size the sheet no longer fits and is made anew.
    if (known == size) return sheet;
    if (sheet) SDL_DestroyTexture(sheet);
    sheet = SDL_CreateTexture(target().renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_TARGET, size.x, size.y);
    if (sheet) SDL_SetTextureBlendMode(sheet, kMultipliedAlpha);
    return sheet;
}

// Draws the batches from `from` up to, not including, `to`. A group's members follow it directly:
// with 3 members at index 2, the inner call draws 3 to 5 and the loop goes on at 6.
void drawBatches(const Frame& frame, size_t from, size_t to, size_t depth) {
    SDL_Renderer* renderer = target().renderer;
    for (size_t at = from; at < to; at += 1 + frame.batches[at].members) {
        const Frame::Batch& batch = frame.batches[at];
        if (batch.members) {
            // The window or the sheet of an outer group; drawing returns there after the members.
            SDL_Texture *below = SDL_GetRenderTarget(renderer), *sheet = sheetFor(depth, frame.size);
            if (sheet) {
                SDL_SetRenderTarget(renderer, sheet);
                SDL_SetRenderDrawColor(renderer, 0, 0, 0, 0);
                SDL_RenderClear(renderer);
            }
            drawBatches(frame, at + 1, at + 1 + batch.members, depth + 1);
            // Without a sheet the members have already been drawn straight onto what lies below.
            if (!sheet) continue;
            SDL_SetRenderTarget(renderer, below);
            SDL_RenderSetClipRect(renderer, &batch.clip);
            // Colours are multiplied by their alpha, so fading scales all four channels: at 128,
            // red 200 with alpha 200 becomes about 100 with 100. Alpha alone would leave the
            // colour too bright.
            SDL_SetTextureColorMod(sheet, batch.alpha, batch.alpha, batch.alpha);
            SDL_SetTextureAlphaMod(sheet, batch.alpha);
            SDL_RenderCopy(renderer, sheet, nullptr, nullptr);
            continue;
        }
        SDL_Texture* texture = batch.image ? textureOf(*batch.image) : nullptr;
        // With a null texture SDL would fill the triangles with their plain colours.
        if (batch.image && !texture) continue;
        SDL_RenderSetClipRect(renderer, &batch.clip);
        SDL_RenderGeometry(renderer, texture, &frame.vertices[batch.firstVertex], batch.vertexCount,
                           &frame.indices[batch.firstIndex], batch.indexCount);
    }
}

void showAccelerated(const Frame& frame) {
    SDL_Renderer* renderer = target().renderer;
    SDL_RenderSetClipRect(renderer, nullptr);
    SDL_SetRenderDrawColor(renderer, 0, 0, 0, 255);
    SDL_RenderClear(renderer);
    drawBatches(frame, 0, frame.batches.size(), 0);
    SDL_RenderPresent(renderer);
}

void showSoftware(const Frame& frame) {
    WindowTarget& to = target();
    const Pixmap& picture = to.software.draw(frame);
    const auto& changed = to.software.changed();
    // An unchanged frame leaves the window alone, but still waits below to keep the pace.
    SDL_Surface* screen = changed.empty() ? nullptr : SDL_GetWindowSurface(to.window);
    if (screen) {
        // Wraps the picture's pixels without copying them. The format has no alpha, so the blit
        // copies instead of blending.
        SDL_Surface* from =
            SDL_CreateRGBSurfaceWithFormatFrom(const_cast<uint32_t*>(picture.pixels.data()), picture.width,
                                               picture.height, 32, picture.width * 4, SDL_PIXELFORMAT_RGB888);
        for (SDL_Rect area : changed) {
            // A copy, because SDL writes the clipped rectangle back into it, while the list is
            // still needed for the update.
            SDL_Rect place = area;
            SDL_BlitSurface(from, &area, screen, &place);
        }
        SDL_FreeSurface(from);
        SDL_UpdateWindowSurfaceRects(to.window, changed.data(), int(changed.size()));
    }
    if (!to.vSync) return;
    // Counts from the end of the last wait, so drawing time is included: after 5 ms of work it
    // sleeps about 11.7 ms, after 20 ms not at all.
    std::this_thread::sleep_until(to.lastShown + std::chrono::microseconds(1'000'000 / 60));
    to.lastShown = std::chrono::steady_clock::now();
}

}

void openTarget(SDL_Window* window) {
    SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
    SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0"); // finished pixels go straight to the window
    WindowTarget& to = target();
    to.window = window;
    to.renderer = createRenderer(window);
    ++to.id;
    to.software.forget();
    targetVSync(to.vSync);
}

void closeTarget() {
    WindowTarget& to = target();
    if (to.renderer) SDL_DestroyRenderer(std::exchange(to.renderer, nullptr)); // and all its textures
    // Only forgets the pointers; the renderer took the sheets with it.
    to.sheets.clear();
    to.window = nullptr;
    ++to.id;
}

void targetVSync(bool on) {
    // Kept without a renderer too: the software way paces itself by it, and openTarget hands it to
    // the next renderer.
    target().vSync = on;
    if (target().renderer) SDL_RenderSetVSync(target().renderer, on);
}

void redrawAll() { target().software.forget(); }

void show(const Frame& frame) {
    if (!target().window) return;
    if (target().renderer)
        showAccelerated(frame);
    else
        showSoftware(frame);
}

void dropTexture(Image& image) {
    // Under another id the texture went with its renderer, and only the pointer is cleared.
    if (image.texture && image.renderer == target().id) SDL_DestroyTexture(image.texture);
    image.texture = nullptr;
}

}
