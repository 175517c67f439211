// Stars turn around a large one.
#include "Brask/SpellGround.glsl"

#ifdef FRAGMENT
float thing(vec2 place, float size) {
    vec2 arm = sector(place, 5., whole * .25);
    return dot(vec2(arm.x, abs(arm.y)) - vec2(size, 0), vec2(.52, .85));
}

float pattern() {
    return ink(min(thing(at, .34), thing(around(.64, _Time.x * .15 * _Speed), .25)));
}
#endif
#include "Brask/SpellPaint.glsl"
