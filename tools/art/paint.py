"""What all painted places share: pictures, gradients, shapes cut by hand, and light.

Coordinates are those of the screen: the middle is (0, 0), right and down are positive, 100 are one
unit of the world. In the game a picture hangs from its point (0, 0). Whatever looks irregular comes from the picture's own seed, so a picture that is
painted again stays the same.
"""
import json
import math
import random
from pathlib import Path

ART = Path(__file__).resolve().parent.parent.parent / "content" / "art"


def number(value):
    text = f"{value:.1f}"
    return text[:-2] if text.endswith(".0") else text


def channels(color):
    return [int(color[i : i + 2], 16) / 255 for i in (1, 3, 5)]


def color(values):
    return "#" + "".join(f"{round(255 * min(1, max(0, value))):02x}" for value in values)


def mix(a, b, part):
    return color(x + (y - x) * part for x, y in zip(channels(a), channels(b)))


class Light:
    """A pool of light: full in the middle, gone at the radius, flatter than wide when squashed."""

    def __init__(self, x, y, radius, tint, strength=1.0, squash=1.0):
        self.x, self.y, self.radius, self.tint, self.strength, self.squash = x, y, radius, tint, strength, squash

    def at(self, x, y):
        distance = math.hypot(x - self.x, (y - self.y) / self.squash) / self.radius
        return self.strength * max(0, 1 - distance) ** 2


class Room:
    """Where the light of a place comes from."""

    def __init__(self, ambient, *lights):
        self.ambient, self.lights = ambient, lights

    def lit(self, own, x, y, more=0.0):
        """The colour a thing of this colour has here."""
        light = channels(self.ambient)
        for lamp in self.lights:
            light = [sum + lamp.at(x, y) * tint for sum, tint in zip(light, channels(lamp.tint))]
        return color(value * (sum + more) for value, sum in zip(channels(own), light))


