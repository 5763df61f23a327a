namespace ZVQMiniGames.Concentration;

/// <summary>Picture below the cards, with its rhyme.</summary>
public class RevealImage : ZVBehaviour
{
    public Image _Picture;
    public Sprite[] _RevealImageList;

    /// <summary>Two clips per picture, one for each line of its rhyme.</summary>
    public SoundClip[] _RevealRhymesList;

    private int mImageIndex;

    public void SetRevealImage(int index)
    {
        mImageIndex = index >= 0 && index < _RevealImageList.Length ? index : 0;
        _Picture.Sprite = _RevealImageList[mImageIndex];
    }

    public SoundClip[] GetRhyme() => [.. _RevealRhymesList.Skip(2 * mImageIndex).Take(2)];

    public int GetNextIndex() => (mImageIndex + 1) % _RevealImageList.Length;
}
