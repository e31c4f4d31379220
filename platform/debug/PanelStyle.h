#pragma once

struct ImGuiStyle;
struct ImFontAtlas;

namespace platform {

// How developers' panels look: dark, translucent, in one size of type. The scale is 1 on a window 720 pixels high.
void StylePanels(ImGuiStyle& style, float scale);
// The second font of the atlas is the same in large, for texts over the scene.
void LoadPanelFonts(ImFontAtlas& atlas, float scale);

}  // namespace platform
