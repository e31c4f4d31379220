# Opens and closes the clipping of a rectangle.
property _Stencil float 0
property _StencilOp float 0
color off

[vertex]
void main() { gl_Position = worldToClip * ToWorld() * vec4(position, 1); }

[fragment]
void main() { result = vec4(0); }
