// Lays a picture of the same size over what is there, pixel on pixel.
uniform sampler2D picture;

out vec4 pixel;

void main()
{
    pixel = texelFetch(picture, ivec2(gl_FragCoord.xy), 0);
}
