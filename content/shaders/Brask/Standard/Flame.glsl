// A fire of pointed tongues, which lick upwards from one white-hot foot.
#pragma blend over
#pragma cull off
#pragma each _Color
#include "Brask/Fire.glsl"

#ifdef FRAGMENT
void main() {
    float time = _Time.x * _Flow, up = max(at.y, 0.);

    // Blots that rise bend the tongues and tear their tips.
    float slow = blot(vec2(at.x * 1.15 + own * 31., at.y * 1.3 - time * .7)) - .5;
    float fast = blot(vec2(at.x * 3.1 - own * 17. + slow * .5, at.y * 2.3 - time * 1.5)) - .5;
    float x = at.x + (slow * 1.1 + fast * .35) * up;

    // A high tongue in the middle, and a lower one on each side
    float side = x > 0. ? 1. : -1., chance = fract(own * 5.3 + .37 * side), beat = sin(time * (1.9 + chance) + chance * 40.);
    float middle = tongue(x / .62, up, .98 + .1 * sin(time * 2.3 + own * 9.));
    float beside = tongue((x - side * (.44 + .12 * chance)) / .4, up, .5 + .2 * chance + .1 * beat) - .08;
    float left = max(middle, beside) + fast * (.1 + .8 * up) + slow * .45 * up - 1.2 * smoothstep(.78, 1.08, up);
    color = burning(left, up, fast, smoothstep(-.05, .2, at.y + fast * .2 - at.x * at.x * .14));
}
#endif
