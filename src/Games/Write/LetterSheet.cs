namespace ZVQMiniGames.TraceMode.Name;

/// <summary>Picture and strokes of a letter to be traced, loaded from the content files.</summary>
public sealed class LetterSheet(char letter)
{
    private bool mHasFailed;

    public char Letter => letter;

    public Texture? Picture { get; private set; }

    public string[] Strokes { get; private set; } = [];

    /// <summary>True once picture and strokes are loaded, or can't be.</summary>
    public bool IsReady => mHasFailed || Picture != null && Strokes.Length > 0;

    public void Load()
    {
        var name = Uri.EscapeDataString(
            char.IsUpper(letter) ? $"capital-{char.ToLowerInvariant(letter)}" : $"{letter}"
        );
        Fetch($"trace%3A{name}.png", ResourceType.IMAGE, loaded => Picture = loaded as Texture);
        Fetch($"{name}.strokes.txt", ResourceType.TEXT_ASSET, loaded =>
            Strokes = (loaded as string)?.Split('\n') ?? []
        );
    }

    private void Fetch(string path, ResourceType type, Action<object?> take) =>
        ResourceManager.Load(
            OrvaloContentManager.GetContentURL(path),
            Loaded<object>.Then(loaded =>
            {
                mHasFailed |= loaded is null;
                if (loaded is not null)
                    take(loaded);
            }),
            type
        );
}
