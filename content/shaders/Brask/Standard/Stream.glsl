// A stream of a translucent liquid, painted on an arc: a thin thread that swells with each stroke of the pump, and tears into shreds and drops halfway. It
// is dark below, lit from above, with crests of foam. Its outline begins in the colour of a side.
#pragma blend over
#pragma cull off
#pragma each _Color
#include "Brask/Noise.glsl"
#include "Brask/Arc.glsl"
uniform vec4 _Shaded = vec4(1);
uniform vec4 _Body = vec4(1);
uniform vec4 _Lit = vec4(1);
uniform vec4 _Crest = vec4(1);

#ifdef FRAGMENT
out vec4 color;

float along;    // the share of the way
float lump;     // how far the surface bulges here, from -.5 to .5

// Returns how deep within the liquid a point lies: 0 at its surface, about 1 in the middle of the thread.
float depthIn(float flow, float thin) {
    float run = where.y - _Time.x * flow, stroke = .5 + .5 * sin(run * 2.6 + own * 9.);
    along = where.y / reach;
    float aside = where.x / size;
    lump = blot(vec2(run * 1.9 + own * 3., aside * 4.7 + own * 13.)) - .5;

    float torn = smoothstep(.25, .8, along), wide = thin + .09 * stroke + .34 * torn * along;
    float depth = 1. - abs(aside + lump * torn * .14) / wide + lump * (.5 + 2. * torn);
    depth += torn * (1.5 * (blot(vec2(run * 4.6, aside * 6.4 - own * 7.)) - .5) - .75 + .55 * stroke);
    return depth - 2. * (smoothstep(.93, 1.12, along) + smoothstep(.05, -.05, where.y));
}

void main() {
    float depth = depthIn(11., .14), up = where.x / size * 2.4 + lump * .9;
    vec3 paint = mix(_Shaded.rgb, _Body.rgb, smoothstep(.05, .3, depth + up * .5));
    paint = mix(paint, _Lit.rgb, smoothstep(.12, .25, up));
    paint = mix(paint, _Crest.rgb, smoothstep(.42, .55, up));
    paint = mix(paint, side, smoothstep(.5, .2, depth) * smoothstep(.4, .1, along) * .85);
    float cover = smoothstep(0., .16, depth) * (.95 - .15 * along);
    color = vec4(paint * cover, cover);
}
#endif
