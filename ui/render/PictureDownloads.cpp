/*
 * Gathers the controls that wait for a picture under its address. An entry in `pending` means that
 * a download is under way: the first request starts it, later ones only join. Finish takes the
 * entry out whatever the result, which lets a failed address be asked for again.
 */
#include "ui/render/PictureDownloads.h"

#include "content/download/DownloadManager.h"
#include "platform/render/Texture.h"
#include "ui/render/ResourceResolver.h"
#include "ui/tree/Control.h"

namespace ui {

void PictureDownloads::Request(const std::string& address, Control& waiting) {
  const auto& manager = content::DownloadManager::I();
  if (!manager) return;
  const auto [place, isNew] = pending.try_emplace(address);
  auto& controls = place->second;
  const auto isSame = [&](const std::weak_ptr<Control>& each) { return each.lock().get() == &waiting; };
  if (std::none_of(controls.begin(), controls.end(), isSame)) controls.push_back(Weak(&waiting));
  if (!isNew) return;

  // The callbacks hold this weakly and test it before they touch `this`, which may be gone by
  // then.
  const std::weak_ptr<void> alive = life;
  manager->Download(address)
      ->OnSuccess([this, alive, address](const content::Downloaded& item) {
        if (!alive.expired()) Finish(address, item->LoadAsTexture());
      })
      .OnFailOrCancel([this, alive, address] {
        if (!alive.expired()) Finish(address, nullptr);
      });
}

void PictureDownloads::Finish(const std::string& address, const std::shared_ptr<platform::Texture>& texture) {
  const auto finished = pending.extract(address);
  if (!texture || finished.empty()) return;
  resources.CacheResource(address, texture);
  // Image data made before the picture came may say 100 by 100. For a texture of 640 by 480 this
  // corrects it in place, so holders of the shared object see the new size.
  resources.GetImageData(address)->originalSize = {float(texture->Width()), float(texture->Height())};
  for (const auto& control : finished.mapped())
    if (const auto alive = control.lock()) alive->Invalidate();
}

}  // namespace ui
