// Paints what "pattern" tells, which is defined before: how much of the bright tone there is at a place. After the cast, "thing" takes over, which returns
// the distance from one of the things that the pattern shows.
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

// Once the pattern has gone, a few of the things that it shows lie about, away from the middle, where the fight is. Returns how much of the pixel they cover.
float drawThings(float grown, vec3 light, inout vec3 glow, inout vec3 glaze) {
    const float count = 6., radius = .72, most = .17;   // metres, and the share of the place
    const float drawn = .2;                             // the size that things are described for
    float part = whole / count, number = floor(atan(spot.y, spot.x) / part);
    float chance = fract(sin(number * 91.7 + _Count) * 437.5), other = fract(chance * 17.3);
    float angle = (number + .25 + .5 * chance) * part, scale = min(radius / size, most) * mix(.7, 1.1, other) * grown / drawn;
    vec2 place = (spot.xy - mix(.52, .78, other) * vec2(cos(angle), sin(angle))) / scale;
    if (dot(place, place) > drawn * drawn * 4.)
        return 0.;

    float lean = (chance - .5) * 2. + .08 * sin(_Time.x * 1.4 + number);
    float top = thing(turned(place, lean), drawn), below = thing(turned(place + vec2(0, drawn * .17), lean), drawn);
    float body = ink((min(top, below) - drawn * .08) * scale);
    float shadow = .55 * smoothstep(drawn * .4, -drawn * .1, thing(turned(place + sunwards * 2.5 / scale, lean), drawn));
    vec3 tint = mix(_Deep.rgb * .5, mix(_Bright.rgb, vec3(1), .3 + place.y), ink(top * scale));
    glow = mix(glow * (1. - shadow), corrected(tone(tint * tint * light)), body);
    glaze *= (1. - shadow) * (1. - body);
    return body;
}

void main() {
    const float wide = .3, line = .05;      // metres: the rim, and the white line within it
    const float halo = 1.6;                 // metres that the rim lights up
    const float exposure = .75;             // In full light, the colours are as bright as they were chosen.
    const float even = .35;                 // how much of the bright tone there is without a pattern
    const float calm = .52;                 // how much is left after the cast, as in FXGround
    const float faint = .2;                 // the share of the tint that is left then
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

    float form = even, relief = 0., strong = smoothstep(calm, 1., side.a);
    if (strong > 0.) {
        at = spot.xy + wave * (.13 * afloat / size);
        float here = pattern();
        form = mix(even, here, strong);
        at += sunwards;
        relief = (here - pattern()) * strong;
    }

    vec4 paint = mix(_Deep, _Bright, form);
    // Large places would tint the whole view.
    float strength = paint.a * side.a * mix(faint, 1., strong) * mix(1., .75, smoothstep(6., 11., size)) * (1. - .35 * away * away) * (1. - broken);
    float sun = texture(_SunStaticMap, shadowPlace) * texture(_SunMovingMap, shadowPlace);
    vec3 light = (ambientAndFog.rgb + sunlit * mix(.4, 1., sun)) * exposure;
    vec3 lit = corrected(tone(paint.rgb * paint.rgb * light));
    vec3 glow = lit * (strength * (.48 + .24 * form)), glaze = mix(vec3(1), lit, strength * .85);
    glow += (.22 * max(relief, 0.)) * (1. - afloat * .6) * side.a;
    glaze *= 1. - .5 * max(-relief, 0.) * side.a;

    float near = max(1. + toRim / halo, 0.);
    glow += side.rgb * (near * near * .22 * (1. - rim) * side.a);
    glaze *= 1. - .7 * glow;     // Bright ground would turn white.
    float lying = strong < 1. ? drawThings(1. - strong, light, glow, glaze) : 0.;
    vec4 edge = mix(vec4(side.rgb, .85), vec4(1, 1, 1, .8), inner);
    float covered = max(rim, inner) * edge.a;
    glow = mix(glow, edge.rgb, covered);
    glaze *= 1. - covered;

    float there = ink(away - 1.) * min(side.a * mix(2.2, 4., lying), 1.);
    color = vec4(mix(glow, _FogColor.rgb * (1. - glaze), ambientAndFog.a) * there, 0);
    through = vec4(mix(vec3(1), glaze, there), 1);
}
#endif
