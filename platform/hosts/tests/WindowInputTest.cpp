#include "platform/hosts/WindowInput.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include "platform/hosts/HeadlessHost.h"

namespace platform {
namespace {

struct WindowInputTest : testing::Test {
  HeadlessHost host{{.width = 1000, .height = 2000}};
  WindowInput reader{Input()};

  void Mouse(uint32_t type, int x, int y) {
    SDL_Event event = {};
    event.type = type;
    if (type == SDL_MOUSEMOTION) {
      event.motion.x = x;
      event.motion.y = y;
      event.motion.state = isDown ? SDL_BUTTON_LMASK : 0;
    } else {
      event.button.button = SDL_BUTTON_LEFT;
      isDown = type == SDL_MOUSEBUTTONDOWN;
    }
    reader.Read(event, {2, 2});
  }

  void Finger(uint32_t type, SDL_FingerID id, float x) {
    SDL_Event event = {};
    event.type = type;
    event.tfinger.fingerId = id;
    event.tfinger.x = x;
    reader.Read(event, {2, 2});
  }

  void Key(uint32_t type, SDL_Keycode key) {
    SDL_Event event = {};
    event.type = type;
    event.key.keysym.sym = key;
    reader.Read(event, {2, 2});
  }

  std::string Touches() {
    host.RunFrame();
    std::string text;
    for (const Touch& touch : Input().Touches())
      text += std::to_string(touch.fingerId) + "BMSEC"[int(touch.phase)] + std::to_string(int(touch.position.x)) + " ";
    return text;
  }

  bool isDown = false;
};

TEST_F(WindowInputTest, TakesTheLeftMouseButtonForAFingerAndShowsEveryClick) {
  Mouse(SDL_MOUSEMOTION, 100, 50);
  Mouse(SDL_MOUSEBUTTONDOWN, 0, 0);
  Mouse(SDL_MOUSEBUTTONUP, 0, 0);
  Mouse(SDL_MOUSEBUTTONDOWN, 0, 0);
  Mouse(SDL_MOUSEMOTION, 110, 50);
  EXPECT_EQ(Touches(), "0B200 ");
  EXPECT_TRUE(Input().HasButtonGoneDown(0));
  EXPECT_EQ(Touches(), "0E200 ");
  EXPECT_TRUE(Input().HasButtonGoneUp(0));
  EXPECT_EQ(Touches(), "0B220 ");
  EXPECT_EQ(Input().MousePosition(), (base::Vector2{220, 100}));
  EXPECT_EQ(Touches(), "0S220 ");
  EXPECT_TRUE(Input().IsButtonHeld(0));
}

TEST_F(WindowInputTest, NumbersFingersAsAPhoneDoes) {
  Finger(SDL_FINGERDOWN, 7001, 0.1f);
  Finger(SDL_FINGERDOWN, 7002, 0.2f);
  EXPECT_EQ(Touches(), "0B100 1B200 ");
  Finger(SDL_FINGERMOTION, 7002, 0.3f);
  Finger(SDL_FINGERUP, 7001, 0.1f);
  EXPECT_EQ(Touches(), "0E100 1M300 ");
  Finger(SDL_FINGERDOWN, 7003, 0.4f);
  EXPECT_EQ(Touches(), "1S300 0B400 ");
}

TEST_F(WindowInputTest, KnowsTheKeys) {
  const std::pair<SDL_Keycode, KeyCode> keys[] = {{SDLK_a, KeyCode::A},
                                                  {SDLK_ESCAPE, KeyCode::Escape},
                                                  {SDLK_DELETE, KeyCode::Delete},
                                                  {SDLK_F12, KeyCode::F12},
                                                  {SDLK_KP_9, KeyCode::Keypad9},
                                                  {SDLK_KP_0, KeyCode::Keypad0},
                                                  {SDLK_LEFT, KeyCode::LeftArrow},
                                                  {SDLK_AC_BACK, KeyCode::Escape}};
  for (const auto& [key, code] : keys) {
    Key(SDL_KEYDOWN, key);
    host.RunFrame();
    EXPECT_TRUE(Input().HasKeyGoneDown(code)) << base::ToText(code);
    Key(SDL_KEYDOWN, key);  // held, it repeats
    Key(SDL_KEYUP, key);
    host.RunFrame();
    EXPECT_TRUE(Input().HasKeyGoneUp(code));
    EXPECT_EQ(Input().KeyEvents().size(), 2u);
  }
  Key(SDL_KEYDOWN, SDLK_LSHIFT);
  Key(SDL_KEYDOWN, SDLK_x);
  Key(SDL_KEYDOWN, SDLK_AUDIOPLAY);  // of no use here
  host.RunFrame();
  ASSERT_EQ(Input().KeyEvents().size(), 2u);
  EXPECT_EQ(Input().KeyEvents()[1].flags, KeyFlags::Shift);
}

}  // namespace
}  // namespace platform
