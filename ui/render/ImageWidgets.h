#pragma once

#include <array>
#include <vector>

#include "ui/controls/Image.h"
#include "ui/render/GeometryParts.h"
#include "ui/render/UiWidget.h"

namespace ui {

struct FoundPicture;
struct ImageData;

// How a picture lies in its control.
struct ImageFitting {
  UiSize originalImageSize;  // in its own pixels, with what lies around its core
  Offsets coreOffsets;       // what that is: the core alone fills the control
  UiSize clippedSize;        // the part that is shown, if the control asks for that
  ImageFittingMode mode = ImageFittingMode::Stretch;
  Alignment alignment = Alignment::MiddleCenter;
  FlipDirection flipDirection = FlipDirection::None;
  float progress = 1;  // cuts it off on the right
  Offsets crop;        // what isn't drawn at each side of the control

  friend bool operator==(const ImageFitting&, const ImageFitting&) = default;
};

// Draws the picture of an Image. Its bridge hands in how it looks and then calls UpdateImageFitting.
class ImageBaseWidget : public UiWidget {
 public:
  void Show(const Image& image, const FoundPicture& picture);  // does all of that
  void SetFitting(const ImageFitting& value);
  void SetCustomUvs(std::span<const UiVector2> value);  // its place in the texture, as ImageData gives it
  void SetBorderRadius(float pixels);
  void SetGrayscale(float value);
  virtual bool UpdateImageFitting();  // false when nothing was to be done

  UiVector3 CalculatedOffset() const { return calculatedOffset; }  // of what is drawn, in the control
  UiSize CalculatedSize() const { return calculatedSize; }

  ClippingRole Clipping() const override;

 protected:
  void OnInit() override;
  void OnSizeChanged() override { isFittingDirty = true; }
  UiBounds DrawnBounds() const override { return UiBounds::At(calculatedOffset, calculatedSize); }
  void SetCalculated(UiVector3 offset, UiSize size);
  // Whether what lies around the core grows with it.
  virtual bool ShouldStretchCoreHorizontal() const { return true; }
  virtual bool ShouldStretchCoreVertical() const { return true; }

  UiVector2 Shape() const;  // width to height, and the radius as a part of the shorter side

  ImageFitting fitting;
  std::vector<UiVector2> customUvs;
  float borderRadius = 0, grayscale = 0;
  bool isFittingDirty = true;

  UiVector3 calculatedOffset;
  UiSize calculatedSize;
  Offsets calculatedCoreOffsets;
  UiSize calculatedCoreSize;
  float maxX = 0;  // where progress cuts it off
};

// A picture as a grid of Side by Side vertices.
template <size_t Side>
class GridWidget : public ImageBaseWidget {
 protected:
  static constexpr size_t Count = Side * Side;
  using Lines = std::array<float, Side>;
  virtual Lines Columns() const = 0;
  virtual Lines Rows() const = 0;

  std::span<const UiVector3> GetVertices() override;
  std::span<const UiVector2> GetUvs() override;
  std::span<const UiVector2> GetUv2s() override;  // where each vertex lies in the picture, from 0 to 1
  std::span<const UiVector2> GetUv3s() override { return Fill(uvs3, Shape()); }
  std::span<const UiVector2> GetUv4s() override { return Fill(uvs4, {0, grayscale}); }

 private:
  using Points = std::array<UiVector2, Count>;
  static std::span<const UiVector2> Fill(Points& points, UiVector2 value) {
    points.fill(value);
    return points;
  }

  std::array<UiVector3, Count> vertices;
  Points uvs, uvs2, uvs3, uvs4;
};

class SpriteWidget : public GridWidget<2> {
 protected:
  UiBounds DrawnBounds() const override;  // without what is cropped
  Lines Columns() const override { return {DrawnBounds().Left(), DrawnBounds().Right()}; }
  Lines Rows() const override { return {DrawnBounds().Top(), DrawnBounds().Bottom()}; }
  std::span<const UiVector2> GetUvs() override;
  std::span<const int32_t> GetTriangles() override { return GeometryParts::TrianglesSprite; }

 private:
  std::array<UiVector2, 4> croppedUvs;
};

// A picture whose borders keep their size while its middle stretches.
class SlicedSpriteWidget : public GridWidget<4> {
 public:
  void SetSlices(const ImageData& data, const Image& image);
  void SetSlices(const Offsets& value);  // the borders, in the picture's pixels
  void SetExcludeCenter(bool value);
  bool UpdateImageFitting() override;

 protected:
  void OnInit() override;
  bool ShouldStretchCoreHorizontal() const override { return slices.left == 0 && slices.right == 0; }
  bool ShouldStretchCoreVertical() const override { return slices.top == 0 && slices.bottom == 0; }
  Lines Columns() const override;
  Lines Rows() const override;
  std::span<const int32_t> GetTriangles() override;

 private:
  struct Borders;
  void ShrinkToFit(Borders& borders) const;

  Offsets slices;
  Offsets processedSlices;  // as they are drawn
  bool excludeCenter = false;
};

// A picture that fills clockwise from the top, as a fan around its centre.
class RadialSpriteWidget : public ImageBaseWidget {
 protected:
  std::span<const UiVector3> GetVertices() override;
  std::span<const int32_t> GetTriangles() override { return GeometryParts::TrianglesRadialSprite; }
  std::span<const UiVector2> GetUvs() override;
  std::span<const UiVector2> GetUv2s() override { return points; }
  std::span<const UiVector2> GetUv3s() override;
  std::span<const UiVector2> GetUv4s() override;

 private:
  static constexpr size_t Count = 7;
  void CalculatePoints();

  std::array<UiVector2, Count> points, uvs, uvs3, uvs4;  // the points lie in the unit square, with y upwards
  std::array<UiVector3, Count> vertices;
};

// What such a widget would draw, for those who draw without a batcher. It lies in the control's space.
struct ImageMesh {
  std::vector<UiVector3> vertices;
  std::vector<UiVector2> uvs;
  std::vector<int32_t> triangles;
};
ImageMesh MeshOf(Image& image, const FoundPicture& picture);

}  // namespace ui
