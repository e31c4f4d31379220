#pragma once

#include "platform/render/ParticleSystem.h"
#include "platform/scene/SceneNode.h"

namespace screens {

// What flies out of an opened pack, or to a wallet: all particle systems of its node. It is drawn in the order of the
// control that shows it.
class PackOpeningVfxView : public platform::Component {
 public:
  void SetTexture(const std::shared_ptr<platform::Texture>& texture) {
    for (auto* particles : ParticleSystems()) particles->OwnMaterial().SetMainTexture(texture);
  }

  // A burst that has just gone off goes off anew.
  void SetParticleAmount(int32_t amount) {
    for (auto* particles : ParticleSystems()) {
      particles->burstCount = amount;
      if (particles->IsActive()) particles->Play();
    }
  }

 private:
  std::vector<platform::ParticleSystem*> ParticleSystems() const {
    return Node().GetComponentsOfTree<platform::ParticleSystem>(true);
  }
};

}  // namespace screens
