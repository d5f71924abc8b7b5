#pragma once

#include "engine/core/Math.h"
#include "engine/time/Event.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class Device;

enum class DeviceKind { Keyboard, Mouse, Gamepad };
enum class DeviceChange { Added, Disconnected, Reconnected };
enum class PadKind { PlayStation, Xbox, SwitchPro, Other };

// One key, button or stick. Its address is its identity.
class Control {
  public:
    Control(std::string path, Device& device) : path_(std::move(path)), device_(device) {}
    const std::string& path() const { return path_; } // "keyboard/space", "mouse/left", "pad/south", "pad/leftStick"
    Device& device() const { return device_; }
    bool pressed() const { return pressed_; }
    Vec2 value() const { return value_; } // of sticks and the wheel

  private:
    friend struct InputAccess;
    std::string path_;
    Device& device_;
    bool pressed_ = false;
    Vec2 value_;
};

class Device {
  public:
    virtual ~Device() = default;
    DeviceKind kind() const { return kind_; }
    bool connected() const { return connected_; }

  protected:
    explicit Device(DeviceKind kind) : kind_(kind) {}

  private:
    friend struct InputAccess;
    DeviceKind kind_;
    bool connected_ = true;
    std::string name_;
    std::vector<std::unique_ptr<Control>> controls_;
};
class Keyboard : public Device {
  public:
    Keyboard() : Device(DeviceKind::Keyboard) {}
};
class Mouse : public Device {
  public:
    Mouse() : Device(DeviceKind::Mouse) {}
    Vec2 position() const { return position_; } // logical pixels, from the bottom left
    Vec2 delta() const { return delta_; }       // of this frame

  private:
    friend struct InputAccess;
    Vec2 position_, delta_;
};
class Gamepad : public Device {
  public:
    Gamepad() : Device(DeviceKind::Gamepad) {}
    PadKind pad() const { return pad_; }
    Vec2 leftStick() const { return leftStick_; }

  private:
    friend struct InputAccess;
    PadKind pad_ = PadKind::Other;
    Vec2 leftStick_;
};

namespace Input {
const std::vector<Device*>& devices(); // connected ones
Mouse* mouse();                        // null when absent
Gamepad* gamepad();                    // the one used last; null when absent
Control* find(std::string_view path);
Event<Device&, DeviceChange>& deviceChanged();
Event<Control&>& anyButton(); // every button going down, whatever maps are enabled

void setStickDeadZone(float length); // 0 to 1: a stick pushed less far is at rest

// Written input: goes the same way as the window's from the next frame on.
void feedButton(std::string_view control, bool down);
void feedStick(std::string_view control, Vec2 value);
void feedPointer(Vec2 position);
void feedScroll(Vec2 steps);
void feedText(std::string_view utf8);
void plugPad(PadKind kind);
void unplugPad();
std::string typedText();           // of this frame
void setTextEditing(bool editing); // keyboard bindings of all actions are quiet meanwhile
}

namespace Cursor {
void setVisible(bool visible);
bool visible();
void setLocked(bool locked);
bool locked();
}
namespace Clipboard {
std::string get();
void set(std::string_view text);
}

}
