layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec2 uv;
layout(location = 3) in vec4 paint;
layout(location = 4) in vec4 bakedLight; // Lamp light at half its strength.
layout(location = 5) in vec4 rowX;
layout(location = 6) in vec4 rowY;
layout(location = 7) in vec4 rowZ;
layout(location = 8) in vec4 tint;
layout(location = 9) in float indoors;

uniform vec4 _Color = vec4(1.0);
uniform vec4 _Offset;
uniform vec4 _Emission;
uniform vec4 _FadeIn = vec4(0.0, 0.01, 0.0, 0.0);
uniform vec4 _MirrorsFrom = vec4(1e9);
uniform vec4 pictureRows;   // a camera's picture lies upside down: v * x + y

// Each value handed on costs time for every pixel in software drawing, so a variant passes only what it needs.
// Without "centroid", a pixel whose middle misses a thin face gets values from far beyond its corners, and sparkles.
#ifdef PICTURE
out vec2 vUv;
#endif
#ifndef DEPTH
centroid out vec4 vPaint;
centroid out vec3 vFromEye;
#endif
#ifdef NORMAL
centroid out vec3 vNormal;
#endif
#ifdef LIGHT
centroid out vec4 vLight;    // w: how squarely the sun strikes
centroid out vec3 vShadow;
#endif

// A coat is drawn by another variant than what it covers, and must come out at the very same depth.
invariant gl_Position;

// A painter's metal: dark where it mirrors the ground, with a gleam from over the shoulder and one from the sun's side.
vec3 polished(vec3 color, vec3 facing, vec3 view)
{
    vec3 mirrored = reflect(view, facing);
    vec2 gleams = max(vec2(dot(mirrored, normalize(vec3(0.0, 0.8, 0.0) - view)), dot(mirrored, toSun.xyz)), 0.001);
    gleams = pow(gleams, vec2(7.0, 5.0));
    float gleam = min(gleams.x + 0.6 * gleams.y, 1.0);
    return color * (0.86 + 0.2 * mirrored.y + 0.4 * gleam) + vec3(0.62, 0.58, 0.5) * gleam;
}

void main()
{
    // Far from the world's middle, floats are too coarse for what lies close upon something else. Seen from the eye, they aren't.
    vec3 fromEye = vec3(dot(rowX.xyz, position), dot(rowY.xyz, position), dot(rowZ.xyz, position))
        + (vec3(rowX.w, rowY.w, rowZ.w) - eye.xyz);
    gl_Position = eyeToClip * vec4(fromEye, 1.0);
#ifdef DISTANT
    // From nearby it would be invisible, and still cost every pixel that it covers.
    if (distance(vec3(rowX.w, rowY.w, rowZ.w), eye.xyz) < _FadeIn.x * 0.75)
        gl_Position = vec4(0.0, 0.0, 2.0, 1.0);
#endif
#ifdef PICTURE
    vUv = vec2(uv.x, uv.y * pictureRows.x + pictureRows.y) + _Offset.xy;
#endif
#ifndef DEPTH
    vPaint = paint * tint * _Color;
    vFromEye = fromEye;
#endif

#if defined(NORMAL) || defined(LIGHT)
    // Cofactors keep a normal upright under uneven scale.
    vec3 across = cross(rowY.xyz, rowZ.xyz);
    vec3 facing = vec3(dot(across, normal), dot(cross(rowZ.xyz, rowX.xyz), normal), dot(cross(rowX.xyz, rowY.xyz), normal));
    facing = facing * ((dot(across, rowX.xyz) < 0.0 ? -1.0 : 1.0) * inversesqrt(max(dot(facing, facing), 1e-30)));
#endif
#if defined(LIT) && !defined(PICTURE)
    vPaint.rgb = mix(vPaint.rgb, polished(vPaint.rgb, facing, normalize(vFromEye)), step(_MirrorsFrom.x, uv.y));
#elif defined(UNLIT) && !defined(PICTURE)
    vPaint.rgb *= mix(vec3(1.0), skyColor(normalize(vFromEye)), step(_MirrorsFrom.x, uv.y));
#endif
#ifdef NORMAL
    vNormal = facing;
#endif
#ifdef LIGHT
    float sun = dot(facing, toSun.xyz);
    vec3 outdoor = mix(groundLight.rgb, skyLight.rgb, facing.y * 0.5 + 0.5) * (1.0 + 0.2 * sun);
    vec3 indoor = indoorLight.rgb * (0.8 + 0.25 * facing.y + 0.15 * sun);
    vec3 ambient = mix(outdoor, indoor, indoors) * bakedLight.w;
    // Bent upwards, so that a low sun still gilds the ground.
    sun = max(sun, 0.0);
    // Where hardly any daylight gets to, the distance is not hazy but dark.
    float gloom = 1.0 + (1.0 - smoothstep(0.1, 0.18, bakedLight.w)) * dot(vFromEye, vFromEye) * 0.007;
    vLight = vec4((ambient + 2.0 * bakedLight.rgb * indoorLight.w) / gloom + _Emission.rgb * _Emission.rgb, sun * (2.0 - sun));
    vShadow = (worldToShadow * vec4(fromEye + eye.xyz + facing * (shadowTexel.z * 1.8), 1.0)).xyz * 0.5 + 0.5;
#endif
}
