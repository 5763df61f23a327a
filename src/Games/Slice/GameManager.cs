namespace ZVQMiniGames.EduNinja;

using System.Collections;
using System.Globalization;

/// <summary>
/// Lanterns rise with answers: the right ones are cut, with a swipe or a tap. Among them fly fireworks that sleep. Who lets one pass loses
/// nothing; three wrong cuts end the game, but after two of them only what is right rises for a while.
/// </summary>
public class GameManager : QuestionGame
{
    public const int TotalNumberOfLives = 3;
    private const int NoFinger = -1;

    /// <summary>Right cuts with the last heart before anything wrong rises. So who knows nine of ten answers nearly always wins, and who guesses doesn't.</summary>
    private const int Practice = 5;

    /// <summary>Seconds before and after the words at a question's end.</summary>
    private const float PauseTime = .5f;

    /// <summary>Units of the world to either side of its middle where something wrong can be cut, and seconds for a stroke to swing out after a right cut.</summary>
    private const float Heart = .5f;
    private const float Swing = .3f;

    /// <summary>Seconds after which a finger that keeps still only rests on the screen, and another one may cut.</summary>
    private const float RestTime = .3f;

    public UIHUD m_UIHUD;
    public ObRigidBodyShooter m_RigidBodyShooter;
    public CountDown m_CountDown;
    public Camera m_GameCamera;

    /// <summary>The sparkler in the child's hand.</summary>
    public Particles m_SliceParticleSystem;
    public SoundClip? m_SliceSound;

    /// <summary>Pixels that a finger goes in a tick before it cuts, and before it is heard.</summary>
    public float m_MinDragDistance = 6;
    public float m_SliceSoundDistance = 10;

    /// <summary>Where the hand that shows a cut comes to rest, seen from the lantern.</summary>
    public SceneObject _CutEnd;
    public Vector3 _Cut = new(1.6f, .5f, 0);

    /// <summary>Points at which each stretch of its way is looked at.</summary>
    public int m_RaycastCount = 10;

    /// <summary>Right cuts that end a question.</summary>
    public int m_WinScore = 10;
    public SoundClip? m_LoseVO;
    public SoundClip? m_LoseSFX;
    public SoundClip? m_WinSFX;

    private int mNumberOfLives;
    private int mDragFingerID = NoFinger;
    private int mSlices;

    /// <summary>Right cuts until something wrong rises again.</summary>
    private int mPractice;
    private Vector2 mLastTouchPosition;
    private bool mIsHeard;
    private double mMovedAt;
    private double mSwingEnd;

    /// <summary>Nothing rises and nothing can be cut; what flies goes on.</summary>
    public bool pIsGamePaused { get; set; } = true;

    /// <summary>With one heart left, the child is shown only right things for a while.</summary>
    public bool pOnlyRightOnes => mPractice > 0;

    /// <summary>With the last heart nothing dangerous flies any more.</summary>
    public bool pIsLastLife => mNumberOfLives == 1;

    public override (SceneObject What, SceneObject? Where)? FindMove(bool isRight)
    {
        if (pIsGamePaused)
            return null;
        var edge = m_GameCamera.HalfHeight - 1;
        return
            m_RigidBodyShooter
                .pFlying.Where(thing =>
                    thing.pAnswer is { } answer
                    && answer.IsCorrectAnswer == isRight
                    && MathF.Abs(thing.Transform.Position.Y) < edge
                )
                .MaxBy(thing => thing.rigidbody2D!.Velocity.Y)
                is { } lantern
            ? (lantern.Owner, null)
            : null;
    }

    protected override void Start()
    {
        base.Start();
        TouchManager.Init();
        TouchManager.OnFingerDownEvent += OnDragStart;
        TouchManager.OnFingerUpEvent += OnDragEnd;
        m_RigidBodyShooter.m_GameManager = this;
        if (float.TryParse(GameLevels.Get("Slice", "pace"), CultureInfo.InvariantCulture, out var pace))
            m_RigidBodyShooter.pPace = pace;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        TouchManager.OnFingerDownEvent -= OnDragStart;
        TouchManager.OnFingerUpEvent -= OnDragEnd;
    }

    public override void OnContentLoaded(UserQuestionResponse inQuestionResponse)
    {
        if (inQuestionResponse.GameSetup?.CorrectAnswer is > 0 and var score)
            m_WinScore = score;
        base.OnContentLoaded(inQuestionResponse);
    }

    /// <summary>The hand cuts a lantern that has nearly stopped rising: until the hand is through, it is still there.</summary>
    public override void PlayHint()
    {
        if (
            pIsGamePaused
            || m_RigidBodyShooter.pFlying.FirstOrDefault(thing =>
                thing.pIsRight && thing.rigidbody2D!.Velocity.Y is > .6f and < 1.1f
            )
                is not { } lantern
        )
            return;
        _CutEnd.Transform.Position = lantern.Transform.Position + _Cut;
        ShowMove(lantern.Owner, _CutEnd);
    }

    /// <summary>With the next lantern that the hand can cut.</summary>
    protected override void ShowHelp() => _HintManager!.HintSoon();

    /// <summary>A lost game begins anew.</summary>
    public override void OnPlayAgain()
    {
        m_RigidBodyShooter.Clear();
        base.OnPlayAgain();
    }

    protected override IEnumerator Ask(Question question)
    {
        ResetGame();
        ShowQuestion(question);
        m_RigidBodyShooter.SetObjects(question.Answers ?? []);
        yield return m_CountDown.StartCountDown();
        pIsGamePaused = false;
        yield return Answered();
        yield return Wait.Seconds(PauseTime);
    }

