# Copies a texture as it is.
property _MainTex texture
blend none

[vertex]
PASS vec2 place;
void main() {
  place = uv;
  gl_Position = worldToClip * ToWorld() * vec4(position, 1);
}

[fragment]
PASS vec2 place;
void main() { result = texture(_MainTex, place); }
