# Things on the pitch that have a colour of their own: painted metal and plastic, with a shine from the sky.
property _MainTex texture
property _Color vector 1 1 1 1
property _Gloss float 0.25
blend none
depth write

[vertex]
PASS vec2 place;
PASS vec3 tint;
PASS vec3 facing;
PASS vec3 spot;
void main() {
  mat4 toWorld = ToWorld();
  vec4 world = toWorld * vec4(position, 1);
  place = uv;
  tint = color.rgb * _Color.rgb;
  facing = mat3(toWorld) * normal;
  spot = world.xyz;
  gl_Position = worldToClip * world;
}

[fragment]
PASS vec2 place;
PASS vec3 tint;
PASS vec3 facing;
PASS vec3 spot;
include Shaders/Light.glsl
void main() {
  vec3 normal = normalize(facing), eye = normalize(cameraPosition - spot);
  float rim = pow(1 - abs(dot(normal, eye)), 4);
  vec3 half_ = normalize(custom_LightPosition0.xyz + eye);
  float shine = pow(max(dot(normal, half_), 0), 40) * _Gloss;
  vec3 color = texture(_MainTex, place).rgb * tint;
  result = vec4(color * LightOn(normal) * 0.86 + SkyLight(vec3(0, 1, 0)) * rim * _Gloss + custom_LightColor0.rgb * shine, 1);
}
