// Common header of full-screen shaders.
#pragma depth off
#pragma cull off
uniform sampler2D _MainTex;
varying vec2 uv;

#ifdef VERTEX
void main() {
    uv = vertexUv;
    gl_Position = _ViewProjection * vec4(vertexPosition, 1);
}
#endif
