// Fog on the ground: chunky clouds, white above and blue-grey below, around a thin middle, where one sees who is in it. The model's colour is 1
// for clouds, and less for what is thin.
#pragma blend alpha
#pragma each _Color
#include "Brask/Light.glsl"
uniform vec4 _Color = vec4(1);

varying vec3 seen;
varying float cover;

#ifdef VERTEX
void main() {
    vec3 world = place(), normal = placeDirection(vertexNormal);

    // They heave slowly, one after the other.
    world.y += sin(_Time.x * 1.3 + world.x * .9 + world.z * .7) * .12 * smoothstep(0., .5, world.y);
    float sun = max(dot(normal, _PrimaryLightDir.xyz), 0.), above = smoothstep(-.35, .45, normal.y);
    vec3 color = mix(vec3(.60, .68, .80), vec3(.97), above) * each(0).rgb;
    gl_Position = _ViewProjection * vec4(world, 1);
    seen = mix(tone(color * color * (ambientLight(world, normal, 1.) * .75 + sunColor() * sun * .55)), _FogColor.rgb, fogAt(gl_Position.w));
    cover = each(0).a * mix(.3, .94, step(.8, vertexColor.r));
}
#endif

#ifdef FRAGMENT
out vec4 color;

void main() {
    color = vec4(seen, cover);
}
#endif
