#include "ui/render/PictureDownloads.h"

#include "platform/network/HttpClient.h"
#include "platform/render/Texture.h"
#include "ui/render/ResourceResolver.h"
#include "ui/tree/Control.h"

namespace ui {

PictureDownloads::~PictureDownloads() = default;

void PictureDownloads::Request(const std::string& address, Control& waiting) {
  const auto [place, isNew] = pending.try_emplace(address);
  auto& controls = place->second.waiting;
  const auto isSame = [&](const std::weak_ptr<Control>& each) { return each.lock().get() == &waiting; };
  if (std::none_of(controls.begin(), controls.end(), isSame)) controls.push_back(Weak(&waiting));
  if (isNew)
    place->second.transfer = platform::Http().Send(
        {.address = address}, [this, address](platform::HttpTransfer& transfer) { Finish(address, transfer); });
}

void PictureDownloads::Finish(const std::string& address, platform::HttpTransfer& transfer) {
  const auto finished = pending.extract(address);
  if (finished.empty() || transfer.Error() != platform::HttpError::None) return;
  const std::string& body = transfer.Body();
  const auto texture = platform::Texture::Decode(std::as_bytes(std::span(body.data(), body.size())), address);
  if (!texture) return;
  resources.CacheResource(address, texture);
  resources.GetImageData(address)->originalSize = {float(texture->Width()), float(texture->Height())};
  for (const auto& control : finished.mapped().waiting)
    if (const auto alive = control.lock()) alive->Invalidate();
}

}  // namespace ui
