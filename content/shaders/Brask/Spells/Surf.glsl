// Scalloped rings of surf run outwards.
#include "Brask/SpellGround.glsl"

#ifdef FRAGMENT
float thing(vec2 place, float size) {
    return length(place) - size * (.7 + .25 * abs(sin(atan(place.y, place.x) * 2.5)));
}

float pattern() {
    float away = length(at), lobe = abs(sin(atan(at.y, at.x) * _Count * .5 + _Time.x * .2));
    return ink((tilted(away * 2.5 - lobe * .4 - _Time.x * .3 * _Speed) - .5) / 5.);
}
#endif
#include "Brask/SpellPaint.glsl"
