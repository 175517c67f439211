// Smoke, dust and steam: a billow in three tones. Its opacity says how much of it is left, and holes open in it as it thins out.
#pragma blend alpha
#pragma cull off
uniform sampler2D _MainTex;
varying vec2 uv;
varying vec4 tint;

#ifdef VERTEX
void main() {
    uv = vertexUv;
    tint = vertexColor;
    gl_Position = _ViewProjection * vec4(place(), 1);
}
#endif

#ifdef FRAGMENT
out vec4 color;

void main() {
    vec4 billow = texture(_MainTex, uv);
    float gone = 1. - tint.a;
    color = vec4(tint.rgb * mix(vec3(.72, .69, .71), vec3(1.04, 1.02, .98), billow.r), smoothstep(gone, gone + .08, billow.a) * min(tint.a * 1.6, .94));
}
#endif
