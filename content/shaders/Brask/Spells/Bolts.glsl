// Jagged bolts strike outwards from the middle, by turns.
#include "Brask/SpellGround.glsl"

#ifdef FRAGMENT
float pattern() {
    vec2 bolt = sector(at, _Count, floor(_Time.x * 1.6 * _Speed) * whole / _Count * .5);
    float jag = (tilted(bolt.x * 2.6 + .2) - .5) * .26;
    return ink((abs(bolt.y - jag) - .11 * (1.08 - bolt.x)) * .7);
}
#endif
#include "Brask/SpellPaint.glsl"
