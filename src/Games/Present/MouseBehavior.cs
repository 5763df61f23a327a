namespace ZVQMiniGames.PresentFinder.Pet;

/// <summary>A toy mouse that shows the way on its board. A tap lets it say it again.</summary>
public class MouseBehavior : ZVBehaviour, IPointerClick
{
    /// <summary>Seconds from one movement to the next.</summary>
    private const float MoveTime = .2f;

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
        _Animation.CrossFade(way == Direction.None ? "Empty" : $"{way}", MoveTime);
    }

    /// <summary>The present was found.</summary>
    public void Rejoice()
    {
        mLastDirection = Direction.None;
        _Animation.CrossFade("EmptyFidget", MoveTime);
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
