// A stream of a thick liquid, painted on an arc: a glossy cord, lit from above, which breaks into drops and splashes where it ends. Its outline begins in
// the colour of a side.
#pragma blend over
#pragma cull off
#pragma each _Color
#include "Brask/Noise.glsl"
#include "Brask/Arc.glsl"
uniform float _Flow = 11;       // metres in a second
uniform vec4 _Shaded = vec4(1);
uniform vec4 _Body = vec4(1);
uniform vec4 _Lit = vec4(1);

#ifdef FRAGMENT
out vec4 color;

void main() {
    float along = clamp(where.y / reach, 0., 1.), run = where.y - _Time.x * _Flow, lump = blot(vec2(run * 2.1, own * 3. + 4.));
    float x = where.x - (blot(vec2(run * 1.3 + own * 7., own)) - .5) * .55 * along * size, away = abs(x);

    float thick = size * mix(.16, .27, along) * (.6 + .8 * lump) * mix(1., 1.2 * drop(run + own), smoothstep(.05, .6, along));
    vec2 off = vec2(where.x, where.y - reach);
    float splash = size * .75 * (.45 + .85 * blot(normalize(off + .001) * 2.6 + vec2(own * 7. + 3., _Time.x * 12.))) - length(off) + away;
    thick = max(thick * step(0., where.y) * step(where.y, reach), splash);

    float soft = max(fwidth(away), .012), cover = smoothstep(soft, -soft, away - thick) * smoothstep(0., .02, thick), up = x / max(thick, .01);
    vec3 paint = mix(_Shaded.rgb, _Body.rgb, smoothstep(-.55, -.2, up + (lump - .5) * .3));
    paint = mix(paint, _Lit.rgb, smoothstep(.12, .35, up) * .8);
    paint = mix(paint, vec3(1), smoothstep(.2, .05, abs(up - .5)) * smoothstep(.35, .5, lump));
    paint = mix(paint, mix(side, _Shaded.rgb * .5, smoothstep(.15, .4, along)), smoothstep(thick - .07 * size, thick - .01 * size, away) * .85);
    color = vec4(paint * cover, cover);
}
#endif
