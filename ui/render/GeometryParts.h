#pragma once

#include <array>
#include <cstdint>
#include <span>

#include "ui/layout/UiVector.h"

namespace ui {

// The shapes of which widgets are made. Positions lie in the unit square of the widget, y downwards; texture
// coordinates have v upwards. Vertices of the grid of a sliced picture count from the top left, row by row.
namespace GeometryParts {

namespace detail {

// A cell of a grid with that many columns, by its top left vertex.
constexpr std::array<int32_t, 6> Cell(int32_t corner, int32_t columns) {
  return {corner + 1, corner + columns, corner, corner + 1, corner + columns + 1, corner + columns};
}

template <size_t Count>
constexpr std::array<int32_t, Count> SlicedCells(bool withCenter) {
  std::array<int32_t, Count> triangles = {};
  size_t next = 0;
  for (int32_t corner : {0, 1, 2, 4, 5, 6, 8, 9, 10}) {
    if (corner == 5 && !withCenter) continue;
    for (int32_t index : Cell(corner, 4)) triangles[next++] = index;
  }
  return triangles;
}

constexpr std::array<float, 4> Slices = {0, 0.25f, 0.75f, 1};

}  // namespace detail

inline constexpr std::array<UiVector3, 4> VerticesSprite = {{{0, 0, 0}, {1, 0, 0}, {0, 1, 0}, {1, 1, 0}}};
inline constexpr std::array<UiVector2, 4> UVsSprite = {{{0, 1}, {1, 1}, {0, 0}, {1, 0}}};
inline constexpr std::array<int32_t, 6> TrianglesSprite = detail::Cell(0, 2);
inline constexpr std::array<int32_t, 6> TrianglesSpriteInverted = {1, 0, 2, 1, 2, 3};
inline constexpr std::array<int32_t, 15> TrianglesRadialSprite = {0, 1, 2, 0, 2, 3, 0, 3, 4, 0, 4, 5, 0, 5, 6};

inline constexpr std::array<int32_t, 54> TrianglesSlicedSprite = detail::SlicedCells<54>(true);
inline constexpr std::array<int32_t, 48> TrianglesSlicedSpriteWithoutCenter = detail::SlicedCells<48>(false);
inline constexpr auto VerticesSlicedSprite = [] {
  std::array<UiVector3, 16> vertices;
  for (size_t i = 0; i < 16; ++i) vertices[i] = {detail::Slices[i % 4], detail::Slices[i / 4], 0};
  return vertices;
}();
// Not the positions turned over: column by column, from the right.
inline constexpr auto UVsSlicedSprite = [] {
  std::array<UiVector2, 16> uvs;
  for (size_t i = 0; i < 16; ++i) uvs[i] = {1 - detail::Slices[i / 4], detail::Slices[i % 4]};
  return uvs;
}();

}  // namespace GeometryParts

}  // namespace ui
