namespace ZVQMiniGames.EduNinja;

using System.Collections;
using System.Globalization;

/// <summary>
/// Slice: the child cuts the lanterns with right answers, with a swipe or a tap, and leaves wrong ones and sleeping fireworks alone. Missed
/// lanterns cost nothing; three wrong cuts lose the game, but after the second only right answers rise for a while.
/// </summary>
public class GameManager : QuestionGame
{
    public const int TotalNumberOfLives = 3;
    private const int NoFinger = -1;

    /// <summary>Pause at the end of a question, in seconds.</summary>
    private const float PauseTime = .5f;

    /// <summary>
    /// Distance in world units from the center of a wrong thing within which it can be cut, and the seconds after a right cut in which it
    /// can't.
    /// </summary>
    private const float Heart = .5f;
    private const float Swing = .3f;

    /// <summary>Seconds after which a finger that keeps still counts as resting on the screen, so that another one may cut.</summary>
    private const float RestTime = .3f;

    public UIHUD m_UIHUD;
    public ObRigidBodyShooter m_RigidBodyShooter;
    public CountDown m_CountDown;
    public Camera m_GameCamera;

    /// <summary>Sparkler that follows the finger.</summary>
    public Particles m_SliceParticleSystem;
    public SoundClip? m_SliceSound;

    /// <summary>Distance in pixels that a finger has to move in one tick to cut, and to be heard.</summary>
    public float m_MinDragDistance = 6;
    public float m_SliceSoundDistance = 10;

    /// <summary>Marks where the hand of a hint ends its cut, and the offset of that point from the lantern.</summary>
    public SceneObject _CutEnd;
    public Vector3 _Cut = new(1.6f, .5f, 0);

    /// <summary>Number of hit tests along the finger's path in one tick.</summary>
    public int m_RaycastCount = 10;

    /// <summary>Right cuts that complete a question.</summary>
    public int m_WinScore = 10;
    public SoundClip? m_LoseVO;
    public SoundClip? m_LoseSFX;
    public SoundClip? m_WinSFX;

    private int mNumberOfLives;
    private int mDragFingerID = NoFinger;
    private int mSlices;

    /// <summary>Right cuts left until something wrong rises again.</summary>
    private int mPractice;
    private Vector2 mLastTouchPosition;

    /// <summary>True until the finger rests: each stroke is heard once, however much the hand trembles.</summary>
    private bool mIsHeard;
    private double mMovedAt;
    private double mSwingEnd;

    /// <summary>While true, nothing rises and nothing can be cut; what is in the air flies on.</summary>
    public bool pIsGamePaused { get; set; } = true;

    /// <summary>True while only right answers rise, as practice for a child with one life left.</summary>
    public bool pOnlyRightOnes => mPractice > 0;

    /// <summary>True with one life left. No fireworks rise then.</summary>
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

    /// <summary>Shows a cut through a lantern that has nearly stopped rising, so that it is still there when the hand arrives.</summary>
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

    /// <summary>Shows the hint with the next lantern that the hand can cut.</summary>
    protected override void ShowHelp() => _HintManager!.HintSoon();

    /// <summary>Shows all the right lanterns once more.</summary>
    public override void OnGameComplete()
    {
        // The card of the last question wouldn't fit all of them.
        m_UIHUD.SetQuestion(null, "");
        m_RigidBodyShooter.Hang(pAllRight);
        base.OnGameComplete();
    }

