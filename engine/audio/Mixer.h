#pragma once

#include <atomic>
#include <chrono>
#include <cstdint>
#include <future>
#include <memory>
#include <string>
#include <vector>

namespace engine::detail {

constexpr int kSampleRate = 44100; // of everything that is heard

// A decoded file: pairs of samples, left and right.
struct Samples {
    std::vector<int16_t> data;
};

struct SoundFile {
    std::string path;
    float length = 0;                                           // seconds
    std::shared_future<std::shared_ptr<const Samples>> samples; // decoded on a worker, if there is a device
    bool isDecoded() const { return samples.wait_for(std::chrono::seconds(0)) == std::future_status::ready; }
};

// One file being heard. The game sets where its volumes are going, the device's thread takes them there.
struct Voice {
    std::shared_ptr<const SoundFile> file;
    bool loop = false;
    std::atomic<float> left = 0, right = 0, pitch = 1;
    std::atomic<bool> leaving = false; // falls silent, then goes

    size_t next = 0;   // these belong to the device's thread
    float between = 0; // how far the pitch has led from `next` to the sample after it
    float heardLeft = -1, heardRight = -1;
};

namespace Mixer {
bool open(); // false: no device, which is no error
void close();
bool isOpen();
std::shared_ptr<const SoundFile> file(const std::string& path); // null when it is missing or broken, logged once
void play(std::shared_ptr<Voice> voice);

// Adds what the voices sound like to `count` pairs of samples and drops those that are over.
void mix(std::vector<std::shared_ptr<Voice>>& voices, float* pairs, size_t count);
}

// Seconds an OGG file lasts, from its pages; 0 when it is none.
float oggLength(const std::vector<uint8_t>& file);

}
