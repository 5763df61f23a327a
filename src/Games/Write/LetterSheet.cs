namespace ZVQMiniGames.TraceMode.Name;

/// <summary>A letter as it is traced: its picture and its strokes, from the content location.</summary>
public sealed class LetterSheet(char letter)
{
    private bool mHasFailed;

    public char Letter => letter;

    public Texture? Picture { get; private set; }

    public string[] Strokes { get; private set; } = [];

    /// <summary>Picture and strokes have come, or never will.</summary>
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
