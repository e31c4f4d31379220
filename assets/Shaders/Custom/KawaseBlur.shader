# One pass of a blur: the mean of four samples that lie diagonally around each pixel.
# _Offset: the size of a texel, then how many texels away the samples lie.
property _MainTex texture
property _Offset vector 0 0 0 0
blend none

[vertex]
PASS vec2 place;
void main() {
  place = uv;
  gl_Position = worldToClip * ToWorld() * vec4(position, 1);
}

[fragment]
PASS vec2 place;
void main() {
  vec2 away = (_Offset.z + 0.5) * _Offset.xy;
  result = 0.25 * (texture(_MainTex, place + away) + texture(_MainTex, place - away) +
                   texture(_MainTex, place + vec2(away.x, -away.y)) + texture(_MainTex, place + vec2(-away.x, away.y)));
}
