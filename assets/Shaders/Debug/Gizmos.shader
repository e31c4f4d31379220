# Lines of an even width in pixels, in front of everything. Each vertex knows both ends of its line: `position` is its
# own, `normal` the other one, and `uv.x` the side of the line on which it lies.
property _Pixels vector 1 1 0 0

[vertex]
PASS vec4 tint;
PASS float across;  // from the line's middle, in pixels

const float Nearest = 0.05;

float HalfWidth() { return clamp(_Pixels.y / 900.0, 0.6, 1.6); }

void main() {
  vec4 here = worldToClip * vec4(position, 1);
  vec4 there = worldToClip * vec4(normal, 1);
  tint = color;
  gl_Position = vec4(2, 2, 2, 1);  // out of sight
  if (here.w < Nearest && there.w < Nearest) return;
  // What lies behind the camera is cut off.
  if (here.w < Nearest) here = mix(here, there, (Nearest - here.w) / (there.w - here.w));
  else if (there.w < Nearest) there = mix(there, here, (Nearest - there.w) / (here.w - there.w));

  vec2 along = (there.xy / there.w - here.xy / here.w) * _Pixels.xy;
  vec2 beside = length(along) > 0.001 ? normalize(vec2(-along.y, along.x)) : vec2(0, 1);
  across = uv.x * (HalfWidth() + 1.5);
  gl_Position = vec4(here.xy / here.w + beside * across * 2.0 / _Pixels.xy, 0, 1);  // flat, so that its width is even
  if (uv.y > 0.5) across = -across;
}

[fragment]
PASS vec4 tint;
PASS float across;

// A thin dark rim keeps bright lines readable on bright ground.
void main() {
  float halfWidth = clamp(_Pixels.y / 900.0, 0.6, 1.6);
  float line = clamp(halfWidth + 0.5 - abs(across), 0, 1);
  float rim = clamp(halfWidth + 1.5 - abs(across), 0, 1) * 0.35;
  float alpha = tint.a * max(line, rim);
  result = vec4(tint.rgb * line * tint.a, alpha);
}
