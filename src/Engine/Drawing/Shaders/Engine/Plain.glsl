// Unlit texture × colour.
uniform sampler2D _MainTex;
uniform vec4 _MainTex_ST = vec4(1, 1, 0, 0);
uniform vec4 _Color = vec4(1);
varying vec2 uv;
varying vec4 tint;

#ifdef VERTEX
void main() {
    uv = vertexUv * _MainTex_ST.xy + _MainTex_ST.zw;
    tint = vertexColor * _Color;
    gl_Position = _ViewProjection * vec4(place(), 1);
}
#endif

#ifdef FRAGMENT
out vec4 color;

void main() {
    color = texture(_MainTex, uv) * tint;
}
#endif
