// Rings of broth run outwards, below round eyes of fat.
#include "Brask/SpellGround.glsl"

#ifdef FRAGMENT
float pattern() {
    float rings = ink((tilted(length(at) * 2.6 - _Time.x * .3 * _Speed) - .45) / 5.2);
    vec2 near = sector(at, _Count, _Time.x * .12) - vec2(.64, 0), far = sector(at, 3., -_Time.x * .1 - .4) - vec2(.27, 0);
    float eye = min(length(near) - .13, length(far) - .09);
    return mix(rings, ink(eye + .035), ink(eye));
}
#endif
#include "Brask/SpellPaint.glsl"
