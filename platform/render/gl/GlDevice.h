#pragma once

#include "platform/render/RenderDevice.h"
#include "platform/render/gl/GlMeshes.h"
#include "platform/render/gl/GlPrograms.h"
#include "platform/render/gl/GlTextures.h"
#include "platform/render/gl/OffScreenContext.h"

namespace platform {

// Draws with OpenGL 3.3. The screen is a texture of its own, so that a window and a picture without one look the same.
class GlDevice : public RenderDevice {
 public:
  // Without a window it makes its own context; otherwise the window's has to be current.
  GlDevice(bool hasWindow, int32_t width, int32_t height);
  ~GlDevice() override;

  void Resize(int32_t width, int32_t height) override;
  void Draw(const View& view, std::span<const Drawing* const> drawings) override;
  void Blit(const std::shared_ptr<Texture>& source, const std::shared_ptr<RenderTexture>& target,
            const Material* material) override;
  Picture Read(const RenderTexture* texture) override;
  void Present(int32_t width, int32_t height) override;
  GraphicsFacts Facts() const override;

 private:
  void Clear(const View& view);
  void DrawSky(const View& view, const base::Matrix4& worldToClip);
  void DrawMesh(const Drawing& drawing, const base::Matrix4& worldToClip);
  void UploadBones(const Drawing& drawing);
  const GlProgram* Use(const Material& material, bool hasBones);

  std::unique_ptr<OffScreenContext> context;  // goes last
  std::shared_ptr<GlBin> bin = std::make_shared<GlBin>();
  GlTextures textures{bin};
  GlMeshes meshes{bin};
  GlPrograms programs;
  GlObject bones;
  std::shared_ptr<RenderTexture> screen;
  std::shared_ptr<Mesh> square;  // from (0, 0) to (1, 1)
  base::Vector3 cameraPosition;  // of the view that is being drawn
  base::Vector2 viewSize;        // in pixels
};

}  // namespace platform
