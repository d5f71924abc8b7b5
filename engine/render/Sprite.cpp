/*
 * Loads sprites and decides which size of their pictures is read, and when. loadSprite() takes the
 * baked size from the head of the PNG, and the logical size, pivot and border from two JSON
 * tables; image() then picks how often the picture is halved for the size it is shown at. Pictures
 * loaded before the first call of readWaitingPicture() wait in a queue, from which each call takes
 * one; later ones are read ahead at once. readPicturesAhead() follows the names in a scene to its
 * pictures, through prefabs as well.
 */
#include "engine/render/Sprite.h"

#include "engine/core/Log.h"
#include "engine/render/RenderAccess.h"
#include "engine/system/Screen.h"

#include <algorithm>
#include <array>
#include <deque>
#include <fstream>
#include <set>

namespace engine {

// Pictures are baked larger than they are mostly shown. Each size that is needed is read when it is first drawn.
struct Sprite::Pixels {
    std::string file;
    float density = 1; // pixels of the file for each logical one
    // The index is the number of halvings, so 0 is the full size. Filled by RenderAccess::image()
    // on demand.
    std::array<std::shared_ptr<detail::Image>, 6> halved;
    int alphaWidth = 0, alphaHeight = 0;
    std::vector<uint8_t> alpha; // for hit tests, read on first use

