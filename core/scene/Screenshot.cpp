/*
 * Renders a camera into a texture and blurs it there. The blur works on two smaller textures that
 * swap roles after each pass, then writes the result back over the original. The screenshot keeps
 * its texture between pictures, so a later picture replaces what earlier callers were handed.
 */
#include "core/scene/Screenshot.h"

#include "core/QvLog.h"
#include "platform/input/Screen.h"
#include "platform/render/Material.h"

namespace core {

using platform::RenderTexture;

void KawaseBlur::BlurTexture(const std::shared_ptr<RenderTexture>& texture, float downscaleFactor) try {
  // A screen of 1920 by 1080 with a factor of 0.25 gives 480 by 270. At least one pixel remains,
  // which also keeps the divisions below from dividing by 0.
  const int width = std::max(1, int(float(platform::Screen().Width()) * downscaleFactor));
  const int height = std::max(1, int(float(platform::Screen().Height()) * downscaleFactor));
  auto source = Screenshot::NewRenderTexture(width, height, 0), target = Screenshot::NewRenderTexture(width, height, 0);
  auto& graphics = platform::Graphics::Current();
  graphics.Blit(texture, source);

  platform::Material material(platform::Shader::Find("Custom/KawaseBlur"));
  for (const int offset : {0, 1, 1, 2, 2, 3, 3}) {
    material.SetVector("_Offset", {1 / float(width), 1 / float(height), float(offset), 0});
    target->DiscardContents();
    graphics.Blit(source, target, &material);
    // The newest picture is now in source, which is why the final copy reads from source after the
    // last pass.
    std::swap(source, target);
  }
  texture->DiscardContents();
  graphics.Blit(source, texture);
} catch (...) {
  QvLog::FatalError("Exception during bluring of texture", base::Exception::Current());
}

std::shared_ptr<RenderTexture> Screenshot::TakeScreenShotAndBlur(platform::Camera& uiCamera) {
  if (!blurredTexture || blurredTexture->IsDestroyed()) blurredTexture = NewRenderTexture(24);
  uiCamera.targetTexture = blurredTexture;
  uiCamera.Render();
  // Without this the camera would go on drawing into the texture. A target that it had before the
  // call is not restored.
  uiCamera.targetTexture = nullptr;
  KawaseBlur::BlurTexture(blurredTexture, 0.25f);
  return blurredTexture;
}

void Screenshot::Dispose() {
  // Destroys the texture even while callers still hold pointers to it.
  if (blurredTexture) blurredTexture->Destroy();
  blurredTexture = nullptr;
}

std::shared_ptr<RenderTexture> Screenshot::NewRenderTexture(int width, int height, int depth) {
  auto texture = std::make_shared<RenderTexture>(width, height, depth);
  texture->wrapMode = platform::WrapMode::Clamp;
  texture->filterMode = platform::FilterMode::Bilinear;
  return texture;
}

std::shared_ptr<RenderTexture> Screenshot::NewRenderTexture(int depth) {
  return NewRenderTexture(platform::Screen().Width(), platform::Screen().Height(), depth);
}

}  // namespace core
