// Common code of all UI shaders: texture, tint and mask. Few elements are masked, and the others need not read a mask for each pixel.
#pragma optional _MaskTex
#pragma variant tilted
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
#ifdef TILTED
// Sprites are often opaque up to their edge, which is jagged where it lies askew on the screen. There it fades over its outermost pixel, and the
// texture is averaged over each pixel, as thin lines would break into dashes.
bool isTilted() {
    vec2 slope = vec2(dFdx(inside.x), dFdy(inside.x));
    return abs(slope.x * slope.y) > 0.003 * dot(slope, slope);
}

float edgeHere() {
    vec2 pixel = vec2(length(vec2(dFdx(inside.x), dFdy(inside.x))), length(vec2(dFdx(inside.y), dFdy(inside.y))));
    vec2 pixels = min(inside, 1.0 - inside) / max(pixel, 0.00001);
    return isTilted() ? clamp(min(pixels.x, pixels.y), 0.0, 1.0) : 1.0;
}

vec4 texelHere() {
    vec4 texel = texture(_MainTex, uv);
    vec2 right = dFdx(uv) * 0.5, up = dFdy(uv) * 0.5;
    if (!isTilted())
        return texel;
    vec4 sum = vec4(0);
    for (int i = 0; i < 4; i++) {
        texel = textureGrad(_MainTex, uv + right * (float(i & 1) - 0.5) + up * (float(i >> 1) - 0.5), right, up);
        sum += vec4(texel.rgb * texel.a, texel.a);
    }
    return vec4(sum.rgb / max(sum.a, 0.001), sum.a * 0.25);
}
#else
// Nearly all are upright, where a software renderer would still take all of those samples.
#define texelHere() texture(_MainTex, uv)
#define edgeHere() 1.0
#endif

#ifdef OPTIONAL
float maskHere() {
    vec2 share = clamp((gl_FragCoord.xy - _MaskPlace.xy) / _MaskPlace.zw, 0.0, 1.0);
    return texture(_MaskTex, _MaskPart.xy + share * _MaskPart.zw).a * edgeHere();
}
#else
#define maskHere() edgeHere()
#endif
#endif
