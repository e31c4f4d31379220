/*
 * Turns characters that already have their places into quads, gathered in meshes by texture. A
 * text starts with Begin, passes its characters through AddGlyph or AddSprite and finishes with
 * End. Those two set the corners of the character and, where there is something to draw, take a
 * mesh from MeshOf and let Add append the quad. The TextInfo given to Begin is written to until
 * End, so it has to live that long.
 */
#include "platform/text/TextMeshes.h"

#include "platform/render/Material.h"

namespace platform {
namespace {

// A point 30 above the base line moves 6 to the right, one 10 below it moves 2 to the left.
constexpr float Slant = 0.2f;         // of italic letters
constexpr float BoldDilation = 0.2f;  // in ranges of the glyph's picture
constexpr float SpriteGap = 0.05f;    // on both sides
constexpr float SpriteHeight = 1.0f, SpriteBottom = -0.14f;

Color32 Faded(Color32 color) { return {255, 255, 255, color.a}; }

// Texts that look alike share a material, so that they can be drawn at once.
std::shared_ptr<Material> FindMaterial(const std::shared_ptr<Texture>& texture, bool isSprite,
                                       const TextEffects& effects) {
  struct Known {
    std::shared_ptr<Texture> texture;
    bool isSprite;
    TextEffects effects;
    std::shared_ptr<Material> material;
  };
  // The entries hold their textures, so a new texture can't turn up at the address of a listed one
  // and match by mistake.
  static std::vector<Known> known;
  for (const Known& entry : known)
    if (entry.texture == texture && entry.isSprite == isSprite && entry.effects == effects &&
        !entry.material->IsDestroyed())
      return entry.material;

  constexpr size_t Many = 64;
  // A count of 1 means that the list alone still holds the material. While its materials are in
  // use, the list may grow beyond the limit.
  if (known.size() >= Many) std::erase_if(known, [](const Known& entry) { return entry.material.use_count() == 1; });

  auto material = std::make_shared<Material>(Shader::Find(isSprite ? "Shaders/GUIMain.shader" : "Shaders/Text.shader"));
  material->name = texture->name;
  material->SetMainTexture(texture);
  if (!isSprite) {
    material->SetFloat("_FaceDilation", effects.faceDilation);
    if (effects.hasOutline) material->EnableKeyword("OUTLINE_ON");
    material->SetFloat("_OutlineWidth", effects.outlineWidth);
    material->SetColor("_OutlineColor", effects.outlineColor);
    if (effects.hasUnderlay) material->EnableKeyword("UNDERLAY_ON");
    material->SetVector("_UnderlayOffset", {effects.underlayOffset.x, effects.underlayOffset.y, 0, 0});
    material->SetColor("_UnderlayColor", effects.underlayColor);
  }
  known.push_back({texture, isSprite, effects, material});
  return material;
}

}  // namespace

// A picture of 64 by 32 gives 2 + 0.1 = 2.1. Without a height the pen stays, and nothing is
// divided by zero.
float SpriteAdvance(const SpriteSheet::Sprite& sprite) {
  return sprite.height > 0 ? sprite.width / sprite.height * SpriteHeight + 2 * SpriteGap : 0;
}

void TextMeshes::Begin(TextInfo& to, const TextEffects& look) {
  info = &to;
  effects = look;
  used.clear();
  for (TextMesh& mesh : info->meshes) {
    mesh.vertices.clear();
    mesh.triangles.clear();
    mesh.uvs.clear();
    mesh.uv2s.clear();
    mesh.colors.clear();
  }
}

void TextMeshes::End() {
  // Drops the meshes that an earlier text needed and this one did not.
  info->meshes.resize(used.size());
  for (TextMesh& mesh : info->meshes) mesh.vertexCount = int32_t(mesh.vertices.size());
}

// used[i] describes meshes[i]; meshes beyond the end of used are left over from before and are
// taken again. The reference holds until the next call, which may move the meshes.
TextMesh& TextMeshes::MeshOf(const std::shared_ptr<Texture>& texture, bool isSprite) {
  for (size_t i = 0; i < used.size(); ++i)
    if (used[i].texture == texture && used[i].isSprite == isSprite) return info->meshes[i];
  used.push_back({texture, isSprite});
  if (info->meshes.size() < used.size()) info->meshes.emplace_back();
  TextMesh& mesh = info->meshes[used.size() - 1];
  // Pictures are looked up without effects, so texts with different effects can still share their
  // material.
  mesh.material = FindMaterial(texture, isSprite, isSprite ? TextEffects() : effects);
  return mesh;
}

void TextMeshes::AddGlyph(CharacterInfo& character, const ShapedCharacter& shape, const TextStyle& style,
                          float textSize) {
  const float size = character.size;
  if (!shape.glyph || !shape.glyph->page) {
    character.bottomLeft = {character.origin, character.descender};
    character.topLeft = {character.origin, character.ascender};
    character.topRight = {character.xAdvance, character.ascender};
    character.bottomRight = {character.xAdvance, character.descender};
    return;
  }

  const Glyph& glyph = shape.glyph->ForSize(size);
  // Raising goes by the text's size, not by the character's own, which may differ.
  const float baseLine = character.baseLine + style.raised * textSize;
  const base::Vector2 pen = {character.origin + shape.x * size, baseLine + shape.y * size};
  const base::Vector2 min = pen + base::Vector2{glyph.left, glyph.bottom} * size;
  const base::Vector2 max = pen + base::Vector2{glyph.right, glyph.top} * size;
  const float slant = style.isItalic ? Slant : 0;
  character.isVisible = true;
  // The corners leave out the margin. Add leans the larger quad by the same factor around the same
  // base line, so the two stay aligned.
  character.bottomLeft = {min.x + slant * (min.y - baseLine), min.y};
  character.topLeft = {min.x + slant * (max.y - baseLine), max.y};
  character.topRight = {max.x + slant * (max.y - baseLine), max.y};
  character.bottomRight = {max.x + slant * (min.y - baseLine), min.y};

  const base::Vector2 margin = {glyph.margin * size, glyph.margin * size};
  Add(MeshOf(glyph.page, false), {.min = min - margin,
                                  .max = max + margin,
                                  .uvMin = glyph.uvMin,
                                  .uvMax = glyph.uvMax,
                                  .slant = slant,
                                  .slantFrom = baseLine,
                                  .second = {style.isBold ? BoldDilation : 0, glyph.range},
                                  .color = character.color});
}

void TextMeshes::AddSprite(CharacterInfo& character, const SpriteSheet& sheet, int32_t index, bool isItalic) {
  const SpriteSheet::Sprite& sprite = sheet.sprites[size_t(index)];
  const float size = character.size;
  // The picture is not skewed but moved by what a letter leans at the picture's middle: 0.2 *
  // (-0.14 + 0.5) = 0.072 of the size, or 3.6 at size 50.
  const float lean = isItalic ? Slant * (SpriteBottom + SpriteHeight / 2) * size : 0;  // halfway between the letters
  const base::Vector2 min = {character.origin + SpriteGap * size + lean, character.baseLine + SpriteBottom * size};
  // Where the pen moved by SpriteAdvance, taking off both gaps keeps the proportions: at size 50,
  // a picture of 64 by 32 becomes 105 - 5 = 100 wide and 50 high.
  const base::Vector2 max = {character.xAdvance - SpriteGap * size + lean, min.y + SpriteHeight * size};
  character.isVisible = true;
  character.bottomLeft = min;
  character.topLeft = {min.x, max.y};
  character.topRight = max;
  character.bottomRight = {max.x, min.y};

  const auto width = float(sheet.texture->Width()), height = float(sheet.texture->Height());
  Add(MeshOf(sheet.texture, true),
      {.min = min,
       .max = max,
       .uvMin = {sprite.left / width, sprite.bottom / height},
       .uvMax = {(sprite.left + sprite.width) / width, (sprite.bottom + sprite.height) / height},
       .color = Faded(character.color)});
}

void TextMeshes::Add(TextMesh& mesh, const Quad& quad) {
  // Has to be read before the vertices are added. For the second quad it is 4, which makes the
  // triangles 4 5 6 and 6 7 4.
  const auto first = int32_t(mesh.vertices.size());
  const float low = quad.slant * (quad.min.y - quad.slantFrom), high = quad.slant * (quad.max.y - quad.slantFrom);
  mesh.vertices.insert(mesh.vertices.end(), {{quad.min.x + low, quad.min.y, 0},
                                             {quad.min.x + high, quad.max.y, 0},
                                             {quad.max.x + high, quad.max.y, 0},
                                             {quad.max.x + low, quad.min.y, 0}});
  mesh.uvs.insert(mesh.uvs.end(), {quad.uvMin, {quad.uvMin.x, quad.uvMax.y}, quad.uvMax, {quad.uvMax.x, quad.uvMin.y}});
  mesh.uv2s.insert(mesh.uv2s.end(), 4, quad.second);
  mesh.colors.insert(mesh.colors.end(), 4, quad.color);
  mesh.triangles.insert(mesh.triangles.end(), {first, first + 1, first + 2, first + 2, first + 3, first});
}

}  // namespace platform
