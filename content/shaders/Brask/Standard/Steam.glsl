// Steam out of a hose, painted on an arc. It flies in slim gusts: round white puffs lead, and a tail in the colour of a side thins out behind them to a thread,
// which joins the nozzle with the target.
#pragma blend over
#pragma cull off
#pragma each _Color
#include "Brask/Noise.glsl"
#include "Brask/Arc.glsl"
uniform float _Flow = 15;       // metres in a second

#ifdef FRAGMENT
out vec4 color;

void main() {
    const float PITCH = 4.4, LUMP = .42;    // metres from one gust to the next, and from one puff to the next
    float along = clamp(where.y / reach, 0., 1.), run = where.y - _Time.x * _Flow + own * 9., gust = fract(run / PITCH);
    float head = smoothstep(.2, .86, gust) * sqrt(clamp((1. - gust) * 9., 0., 1.));

    // Puffs swell towards the head, and sit now on one side of the way and now on the other.
    float lump = fract(run / LUMP) * 2. - 1., chance = spot(vec2(run / LUMP, own)) - .5;
    float wide = size * (mix(.28, .56, along) * head * (.7 + .3 * sqrt(1. - lump * lump)) + mix(.15, .1, along));
    float up = (where.x - chance * head * size * .3) / max(wide, .001), inside = 1. - abs(up);
    float cover = smoothstep(0., .3, inside) * smoothstep(-.05, .1, where.y) * smoothstep(1.1, .95, where.y / reach) * mix(.55, .95, head);
    vec3 shade = mix(side, vec3(.62, .74, .84), smoothstep(.2, .7, head) * smoothstep(0., .2, along));
    vec3 paint = mix(shade, vec3(1), smoothstep(-.5, .1, up + .3 * lump) * smoothstep(.3, .65, head + .15 * inside));
    color = vec4(paint * cover, cover);
}
#endif
