namespace DEZidaz.Pet;

using System.Runtime.CompilerServices;

/// <summary>
/// Generates pet textures on the CPU: repeats a mark all over the coat, or covers the body in mud. Positions are
/// computed on the mesh and then baked into its UV layout, so that nothing is cut off at UV seams.
/// </summary>
public static class CoatTailor
{
    private const int Size = 512;
    private const int Coat = 1;
    private const int Regions = 8;

    /// <summary>As shares of the body's height: half the width of a mark, and the distance between two marks.</summary>
    private const float Radius = .052f;
    private const float Distance = .15f;

    /// <summary>Minimum distance of a mark from the edge of the coat, as a share of its radius.</summary>
    private const float Inside = .8f;

    /// <summary>Minimum cosine between two normals that belong to the same side of the body.</summary>
    private const float SameSide = .2f;

    /// <summary>Padding in pixels around each UV island, against bleeding in the mipmaps.</summary>
    private const int Hem = 3;

    /// <summary>Cache of generated textures per mesh, keyed by the name of the source texture.</summary>
    private static readonly ConditionalWeakTable<Mesh, Dictionary<string, Texture>> Known = [];

    /// <summary>Repeats a mark all over the coat; belly, face and paws stay plain.</summary>
    /// <param name="inMark">A single upright mark on a transparent background.</param>
    public static Texture Sew(Mesh inBody, Texture inMark) =>
        inBody.Colors.Length == 0 ? inMark : Find(inBody, inMark, Strew);

    /// <summary>Covers the whole body in mud.</summary>
    /// <param name="inMud">A seamless texture; it is wrapped twice around the body.</param>
    public static Texture Soil(Mesh inBody, Texture inMud) => Find(inBody, inMud, Splash);

    private static Texture Find(Mesh body, Texture picture, Func<Mesh, Texture, Texture> make)
    {
        if (body.TextureCoordinates.Length == 0)
            return picture;
        var coats = Known.GetOrCreateValue(body);
        return coats.GetValueOrDefault(picture.Name).OrNull() ?? (coats[picture.Name] = make(body, picture));
    }

    private static Texture Splash(Mesh body, Texture mud)
    {
        var places = new Vector3[Size * Size];
        var normals = new Vector3[Size * Size];
        var skin = Spread(body, places, normals, _ => true);
        var blots = mud.CopyPixels();
        var bottom = body.Box.Min.Y;
        var height = body.Box.Size.Y;
        var soiled = new Texture(Size, Size, mipmaps: true) { Name = mud.Name };
        var pixels = soiled.Pixels;
        foreach (var pixel in skin)
        {
            var place = places[pixel];
            // Cylindrical projection around the vertical axis.
            var x = MathF.Atan2(place.X, place.Z) / MathF.PI + 1;
            var y = (place.Y - bottom) / height;
            pixels[pixel] = blots[(int)(y * mud.Height) % mud.Height * mud.Width + (int)(x * mud.Width) % mud.Width];
        }
        for (var i = 0; i < Hem; i++)
            Widen(pixels, normals);
        soiled.Apply();
        return soiled;
    }

    private static Texture Strew(Mesh body, Texture picture)
    {
        var places = new Vector3[Size * Size];
        var normals = new Vector3[Size * Size];
        var cloth = Spread(body, places, normals, triangle => RegionOf(body, triangle) == Coat);
        var height = body.Box.Size.Y;
        var marks = FindPlaces(cloth, places, FindHems(body), height);
        var mark = picture.CopyPixels();
        var coat = new Texture(Size, Size, mipmaps: true) { Name = picture.Name };
        var pixels = coat.Pixels;
        var reach = height * Radius;
        foreach (var middle in marks)
        {
            var place = places[middle];
            var normal = normals[middle];
            var (right, up) = Stand(normal);
            foreach (var pixel in cloth)
            {
                var away = places[pixel] - place;
                // Points on the other side of a thin part, such as an ear, are close but don't belong to this mark.
                if (away.LengthSquared() > 2 * reach * reach || Vector3.Dot(normals[pixel], normal) < SameSide)
                    continue;
                var color = Read(
                    mark,
                    picture.Width,
                    picture.Height,
                    Vector3.Dot(away, right) / reach,
                    Vector3.Dot(away, up) / reach
                );
                if (color.A > 0)
                    pixels[pixel] = color;
            }
        }
        for (var i = 0; i < Hem; i++)
            Widen(pixels, normals);
        coat.Apply();
        return coat;
    }

    private static int RegionOf(Mesh body, int triangle) =>
        (body.Colors[body.Triangles[triangle]].A * Regions + 127) / 255 % Regions;

