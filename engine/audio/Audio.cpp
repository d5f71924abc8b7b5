#include "engine/audio/Audio.h"

#include "engine/anim/Curve.h"
#include "engine/assets/Asset.h"
#include "engine/audio/Mixer.h"
#include "engine/core/Log.h"
#include "engine/core/Phases.h"
#include "engine/core/Random.h"
#include "engine/core/Transform.h"
#include "engine/render/Camera.h"
#include "engine/time/Timers.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {

// What a parameter does to a sound.
struct ParamUse {
    std::optional<Curve> volume, file; // file: which of the list, instead of a random one
    static constexpr auto kFields = fields<&ParamUse::volume, &ParamUse::file>();
};

struct SoundEvent {
    std::string name, bus = "master/effects";
    std::vector<std::string> files;
    std::optional<Guid> guid; // where stored data names the sound by one
    bool loop = false, is3D = false;
    bool goesOn = false; // taken up again, it fades in where it was left
    float volume = 1, fadeOut = 0;
    std::map<std::string, ParamUse> params;
    static constexpr auto kFields =
        fields<&SoundEvent::files, &SoundEvent::guid, &SoundEvent::loop, &SoundEvent::is3D, &SoundEvent::goesOn,
               &SoundEvent::bus, &SoundEvent::volume, &SoundEvent::fadeOut, &SoundEvent::params>();
};

Guid guidFor(std::string_view name) {
    auto hashed = [&](uint64_t hash) {
        for (char letter : name) hash = (hash ^ uint8_t(letter)) * 0x100000001b3;
        return hash;
    };
    return {hashed(0xcbf29ce484222325), hashed(0x84222325cbf29ce4)};
}

}

struct Sound::Impl {
    const SoundEvent* event = nullptr;
    State state = Stopped;
    bool released = false, justStarted = false;
    float time = 0, fade = 1, volume = 1, pitch = 1;
    Vec3 position;
    bool placed = false;   // is heard from somewhere
    bool onScreen = false; // the position is one of the UI's, in logical pixels
    Ref<Transform> owner;
    std::map<std::string, float, std::less<>> params;
    size_t choice = 0;
    std::shared_ptr<const detail::SoundFile> file;
    std::shared_ptr<detail::Voice> voice; // null without a device

    void begin();
    void stop(bool fadeOut);
    void end();
    void step(float seconds);

  private:
    float param(std::string_view name) const;
    std::optional<size_t> wantedFile() const;
    void playFile(size_t index);
    void place();
};

// The only one who may look into a handle.
struct AudioAccess {
    struct World {
        std::optional<std::map<Guid, SoundEvent>> events; // read on first use
        std::vector<std::shared_ptr<Sound::Impl>> sounds;
        std::map<std::string, float, std::less<>> params;
        std::map<const SoundEvent*, float> left; // where sounds go on, in seconds
        std::array<Bus, 3> buses{Bus{1, "master"}, Bus{1, "master/music"}, Bus{1, "master/effects"}};
    };
    static World& world() {
        static World world;
        return world;
    }
    static const std::map<Guid, SoundEvent>& events();
    static const SoundEvent* find(SoundId id) {
        auto found = events().find(id.guid);
        return found == events().end() ? nullptr : &found->second;
    }
    static Sound create(const SoundEvent& event) {
        auto impl = std::make_shared<Sound::Impl>();
        impl->event = &event;
        impl->placed = event.is3D;
        return handle(world().sounds.emplace_back(std::move(impl)));
    }
    static Sound handle(const std::shared_ptr<Sound::Impl>& impl) {
        Sound sound;
        sound.impl_ = impl;
        return sound;
    }
};

const std::map<Guid, SoundEvent>& AudioAccess::events() {
    auto& events = world().events;
    if (events) return *events;
    events.emplace();
    constexpr const char* path = "audio/sounds.json";
    const Ref<JsonFile> file = Assets::exists(path) ? Assets::get<JsonFile>(path) : nullptr;
    if (!file) return *events;
    FieldReader reader(path);
    for (auto& [name, json] : file->json.items()) {
        FieldReader::Place place(reader, name);
        SoundEvent event;
        detail::readMembers(json, event, reader);
        event.name = name;
        if (event.files.empty()) reader.error("no files");
        if (!Audio::bus(event.bus)) reader.error("no bus is called " + event.bus);
        if (!events->emplace(event.guid.value_or(guidFor(name)), event).second) reader.error("its guid is taken");
    }
    return *events;
}

// ---- One sound ---------------------------------------------------------------------------------------------------

float Sound::Impl::param(std::string_view name) const {
    auto own = params.find(name);
    return own == params.end() ? Audio::param(name) : own->second;
}

std::optional<size_t> Sound::Impl::wantedFile() const {
    for (auto& [name, use] : event->params)
        if (use.file) return size_t(std::clamp(use.file->at(param(name)), 0.0f, float(event->files.size() - 1)) + 0.5f);
    return {};
}

