// Banks of cloud over the areas that the radar doesn't reach yet.
#pragma blend alpha
uniform sampler2D _MainTex;

varying vec2 uv;

#ifdef VERTEX
void main() {
    uv = vertexUv;
    gl_Position = _ViewProjection * vec4(place(), 1);
}
#endif

#ifdef FRAGMENT
out vec4 color;

void main() {
    color = texture(_MainTex, uv);
}
#endif
