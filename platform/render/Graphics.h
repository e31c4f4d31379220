#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "base/math/Color.h"
#include "base/math/Matrix.h"
#include "base/math/Rect.h"

namespace platform {

class Material;
class Mesh;
class RenderDevice;
class RenderTexture;
class Texture;
struct Picture;

enum class ClearFlags : int32_t { Skybox = 1, SolidColor = 2, Depth = 3, Nothing = 4 };

// Of the graphics card. Nothing is known while only recording.
struct GraphicsFacts {
  std::string name = "None";
  std::string vendor = "None";
  int32_t memoryMegabytes = 0;  // 0 where the driver doesn't tell
  int32_t shaderLevel = 0;      // 33 for version 3.3
};

// Where a picture is taken from, and what it is drawn into. Cameras make it.
struct View {
  base::Matrix4 worldToCamera;
  base::Matrix4 projection;
  base::Rect pixels;  // counted from the bottom left of the target
  ClearFlags clear = ClearFlags::SolidColor;
  base::Color background = {0, 0, 0, 1};
  std::shared_ptr<RenderTexture> target;  // none: the screen
};

// One mesh with one material at one place. What it points to must live until it is drawn.
struct Drawing {
  const Mesh* mesh = nullptr;
  const Material* material = nullptr;
  base::Matrix4 localToWorld;
  int32_t sortingOrder = 0;
  std::span<const base::Matrix4> bones;  // local to world, of a mesh that bones move
  std::string_view name;                 // for whoever reads the record
};

// What the recording device notes of a drawing.
struct RecordedDrawing {
  std::string name;
  std::string mesh;
  std::string material;
  std::string shader;
  int32_t triangles = 0;
  int32_t sortingOrder = 0;
  int32_t stencil = 0;           // the value that the stencil is compared with
  int32_t stencilOperation = 0;  // 0 keeps it, 3 adds one, 4 takes one away
};

// Draws on a graphics card, or only notes what would be drawn. One exists at a time, made by the host.
//
// A host without a window starts with the recording device and loses next to nothing by it. The first picture that is
// asked for switches to the real device, which draws off-screen; what render textures held before is lost then.
// A window's host makes its context current on this thread first, and shows what was drawn with Present.
class Graphics {
 public:
  enum class Device : int32_t { Recording, OffScreen, Window };

  Graphics(Device device, int32_t width, int32_t height);
  ~Graphics();
  Graphics(const Graphics&) = delete;
  Graphics& operator=(const Graphics&) = delete;

  static Graphics& Current();  // throws where there is none
  static bool Exists();

  int32_t Width() const { return width; }
  int32_t Height() const { return height; }
  void Resize(int32_t width, int32_t height);

  // The lower sorting order is drawn first. Of equal orders the opaque come first, then the others from the farthest
  // to the nearest, then as they were given. The stencil is empty at the start of each view.
  void Draw(const View& view, std::span<const Drawing> drawings);

  // Copies the source over the whole target, through the material if there is one, whose "_MainTex" it becomes.
  // A target of none is the screen.
  void Blit(const std::shared_ptr<Texture>& source, const std::shared_ptr<RenderTexture>& target,
            const Material* material = nullptr);

  // The screen's picture as it was drawn last, and that of a render texture.
  Picture Screenshot();
  Picture Read(const RenderTexture& texture);

  // Copies the screen's picture into the window, stretched to its size. The host swaps its buffers afterwards.
  void Present(int32_t windowWidth, int32_t windowHeight);

  // Goes over to the real device. Nothing happens where it is in use already.
  void UseRealDevice();
  bool IsRecording() const;
  GraphicsFacts Facts() const;

  // What was drawn since BeginFrame, in its order, whatever the device.
  std::span<const RecordedDrawing> Recorded() const;
  void BeginFrame();

 private:
  void Sort(const View& view, std::span<const Drawing> drawings);
  void Record(const Drawing& drawing);

  int32_t width;
  int32_t height;
  std::unique_ptr<RenderDevice> device;  // none while it only records

  struct Sorted {
    const Drawing* drawing;
    bool isTransparent;
    float distance;  // the farther, the earlier
  };
  std::vector<Sorted> sorting;
  std::vector<const Drawing*> sorted;
  std::vector<RecordedDrawing> records;  // keep their memory from frame to frame
  size_t recordCount = 0;
};

}  // namespace platform