void Sound::Impl::playFile(size_t index) {
    choice = index;
    if (voice) voice->leaving = true;
    voice = nullptr;
    file = detail::Mixer::file(Assets::file("audio/" + event->files[index]));
    if (!file || !detail::Mixer::isOpen()) return;
    voice = std::make_shared<detail::Voice>();
    voice->file = file;
    voice->loop = event->loop;
    voice->next = size_t(time * detail::kSampleRate);
    place();
    detail::Mixer::play(voice);
}

void Sound::Impl::begin() {
    if (event->files.empty()) return;
    auto left = AudioAccess::world().left.extract(event);
    if (std::exchange(state, Playing) == Stopping && left) return; // it only has to swell again
    justStarted = true;
    time = left ? left.mapped() : 0;
    fade = time > 0 ? 0 : 1;
    playFile(wantedFile().value_or(size_t(Random::range(0, int(event->files.size())))));
    if (!file) state = Stopped;
}

void Sound::Impl::stop(bool fadeOut) {
    if (state == Stopped) return;
    constexpr float kHardlyBegun = 0.25f; // seconds; to fade it would only let it be heard
    if (time <= kHardlyBegun) return end();
    if (event->goesOn && state == Playing) AudioAccess::world().left[event] = std::fmod(time, file->length);
    if (fadeOut && event->fadeOut > 0)
        state = Stopping;
    else
        end();
}

void Sound::Impl::end() {
    state = Stopped;
    if (voice) voice->leaving = true;
    voice = nullptr;
}

void Sound::Impl::step(float seconds) {
    if (state == Stopped) return;
    const bool isAwaited = voice && !voice->file->isDecoded();
    if (std::exchange(justStarted, false) || isAwaited) seconds = 0;
    time += seconds * pitch;
    const float faded = event->fadeOut > 0 ? seconds / event->fadeOut : 1;
    fade = state == Stopping ? fade - faded : std::min(1.0f, fade + faded);
    if (state == Stopping && fade <= 0) return end();
    if (!event->loop && time >= file->length) {
        state = Stopped;
        voice = nullptr; // the device plays its last moments to the end
        return;
    }
    if (auto wanted = wantedFile(); wanted && *wanted != choice) {
        time = 0;
        playFile(*wanted);
    }
    if (file)
        place();
    else
        end();
}

// Where it is heard from: the side by how far it lies beside the camera's middle, softer the farther away.
void Sound::Impl::place() {
    if (owner) {
        position = owner->position();
        onScreen = owner->asRect();
    }
    if (!voice) return;
    float heard = event->volume * volume * fade;
    for (const Bus& bus : AudioAccess::world().buses)
        if (event->bus.starts_with(bus.path)) heard *= bus.volume;
    for (auto& [name, use] : event->params)
        if (use.volume) heard *= use.volume->at(param(name));

    float side = 0;
    if (const Camera* camera = placed ? Camera::main() : nullptr) {
        constexpr float nearby = 8, pixelsPerUnit = 100;
        const Vec3 screen = onScreen ? position : camera->worldToScreen(position);
        Vec3 seen{(screen.xy() - camera->pixelRect().center()) / pixelsPerUnit, 0};
        if (!camera->orthographic && !onScreen)
            seen = camera->transform().rotation().inverse() * (position - camera->transform().position());
        side = std::clamp(seen.x / nearby, -0.8f, 0.8f);
        heard *= std::min(1.0f, nearby / std::max(seen.length(), nearby));
    }
    heard = std::clamp(heard, 0.0f, 1.0f);
    voice->left = heard * std::min(1.0f, 1 - side);
    voice->right = heard * std::min(1.0f, 1 + side);
    voice->pitch = pitch;
}

// ---- The handle --------------------------------------------------------------------------------------------------

bool Sound::valid() const { return !impl_.expired(); }
Sound::State Sound::state() const {
    const auto impl = impl_.lock();
    return impl ? impl->state : Stopped;
}
void Sound::start() {
    if (const auto impl = impl_.lock()) impl->begin();
}
void Sound::stop(bool fadeOut) {
    if (const auto impl = impl_.lock()) impl->stop(fadeOut);
}
void Sound::release() {
    const auto impl = impl_.lock();
    if (!impl) return;
    impl->released = true;
    if (impl->state == Stopped) std::erase(AudioAccess::world().sounds, impl);
}
void Sound::setPosition(Vec3 position) {
    const auto impl = impl_.lock();
    if (!impl) return;
    impl->position = position;
    impl->onScreen = false;
}
void Sound::attach(Transform& owner) {
    const auto impl = impl_.lock();
    if (!impl) return;
    impl->owner = owner;
    impl->placed = true;
}
void Sound::setVolume(float volume) {
    if (const auto impl = impl_.lock()) impl->volume = volume;
}
void Sound::setPitch(float pitch) {
    constexpr float highest = 8;
    if (const auto impl = impl_.lock()) impl->pitch = std::clamp(pitch, 0.0f, highest);
}
void Sound::setParam(std::string_view name, float value) {
    if (const auto impl = impl_.lock()) impl->params.insert_or_assign(std::string(name), value);
}

