// A broad fire: flames of all heights, which rise from one bed of embers.
#pragma blend over
#pragma cull off
#pragma each _Color
#include "Brask/Fire.glsl"

#ifdef FRAGMENT
void main() {
    float time = _Time.x * _Flow, up = max(at.y, 0.), mirrored = fract(own * 3.7) < .5 ? -at.x : at.x;

    // Blots that rise bend the flames and tear their tips.
    float slow = blot(vec2(at.x * 1.9 + own * 31., at.y * 1.3 - time * .7)) - .5;
    float fast = blot(vec2(at.x * 5.2 - own * 17. + slow * .5, at.y * 2.3 - time * 1.5)) - .5;
    float x = mirrored + (slow * .6 + fast * .2) * up;
    vec2 beat = sin(time * vec2(2.3, 1.7) + own * vec2(9., 23.));

    float high = max(tongue((x + .12) / .4, up, .98 + .1 * beat.x), tongue((x - .38) / .34, up, .64 - .12 * beat.x));
    float low = max(tongue((x + .56) / .28, up, .42 + .1 * beat.y), tongue((x - .76) / .22, up, .3 - .08 * beat.y));
    float bed = .8 - x * x * x * x * .9 - up / .24;
    float left = max(max(high, low), bed) + fast * (.1 + .8 * up) + slow * .4 * up - 1.2 * smoothstep(.78, 1.08, up);
    color = burning(left, up, fast, smoothstep(-.05, .2, at.y + fast * .24 - at.x * at.x * .2));
}
#endif
