namespace ZVQMiniGames.SearchMode;

using DEZidaz.Tween;

/// <summary>A telescope in the dark. It goes where a finger is, or was last.</summary>
public class Binoculars : ZVBehaviour
{
    /// <summary>Parts of the way in a second; and what lies nearer than this to the edge of the glass can't be tapped yet.</summary>
    private const float Speed = 9, Rim = 20, OpenTime = .5f;

    /// <summary>Pixels from the middle to the edge of the glass.</summary>
    public float _Radius = 217;

    /// <summary>All but what it shows.</summary>
    public CanvasGroup _Dark;

    private Vector3 mGoal;
    private bool mIsOpen;

    protected override void Start() => mGoal = Transform.Position;

    public void Open()
    {
        (mIsOpen, Owner.Active) = (true, true);
        Tween.AlphaTo(_Dark.Owner, 0, 1, new TweenParam(OpenTime));
    }

    /// <summary>The whole land is seen.</summary>
    public void Close()
    {
        mIsOpen = false;
        Tween.AlphaTo(_Dark.Owner, 1, 0, new TweenParam(OpenTime));
    }

    public void LookAt(Vector3 place) => mGoal = place;

    public bool Shows(UiSearchItem item) => mIsOpen && Vector3.Distance(item.Transform.Position, Transform.Position) < _Radius - Rim;

    protected override void Update()
    {
        if (mIsOpen && UI._GlobalExclusiveUI == null && Inputs.IsMouseHeld(0) && ZVInput.GetFingerOrMousePos(0) is { } finger) mGoal = finger with { Z = 0 };
        Transform.Position = Vector3.Lerp(Transform.Position, mGoal, Math.Min(Speed * Clock.Delta, 1));
    }
}
