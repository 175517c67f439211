// Written sheets with a folded corner turn around a large one.
#include "Brask/SpellGround.glsl"

#ifdef FRAGMENT
float thing(vec2 place, float size) {
    vec2 beyond = abs(place) - size * vec2(.76, 1);
    float edge = max(max(beyond.x, beyond.y), dot(place, vec2(.707)) - size * .95);
    float line = abs(mod(place.y, size * .46) - size * .23) - size * .08;
    return max(edge, -max(line, edge + size * .24));
}

float pattern() {
    vec2 ring = around(.66, _Time.x * .15 * _Speed);
    return ink(min(thing(turned(at, .12), .3), thing(turned(ring, -.2), .19)));
}
#endif
#include "Brask/SpellPaint.glsl"
