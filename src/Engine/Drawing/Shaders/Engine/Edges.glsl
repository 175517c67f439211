// Anti-aliases the finished frame: finds the direction of an edge and blends along it. Applies the vignette. The frame must have the size of
// the window; Engine/Contours also enlarges it.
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

// Fetches a single texel, at a third of the cost of a filtered sample.
vec4 near(ivec2 at) {
    return texelFetch(_MainTex, clamp(at, ivec2(0), textureSize(_MainTex, 0) - 1), 0);
}

// The same for a texel that is known to lie in the frame.
vec4 within(ivec2 at) {
    return texelFetch(_MainTex, at, 0);
}

#if defined(CONTOURS) || defined(PLAIN)
// A figure's pixels have its mark as alpha, a multiple of 16/255 below .46, and whatever surrounds the figures has 1. Transparent effects are in
// between: they hide the contour.
const float surroundings = .96;

// Marks below this are those of enemies, whose contour is a dark red. The others' is a dark blue.
const float enemies = .212;
const vec3 enemyLine = vec3(.13, .0, .03), ownLine = vec3(.07, .12, .22);
const vec3 enemyRim = vec3(.95, .30, .24);

// How much of a line is a darker shade of what it surrounds, so that it seems thinner
const float ownShade = .55, shadeOfLine = .42;

// Marks above this are those of figures that stagger from a hit: their contour is white for a moment.
const float staggering = .40;
const vec3 flash = vec3(1., .99, .94);

bool isMark(float alpha) {
    int value = int(alpha * 255. + .5);
    return value < 123 && (value & 7) == 0;
}
#endif

#ifdef PLAIN
void main() {
    color = darkenCorners(vec4(sampled(uv).rgb, 1));
}
#else
#ifdef CONTOURS
// How far the contour reaches out of and into a figure, in pixels of a frame with 720 rows.
const vec2 reach = vec2(.45, -.25);

// A band surrounds each figure, as wide as this in such pixels: friend and foe differ at first sight. What it holds has none, as its pixels lie a
// quarter of the way to the next mark. That of enemies is red, and that of others blue, and pale only on blue ground such as the sea.
const float reachOfSide = 1.25;
const vec4 enemySide = vec4(.95, .04, .06, .75);
const float ownDensity = .6;
const vec3 ownSide = vec3(.02, .42, 1.), ownSideOnBlue = vec3(.80, .96, 1.);
const float leastBlue = .16, fullBlue = .30;

// The longest step of an edge, in pixels, that is smoothed over half its length.
const int longest = 6;

// Returns how far a pixel lies inside a figure; below 0 it is outside. As the marks only show which pixels are covered, the true edge is taken to
// run from the middle of one of its steps to the middle of the next.
float depthOf(ivec2 inner, ivec2 inward, float first, float limit) {
    // How far the edge runs straight on to each side, and whether it then steps outwards (-.5) or towards the figure (.5). The same loop follows it to
    // one side and then to the other: a software renderer runs each loop at least once for all pixels.
    vec2 left = vec2(0), right = vec2(0);
    ivec2 along = -inward.yx, at = inner;
    for (int length = 1, sides = 0; sides < 2; length++) {
        at += along;
        bool isOutward = near(at - inward).a < limit, isStep = isOutward || near(at).a >= limit;
        if (isStep || length == longest) {
            left = right;
            right = isStep ? vec2(float(length) - .5, isOutward ? -.5 : .5) : vec2(float(longest) + .5, 0);
            along = -along;
            at = inner;
            length = 0;
            sides++;
        }
    }

    float length = left.x + right.x, part = 2. * left.x / length - 1., bend = part < 0. ? -left.y * part : right.y * part;
    return (.5 - first - bend) * (left.y * right.y < 0. ? inversesqrt(1. + 1. / (length * length)) : 1.);
}

