// Lets a finished picture swim and shows it twice. _Wobble is the strength and the time.
uniform sampler2D picture;
uniform vec4 _Wobble;

in vec2 vScreen;
out vec4 pixel;

void main()
{
    float strength = _Wobble.x;
    float time = _Wobble.y;

    // Drawn a little nearer, so that the waves never reach past the picture's edge.
    vec2 at = 0.5 + vScreen * (0.5 - 0.035 * strength) + 0.018 * strength * sin(vScreen.yx * vec2(3.5, 4.5) + time * vec2(1.7, 1.3));
    vec2 apart = 0.012 * strength * vec2(cos(time * 0.9), sin(time * 1.4));
    pixel = 0.5 * (textureLod(picture, at + apart, 0.0) + textureLod(picture, at - apart, 0.0));
}
