// Rows of waves run across, each with a crest.
#include "Brask/SpellGround.glsl"

#ifdef FRAGMENT
// A lifebelt
float thing(vec2 place, float size) {
    return max(abs(length(place) - size * .65) - size * .35, size * .07 - min(abs(place.x), abs(place.y)));
}

float pattern() {
    float row = at.y * 2.4 + .26 * abs(sin(at.x * _Count + _Time.x * 1.3 * _Speed)) - _Time.x * .2 * _Speed;
    return ink((tilted(row) - .5) / 4.8);
}
#endif
#include "Brask/SpellPaint.glsl"
