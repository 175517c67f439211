// A jet of fire, painted on an arc: narrow and white-hot at its nozzle, wider and cooler from there on, until it tears into tongues and single licks.
// Its rim has the colour of a side.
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
    float x = where.x / size - (blot(vec2(run * .4 + own * 17., own * 5.)) - .5) * along * .8;
    float away = abs(x), wide = mix(.1, .62, pow(along, .7));

    // What is at the rim lags behind, so that tongues point forwards.
    float late = run + away * 2.2;
    float torn = blot(vec2(x * 3.4 + own * 31., late * .8)) * .62 + blot(vec2(x * 7. - own * 13., late * 1.9)) * .38 - .52;
    float left = 1. - away / wide + torn * mix(.5, 2.7, along) - .5 * along * along - 1.2 * smoothstep(.8, 1.06, where.y / reach);
    float cover = smoothstep(0., mix(.1, .3, along), left) * smoothstep(-.05, .05, where.y);

    float heat = left * 1.25 - along * .42;
    vec3 fire = mix(vec3(.9, .22, .03), vec3(1., .47, .05), smoothstep(-.22, 0., heat));
    fire = mix(fire, vec3(1., .76, .2), smoothstep(.12, .34, heat));
    fire = mix(fire, vec3(1., .97, .8), smoothstep(.44, .64, heat));
    fire = mix(fire, side, smoothstep(.5, .2, left) * smoothstep(1., .5, along));
    cover *= 1. - .18 * along;

    float halo = max(1. - length(where * vec2(1., .7)) / (.8 * size), 0.);
    color = vec4(fire * cover + vec3(1., .45, .1) * (halo * halo * .8 * (1. - cover)), cover);
}
#endif