class Picture:
    def __init__(self, left, top, width, height, seed=1, bake=None):
        self.box = (left, top, width, height)
        self.hand = random.Random(seed)
        self.bake = bake
        self.defs, self.parts, self.under = [], [], []

    # ---- Paint ----

    def _define(self, tag, attributes, content):
        name = f"p{len(self.defs)}"
        self.defs.append(f'<{tag} id="{name}" {attributes}>{content}</{tag}>')
        return name

    @staticmethod
    def _stops(stops):
        text = ""
        for stop in stops:
            at, paint, *opacity = stop
            text += (
                f'<stop offset="{round(at, 3)}" stop-color="{paint}"'
                + (f' stop-opacity="{round(opacity[0], 3)}"' if opacity else "")
                + "/>"
            )
        return text

    def linear(self, x1, y1, x2, y2, *stops):
        """Stops are (place, colour) or (place, colour, opacity)."""
        ends = f'gradientUnits="userSpaceOnUse" x1="{number(x1)}" y1="{number(y1)}" x2="{number(x2)}" y2="{number(y2)}"'
        return f"url(#{self._define('linearGradient', ends, self._stops(stops))})"

    def radial(self, x, y, radius, *stops, squash=1.0):
        circle = f'gradientUnits="userSpaceOnUse" cx="{number(x)}" cy="{number(y)}" r="{number(radius)}"'
        if squash != 1:
            circle += f' gradientTransform="translate(0 {number(y * (1 - squash))}) scale(1 {squash})"'
        return f"url(#{self._define('radialGradient', circle, self._stops(stops))})"

    def clip(self, path):
        return self._define("clipPath", "", f'<path d="{path}"/>')

    def blur(self, amount):
        return self._define(
            "filter", 'x="-50%" y="-50%" width="200%" height="200%"', f'<feGaussianBlur stdDeviation="{amount}"/>'
        )

    def dim(self, red, green, blue):
        """For a group that stands in the dark; given to it as its blur."""
        matrix = f"{red} 0 0 0 0 0 {green} 0 0 0 0 0 {blue} 0 0 0 0 0 1 0"
        return self._define("filter", 'color-interpolation-filters="sRGB"', f'<feColorMatrix values="{matrix}"/>')

    # ---- Outlines ----

    def cut(self, points, wave=1.5):
        """A polygon whose edges were cut with scissors: a little bowed, corners a little off."""
        shake = lambda amount=wave: self.hand.uniform(-amount, amount)
        points = [(x + shake(wave / 2), y + shake(wave / 2)) for x, y in points]
        path = f"M{number(points[0][0])} {number(points[0][1])}"
        for (ax, ay), (bx, by) in zip(points, points[1:] + points[:1]):
            path += f"Q{number((ax + bx) / 2 + shake())} {number((ay + by) / 2 + shake())} {number(bx)} {number(by)}"
        return path + "Z"

    def box_of(self, x, y, width, height, wave=1.5):
        return self.cut([(x, y), (x + width, y), (x + width, y + height), (x, y + height)], wave)

    def pebble(self, x, y, width, height, wobble=0.08, corners=0.55):
        """A stone, a bun, a cloud: round all over, the same nowhere. With corners 1 it would be a box."""
        count = 8
        points = []
        for i in range(count):
            angle = 2 * math.pi * i / count
            # Between a circle and a rectangle.
            square = 1 / max(abs(math.cos(angle)), abs(math.sin(angle)))
            reach = (1 + (square - 1) * corners) * (1 + self.hand.uniform(-wobble, wobble))
            points.append(
                (
                    x + width / 2 + math.cos(angle) * reach * width / 2,
                    y + height / 2 + math.sin(angle) * reach * height / 2,
                )
            )
        return smooth(points)

    # ---- Laying it down ----

    def add(self, text):
        self.parts.append(text)

    def shape(self, path, fill, opacity=None, blur=None, clip=None, mode=None):
        self.parts.append(f'<path fill="{fill}"{_look(opacity, blur, clip, mode)} d="{path}"/>')

    def line(self, path, paint, width, opacity=None, blur=None, clip=None, mode=None):
        self.parts.append(
            f'<path fill="none" stroke="{paint}" stroke-width="{number(width)}" stroke-linecap="round" '
            f'stroke-linejoin="round"{_look(opacity, blur, clip, mode)} d="{path}"/>'
        )

    def ellipse(self, x, y, rx, ry, fill, opacity=None, blur=None, clip=None, mode=None):
        self.parts.append(
            f'<ellipse cx="{number(x)}" cy="{number(y)}" rx="{number(rx)}" ry="{number(ry)}" '
            f'fill="{fill}"{_look(opacity, blur, clip, mode)}/>'
        )

    def shadow(self, x, y, width, height=None, opacity=0.5):
        """Where a thing stands. Kept below everything, and out of the light."""
        paint = self.radial(
            x,
            y,
            width / 2,
            (0, "#140a18", opacity),
            (0.55, "#140a18", opacity * 0.6),
            (1, "#140a18", 0),
            squash=(height or width * 0.16) / width,
        )
        height = height or width * 0.16
        self.under.append(
            f'<path fill="{paint}" d="M{number(x - width / 2)} {number(y - height / 2)}h{number(width)}v{number(height)}h{number(-width)}Z"/>'
        )

    def group(self, clip=None, opacity=None, mode=None, blur=None, transform=None):
        return _Group(self, _look(opacity, blur, clip, mode) + (f' transform="{transform}"' if transform else ""))

    def whole(self):
        x, y, width, height = self.box
        return f"M{x} {y}h{width}v{height}h{-width}Z"

    def light(self, room, strength=1.0):
        """Lays the light of a room over everything painted so far, and over nothing else."""
        self.parts = ['<g id="lit">', *self.parts, "</g>"]
        self.defs.append(
            '<mask id="where" style="mask-type:alpha" maskUnits="userSpaceOnUse" '
            'x="{}" y="{}" width="{}" height="{}"><use href="#lit"/></mask>'.format(*self.box)
        )
        self.add(f'<g mask="url(#where)" style="mix-blend-mode:multiply" opacity="{strength}">')
        self._pools(room)
        self.add("</g>")

    def light_within(self, room, path):
        """Lays the light of a room over one part of an opaque picture."""
        with self.group(clip=self.clip(path), mode="multiply"):
            self._pools(room)

    def _pools(self, room):
        self.shape(self.whole(), room.ambient)
        for lamp in room.lights:
            falloff = [(i / 8, lamp.tint, min(1, lamp.strength) * (1 - i / 8) ** 2) for i in range(9)]
            self.shape(
                self.whole(), self.radial(lamp.x, lamp.y, lamp.radius, *falloff, squash=lamp.squash), mode="screen"
            )

    def soften(self, amount):
        """Everything painted so far is out of focus. Call it once, after the light."""
        self.parts = [f'<g filter="url(#{self.blur(amount)})">', *self.under, *self.parts, "</g>"]
        self.under = [f'<path fill="#1d1424" d="{self.whole()}"/>']

    def glow(self, x, y, radius, tint="#ffce73", strength=0.5, squash=1.0, clip=None):
        falloff = [(i / 6, tint, strength * (1 - i / 6) ** 2) for i in range(7)]
        self.shape(self.whole(), self.radial(x, y, radius, *falloff, squash=squash), mode="screen", clip=clip)

    def save(self, name, border=None):
        """The border (left, top, right, bottom) keeps its size when the game stretches the picture."""
        left, top, width, height = (number(value) for value in self.box)
        head = f'<svg xmlns="http://www.w3.org/2000/svg" width="{width}" height="{height}" viewBox="{left} {top} {width} {height}"'
        if self.bake:
            head += f' data-bake="{self.bake}"'
        path = ART / f"{name}.svg"
        path.parent.mkdir(parents=True, exist_ok=True)
        defs = ["<defs>", *self.defs, "</defs>"] if self.defs else []
        path.write_text("\n".join([head + ">", *defs, *self.under, *self.parts, "</svg>"]) + "\n")
        self._remember_pivot(f"art/{name}.svg", border)

    def _remember_pivot(self, name, border):
        left, top, width, height = self.box
        file = ART / "sprites.json"
        sprites = json.loads(file.read_text()) if file.exists() else {}
        sprites[name] = {"pivot": [round(-left / width, 5), round(1 + top / height, 5)]}
        if border:
            sprites[name]["border"] = border
        lines = [f"  {json.dumps(key)}: {{ {json.dumps(entry)[1:-1]} }}" for key, entry in sorted(sprites.items())]
        file.write_text("{\n" + ",\n".join(lines) + "\n}\n")


