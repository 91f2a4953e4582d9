// Smooths the steps of edges in a finished picture: where brightness changes sharply, a pixel is blurred along the edge.
uniform sampler2D picture;

in vec2 vScreen;
out vec4 pixel;

float brightness(vec2 at)
{
    return dot(textureLod(picture, at, 0.0).rgb, vec3(0.3, 0.55, 0.15));
}

void main()
{
    vec2 texel = 1.0 / vec2(textureSize(picture, 0));
    vec2 at = vScreen * 0.5 + 0.5;
    float rising = brightness(at + 0.5 * texel) - brightness(at - 0.5 * texel);
    float falling = brightness(at + vec2(0.5, -0.5) * texel) - brightness(at - vec2(0.5, -0.5) * texel);
    vec2 along = vec2(rising - falling, -rising - falling);

    // The flatter an edge runs, the longer its steps are.
    vec2 size = abs(along);
    float longer = max(size.x, size.y);
    along *= smoothstep(0.02, 0.08, longer) / (min(size.x, size.y) * 2.2 + longer * 0.75 + 0.001);
    pixel = 0.5 * (textureLod(picture, at + along * texel, 0.0) + textureLod(picture, at - along * texel, 0.0));
}
