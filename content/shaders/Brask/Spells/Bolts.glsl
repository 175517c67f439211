// Bolts of lightning turn around a large one.
#include "Brask/SpellGround.glsl"

#ifdef FRAGMENT
float wedge(vec2 place) {
    return max(max(dot(place, vec2(-.81, .59)) - .39, place.x - place.y * .05 - .2), -place.y - .1);
}

float thing(vec2 place, float size) {
    place /= size;
    return min(wedge(place), wedge(-place)) * size;
}

float pattern() {
    return ink(min(thing(at, .38), thing(around(.64, _Time.x * .15 * _Speed), .28)));
}
#endif
#include "Brask/SpellPaint.glsl"
