#include "platform/render/gl/GlPrograms.h"

#include "base/Exception.h"
#include "platform/Console.h"
#include "platform/render/gl/GlMeshes.h"

namespace platform {
namespace {

// What every shader can use. Colours and textures have their alpha multiplied in.
constexpr std::string_view Prelude = R"(
uniform mat4 localToWorld;
uniform mat4 worldToClip;
uniform mat4 clipToWorld;
uniform vec3 cameraPosition;

#ifdef VERTEX
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec4 tangent;
layout(location = 3) in vec4 color;
layout(location = 4) in vec2 uv;
layout(location = 5) in vec2 uv2;
layout(location = 6) in vec2 uv3;
layout(location = 7) in vec2 uv4;
#define PASS out
#ifdef HAS_BONES
layout(location = 8) in vec4 boneIndices;
layout(location = 9) in vec4 boneWeights;
layout(std140) uniform Bones { mat4 bones[MAX_BONES]; };
mat4 ToWorld() {
  return boneWeights.x * bones[int(boneIndices.x)] + boneWeights.y * bones[int(boneIndices.y)] +
         boneWeights.z * bones[int(boneIndices.z)] + boneWeights.w * bones[int(boneIndices.w)];
}
#else
mat4 ToWorld() { return localToWorld; }
#endif
#else
#define PASS in
out vec4 result;
#endif
)";

std::string Declarations(const Shader& shader, uint64_t keywords, bool hasBones) {
  std::string text = "#define MAX_BONES " + std::to_string(GlPrograms::MaxBones) + "\n";
  if (hasBones) text += "#define HAS_BONES\n";
  for (size_t i = 0; i < shader.keywords.size(); ++i)
    if (keywords >> i & 1) text += "#define " + shader.keywords[i] + "\n";
  for (const Shader::Property& property : shader.properties) {
    constexpr std::string_view Types[] = {"float", "vec4", "sampler2D"};
    text += "uniform " + std::string(Types[property.value.index()]) + " " + std::string(property.id.Name()) + ";\n";
  }
  return text;
}

std::string LogOf(GLuint object, decltype(glGetShaderiv)* getLength, decltype(glGetShaderInfoLog)* getLog) {
  GLint length = 0;
  getLength(object, GL_INFO_LOG_LENGTH, &length);
  std::string log(size_t(length), ' ');
  getLog(object, length, &length, log.data());
  log.resize(size_t(length));
  return log;
}

void CompileStage(GLuint program, GLenum stage, const std::string& head, std::string_view source) {
  const std::string text = head + std::string(Prelude) + "#line 1\n" + std::string(source);
  const char* texts[] = {text.c_str()};
  const GLuint shader = glCreateShader(stage);
  glShaderSource(shader, 1, texts, nullptr);
  glCompileShader(shader);
  GLint isCompiled = 0;
  glGetShaderiv(shader, GL_COMPILE_STATUS, &isCompiled);
  const std::string log = isCompiled ? "" : LogOf(shader, glGetShaderiv, glGetShaderInfoLog);
  glAttachShader(program, shader);
  glDeleteShader(shader);  // it stays as long as the program
  if (!isCompiled) throw base::FormatException(log);
}

// The file's source starts with [vertex]; what stands behind [fragment] is the other stage.
GLuint Compile(const Shader& shader, uint64_t keywords, bool hasBones) {
  constexpr std::string_view Vertex = "[vertex]", Fragment = "[fragment]";
  const std::string_view source = shader.source;
  const size_t second = source.find(Fragment);
  if (second == source.npos) throw base::FormatException("There is no [fragment] part");

  const std::string declarations = Declarations(shader, keywords, hasBones);
  const GLuint program = glCreateProgram();
  try {
    CompileStage(program, GL_VERTEX_SHADER, "#version 330 core\n#define VERTEX\n" + declarations,
                 source.substr(Vertex.size(), second - Vertex.size()));
    CompileStage(program, GL_FRAGMENT_SHADER, "#version 330 core\n" + declarations,
                 source.substr(second + Fragment.size()));
    glLinkProgram(program);
    GLint isLinked = 0;
    glGetProgramiv(program, GL_LINK_STATUS, &isLinked);
    if (!isLinked) throw base::FormatException(LogOf(program, glGetProgramiv, glGetProgramInfoLog));
  } catch (...) {
    glDeleteProgram(program);
    throw;
  }
  return program;
}

void FindUniforms(GlProgram& program, const Shader& shader) {
  program.localToWorld = glGetUniformLocation(program.program, "localToWorld");
  program.worldToClip = glGetUniformLocation(program.program, "worldToClip");
  program.clipToWorld = glGetUniformLocation(program.program, "clipToWorld");
  program.cameraPosition = glGetUniformLocation(program.program, "cameraPosition");

  glUseProgram(program.program);
  GLint count = 0;
  glGetProgramiv(program.program, GL_ACTIVE_UNIFORMS, &count);
  int textures = 0;
  for (GLint i = 0; i < count; ++i) {
    char name[128] = "";
    GLint size = 0;
    GLenum type = 0;
    glGetActiveUniform(program.program, GLuint(i), sizeof name, nullptr, &size, &type, name);
    const GLint location = glGetUniformLocation(program.program, name);
    if (location < 0 || type == GL_FLOAT_MAT4 || type == GL_FLOAT_VEC3) continue;

    GlProgram::Uniform uniform{.property = name, .location = location, .isFloat = type == GL_FLOAT};
    if (type == GL_SAMPLER_2D) {
      uniform.textureUnit = textures++;
      uniform.clearIfNone = std::ranges::count(shader.clearTextures, uniform.property) > 0;
      glUniform1i(location, uniform.textureUnit);
    }
    program.uniforms.push_back(uniform);
  }
  const GLuint bones = glGetUniformBlockIndex(program.program, "Bones");
  if (bones != GL_INVALID_INDEX) glUniformBlockBinding(program.program, bones, 0);
}

}  // namespace