// Returns the pixel with the line around a figure, or around the one of two figures that has the lower mark; alpha is the line's opacity.
vec4 contour(ivec2 here, vec3 color, vec4 marks) {
    float lowest = min(min(marks.x, marks.y), min(marks.z, marks.w));
    if (lowest > surroundings)
        return vec4(0);
    float highest = max(max(marks.x, marks.y), max(marks.z, marks.w));
    bool isOutermost = highest > surroundings, areFigures = isMark(marks.x) && isMark(marks.y) && isMark(marks.z) && isMark(marks.w);
    float clear = isOutermost ? clamp((highest - lowest) * 2.8 - .56, 0., 1.) : float(areFigures && highest - lowest > .04);
    if (clear == 0.)
        return vec4(0);

    // The direction towards the figure.
    float limit = isOutermost ? surroundings : lowest + .02;
    vec4 corners = 1. - step(limit, marks);
    vec4 sides = 1. - step(limit, vec4(within(here - ivec2(1, 0)).a, within(here + ivec2(1, 0)).a, within(here - ivec2(0, 1)).a, within(here + ivec2(0, 1)).a));
    vec2 slope = vec2(corners.y + corners.w - corners.x - corners.z, corners.z + corners.w - corners.x - corners.y) + 2. * (sides.yw - sides.xz);
    ivec2 towards = ivec2(sign(slope));
    bool isLevel = abs(slope.y) > abs(slope.x) || abs(slope.y) == abs(slope.x) && near(here + ivec2(2 * towards.x, 0)).a >= limit;
    ivec2 inward = isLevel ? ivec2(0, towards.y) : ivec2(towards.x, 0);
    if (inward == ivec2(0))
        return vec4(0);

    // The outermost pixel of the figure, counted from this one. A thin line touches only those on both sides of the edge.
    bool isInside = within(here).a < limit;
    vec2 across = isLevel ? sides.zw : sides.xy;
    if (inward.x + inward.y < 0)
        across = across.yx;
    int first = isInside ? -int(across.x) : 2 - int(across.y);
    float width = float(textureSize(_MainTex, 0).y) / 720.;
    if (width < 1.2 && first == -1)
        return vec4(0);
    if (width < 1.2 && first == 2)
        return vec4(color, clear);

    // Sparks and narrow gaps would become dark specks.
    ivec2 inner = here + inward * first;
    if (near(here - inward * 3).a < limit)
        return vec4(0);
#ifndef THIN
    // Where lines are thin, this is the pixel itself or the one beside it that has been found to be the figure's.
    if (near(inner).a >= limit)
        return vec4(0);
#endif
    vec2 covered = clamp(depthOf(inner, inward, float(first), limit) + .5 + reach * width, 0., 1.);
    vec3 beyond = near(isInside ? here - inward : here + inward).rgb, figure = isInside ? color : beyond;
    vec3 ground = isInside ? beyond : color;

    // In front of another, dark figure, a dark line would be lost: there it is bright.
    float isBright = isOutermost ? 1. : smoothstep(.36, .44, brightness(ground));
    vec3 dark = mix(lowest < enemies ? enemyLine : ownLine, figure * shadeOfLine, ownShade);
    vec3 line = lowest > staggering ? flash : mix(lowest < enemies ? enemyRim : figure * .7 + .42, dark, isBright);

    // The glare of an explosion covers both.
    vec3 dimmer = min(figure, ground);
    float glare = smoothstep(.8, .97, min(dimmer.r, min(dimmer.g, dimmer.b)));
    return vec4(mix(mix(ground, line, covered.x), figure, covered.y), clear * (1. - glare));
}

// Returns the ground beside a figure, tinted by the band of its side. The more of the pixels around belong to the figure, the nearer it is: the band
// fades evenly from there to its reach.
vec3 sided(ivec2 here, vec3 color, float mark, vec4 corners) {
    if (mark < surroundings)
        return color;
#ifdef THIN
    float around[8] = float[](corners.x, corners.y, corners.z, corners.w,
        within(here - ivec2(1, 0)).a, within(here + ivec2(1, 0)).a, within(here - ivec2(0, 1)).a, within(here + ivec2(0, 1)).a);
#else
    float away = reachOfSide * float(textureSize(_MainTex, 0).y) / 720.;
    int straight = int(away + .5), slant = int(away * .71 + .5);
    float around[8];
    for (int i = 0; i < 8; i++) {
        ivec2 way = i < 4 ? ivec2(straight, 0) : ivec2(slant, slant);
        way = (i & 1) > 0 ? ivec2(-way.y, way.x) : way;
        around[i] = near(here + ((i & 2) > 0 ? -way : way)).a;
    }
#endif
    float count = 0., lowest = 1.;
    for (int i = 0; i < 8; i++) {
        if (isMark(around[i])) {
            count += 1.;
            lowest = min(lowest, around[i]);
        }
    }
    // The mark of who staggers doesn't tell the side.
    if (lowest > staggering)
        return color;
    vec4 side = lowest < enemies ? enemySide : vec4(mix(ownSide, ownSideOnBlue, smoothstep(leastBlue, fullBlue, color.b - color.r)), ownDensity);
    return mix(color, side.rgb, min(count * .3, side.a));
}
#endif

void main() {
    vec2 size = vec2(textureSize(_MainTex, 0));

    // The outermost pixels are like those beside them, which saves keeping all that surround a pixel within the frame.
    ivec2 here = clamp(ivec2(uv * size), ivec2(1), ivec2(size) - 2);
#if defined(CONTOURS) && !defined(THIN) || defined(OVER)
    vec4 whole = sampled(uv);
#else
    vec4 whole = vec4(within(here).rgb, 1);
#endif
    vec4 a = within(here + ivec2(-1, -1)), b = within(here + ivec2(1, -1)), c = within(here + ivec2(-1, 1)), d = within(here + ivec2(1, 1));
#ifdef CONTOURS
    float mark = within(here).a;
    vec4 corners = vec4(a.a, b.a, c.a, d.a);
    vec3 seen = sided(here, whole.rgb, mark, corners);
    vec4 line = contour(here, seen, corners);
    if (line.a > 0. || seen != whole.rgb) {
        color = darkenCorners(vec4(mix(seen, line.rgb, line.a), 1));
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
