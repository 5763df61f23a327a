/*
 * Turns each kind of renderer into rectangles with four corners in world space and passes them to
 * the sprite batch. For a renderer, Add picks the texture by type, announces it with Begin, and
 * lets a helper compute the corners from the transform, the line's points or the camera's axes.
 * Corners go out in the order the batch expects: lower left, upper left, upper right, lower right.
 * Nothing here flushes at the end, so the last shapes wait in the batch.
 */
namespace Zidaz.Desktop;

/// <summary>Converts sprites, texts, lines and particles to rectangles in the world.</summary>
internal sealed class SpriteGeometry(SpriteBatch batch)
{
    private static readonly Rect Whole = new(0, 0, 1, 1);
    private static readonly Texture Dot = MakeDot();

    public void Add(Renderer renderer, Material material, SceneLighting lighting, Camera camera, float height)
    {
        var glows = material.ActiveShader.Kind == ShaderKind.Glow;
        switch (renderer)
        {
            // A missing or destroyed sprite matches no case, so nothing is drawn for it.
            case SpriteRenderer { Sprite: { IsDestroyed: false } sprite } one:
                var (picture, part) = SpriteTextures.Find(sprite, PixelsOf(one, camera, height));
                batch.Begin(lighting, picture, glows);
                AddRect(one.Rect, one.Transform.World, part, material.Color);
                break;
            case TextMesh text:
                if (TextTextures.Find(text, PixelsOf(text, camera, height)) is not { } written)
                    break;
                batch.Begin(lighting, written, glows);
                AddRect(TextTextures.RectOf(text), text.Transform.World, Whole, material.Color);
                break;
            case LineRenderer line:
                batch.Begin(lighting, material.MainTexture, glows);
                AddLine(line, material.Color, lighting);
                break;
            case Particles { Effect: { } effect } particles:
                // The effect's sprite comes first, then the material's texture, then the soft dot.
                // The fixed 64 pixels per unit let all particles of the effect share one texture,
                // and so one batch, whatever their distance.
                var (dot, piece) =
                    effect.Sprite == null
                        ? (material.MainTexture ?? Dot, Whole)
                        : SpriteTextures.Find(effect.Sprite, 64);
                batch.Begin(lighting, dot, glows);
                foreach (var particle in particles.Flying)
                    AddParticle(particle, effect.Sprite, piece, material.Color, camera);
                break;
        }
    }

    /// <summary>Adds a debug line, two pixels wide at any distance.</summary>
    public void Add(Vector3 from, Vector3 to, Color color, SceneLighting lighting, Camera camera, float height)
    {
        float WidthAt(Vector3 position) =>
            4 * camera.HalfSize.Y / height * (camera.IsOrthographic ? 1 : Vector3.Distance(position, lighting.Eye));
        var side = Vector3.Cross(to - from, lighting.ViewDirectionTo(from));
        // The cross product vanishes if the line has no length or points straight at the viewer.
        // Normalizing it would then give NaN corners.
        if (side.LengthSquared() < 1e-12f)
            return;
        side = Vector3.Normalize(side) / 2;
        batch.Begin(lighting, null, glows: false);
        batch.Add(
            [
                from - side * WidthAt(from),
                from + side * WidthAt(from),
                to + side * WidthAt(to),
                to - side * WidthAt(to),
            ],
            Whole,
            color,
            color
        );
    }

    private void AddRect(Rect rect, Matrix4x4 world, Rect part, Color color)
    {
        Span<Vector3> corners =
        [
            new(rect.Left, rect.Bottom, 0),
            new(rect.Left, rect.Top, 0),
            new(rect.Right, rect.Top, 0),
            new(rect.Right, rect.Bottom, 0),
        ];
        // Iterates by reference, so each corner is replaced in place by its world position.
        foreach (ref var corner in corners)
            corner = Vector3.Transform(corner, world);
        batch.Add(corners, part, color, color);
    }

