// Crosses turn around a large one.
#include "Brask/SpellGround.glsl"

#ifdef FRAGMENT
float thing(vec2 place, float size) {
    place = abs(turned(place, whole / 8.));
    return max(max(place.x, place.y) - size, min(place.x, place.y) - size * .33);
}

float pattern() {
    vec2 ring = around(.64, _Time.x * .15 * _Speed);
    return ink(min(thing(at, .28), thing(ring, .18)));
}
#endif
#include "Brask/SpellPaint.glsl"
