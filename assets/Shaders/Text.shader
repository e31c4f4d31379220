# Letters from a texture that holds the distance to their edge: 0.5 on it, 0 and 1 at the ends of the range.
property _MainTex texture
property _Stencil float 0
property _StencilComp float 3
property _FaceDilation float 0
property _OutlineWidth float 0
property _OutlineColor vector 0 0 0 1
property _UnderlayOffset vector 0 0 0 0
property _UnderlayColor vector 0 0 0 1
keyword OUTLINE_ON
keyword UNDERLAY_ON

[vertex]
PASS vec2 place;
PASS vec4 tint;
PASS float boldness;  // in ranges
PASS float range;     // the distance from the edge to either end, in texels

void main() {
  place = uv;
  tint = color;
  boldness = uv2.x;
  range = uv2.y;
  gl_Position = worldToClip * ToWorld() * vec4(position, 1);
}

[fragment]
PASS vec2 place;
PASS vec4 tint;
PASS float boldness;
PASS float range;

vec4 Premultiplied(vec4 straight) { return vec4(straight.rgb * straight.a, straight.a); }

void main() {
  vec2 texel = place * vec2(textureSize(_MainTex, 0));
  vec2 right = dFdx(texel), up = dFdy(texel);
  float texelsPerPixel = sqrt(max(abs(right.x * up.y - right.y * up.x), 0.000001));
  float pixels = 2 * range / texelsPerPixel;  // how many the whole range takes
  float edge = 0.5 - 0.5 * (boldness + _FaceDilation);
  float field = texture(_MainTex, place).r;

#ifdef OUTLINE_ON
  float half_ = 0.25 * _OutlineWidth;
  float inner = clamp((field - edge - half_) * pixels + 0.5, 0, 1);
  float outer = clamp((field - edge + half_) * pixels + 0.5, 0, 1);
  vec4 shown = mix(Premultiplied(_OutlineColor), vec4(tint.rgb, 1), inner) * outer;
#else
  vec4 shown = vec4(tint.rgb, 1) * clamp((field - edge) * pixels + 0.5, 0, 1);
#endif

#ifdef UNDERLAY_ON
  vec2 shadowTexel = texel - _UnderlayOffset.xy * range;
  float shadow = texture(_MainTex, shadowTexel / vec2(textureSize(_MainTex, 0))).r;
  shown += Premultiplied(_UnderlayColor) * clamp((shadow - edge) * pixels + 0.5, 0, 1) * (1 - shown.a);
#endif
  result = shown * tint.a;
}
