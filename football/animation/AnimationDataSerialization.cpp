/*
 * Turns a clip into bytes and back, and compares two clips. The Visit templates name the fields
 * once, in file order; Output appends what they name, and Input fills it from the front of the
 * bytes that are left. Write and Read spell out the version, the counts and the mask themselves,
 * so these parts must be kept in step by hand. Counts are held against the bytes left before
 * memory is taken for them, and a file that ends early leads to a FormatException.
 */
#include "football/animation/AnimationDataSerialization.h"

#include <cstring>

#include "base/Exception.h"

namespace football::AnimationDataSerialization {
namespace {

// Read accepts this number alone. It has to change with the fields or their order, or older files
// would be read as nonsense.
constexpr int32_t SerializationVersion = 1;
// 4 bytes for the bone count, 24 for phase, both rotations and the root position, 6 for two flags
// and the contact time, 48 for four contact vectors and 84 for seven places. A new field in a key
// frame changes the sum.
constexpr size_t KeyFrameSize = 166;  // without its bones
// Numbers are copied just as they lie in memory, so the machine's byte order becomes the file's.
static_assert(std::endian::native == std::endian::little);

// One description of the format writes and reads it.
class Output {
 public:
  // Plain numbers only: a struct copied whole would bring its padding into the file.
  template <class Number>
  requires std::is_arithmetic_v<Number>
  void operator()(const Number& value) {
    const auto* bytes = reinterpret_cast<const std::byte*>(&value);
    file.insert(file.end(), bytes, bytes + sizeof(Number));
  }
  void operator()(const std::string& text) {
    size_t length = text.size();
    // Seven bits at a time, lowest first; the high bit says that more follow. 300 becomes 0xAC,
    // 0x02, which is read back as 44 + (2 << 7).
    for (; length >= 0x80; length >>= 7) (*this)(uint8_t(length | 0x80));
    (*this)(uint8_t(length));
    const auto* bytes = reinterpret_cast<const std::byte*>(text.data());
    file.insert(file.end(), bytes, bytes + text.size());
  }

  std::vector<std::byte> file;
};

class Input {
 public:
  explicit Input(std::span<const std::byte> file) : left(file) {}

  template <class Number>
  requires std::is_arithmetic_v<Number>
  void operator()(Number& value) {
    // Any byte but 0 counts as true. Copying some other value straight into a bool would be
    // undefined behaviour.
    if constexpr (std::same_as<Number, bool>)
      value = Take(1)[0] != std::byte(0);
    else
      std::memcpy(&value, Take(sizeof(Number)).data(), sizeof(Number));
  }
  void operator()(std::string& text) {
    uint64_t length = 0;
    // Starts with the high bit set so that the first pass of the loop runs.
    uint8_t group = 0x80;
    for (int shift = 0; group & 0x80; shift += 7) {
      // Five groups at most, with shifts from 0 to 28; a fifth group that still announces another
      // ends here.
      if (shift > 28) throw base::FormatException("A text of a clip has no end");
      (*this)(group);
      length |= uint64_t(group & 0x7F) << shift;
    }
    // Take checks the length first, so a huge one throws before the string allocates anything.
    const auto bytes = Take(length);
    text.assign(reinterpret_cast<const char*>(bytes.data()), bytes.size());
  }

  // Before memory is taken for so many things of that size.
  void Expect(int32_t count, size_t size) const {
    // Divides instead of multiplying, so a large count can't overflow: with 1000 bytes left and
    // 166 for each, up to 6 pass. The sign is tested before the cast, which would turn -1 into a
    // huge number.
    if (count < 0 || size_t(count) > left.size() / size) throw base::FormatException("A clip has an impossible count");
  }

 private:
  std::span<const std::byte> Take(size_t count) {
    // Must come first, as taking more than a span holds is undefined behaviour.
    if (count > left.size()) throw base::FormatException("A clip ends early");
    const auto taken = left.first(count);
    left = left.subspan(count);
    return taken;
  }

