// Paints what "pattern" tells, which is defined before: how much of the bright tone there is at a place.
#ifdef FRAGMENT
// Light that rises from the rim. The near half stands before those within, and is hardly there.
void drawCurtain() {
    float angle = atan(spot.y, spot.x), time = _Time.x;
    float height = .74 + .14 * sin(angle * 9. + time * 1.3) + .12 * sin(angle * 14. - time * 1.9);
    float left = max(1. - spot.z / height, 0.), ray = .8 + .2 * sin(angle * 47. + 2. * sin(angle * 5. - time));
    float light = left * mix(.5, 1., left) * ray * mix(.14, 1., smoothstep(-.2, .3, spot.y)) * side.a;
    color = vec4(mix(side.rgb, vec3(1), .25 * left) * light, 0);
    through = vec4(1. - light * .8);
}

void main() {
    const float wide = .3, line = .05;      // metres: the rim, and the white line within it
    const float halo = 1.6;                 // metres that the rim lights up
    const float exposure = .75;             // In full light, the colours are as bright as they were chosen.
    const float even = .35;                 // how much of the bright tone there is without a pattern
    const float border = .08;               // metres: the dark edge of forms
    const float idle = .25, calm = .52;     // how much is left without a target, and with one, as in FXGround
    soft = length(fwidth(spot.xy)) * .6;
    if (spot.z > 0.) {
        drawCurtain();
        return;
    }

    float away = length(spot.xy), toRim = (away - 1.) * size + wide;
    float rim = 1. - ink(toRim / size), inner = ink((abs(toRim) - line) / size);

    // Waves bend the pattern, and break it up.
    vec2 metres = spot.xy * size;
    vec2 wave = sin(metres.yx * vec2(2.3, 1.7) + sin(metres * 1.1 + _Time.x) + _Time.x * vec2(1.6, 1.1));
    float broken = afloat * (.2 + .6 * smoothstep(-.1, .5, wave.x * wave.y));

    // Relief would break a calm pattern into splinters between people and buildings, so flat shapes are left.
    float form = even, relief = 0., edging = 0., shown = smoothstep(idle, calm, side.a), strong = smoothstep(calm, 1., side.a);
    if (shown > 0.) {
        at = spot.xy + wave * (.13 * afloat / size);
        float here = pattern();
        form = mix(even, here, shown);
        // Strong forms have relief instead.
        if (strong < 1.) {
            float crisp = soft;
            soft = max(border / size, crisp);
            edging = smoothstep(0., .3, pattern()) * (1. - here) * shown * (1. - strong);
            soft = crisp;
        }

        if (strong > 0.) {
            at += sunwards;
            relief = (here - pattern()) * strong;
        }
    }

    vec4 paint = mix(_Deep, _Bright, form);
    // A calm tint is faint, as it would look like dirt where the ground has the opposite colour. Its shapes keep their own.
    float share = mix(mix(1.6, mix(.8, 1.5, form), shown), 1., strong);
    // Large places would tint the whole view.
    float strength = paint.a * side.a * share * mix(1., .75, smoothstep(6., 11., size)) * (1. - .35 * away * away) * (1. - broken);
    float sun = texture(_SunStaticMap, shadowPlace) * texture(_SunMovingMap, shadowPlace);
    vec3 light = (ambientAndFog.rgb + sunlit * mix(.4, 1., sun)) * exposure;
    vec3 lit = corrected(tone(paint.rgb * paint.rgb * light));
    vec3 glow = lit * (strength * (mix(.62, .48, strong) + .24 * form)), glaze = mix(vec3(1), lit, strength * .85);
    glow += (.22 * max(relief, 0.)) * (1. - afloat * .6) * side.a;
    glaze *= 1. - .5 * max(-relief, 0.) * side.a;

    // Pale forms would vanish on sand and paving.
    edging *= .62 * min(side.a * 2., 1.) * (1. - broken);
    glow *= 1. - edging;
    glaze *= mix(vec3(1), _Deep.rgb * .75, edging);

    float near = max(1. + toRim / halo, 0.);
    glow += side.rgb * (near * near * .22 * (1. - rim) * side.a);
    glaze *= 1. - .7 * glow;     // Bright ground would turn white.
    vec4 edge = mix(vec4(side.rgb, .85), vec4(1, 1, 1, .8), inner);
    float covered = max(rim, inner) * edge.a;
    glow = mix(glow, edge.rgb, covered);
    glaze *= 1. - covered;

    float there = ink(away - 1.) * min(side.a * 2.2, 1.);
    color = vec4(mix(glow, _FogColor.rgb * (1. - glaze), ambientAndFog.a) * there, 0);
    through = vec4(mix(vec3(1), glaze, there), 1);
}
#endif
