// Hearts turn around a large one.
#include "Brask/SpellGround.glsl"

#ifdef FRAGMENT
float thing(vec2 place, float size) {
    place = vec2(abs(place.x), place.y) / size;
    float lobe = length(place - vec2(.45, .3)) - .55, tip = max(dot(place, vec2(.74, -.67)) - .68, place.y - .3);
    return min(lobe, tip) * size;
}

float pattern() {
    return ink(min(thing(at, .3), thing(around(.62, _Time.x * .15 * _Speed), .23)));
}
#endif
#include "Brask/SpellPaint.glsl"
