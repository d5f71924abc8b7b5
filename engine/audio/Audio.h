#pragma once

#include "engine/core/Fields.h"

#include <memory>
#include <string>

namespace engine {

class Transform;

struct Guid {
    uint64_t high = 0, low = 0;
    bool empty() const { return !high && !low; }
    auto operator<=>(const Guid&) const = default;
    static Guid random();                     // version 4
    static Guid parse(std::string_view text); // empty when it is none
    std::string text() const;
};
template <> struct FieldCodec<Guid> { static void read(const Json& json, Guid& value, FieldReader& reader); };

// A sound event of audio/sounds.json; files write its name.
struct SoundId {
    Guid guid;
    bool empty() const { return guid.empty(); }
    bool operator==(const SoundId&) const = default;
    static SoundId named(std::string_view eventName); // empty when unknown
};
template <> struct FieldCodec<SoundId> { static void read(const Json& json, SoundId& value, FieldReader& reader); };

// A handle on one playing sound; harmless after `release`.
class Sound {
  public:
    enum State { Playing, Stopping, Stopped };
    Sound() = default;
    bool valid() const;
    void start(); // again from the beginning when it plays; music that was left goes on there
    void stop(bool fadeOut);
    void release(); // frees it once it has stopped
    void setPosition(Vec3 position);
    void attach(Transform& owner); // heard from there, wherever it goes
    void setVolume(float volume);  // on top of the sound's own
    void setPitch(float pitch);    // 2: an octave higher, and over in half the time
    void setParam(std::string_view name, float value);
    State state() const;
    bool operator==(const Sound& other) const { // the same sound, also when it is gone
        return !impl_.owner_before(other.impl_) && !other.impl_.owner_before(impl_);
    }

  private:
    friend struct AudioAccess;
    struct Impl;
    std::weak_ptr<Impl> impl_;
};

struct Bus {
    float volume = 1; // linear
    std::string path;
    void stopAll(bool fadeOut);
};

namespace Audio {
bool is3D(SoundId id); // throws for an unknown id, like the next
Sound create(SoundId id);
void playOnce(SoundId id, Vec3 position = {});
void setParam(std::string_view name, float value); // for all sounds, also later ones
float param(std::string_view name);
Bus* bus(std::string_view path); // "master", "master/music", "master/effects"; null when unknown
int playingCount();
}

namespace detail {
void openAudio(bool device);
void closeAudio();
}

}
