// Beams sweep to and fro, each with a round spot at its end.
#include "Brask/SpellGround.glsl"

#ifdef FRAGMENT
float thing(vec2 place, float size) {
    float away = length(place);
    return max(away - size * .9, size * .08 - abs(away - size * .55));
}

float pattern() {
    vec2 beam = sector(at, _Count, sin(_Time.x * 1.1 * _Speed) * .7 + _Time.x * .1);
    float cone = max(abs(beam.y) - beam.x * .3, beam.x - .68), spot = length((beam - vec2(.68, 0)) * vec2(1.15, 1)) - .2;
    return ink(min(cone, spot)) * (1. - ink(abs(spot + .045) - .014));
}
#endif
#include "Brask/SpellPaint.glsl"
