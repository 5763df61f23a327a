namespace Zidaz.Desktop;

/// <summary>Static background of a 2D world: sprites and texts that don't move and are behind all figures, such as a meadow with its tiles.</summary>
internal static class StaticBackground
{
    /// <summary>Returns how many of the blended objects, starting with the rearmost, belong to the background.</summary>
    public static int Count(Camera camera, List<RenderItem> solid, List<RenderItem> blended)
    {
        foreach (var component in SceneIndex.OfType(typeof(Projector)))
            if (component.IsActive && camera.Frustum.Intersects(BlobShadowBoxOf((Projector)component)))
                return 0;
        var figures = float.NegativeInfinity;
        foreach (var item in solid)
            figures = Math.Max(figures, item.Depth);
        var forward = Vector3.Abs(camera.Transform.Forward);
        var count = 0;
        while (
            count < blended.Count
            && blended[count] is { Renderer: SpriteRenderer or TextMesh, Cache: { IsStatic: true } cache } item
            && item.Depth - Vector3.Dot(cache.Box.Extents, forward) > figures
        )
            count++;
        return count;
    }

    /// <summary>Returns a hash of everything that affects the appearance of the background.</summary>
    public static int HashOf(List<RenderItem> blended, int count)
    {
        var look = 0;
        for (var i = 0; i < count; i++)
        {
            var (renderer, cache, material, _, _) = blended[i];
            look = HashCode.Combine(
                look,
                renderer.Serial,
                cache.Version,
                material,
                material.Version,
                renderer is SpriteRenderer { Sprite: { } sprite }
                    ? HashCode.Combine(sprite, sprite.Texture?.Version)
                    : HashOf(renderer as TextMesh)
            );
        }
        return look;
    }

    private static int HashOf(TextMesh? text) =>
        text is null ? 0 : HashCode.Combine(text.Content, text.Font, text.FontSize, text.Style, text.Alignment);

    /// <summary>Returns the area in which a blob shadow may appear.</summary>
    private static Bounds BlobShadowBoxOf(Projector projector)
    {
        var size = 2 * projector.Size;
        return new Bounds(
            projector.Transform.Position - new Vector3(0, WorldPainter.BlobShadowDepth / 2, 0),
            new Vector3(size, WorldPainter.BlobShadowDepth, size)
        );
    }
}
