// Boards of a crate with their nails, and a brace across.
#include "Brask/SpellGround.glsl"

#ifdef FRAGMENT
float pattern() {
    vec2 board = vec2(at.x, fract(at.y * _Count * .5) - .5);
    float gap = (.5 - abs(board.y)) * 2. / _Count - .018, brace = abs(dot(at, vec2(.6, .8))) - .12;
    return 1. - ink(min(max(gap, .02 - abs(brace)), abs(brace) - .018));
}
#endif
#include "Brask/SpellPaint.glsl"