// ---- All of them -------------------------------------------------------------------------------------------------

namespace {
const SoundEvent& known(SoundId id) {
    const SoundEvent* event = AudioAccess::find(id);
    if (!event) throw InvalidOperation("there is no sound " + (id.empty() ? "without a name" : id.guid.text()));
    return *event;
}
}

void Bus::stopAll(bool fadeOut) {
    for (const auto& sound : std::vector(AudioAccess::world().sounds))
        if (sound->event->bus.starts_with(path)) AudioAccess::handle(sound).stop(fadeOut);
}

namespace Audio {

bool is3D(SoundId id) { return known(id).is3D; }
Sound create(SoundId id) { return AudioAccess::create(known(id)); }

void playOnce(SoundId id, Vec3 position) {
    const SoundEvent* event = AudioAccess::find(id);
    if (!event) return Log::warning("there is no sound " + id.guid.text());
    Sound sound = AudioAccess::create(*event);
    sound.setPosition(position);
    sound.start();
    sound.release();
}

void setParam(std::string_view name, float value) {
    AudioAccess::world().params.insert_or_assign(std::string(name), value);
}
float param(std::string_view name) {
    const auto& params = AudioAccess::world().params;
    auto found = params.find(name);
    return found == params.end() ? 0 : found->second;
}

Bus* bus(std::string_view path) {
    auto& buses = AudioAccess::world().buses;
    auto found = std::ranges::find(buses, path, &Bus::path);
    return found == buses.end() ? nullptr : &*found;
}

int playingCount() {
    return int(std::ranges::count_if(AudioAccess::world().sounds, [](auto& s) { return s->state != Sound::Stopped; }));
}

}

void phases::updateSound() {
    auto& sounds = AudioAccess::world().sounds;
    for (const auto& sound : sounds) sound->step(Time::delta());
    std::erase_if(sounds, [](const auto& sound) { return sound->released && sound->state == Sound::Stopped; });
}

void phases::clearSound() {
    for (const auto& sound : AudioAccess::world().sounds) sound->end();
    AudioAccess::world().sounds.clear();
    AudioAccess::world().params.clear();
    AudioAccess::world().left.clear();
}

void detail::openAudio(bool device) {
    closeAudio();
    if (device) Mixer::open();
}

void detail::closeAudio() {
    phases::clearSound();
    Mixer::close();
    AudioAccess::world().events.reset();
    for (Bus& bus : AudioAccess::world().buses) bus.volume = 1;
}

// ---- Names -------------------------------------------------------------------------------------------------------

Guid Guid::random() {
    const uint64_t high = Random::bits(), low = Random::bits();
    return {(high & ~0xf000ull) | 0x4000, (low & ~(3ull << 62)) | 2ull << 62};
}

Guid Guid::parse(std::string_view text) {
    Guid guid;
    int digits = 0;
    for (char letter : text) {
        if (letter == '-' || letter == '{' || letter == '}') continue;
        uint64_t digit = 0;
        if (std::from_chars(&letter, &letter + 1, digit, 16).ec != std::errc() || ++digits > 32) return {};
        guid.high = guid.high << 4 | guid.low >> 60;
        guid.low = guid.low << 4 | digit;
    }
    return digits == 32 ? guid : Guid{};
}

std::string Guid::text() const {
    std::array<char, 37> out;
    std::snprintf(out.data(), out.size(), "%08x-%04x-%04x-%04x-%012llx", unsigned(high >> 32),
                  unsigned(high >> 16 & 0xffff), unsigned(high & 0xffff), unsigned(low >> 48),
                  static_cast<unsigned long long>(low & 0xffffffffffff));
    return out.data();
}

SoundId SoundId::named(std::string_view eventName) {
    for (auto& [guid, event] : AudioAccess::events())
        if (event.name == eventName) return {guid};
    return {};
}

void FieldCodec<Guid>::read(const Json& json, Guid& value, FieldReader& reader) {
    value = json.is_string() ? Guid::parse(json.get_ref<const std::string&>()) : Guid{};
    if (value.empty() && json != "") reader.error("expected a guid");
}

void FieldCodec<SoundId>::read(const Json& json, SoundId& value, FieldReader& reader) {
    value = {};
    if (!json.is_string()) return reader.error("expected the name of a sound");
    const auto& text = json.get_ref<const std::string&>();
    if (text.empty()) return;
    value = SoundId::named(text);
    if (value.empty()) value.guid = Guid::parse(text);
    if (!AudioAccess::find(value)) reader.error("there is no sound \"" + text + "\"");
}

}
