// Red cloth tape with edges printed in gold. It is wound around a building from its first end to the last, and falls to the ground when it comes loose.
#pragma cull off
#pragma each _Age
#include "Brask/Light.glsl"
#include "Brask/Grading.glsl"
uniform vec4 _Age = vec4(1, 0, 0, 0);   // the share of the tape that is wound, and the seconds since it came loose

varying vec2 at;                // along the tape, from 0 to 1, and across it, from -1 to 1
varying float wound;
varying float gone;             // where the part begins that still lies there
varying vec3 cloth;
varying vec3 edge;

#ifdef VERTEX
vec3 lit(vec3 paint, vec3 light, float fog) {
    return mix(corrected(tone(paint * paint * light)), _FogColor.rgb, fog);
}

void main() {
    const float LOOSE = .14;    // the share of the tape that is still in the air while it is wound
    const float FALL = 7., GONE = .55, SECONDS = .35;
    vec3 world = place(), normal = placeDirection(vertexNormal);
    at = vertexUv;
    wound = each(0).x * (1. + LOOSE);
    gone = (each(0).y - GONE) / SECONDS;

    float free = smoothstep(wound - LOOSE, wound, at.x);
    world += normal * (free * .5) + vec3(0, .25 * free, 0);

    float fallen = max(each(0).y - .12 * fract(at.x * 7.), 0.), floor = placement()[1].w + .06 + .02 * at.y;
    world += vec3(normal.x, 0, normal.z) * (min(fallen, .4) * (1.2 + .5 * sin(at.x * 60.)));
    world.y = max(world.y - FALL * fallen * fallen, min(world.y, floor));

    vec3 light = ambientLight(world, normal, 1.) + sunLight(normal, 1.) * textureLod(_SunStaticMap, shadowPlaceOf(world, normal), 0.);
    gl_Position = _ViewProjection * vec4(world, 1);
    float fog = fogAt(gl_Position.w);
    cloth = lit(vec3(.84, .10, .14), light, fog);
    edge = lit(vec3(.94, .68, .26), light, fog);
}
#endif

#ifdef FRAGMENT
out vec4 color;

void main() {
    if (at.x > wound || at.x < gone)
        discard;
    color = vec4(mix(cloth, edge, smoothstep(.66, .76, abs(at.y))), 1);
}
#endif
