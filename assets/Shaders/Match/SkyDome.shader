# The sky above a stadium, drawn only where nothing hides it. The alpha of a colour is how much of the clouds shows.
property _MainTex texture
blend none
depth test

[vertex]
PASS vec2 place;
PASS vec4 tint;
void main() {
  place = uv;
  tint = color;
  gl_Position = worldToClip * ToWorld() * vec4(position, 1);
}

[fragment]
PASS vec2 place;
PASS vec4 tint;
void main() {
  float cloud = smoothstep(0.5, 0.82, texture(_MainTex, place).g * 0.6 + texture(_MainTex, place * 2.3 + 0.1).g * 0.4);
  result = vec4(mix(tint.rgb, vec3(1, 0.97, 0.94) * max(tint.b, 0.25) * 1.15, cloud * tint.a), 1);
}
