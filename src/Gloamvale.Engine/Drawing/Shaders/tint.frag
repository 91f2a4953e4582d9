uniform vec4 _Color;
uniform vec4 _Vignette;

in vec2 vScreen;
out vec4 pixel;

void main()
{
    float rim = _Vignette.a * smoothstep(0.2, 1.6, dot(vScreen, vScreen));
    pixel = mix(vec4(_Color.rgb, 1.0) * _Color.a, vec4(_Vignette.rgb, 1.0), rim);
}