class _Group:
    def __init__(self, picture, look):
        self.picture, self.look = picture, look

    def __enter__(self):
        self.picture.add(f"<g{self.look}>")

    def __exit__(self, *_):
        self.picture.add("</g>")


def _look(opacity, blur, clip, mode):
    text = ""
    if opacity is not None and opacity != 1:
        text += f' opacity="{round(opacity, 3)}"'
    if blur:
        text += f' filter="url(#{blur})"'
    if clip:
        text += f' clip-path="url(#{clip})"'
    if mode:
        text += f' style="mix-blend-mode:{mode}"'
    return text


def smooth(points, closed=True):
    """A soft curve through the points."""
    count = len(points)
    path = f"M{number(points[0][0])} {number(points[0][1])}"
    for i in range(count if closed else count - 1):
        pick = (lambda k: points[k % count]) if closed else (lambda k: points[min(max(k, 0), count - 1)])
        (ax, ay), (bx, by), (cx, cy), (dx, dy) = (pick(i + k) for k in (-1, 0, 1, 2))
        path += (
            f"C{number(bx + (cx - ax) / 6)} {number(by + (cy - ay) / 6)} "
            f"{number(cx - (dx - bx) / 6)} {number(cy - (dy - by) / 6)} {number(cx)} {number(cy)}"
        )
    return path + ("Z" if closed else "")
