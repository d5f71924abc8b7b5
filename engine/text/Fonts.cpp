/*
 * Turns letters into pictures on shared texture pages. glyphOf finds the first font in a chain
 * that has the letter, kerning measures a pair, and pictureOf draws the letter enlarged, averages
 * it down and puts it on a page. Each result is kept in one Library, made at first use and dropped
 * whole by forgetGlyphs. Pictures point into the pages, so trimGlyphs clears both together.
 */
#include "engine/text/Fonts.h"

#include "engine/assets/Project.h"
#include "engine/core/Log.h"
#include "engine/core/Utf8.h"
#include "engine/render/Painter.h"

#include <SDL_ttf.h>

#include <algorithm>
#include <filesystem>

namespace engine::detail {

namespace {

constexpr int kMeasured = 256; // pixels; the font library rounds advances to whole ones
constexpr int kFiner = 4;      // pictures are drawn this much larger, then averaged: exact places for every letter
constexpr int kPageSize = 1024;
constexpr size_t kMostPages = 12;
constexpr float kBoost = 0.8f; // thin strokes lose too much when they are averaged
// The zero width non-joiner. Between two letters it keeps them from merging into one shape, whose
// width would be mistaken for kerning.
constexpr char32_t kNoLigature = 0x200C;

// Asked in this order. Files that are not installed are skipped, and a letter comes from the first
// face that has it.
const std::vector<std::string> kUsual{"EBGaramond12-Regular.otf", "DejaVuSerif.ttf", "NotoSerifCJK-Regular.ttc",
                                      "NotoSansCJK-Regular.ttc"};
// A file here without "Bold" in its name is thickened when drawn.
const std::vector<std::string> kUsualBold{"EBGaramond12-Bold.otf", "EBGaramond12-Regular.otf", "DejaVuSerif-Bold.ttf",
                                          "NotoSerifCJK-Bold.ttc", "NotoSansCJK-Bold.ttc"};

// Where the system keeps a font file that is known by its name alone.
std::string findFont(const std::string& file) {
    namespace fs = std::filesystem;
    // An absolute path is taken as it stands and not searched for.
    if (fs::path(file).is_absolute()) return fs::exists(file) ? file : std::string();
    // The folders are walked once per run, so a font installed later is not seen. When a file name
    // occurs twice, the first one found stays.
    static const auto* installed = [] {
        auto* found = new std::map<std::string, std::string>;
        const char* home = std::getenv("HOME");
        for (const std::string& folder : {std::string("/usr/share/fonts"), std::string("/usr/local/share/fonts"),
                                          std::string(home ? home : "") + "/.local/share/fonts"}) {
            // With an error code, a folder that does not exist just ends its own loop.
            std::error_code error;
            for (fs::recursive_directory_iterator at(folder, fs::directory_options::skip_permission_denied, error), end;
                 !error && at != end; at.increment(error))
                found->emplace(at->path().filename().string(), at->path().string());
        }
        return found;
    }();
    auto entry = installed->find(file);
    return entry == installed->end() ? std::string() : entry->second;
}

// Opened when it is first asked for a letter: reading a font for another script takes long.
class Face {
  public:
    Face(std::string file, bool thicken) : file_(std::move(file)), thicken_(thicken) {}
    ~Face() {
        if (measured_) TTF_CloseFont(measured_);
        if (drawn_) TTF_CloseFont(drawn_);
    }
    Face(const Face&) = delete;
    Face& operator=(const Face&) = delete;

    // To be asked before anything else of a face: it opens the font, and the other methods use the
    // handles unchecked.
    bool has(char32_t code) {
        // Marked as opened before trying, so a broken file is tried and reported just once.
        if (!std::exchange(opened_, true)) open();
        return measured_ && drawn_ && TTF_GlyphIsProvided32(measured_, code);
    }
    // A thickened letter also takes more room: an advance of 128 pixels gives 0.5, or 0.53 with
    // the thickening.
    float advance(char32_t code) const { return float(metrics(code).advance) / kMeasured + thickening(); }
    float thickening() const { return thicken_ ? 0.03f : 0; } // of the letter's size
    float kerning(char32_t first, char32_t second) const;
    TTF_Font* atSize(int pixels) {
        // Sets the size only when it differs. Both start at kMeasured, the size the font is opened
        // with.
        if (std::exchange(size_, pixels) != pixels) TTF_SetFontSize(drawn_, pixels);
        return drawn_;
    }

