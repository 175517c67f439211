// Notes go around a large one.
#include "Brask/SpellGround.glsl"

#ifdef FRAGMENT
float thing(vec2 place, float size) {
    place /= size;
    float head = length((place - vec2(-.3, -.6)) * vec2(.8, 1)) - .34, stem = max(abs(place.x - .07) - .09, abs(place.y - .1) - .75);
    float flag = max(abs(place.x - .35) - .37, abs(place.y - .85 + place.x * .5) - .2);
    return min(min(head, stem), flag) * size;
}

float pattern() {
    return ink(min(thing(at, .3), thing(around(.62, _Time.x * .2 * _Speed), .22)));
}
#endif
#include "Brask/SpellPaint.glsl"
