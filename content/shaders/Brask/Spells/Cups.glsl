// The rings that cups leave, which overlap.
#include "Brask/SpellGround.glsl"

#ifdef FRAGMENT
float thing(vec2 place, float size) {
    return abs(length(place) - size * .7) - size * .2;
}

float pattern() {
    vec2 near = sector(at, _Count, _Time.x * .1 * _Speed) - vec2(.55, 0), far = sector(at, 3., -_Time.x * .1 * _Speed) - vec2(.22, 0);
    return ink(min(abs(length(near) - .25) - .04, abs(length(far) - .2) - .035));
}
#endif
#include "Brask/SpellPaint.glsl"
