// Full-screen pass: draws a material over the whole image.
in vec2 uv;
uniform sampler2D picture;
uniform vec4 tint;
out vec4 color;

void main()
{
    color = texture(picture, uv) * vec4(tint.rgb, 1) * tint.a;
}
