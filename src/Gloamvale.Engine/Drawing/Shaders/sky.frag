uniform sampler2D picture;  // how thick the clouds are

in vec2 vScreen;
out vec4 pixel;

float star(vec3 direction)
{
    vec2 at = direction.xz / (1.0 + abs(direction.y)) * 90.0;
    vec3 chance = fract(floor(at).xyx * vec3(0.1031, 0.1030, 0.0973));
    chance += dot(chance, chance.yxz + 33.33);
    chance = fract((chance.xxy + chance.yzz) * chance.zyx);
    float spot = max(1.0 - 8.0 * length(fract(at) - 0.2 - 0.6 * chance.xy), 0.0);
    return spot * max(chance.z * 24.0 - 22.7, 0.0);
}

void main()
{
    vec3 direction = normalize(viewForward.xyz + viewRight.xyz * vScreen.x + viewUp.xyz * vScreen.y);
    float height = max(direction.y, 0.0);
    float warm = sunward(direction);
    vec3 color = skyColor(direction) + star(direction) * zenith.w * smoothstep(0.15, 0.6, height) * (1.0 - warm);

    float fromSun = 1.0 - dot(direction, toSun.xyz);
    color += sunGlow.rgb * (0.3 / (1.0 + 160.0 * fromSun));
    color = mix(color, vec3(1.0, 0.96, 0.82), 1.0 - smoothstep(0.0008, 0.0011, fromSun));

    // Clouds thin out overhead. Their underside, which is the far one, catches the low sun.
    vec2 at = direction.xz / (height + 0.16) * 0.17 + eye.w * 0.0012;
    float thickness = textureLod(picture, at, 0.0).r;
    float below = textureLod(picture, at + direction.xz * 0.02, 0.0).r;
    float cover = smoothstep(0.0, 0.016, thickness - 0.6 + 0.5 * horizon.w - 0.8 * height * height);
    vec3 lining = mix(horizon.rgb * vec3(1.22, 1.08, 0.98), sunGlow.rgb + 0.1, min(warm * 1.5, 1.0));
    float lit = 0.55 * smoothstep(-0.15, 0.25, thickness - below) + 0.2 * smoothstep(0.1, 0.12, thickness - below);
    vec3 cloud = mix(mix(zenith.rgb, horizon.rgb, 0.42 + 0.4 * warm), lining, lit);
    color = mix(color, cloud, 0.8 * cover * smoothstep(0.03, 0.2, height));

    color = mix(mix(fog.rgb, sunGlow.rgb, 0.55 * warm), color, smoothstep(-0.04, 0.06, direction.y));
    // A little noise hides the steps of so gentle a gradient.
    pixel = vec4(color + (fract(dot(gl_FragCoord.xy, vec2(0.7549, 0.5698))) - 0.5) / 255.0, 1.0);
}
