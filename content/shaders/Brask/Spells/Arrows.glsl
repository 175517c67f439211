// Arrowheads run towards the middle, or outwards at a negative speed.
#include "Brask/SpellGround.glsl"

#ifdef FRAGMENT
float pattern() {
    vec2 way = sector(at, _Count, 0.);
    float row = tilted(way.x * 2.6 - abs(way.y) * 2.6 + _Time.x * .45 * _Speed) - .5;
    return ink(max(row / 7., (abs(way.y) - way.x * .42) * .9));
}
#endif
#include "Brask/SpellPaint.glsl"
