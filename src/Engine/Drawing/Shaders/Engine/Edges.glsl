// Anti-aliases the finished frame: finds the direction of an edge and blends along it. Draws contours around figures, and applies the vignette.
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

vec4 sampled(vec2 at) {
#ifdef OVER
    return texture(_MainTex, at);
#else
    return vec4(texture(_MainTex, at).rgb, 1);
#endif
}

#ifdef PLAIN
void main() {
    color = darkenCorners(sampled(uv));
}
#else
// Fetches a single texel, at a third of the cost of a filtered sample.
vec4 near(ivec2 at) {
    return texelFetch(_MainTex, clamp(at, ivec2(0), textureSize(_MainTex, 0) - 1), 0);
}

#ifndef OVER
// A figure's pixels have its mark as alpha, a multiple of 16/255 below .46, and whatever surrounds the figures has 1. Transparent effects are in
// between: they hide the contour.
const float surroundings = .96;

// Marks below this are those of enemies, whose contour is red. The others' is a dark grey.
const float enemies = .22;

// Returns the line around a figure, or around the one of two figures that has the lower mark: 1 pixel wide in a frame of 720 rows, 1.5 of 1080.
vec4 contour(vec2 at, vec4 marks) {
    float lowest = min(min(marks.x, marks.y), min(marks.z, marks.w));
    if (lowest > surroundings)
        return vec4(0);
    float highest = max(max(marks.x, marks.y), max(marks.z, marks.w));
    bool isOutermost = highest > surroundings, areFigures = highest < .46 && all(lessThan(fract(marks * (255. / 16.) + .03), vec4(.06)));
    float clear = isOutermost ? clamp((highest - lowest) * 2.8 - .56, 0., 1.) : float(areFigures && highest - lowest > .02);
    if (clear == 0.)
        return vec4(0);
    float limit = isOutermost ? surroundings : lowest + .02, all = 0.;
    vec4 figure = vec4(0);
    vec2 outward = vec2(0);
    for (int i = 0; i < 9; i++) {
        vec2 texel = floor(at) + vec2(i % 3, i / 3) - .5, weights = 1.5 - abs(texel - at);
        vec4 found = near(ivec2(texel));
        float weight = weights.x * weights.y, own = weight * step(found.a, limit);
        all += weight;
        figure += vec4(found.rgb, 1) * own;
        outward += (texel - at) * (weight - own);
    }

    // Sparks and narrow gaps would become dark specks.
    if (near(ivec2(at + outward * (3. / max(length(outward), .001)))).a < limit)
        return vec4(0);
    float share = figure.a / all, width = float(textureSize(_MainTex, 0).y) / 720.;
    float line = min(share * 5., 1.) * (1. - smoothstep(.35, width - .2, share));
    vec3 tint = lowest < enemies ? vec3(.66, .02, .03) : vec3(brightness(figure.rgb) / max(figure.a, .001) * .3);
    return vec4(tint, line * clear);
}
#endif

void main() {
    vec2 size = vec2(textureSize(_MainTex, 0));
    ivec2 here = ivec2(uv * size);
    vec4 whole = sampled(uv);
    vec4 a = near(here + ivec2(-1, -1)), b = near(here + ivec2(1, -1)), c = near(here + ivec2(-1, 1)), d = near(here + ivec2(1, 1));
#ifndef OVER
    vec4 line = contour(uv * size, vec4(a.a, b.a, c.a, d.a));
    if (line.a > 0.) {
        float glare = smoothstep(.8, .97, min(whole.r, min(whole.g, whole.b)));
        color = darkenCorners(vec4(mix(whole.rgb, line.rgb, line.a * (1. - glare)), 1));
        return;
    }
#endif
    vec4 around = vec4(brightness(a.rgb), brightness(b.rgb), brightness(c.rgb), brightness(d.rgb));
    float m = brightness(whole.rgb);
    float low = min(m, min(min(around.x, around.y), min(around.z, around.w))), high = max(m, max(max(around.x, around.y), max(around.z, around.w)));
    if (high - low < max(.035, high * .09)) {
        color = darkenCorners(whole);
        return;
    }
    vec2 along = vec2(-((around.x + around.y) - (around.z + around.w)), (around.x + around.z) - (around.y + around.w));
    along *= 1. / (min(abs(along.x), abs(along.y)) + max(dot(around, vec4(.03)), .008));
    along = clamp(along, -6., 6.) / size;
    vec4 blend = .5 * (sampled(uv - along * .36) + sampled(uv + along * .36));
    float w = brightness(blend.rgb);
    color = darkenCorners(mix(whole, blend, w < low || w > high ? .5 : .85));
}
#endif
#endif
