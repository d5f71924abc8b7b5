/*
 * Works on rows of pixels, several at a time. The arithmetic is written once for vector types and
 * built for eight or four pixels; change() picks the width for blend() and multiply(), while the
 * other functions have loops of their own. Nothing is kept between calls. shade(), stretch() and
 * turn() store whole registers, so the row they write to needs room past count: up to seven pixels
 * for shade(), up to three for the other two.
 */
#include "engine/render/Spans.h"

#include <cstring>

#if defined(__x86_64__)
// Builds the function twice and picks one when the program is loaded. The helpers have to be
// inlined into it, as on their own they would be built for the plain processor alone.
#define FOR_EVERY_PROCESSOR __attribute__((target_clones("avx2", "default")))
// With AVX2 eight pixels can be picked from a register by index in one instruction; without it
// stretch() does better with its loop of four.
#define PICKS_FROM_REGISTERS __builtin_cpu_supports("avx2")
#else
#define FOR_EVERY_PROCESSOR
#define PICKS_FROM_REGISTERS false
#endif
#define INLINE __attribute__((always_inline))

namespace engine::detail::spans {

namespace {

// Several pixels in one register, or in two where it is too narrow.
struct Eight {
    static constexpr int count = 8;
    using Pixels = uint32_t __attribute__((vector_size(32)));
    using Channels = uint16_t __attribute__((vector_size(32)));
    using Bytes = uint8_t __attribute__((vector_size(32)));
};
struct Four {
    static constexpr int count = 4;
    using Pixels = uint32_t __attribute__((vector_size(16)));
    using Channels = uint16_t __attribute__((vector_size(16)));
    using Bytes = uint8_t __attribute__((vector_size(16)));
};

template <class V> INLINE inline typename V::Pixels load(const uint32_t* from) {
    typename V::Pixels pixels;
    std::memcpy(&pixels, from, sizeof pixels);
    return pixels;
}
template <class V> INLINE inline void store(uint32_t* to, typename V::Pixels pixels) {
    std::memcpy(to, &pixels, sizeof pixels);
}

// Every second channel, with room for the result of a multiplication.
template <class V> INLINE inline typename V::Channels redBlue(typename V::Pixels p) {
    // Leaves 0x00RR00BB, which seen as 16-bit lanes is one channel in each, so 255 * 255 fits
    // without running into its neighbour.
    return typename V::Channels(p & 0xff00ff);
}
template <class V> INLINE inline typename V::Channels alphaGreen(typename V::Pixels p) {
    return typename V::Channels(p >> 8 & 0xff00ff);
}

// Together with a shift by 8, which is left to the caller, this divides by 255 and rounds. For 255
// * 128 = 32640 it gives 32768 + 128 = 32896, and 32896 >> 8 is 128. The largest product ends at
// 65407 and still fits the lane.
template <class V> INLINE inline typename V::Channels rounded(typename V::Channels value) {
    value += 0x80;
    return value + (value >> 8);
}
template <class V> INLINE inline typename V::Pixels product(typename V::Pixels a, typename V::Pixels b) {
    using Pixels = typename V::Pixels;
    // Red and blue are shifted down to their places. Alpha and green belong in the upper byte of
    // their lanes, where the result already is, so masking is enough.
    return Pixels(rounded<V>(redBlue<V>(a) * redBlue<V>(b)) >> 8) |
           Pixels(rounded<V>(alphaGreen<V>(a) * alphaGreen<V>(b)) & uint16_t(0xff00));
}

template <class V> // `part` of b, 0..256
INLINE inline typename V::Pixels mixed(typename V::Pixels a, typename V::Pixels b, typename V::Pixels part) {
    using Pixels = typename V::Pixels;
    using Channels = typename V::Channels;
    // The part is needed in both lanes of a pixel. The weights add up to 256, so 255 * 256 = 65280
    // is the most a lane has to hold. With part 64, 100 and 200 give (19200 + 12800) >> 8 = 125.
    const Channels ofB = Channels(part | part << 16), ofA = 256 - ofB;
    return Pixels((redBlue<V>(a) * ofA + redBlue<V>(b) * ofB) >> 8) |
           Pixels((alphaGreen<V>(a) * ofA + alphaGreen<V>(b) * ofB) & uint16_t(0xff00));
}

// Light may add up to more than there is.
template <class V> INLINE inline typename V::Pixels sum(typename V::Pixels a, typename V::Pixels b) {
    using Bytes = typename V::Bytes;
    // What is left up to 255 in each byte. For 200 + 100 the room is 55, and the sum stops at 255
    // instead of wrapping round.
    const Bytes room = ~Bytes(a);
    return typename V::Pixels(Bytes(a) + (Bytes(b) < room ? Bytes(b) : room));
}

template <class V> INLINE inline typename V::Pixels over(typename V::Pixels above, typename V::Pixels below) {
    using Channels = typename V::Channels;
    // 255 minus the alpha above is what still shows of the pixel below. Above an alpha of 255
    // nothing is left of it; with alpha 0 the colours above are simply added as light.
    const typename V::Pixels seen = ~above >> 24;
    const Channels part = Channels(seen | seen << 16);
    return sum<V>(above, typename V::Pixels(rounded<V>(redBlue<V>(below) * part) >> 8) |
                             typename V::Pixels(rounded<V>(alphaGreen<V>(below) * part) & uint16_t(0xff00)));
}

// Sets every pixel of `to` to what `change` makes of it and the one of `from`. The last ones are worked out before the
// others have changed, so that they may overlap.
template <class V, class Change>
INLINE inline void changeRow(uint32_t* to, const uint32_t* from, int count, const Change& change) {
    // Needs at least one full register. With 10 pixels and eight at a time, pixels 2 to 9 are
    // worked out first, then 0 to 7 are stored, then 2 to 9. Were they read after the loop, 2 to 7
    // would be changed twice.
    const int last = count - V::count;
    const auto end = change(V(), load<V>(from + last), load<V>(to + last));
    for (int i = 0; i < last; i += V::count) store<V>(to + i, change(V(), load<V>(from + i), load<V>(to + i)));
    store<V>(to + last, end);
}
template <class Change> INLINE inline void change(uint32_t* to, const uint32_t* from, int count, const Change& change) {
    if (count >= 8) return changeRow<Eight>(to, from, count, change);
    if (count >= 4) return changeRow<Four>(to, from, count, change);
    for (int i = 0; i < count; ++i) to[i] = change(Four(), Four::Pixels{} + from[i], Four::Pixels{} + to[i])[0];
}

}

FOR_EVERY_PROCESSOR void blend(uint32_t* to, const uint32_t* from, uint32_t colour, int count) {
    if (colour == ~0u)
        return change(to, from, count,
                      [](auto v, auto above, auto below) INLINE { return over<decltype(v)>(above, below); });
    change(to, from, count, [colour](auto v, auto above, auto below) INLINE {
        using V = decltype(v);
        return over<V>(product<V>(above, typename V::Pixels{} + colour), below);
    });
}

FOR_EVERY_PROCESSOR void multiply(uint32_t* to, const uint32_t* by, int count) {
    change(to, by, count, [](auto v, auto a, auto b) INLINE { return product<decltype(v)>(a, b); });
}

FOR_EVERY_PROCESSOR void shade(uint32_t* to, const Place (&channels)[4], const Place (&steps)[4], int count) {
    using Values = int32_t __attribute__((vector_size(32)));
    Eight::Pixels places[4];
    for (int channel = 0; channel < 4; ++channel)
        places[channel] =
            uint32_t(channels[channel]) + Eight::Pixels{0, 1, 2, 3, 4, 5, 6, 7} * uint32_t(steps[channel]);
    for (int i = 0; i < count; i += 8) {
        Eight::Pixels pixels{};
        for (int channel = 0; channel < 4; ++channel) {
            // The shift keeps the sign, so a place that rounding or the pixels past the end have
            // carried below 0 is still negative and becomes 0 instead of a huge value.
            const Values value = Values(places[channel]) >> kPlaceBits;
            places[channel] += 8 * uint32_t(steps[channel]);
            pixels |= Eight::Pixels(value < 0 ? Values{} : value > 255 ? Values{} + 255 : value) << (channel * 8);
        }
        store<Eight>(to + i, pixels);
    }
}

FOR_EVERY_PROCESSOR void mix(uint32_t* to, const uint32_t* upper, const uint32_t* lower, uint32_t part, int count) {
    const auto some = [=](int i, auto v) INLINE {
        using V = decltype(v);
        store<V>(to + i, mixed<V>(load<V>(upper + i), load<V>(lower + i), typename V::Pixels{} + part));
    };
    int i = 0;
    for (; i + 8 <= count; i += 8) {
        // Large textures wait for the memory, which cannot foresee the rows to come.
        __builtin_prefetch(lower + i + 2 * (lower - upper));
        __builtin_prefetch(lower + i + 3 * (lower - upper));
        some(i, Eight());
    }
    if (i == count) return;
    // With 12 pixels this does 4 to 11 again. That gives the same result, since mix() does not
    // read `to`, which therefore must not overlap the two rows.
    if (count >= 8) return some(count - 8, Eight()); // some of them twice
    for (; i < count; ++i) {
        uint32_t two[]{upper[i], lower[i], 0, 0};
        store<Four>(two, mixed<Four>(load<Four>(two), Four::Pixels{} + lower[i], Four::Pixels{} + part));
        to[i] = two[0];
    }
}

namespace {

INLINE inline uint64_t pairAt(const uint32_t* from) {
    uint64_t pair;
    std::memcpy(&pair, from, sizeof pair);
    return pair;
}

// Four places, each a step further than the one before.
INLINE inline Four::Pixels partsOf(Place at, Place step) {
    // Keeps the upper 8 bits behind the point: a place of 1.25 gives 64. Cutting the place to 32
    // bits loses just whole texels, which the mask drops anyway.
    return (uint32_t(at) + Four::Pixels{0, 1, 2, 3} * uint32_t(step)) >> (kPlaceBits - 8) & 255;
}

// Four pixels, each between two neighbours.
template <class PairOf> INLINE inline Four::Pixels between(const PairOf& pairOf, Four::Pixels parts) {
    using Pairs = uint64_t __attribute__((vector_size(16)));
    // Each pair is a texel and its right neighbour. The even positions then gather the four left
    // texels and the odd ones the four right texels.
    const auto a = Four::Pixels(Pairs{pairOf(0), pairOf(1)}), b = Four::Pixels(Pairs{pairOf(2), pairOf(3)});
    return mixed<Four>(__builtin_shuffle(a, b, Four::Pixels{0, 2, 4, 6}),
                       __builtin_shuffle(a, b, Four::Pixels{1, 3, 5, 7}), parts);
}

}

// Eight pixels span seven steps. If these make at most 6 texels and the first place lies less than
// 1 behind its texel, the last left texel is number 6 and its neighbour number 7, the last one
// loaded. Larger or negative steps take the loop of four.
FOR_EVERY_PROCESSOR void stretch(uint32_t* to, const uint32_t* from, Place at, Place step, int count) {
    int i = 0;
    // Where a picture is enlarged, eight texels are enough for eight pixels.
    if (PICKS_FROM_REGISTERS && step >= 0 && 7 * step <= Place(6) << kPlaceBits)
        for (; i + 8 <= count; i += 8, at += 8 * step) {
            // Reads eight texels even where a small step needs fewer, so these have to be readable
            // too.
            const Eight::Pixels texels = load<Eight>(from + (at >> kPlaceBits));
            const Eight::Pixels places =
                uint32_t(at & ((1 << kPlaceBits) - 1)) + Eight::Pixels{0, 1, 2, 3, 4, 5, 6, 7} * uint32_t(step);
            const Eight::Pixels left = places >> kPlaceBits;
            store<Eight>(to + i, mixed<Eight>(__builtin_shuffle(texels, left), __builtin_shuffle(texels, left + 1),
                                              places >> (kPlaceBits - 8) & 255));
        }
    for (; i < count; i += 4, at += 4 * step)
        store<Four>(to + i, between([=](int lane) INLINE { return pairAt(from + ((at + lane * step) >> kPlaceBits)); },
                                    partsOf(at, step)));
}

namespace {

INLINE inline int within(int value, int end) { return value < 0 ? 0 : value >= end ? end - 1 : value; }

// What lies at a row and column, and right of it.
INLINE inline uint64_t pairWithin(const Texels& from, int column, int line) {
    // Row and column are held within the texture one by one. At column -1 both texels of the pair
    // are column 0, and at the last column both are the last, which makes the edge go on.
    const uint32_t* row = from.pixels + int64_t(within(line, from.height)) * from.width;
    return row[within(column, from.width)] | uint64_t(row[within(column + 1, from.width)]) << 32;
}

}

FOR_EVERY_PROCESSOR void turn(uint32_t* to, const Texels& from, Place u, Place v, Place stepU, Place stepV, int count) {
    // A place below these ends still has a neighbour to the right and below: with a width of 100
    // the last left column is 98.
    const Place endU = Place(from.width - 1) << kPlaceBits, endV = Place(from.height - 1) << kPlaceBits;
    const auto inside = [](Place at, Place last, Place end)
                            INLINE { return at >= 0 && last >= 0 && at < end && last < end; };
    for (int i = 0; i < count; i += 4, u += 4 * stepU, v += 4 * stepV) {
        const auto column = [=](int lane) INLINE { return int((u + lane * stepU) >> kPlaceBits); };
        const auto line = [=](int lane) INLINE { return int((v + lane * stepV) >> kPlaceBits); };
        const Four::Pixels partsU = partsOf(u, stepU), partsV = partsOf(v, stepV);
        Four::Pixels upper, lower;
        // The places run evenly, so when the first and the last of four are inside, the two
        // between are as well, and the texels can be read without holding each one within the
        // edges.
        if (inside(u, u + 3 * stepU, endU) && inside(v, v + 3 * stepV, endV)) {
            const auto at = [&](int lane)
                                INLINE { return from.pixels + int64_t(line(lane)) * from.width + column(lane); };
            __builtin_prefetch(at(0) + 4 * int64_t(from.width)); // as in mix()
            upper = between([&](int lane) INLINE { return pairAt(at(lane)); }, partsU);
            lower = between([&](int lane) INLINE { return pairAt(at(lane) + from.width); }, partsU);
        } else {
            upper = between([&](int lane) INLINE { return pairWithin(from, column(lane), line(lane)); }, partsU);
            lower = between([&](int lane) INLINE { return pairWithin(from, column(lane), line(lane) + 1); }, partsU);
        }
        store<Four>(to + i, mixed<Four>(upper, lower, partsV));
    }
}

}
