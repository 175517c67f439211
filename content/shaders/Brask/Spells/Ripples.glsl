// Rings of broth run outwards, below round eyes of fat.
#include "Brask/SpellGround.glsl"

#ifdef FRAGMENT
float thing(vec2 place, float size) {
    float away = length(place * vec2(.85, 1)), edge = size * (.8 + .14 * sin(atan(place.y, place.x) * 5.));
    return max(away - edge, size * .06 - abs(length(place - size * vec2(.2, .25)) - size * .2));
}

float pattern() {
    float rings = ink((tilted(length(at) * 2.6 - _Time.x * .3 * _Speed) - .45) / 5.2);
    vec2 near = sector(at, _Count, _Time.x * .12) - vec2(.64, 0), far = sector(at, 3., -_Time.x * .1 - .4) - vec2(.27, 0);
    float eye = min(length(near) - .13, length(far) - .09);
    return mix(rings, ink(eye + .035), ink(eye));
}
#endif
#include "Brask/SpellPaint.glsl"
