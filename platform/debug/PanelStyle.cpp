/*
 * Sets the look of Dear ImGui panels and loads the fonts for them. StylePanels fills a style with
 * sizes meant for scale 1, multiplies them, and then takes nearly all its colours from three tints
 * that differ only in alpha. LoadPanelFonts refills an atlas with one typeface in two sizes. The
 * two share nothing but the scale, which both have to get alike so that text fits the boxes around
 * it.
 */
#include "platform/debug/PanelStyle.h"

#include <imgui/imgui.h>

#include "base/Rounding.h"
#include "platform/storage/Folders.h"

namespace platform {
namespace {

constexpr float FontPixels = 15;
constexpr const char* FontFile = "Resources/Fonts/NeusaNextStd/neusa next std compact medium 36453 SDF.ttf";

ImVec4 Ink(float alpha) { return {0.05f, 0.07f, 0.1f, alpha}; }
ImVec4 Light(float alpha) { return {0.75f, 0.85f, 1, alpha}; }
ImVec4 Accent(float alpha) { return {0.25f, 0.62f, 1, alpha}; }

}  // namespace

void StylePanels(ImGuiStyle& style, float scale) {
  // Starting from a fresh style keeps scales from piling up: calls with 2 and then 1.5 give 1.5
  // times the sizes, not 3 times.
  style = ImGuiStyle();
  style.WindowPadding = {10, 8};
  style.FramePadding = {8, 4};
  style.ItemSpacing = {8, 6};
  style.WindowRounding = 6;
  style.ChildRounding = style.PopupRounding = style.FrameRounding = style.GrabRounding = style.TabRounding = 4;
  style.ScrollbarSize = 12;
  style.WindowBorderSize = style.PopupBorderSize = 1;
  style.WindowMenuButtonPosition = ImGuiDir_Right;  // folds them up
  // Multiplies what the style holds by now, so a size set below this line would stay as it is at
  // scale 1.
  style.ScaleAllSizes(scale);

  ImVec4* colors = style.Colors;
  colors[ImGuiCol_Text] = {0.93f, 0.95f, 0.98f, 1};
  colors[ImGuiCol_TextDisabled] = Light(0.55f);
  colors[ImGuiCol_WindowBg] = Ink(0.9f);
  colors[ImGuiCol_PopupBg] = Ink(0.96f);
  colors[ImGuiCol_ChildBg] = {0, 0, 0, 0};
  colors[ImGuiCol_Border] = Light(0.14f);
  colors[ImGuiCol_FrameBg] = Light(0.1f);
  colors[ImGuiCol_FrameBgHovered] = Light(0.18f);
  colors[ImGuiCol_FrameBgActive] = Light(0.26f);
  colors[ImGuiCol_TitleBg] = colors[ImGuiCol_TitleBgActive] = Ink(0.92f);
  colors[ImGuiCol_TitleBgCollapsed] = Ink(0.7f);
  colors[ImGuiCol_MenuBarBg] = Ink(0.92f);
  colors[ImGuiCol_ScrollbarBg] = {0, 0, 0, 0};
  colors[ImGuiCol_ScrollbarGrab] = Light(0.2f);
  colors[ImGuiCol_CheckMark] = colors[ImGuiCol_SliderGrab] = Accent(1);
  colors[ImGuiCol_SliderGrabActive] = Accent(0.8f);
  colors[ImGuiCol_Button] = Light(0.14f);
  colors[ImGuiCol_ButtonHovered] = Accent(0.55f);
  colors[ImGuiCol_ButtonActive] = Accent(0.85f);
  colors[ImGuiCol_Header] = Light(0.12f);
  colors[ImGuiCol_HeaderHovered] = Accent(0.45f);
  colors[ImGuiCol_HeaderActive] = Accent(0.7f);
  colors[ImGuiCol_Separator] = Light(0.14f);
  colors[ImGuiCol_Tab] = colors[ImGuiCol_TabUnfocused] = Light(0.08f);
  colors[ImGuiCol_TabActive] = colors[ImGuiCol_TabUnfocusedActive] = Accent(0.5f);
  colors[ImGuiCol_TabHovered] = Accent(0.65f);
  colors[ImGuiCol_TextSelectedBg] = Accent(0.4f);
}

void LoadPanelFonts(ImFontAtlas& atlas, float scale) {
  // Pairs of first and last character, closed by 0; a single character is a pair of itself, as
  // 0x20AC is. The array is static because the atlas keeps only the pointer and reads it when it
  // is built.
  static const ImWchar Ranges[] = {0x20, 0x24F, 0x370, 0x3FF, 0x2010, 0x203A, 0x20AC, 0x20AC, 0x2190, 0x2199, 0};
  const Path file = ShippedFolder() / FontFile;
  atlas.Clear();
  // At scale 1 this asks for 15 and 27 pixels before rounding. The order of the sizes is the order
  // of the fonts in the atlas, and callers count on the large one being second.
  for (const float size : {1.0f, 1.8f})
    atlas.AddFontFromFileTTF(file.c_str(), float(base::ToNearestEven(FontPixels * size * scale)), nullptr, Ranges);
}

}  // namespace platform