    // Halves as long as the next size still has enough pixels. With density 4 and 1 pixel wanted,
    // 4 / 2 and 4 / 4 are enough but 4 / 8 is not, so the result is 2. The 0.99 lets a density of
    // 3.98 pass as 4.
    int halvingsFor(float pixels) const {
        int count = 0;
        while (count + 1 < int(halved.size()) && density / float(2 << count) >= pixels * 0.99f) ++count;
        return count;
    }
    // About one value for each logical pixel is enough for hit tests. The image is a local one, so
    // its colours are given up again at the end.
    void readAlpha() {
        detail::Image image(file, halvingsFor(1));
        image.load();
        alphaWidth = image.pixels.width;
        alphaHeight = image.pixels.height;
        alpha.reserve(image.pixels.pixels.size());
        for (uint32_t pixel : image.pixels.pixels) alpha.push_back(uint8_t(pixel >> 24));
    }
};

Sprite::Sprite() = default;
Sprite::~Sprite() = default;

float Sprite::alphaAt(Vec2 uv) const {
    if (!pixels_ || !Rect{0, 0, 1, 1}.contains(uv)) return 0;
    if (pixels_->alpha.empty()) pixels_->readAlpha();
    // At uv 1 the product is the width itself, one past the last column: 50 becomes 49. The rows
    // run from the top while uv.y runs from the bottom, hence 1 - uv.y below.
    const int x = std::min(int(uv.x * float(pixels_->alphaWidth)), pixels_->alphaWidth - 1);
    const int y = std::min(int((1 - uv.y) * float(pixels_->alphaHeight)), pixels_->alphaHeight - 1);
    return float(pixels_->alpha[size_t(y) * size_t(pixels_->alphaWidth) + size_t(x)]) / 255;
}

std::shared_ptr<detail::Image> RenderAccess::image(const Sprite& sprite, float pixels) {
    // One size serves everything near the usual: what grows or shrinks a little is not read again and again.
    const float usual = detail::screenScale();
    // On a screen of scale 2, everything between 1 and 3 pixels takes the size for 2.
    if (pixels > usual / 2 && pixels < usual * 1.5f) pixels = usual;
    if (!sprite.pixels_) return nullptr;
    const int halvings = sprite.pixels_->halvingsFor(pixels);
    auto& image = sprite.pixels_->halved[size_t(halvings)];
    if (!image) image = std::make_shared<detail::Image>(sprite.pixels_->file, halvings);
    return image;
}

namespace {

struct WaitingPictures {
    std::deque<std::shared_ptr<detail::Image>> pictures;
    // Set by the first call of readWaitingPicture() and never taken back; from then on
    // loadSprite() no longer queues pictures.
    bool standsAScreen = false;
};
WaitingPictures& waiting() {
    static WaitingPictures waiting;
    return waiting;
}

void readAhead(detail::Image& picture) {
    if (!picture.texture) picture.prepare(); // else the graphics card has it
}

// Width and height stand at the same place in every PNG.
std::optional<Vec2i> pngSize(const std::string& file) {
    std::array<unsigned char, 24> head{};
    std::ifstream stream(file, std::ios::binary);
    if (!stream.read(reinterpret_cast<char*>(head.data()), head.size()) || head[1] != 'P' || head[2] != 'N') return {};
    // The highest byte comes first: 0, 0, 2, 128 is 640. A number with the top bit set turns
    // negative and is refused below together with 0.
    auto number = [&](size_t at) { return head[at] << 24 | head[at + 1] << 16 | head[at + 2] << 8 | head[at + 3]; };
    const Vec2i size{number(16), number(20)};
    if (size.x < 1 || size.y < 1) return {};
    return size;
}

// A file of all pictures that content/ may leave out.
const Json& table(const char* path) {
    static const Json none = Json::object();
    if (!Assets::exists(path)) return none;
    const Ref<JsonFile> file = Assets::get<JsonFile>(path);
    return file && file->json.is_object() ? file->json : none;
}

// Empty unless there are exactly N numbers, so that a wrong entry is passed over or reported by
// the caller instead of throwing in get().
template <size_t N> std::optional<std::array<float, N>> numbersIn(const Json& json) {
    if (!json.is_array() || json.size() != N || !std::ranges::all_of(json, &Json::is_number)) return {};
    return json.get<std::array<float, N>>();
}

void readPlace(const Json& entry, Sprite& sprite, const std::string& path) {
    for (auto& [key, value] : entry.items()) {
        if (const auto two = numbersIn<2>(value); two && key == "pivot")
            sprite.pivot = {(*two)[0], (*two)[1]};
        else if (const auto four = numbersIn<4>(value); four && key == "border")
            sprite.border = {(*four)[0], (*four)[1], (*four)[2], (*four)[3]};
        else
            Log::error("art/sprites.json: " + path + "." + key + " is neither a pivot nor a border");
    }
}

void readNamedPictures(const Json& json, std::set<std::string>& prefabs) {
    if (json.is_structured())
        for (const Json& part : json) readNamedPictures(part, prefabs);
    if (!json.is_string()) return;
    const auto& name = json.get_ref<const std::string&>();
    if (name.ends_with(".svg") && Assets::exists(name))
        if (const Ref<Sprite> sprite = Assets::get<Sprite>(name))
            readAhead(*RenderAccess::image(*sprite, detail::screenScale()));
    if (!name.starts_with("prefabs/") && !name.starts_with("showcase/")) return;
    // A prefab already seen is not entered again, so prefabs that name each other do not recurse
    // for ever.
    if (!Assets::exists(name) || !prefabs.insert(name).second) return;
    if (const Ref<Prefab> prefab = Assets::get<Prefab>(name)) readNamedPictures(prefab->json(), prefabs);
}

}

void readPicturesAhead(const std::string& file) {
    if (!detail::window() || !Assets::exists(file)) return; // without a window only what is drawn is read
    std::set<std::string> prefabs;
    if (const Ref<JsonFile> scene = Assets::get<JsonFile>(file)) readNamedPictures(scene->json, prefabs);
}

// Reads one picture for each call, so the caller can spread the work, and tells whether more are
// waiting.
bool readWaitingPicture() {
    auto& [pictures, standsAScreen] = waiting();
    standsAScreen = true;
    if (pictures.empty()) return false;
    readAhead(*pictures.front());
    pictures.pop_front();
    return !pictures.empty();
}

std::unique_ptr<Asset> RenderAccess::loadSprite(const std::string& path) {
    const std::string file = Assets::file(path);
    const auto baked = pngSize(file);
    if (!baked) {
        Log::error(path + (Assets::exists(path) ? ": no picture was baked from it" : ": missing picture"));
        return nullptr;
    }
    auto sprite = std::make_unique<Sprite>();
    sprite->size_ = {float(baked->x), float(baked->y)};
    const Json &sizes = table("art-sizes.json"), &places = table("art/sprites.json");
    if (auto size = sizes.find(path); size != sizes.end())
        if (const auto drawn = numbersIn<2>(*size)) sprite->size_ = {(*drawn)[0], (*drawn)[1]};
    if (auto entry = places.find(path); entry != places.end() && entry->is_object()) readPlace(*entry, *sprite, path);
    sprite->pixels_ = std::make_unique<Sprite::Pixels>();
    sprite->pixels_->file = file;
    // Has to come after the size from the table has replaced the baked one. A picture baked 400
    // wide and drawn as 100 has density 4; without an entry it is 1. The 1.0 keeps a width of 0
    // from dividing.
    sprite->pixels_->density = float(baked->x) / std::max(1.0f, sprite->size_.x);
    if (!detail::window()) return sprite;
    const auto picture = image(*sprite, detail::screenScale()); // no frame shall have to wait for it
    waiting().standsAScreen ? readAhead(*picture) : waiting().pictures.push_back(picture);
    return sprite;
}

}
