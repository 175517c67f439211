// Curls of mist, which roll around a large one.
#include "Brask/SpellGround.glsl"

#ifdef FRAGMENT
float curl(vec2 place, float size) {
    float away = length(place), wound = away / size * 1.6 - atan(place.y, place.x) / whole + _Time.x * .25 * _Speed;
    return max(away - size, (tilted(wound) - .55) * size * .3);
}

// A puff
float thing(vec2 place, float size) {
    float middle = length(place - size * vec2(0, .2)) - size * .6, sides = length(vec2(abs(place.x) - size * .65, place.y + size * .15)) - size * .42;
    return min(middle, sides);
}

float pattern() {
    vec2 ring = around(.62, _Time.x * .08 * _Speed);
    return ink(min(curl(at, .3), curl(ring, .27)));
}
#endif
#include "Brask/SpellPaint.glsl"
