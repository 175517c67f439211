// Wedges turn around a disc, such as those of a lamp.
#include "Brask/SpellGround.glsl"

#ifdef FRAGMENT
float thing(vec2 place, float size) {
    return (length(place) - size * (.6 + .4 * tilted(atan(place.y, place.x) * 8. / whole))) * .6;
}

float pattern() {
    float away = length(at), part = whole / _Count, angle = atan(at.y, at.x) / part - _Time.x * .12 * _Speed;
    float wedge = ink((tilted(angle) - .5) * .5 * part * away);
    return mix(wedge, ink(away - .13), ink(away - .19));
}
#endif
#include "Brask/SpellPaint.glsl"
