#pragma once

#include "platform/text/FontFace.h"
#include "platform/text/RichText.h"

namespace platform {

// How far the pen moves over a picture in a text, in parts of the text's size.
float SpriteAdvance(const SpriteSheet::Sprite& sprite);

// Writes the meshes of a text, one for each texture, and the corners of its characters.
class TextMeshes {
 public:
  void Begin(TextInfo& info, const TextEffects& effects);
  void AddGlyph(CharacterInfo& character, const ShapedCharacter& shape, const TextStyle& style, float textSize);
  void AddSprite(CharacterInfo& character, const SpriteSheet& sheet, int32_t sprite, bool isItalic);
  void End();

 private:
  struct Quad {
    base::Vector2 min, max;
    base::Vector2 uvMin, uvMax;
    float slant = 0;  // how far to the right each unit of height goes
    float slantFrom = 0;
    base::Vector2 second;  // the second texture coordinates
    Color32 color;
  };
  TextMesh& MeshOf(const std::shared_ptr<Texture>& texture, bool isSprite);
  static void Add(TextMesh& mesh, const Quad& quad);

  TextInfo* info = nullptr;
  TextEffects effects;
  struct Used {
    std::shared_ptr<Texture> texture;
    bool isSprite;
  };
  std::vector<Used> used;  // for each mesh
};

}  // namespace platform
