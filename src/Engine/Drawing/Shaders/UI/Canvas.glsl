// Common code of all UI shaders: texture, tint and mask. Few elements are masked, and the others need not read a mask for each pixel.
#pragma optional _MaskTex
#pragma blend alpha
#pragma depth off
#pragma cull off
uniform sampler2D _MainTex;
uniform vec4 _MainTex_ST = vec4(1, 1, 0, 0);
uniform vec4 _Color = vec4(1);
uniform sampler2D _MaskTex;
uniform vec4 _MaskPlace = vec4(0, 0, 1, 1);
uniform vec4 _MaskPart = vec4(0, 0, 1, 1);
varying vec2 uv;
varying vec2 inside;
varying vec4 tint;

#ifdef VERTEX
void main() {
    uv = vertexUv * _MainTex_ST.xy + _MainTex_ST.zw;
    inside = vertexUv2;
    tint = vertexColor * _Color;
    gl_Position = _ViewProjection * vec4(place(), 1);
}
#endif

#ifdef FRAGMENT
#ifdef OPTIONAL
float maskHere() {
    vec2 share = clamp((gl_FragCoord.xy - _MaskPlace.xy) / _MaskPlace.zw, 0.0, 1.0);
    return texture(_MaskTex, _MaskPart.xy + share * _MaskPart.zw).a;
}
#else
#define maskHere() 1.
#endif
#endif
