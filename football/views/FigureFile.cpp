#include "football/views/FigureFile.h"

#include <bit>
#include <cstring>

#include "base/Exception.h"

namespace football {
namespace {

static_assert(std::endian::native == std::endian::little);  // as the file is
static_assert(sizeof(FigurePart::Vertex) == 92);

constexpr uint32_t Magic = 0x31474946;  // "FIG1"

template <class Value>
void Write(std::vector<std::byte>& out, std::span<const Value> values) {
  const auto count = uint32_t(values.size());
  const auto bytes = std::as_bytes(values), head = std::as_bytes(std::span(&count, 1));
  out.insert(out.end(), head.begin(), head.end());
  out.insert(out.end(), bytes.begin(), bytes.end());
}

class Reader {
 public:
  explicit Reader(std::span<const std::byte> file) : rest(file) {}

  uint32_t Number() {
    uint32_t number = 0;
    Take(&number, sizeof number);
    return number;
  }

  template <class Values>
  void Fill(Values& values) {
    using Value = typename Values::value_type;
    const uint32_t count = Number();
    if (count > rest.size() / sizeof(Value)) throw base::FormatException("The figures are cut off");
    values.resize(count);
    Take(values.data(), count * sizeof(Value));
  }

 private:
  void Take(void* to, size_t size) {
    if (size > rest.size()) throw base::FormatException("The figures are cut off");
    std::memcpy(to, rest.data(), size);
    rest = rest.subspan(size);
  }

  std::span<const std::byte> rest;
};

}  // namespace

std::vector<std::byte> WriteFigures(std::span<const FigurePart> parts) {
  std::vector<std::byte> file;
  const uint32_t head[] = {Magic, uint32_t(parts.size())};
  const auto bytes = std::as_bytes(std::span(head));
  file.assign(bytes.begin(), bytes.end());
  for (const FigurePart& part : parts) {
    Write(file, std::span<const char>(part.name));
    Write(file, std::span(part.vertices));
    Write(file, std::span(part.triangles));
  }
  return file;
}

std::vector<FigurePart> ReadFigures(std::span<const std::byte> file) {
  Reader reader(file);
  if (reader.Number() != Magic) throw base::FormatException("These are no figures");
  std::vector<FigurePart> parts(std::min(reader.Number(), 64u));
  for (FigurePart& part : parts) {
    reader.Fill(part.name);
    reader.Fill(part.vertices);
    reader.Fill(part.triangles);
    for (const int32_t vertex : part.triangles)
      if (vertex < 0 || size_t(vertex) >= part.vertices.size())
        throw base::FormatException("Figure " + part.name + " has a triangle without a corner");
  }
  return parts;
}

}  // namespace football
