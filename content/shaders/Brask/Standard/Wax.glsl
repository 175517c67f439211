// A jet of hot wax, painted on an arc: a thin round thread along which bright drops race, head first. It breaks up near its end. It is white-hot within,
// lit from above, and has a thin rim in the colour of a side.
#pragma blend over
#pragma cull off
#pragma each _Color
#define BEYOND 1.
#include "Brask/Noise.glsl"
#include "Brask/Arc.glsl"

#ifdef FRAGMENT
out vec4 color;

void main() {
    const float FLOW = 14., PITCH = 1.2;    // metres in a second, and from one drop to the next
    const float HEAD = .78;                 // where in its pitch a drop is thickest
    float rim = size * .13;
    float along = clamp(where.y / reach, 0., 1.), run = (where.y - _Time.x * FLOW) / PITCH + own;
    float chance = spot(vec2(run, own)), torn = smoothstep(.45, .85, along);

    // Half as wide as the drop and the thread are here
    float drop = size * mix(.3, .6, along) * mix(.7, 1.1, chance), off = (fract(run) - HEAD) * PITCH / drop;
    off *= off > 0. ? .9 : mix(.22, .45, torn);
    float round = max(1. - off * off, 0.);
    float wide = max(size * mix(.17, .3, along) * (1. - torn), drop * (off > 0. ? sqrt(round) : round));

    float aside = where.x - (chance - .5) * torn * size * .7, past = abs(aside) - wide;
    float up = aside / max(wide, .001), heat = (1. - up * up) * .55 + .35 * up + .5 * round + .3 * smoothstep(.25, 0., along);
    vec3 paint = mix(vec3(.86, .2, .03), vec3(1., .47, .06), smoothstep(.1, .3, heat));
    paint = mix(paint, vec3(1., .76, .22), smoothstep(.55, .75, heat));
    paint = mix(paint, vec3(1., .97, .78), smoothstep(.95, 1.1, heat));
    paint = mix(paint, side, smoothstep(-.2, .3, past / rim));
    float cover = smoothstep(rim, rim * .5, past) * step(.02, wide);
    color = vec4(paint * cover, cover);
}
#endif
