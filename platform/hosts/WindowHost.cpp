#include "platform/hosts/WindowHost.h"

#include <SDL.h>

#include "base/Exception.h"
#include "platform/StackReader.h"
#include "platform/device/Vibration.h"
#include "platform/frame/Clock.h"
#include "platform/frame/FocusWait.h"
#include "platform/hosts/AudioOutput.h"
#include "platform/hosts/WindowInput.h"
#include "platform/render/Camera.h"
#include "platform/render/PictureStream.h"

namespace platform {
namespace {

constexpr float Aspect = 9 / 16.0f;
constexpr float ShareOfDisplay = 0.9f;

[[noreturn]] void Fail(const std::string& what) { throw base::Exception(what + ": " + SDL_GetError()); }

struct Video {
  Video() {
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");  // the click that brings the focus counts
    if (SDL_Init(SDL_INIT_VIDEO) != 0) Fail("There is no display");
    // Without a display it takes a driver that shows nothing, which would only waste time.
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    if (driver == "offscreen" || driver == "dummy" || driver == "evdev") {
      SDL_Quit();
      throw base::Exception("There is no display.");
    }
    SDL_InitSubSystem(SDL_INIT_GAMECONTROLLER);  // the game does without as well
  }
  ~Video() { SDL_Quit(); }
};

class Window {
 public:
  explicit Window(WindowSettings settings) : notch(settings.notch) {
    if (settings.width <= 0 || settings.height <= 0) FitDisplay(settings);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
    window = SDL_CreateWindow(settings.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, settings.width,
                              settings.height, SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!window) Fail("No window can be opened");
    context = SDL_GL_CreateContext(window);
    if (!context) Fail("OpenGL 3.3 is not to be had");
  }

  ~Window() {
    if (context) SDL_GL_DeleteContext(context);
    if (window) SDL_DestroyWindow(window);
  }

  ScreenState::Display Measure() const {
    ScreenState::Display display;
    display.insets.top = notch;
    SDL_GL_GetDrawableSize(window, &display.width, &display.height);
    SDL_GetDisplayDPI(SDL_GetWindowDisplayIndex(window), &display.dotsPerInch, nullptr, nullptr);
    return display;
  }

  // How many pixels of a screen lie under one of the mouse's.
  base::Vector2 MouseUnit(const ScreenState& screen) const {
    int width = 1, height = 1;
    SDL_GetWindowSize(window, &width, &height);
    return {float(screen.Width()) / float(width), float(screen.Height()) / float(height)};
  }

  void Resize(int width, int height) {
    const ScreenState::Display pixels = Measure();
    int unitsWide = 1, unitsHigh = 1;
    SDL_GetWindowSize(window, &unitsWide, &unitsHigh);
    SDL_SetWindowSize(window, width * unitsWide / pixels.width, height * unitsHigh / pixels.height);
  }

  void Show(bool inStepWithDisplay) {
    if (inStepWithDisplay != isInStep) SDL_GL_SetSwapInterval(inStepWithDisplay);
    isInStep = inStepWithDisplay;
    SDL_GL_SwapWindow(window);
  }

 private:
  static void FitDisplay(WindowSettings& settings) {
    SDL_Rect free = {0, 0, 1080, 1920};
    SDL_GetDisplayUsableBounds(0, &free);
    settings.height = int(float(free.h) * ShareOfDisplay);
    settings.width = int(float(settings.height) * Aspect);
  }

  int notch;
  SDL_Window* window = nullptr;
  SDL_GLContext context = nullptr;
  std::optional<bool> isInStep;
};

class ClipboardOfSystem : public InputState::ClipboardStore {
 public:
  std::string Text() const override {
    const std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), &SDL_free);
    return text ? text.get() : "";
  }
  void SetText(const std::string& text) override { SDL_SetClipboardText(text.c_str()); }
};

// Opened when it is first needed, as gamepads may come later.
class Vibrator {
 public:
  Vibrator() { SetVibrator({this, &Vibrator::Play}); }
  ~Vibrator() {
    SetVibrator({});
    if (device) SDL_HapticClose(device);
  }

 private:
  void Play(float seconds) {
    constexpr float Strength = 0.6f;
    if (!device && SDL_InitSubSystem(SDL_INIT_HAPTIC) == 0 && SDL_NumHaptics() > 0) {
      device = SDL_HapticOpen(0);
      if (device) SDL_HapticRumbleInit(device);
    }
    if (device) SDL_HapticRumblePlay(device, Strength, uint32_t(1000 * seconds));
  }

  SDL_Haptic* device = nullptr;
};

class WindowHost : public Host {
 public:
  explicit WindowHost(const WindowSettings& settings)
      : window(settings), graphics(Graphics::Device::Window, window.Measure().width, window.Measure().height) {
    engine.input.SetClipboardStore(std::make_unique<ClipboardOfSystem>());
    engine.frames.Draw += &DrawCameras;
    engine.screen.SetDisplay(window.Measure());
    engine.screen.WindowResizing += {&window, &Window::Resize};
    SDL_StartTextInput();
  }

  void RunFrame() override {
    ReadEvents();
    while (isMinimized && !engine.frames.IsQuitting()) {
      loudspeakers.SetPaused(true);
      SDL_WaitEvent(nullptr);
      ReadEvents();
    }
    loudspeakers.SetPaused(!hasFocus && FocusWait::Exists());

    const base::TimeSpan start = RealTime();
    engine.frames.RunFrame();
    if (!loudspeakers.HasDevice()) engine.audio.Skip(engine.time.UnscaledDelta());
    if (pictures.MayShow()) {
      graphics.Present(engine.screen.NativeWidth(), engine.screen.NativeHeight());
      window.Show(engine.time.VerticalSync());
    }
    WaitForNextFrame(start);
  }

 private:
  void ReadEvents() {
    SDL_Event event;
    while (SDL_PollEvent(&event)) {
      if (event.type == SDL_QUIT) engine.frames.Quit();
      if (event.type == SDL_WINDOWEVENT) OnWindowEvent(event.window.event);
      input.Read(event, window.MouseUnit(engine.screen));
    }
  }

  void OnWindowEvent(uint8_t event) {
    switch (event) {
      case SDL_WINDOWEVENT_SIZE_CHANGED: return engine.screen.SetDisplay(window.Measure());
      case SDL_WINDOWEVENT_FOCUS_GAINED: hasFocus = true; return engine.frames.SetFocused(true);
      case SDL_WINDOWEVENT_FOCUS_LOST: hasFocus = false; return engine.frames.SetFocused(false);
      case SDL_WINDOWEVENT_MINIMIZED: isMinimized = true; return engine.frames.SetPaused(true);
      case SDL_WINDOWEVENT_RESTORED: isMinimized = false; return engine.frames.SetPaused(false);
    }
  }

  void WaitForNextFrame(base::TimeSpan start) {
    const int rate = engine.time.TargetFrameRate();
    if (rate <= 0) return;
    const double left = 1.0 / rate - (RealTime() - start).TotalSeconds();
    if (left > 0.001) SDL_Delay(uint32_t(left * 1000));
  }

  Video video;
  Window window;
  Graphics graphics;
  Engine engine;
  PictureStream pictures;
  StackReader stacks;
  AudioOutput loudspeakers{engine.audio};
  WindowInput input{engine.input};
  Vibrator vibrator;
  bool hasFocus = true;
  bool isMinimized = false;
};

}  // namespace

std::unique_ptr<Host> OpenWindow(const WindowSettings& settings) { return std::make_unique<WindowHost>(settings); }

}  // namespace platform
