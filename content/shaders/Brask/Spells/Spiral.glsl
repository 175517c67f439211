// A rope that winds outwards.
#include "Brask/SpellGround.glsl"

#ifdef FRAGMENT
float thing(vec2 place, float size) {
    float away = length(place), run = away / size * 2. - atan(place.y, place.x) / whole;
    return max(away - size, (tilted(run) - .75) * size * .25);
}

float pattern() {
    float away = length(at), run = away * 3.4 - atan(at.y, at.x) / whole - _Time.x * .3 * _Speed;
    float strands = tilted(atan(at.y, at.x) * _Count / whole + run * .5) - .14;
    return ink((tilted(run) - .62) / 6.8) * (1. - ink(strands * away / _Count));
}
#endif
#include "Brask/SpellPaint.glsl"
