#pragma once

#include <memory>
#include <span>
#include <string>
#include <string_view>

#include "base/Describe.h"
#include "base/math/Vector.h"

namespace platform {
class Texture;
}

// Widgets of developers' panels. They are Dear ImGui's, which may be used beside them, and steps files find them by
// their labels: `tap Next`, `see Seed: 7`.
//
//   if (const gui::Panel panel("Seeds"); panel) {
//     gui::Label("Seed: " + std::to_string(seed));
//     if (gui::Button("Next")) ++seed;
//     gui::Slider("Speed", speed, 0, 2);
//   }
//
// Each returns whether the user has changed or pressed it in this frame. What follows ## in a label isn't shown and
// tells equal labels apart.
namespace platform::gui {

// A window with what is drawn while it lives. False where it is folded up: then nothing needs to be drawn.
class Panel {
 public:
  struct Place {
    // Of the screen, to which it sticks: {1, 0} is the top right one, {0.5f, 0} the middle of the top.
    base::Vector2 corner = {0, 0};
    base::Vector2 offset = {8, 8};  // from there towards the middle, as on a screen of 720 pixels
    float width = 0;                // likewise; 0 for as wide as its content
    bool isFolded = false;          // up to its title, until somebody opens it
  };
  explicit Panel(const std::string& title) : Panel(title, Place()) {}
  Panel(const std::string& title, const Place& place);
  ~Panel();
  Panel(const Panel&) = delete;
  Panel& operator=(const Panel&) = delete;

  explicit operator bool() const { return isOpen; }

 private:
  bool isOpen;
  int exceptions;  // on their way when it was made
};

void Label(const std::string& text);
void Note(const std::string& text);  // steps back, and wraps
void Heading(const std::string& text);
void SameLine();
bool Fold(const std::string& label);  // whether what follows it is to be drawn: folded up at first

bool Button(const std::string& label, float width = 0);
bool Toggle(const std::string& label, bool& value);
bool Slider(const std::string& label, float& value, float min, float max);
bool Slider(const std::string& label, int32_t& value, int32_t min, int32_t max);
bool Number(const std::string& label, float& value);  // typed, or dragged
bool Number(const std::string& label, int32_t& value);
bool TextField(const std::string& label, std::string& value, float width = 0);  // as on a screen of 720 pixels
bool Choice(const std::string& label, int32_t& index, std::span<const std::string> options);
void Picture(std::shared_ptr<Texture> picture, base::Vector2 size);  // in pixels

// A field for all that a described class has, or for a value alone. Types without a description show their name only.
bool Inspector(const std::string& label, const base::Type& type, void* value);
bool Inspector(const base::Type& type, void* object);  // its members, without a frame around them

template <class T>
bool Inspector(T& object) {
  return Inspector(base::TypeOf<T>(), &object);
}

}  // namespace platform::gui
