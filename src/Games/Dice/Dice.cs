namespace ZVQMiniGames.Sequence.BoardGame;

using System.Collections;
using DEZidaz.Tween;

/// <summary>A loaded dice: it always shows the distance to the next gap, or its highest number if that is farther away.</summary>
public class Dice : Component
{
    private static readonly Vector3 Light = Vector3.Normalize(new Vector3(-.35f, .75f, -.9f));

    public PlayerToken m_PlayerToken;
    public GameManager m_GameManager;

    /// <summary>The widget that is tapped.</summary>
    public UIWidget m_Body;

    /// <summary>The cube inside it that tumbles.</summary>
    public SceneObject m_DiceTransform;

    /// <summary>Place where the dice waits for a tap.</summary>
    public Transform m_DiceRotationContainer;

    /// <summary>Place where the dice rests afterward.</summary>
    public Transform m_DiceStartPositionMarker;

    /// <summary>The sides of the cube.</summary>
    public Image[] m_Faces;

    /// <summary>Rotations in which the cube shows one, two and so on.</summary>
    public DiceCountRotationMap[] m_DiceCountRotationMap;
    public int m_DefaultDiceCount = 1;
    public TweenParam m_RotationTweenParam = new(1.1f, EaseType.EaseOutQuad);

    /// <summary>Time from the tap until the frog sets off, in seconds.</summary>
    public float m_DiceRotationDelay = 3;
    public float m_JumpHeight = 90;
    public SoundClip? m_RollSFX;
    public SoundClip? m_LandSFX;

    private int mDestinationWaypointToReach = -1;
    private bool mIsFlashing;

    /// <summary>The number on top, counted from 0.</summary>
    public int pDiceCount { get; private set; }

    /// <summary>True while a tap rolls the dice.</summary>
    public bool _Active { get; private set; }

    protected override void Start()
    {
        base.Start();
        pDiceCount = m_DefaultDiceCount - 1;
        m_DiceTransform.Transform.LocalEuler = m_DiceCountRotationMap[pDiceCount].m_Rotation;
    }

    // Back-face culling and shading: sides that face away are hidden, the others get darker the more they turn from the light.
    protected override void LateUpdate()
    {
        var glow = mIsFlashing ? .14f * MathF.Sin((float)(Clock.Game % 1) * MathF.Tau) : 0;
        foreach (var face in m_Faces)
        {
            var outward = -face.Transform.Forward;
            face.Enabled = outward.Z < 0;
            var shine = .76f + glow + .34f * Math.Max(0, Vector3.Dot(outward, Light));
            face.Color = new Color(shine, shine, shine);
        }
    }

    /// <summary>Brings the dice to the front, where it waits for a tap.</summary>
    public void ShowDiceOnCentre()
    {
        m_GameManager.State = ControlState.DiceRoll;
        Tween.MoveTo(
            Owner,
            Transform.Position,
            m_DiceRotationContainer.Position,
            new TweenParam(.4f, EaseType.EaseOutBack)
        );
        SetActive(true);
        m_GameManager.OnDiceShown();
    }

    public void SetActive(bool isActive)
    {
        _Active = isActive;
        m_Body.pState = isActive ? WidgetState.INTERACTIVE : WidgetState.NOT_INTERACTIVE;
        Tween.Stop(m_Body.Owner);
        if (isActive)
            Tween.ScaleTo(
                m_Body.Owner,
                new Vector2(1.15f),
                new Vector2(1.3f),
                new TweenParam(.5f, -1, true, EaseType.EaseInOutQuad)
            );
        else
            Tween.ScaleTo(
                m_Body.Owner,
                m_Body.pLocalScale.AsVector2(),
                Vector2.One,
                new TweenParam(.15f, EaseType.EaseOutQuad)
            );
    }

    public void Flash(bool isFlashing) => mIsFlashing = isFlashing;

    /// <summary>Rolls the dice when it is tapped.</summary>
    public void OnActivate()
    {
        if (!_Active)
            return;
        mDestinationWaypointToReach = m_GameManager.pCurrentTileToReach + 1;
        m_GameManager.OnDiceRolled();
        StartRoutine(PlayRotationAnim());
    }

    /// <summary>Routine (a coroutine) for a roll: the dice jumps up, tumbles and lands on the right side; then the frog sets off.</summary>
    public IEnumerator PlayRotationAnim()
    {
        SetActive(false);
        Flash(false);
        Effects.Play(m_RollSFX);
        pDiceCount = Math.Clamp(
            mDestinationWaypointToReach - m_PlayerToken.pCurrentWaypointIndex - 1,
            0,
            m_DiceCountRotationMap.Length - 1
        );
        var from = m_DiceTransform.Transform.LocalEuler;
        var to = m_DiceCountRotationMap[pDiceCount].m_Rotation;
        var time = m_RotationTweenParam._DurationOrSpeed;
        Tween.RotateLocalTo(m_DiceTransform, from, to + new Vector3(720, 360, 360), m_RotationTweenParam);
        for (var passed = 0f; passed < time; passed += Clock.Delta)
        {
            m_DiceTransform.Transform.LocalPosition = new Vector3(0, HeightAt(passed / time) * m_JumpHeight, 0);
            yield return null;
        }
        m_DiceTransform.Transform.LocalPosition = Vector3.Zero;
        m_DiceTransform.Transform.LocalEuler = to;
        Effects.Play(m_LandSFX);
        Tween.ScaleTo(m_Body.Owner, new Vector2(1.3f), Vector2.One, new TweenParam(.35f, EaseType.EaseOutBack));
        yield return Wait.Seconds(m_DiceRotationDelay - time);
        ResetDiceToStartPosition();
    }

    /// <summary>Moves the dice out of the way, and the frog as far as the dice shows.</summary>
    public void ResetDiceToStartPosition()
    {
        Tween.MoveTo(
            Owner,
            Transform.Position,
            m_DiceStartPositionMarker.Position,
            new TweenParam(.4f, EaseType.EaseInOutQuad)
        );
        m_PlayerToken.Move(pDiceCount + 1);
    }

    // Height of the throw: one high jump, then a low bounce.
    private static float HeightAt(float part) =>
        part < .7f ? MathF.Sin(part / .7f * MathF.PI) : .25f * MathF.Sin((part - .7f) / .3f * MathF.PI);
}