    private void AddLine(LineRenderer line, Color tint, SceneLighting lighting)
    {
        var points = line.Points;
        if (points.Length < 2)
            return;
        // One buffer serves all segments, because the batch copies the corners into its vertices
        // during the call.
        Span<Vector3> corners = stackalloc Vector3[4];
        Vector3 lastLow = default;
        Vector3 lastHigh = default;
        for (var i = 0; i < points.Length; i++)
        {
            Vector3 At(int index) => line.InWorld ? points[index] : line.Transform.ToWorld(points[index]);
            // Inner points take the direction from their previous to their next neighbour, end
            // points that of their only segment. Adjoining segments thus share the same two
            // corners and leave no gap at bends.
            var way = At(Math.Min(i + 1, points.Length - 1)) - At(Math.Max(i - 1, 0));
            // Runs from 0 to 1 by point number, not by length: with five points, the second is at
            // 0.25 however far away it is. The check for two points above keeps the divisor from
            // being zero.
            var along = i / (points.Length - 1f);
            var side = Vector3.Cross(way, lighting.ViewDirectionTo(At(i)));
            side =
                side.LengthSquared() < 1e-12f
                    ? Vector3.Zero
                    : Vector3.Normalize(side) * Maths.Lerp(line.StartWidth, line.EndWidth, along) / 2;
            var low = At(i) - side;
            var high = At(i) + side;
            // The first point only supplies the starting edge, so n points give n - 1 rectangles.
            if (i > 0)
            {
                var before = (i - 1) / (points.Length - 1f);
                corners[0] = lastLow;
                corners[1] = lastHigh;
                corners[2] = high;
                corners[3] = low;
                batch.Add(
                    corners,
                    new Rect(before, 0, along - before, 1),
                    Color.Lerp(line.StartColor, line.EndColor, before) * tint,
                    Color.Lerp(line.StartColor, line.EndColor, along) * tint
                );
            }
            lastLow = low;
            lastHigh = high;
        }
    }

    private void AddParticle(Particle particle, Sprite? sprite, Rect part, Color tint, Camera camera)
    {
        // Rotates the camera's right and up axes by the particle's angle, so that the rectangle
        // keeps facing the camera. At 90 degrees, x points along up and y along minus right.
        var (sin, cos) = MathF.SinCos(particle.Angle * Maths.DegreesToRadians);
        var right = camera.Transform.Right;
        var up = camera.Transform.Up;
        // Size is the height of the particle; the width follows the sprite's proportions. A sprite
        // of 2 by 1 becomes twice as wide as Size.
        var wide = sprite is null ? 1 : sprite.Size.X / sprite.Size.Y;
        var x = (right * cos + up * sin) * particle.Size * wide / 2;
        var y = (up * cos - right * sin) * particle.Size / 2;
        Span<Vector3> corners =
        [
            particle.Position - x - y,
            particle.Position - x + y,
            particle.Position + x + y,
            particle.Position + x - y,
        ];
        batch.Add(corners, part, particle.Color * tint, particle.Color * tint);
    }

    /// <summary>Creates the default particle texture: a soft round spot.</summary>
    private static Texture MakeDot()
    {
        const int Size = 32;
        var dot = new Texture(Size, Size);
        for (var i = 0; i < Size * Size; i++)
        {
            // Maps pixel centres to -1..1 around the middle. Opacity is full up to half the radius
            // and then falls to zero at the rim: at distance 0.75 it is 0.5.
            var away = (new Vector2(i % Size, i / Size) + new Vector2(.5f)) / Size * 2 - Vector2.One;
            dot.Pixels[i] = Color.White.WithAlpha(Math.Clamp((1 - away.Length()) * 2, 0, 1));
        }
        return dot;
    }

    /// <summary>Returns the height of one unit of the object on the screen, in pixels.</summary>
    private static float PixelsOf(Renderer renderer, Camera camera, float height)
    {
        // Distance along the view direction, at least the near plane, so that objects beside or
        // behind the camera don't cause a division by zero or a negative size.
        var depth = camera.IsOrthographic
            ? 1
            : Math.Max(
                Vector3.Dot(renderer.Transform.Position - camera.Transform.Position, camera.Transform.Forward),
                camera.Near
            );
        return renderer.Transform.WorldScale.Y * height / (2 * camera.HalfSize.Y * depth);
    }
}
