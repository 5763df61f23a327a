// Softens jagged edges of a finished picture with five reads; for machines without a real GPU, where 4 samples cost five times as much.
in vec2 uv;
uniform sampler2D picture;
uniform vec2 corner;                    // of the picture in its target
out vec4 color;

#ifdef SCALED
#define AT(x, y) textureOffset(picture, uv, ivec2(x, y)).rgb
#else
#define AT(x, y) texelFetch(picture, clamp(p + ivec2(x, y), ivec2(0), last), 0).rgb
#endif

float luma(vec3 c) { return c.g + c.r * .5; }

void main()
{
#ifndef SCALED
    ivec2 p = ivec2(gl_FragCoord.xy - corner), last = textureSize(picture, 0) - 1;
#endif
    vec3 m = AT(0, 0), n = AT(0, 1), s = AT(0, -1), e = AT(1, 0), w = AT(-1, 0);
    float edge = max(abs(luma(e) - luma(w)), abs(luma(n) - luma(s)));
    color = vec4(mix(m, m * .4 + (n + s + e + w) * .15, clamp((edge - .08) * 4., 0., 1.)), 1);
}
