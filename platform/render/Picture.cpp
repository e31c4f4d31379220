#include <png.h>

#include <cstring>
#include <fstream>

#include "base/Exception.h"
#include "platform/render/Texture.h"

namespace platform {
namespace {

png_image NewImage() {
  png_image image;
  std::memset(&image, 0, sizeof image);
  image.version = PNG_IMAGE_VERSION;
  return image;
}

}  // namespace

Picture Picture::ReadPng(std::span<const std::byte> file) {
  png_image image = NewImage();
  if (!png_image_begin_read_from_memory(&image, file.data(), file.size()))
    throw base::FormatException(std::string("Not a PNG picture: ") + image.message);
  if (image.width > uint32_t(MaxSide) || image.height > uint32_t(MaxSide)) {
    png_image_free(&image);
    throw base::FormatException("The PNG picture is too large");
  }

  image.format = PNG_FORMAT_RGBA;
  Picture picture{.width = int32_t(image.width), .height = int32_t(image.height)};
  picture.pixels.resize(PNG_IMAGE_SIZE(image));
  if (!png_image_finish_read(&image, nullptr, picture.pixels.data(), 0, nullptr))
    throw base::FormatException(std::string("Broken PNG picture: ") + image.message);
  return picture;
}

std::vector<std::byte> Picture::WritePng() const {
  png_image image = NewImage();
  image.width = uint32_t(width);
  image.height = uint32_t(height);
  image.format = PNG_FORMAT_RGBA;
  png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(image);
  std::vector<std::byte> file(size);
  if (!png_image_write_to_memory(&image, file.data(), &size, 0, pixels.data(), 0, nullptr))
    throw base::IOException(std::string("Can't write a PNG picture: ") + image.message);
  file.resize(size);
  return file;
}

void Picture::SavePng(const std::string& path) const {
  const std::vector<std::byte> file = WritePng();
  std::ofstream out(path, std::ios::binary);
  out.write(reinterpret_cast<const char*>(file.data()), std::streamsize(file.size()));
  if (!out.flush()) throw base::IOException("Can't write " + path);
}

base::Color Picture::At(int32_t x, int32_t y) const {
  const uint8_t* at = &pixels.at(size_t(y * width + x) * 4);
  return {float(at[0]) / 255, float(at[1]) / 255, float(at[2]) / 255, float(at[3]) / 255};
}

}  // namespace platform
