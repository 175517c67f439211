// Coins with milled edges turn around a large one.
#include "Brask/SpellGround.glsl"

#ifdef FRAGMENT
float thing(vec2 place, float size) {
    float away = length(place) - size, milled = .02 * step(.5, fract(atan(place.y, place.x) * 16. / whole));
    return max(away + milled, max(.014 - abs(away + .06), .03 - max(abs(place.x), abs(place.y) - size * .35)));
}

float pattern() {
    vec2 ring = around(.64, _Time.x * .15 * _Speed);
    return ink(min(thing(at, .27), thing(ring, .2)));
}
#endif
#include "Brask/SpellPaint.glsl"