    /// <summary>
    /// Rasterises the wanted triangles in UV space: stores position and normal on the body for each pixel, and returns
    /// the pixels.
    /// </summary>
    private static List<int> Spread(Mesh body, Vector3[] places, Vector3[] normals, Func<int, bool> isWanted)
    {
        var cloth = new List<int>();
        for (var i = 0; i < body.Triangles.Length; i += 3)
        {
            if (!isWanted(i))
                continue;
            var a = body.Triangles[i];
            var b = body.Triangles[i + 1];
            var c = body.Triangles[i + 2];
            var u = body.TextureCoordinates[a] * Size;
            var v = body.TextureCoordinates[b] * Size;
            var w = body.TextureCoordinates[c] * Size;
            var area = Vector2.Cross(v - u, w - u);
            if (area == 0)
                continue;
            var least = Vector2.Min(u, Vector2.Min(v, w));
            var most = Vector2.Max(u, Vector2.Max(v, w));
            for (var y = Math.Max((int)least.Y, 0); y <= Math.Min((int)most.Y, Size - 1); y++)
            {
                for (var x = Math.Max((int)least.X, 0); x <= Math.Min((int)most.X, Size - 1); x++)
                {
                    var at = new Vector2(x + .5f, y + .5f);
                    var first = Vector2.Cross(v - at, w - at) / area;
                    var second = Vector2.Cross(w - at, u - at) / area;
                    var third = 1 - first - second;
                    if (first < 0 || second < 0 || third < 0)
                        continue;
                    var pixel = y * Size + x;
                    places[pixel] = first * body.Positions[a] + second * body.Positions[b] + third * body.Positions[c];
                    normals[pixel] = Vector3.Normalize(
                        first * body.Normals[a] + second * body.Normals[b] + third * body.Normals[c]
                    );
                    cloth.Add(pixel);
                }
            }
        }
        return cloth;
    }

    /// <summary>Positions of all vertices outside the coat, from which marks keep their distance.</summary>
    private static Vector3[] FindHems(Mesh body) =>
        [
            .. Enumerable
                .Range(0, body.Triangles.Length / 3)
                .Where(i => RegionOf(body, i * 3) != Coat)
                .SelectMany(i => body.Triangles[(i * 3)..(i * 3 + 3)])
                .Distinct()
                .Select(corner => body.Positions[corner]),
        ];

    /// <summary>
    /// Picks as many places as fit at the minimum distance. Deterministic, so that a coat always looks the same.
    /// </summary>
    private static List<int> FindPlaces(List<int> cloth, Vector3[] places, Vector3[] hems, float height)
    {
        // A large prime step visits the pixels in a scattered but fixed order.
        const int Step = 7919;
        var marks = new List<int>();
        for (var i = 0; i < cloth.Count / 4; i++)
        {
            var pixel = cloth[(int)((long)i * Step % cloth.Count)];
            var place = places[pixel];
            if (
                IsFree(marks, mark => places[mark], place, height * Distance)
                && IsFree(hems, hem => hem, place, height * Radius * Inside)
            )
                marks.Add(pixel);
        }
        return marks;
    }

    private static bool IsFree<T>(IReadOnlyList<T> others, Func<T, Vector3> find, Vector3 place, float distance)
    {
        for (var i = 0; i < others.Count; i++)
            if (Vector3.DistanceSquared(find(others[i]), place) < distance * distance)
                return false;
        return true;
    }

    private static (Vector3 Right, Vector3 Up) Stand(Vector3 normal)
    {
        var up = Vector3.UnitY - normal * normal.Y;
        up = Vector3.Normalize(up.LengthSquared() < .01f ? Vector3.UnitZ - normal * normal.Z : up);
        return (Vector3.Cross(up, normal), up);
    }

    /// <summary>Bilinear sample of a texture; transparent outside it.</summary>
    private static Color32 Read(Color32[] mark, int width, int height, float x, float y)
    {
        var u = (x + 1) / 2 * width - .5f;
        var v = (y + 1) / 2 * height - .5f;
        var left = (int)MathF.Floor(u);
        var low = (int)MathF.Floor(v);
        if (left < 0 || low < 0 || left >= width - 1 || low >= height - 1)
            return default;
        Color At(int dx, int dy) => mark[(low + dy) * width + left + dx];
        return Color.Lerp(Color.Lerp(At(0, 0), At(1, 0), u - left), Color.Lerp(At(0, 1), At(1, 1), u - left), v - low);
    }

    /// <summary>Grows each UV island by one pixel.</summary>
    private static void Widen(Span<Color32> pixels, Vector3[] normals)
    {
        Color32[] before = [.. pixels];
        for (var i = Size + 1; i < pixels.Length - Size - 1; i++)
        {
            if (before[i].A > 0 || normals[i] != default)
                continue;
            foreach (var next in (ReadOnlySpan<int>)[i - 1, i + 1, i - Size, i + Size])
                if (before[next].A > pixels[i].A)
                    pixels[i] = before[next];
        }
    }
}
