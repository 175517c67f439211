// What the people and things on pages are made of, by the liveries of ContentBuild/Models/Cast/Fabrics: paint, cloth, wool, leather, metal, skin,
// hair and eyes; wood along each axis, coats of paint, used metal and ribbon. ContentBuild/Models/Previews/FabricLight has the same for portraits.

// How much the fabric shines, how sharply, how far light creeps around its forms, and how bright it is where it is seen edge-on
const vec4 shines[14] = vec4[](
    vec4(.16, 26, .10, .10), vec4(.03, 5, .16, .30), vec4(.02, 4, .20, .42), vec4(.16, 20, .10, .14),
    vec4(.90, 22, 0, .20), vec4(.07, 9, .30, .22), vec4(.16, 12, .16, .24), vec4(.70, 60, 0, 0),
    vec4(.10, 14, .08, .10), vec4(.10, 14, .08, .10), vec4(.10, 14, .08, .10), vec4(.14, 18, .08, .12),
    vec4(.55, 16, .04, .20), vec4(.35, 12, .12, .35));

// Lumps for each metre along the axes
const vec3 lumpSizes[14] = vec3[](
    vec3(0), vec3(13, 24, 13), vec3(110), vec3(60), vec3(0), vec3(0), vec3(120, 18, 120), vec3(0),
    vec3(1, 8, 8), vec3(8, 1, 8), vec3(8, 8, 1), vec3(2.2, 9, 2.2), vec3(5), vec3(4));

// How deep they are in metres, how much darker the fabric is in them, and half the number of rings in each: the fibres of wood
const vec3 reliefs[14] = vec3[](
    vec3(0, 0, .5), vec3(.0095, .05, .5), vec3(.0006, .13, .5), vec3(.0007, .10, .5), vec3(0, 0, .5), vec3(0, 0, .5),
    vec3(.0012, .30, .5), vec3(0, 0, .5),
    vec3(.006, .52, 3), vec3(.006, .52, 3), vec3(.006, .52, 3), vec3(.004, .24, 1), vec3(.010, .36, 1), vec3(.002, .06, .5));

float random(ivec3 cell) {
    uint mixed = uint(cell.x) * 73856093u ^ uint(cell.y) * 19349663u ^ uint(cell.z) * 83492791u;
    mixed = (mixed ^ mixed >> 13) * 1274126177u;
    return float((mixed ^ mixed >> 16) & 65535u) / 65535.;
}

// Soft lumps, from 0 to 1
float lumps(vec3 place) {
    vec3 low = floor(place), part = place - low;
    ivec3 cell = ivec3(low);
    part *= part * (3. - 2. * part);
    vec4 near = vec4(random(cell), random(cell + ivec3(1, 0, 0)), random(cell + ivec3(0, 1, 0)), random(cell + ivec3(1, 1, 0)));
    vec4 far = vec4(random(cell + ivec3(0, 0, 1)), random(cell + ivec3(1, 0, 1)), random(cell + ivec3(0, 1, 1)), random(cell + ivec3(1, 1, 1)));
    vec4 slice = mix(near, far, part.z);
    vec2 row = mix(slice.xz, slice.yw, part.x);
    return mix(row.x, row.y, part.y);
}
