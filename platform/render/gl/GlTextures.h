#pragma once

#include "platform/render/MaskTexture.h"
#include "platform/render/Texture.h"
#include "platform/render/gl/Gl.h"
#include "platform/render/gl/ShownMesh.h"

namespace platform {

struct CardPicture;
struct GlTexture;

// Brings textures to the graphics card when they are drawn, and again when they changed.
class GlTextures {
 public:
  explicit GlTextures(std::shared_ptr<GlBin> bin);

  void BeginView();

  // Binds the texture for shaders to read; what stands in for none is white, or clear.
  void Bind(int unit, const Texture* texture, bool clearIfNone = false);

  // What the next textures are for; null where nothing is known of it. Pictures are held as large as it shows them.
  void SetShownMesh(const ShownMesh* value) { shownMesh = value; }

  // Makes it what is drawn into.
  void DrawInto(const RenderTexture& texture);

  // What to read the texture's pixels from.
  GLuint FramebufferOf(const RenderTexture& texture);

 private:
  GlTexture& Fetch(const Texture& texture);
  bool Stream(const Texture& texture, GlTexture& held);  // false while nothing of its file has come
  void MakeRoom();
  void Upload(const CardPicture& picture, const Texture& texture, GlTexture& held);
  void UploadMask(const MaskTexture& texture, GlTexture& held);
  void Resolve(GlTexture& held, const Texture& texture);
  void MakeTarget(const RenderTexture& texture, GlTexture& held);

  std::shared_ptr<GlBin> bin;
  Texture white;
  Texture clear;
  std::vector<std::weak_ptr<GlTexture>> fromFiles;
  const ShownMesh* shownMesh = nullptr;
  int view = 0;
  size_t uploadedInView = 0;  // bytes of pictures
};

}  // namespace platform
