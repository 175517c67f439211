// Anti-aliases the finished frame: finds the direction of an edge and blends along it. Then applies the vignette.
#include "Engine/Whole.glsl"
uniform vec4 _Vignette = vec4(0);   // a: strength in the corners

#ifdef FRAGMENT
out vec4 color;

vec4 darkenCorners(vec4 c) {
    vec2 place = uv * 2. - 1.;
    float share = smoothstep(.56, 2.25, dot(place, place)) * _Vignette.a;
    return vec4(mix(c.rgb, _Vignette.rgb * c.a, share), c.a);
}

float brightness(vec3 c) {
    return dot(c, vec3(.3, .59, .11));
}

// Fetches a single texel, at a third of the cost of a filtered sample.
float near(ivec2 at, ivec2 last) {
    return brightness(texelFetch(_MainTex, clamp(at, ivec2(0), last), 0).rgb);
}

#ifdef PLAIN
void main() {
    color = darkenCorners(texture(_MainTex, uv));
}
#else
void main() {
    ivec2 size = textureSize(_MainTex, 0), here = ivec2(uv * vec2(size));
    vec4 whole = texture(_MainTex, uv);
    vec3 middle = whole.rgb;
    float a = near(here + ivec2(-1, -1), size - 1), b = near(here + ivec2(1, -1), size - 1);
    float c = near(here + ivec2(-1, 1), size - 1), d = near(here + ivec2(1, 1), size - 1);
    float m = brightness(middle);
    float low = min(m, min(min(a, b), min(c, d))), high = max(m, max(max(a, b), max(c, d)));
    if (high - low < max(.035, high * .09)) {
        color = darkenCorners(whole);
        return;
    }
    vec2 along = vec2(-((a + b) - (c + d)), (a + c) - (b + d));
    along *= 1. / (min(abs(along.x), abs(along.y)) + max((a + b + c + d) * .03, .008));
    along = clamp(along, -6., 6.) / vec2(size);
    vec4 blend = .5 * (texture(_MainTex, uv - along * .36) + texture(_MainTex, uv + along * .36));
    float w = brightness(blend.rgb);
    color = darkenCorners(mix(whole, blend, w < low || w > high ? .5 : .85));
}
#endif
#endif
