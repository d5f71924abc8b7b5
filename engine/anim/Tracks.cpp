#include "engine/anim/Tracks.h"

#include "engine/core/Log.h"
#include "engine/core/Transform.h"
#include "engine/render/Renderer.h"
#include "engine/ui/Graphic.h"

#include <algorithm>

namespace engine {

namespace {

// ---- Values between keys ----------------------------------------------------------------------------------------

float steepness(const Track& track, size_t from, size_t number) {
    const auto &a = track.keys[from], &b = track.keys[from + 1];
    return b.time > a.time ? (b.numbers[number] - a.numbers[number]) / (b.time - a.time) : 0;
}

float slopeAt(const Track& track, size_t key, size_t number) {
    const size_t last = track.keys.size() - 1;
    const bool end = key == 0 || key == last;
    if (end && !track.loop) return steepness(track, key == 0 ? 0 : last - 1, number);
    const float before = steepness(track, end ? last - 1 : key - 1, number);
    const float after = steepness(track, end ? 0 : key, number);
    return before * after > 0 ? 2 * before * after / (before + after) : 0; // level at the turning points
}

// ---- Reading and writing objects --------------------------------------------------------------------------------

using Numbers = std::array<float, 4>;
Numbers numbersOf(Vec3 v) { return {v.x, v.y, v.z}; }
Numbers numbersOf(Color c) { return {c.r, c.g, c.b, c.a}; }

template <class Visit> void withTint(GameObject& object, Visit visit) {
    if (auto* sprite = object.get<SpriteRenderer>())
        visit(*sprite);
    else if (auto* graphic = object.get<Graphic>())
        visit(*graphic);
}
template <class Visit> void withPicture(GameObject& object, Visit visit) {
    if (auto* sprite = object.get<SpriteRenderer>())
        visit(*sprite);
    else if (auto* image = object.get<Image>())
        visit(*image);
}

Numbers read(const Track& track, GameObject& object) {
    const Transform& transform = object.transform();
    Numbers value{};
    switch (track.kind) {
    case Track::Kind::Position:
        return numbersOf(transform.localPosition());
    case Track::Kind::Euler:
        return numbersOf(transform.localEuler());
    case Track::Kind::Scale:
        return numbersOf(transform.localScale());
    case Track::Kind::Active:
        return {float(object.activeSelf())};
    case Track::Kind::Color:
        withTint(object, [&](auto& tinted) { value = numbersOf(tinted.color()); });
        break;
    case Track::Kind::Alpha:
        withTint(object, [&](auto& tinted) { value[0] = tinted.color().a; });
        break;
    case Track::Kind::GroupAlpha:
        if (auto* group = object.get<CanvasGroup>()) value[0] = group->alpha;
        break;
    case Track::Kind::Sprite:
    case Track::Kind::Field:
        break;
    }
    return value;
}

void write(const Track& track, GameObject& object, const Numbers& value) {
    Transform& transform = object.transform();
    switch (track.kind) {
    case Track::Kind::Position:
        return transform.setLocalPosition({value[0], value[1], value[2]});
    case Track::Kind::Euler:
        return transform.setLocalEuler({value[0], value[1], value[2]});
    case Track::Kind::Scale:
        return transform.setLocalScale({value[0], value[1], value[2]});
    case Track::Kind::Active:
        return object.setActive(value[0] != 0);
    case Track::Kind::Color:
        return withTint(object, [&](auto& tinted) { tinted.setColor({value[0], value[1], value[2], value[3]}); });
    case Track::Kind::Alpha:
        return withTint(object, [&](auto& tinted) { tinted.setColor(tinted.color().withAlpha(value[0])); });
    case Track::Kind::GroupAlpha:
        if (auto* group = object.get<CanvasGroup>()) group->alpha = value[0];
        return;
    case Track::Kind::Sprite:
    case Track::Kind::Field:
        return;
    }
}

}

std::array<float, 4> sample(const Track& track, float time) {
    const auto& keys = track.keys;
    if (time <= keys.front().time) return keys.front().numbers;
    if (time >= keys.back().time) return keys.back().numbers;
    const size_t next = size_t(std::ranges::upper_bound(keys, time, {}, &Track::Key::time) - keys.begin());
    const auto &a = keys[next - 1], &b = keys[next];
    const float width = b.time - a.time, x = (time - a.time) / width;
    Numbers value;
    for (size_t i = 0; i < value.size(); ++i)
        value[i] = a.numbers[i] == b.numbers[i] ? a.numbers[i]
                                                : hermite(a.numbers[i], width * slopeAt(track, next - 1, i),
                                                          b.numbers[i], width * slopeAt(track, next, i), x);
    return value;
}

void BoundTrack::apply(float time, float share) {
    GameObject* target = object.get();
    if (!target || track->keys.empty()) return;
    if (track->numeric) {
        auto value = sample(*track, time);
        if (share < 1 && track->kind != Track::Kind::Field)
            for (size_t i = 0; i < value.size(); ++i) {
                float way = before[i] - value[i];
                if (track->kind == Track::Kind::Euler) way = std::remainder(way, 360.0f);
                value[i] += way * (1 - share);
            }
        if (track->kind != Track::Kind::Field)
            write(*track, *target, value);
        else if (component)
            field->setNumber(*component, value[0]);
        return;
    }
    const auto next = std::ranges::upper_bound(track->keys, time, {}, &Track::Key::time);
    const Track::Key& key = next == track->keys.begin() ? *next : *(next - 1);
    if (std::exchange(shown, &key) == &key) return;
    if (track->kind == Track::Kind::Sprite) {
        withPicture(*target, [&](auto& picture) { picture.setSprite(key.sprite); });
    } else if (track->kind == Track::Kind::Field) {
        FieldReader reader("animation of " + target->path());
        if (component) field->read(*component, key.value, reader);
    } else {
        write(*track, *target, key.numbers);
    }
}

std::function<void()> BoundTrack::restorer() const {
    if (!object || track->kind == Track::Kind::Field) return {};
    if (track->kind == Track::Kind::Sprite) {
        Ref<Sprite> sprite;
        withPicture(*object, [&](auto& picture) { sprite = picture.sprite(); });
        return [object = object, sprite] {
            if (object) withPicture(*object, [&](auto& picture) { picture.setSprite(sprite); });
        };
    }
    return [object = object, track = *track, value = read(*track, *object)] {
        if (object) write(track, *object, value);
    };
}

std::vector<BoundTrack> bindTracks(const Clip& clip, GameObject& root) {
    std::vector<BoundTrack> bound;
    for (const Track& track : clip.tracks) {
        Transform* target = &root.transform();
        std::string_view rest = track.path;
        while (target && !rest.empty()) {
            const size_t slash = std::min(rest.find('/'), rest.size());
            target = target->find(rest.substr(0, slash));
            rest.remove_prefix(std::min(slash + 1, rest.size()));
        }
        if (!target) {
            Log::warning("an animation finds no \"" + track.path + "\"", &root);
            continue;
        }
        BoundTrack one{.track = &track, .object = target->object(), .before = read(track, target->object())};
        if (track.kind == Track::Kind::Field)
            if (Component* component = detail::componentNamed(target->object(), track.component)) {
                one.component = *component;
                one.field = findType(*component)->field(track.field);
            }
        bound.push_back(std::move(one));
    }
    return bound;
}

}
