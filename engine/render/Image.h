#pragma once

#include "engine/core/Math.h"

#include <algorithm>
#include <atomic>
#include <cstdint>
#include <future>
#include <memory>
#include <string>
#include <thread>
#include <vector>

struct SDL_Texture;

namespace engine::detail {

// Colours are stored multiplied by their alpha, as 0xAARRGGBB, rows from the top: filtered edges stay clean.
struct Pixmap {
    int width = 0, height = 0;
    bool opaque = false;
    std::vector<uint32_t> pixels;

    static Pixmap readPng(const std::string& file, int halvings); // from any thread; throws DecodeError
    static Pixmap fromRgba(int width, int height, const uint8_t* rgba);
    Pixmap halved() const;
    void writePng(const std::string& file) const; // opaque; throws when it cannot be written
};

// What a target draws with: pixels of its own or to be read from a file when they are first needed.
struct Image {
    Image() = default;
    Image(std::string file, int halvings) : file(std::move(file)), halvings(halvings) {}
    ~Image();
    Image(const Image&) = delete;
    Image& operator=(const Image&) = delete;

    bool fromFile() const { return !file.empty(); }
    bool loaded() const { return !pixels.pixels.empty(); }
    void prepare(); // begins to read the file on a worker
    void load();    // waits for it

    std::string file;
    int halvings = 0;
    Pixmap pixels;
    std::future<Pixmap> coming;
    uint32_t version = nextVersion(); // no two contents of any images have the same
    static uint32_t nextVersion();

    SDL_Texture* texture = nullptr; // the window renderer's copy; its pixels are let go afterwards
    uint32_t textureVersion = 0, renderer = 0;
};

// Runs job(0) … job(count - 1) on all processors and returns when they are done. They must not throw.
template <class F> void inParallel(int count, F&& job) {
    std::atomic<int> next = 0;
    auto work = [&] {
        for (int i = next++; i < count; i = next++) job(i);
    };
    static const int processors = int(std::thread::hardware_concurrency()); // asking takes long
    const int helpers = std::min(count, processors) - 1;
    std::vector<std::jthread> threads;
    for (int i = 0; i < helpers; ++i) threads.emplace_back(work);
    work();
}

}
