/*
 * Ties the name of each property of a picture to its getter and setter, so that a value set by
 * name passes through the same setter as one set in code: a BorderRadius of -2 becomes 0 either
 * way.
 */
#include "ui/controls/Image.h"

namespace ui {

void Image::Describe(base::Description<Image>& type) {
  type.Name("Image").Base<VisualControl>();
  type.Property<&Image::Source, &Image::SetSource>("Source");
  type.Property<&Image::PreferredAtlasName, &Image::SetPreferredAtlasName>("PreferredAtlasName");
  type.Property<&Image::FlipDirection, &Image::SetFlipDirection>("FlipDirection");
  type.Property<&Image::ImageAlignment, &Image::SetImageAlignment>("ImageAlignment");
  type.Property<&Image::FittingMode, &Image::SetFittingMode>("FittingMode");
  type.Property<&Image::UseClippedSize, &Image::SetUseClippedSize>("UseClippedSize");
  type.Property<&Image::BorderRadius, &Image::SetBorderRadius>("BorderRadius");
  type.Property<&Image::ExcludeCenter, &Image::SetExcludeCenter>("ExcludeCenter");
  type.Property<&Image::Grayscale, &Image::SetGrayscale>("Grayscale");
}

}  // namespace ui
