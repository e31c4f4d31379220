#pragma once

#include "platform/render/Renderer.h"
#include "platform/text/TextLayout.h"

namespace platform {

// A text in the scene. The middle of its box lies at the node; without a box, the middle of the text.
class TextRenderer : public Renderer {
 public:
  explicit TextRenderer(std::string text = "", TextSettings settings = {});

  const std::string& Text() const { return text; }
  void SetText(std::string value);
  const TextSettings& Settings() const { return settings; }
  void SetSettings(TextSettings value);

  base::Vector2 pivot = {0.5f, 0.5f};  // the place in the box that lies at the node, from its bottom left
  float unitsPerPixel = 0.1f;          // how large a pixel of the text's size is in the scene

  const TextInfo& Info();

  // One for each material, in the node's space. Its own material, if it has one, takes the place of the font's.
  void AddDrawings(const View& view, std::vector<Drawing>& drawings) override;

 private:
  void Refresh();

  std::string text;
  TextSettings settings;
  TextLayout layout;
  std::vector<std::unique_ptr<Mesh>> meshes;
  bool isOutdated = true;
};

// Copies the glyphs of a text into a mesh.
void CopyTo(Mesh& mesh, const TextMesh& glyphs);

}  // namespace platform
