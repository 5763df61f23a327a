// One read of a blurred shadow map (depth, depth squared) gives a soft edge; a fifth of the sun always comes through. Fog dissolves into the sky that stands behind the pixel.
in vec3 vShade, vSun, vShadow;
in float vFog;
uniform sampler2D shadowMap;
uniform vec3 skyTop, skyLow;            // as shown, not linear
uniform vec2 skyRamp;                   // from the pixel's height to the place in the sky
uniform float alpha;
out vec4 color;
#ifdef TEXTURE
in vec2 vCoordinate;
uniform sampler2D picture;
#endif

float lit()
{
    vec2 m = texture(shadowMap, vShadow.xy).rg;
    float spread = max(m.y - m.x * m.x, 2e-6), behind = min(vShadow.z, 1.) - m.x;
    return behind <= 0. ? 1. : clamp((spread / (spread + behind * behind) - .3) / .7, .2, 1.);
}

void main()
{
    vec3 c = sqrt(vShade + vSun * lit());
    c *= 1.1 - .1 * c;                  // linear to sRGB, within .011
    float a = alpha;
#ifdef TEXTURE
    vec4 t = texture(picture, vCoordinate);
    c *= t.rgb / max(t.a, .004);
    a *= t.a;
#endif
    color = vec4(mix(c, mix(skyLow, skyTop, smoothstep(.1, 1., gl_FragCoord.y * skyRamp.x + skyRamp.y)), vFog), 1) * a;
}
