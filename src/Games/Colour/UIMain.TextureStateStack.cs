namespace ZVQMiniGames.ArtStudio;

/// <summary>Tools of the painting game, and its undo history.</summary>
public partial class UIMain
{
    /// <summary>Tools, which decide what a touch on the page does.</summary>
    public enum PaintTool
    {
        NONE,
        FLOODFILL,
        FREEPAINT,
        ERASER,

        /// <summary>Places stickers.</summary>
        STAMP,

        /// <summary>No tool: touches pick up stickers.</summary>
        DECALPICKER,
    }

    /// <summary>Layers of a page that can be changed.</summary>
    public enum TextureLayer
    {
        CANVAS,
        DECAL,
    }

    /// <summary>Snapshot of one layer before a change: the paint or the stickers.</summary>
    public sealed record CanvasStateData(TextureLayer pTextureLayer, Color32[] pColorData, ArtDecalData[] pDecalData);

    /// <summary>Undo history of limited size; when it is full, the oldest step is dropped.</summary>
    public sealed class TextureStateStack(int mCount)
    {
        private readonly List<CanvasStateData> mList = [];

        public bool pIsEmpty => mList.Count == 0;

        public void Push(CanvasStateData state)
        {
            if (mList.Count == mCount)
                mList.RemoveAt(0);
            mList.Add(state);
        }

        public CanvasStateData? Pop()
        {
            if (pIsEmpty)
                return null;
            var state = mList[^1];
            mList.RemoveAt(mList.Count - 1);
            return state;
        }

        public void Clear() => mList.Clear();
    }
}
