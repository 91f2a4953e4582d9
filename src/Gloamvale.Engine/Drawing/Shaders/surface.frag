uniform sampler2D picture;
uniform sampler2DShadow shadows;

uniform vec4 _Brightness = vec4(1.0);
uniform vec4 _SpeedDir = vec4(0.15, 0.1, 0.0, 0.0);
uniform vec4 _FrozenColor = vec4(0.62, 0.86, 1.0, 1.0);
uniform vec4 _FresnelContrast = vec4(2.0);
uniform vec4 _EffectAmount = vec4(1.0);
uniform vec4 _ScanScale = vec4(18.0);
uniform vec4 _RimColor = vec4(0.2, 0.9, 1.0, 1.0);
uniform vec4 _FadeIn = vec4(0.0, 0.01, 0.0, 0.0);
uniform vec4 _Fresnel = vec4(2.0);
uniform vec4 _OutlineColor = vec4(1.0, 0.85, 0.3, 1.0);

#ifdef PICTURE
in vec2 vUv;
#endif
#ifndef DEPTH
centroid in vec4 vPaint;
centroid in vec3 vFromEye;
out vec4 pixel;
#endif
#ifdef NORMAL
centroid in vec3 vNormal;
#endif

#ifdef LIGHT
centroid in vec4 vLight;
centroid in vec3 vShadow;

float sunAt(vec2 texels)
{
    return textureLod(shadows, vShadow + vec3(texels * shadowTexel.xy, 0.0), 0.0);
}

float sunShare()
{
#ifdef FINE
    float sum = 0.0;
    for (int y = -1; y <= 1; y++)
        for (int x = -1; x <= 1; x++)
            sum += sunAt(vec2(x, y));
    float share = sum / 9.0;
#else
    float share = (sunAt(vec2(-0.7, -0.3)) + sunAt(vec2(0.7, -0.3)) + sunAt(vec2(0.0, 0.7))) / 3.0;
#endif
    // Squared, because the eye takes half the light for far more than half as bright.
    return mix(1.0, share * share, shadowTexel.w);
}

vec3 light()
{
    vec3 sum = vLight.rgb + sunLight.rgb * (vLight.w * sunShare());
#ifdef LAMPS
    for (int i = 0; i < 4; i++)
    {
        vec3 toLamp = lampPlace[i].xyz - vFromEye;
        float squared = dot(toLamp, toLamp) + 0.01;
        float fall = max(1.0 - squared * lampPlace[i].w, 0.0);
        float share = fall * fall / (1.0 + 0.15 * squared) * max(dot(vNormal, toLamp) * inversesqrt(squared) * 0.8 + 0.2, 0.0);
#ifdef BAKED
        share *= lampLight[i].w;
#endif
        sum += lampLight[i].rgb * share;
    }
#endif
    return sqrt(max(sum, 0.0));
}
#endif

float grey(vec3 color)
{
    return dot(color, vec3(0.3, 0.55, 0.15));
}

// Bright colours approach white instead of being cut off, and mostly keep their hue on the way.
vec3 shoulder(vec3 color)
{
    vec4 both = vec4(color, max(color.r, max(color.g, max(color.b, 0.001))));
    vec4 over = max(both - 0.75, 0.0);
    vec4 bent = both - over + over / (1.0 + 4.0 * over);
    return mix(bent.rgb, color * (bent.w / both.w), 0.6);
}

void main()
{
    vec4 texel = vec4(1.0);
#ifdef PICTURE
    texel = texture(picture, vUv);
#endif
#ifdef CUTOUT
    if (texel.a < 0.5)
        discard;
#endif

#ifndef DEPTH
#if defined(PICTURE) && (defined(CUTOUT) || defined(BLENDED))
    texel.rgb /= max(texel.a, 0.004);
#endif
    vec3 color = texel.rgb * vPaint.rgb;
    float alpha = texel.a * vPaint.a;
    float away = length(vFromEye);
    vec3 view = vFromEye / away;
    float mist = away * fog.w;
    mist = mist * mist / (0.35 + mist + mist * mist);
#ifdef NORMAL
    float edge = clamp(1.0 - abs(dot(normalize(vNormal), view)), 0.001, 1.0);
#endif

#if defined(LIT)
    color = shoulder(color * light());
#elif defined(GREYED)
    color = shoulder(color * light());
    color = mix(color, vec3(grey(color)), _EffectAmount.x);
#elif defined(FROZEN)
    color = mix(color, _FrozenColor.rgb * (0.65 + 0.5 * grey(color)), 0.8) * (0.5 + 0.5 * grey(light()));
    color = shoulder(color + _FrozenColor.rgb * (0.6 * pow(edge, _FresnelContrast.x)));
#elif defined(WATER)
    vec3 world = vFromEye + eye.xyz;
    vec2 at = world.xz + world.y - _SpeedDir.xy * eye.w;
    vec2 ripple = sin(at.yx * vec2(3.1, 2.3) + sin(at * vec2(1.7, 2.9) + eye.w * 1.3) * 1.4 + eye.w);
    vec3 mirrored = reflect(view, normalize(vNormal + vec3(ripple.x, 0.0, ripple.y) * 0.06));
    vec3 lit = light();
    float mirror = (0.15 + 0.7 * edge * edge * edge) * min(grey(lit) * 1.4, 1.0);
    color = color * lit * (1.0 + 0.08 * ripple.x * ripple.y) + lit * (0.4 * smoothstep(0.78, 0.95, ripple.x * ripple.y));
    color = shoulder(mix(color, skyColor(mirrored), mirror));
    alpha = mix(alpha, 1.0, mirror);
#elif defined(HOLOGRAM)
    float scan = fract((vFromEye.y + eye.y) * _ScanScale.x - eye.w * 1.5);
    if (scan < 0.3 && edge < 0.7)
        discard;
    color = shoulder(_RimColor.rgb * (0.35 + 0.6 * grey(color) + 0.2 * scan) + (_RimColor.rgb + 0.3) * edge * edge);
#elif defined(GLOW)
    alpha *= pow(edge, _Fresnel.x);
#elif defined(OUTLINE)
    color = _OutlineColor.rgb;
    alpha = _OutlineColor.a;
    mist = 0.0;
#else
    color = min(color * _Brightness.x, 1.0);
    mist *= 0.4;    // what shines carries further through the haze
#ifdef DISTANT
    alpha *= smoothstep(_FadeIn.x, _FadeIn.y, away);
#endif
#endif

#ifdef ADDITIVE
    pixel = vec4(color * (alpha * (1.0 - mist)), 0.0);
#else
    color = mix(color, mix(fog.rgb, sunGlow.rgb, 0.55 * sunward(view)), mist);
#ifdef BLENDED
    pixel = vec4(color * alpha, alpha);
#else
    pixel = vec4(color, 1.0);
#endif
#endif
#endif
}
