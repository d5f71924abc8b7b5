#include "engine/audio/Mixer.h"

#include "engine/core/Log.h"
#include "engine/system/Files.h"
#include "engine/time/Timers.h"

#include <SDL_mixer.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <cstring>
#include <map>
#include <mutex>
#include <string_view>

namespace engine::detail {

namespace {

struct State {
    bool open = false;
    std::map<std::string, std::shared_ptr<const SoundFile>> files;
    std::mutex mutex; // guards the voices: the device's thread plays them
    std::vector<std::shared_ptr<Voice>> voices;
};
State& state() {
    static State state;
    return state;
}

std::shared_ptr<const Samples> decode(const std::string& path) {
    static std::mutex one; // the library prepares itself at the first file, and two at once would break its lists
    const std::lock_guard lock(one);
    auto samples = std::make_shared<Samples>();
    if (Mix_Chunk* chunk = Mix_LoadWAV(path.c_str())) {
        samples->data.resize(chunk->alen / sizeof(int16_t));
        std::memcpy(samples->data.data(), chunk->abuf, samples->data.size() * sizeof(int16_t));
        Mix_FreeChunk(chunk);
    } else {
        post([problem = path + " stays silent: " + Mix_GetError()] { Log::error(problem); });
    }
    return samples;
}

// A song takes ten megabytes a minute: it is only kept while it is heard.
void forgetSongs() {
    std::erase_if(state().files, [](const auto& entry) {
        const auto& file = entry.second;
        constexpr float song = 30; // seconds
        return file && file->length > song && file.use_count() == 1 && file->samples.valid() && file->isDecoded();
    });
}

// Where a pitch leads between two pairs of samples, some of each is heard.
std::array<float, 2> nextPair(Voice& voice, const std::vector<int16_t>& data, float pitch) {
    const int16_t* now = &data[2 * voice.next];
    if (pitch == 1) {
        ++voice.next;
        return {float(now[0]), float(now[1])};
    }
    const bool last = 2 * (voice.next + 1) == data.size();
    const int16_t* after = !last ? now + 2 : voice.loop ? data.data() : now;
    const float part = voice.between;
    voice.next += size_t(part + pitch);
    voice.between = part + pitch - std::floor(part + pitch);
    auto heard = [&](int side) { return std::lerp(float(now[side]), float(after[side]), part); };
    return {heard(0), heard(1)};
}

void fill(void*, uint8_t* stream, int bytes) {
    const size_t count = size_t(bytes) / (2 * sizeof(int16_t));
    static std::vector<float> sum;
    sum.assign(count * 2, 0);
    {
        const std::lock_guard lock(state().mutex);
        Mixer::mix(state().voices, sum.data(), count);
    }
    auto* out = reinterpret_cast<int16_t*>(stream);
    for (size_t i = 0; i < count * 2; ++i) out[i] = int16_t(std::clamp(sum[i], -32768.0f, 32767.0f));
}

}

float oggLength(const std::vector<uint8_t>& file) {
    const std::string_view text(reinterpret_cast<const char*>(file.data()), file.size());
    auto number = [&](size_t at, int bytes) {
        uint64_t value = 0;
        for (int i = 0; i < bytes; ++i) value |= uint64_t(file[at + size_t(i)]) << 8 * i;
        return value;
    };
    const size_t head = text.find("\x01vorbis"), last = text.rfind("OggS");
    if (!text.starts_with("OggS") || head == text.npos || head + 16 > text.size() || last + 14 > text.size()) return 0;
    const uint64_t rate = number(head + 12, 4);
    return rate ? float(double(number(last + 6, 8)) / double(rate)) : 0;
}

namespace Mixer {

bool open() {
    if (state().open) return true;
    // The library chooses its converters for this processor at the first use. While another thread still asks what the
    // processor can do, it would find none, and everything stayed silent.
    SDL_AudioCVT unused;
    SDL_BuildAudioCVT(&unused, AUDIO_S16SYS, 1, kSampleRate, AUDIO_F32SYS, 2, kSampleRate);
    if (Mix_OpenAudioDevice(kSampleRate, AUDIO_S16SYS, 2, 1024, nullptr, 0) != 0) {
        Log::info(std::string("no sound device: ") + Mix_GetError());
        return false;
    }
    state().open = true;
    Mix_HookMusic(fill, nullptr);
    return true;
}

void close() {
    if (state().open) {
        Mix_HookMusic(nullptr, nullptr);
        for (auto& [path, file] : state().files)
            if (file && file->samples.valid()) file->samples.wait();
        Mix_CloseAudio();
    }
    state().open = false;
    state().voices.clear();
    state().files.clear();
}

bool isOpen() { return state().open; }

std::shared_ptr<const SoundFile> file(const std::string& path) {
    if (const auto known = state().files.find(path); known != state().files.end()) return known->second;
    forgetSongs();
    auto& known = state().files[path];
    const auto content = Files::read(path);
    const float length = content ? oggLength(*content) : 0;
    if (length <= 0) {
        Log::error(path + (content ? ": not an OGG sound" : ": missing sound"));
        return nullptr;
    }
    auto file = std::make_shared<SoundFile>(SoundFile{path, length, {}});
    if (state().open) file->samples = std::async(std::launch::async, decode, path).share();
    return known = std::move(file);
}

void play(std::shared_ptr<Voice> voice) {
    if (!state().open) return;
    const std::lock_guard lock(state().mutex);
    state().voices.push_back(std::move(voice));
}

void mix(std::vector<std::shared_ptr<Voice>>& voices, float* pairs, size_t count) {
    std::erase_if(voices, [&](const std::shared_ptr<Voice>& voice) {
        if (!voice->file->isDecoded()) return voice->leaving.load();
        const std::vector<int16_t>& data = voice->file->samples.get()->data;
        const size_t length = data.size() / 2;
        if (!length) return true;

        const bool leaving = voice->leaving;
        const float left = leaving ? 0 : voice->left.load(), right = leaving ? 0 : voice->right.load();
        if (voice->heardLeft < 0) {
            voice->heardLeft = left;
            voice->heardRight = right;
        }
        // Volumes glide over the whole buffer: steps would crackle.
        const float stepLeft = (left - voice->heardLeft) / float(count);
        const float stepRight = (right - voice->heardRight) / float(count);
        const float pitch = voice->pitch;
        for (size_t i = 0; i < count; ++i) {
            if (voice->next >= length) {
                if (!voice->loop) return true;
                voice->next %= length;
            }
            const auto [sampleLeft, sampleRight] = nextPair(*voice, data, pitch);
            pairs[2 * i] += sampleLeft * (voice->heardLeft += stepLeft);
            pairs[2 * i + 1] += sampleRight * (voice->heardRight += stepRight);
        }
        voice->heardLeft = left;
        voice->heardRight = right;
        return leaving;
    });
}

}

}