  private:
    void open() {
        // Two handles on one file: one changes size with each picture, while the other stays at
        // kMeasured for the measures.
        measured_ = TTF_OpenFont(file_.c_str(), kMeasured);
        drawn_ = TTF_OpenFont(file_.c_str(), kMeasured);
        if (!measured_ || !drawn_) return Log::error("cannot open the font " + file_ + ": " + TTF_GetError());
        // Hinting would fit outlines to the pixels of one size; without it measures and pictures
        // agree at every size.
        TTF_SetFontHinting(measured_, TTF_HINTING_NONE);
        TTF_SetFontHinting(drawn_, TTF_HINTING_NONE);
    }
    struct Metrics {
        int left = 0, right = 0, advance = 0;
    };
    Metrics metrics(char32_t code) const {
        Metrics found;
        TTF_GlyphMetrics32(measured_, code, &found.left, &found.right, nullptr, nullptr, &found.advance);
        return found;
    }
    std::string file_;
    bool thicken_; // a regular face that lends its letters to a bold one
    bool opened_ = false;
    TTF_Font *measured_ = nullptr, *drawn_ = nullptr;
    int size_ = kMeasured;
};

// The library tells only the width of a whole text: what a pair takes beyond its letters is their kerning.
float Face::kerning(char32_t first, char32_t second) const {
    if (first > 0xFFFF || second > 0xFFFF) return 0;
    const std::string pair = toUtf8(std::u32string{first, kNoLigature, second});
    int width = 0;
    if (TTF_SizeUTF8(measured_, pair.c_str(), &width, nullptr) != 0) return 0;
    const Metrics a = metrics(first), b = metrics(second);
    // The width also counts ink left of the first pen position and ink beyond the second letter's
    // advance, so both are taken off. A width of 250 with advances of 130 and 128 and no such ink
    // leaves -8, which is -0.03125 of the size.
    const int extra = width + std::min(0, a.left) - a.advance - std::max(b.advance, b.right);
    return std::abs(extra) <= 2 ? 0 : float(extra) / kMeasured; // rounding
}

// Filled in rows from the top; x and y are the next free corner, and rowHeight is the tallest
// picture in the row so far.
struct Page {
    Texture texture{kPageSize, kPageSize};
    int x = 1, y = 1, rowHeight = 0;

    // The top left corner of free room, one pixel away from everything else.
    std::optional<Vec2i> take(int width, int height) {
        // At x 1000 a picture 30 wide would need 1031 pixels, so it begins a new row.
        if (x + width + 1 > kPageSize) {
            x = 1;
            y += rowHeight + 1;
            rowHeight = 0;
        }
        // Asked again after the new row. Empty means that this page has no room for it, and the
        // caller begins another.
        if (x + width + 1 > kPageSize || y + height + 1 > kPageSize) return {};
        const Vec2i place{x, y};
        x += width + 1;
        rowHeight = std::max(rowHeight, height);
        return place;
    }
};

// Both parts must fit 32 bits. Callers put the face above the 21 bits that a Unicode letter needs,
// which leaves 11 bits for its number.
uint64_t pairKey(uint64_t a, uint64_t b) { return a << 32 | b; }

struct Library {
    std::vector<std::unique_ptr<Face>> faces;
    std::vector<int> regular, bold; // faces to ask, in this order
    // One map for regular and one for bold. References into such maps stay valid while they grow,
    // so glyphOf can hand them out.
    std::unordered_map<char32_t, Glyph> glyphs[2];
    std::unordered_map<uint64_t, float> kernings;
    std::unordered_map<uint64_t, GlyphPicture> pictures;
    // Held by pointer, so a page and its texture stay where they are when the list grows.
    std::vector<std::unique_ptr<Page>> pages;

    Library() {
        // On failure there are no faces, so every letter gets face -1 and no picture.
        if (!TTF_WasInit() && TTF_Init() != 0) {
            Log::error(std::string("no fonts: ") + TTF_GetError());
            return;
        }
        std::vector<std::string> files = kUsual, boldFiles = kUsualBold;
        // A project's font replaces the whole usual list of its weight; it is not put in front of
        // it.
        for (const Project::Font& font : Project::current().fonts)
            (font.name.ends_with("Bold") ? boldFiles : files) = font.files;
        regular = open(files, false);
        bold = open(boldFiles, true);
        // A letter that no bold file has is still found among the regular faces, though not
        // thickened.
        bold.insert(bold.end(), regular.begin(), regular.end());
        if (regular.empty()) Log::error("none of the project's fonts is installed: texts stay invisible");
    }

