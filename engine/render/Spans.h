#pragma once

#include <cstdint>

// The loops over pixels, each compiled for the processors that may be there; the program takes the best at its start.
// Pixels are 0xAARRGGBB, their colours multiplied by their alpha.
namespace engine::detail::spans {

// Places within a texture, with so many bits behind the point.
using Place = int64_t;
inline constexpr int kPlaceBits = 20;

// Lays `from`, multiplied by `colour`, upon `to`. Light may add up to more than there is.
void blend(uint32_t* to, const uint32_t* from, uint32_t colour, int count);
void multiply(uint32_t* to, const uint32_t* by, int count);
// Colours that change evenly along the row. Each channel, from blue to alpha, has its place between 0 and 255. Writes
// up to seven pixels more.
void shade(uint32_t* to, const Place (&channels)[4], const Place (&steps)[4], int count);
// Of two rows: `part` of the lower one, 0..255 of 256.
void mix(uint32_t* to, const uint32_t* upper, const uint32_t* lower, uint32_t part, int count);
// Every pixel from the two texels its place lies between.
void stretch(uint32_t* to, const uint32_t* from, Place at, Place step, int count);

struct Texels {
    const uint32_t* pixels;
    int width, height;
};
// The same for a row that runs across the texture in any direction. Beyond the texture its edge goes on.
void turn(uint32_t* to, const Texels& from, Place u, Place v, Place stepU, Place stepV, int count);

}
