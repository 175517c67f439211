// Paper with a margin. Its lines are written again, one after the other.
#include "Brask/SpellGround.glsl"

#ifdef FRAGMENT
float pattern() {
    float line = at.y * _Count * .5, row = floor(line), begun = mod(_Time.x * 1.4 * _Speed, _Count) - (_Count * .5 - 1. - row);
    float end = mix(-.6, .56 - .24 * fract(row * .38 + .3), begun < 0. ? 1. : min(begun, 1.));
    float words = max((abs(fract(line) - .5) - .17) * 2. / _Count, max(-.6 - at.x, at.x - end));
    return 1. - ink(min(words, abs(at.x + .72) - .02));
}
#endif
