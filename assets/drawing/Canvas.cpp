/*
 * Turns SVG text into pixels with librsvg and cairo, and moves pixels from and to PNG files. Draw
 * and Load both fill a cairo surface and let PixelsOf copy it, so a Canvas owns its pixels and
 * outlives the surface. Save goes through libpng and has Separate undo the multiplied alpha row by
 * row. Failures end in exceptions.
 */
#include "assets/drawing/Canvas.h"

#include <cairo.h>
#include <librsvg/rsvg.h>
#include <png.h>

#include <cstdio>
#include <cstring>
#include <memory>

#include "base/Exception.h"

namespace drawing {
namespace {

template <auto Free>
struct Freer {
  // A unique_ptr doesn't call this for null, so a file that didn't open never reaches fclose.
  template <class T>
  void operator()(T* object) const {
    Free(object);
  }
};
using Surface = std::unique_ptr<cairo_surface_t, Freer<&cairo_surface_destroy>>;
using Context = std::unique_ptr<cairo_t, Freer<&cairo_destroy>>;
using File = std::unique_ptr<FILE, Freer<&std::fclose>>;

Canvas PixelsOf(cairo_surface_t* surface) {
  cairo_surface_flush(surface);
  Canvas canvas{.size = {cairo_image_surface_get_width(surface), cairo_image_surface_get_height(surface)}};
  canvas.pixels.resize(size_t(canvas.size.width) * size_t(canvas.size.height));
  const uint8_t* row = cairo_image_surface_get_data(surface);
  // Cairo may pad its rows, so the source advances by the stride while the canvas stays dense.
  for (int y = 0; y < canvas.size.height; ++y, row += cairo_image_surface_get_stride(surface))
    std::memcpy(&canvas.pixels[size_t(y) * size_t(canvas.size.width)], row, size_t(canvas.size.width) * 4);
  return canvas;
}

// As PNG files have it: red, green, blue, alpha, each for itself.
void Separate(const uint32_t* from, int count, uint8_t* to) {
  for (int i = 0; i < count; ++i, to += 4) {
    const uint32_t pixel = from[i], alpha = pixel >> 24;
    // Half of alpha is added to round to the nearest: 64 at alpha 128 gives (64 * 255 + 64) / 128
    // = 128. No part may exceed alpha, or the result would not fit a byte. Alpha 0 would divide by
    // zero.
    const auto part = [&](int shift) {
      return alpha == 0 ? uint8_t(0) : uint8_t(((pixel >> shift & 255) * 255 + alpha / 2) / alpha);
    };
    to[0] = part(16), to[1] = part(8), to[2] = part(0), to[3] = uint8_t(alpha);
  }
}

}  // namespace

Canvas Canvas::Draw(const std::string& svg, Size size) {
  GError* error = nullptr;
  RsvgHandle* handle = rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.data()), svg.size(), &error);
  const Surface surface(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, size.width, size.height));
  const RsvgRectangle whole = {0, 0, double(size.width), double(size.height)};
  // Without a handle nothing is rendered, and error still holds what the parser said.
  const bool isDrawn =
      handle && rsvg_handle_render_document(handle, Context(cairo_create(surface.get())).get(), &whole, &error);
  if (handle) g_object_unref(handle);
  if (isDrawn) return PixelsOf(surface.get());
  // Copied first, since clearing the error frees its message.
  const std::string reason = error ? error->message : "no reason given";
  g_clear_error(&error);
  throw base::FormatException("This can't be drawn: " + reason + "\n" + svg);
}

Canvas Canvas::Load(const std::string& png) {
  const Surface surface(cairo_image_surface_create_from_png(png.c_str()));
  if (cairo_surface_status(surface.get()) != CAIRO_STATUS_SUCCESS) throw base::IOException("Can't read " + png);
  return PixelsOf(surface.get());
}

// Quick rather than small: nobody downloads them.
void Canvas::Save(const std::string& png) const {
  const File file(std::fopen(png.c_str(), "wb"));
  png_structp writer = png_create_write_struct(PNG_LIBPNG_VER_STRING, nullptr, nullptr, nullptr);
  png_infop info = png_create_info_struct(writer);
  std::vector<uint8_t> row(size_t(size.width) * 4);
  // Errors in libpng jump back to here. The file and the row are made before, so that no jump
  // skips a destructor; keep objects that need one out of the code below.
  if (!file || setjmp(png_jmpbuf(writer))) {
    png_destroy_write_struct(&writer, &info);
    throw base::IOException("Can't write " + png);
  }
  png_init_io(writer, file.get());
  png_set_compression_level(writer, 2);
  png_set_filter(writer, 0, PNG_FILTER_SUB);
  png_set_IHDR(writer, info, png_uint_32(size.width), png_uint_32(size.height), 8, PNG_COLOR_TYPE_RGBA,
               PNG_INTERLACE_NONE, PNG_COMPRESSION_TYPE_DEFAULT, PNG_FILTER_TYPE_DEFAULT);
  png_write_info(writer, info);
  for (int y = 0; y < size.height; ++y) {
    Separate(&pixels[size_t(y) * size_t(size.width)], size.width, row.data());
    png_write_row(writer, row.data());
  }
  png_write_end(writer, nullptr);
  png_destroy_write_struct(&writer, &info);
}

}  // namespace drawing
