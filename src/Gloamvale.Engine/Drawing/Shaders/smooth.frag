// Smooths the steps of edges in a finished picture: where brightness changes sharply, a pixel is blurred along the edge.
uniform sampler2D picture;

in vec2 vScreen;
out vec4 pixel;

float brightness(ivec2 at)
{
    return dot(texelFetch(picture, at, 0).rgb, vec3(0.3, 0.55, 0.15));
}

void main()
{
    ivec2 pixels = textureSize(picture, 0);
    vec2 texel = 1.0 / vec2(pixels);
    vec2 at = vScreen * 0.5 + 0.5;
    ivec2 low = max(ivec2(at * vec2(pixels)) - 1, 0);
    ivec2 high = min(low + 2, pixels - 1);
    float rising = brightness(high) - brightness(low);
    float falling = brightness(ivec2(high.x, low.y)) - brightness(ivec2(low.x, high.y));
    vec2 along = vec2(rising - falling, -rising - falling);

    // The flatter an edge runs, the longer its steps are.
    vec2 size = abs(along);
    float longer = max(size.x, size.y);
    along *= smoothstep(0.04, 0.12, longer) / (min(size.x, size.y) * 2.2 + longer * 0.9 + 0.001);
    pixel = 0.5 * (textureLod(picture, at + along * texel, 0.0) + textureLod(picture, at - along * texel, 0.0));
}
