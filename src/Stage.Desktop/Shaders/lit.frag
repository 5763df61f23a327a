// Lit surfaces with a variance shadow map: one lookup (mean depth and deviation) gives soft shadow edges. A fifth of the sunlight reaches even the darkest shadow. Fog fades to the color of the sky behind the pixel.
in vec3 vShade, vSun, vShadow;
in float vFog;
uniform sampler2D shadowMap;
uniform vec3 skyTop, skyLow;            // sRGB
uniform vec2 skyRamp;                   // scale and offset from the pixel's y to the sky gradient
uniform float alpha;
out vec4 color;
#ifdef TEXTURE
in vec2 vCoordinate;
uniform sampler2D picture;
#endif
#ifdef FIGURE
// Layered textures of figures. The channels of each mask determine where the three colors tint the layers below it.
uniform sampler2D detail, mask, eyes, eyeMask, bump, layer1, layer2, layer3, layer4, layer5;
uniform vec3 maskColors[3], eyeColor, detailTint;
uniform vec4 tints[5];

vec3 over(vec3 below, vec4 picture, vec4 tint)
{
    return below * (1. - picture.a * tint.a) + picture.rgb * tint.rgb * tint.a;
}

vec3 figure(vec3 c)
{
#ifdef DETAIL
    c = over(c, texture(detail, vCoordinate), vec4(detailTint, 1));
#endif
#ifdef MASK
    vec3 m = texture(mask, vCoordinate).rgb;
    c *= mix(vec3(1), maskColors[0], m.r) * mix(vec3(1), maskColors[1], m.g) * mix(vec3(1), maskColors[2], m.b);
#endif
#ifdef EYES
    vec4 e = texture(eyes, vCoordinate);
#ifdef EYEMASK
    e.rgb *= mix(vec3(1), eyeColor, texture(eyeMask, vCoordinate).r);
#endif
    c = over(c, e, vec4(1));
#endif
#ifdef LAYER1
    c = over(c, texture(layer1, vCoordinate), tints[0]);
#endif
#ifdef LAYER2
    c = over(c, texture(layer2, vCoordinate), tints[1]);
#endif
#ifdef LAYER3
    c = over(c, texture(layer3, vCoordinate), tints[2]);
#endif
#ifdef LAYER4
    c = over(c, texture(layer4, vCoordinate), tints[3]);
#endif
#ifdef LAYER5
    c = over(c, texture(layer5, vCoordinate), tints[4]);
#endif
#ifdef BUMP
    c *= .6 + .8 * texture(bump, vCoordinate).g;   // surfaces that face up are brighter
#endif
    return c;
}
#endif
#ifdef WATER
in vec3 vPlace;                         // world x and z, distance from the camera in meters
uniform float time;

float bump(float x)
{
    x = abs(fract(x) - .5) * 2.;
    return x * x * (3. - 2. * x);
}

// Short bright ripples that drift and dissolve. They fade out with distance, where they would be too small to see.
float ripples()
{
    vec2 p = vPlace.xy;
    float a = bump(p.x * .34 + .8 * bump(p.y * .23 + time * .05) + time * .035);
    float b = bump(p.y * .9 + .9 * bump(p.x * .19 - time * .04) - time * .06);
    return smoothstep(.62, .8, a * b) * clamp(1.3 - vPlace.z * .03, 0., 1.);
}
#endif

float lit()
{
    vec2 m = texture(shadowMap, vShadow.xy).rg;
    float spread = max(m.y * m.y, 2e-6), behind = min(vShadow.z, 1.) - m.x;
    return behind <= 0. ? 1. : clamp((spread / (spread + behind * behind) - .3) / .7, .2, 1.);
}

void main()
{
    vec3 c = sqrt(vShade + vSun * lit());
    c *= 1.1 - .1 * c;                  // approximates the conversion from linear to sRGB, with an error below .011
#ifdef WATER
    c = mix(c, vec3(1), ripples() * .45);
#endif
    float a = alpha;
#ifdef TEXTURE
    vec4 t = texture(picture, vCoordinate);
    vec3 skin = t.rgb / max(t.a, .004);
#ifdef FIGURE
    skin = figure(skin);
#endif
    c *= skin;
    a *= t.a;
#endif
    color = vec4(mix(c, mix(skyLow, skyTop, smoothstep(.1, 1., gl_FragCoord.y * skyRamp.x + skyRamp.y)), vFog), 1) * a;
}
