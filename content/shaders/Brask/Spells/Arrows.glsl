// Arrowheads run towards the middle, or outwards at a negative speed.
#include "Brask/SpellGround.glsl"

#ifdef FRAGMENT
float thing(vec2 place, float size) {
    return max(abs(place.y + abs(place.x) - size * .4) * .7 - size * .3, abs(place.x) - size * .85);
}

float pattern() {
    const float rows = 2.2;
    vec2 way = sector(at, _Count, 0.);
    float along = (fract(way.x * rows + _Time.x * .38 * _Speed) - .5) / rows, size = min((way.x - along) * .3, .13);
    along *= sign(_Speed);
    return ink(max(along - size, (abs(way.y) - (along + size) * .55) * .88));
}
#endif
#include "Brask/SpellPaint.glsl"
