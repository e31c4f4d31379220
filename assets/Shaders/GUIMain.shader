# Pictures of the UI, tinted by the colours of their vertices.
property _MainTex texture
property _Stencil float 0
property _StencilOp float 0
keyword USE_BORDER_RADIUS
keyword USE_GRAYSCALE

[vertex]
PASS vec2 place;
PASS vec4 tint;
PASS vec2 corner;      // where it lies in the rectangle, from 0 to 1
PASS vec2 shape;       // width to height, and the radius as a part of the shorter side
PASS float grayscale;

void main() {
  place = uv;
  tint = color;
  corner = uv2;
  shape = uv3;
  grayscale = uv4.y;
  gl_Position = worldToClip * ToWorld() * vec4(position, 1);
}

[fragment]
PASS vec2 place;
PASS vec4 tint;
PASS vec2 corner;
PASS vec2 shape;
PASS float grayscale;

// How much of the pixel lies inside the rounded rectangle.
float Coverage() {
  vec2 size = shape.x > 1.0 ? vec2(shape.x, 1) : vec2(1, 1 / max(shape.x, 0.0001));
  float radius = min(shape.y, 0.5);
  vec2 beyond = abs(corner - 0.5) * size - (size * 0.5 - radius);
  float outside = length(max(beyond, 0)) + min(max(beyond.x, beyond.y), 0) - radius;
  return clamp(0.5 - outside / max(fwidth(outside), 0.00001), 0, 1);
}

void main() {
  vec4 shown = texture(_MainTex, place);
#ifdef USE_BORDER_RADIUS
  shown *= Coverage();
#endif
  if (_StencilOp > 0 && shown.a < 0.2) discard;  // what it clips takes the picture's shape, however faint its tint
#ifdef USE_GRAYSCALE
  shown.rgb = mix(shown.rgb, vec3(dot(shown.rgb, vec3(0.299, 0.587, 0.114))), clamp(grayscale, 0, 1));
#endif
  result = shown * vec4(tint.rgb * tint.a, tint.a);
}
