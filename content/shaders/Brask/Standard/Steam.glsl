// A jet of steam, painted on an arc: round puffs that grow, run into each other and fade. At its nozzle it has a trace of the colour of a side.
#pragma blend over
#pragma cull off
#pragma each _Color
#include "Brask/Noise.glsl"
#include "Brask/Arc.glsl"
uniform float _Flow = 9;        // metres in a second

#ifdef FRAGMENT
out vec4 color;

// How far a point lies within the nearest one of a row of puffs, from 1 in its middle to 0 at its rim. They are wider than their part of the row.
float puff(float run, float wide, float along, float row) {
    const float PITCH = .9;
    float place = run / PITCH + own + row * .5, left = -1.;
    for (float next = -1.; next < 2.; next++) {
        float chance = spot(vec2(place + next, row * 3. + own));
        vec2 off = vec2((fract(place) - .5 - next) * PITCH * mix(.6, 1., along), where.x - (chance - .5) * .5 * along * size);
        left = max(left, 1. - length(off) / (wide * (.8 + .4 * chance)));
    }
    return left;
}

void main() {
    float along = clamp(where.y / reach, 0., 1.), run = where.y - _Time.x * _Flow, wide = size * mix(.16, .62, pow(along, .8));
    float left = max(puff(run, wide, along, 0.), puff(run, wide, along, 1.)) + (blot(vec2(where.x * 5., run * 3.)) - .5) * .25;
    float cover = smoothstep(0., .22, left) * smoothstep(-.05, .1, where.y) * smoothstep(1.12, .75, where.y / reach) * mix(.95, .7, along);
    float up = where.x / wide + (blot(vec2(where.x * 3., run * 2.)) - .5) * .5;
    vec3 paint = mix(mix(side, vec3(.66, .74, .8), smoothstep(0., .35, along)), vec3(1), smoothstep(-.55, -.1, up));
    color = vec4(paint * cover, cover);
}
#endif
