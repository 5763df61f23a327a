namespace ZVQMiniGames.ArtStudio;

public partial class UIMain
{
    /// <summary>What a finger does on the page.</summary>
    public enum PaintTool
    {
        NONE,
        FLOODFILL,
        FREEPAINT,
        ERASER,

        /// <summary>Leaves stickers.</summary>
        STAMP,

        /// <summary>An empty hand, which takes up stickers.</summary>
        DECALPICKER,
    }

    public enum TextureLayer
    {
        CANVAS,
        DECAL,
    }

    /// <summary>One layer as it was before a change: the paint, or the stickers.</summary>
    public sealed record CanvasStateData(TextureLayer pTextureLayer, Color32[] pColorData, ArtDecalData[] pDecalData);

    /// <summary>Steps that can be taken back. The oldest goes when there are too many.</summary>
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
