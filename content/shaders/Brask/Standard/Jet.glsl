// A jet of fire, painted on an arc: narrow and white-hot at its nozzle, wider and cooler from there on, until it tears into tongues that end in dark red
// and smoke. At its root it burns in the colour of a side.
#pragma blend over
#pragma cull off
#pragma each _Color
#include "Brask/Noise.glsl"
#include "Brask/Arc.glsl"
uniform float _Flow = 13;       // metres in a second

#ifdef FRAGMENT
out vec4 color;

void main() {
    float along = clamp(where.y / reach, 0., 1.), run = where.y - _Time.x * _Flow;
    float x = where.x / size - (blot(vec2(run * .4 + own * 17., own * 5.)) - .5) * along * .7;
    float away = abs(x), wide = mix(.07, .66, pow(along, .8));

    // What is at the rim lags behind, so that tongues point forwards.
    float late = run + away * 1.8;
    float torn = blot(vec2(x * 3.2 + own * 31., late * .75)) * .62 + blot(vec2(x * 7. - own * 13., late * 1.9)) * .38 - .5;
    float left = 1. - away / wide + torn * mix(.5, 3.3, along) - .3 * along - 1.5 * smoothstep(.75, 1.1, where.y / reach);
    float fumes = left + .45 * smoothstep(.4, .9, along) - 2. * smoothstep(.75, 1., abs(where.x) / size);
    float burns = smoothstep(0., .12, left), heat = left * .8 + .42 - 1.05 * along + torn * .3;
    float cover = smoothstep(0., .16, fumes) * smoothstep(-.05, .05, where.y) * mix(.5, 1., burns);

    vec3 fire = mix(vec3(.33, .26, .24), vec3(.69, .13, .03), burns);
    fire = mix(fire, vec3(1., .42, .03), smoothstep(-.3, -.14, heat) * burns);
    fire = mix(fire, vec3(1., .75, .19), smoothstep(.2, .34, heat));
    fire = mix(fire, vec3(1., .96, .8), smoothstep(.62, .78, heat));
    fire = mix(fire, side, smoothstep(.5, .2, left) * smoothstep(.3, .08, along));

    float halo = max(1. - length(where * vec2(1., .7)) / (.5 * size), 0.);
    color = vec4(fire * cover + vec3(1., .45, .1) * (halo * halo * .6 * (1. - cover)), cover);
}
#endif
