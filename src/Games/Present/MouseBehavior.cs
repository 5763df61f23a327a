namespace ZVQMiniGames.PresentFinder.Pet;

/// <summary>Toy mouse that points toward the present. A tap makes it repeat the direction.</summary>
public class MouseBehavior : ZVBehaviour, IPointerClick
{
    /// <summary>Cross-fade between two animation clips, in seconds.</summary>
    private const float MoveTime = .2f;

    public ClipPlayer _Animation;

    public SoundClip? _LeftVO;
    public SoundClip? _RightVO;
    public SoundClip? _AboveVO;
    public SoundClip? _BelowVO;

    private Direction mLastDirection;

    /// <summary>Spoken direction; null if none is shown.</summary>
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

    /// <summary>Celebrates the present that was found.</summary>
    public void Rejoice()
    {
        mLastDirection = Direction.None;
        _Animation.CrossFade("EmptyFidget", MoveTime);
    }

    /// <summary>Shows a direction and says it.</summary>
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
