#pragma once

#include "engine/core/Math.h"

#include <atomic>
#include <cstdint>
#include <functional>
#include <future>
#include <memory>
#include <string>
#include <vector>

struct SDL_Texture;

namespace engine::detail {

// Colours are stored multiplied by their alpha, as 0xAARRGGBB, rows from the top: filtered edges stay clean.
struct Pixmap {
    int width = 0, height = 0;
    bool opaque = false;
    std::vector<uint32_t> pixels;

    // What of a row can be seen at all, and the longest part of it that hides what lies below. Ends are exclusive.
    struct Row {
        int seen = 0, seenEnd = 0, solid = 0, solidEnd = 0;
    };
    std::vector<Row> rows; // of pictures that do not change; empty: unknown
    void measureRows();

    static Pixmap readPng(const std::string& file, int halvings); // from any thread; throws DecodeError
    static Pixmap fromRgba(int width, int height, const uint8_t* rgba);
    Pixmap halved() const;
    void writePng(const std::string& file) const; // opaque; throws when it cannot be written
};

// A file that is being read: by a worker, or by whoever needs it before one has begun.
struct Reading {
    explicit Reading(std::function<Pixmap()> read) : read_(std::move(read)) {}
    void begin() {
        if (!begun_.test_and_set()) read_();
    }
    Pixmap take() {
        begin();
        return read_.get_future().get();
    }

  private:
    std::packaged_task<Pixmap()> read_;
    std::atomic_flag begun_;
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
    void load();    // returns when that is done

    std::string file;
    int halvings = 0;
    Pixmap pixels;
    std::shared_ptr<Reading> coming;
    uint32_t version = nextVersion(); // no two contents of any images have the same
    static uint32_t nextVersion();

    SDL_Texture* texture = nullptr; // the window renderer's copy; its pixels are let go afterwards
    uint32_t textureVersion = 0, renderer = 0;
};

}
