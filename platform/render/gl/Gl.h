#pragma once

// The functions of OpenGL 3.3. Only the files of this folder include this.
#define GL_GLEXT_PROTOTYPES
#include <GL/glcorearb.h>

#include <memory>
#include <mutex>
#include <utility>
#include <vector>

namespace platform {

// Objects of the graphics card can only be deleted on its thread and while its context lives. Their owners end at any
// time and on any thread, so they throw the objects in here, and the device empties it once a frame.
class GlBin {
 public:
  using Delete = void (*)(GLuint object);

  void Throw(GLuint object, Delete remove) {
    const std::lock_guard lock(mutex);
    objects.push_back({object, remove});
  }

  void Empty() {
    std::vector<std::pair<GLuint, Delete>> thrown;
    {
      const std::lock_guard lock(mutex);
      thrown.swap(objects);
    }
    for (const auto& [object, remove] : thrown) remove(object);
  }

 private:
  std::mutex mutex;
  std::vector<std::pair<GLuint, Delete>> objects;
};

// An object of the graphics card with its one owner.
class GlObject {
 public:
  GlObject() = default;
  GlObject(const std::shared_ptr<GlBin>& bin, GLuint object, GlBin::Delete remove)
      : bin(bin), object(object), remove(remove) {}
  GlObject(GlObject&& other) noexcept { *this = std::move(other); }
  GlObject& operator=(GlObject&& other) noexcept {
    std::swap(bin, other.bin);
    std::swap(object, other.object);
    std::swap(remove, other.remove);
    return *this;
  }
  ~GlObject() {
    if (const auto alive = bin.lock(); alive && object != 0) alive->Throw(object, remove);
  }

  operator GLuint() const { return object; }

  static GlObject Texture(const std::shared_ptr<GlBin>& bin);
  static GlObject Buffer(const std::shared_ptr<GlBin>& bin);
  static GlObject VertexArray(const std::shared_ptr<GlBin>& bin);
  static GlObject Framebuffer(const std::shared_ptr<GlBin>& bin);
  static GlObject Renderbuffer(const std::shared_ptr<GlBin>& bin);

 private:
  std::weak_ptr<GlBin> bin;
  GLuint object = 0;
  GlBin::Delete remove = nullptr;
};

}  // namespace platform