    protected override bool IsLast(Answer answer) => mSlices + 1 >= m_WinScore;

    /// <summary>Wrong lanterns sail off.</summary>
    protected override void FadeWrong() => m_RigidBodyShooter.Dismiss(thing => !thing.pIsRight);

    protected override void Make((SceneObject What, SceneObject? Where) move) =>
        move.What.Get<SliceableObject>()!.Split();

    protected override object? FindState() =>
        pIsGamePaused ? null : (mSlices, mNumberOfLives, m_RigidBodyShooter.pFlying.Count);

    /// <summary>The finger's way since the last tick.</summary>
    protected override void Update()
    {
        base.Update();
        if (mDragFingerID == NoFinger || ZVInput.GetFingerOrMousePos(mDragFingerID) is not { } finger)
            return;
        var place = finger.AsVector2();
        var way = Vector2.Distance(place, mLastTouchPosition);
        if (way > m_MinDragDistance)
            mMovedAt = Clock.Game;
        if (way > m_MinDragDistance && !pIsGamePaused)
        {
            Shine(place);
            if (way > m_SliceSoundDistance && !mIsHeard)
                Effects.Play(m_SliceSound);
            mIsHeard = way > m_SliceSoundDistance;
            var cut = new Plane(
                Vector3.Normalize(new Vector3(mLastTouchPosition.Y - place.Y, place.X - mLastTouchPosition.X, 0)),
                0
            );
            for (var i = 1; i <= m_RaycastCount; i++)
                SliceAt(Vector2.Lerp(mLastTouchPosition, place, (float)i / m_RaycastCount), cut);
        }
        mLastTouchPosition = place;
    }

    /// <summary>A lantern was cut, or a firework woken.</summary>
    internal void Slice(SliceableObject thing)
    {
        if (thing.pAnswer != null && !Take(thing.pAnswer))
            return;
        if (thing.pIsRight)
        {
            m_UIHUD.ShowProgress((float)++mSlices / m_WinScore);
            mPractice--;
        }
        else
        {
            m_UIHUD.ReduceLife(--mNumberOfLives);
            if (pIsLastLife)
                BeginPractice();
        }
        CheckWinOrLose(thing.pAnswer);
    }

    private void BeginPractice()
    {
        mPractice = Practice;
        FadeWrong();
    }

    /// <summary>Each question begins with all hearts.</summary>
    private void ResetGame()
    {
        mNumberOfLives = TotalNumberOfLives;
        mSlices = 0;
        mPractice = 0;
        m_UIHUD.SetupLives(TotalNumberOfLives, mNumberOfLives);
        m_UIHUD.ShowProgress(0);
    }

    /// <summary>The smoke has gone.</summary>
    internal void OnBombExplode() => pIsGamePaused = mNumberOfLives == 0 || mSlices >= m_WinScore;

    private void OnDragStart(int finger, Vector2 fromTop)
    {
        if (
            pIsGamePaused
            || mDragFingerID != NoFinger && Clock.Game - mMovedAt < RestTime
            || UI._GlobalExclusiveUI != null
            || TouchManager.pInstance!.TouchStartedOnUI(finger)
        )
            return;
        mDragFingerID = finger;
        mMovedAt = Clock.Game;
        mLastTouchPosition = new Vector2(fromTop.X, Screen.Height - fromTop.Y);
        mSwingEnd = 0;
        Shine(mLastTouchPosition);
        SliceAt(mLastTouchPosition);
    }

    private void OnDragEnd(int finger, Vector2 fromTop)
    {
        if (finger == mDragFingerID)
            mDragFingerID = NoFinger;
    }

    private void Shine(Vector2 place)
    {
        m_SliceParticleSystem.Transform.Position = m_GameCamera.ScreenToWorld(new Vector3(place, 1));
        m_SliceParticleSystem.Play();
    }

    private void SliceAt(Vector2 place, params Plane[] planes)
    {
        if (pIsGamePaused)
            return;
        var point = m_GameCamera.ScreenToWorld(new Vector3(place, 1)).AsVector2();
        // If two things overlap, only the one nearest to the finger is cut.
        var nearest = FlatWorld
            .OnRay(m_GameCamera.ScreenRay(place))
            .Select(hit => hit.Get<SliceableObject>())
            .OfType<SliceableObject>()
            .Where(thing => IsMeant(thing, point))
            .MinBy(thing => GetDistance(thing, point));
        if (nearest == null)
            return;
        if (nearest.pIsRight)
            mSwingEnd = Clock.Game + Swing;
        nearest.Split(planes);
    }

    /// <summary>A wrong thing counts only if it is hit in its middle, and not by the end of a swipe through a right one.</summary>
    private bool IsMeant(SliceableObject thing, Vector2 point) =>
        thing.pIsRight || Clock.Game >= mSwingEnd && GetDistance(thing, point) < Heart;

    private static float GetDistance(SliceableObject thing, Vector2 point) =>
        Vector2.Distance(thing.Transform.Position.AsVector2(), point);

    private void CheckWinOrLose(Answer? cut)
    {
        if (mNumberOfLives == 0)
        {
            StartRoutine(OnGameLose(cut.GetSound("VO")));
        }
        else if (mSlices >= m_WinScore)
        {
            pIsGamePaused = true;
            Effects.Play(m_WinSFX);
            m_RigidBodyShooter.Clear();
        }
    }

    /// <param name="name">Of what was cut last.</param>
    private IEnumerator OnGameLose(SoundClip? name)
    {
        pIsGamePaused = true;
        StopIdle();
        EnableHint(false);
        Effects.Play(m_LoseSFX);
        yield return Speech.Say(name, m_LoseVO);
        SetResult(false);
    }
}
