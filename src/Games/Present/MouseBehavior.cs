namespace ZVQMiniGames.PresentFinder.Pet;

/// <summary>A toy mouse that shows the way on its board. A tap lets it say it again.</summary>
public class MouseBehavior : ZVBehaviour, IPointerClick
{
    public ClipPlayer _Animation;

    public SoundClip? _LeftVO;
    public SoundClip? _RightVO;
    public SoundClip? _AboveVO;
    public SoundClip? _BelowVO;

    private Direction mLastDirection;

    /// <summary>What it says; nothing without a way.</summary>
    public SoundClip? mCurrentMouseVO =>
        mLastDirection switch
        {
            Direction.Left => _LeftVO,
            Direction.Right => _RightVO,
            Direction.Up => _AboveVO,
            Direction.Down => _BelowVO,
            _ => null,
        };

    public void Show(Direction way)
    {
        mLastDirection = way;
        _Animation.Play(way == Direction.None ? "Empty" : $"{way}");
    }

    /// <summary>The present was found.</summary>
    public void Rejoice()
    {
        mLastDirection = Direction.None;
        _Animation.Play("EmptyFidget");
    }

    /// <summary>Shows the way, and says it.</summary>
    public void PlayCurrentMouseVO(Direction way)
    {
        Show(way);
        Speech.Say(mCurrentMouseVO);
    }

    public void OnPointerClick(PointerEvent e)
    {
        if (mLastDirection != Direction.None && !Speech.pIsSpeaking)
            PlayCurrentMouseVO(mLastDirection);
    }
}