    /// <summary>Clears the sky before another try, and the last question, since the introduction comes first.</summary>
    public override void OnPlayAgain()
    {
        m_RigidBodyShooter.Clear();
        ResetGame();
        m_UIHUD.SetQuestion(null, "");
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

    /// <summary>Removes everything but the right answers.</summary>
    protected override void FadeWrong() => m_RigidBodyShooter.Dismiss(thing => !thing.pIsRight);

    protected override void Make((SceneObject What, SceneObject? Where) move) =>
        move.What.Get<SliceableObject>()!.Split();

    protected override object? FindState() =>
        pIsGamePaused ? null : (mSlices, mNumberOfLives, m_RigidBodyShooter.pFlying.Count);

    /// <summary>Cuts what lies on the finger's path since the last tick.</summary>
    protected override void Update()
    {
        base.Update();
        if (mDragFingerID == NoFinger || ZVInput.GetFingerOrMousePos(mDragFingerID) is not { } finger)
            return;
        var place = finger.AsVector2();
        var way = Vector2.Distance(place, mLastTouchPosition);
        if (way > m_MinDragDistance)
            mMovedAt = Clock.Game;
        else if (Clock.Game - mMovedAt > RestTime)
            mIsHeard = false;
        if (way > m_MinDragDistance && !pIsGamePaused)
        {
            Shine(place);
            if (way > m_SliceSoundDistance && !mIsHeard)
            {
                Effects.Play(m_SliceSound);
                mIsHeard = true;
            }
            var cut = new Plane(
                Vector3.Normalize(new Vector3(mLastTouchPosition.Y - place.Y, place.X - mLastTouchPosition.X, 0)),
                0
            );
            for (var i = 1; i <= m_RaycastCount; i++)
                SliceAt(Vector2.Lerp(mLastTouchPosition, place, (float)i / m_RaycastCount), cut);
        }
        mLastTouchPosition = place;
    }

    /// <summary>Called when a lantern was cut or a firework woken.</summary>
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

    /// <summary>
    /// On the last life, nothing wrong rises until half as many right cuts have been made as complete a question. Thus a child that knows
    /// nine answers out of ten nearly always wins, and one that guesses doesn't.
    /// </summary>
    private void BeginPractice()
    {
        mPractice = m_WinScore / 2;
        FadeWrong();
    }

    /// <summary>Restores all lives for a new question.</summary>
    private void ResetGame()
    {
        mNumberOfLives = TotalNumberOfLives;
        mSlices = 0;
        mPractice = 0;
        m_UIHUD.SetupLives(TotalNumberOfLives, mNumberOfLives);
        m_UIHUD.ShowProgress(0);
    }

    /// <summary>Called when a firework has burnt down. Resumes the game unless the question is over.</summary>
    internal void OnBombExplode() => pIsGamePaused = mNumberOfLives == 0 || mSlices >= m_WinScore;

    private void OnDragStart(int finger, Vector2 fromTop)
    {
        if (
            mDragFingerID != NoFinger && Clock.Game - mMovedAt < RestTime
            || UI._GlobalExclusiveUI != null
            || TouchManager.pInstance!.TouchStartedOnUI(finger)
        )
            return;
        mDragFingerID = finger;
        mMovedAt = Clock.Game;
        mLastTouchPosition = new Vector2(fromTop.X, Screen.Height - fromTop.Y);
        mSwingEnd = 0;
        mIsHeard = false;
        // A finger that comes too early, as in the countdown, cuts as soon as the game goes on.
        if (pIsGamePaused)
            return;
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

    /// <summary>
    /// Returns true if a cut counts. Wrong things have to be hit near their center, and not by the end of a swipe through a right one.
    /// </summary>
    private bool IsMeant(SliceableObject thing, Vector2 point) =>
        thing.pIsRight || Clock.Game >= mSwingEnd && GetDistance(thing, point) < Heart;

    private static float GetDistance(SliceableObject thing, Vector2 point) =>
        Vector2.Distance(thing.Transform.Position.AsVector2(), point);

    private void CheckWinOrLose(Answer? cut)
    {
        if (mNumberOfLives == 0)
        {
            StartRoutine(OnGameLose(cut.GetChosenName()));
        }
        else if (mSlices >= m_WinScore)
        {
            pIsGamePaused = true;
            Effects.Play(m_WinSFX);
            m_RigidBodyShooter.Clear();
        }
    }

    /// <param name="name">Spoken name of what was cut last.</param>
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
