// Models with per-vertex lighting. The fragment shader only adds the shadow.
layout(location = 0) in vec3 aPosition;
layout(location = 1) in vec4 aNormal;
layout(location = 2) in vec4 aColor;    // sRGB; alpha: region of a figure in steps of 1/8
uniform mat4 model, turn, view, shadowView;   // turn: normal matrix; view: view and projection; shadowView: to the shadow map, 0..1
uniform vec3 sun, eye;                  // direction toward the sun, normalized; position of the camera
uniform vec3 sunLight, skyLight, groundLight;
uniform vec3 tint;                      // linear
uniform vec3 regions[9];                // tint of each region, linear; 0 and 8 are unused
uniform vec4 rim;                       // rim light: linear color and exponent
uniform vec2 fog;                       // start distance, 1 / depth
out vec3 vShade, vSun, vShadow;
out float vFog;
#ifdef TEXTURE
layout(location = 3) in vec2 aCoordinate;
uniform vec4 part;                      // texture scale and offset
out vec2 vCoordinate;
#endif
#ifdef WATER
out vec3 vPlace;
#endif

void main()
{
    vec4 p = model * vec4(aPosition, 1);
    vec3 n = normalize(mat3(turn) * aNormal.xyz);
    vec3 c = aColor.rgb * (aColor.rgb * (aColor.rgb * .3053 + .6822) + .0125) * tint * regions[int(aColor.a * 8. + .5)];
    float d = dot(n, sun), turned = smoothstep(-.1, .35, d);   // surfaces facing away from the sun are dark anyway and receive no shadow
    vec3 direct = c * sunLight * max(0., d * .6 + .4);
    vShade = c * (groundLight + skyLight * (n.y * .5 + .5)) + direct * (1. - turned);
    // For surfaces that face the camera exactly, rounding may give a negative value, for which pow is undefined: the triangles would be black.
    vShade += rim.rgb * pow(max(1e-6, 1. - abs(dot(n, normalize(eye - p.xyz)))), rim.a);
    vSun = direct * turned;
    vShadow = (shadowView * p).xyz;
    float f = clamp((distance(p.xyz, eye) - fog.x) * fog.y, 0., 1.);
    vFog = f * f;
#ifdef TEXTURE
    vCoordinate = aCoordinate * part.xy + part.zw;
#endif
#ifdef WATER
    vPlace = vec3(p.xz, distance(p.xyz, eye));
#endif
    gl_Position = view * p;
}
