# A textured surface in one colour that may let others shine through: marks on the ground, lines and trails.
property _MainTex texture
property _MainTexPlace vector 1 1 0 0
property _Color vector 1 1 1 1
property _Alpha float 1
property _Stencil float 0
property _StencilComp float 8
depth test

[vertex]
PASS vec2 place;
PASS vec4 tint;

void main() {
  place = uv * _MainTexPlace.xy + _MainTexPlace.zw;
  tint = color * _Color;
  gl_Position = worldToClip * ToWorld() * vec4(position, 1);
}

[fragment]
PASS vec2 place;
PASS vec4 tint;
void main() { result = texture(_MainTex, place) * vec4(tint.rgb, 1) * tint.a * _Alpha; }
