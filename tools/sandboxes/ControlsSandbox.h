#pragma once

namespace tools {

// The gallery of the UI's controls, drawn by any of the means that there are: `developer controls --size 1080x1920`.
// What one of them shows wrongly can be compared with the others.
void LoadControlsSandbox();

}  // namespace tools