GlPrograms::~GlPrograms() {
  for (const auto& [key, program] : programs) glDeleteProgram(program.program);
}

const GlProgram& GlPrograms::Get(const std::shared_ptr<const Shader>& shader, uint64_t keywords, bool hasBones) {
  const Key key{shader, keywords, hasBones};
  const auto found = programs.find(key);
  if (found != programs.end()) return found->second;

  GlProgram& program = programs[key];
  try {
    program.program = Compile(*shader, keywords, hasBones);
    FindUniforms(program, *shader);
  } catch (const base::Exception& error) {
    WriteToConsole(base::Exception("Broken shader " + shader->name, error));
  }
  return program;
}

void Apply(const GlProgram& program, const Material& material, GlTextures& textures) {
  const std::vector<Shader::Property>& properties = material.Properties();
  for (const GlProgram::Uniform& uniform : program.uniforms) {
    const auto at = std::ranges::lower_bound(properties, uniform.property, {}, &Shader::Property::id);
    const PropertyValue* value = at != properties.end() && at->id == uniform.property ? &at->value : nullptr;

    if (uniform.textureUnit >= 0) {
      const auto* texture = value ? std::get_if<std::shared_ptr<Texture>>(value) : nullptr;
      textures.Bind(uniform.textureUnit, texture ? texture->get() : nullptr, uniform.clearIfNone);
    } else if (uniform.isFloat) {
      const float* number = value ? std::get_if<float>(value) : nullptr;
      glUniform1f(uniform.location, number ? *number : 0);
    } else {
      const auto* held = value ? std::get_if<base::Vector4>(value) : nullptr;
      const base::Vector4 vector = held ? *held : GlobalVector(uniform.property);
      glUniform4f(uniform.location, vector.x, vector.y, vector.z, vector.w);
    }
  }
}

}  // namespace platform
