namespace ZVQMiniGames.PresentFinder.Pet;

/// <summary>A toy mouse that shows the way on its board. A tap lets it say it again.</summary>
public class MouseBehavior : ZVBehaviour, IPointerClick
{
    public ClipPlayer _Animation;

    /// <summary>To the left, right, up and down.</summary>
    public SoundClip[] _Directions;

    private Direction mDirection;

    /// <summary>What it says; nothing without a way.</summary>
    public SoundClip? pVoice => mDirection == Direction.None ? null : _Directions[(int)mDirection - 1];

    public void Show(Direction way)
    {
        mDirection = way;
        _Animation.Play(way == Direction.None ? "Empty" : $"{way}");
    }

    public void OnPointerClick(PointerEvent e)
    {
        if (mDirection == Direction.None || Speech.pIsSpeaking) return;
        Show(mDirection);
        Speech.Say(pVoice);
    }
}