    // Gives the places in faces of the files that were found; none is read yet.
    std::vector<int> open(const std::vector<std::string>& files, bool isBold) {
        std::vector<int> opened;
        for (const std::string& file : files) {
            const std::string path = findFont(file);
            if (path.empty()) continue; // the next one stands in
            opened.push_back(int(faces.size()));
            faces.push_back(std::make_unique<Face>(path, isBold && file.find("Bold") == std::string::npos));
        }
        return opened;
    }

    Glyph find(char32_t code, bool isBold) {
        const auto& chain = isBold ? bold : regular;
        // The whole chain is asked for the letter itself before any replacement is tried. The
        // result carries the code that was found, so a replacement is also measured and drawn as
        // such.
        for (char32_t wanted : {code, U'\uFFFD', U'?'})
            for (int face : chain)
                if (faces[size_t(face)]->has(wanted)) return {face, wanted, faces[size_t(face)]->advance(wanted)};
        return {};
    }

    GlyphPicture draw(const Glyph& glyph, int size, int quarter);
    GlyphPicture put(const std::vector<uint8_t>& coverage, int width, int height);
};

std::unique_ptr<Library>& slot() {
    static auto* library = new std::unique_ptr<Library>; // pictures must not outlive the window: see forgetGlyphs
    return *library;
}
Library& library() {
    // Makes a new one after forgetGlyphs, reading the project's fonts again.
    if (!slot()) slot() = std::make_unique<Library>();
    return *slot();
}

// C++ divides towards zero, but pixels left of or above the pen must round away from it: -1 by 4
// gives -1, and so does -4, while -5 gives -2.
int floorDivided(int value, int by) { return value >= 0 ? value / by : -((by - 1 - value) / by); }

// The size is in fine pixels, kFiner to a real one. Failure gives an empty picture, which
// pictureOf keeps like any other, so it is not tried again.
GlyphPicture Library::draw(const Glyph& glyph, int size, int quarter) {
    TTF_Font* font = faces[size_t(glyph.face)]->atSize(size);
    int left = 0, top = 0;
    if (TTF_GlyphMetrics32(font, glyph.code, &left, nullptr, nullptr, &top, nullptr) != 0) return {};
    const std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)> fine(
        TTF_RenderGlyph32_Blended(font, glyph.code, {255, 255, 255, 255}), SDL_FreeSurface);
    if (!fine) return {};
    // At a fine size of 100, a thickening of 0.03 adds 3 pixels on the right.
    const int thicker = int(std::lround(faces[size_t(glyph.face)]->thickening() * float(size)));
    const int fineWidth = fine->w + thicker;
    // Thickens by smearing: each pixel takes the strongest ink among itself and the few to its
    // left. The surface has four bytes a pixel with alpha in the highest.
    auto alpha = [&](int x, int y) {
        const auto* row = static_cast<const uint8_t*>(fine->pixels) + ptrdiff_t(y) * fine->pitch;
        uint32_t ink = 0;
        for (int from = std::max(0, x - thicker); from <= std::min(x, fine->w - 1); ++from)
            ink = std::max(ink, reinterpret_cast<const uint32_t*>(row)[from] >> 24);
        return int(ink);
    };

    // The surface may be larger than the letter, so its ink says where it lies.
    int minX = fine->w, minY = fine->h, maxX = -1, maxY = -1;
    for (int y = 0; y < fine->h; ++y)
        for (int x = 0; x < fineWidth; ++x)
            if (alpha(x, y)) {
                minX = std::min(minX, x), maxX = std::max(maxX, x);
                minY = std::min(minY, y), maxY = std::max(maxY, y);
            }
    // No ink, as for a space: there is no picture, but the glyph still has its advance.
    if (maxX < 0) return {};

