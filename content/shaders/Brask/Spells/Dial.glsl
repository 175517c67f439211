// The face of a clock, whose hands run.
#include "Brask/SpellGround.glsl"

#ifdef FRAGMENT
float thing(vec2 place, float size) {
    float away = length(place), hands = min(max(abs(place.x), abs(place.y - size * .25) - size * .25), max(abs(place.y), abs(place.x - size * .2) - size * .2));
    return max(away - size, size * .08 - min(hands, abs(away - size * .72)));
}

float pattern() {
    vec2 mark = sector(at, _Count, 0.), hour = turned(at, -_Time.x * .35 * _Speed), minute = turned(at, -_Time.x * 2.1 * _Speed);
    float marks = max(abs(mark.x - .74) - .09, abs(mark.y) - .045);
    float hands = min(max(abs(hour.x - .18) - .24, abs(hour.y) - .06), max(abs(minute.x - .25) - .33, abs(minute.y) - .04));
    return ink(min(min(marks, hands), length(at) - .1));
}
#endif
#include "Brask/SpellPaint.glsl"
