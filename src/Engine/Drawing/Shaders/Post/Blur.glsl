// Separable blur: pass 0 downsamples, 1 blurs vertically, 2 horizontally. 3 and 4 are like 1 and 2 with fewer samples.
#pragma passes 5
#include "Engine/Whole.glsl"
uniform vec4 _Parameter = vec4(1);   // x: distance between samples in pixels

#ifdef FRAGMENT
out vec4 color;

#if PASS < 3
const float weights[4] = float[](.324, .232, .0855, .0205);
#else
const float weights[2] = float[](.4, .3);
#endif

void main() {
    vec2 pixel = 1. / vec2(textureSize(_MainTex, 0));
#if PASS == 0
    color = .25 * (texture(_MainTex, uv - pixel) + texture(_MainTex, uv + pixel)
                 + texture(_MainTex, uv + pixel * vec2(-1, 1)) + texture(_MainTex, uv + pixel * vec2(1, -1)));
#else
    vec2 way = pixel * _Parameter.x * (PASS % 2 == 1 ? vec2(0, 1) : vec2(1, 0));
    color = texture(_MainTex, uv) * weights[0];
    for (int i = 1; i < weights.length(); i++)
        color += (texture(_MainTex, uv + way * i) + texture(_MainTex, uv - way * i)) * weights[i];
#endif
}
#endif