    // From here in the fine pixels around the pen, y down from the baseline.
    const int inkLeft = left + quarter, inkTop = -top;
    // A quarter of a real pixel is just one fine pixel. With left 5, quarter 2 and ink 10 wide,
    // the ink covers 7 to 16, so the real columns run from 1 up to but not including 5.
    const int x0 = floorDivided(inkLeft, kFiner), x1 = floorDivided(inkLeft + maxX - minX, kFiner) + 1;
    const int y0 = floorDivided(inkTop, kFiner), y1 = floorDivided(inkTop + maxY - minY, kFiner) + 1;
    const int width = x1 - x0, height = y1 - y0;
    std::vector<int> sums(size_t(width) * size_t(height));
    for (int y = minY; y <= maxY; ++y)
        for (int x = minX; x <= maxX; ++x) {
            const int column = floorDivided(inkLeft + x - minX, kFiner) - x0,
                      row = floorDivided(inkTop + y - minY, kFiner) - y0;
            // Up to 16 fine pixels fall into each real one, adding to 4080 at most.
            sums[size_t(row * width + column)] += alpha(x, y);
        }
    std::vector<uint8_t> coverage;
    // A quarter of full ink, 1020 of 4080, becomes 0.33 through kBoost and is stored as 84 instead
    // of 64.
    for (int sum : sums)
        coverage.push_back(uint8_t(std::lround(255 * std::pow(float(sum) / (255 * kFiner * kFiner), kBoost))));

    GlyphPicture picture = put(coverage, width, height);
    // y1 is the lower edge counted downwards, so its negative is the bottom with y up.
    picture.offset = {float(x0), float(-y1)};
    return picture;
}

GlyphPicture Library::put(const std::vector<uint8_t>& coverage, int width, int height) {
    // What does not fit an empty page is given up here; a fresh page therefore always has room in
    // the second take below.
    if (width + 2 > kPageSize || height + 2 > kPageSize) return {};
    // Only the newest page is asked; gaps left on earlier ones stay unused.
    std::optional<Vec2i> place = pages.empty() ? std::nullopt : pages.back()->take(width, height);
    if (!place) place = pages.emplace_back(std::make_unique<Page>())->take(width, height);
    // White in all colours, with the coverage in alpha alone.
    std::vector<uint8_t> pixels(coverage.size() * 4, 255);
    for (size_t i = 0; i < coverage.size(); ++i) pixels[i * 4 + 3] = coverage[i];
    Texture& texture = pages.back()->texture;
    texture.update(place->x, place->y, width, height, pixels);
    const float unit = 1.0f / kPageSize;
    return {&texture,
            {float(place->x) * unit, float(place->y) * unit, float(width) * unit, float(height) * unit},
            {},
            {float(width), float(height)}};
}

}

// Letters that no face has are kept too, so the chain is searched once for each. The reference
// holds until forgetGlyphs.
const Glyph& glyphOf(char32_t code, bool bold) {
    auto& known = library().glyphs[bold];
    auto entry = known.find(code);
    return entry != known.end() ? entry->second : known.emplace(code, library().find(code, bold)).first->second;
}

float kerning(const Glyph& first, const Glyph& second) {
    // Letters from different fonts have no kerning in common.
    if (first.face < 0 || first.face != second.face) return 0;
    auto& known = library().kernings;
    const uint64_t key = pairKey(first.code | uint64_t(first.face) << 21, second.code);
    auto entry = known.find(key);
    if (entry == known.end())
        entry = known.emplace(key, library().faces[size_t(first.face)]->kerning(first.code, second.code)).first;
    return entry->second;
}

const GlyphPicture& pictureOf(const Glyph& glyph, float pixels, int quarter) {
    static const GlyphPicture nothing;
    // Sizes are told apart in quarters of a pixel: 12.3 becomes 49 fine ones, the same as 12.25,
    // and shares its pictures.
    const int size = int(std::lround(pixels * kFiner));
    if (glyph.face < 0 || size <= 0 || size > 4 * kPageSize) return nothing;
    auto& known = library().pictures;
    // Two bits hold the quarter, so it must lie between 0 and 3, or it would run into the size.
    const uint64_t key = pairKey(glyph.code | uint64_t(glyph.face) << 21, uint64_t(size) << 2 | uint64_t(quarter));
    auto entry = known.find(key);
    if (entry == known.end()) entry = known.emplace(key, library().draw(glyph, size, quarter)).first;
    return entry->second;
}

// References from pictureOf and pointers to pages end here, so nothing may hold one across the
// call. Glyphs and kernings refer to no page and stay.
void trimGlyphs() {
    if (!slot() || slot()->pages.size() <= kMostPages) return;
    slot()->pictures.clear();
    slot()->pages.clear();
}

// Frees fonts, textures and all that was measured. Glyph references end as well, not only
// pictures.
void forgetGlyphs() { slot().reset(); }

}
