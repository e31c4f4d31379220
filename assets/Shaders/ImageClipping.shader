# Closes the clipping that a picture opened. The whole rectangle is drawn: where the picture was transparent, the stencil
# differs and stays as it is.
property _MainTex texture
property _Stencil float 0
property _StencilOp float 0
color off

[vertex]
void main() { gl_Position = worldToClip * ToWorld() * vec4(position, 1); }

[fragment]
void main() { result = vec4(0); }
