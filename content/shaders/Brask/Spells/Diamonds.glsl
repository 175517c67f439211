// A harlequin's diamonds, which change their tones by turns.
#include "Brask/SpellGround.glsl"

#ifdef FRAGMENT
float thing(vec2 place, float size) {
    return dot(abs(place), vec2(.8, .6)) - size * .6;
}

float pattern() {
    vec2 cell = mat2(1, 1, -.7, .7) * (at * _Count * .5) + _Time.x * .12 * _Speed;
    float check = (tilted(cell.x) - .5) * (tilted(cell.y) - .5);
    return ink(-check / _Count * 2.);
}
#endif
#include "Brask/SpellPaint.glsl"
