# A surface that fills up from its start, where the second texture coordinate is 0, to its end at 1.
# _FadeParams: how visible the empty and the full part are, where the border lies, counted from the end, and its width.
property _MainTex texture
property _Color vector 1 1 1 1
property _FadeParams vector 0 1 0 -0.01
depth test

[vertex]
PASS vec2 place;
PASS vec4 tint;
void main() {
  place = uv;
  tint = color * _Color;
  gl_Position = worldToClip * ToWorld() * vec4(position, 1);
}

[fragment]
PASS vec2 place;
PASS vec4 tint;

void main() {
  float width = max(abs(_FadeParams.w), 0.0001);
  float full = smoothstep(_FadeParams.z - width, _FadeParams.z + width, 1 - place.y);
  result = texture(_MainTex, place) * vec4(tint.rgb, 1) * tint.a * mix(_FadeParams.x, _FadeParams.y, full);
}
