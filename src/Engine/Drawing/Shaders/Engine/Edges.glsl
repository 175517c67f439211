// Smooths stair-steps in the finished picture: finds the direction of an edge and blends along it. Then darkens the corners.
#include "Engine/Whole.glsl"
uniform vec4 _Vignette = vec4(0);   // a: how much of it lies in the corners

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

void main() {
    vec2 pixel = 1. / vec2(textureSize(_MainTex, 0));
    vec4 whole = texture(_MainTex, uv);
    vec3 middle = whole.rgb;
    float a = brightness(texture(_MainTex, uv + pixel * vec2(-.5, -.5)).rgb);
    float b = brightness(texture(_MainTex, uv + pixel * vec2(.5, -.5)).rgb);
    float c = brightness(texture(_MainTex, uv + pixel * vec2(-.5, .5)).rgb);
    float d = brightness(texture(_MainTex, uv + pixel * vec2(.5, .5)).rgb);
    float m = brightness(middle);
    float low = min(m, min(min(a, b), min(c, d))), high = max(m, max(max(a, b), max(c, d)));
    if (high - low < max(.035, high * .09)) {
        color = darkenCorners(whole);
        return;
    }
    vec2 along = vec2(-((a + b) - (c + d)), (a + c) - (b + d));
    along *= 1. / (min(abs(along.x), abs(along.y)) + max((a + b + c + d) * .03, .008));
    along = clamp(along, -6., 6.) * pixel;
    vec4 close = .5 * (texture(_MainTex, uv - along * .1667) + texture(_MainTex, uv + along * .1667));
    vec4 wide = close * .5 + .25 * (texture(_MainTex, uv - along * .5) + texture(_MainTex, uv + along * .5));
    float w = brightness(wide.rgb);
    color = darkenCorners(w < low || w > high ? close : wide);
}
#endif
