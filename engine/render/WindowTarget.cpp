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
    uint32_t id = 0;                  // textures belong to one renderer
    SoftwareTarget software;
    bool vSync = true;
    std::chrono::steady_clock::time_point lastShown;
};
WindowTarget& target() {
    static WindowTarget* target = new WindowTarget; // pictures may end later than everything else
    return *target;
}

const SDL_BlendMode kMultipliedAlpha =
    SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD,
                               SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD);

// A driver that only imitates a graphics card is several times slower than the software target.
bool imitated() {
    using GetString = const unsigned char*(SDLCALL*)(unsigned);
    constexpr unsigned rendererName = 0x1F01;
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
    const bool usable = SDL_GetRendererInfo(renderer, &info) == 0 && !(info.flags & SDL_RENDERER_SOFTWARE) &&
                        SDL_SetRenderDrawBlendMode(renderer, kMultipliedAlpha) == 0;
    if (usable && !(std::string_view(info.name).starts_with("opengl") && imitated())) return renderer;
    SDL_DestroyRenderer(renderer);
    return nullptr;
}

SDL_Texture* textureOf(Image& image) {
    WindowTarget& to = target();
    if (image.texture && image.renderer == to.id && image.textureVersion == image.version) return image.texture;
    image.load();
    const Pixmap& map = image.pixels;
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

void showAccelerated(const Frame& frame) {
    SDL_Renderer* renderer = target().renderer;
    SDL_RenderSetClipRect(renderer, nullptr);
    SDL_SetRenderDrawColor(renderer, 0, 0, 0, 255);
    SDL_RenderClear(renderer);
    for (const Frame::Batch& batch : frame.batches) {
        SDL_Texture* texture = batch.image ? textureOf(*batch.image) : nullptr;
        if (batch.image && !texture) continue;
        SDL_RenderSetClipRect(renderer, &batch.clip);
        SDL_RenderGeometry(renderer, texture, &frame.vertices[batch.firstVertex], batch.vertexCount,
                           &frame.indices[batch.firstIndex], batch.indexCount);
    }
    SDL_RenderPresent(renderer);
}

void showSoftware(const Frame& frame) {
    WindowTarget& to = target();
    const Pixmap& picture = to.software.draw(frame);
    const auto& changed = to.software.changed();
    SDL_Surface* screen = changed.empty() ? nullptr : SDL_GetWindowSurface(to.window);
    if (screen) {
        SDL_Surface* from =
            SDL_CreateRGBSurfaceWithFormatFrom(const_cast<uint32_t*>(picture.pixels.data()), picture.width,
                                               picture.height, 32, picture.width * 4, SDL_PIXELFORMAT_RGB888);
        for (SDL_Rect area : changed) {
            SDL_Rect place = area;
            SDL_BlitSurface(from, &area, screen, &place);
        }
        SDL_FreeSurface(from);
        SDL_UpdateWindowSurfaceRects(to.window, changed.data(), int(changed.size()));
    }
    if (!to.vSync) return;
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
    to.window = nullptr;
    ++to.id;
}

void targetVSync(bool on) {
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
    if (image.texture && image.renderer == target().id) SDL_DestroyTexture(image.texture);
    image.texture = nullptr;
}

}
