// Boards of a crate with their nails, and a brace across.
#include "Brask/SpellGround.glsl"

#ifdef FRAGMENT
float thing(vec2 place, float size) {
    vec2 beyond = abs(place) - size * vec2(1.1, .38);
    return max(max(beyond.x, beyond.y), size * .1 - length(vec2(beyond.x + size * .25, place.y)));
}

float pattern() {
    vec2 board = vec2(at.x, fract(at.y * _Count * .5) - .5);
    float gap = (.5 - abs(board.y)) * 2. / _Count - .018, brace = abs(dot(at, vec2(.6, .8))) - .12;
    return 1. - ink(min(max(gap, .02 - abs(brace)), abs(brace) - .018));
}
#endif
#include "Brask/SpellPaint.glsl"
