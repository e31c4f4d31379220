#pragma once

#include <algorithm>
#include <memory>
#include <vector>

namespace core {

// Holds animations while they run, to stop them one by one or all at once. An animation has an event `OnFinish`, which
// Stop doesn't raise.
template <class Animation>
class AnimationKeeper {
 public:
  void Add(std::shared_ptr<Animation> animation) {
    const std::weak_ptr<Animations> list = animations;
    animation->OnFinish += [list, finished = animation.get()] {
      if (const auto alive = list.lock()) Remove(*alive, finished);
    };
    animations->push_back(std::move(animation));
  }

  // The caller's reference becomes null.
  void StopAndClear(std::shared_ptr<Animation>& animation) {
    if (!animation) return;
    animation->Stop();
    Remove(*animations, animation.get());
    animation = nullptr;
  }

  void StopAll() {
    for (const auto& animation : *animations) animation->Stop();
    animations->clear();
  }

 private:
  using Animations = std::vector<std::shared_ptr<Animation>>;

  static void Remove(Animations& list, Animation* animation) {
    std::erase_if(list, [&](const auto& each) { return each.get() == animation; });
  }

  std::shared_ptr<Animations> animations = std::make_shared<Animations>();  // a finish may come after the keeper's end
};

}  // namespace core
