// The form of a liquid that a pump drives out of a nozzle: a thin thread that swells with each stroke, and tears into shreds and drops halfway.
#include "Brask/Noise.glsl"
#include "Brask/Arc.glsl"

#ifdef FRAGMENT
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
#endif
