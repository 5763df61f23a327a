namespace ZVQMiniGames.Sequence.BoardGame;

using System.Collections;
using DEZidaz.Tween;

/// <summary>It never disappoints: it shows how far it is to the next gap, or as much of that as it can.</summary>
public class Dice : Component
{
    private static readonly Vector3 Light = Vector3.Normalize(new Vector3(-.35f, .75f, -.9f));

    /// <summary>What is tapped, and the cube in it that tumbles.</summary>
    public UIWidget m_Body;
    public SceneObject m_DiceTransform;

    /// <summary>The sides of the cube.</summary>
    public Image[] m_Faces;

    /// <summary>How the cube lies to show one, two and so on.</summary>
    public DiceCountRotationMap[] m_DiceCountRotationMap;
    public int m_DefaultDiceCount = 1;
    public TweenParam m_RotationTweenParam = new(1.1f, EaseType.EaseOutQuad);
    public float m_JumpHeight = 90;
    public SoundClip? m_RollSFX, m_LandSFX;

    public int pDiceCount { get; private set; }

    protected override void Start()
    {
        base.Start();
        pDiceCount = m_DefaultDiceCount;
        m_DiceTransform.Transform.LocalEuler = m_DiceCountRotationMap[pDiceCount - 1].m_Rotation;
    }

    // Sides that look away are not seen, the others are the darker the more they turn from the light.
    protected override void LateUpdate()
    {
        foreach (var face in m_Faces)
        {
            var outward = -face.Transform.Forward;
            face.Enabled = outward.Z < 0;
            var shine = .76f + .34f * Math.Max(0, Vector3.Dot(outward, Light));
            face.Color = new Color(shine, shine, shine);
        }
    }

    /// <summary>It comes forward and waits for a tap.</summary>
    public void SetActive(bool isActive)
    {
        m_Body.pState = isActive ? WidgetState.INTERACTIVE : WidgetState.NOT_INTERACTIVE;
        Tween.Stop(m_Body.Owner);
        if (isActive) Tween.ScaleTo(m_Body.Owner, new Vector2(1.2f), new Vector2(1.38f), new TweenParam(.5f, -1, true, EaseType.EaseInOutQuad));
        else m_Body.pLocalScale = Vector3.One;
    }

    /// <summary>Jumps up, turns over and over, and comes to lie on the right side.</summary>
    public IEnumerator Roll(int distance)
    {
        SetActive(false);
        SoundChannel.Play(m_RollSFX, "SFX_Pool", true);
        pDiceCount = Math.Clamp(distance, 1, m_DiceCountRotationMap.Length);
        var (from, to) = (m_DiceTransform.Transform.LocalEuler, m_DiceCountRotationMap[pDiceCount - 1].m_Rotation);
        var time = m_RotationTweenParam._DurationOrSpeed;
        Tween.RotateLocalTo(m_DiceTransform, from, to + new Vector3(720, 360, 360), m_RotationTweenParam);
        for (var passed = 0f; passed < time; passed += Clock.Delta)
        {
            m_DiceTransform.Transform.LocalPosition = new Vector3(0, HeightAt(passed / time) * m_JumpHeight, 0);
            yield return null;
        }
        m_DiceTransform.Transform.LocalPosition = Vector3.Zero;
        m_DiceTransform.Transform.LocalEuler = to;
        SoundChannel.Play(m_LandSFX, "SFX_Pool", true);
        Tween.ScaleTo(m_Body.Owner, new Vector2(1.3f), Vector2.One, new TweenParam(.35f, EaseType.EaseOutBack));
        yield return Wait.Seconds(.45f);
    }

    // One high jump, and a low one after it.
    private static float HeightAt(float part) => part < .7f ? MathF.Sin(part / .7f * MathF.PI) : .25f * MathF.Sin((part - .7f) / .3f * MathF.PI);
}
