# A ball of twelve pentagons and twenty hexagons, with seams between them. Every place on it is seen from its middle.
property _Color vector 0.97 0.97 0.98 1
property _Pentagons vector 0.07 0.1 0.26 1
property _Marks vector 0.93 0.2 0.28 1
blend none
depth write

[vertex]
PASS vec3 own;
PASS vec3 facing;
PASS vec3 spot;
void main() {
  mat4 toWorld = ToWorld();
  vec4 world = toWorld * vec4(position, 1);
  own = normal;
  facing = mat3(toWorld) * normal;
  spot = world.xyz;
  gl_Position = worldToClip * world;
}

[fragment]
PASS vec3 own;
PASS vec3 facing;
PASS vec3 spot;
include Shaders/Light.glsl

void Nearer(float candidate, inout float first, inout float second) {
  second = max(second, min(first, candidate));
  first = max(first, candidate);
}

void main() {
  // The ball is the same in all eight corners of space, so one of them tells all.
  vec3 o = abs(normalize(own));
  const vec2 five = vec2(0.5257, 0.8507);
  float pentagon = max(dot(o.yz, five), max(dot(o.xy, five), dot(o.zx, five)));
  const vec2 six = vec2(0.3568, 0.9342);
  float hexagon = dot(o, vec3(0.57735)), next = -1;
  Nearer(dot(o.xz, six), hexagon, next);
  Nearer(dot(o.zy, six), hexagon, next);
  Nearer(dot(o.yx, six), hexagon, next);
  Nearer(dot(vec2(-o.x, o.z), six), hexagon, next);
  Nearer(dot(vec2(-o.z, o.y), six), hexagon, next);
  Nearer(dot(vec2(-o.y, o.x), six), hexagon, next);

  float soft = fwidth(pentagon) + 0.0015;
  float border = pentagon * 0.9742 - hexagon;  // above 0 in a pentagon
  float inPentagon = smoothstep(-soft, soft, border);
  float seam = min(abs(border), max(hexagon - next, inPentagon));
  vec3 color = mix(_Color.rgb, _Pentagons.rgb, inPentagon);
  color = mix(color, _Marks.rgb, smoothstep(soft, -soft, abs(border + 0.035) - 0.009) * (1 - inPentagon));
  float sewn = smoothstep(0.002, 0.008 + soft, seam);
  color *= 0.6 + 0.4 * sewn;

  vec3 normal = normalize(facing), eye = normalize(cameraPosition - spot);
  vec3 middle = normalize(custom_LightPosition0.xyz + eye);
  float shine = pow(max(dot(normal, middle), 0), 30) * 0.25 * sewn;
  float rim = pow(1 - max(dot(normal, eye), 0), 3) * max(normal.y + 0.5, 0) * 0.2;
  float grounded = 0.6 + 0.4 * smoothstep(-1, 0.2, normal.y + spot.y * 1.5);
  result = vec4(color * LightOn(normal) * grounded * 0.84 + shine + rim, 1);
}
