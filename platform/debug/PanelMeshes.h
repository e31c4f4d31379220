#pragma once

#include <memory>
#include <vector>

#include "platform/render/Mesh.h"
#include "platform/render/Texture.h"

struct ImDrawCmd;
struct ImDrawData;
struct ImDrawList;
struct ImFontAtlas;

namespace platform {

class Material;

// Turns Dear ImGui's lists into meshes for our renderer: one for each run of equal pictures, mostly one in all. Where a
// widget is cut off stands in its vertices.
class PanelMeshes {
 public:
  PanelMeshes();
  ~PanelMeshes();

  void SetFontPicture(ImFontAtlas& atlas);
  void* Add(std::shared_ptr<Texture> picture);  // good until they are dropped
  void DropPictures() { pictures.resize(1); }

  void SetStale() { isStale = true; }
  void Draw(const ImDrawData* data);  // without data, what it drew last

 private:
  struct Batch {
    std::shared_ptr<Texture> picture;
    std::vector<base::Vector3> positions;
    std::vector<base::Vector2> uvs;
    std::vector<base::Color> colors;
    std::vector<base::Vector4> clips;
    std::vector<int32_t> triangles;
    Mesh mesh;
    std::shared_ptr<Material> material;
  };

  void Convert(const ImDrawData& data);
  Batch& BatchFor(const std::shared_ptr<Texture>& picture);
  static void Append(Batch& batch, const ImDrawList& list, const ImDrawCmd& command);

  std::vector<std::shared_ptr<Texture>> pictures;  // by their ids; the first one is the font's
  std::vector<std::unique_ptr<Batch>> batches;     // keep their memory from frame to frame
  size_t batchCount = 0;
  bool isStale = false;
};

}  // namespace platform
