namespace Zidaz;

using System.Collections;

/// <summary>The system's file dialog for choosing one of the family's pictures.</summary>
public static class PictureChooser
{
    /// <summary>Shows the dialog. Set by the window. The callback receives the path, or null if canceled, on any thread.</summary>
    internal static Action<Action<string?>>? Open { get; set; }

    /// <summary>Coroutine that lets the user choose a picture. The path is null if canceled, the texture if the file isn't an image.</summary>
    public static IEnumerator Choose(Action<string?, Texture?> chosen)
    {
        var path = new TaskCompletionSource<string?>(TaskCreationOptions.RunContinuationsAsynchronously);
        if (Open == null)
            path.SetResult(null);
        else
            Open(answer => path.TrySetResult(answer));
        while (!path.Task.IsCompleted)
            yield return null;
        var picture = Task.Run(() => path.Task.Result is { } file ? Read(file) : null);
        while (!picture.IsCompleted)
            yield return null;
        chosen(path.Task.Result, picture.Result);
    }

    private static Texture? Read(string file)
    {
        try
        {
            return Texture.Decode(Path.GetFileName(file), File.ReadAllBytes(file));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"The chosen picture can't be read: {e.Message}");
            return null;
        }
    }
}
