#pragma once

#include "engine/core/App.h"
#include "engine/input/Input.h"

#include <gtest/gtest.h>

#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// The whole engine without window, sound or real time. Any error that is logged and not expected fails the test.
struct TestApp : testing::Test {
    TestApp();
    ~TestApp() override;

    void boot(Compose compose = {});                          // an empty content folder: see `write`
    void boot(Compose compose, AppConfig config);             // "content" is the game's own
    void write(std::string_view file, std::string_view text); // below the empty content folder
    std::string dataDir() const { return folder_ + "/data"; }
    std::string contentDir() const { return folder_ + "/content"; }

    void frames(int count = 1);
    void run(float seconds);
    bool until(std::function<bool()> reached, float maxSeconds = 10); // false: time ran out

    void press(std::string_view control);
    void release(std::string_view control);
    void tap(std::string_view control);
    void pointAt(Vec2 screen);
    void click(GameObject& object);
    void drag(GameObject& object, Vec2 to, float seconds = 0.2f);
    void typeText(std::string_view utf8);
    void plugPad(PadKind kind);
    void unplugPad();
    void play(std::string_view inputs, float secondsAfter = 0); // written as for --play
    void screenshot(const std::string& png);

    std::vector<std::string> errors() const { return errors_; }
    void expectError(std::string_view part); // before or after it is logged

    float frameSeconds = 1.0f / 60;

  protected:
    void TearDown() override;

  private:
    std::string folder_;
    std::vector<std::string> errors_, expected_;
};

}
