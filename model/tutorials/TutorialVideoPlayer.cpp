#include "model/tutorials/TutorialVideoPlayer.h"

#include "platform/render/Renderer.h"
#include "platform/render/Texture.h"
#include "platform/scene/SceneNode.h"

namespace model {

void TutorialVideoPlayer::LoadAndPlayVideo(int32_t index, bool looping, float delay) {
  KeepLastPicture();
  isLooping = looping;
  delayRestartTime = delay;
  loadedVideo = true;
  PlayVideoClip(tutorialClips.at(size_t(index)));
}

// The player may already draw the next clip over its own picture.
void TutorialVideoPlayer::KeepLastPicture() {
  if (Node().ChildCount() == 0) return;
  auto* const quad = Node().Child(0).GetComponent<platform::Renderer>();
  const auto shown = quad ? quad->OwnMaterial().MainTexture() : nullptr;
  if (shown) quad->OwnMaterial().SetMainTexture(std::make_shared<platform::Texture>(shown->Pixels()));
}

}  // namespace model