  // Only a view that shrinks from the front; the caller's bytes must stay alive while reading.
  std::span<const std::byte> left;
};

template <class Stream, class Vector>
void Visit(Stream& stream, Vector& vector) {
  stream(vector.x), stream(vector.y), stream(vector.z);
  // Quaternions have a fourth number and vectors don't, so one template serves both.
  if constexpr (requires { vector.w; }) stream(vector.w);
}

// Holder is deduced as const when writing and as mutable when reading, which lets the same lines
// do both.
template <class Stream, class Holder>
void VisitTimes(Stream& stream, Holder& clip) {
  stream(clip.sourceClipName);
  stream(clip.rotationStartTime), stream(clip.rotationEndTime);
  stream(clip.warpSegmentStartTime), stream(clip.warpSegmentEndTime), stream(clip.warpSegmentTotalRotation);
  stream(clip.ballContactTime);
}

template <class Stream, class Frame>
void VisitRoot(Stream& stream, Frame& frame) {
  stream(frame.phase), stream(frame.rotationRemaining), stream(frame.rootMotionOrientation);
  Visit(stream, frame.rootMotionPosition);
  auto& contact = frame.ballContactInfo;
  // The order of these calls is the file's and differs from that of the struct's members;
  // reordering them changes the format.
  stream(contact.attemptTrap), stream(contact.hasBallContact), stream(contact.timeToContact);
  Visit(stream, contact.contactOffset), Visit(stream, contact.contactPosition);
  Visit(stream, contact.entryBallVelocity), Visit(stream, contact.exitBallVelocity);
}

template <class Stream, class Positions>
void VisitPositions(Stream& stream, Positions& positions) {
  Visit(stream, positions.neck), Visit(stream, positions.pelvis);
  Visit(stream, positions.leftFoot), Visit(stream, positions.leftLeg);
  Visit(stream, positions.rightFoot), Visit(stream, positions.rightLeg);
  Visit(stream, positions.ballLocalPosition);
}

// Closer than 0.00001 in space, as the squared distance is compared.
bool Near(Vector3 a, Vector3 b) { return (a - b).SquaredLength() < 1e-10f; }

bool SameContact(const BallContactInfo& a, const BallContactInfo& b) {
  return a.hasBallContact == b.hasBallContact && a.attemptTrap == b.attemptTrap && a.timeToContact == b.timeToContact &&
         Near(a.contactOffset, b.contactOffset) && Near(a.contactPosition, b.contactPosition) &&
         Near(a.entryBallVelocity, b.entryBallVelocity) && Near(a.exitBallVelocity, b.exitBallVelocity);
}

// Numbers must match exactly and only vectors have a tolerance. NaN never equals itself, so two
// phases that are both NaN are accepted separately.
bool SameRoot(const KeyFrame& a, const KeyFrame& b) {
  return a.rootMotionOrientation == b.rootMotionOrientation && a.rotationRemaining == b.rotationRemaining &&
         (a.phase == b.phase || (std::isnan(a.phase) && std::isnan(b.phase))) &&
         Near(a.rootMotionPosition, b.rootMotionPosition) && SameContact(a.ballContactInfo, b.ballContactInfo);
}

bool SamePositions(const BonePositions& a, const BonePositions& b) {
  return Near(a.neck, b.neck) && Near(a.pelvis, b.pelvis) && Near(a.leftFoot, b.leftFoot) &&
         Near(a.leftLeg, b.leftLeg) && Near(a.rightFoot, b.rightFoot) && Near(a.rightLeg, b.rightLeg) &&
         Near(a.ballLocalPosition, b.ballLocalPosition);
}

}  // namespace

// Expects one entry of bonePositions and `boneCount` rotations for every key frame; neither is
// checked here.
std::vector<std::byte> Write(const AnimationDataHolder& clip) {
  const AnimationData& data = clip.data;
  Output output;
  output(SerializationVersion);
  VisitTimes(output, clip);
  // -1 stands for no mask, which keeps it apart from a mask with 0 entries.
  output(clip.mask ? int32_t(clip.mask->size()) : -1);
  if (clip.mask)
    for (const float weight : *clip.mask) output(weight);
  output(data.length), output(data.frameTime);
  output(int32_t(data.keyFrames.size()));
  for (size_t i = 0; i < data.keyFrames.size(); ++i) {
    // Repeated in every key frame. A clip without key frames therefore loses its bone count and
    // comes back with 0.
    output(data.boneCount);
    VisitRoot(output, data.keyFrames[i]);
    for (const Quaternion& rotation : data.BoneLocalRotations(i)) Visit(output, rotation);
    VisitPositions(output, data.bonePositions[i]);
  }
  // The file is a member of a local object, so without the move it would be copied.
  return std::move(output.file);
}

AnimationDataHolder Read(std::span<const std::byte> file) {
  Input input(file);
  int32_t version = 0;
  input(version);
  if (version != SerializationVersion) throw base::FormatException("Error in serialization version");

  AnimationDataHolder clip;
  VisitTimes(input, clip);
  int32_t maskCount = 0;
  input(maskCount);
  if (maskCount >= 0) {
    input.Expect(maskCount, sizeof(float));
    for (float& weight : clip.mask.emplace(size_t(maskCount))) input(weight);
  }

  AnimationData& data = clip.data;
  int32_t frameCount = 0;
  input(data.length), input(data.frameTime), input(frameCount);
  // A lower bound, since bones aren't included, but enough to stop an absurd count before both
  // vectors grow.
  input.Expect(frameCount, KeyFrameSize);
  data.keyFrames.resize(size_t(frameCount));
  data.bonePositions.resize(size_t(frameCount));
  for (size_t i = 0; i < data.keyFrames.size(); ++i) {
    int32_t boneCount = 0;
    input(boneCount);
    if (i == 0) {
      // The first key frame sets the skeleton, and room for all frames is taken at once. With 20
      // frames and 3200 bytes left, at most 3200 / (16 * 20) = 10 bones pass. The divisor can't be
      // 0, as there is at least this frame.
      input.Expect(boneCount, sizeof(Quaternion) * size_t(frameCount));
      data.boneCount = boneCount;
      data.boneLocalRotations.resize(size_t(frameCount) * size_t(boneCount));
    }
    // The rotations lie in one array with a fixed stride; a larger count would write into the next
    // frame's share or past the end.
    if (boneCount != data.boneCount) throw base::FormatException("A clip's key frames have different skeletons");
    VisitRoot(input, data.keyFrames[i]);
    for (int32_t bone = 0; bone < boneCount; ++bone)
      Visit(input, data.boneLocalRotations[i * size_t(boneCount) + size_t(bone)]);
    VisitPositions(input, data.bonePositions[i]);
  }
  return clip;
}

bool Compare(const AnimationDataHolder& a, const AnimationDataHolder& b) {
  // For unit quaternions the dot product is the cosine of half the angle between them, so this
  // allows about 0.16 degrees.
  const auto sameRotation = [](Quaternion a, Quaternion b) { return Dot(a, b) > 0.999999f; };
  return a.sourceClipName == b.sourceClipName && a.rotationStartTime == b.rotationStartTime &&
         a.rotationEndTime == b.rotationEndTime && a.ballContactTime == b.ballContactTime && a.mask == b.mask &&
         a.data.frameTime == b.data.frameTime && a.data.length == b.data.length &&
         std::ranges::equal(a.data.keyFrames, b.data.keyFrames, SameRoot) &&
         std::ranges::equal(a.data.bonePositions, b.data.bonePositions, SamePositions) &&
         std::ranges::equal(a.data.boneLocalRotations, b.data.boneLocalRotations, sameRotation);
}

}  // namespace football::AnimationDataSerialization
