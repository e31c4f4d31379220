# Solid objects under up to four distant lights.
property _MainTex texture
property _MainTexPlace vector 1 1 0 0
property _Overlay texture clear
property _Color vector 1 1 1 1
property _EmissionColor vector 0 0 0 0
property _Alpha float 1
property _Stencil float 0
property _StencilComp float 8
depth write

[vertex]
PASS vec2 place;
PASS vec4 tint;
PASS vec3 facing;

void main() {
  mat4 toWorld = ToWorld();
  place = uv * _MainTexPlace.xy + _MainTexPlace.zw;
  tint = color * _Color;
  facing = mat3(toWorld) * normal;
  gl_Position = worldToClip * toWorld * vec4(position, 1);
}

[fragment]
PASS vec2 place;
PASS vec4 tint;
PASS vec3 facing;

uniform vec4 custom_LightPosition0, custom_LightPosition1, custom_LightPosition2, custom_LightPosition3;
uniform vec4 custom_LightColor0, custom_LightColor1, custom_LightColor2, custom_LightColor3;

const vec3 Sky = vec3(0.42, 0.46, 0.52), Ground = vec3(0.26, 0.29, 0.25);

vec3 Light(vec3 normal, vec4 towards, vec4 color) { return color.rgb * max(dot(normal, towards.xyz), 0); }

void main() {
  vec3 normal = normalize(facing);
  vec3 light = mix(Ground, Sky, normal.y * 0.5 + 0.5);
  light += Light(normal, custom_LightPosition0, custom_LightColor0) + Light(normal, custom_LightPosition1, custom_LightColor1);
  light += Light(normal, custom_LightPosition2, custom_LightColor2) + Light(normal, custom_LightPosition3, custom_LightColor3);
  if ((custom_LightColor0 + custom_LightColor1 + custom_LightColor2 + custom_LightColor3).rgb == vec3(0))
    light += 0.75 * max(dot(normal, normalize(vec3(0.4, 0.8, -0.45))), 0);  // a scene without lights

  vec4 surface = texture(_MainTex, place) * vec4(tint.rgb, 1) * tint.a;
  vec4 over = texture(_Overlay, place);
  surface = over + surface * (1 - over.a);
  result = vec4(surface.rgb * light + _EmissionColor.rgb * surface.a, surface.a) * _Alpha;
}
