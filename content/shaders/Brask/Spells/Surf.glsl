// Scalloped rings of surf run outwards.
#include "Brask/SpellGround.glsl"

#ifdef FRAGMENT
float pattern() {
    float away = length(at), lobe = abs(sin(atan(at.y, at.x) * _Count * .5 + _Time.x * .2));
    return ink((tilted(away * 2.5 - lobe * .4 - _Time.x * .3 * _Speed) - .5) / 5.);
}
#endif
#include "Brask/SpellPaint.glsl"
