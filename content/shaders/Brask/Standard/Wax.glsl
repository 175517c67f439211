// A jet of hot wax, painted on an arc: a thin round thread, white-hot at the nozzle, along which drops race, head first. They grow and come apart on their
// way. It glows from within, is lit from above, and has a thin rim in the colour of a side.
#pragma blend over
#pragma cull off
#pragma each _Color
#define BEYOND 1.
#define SWING .3
#include "Brask/Noise.glsl"
#include "Brask/Arc.glsl"

#ifdef FRAGMENT
out vec4 color;

void main() {
    const float FLOW = 15., PITCH = 1.35;    // metres in a second, and from one drop to the next
    float along = clamp(where.y / reach, 0., 1.), run = (where.y - _Time.x * FLOW) / PITCH + own;
    float chance = spot(vec2(run, own)), torn = smoothstep(.55, .92, along), rim = size * .13;

    // Half as wide as the drop and the thread are here. Drops are round in front, and pointed behind.
    float drop = size * mix(.26, .62, along) * mix(.65, 1.1, chance), thread = size * mix(.18, .3, along) * (1. - torn);
    float off = (fract(run) - mix(.6, .8, chance)) * PITCH / drop;
    off *= off > 0. ? mix(.5, .9, torn) : mix(.2, .4, torn);
    float bulge = max(1. - off * off, 0.);
    float wide = mix(thread, max(drop, thread), off > 0. ? mix(bulge, sqrt(bulge), torn) : bulge * bulge);

    float aside = where.x - (chance - .5) * torn * size * .6, past = abs(aside) - wide;
    float up = aside / max(wide, .001), heat = (1. - up * up) * .55 + .35 * up + .5 * bulge + .6 * smoothstep(.35, 0., along);
    vec3 paint = mix(vec3(.86, .2, .03), vec3(1., .47, .06), smoothstep(.1, .3, heat));
    paint = mix(paint, vec3(1., .76, .22), smoothstep(.55, .75, heat));
    paint = mix(paint, vec3(1., .97, .78), smoothstep(.95, 1.1, heat));
    paint = mix(paint, side, smoothstep(-.2, .3, past / rim));
    float cover = smoothstep(rim, rim * .5, past) * smoothstep(.02, .05, wide);
    color = vec4(paint * cover, cover);
}
#endif
