#include <csetjmp>
#include <cstdio>

#include <jpeglib.h>

#include "base/Exception.h"
#include "platform/render/Texture.h"

namespace platform {
namespace {

// The library reports errors by a call that must not return, and that exceptions may not leave.
struct Decoder {
  jpeg_decompress_struct state = {};
  jpeg_error_mgr errors = {};
  std::jmp_buf failed = {};
  char message[JMSG_LENGTH_MAX] = {};

  Decoder() {
    state.err = jpeg_std_error(&errors);
    state.client_data = this;
    errors.output_message = [](j_common_ptr) {};
    errors.error_exit = [](j_common_ptr common) {
      auto* decoder = static_cast<Decoder*>(common->client_data);
      common->err->format_message(common, decoder->message);
      std::longjmp(decoder->failed, 1);
    };
  }
  ~Decoder() { jpeg_destroy_decompress(&state); }
};

// Nothing here may have a destructor: an error jumps over it.
bool Decode(Decoder& decoder, std::span<const std::byte> file, Picture& picture) {
  jpeg_decompress_struct& state = decoder.state;
  if (setjmp(decoder.failed)) return false;
  jpeg_create_decompress(&state);
  jpeg_mem_src(&state, reinterpret_cast<const unsigned char*>(file.data()), static_cast<unsigned long>(file.size()));
  jpeg_read_header(&state, TRUE);
  if (state.image_width > JDIMENSION(Picture::MaxSide) || state.image_height > JDIMENSION(Picture::MaxSide)) {
    std::snprintf(decoder.message, sizeof decoder.message, "it is too large");
    return false;
  }
  state.out_color_space = JCS_EXT_RGBA;
  jpeg_start_decompress(&state);
  picture.width = int32_t(state.output_width);
  picture.height = int32_t(state.output_height);
  picture.pixels.resize(size_t(picture.width) * size_t(picture.height) * 4);
  while (state.output_scanline < state.output_height) {
    JSAMPROW row = &picture.pixels[size_t(state.output_scanline) * size_t(picture.width) * 4];
    jpeg_read_scanlines(&state, &row, 1);
  }
  jpeg_finish_decompress(&state);
  return true;
}

}  // namespace

bool Picture::IsJpeg(std::span<const std::byte> file) {
  return file.size() > 2 && file[0] == std::byte(0xFF) && file[1] == std::byte(0xD8) && file[2] == std::byte(0xFF);
}

Picture Picture::ReadJpeg(std::span<const std::byte> file) {
  Decoder decoder;
  Picture picture;
  if (!Decode(decoder, file, picture))
    throw base::FormatException(std::string("Broken JPEG picture: ") + decoder.message);
  return picture;
}

}  // namespace platform
