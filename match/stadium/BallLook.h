#pragma once

namespace football {
class BallControllerView;
}

namespace platform {
class SceneNode;
}

namespace match {

// A ball whose spin can be seen, with its shadow, and a streak of light behind it while it flies fast.
football::BallControllerView& AddBall(platform::SceneNode* parent = nullptr);

}  // namespace match
