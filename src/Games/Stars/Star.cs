namespace ZVQMiniGames.Connect.Stars;

using DEZidaz.Tween;

/// <summary>Star to tap, with a word or a picture. It spins until the comet has arrived, and pulses as a hint.</summary>
public class Star : ZVBehaviour
{
    private const float SpinSpeed = 200;
    private const float PulseSpeed = 5;
    private const float PulseScale = 1.3f;
    private const float Upright = 10;
    private const float ShakeAmount = 8;
    private const float ShakeTime = .5f;

    /// <summary>The part that spins and pulses.</summary>
    public SceneObject _StarObject;
    public RawImage _Icon;

    /// <summary>Used instead of the icon if the answer has a text, which is easier to read than a picture of it.</summary>
    public Text _Word;

    private GameManager mGameManager = null!;
    private bool mActive = true;
    private bool mSpin;
    private bool mStopping;
    private bool mPulseActive;
    private float mPulse;

    /// <summary>Index in the order in which the stars are joined.</summary>
    public int pIdx { get; set; }

    public Answer? pAnswer { get; private set; }

    /// <summary>False once the star is joined, or hidden as a help.</summary>
    public bool pCanBeTapped => mActive && Get<UIWidget>()!.pState == WidgetState.INTERACTIVE;

    public void Init(GameManager game, int index, Answer answer, float size)
    {
        mGameManager = game;
        pIdx = index;
        pAnswer = answer;
        var growth = size / Owner.Rect!.Rect.Width;
        Owner.Rect.SizeDelta *= growth;
        _Word.Owner.Parent!.Rect!.SizeDelta *= growth;
        _Word.Content = answer.GetText();
        SetStarTexture(_Word.Content.Length > 0 ? null : answer.GetPicture());
        Owner.PopIn(.1f * index);
    }

    public void OnClick()
    {
        if (mActive)
            mGameManager.DotSelected(pIdx);
    }

    public void SetStarTexture(Texture? picture) => _Icon.Texture = picture;

    /// <summary>Makes the star spin until the comet arrives; it can't be tapped any more.</summary>
    public void SpinStar()
    {
        mActive = false;
        ResetStar();
        mSpin = true;
    }

    /// <summary>Stops the star the next time it is upright.</summary>
    public void StopSpin() => mStopping = true;

    public void ShowWrong() => Tween.Shake2D(_StarObject, ShakeTime, ShakeAmount, null);

    /// <summary>Makes the star pulse, as it is the next one.</summary>
    public void ShowNext() => mPulseActive = true;

    public void ResetStar()
    {
        mPulseActive = false;
        mPulse = 0;
        _StarObject.Transform.LocalScale = Vector3.One;
    }

    protected override void Update()
    {
        if (mSpin)
            Spin();
        if (!mPulseActive)
            return;
        mPulse += Clock.Delta * PulseSpeed;
        _StarObject.Transform.LocalScale = new Vector3(Maths.Lerp(1, PulseScale, (1 - MathF.Cos(mPulse)) / 2));
    }

    private void Spin()
    {
        var turned = Maths.Repeat(_StarObject.Transform.LocalEuler.Z + SpinSpeed * Clock.Delta, 360);
        if (mStopping && turned is < Upright or > 360 - Upright)
        {
            mSpin = false;
            turned = 0;
        }
        _StarObject.Transform.LocalEuler = new Vector3(0, 0, turned);
    }
}
