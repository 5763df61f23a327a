namespace ZVQMiniGames.ArtStudio;

/// <summary>Steps that can be taken back. The oldest goes when there are too many.</summary>
public class TextureStateStack(int count)
{
    private readonly List<CanvasStateData> mList = [];

    public bool pIsEmpty => mList.Count == 0;

    public void Push(CanvasStateData state)
    {
        if (mList.Count == count) mList.RemoveAt(0);
        mList.Add(state);
    }

    public CanvasStateData? Pop()
    {
        if (pIsEmpty) return null;
        var state = mList[^1];
        mList.RemoveAt(mList.Count - 1);
        return state;
    }

    public void Clear() => mList.Clear();

    /// <summary>The paint, or the stickers, as they were before a change.</summary>
    public sealed record CanvasStateData(Color32[]? pColorData, ArtDecalData[]? pDecalData);
}
