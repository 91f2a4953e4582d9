// What all that one camera draws has in common; FrameUniforms.cs writes it in this order.
// Lights are linear. Every other colour is as the screen shows it, so light is applied through its square root.
layout(std140) uniform Frame
{
    mat4 eyeToClip;     // in the world's axes
    mat4 worldToShadow;
    vec4 eye;           // w: seconds
    vec4 viewRight;     // these three reach the edges of the picture
    vec4 viewUp;
    vec4 viewForward;
    vec4 toSun;
    vec4 shadowTexel;   // xy: in the shadow picture, z: in metres, w: 0 without shadows
    vec4 sunLight;
    vec4 skyLight;
    vec4 groundLight;
    vec4 indoorLight;   // w: strength of baked light
    vec4 zenith;        // w: stars
    vec4 horizon;       // w: clouds
    vec4 sunGlow;
    vec4 fog;           // w: density
    vec4 lampPlace[4];  // w: 1 / reach squared
    vec4 lampLight[4];  // w: 0 if baked meshes hold it already
};

float sunward(vec3 direction)
{
    float near = max(dot(direction, toSun.xyz) * 0.5 + 0.5, 0.0);
    near *= near;
    return near * near;
}

vec3 skyColor(vec3 direction)
{
    float low = 1.0 - clamp(direction.y, 0.0, 1.0);
    float warm = sunward(direction);
    float haze = low * low * low;
    vec3 color = mix(zenith.rgb, horizon.rgb, haze);
    return mix(color, sunGlow.rgb, min(warm * (0.9 * low * low + 0.3 * warm * warm * low), 1.0));
}
