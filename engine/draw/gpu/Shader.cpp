/*
 * Builds a shader program and draws indexed triangles with it. Both kinds share their sources, and
 * a definition in front of the fragment source switches grey and flash on. One attribute table
 * serves the linking and Draw, which reads the vertices straight from the program's own memory.
 */
#include "engine/draw/gpu/Shader.h"

#include "engine/draw/gpu/Gl.h"

namespace {

struct Attribute {
  const char* name;
  GLint count;
  GLenum type;
  size_t offset;
};

// The place in this table is the attribute's location in both programs. `aLook` reads four bytes
// from `grey` on, so x is grey, y is flash and z is opacity.
constexpr Attribute kAttributes[] = {
    {"aPosition", 2, GL_FLOAT, offsetof(GpuVertex, position)},
    {"aUv", 2, GL_FLOAT, offsetof(GpuVertex, uv)},
    {"aColor", 4, GL_UNSIGNED_BYTE, offsetof(GpuVertex, color)},
    {"aLook", 4, GL_UNSIGNED_BYTE, offsetof(GpuVertex, grey)},
};

constexpr const char* kVertexSource = R"(
uniform vec4 placement;
attribute vec2 aPosition, aUv;
attribute vec4 aColor, aLook;
varying vec2 uv;
varying vec4 color, look;
void main() {
  gl_Position = vec4(aPosition * placement.xy + placement.zw, 0.0, 1.0);
  uv = aUv;
  color = aColor;
  look = aLook;
})";

// The last argument of texture2D makes the card draw the full picture down to half its size, and only below that the
// smaller copy. Linear filtering skips no pixels until then.
constexpr const char* kFragmentSource = R"(
precision highp float;
uniform sampler2D picture;
varying vec2 uv;
varying vec4 color, look;
void main() {
  vec4 texel = texture2D(picture, uv, -0.5);
  vec4 result = texel * color;
#ifdef LOOKS
  result.rgb = mix(result.rgb, vec3(dot(result.rgb, vec3(0.299, 0.587, 0.114))), look.x);
  result.rgb = mix(result.rgb, vec3(texel.a * look.z), look.y);
#endif
  gl_FragColor = result;
})";

void Attach(GLuint program, GLenum stage, const char* definitions, const char* source) {
  const GLuint shader = gl.CreateShader(stage);
  const char* const parts[] = {definitions, source};
  gl.ShaderSource(shader, std::size(parts), parts, nullptr);
  gl.CompileShader(shader);
  gl.AttachShader(program, shader);
  // OpenGL keeps an attached shader until its program is gone, so only the name is given up here.
  gl.DeleteShader(shader);
}

}  // namespace

Shader::Shader(Kind kind) : program(gl.CreateProgram()) {
  Attach(program, GL_VERTEX_SHADER, "", kVertexSource);
  Attach(program, GL_FRAGMENT_SHADER, kind == WithLooks ? "#define LOOKS\n" : "", kFragmentSource);
  for (GLuint i = 0; i < std::size(kAttributes); ++i) {
    // Locations only take effect when the program is linked, so this must come before LinkProgram.
    gl.BindAttribLocation(program, i, kAttributes[i].name);
    gl.EnableVertexAttribArray(i);
  }
  gl.LinkProgram(program);
  GLint linked = GL_FALSE;
  gl.GetProgramiv(program, GL_LINK_STATUS, &linked);
  good = linked == GL_TRUE;
  placement = gl.GetUniformLocation(program, "placement");
}

void Shader::Draw(const Box& area, const GpuVertex* vertices, const uint16_t* indices, int indexCount) const {
  const Vec2 scale(2 / area.Width(), 2 / area.Height());
  gl.UseProgram(program);
  // Maps the area to -1 to 1 on each axis. If it spans 100 to 300, the scale is 0.01 and the shift
  // -2, so 100 becomes -1 and 300 becomes 1.
  gl.Uniform4f(placement, scale.x, scale.y, -1 - area.min.x * scale.x, -1 - area.min.y * scale.y);
  for (GLuint i = 0; i < std::size(kAttributes); ++i) {
    const Attribute& attribute = kAttributes[i];
    gl.VertexAttribPointer(i, attribute.count, attribute.type, attribute.type != GL_FLOAT, sizeof(GpuVertex),
                           reinterpret_cast<const std::byte*>(vertices) + attribute.offset);
  }
  gl.DrawElements(GL_TRIANGLES, indexCount, GL_UNSIGNED_SHORT, indices);
}
