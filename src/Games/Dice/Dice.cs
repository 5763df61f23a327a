namespace ZVQMiniGames.Sequence.BoardGame;

using System.Collections;
using DEZidaz.Tween;

/// <summary>It never disappoints: it shows how far it is to the next gap, or as much of that as it can.</summary>
public class Dice : Component
{
    /// <summary>From one to six.</summary>
    public Sprite[] m_Faces;
    public UIWidget m_Body;
    public float m_RotationTime = .9f;
    public SoundClip? m_RollSFX;

    public int pDiceCount { get; private set; } = 1;

    /// <summary>It comes forward and waits for a tap.</summary>
    public void SetActive(bool isActive)
    {
        m_Body.pState = isActive ? WidgetState.INTERACTIVE : WidgetState.NOT_INTERACTIVE;
        Tween.Stop(m_Body.Owner);
        if (isActive) Tween.ScaleTo(m_Body.Owner, new Vector2(1.25f), new Vector2(1.45f), new TweenParam(.5f, -1, true, EaseType.EaseInOutQuad));
        else m_Body.pLocalScale = Vector3.One;
    }

    public IEnumerator Roll(int distance)
    {
        SetActive(false);
        SoundChannel.Play(m_RollSFX, "SFX_Pool", true);
        Tween.RotateLocalTo(m_Body.Owner, Vector3.Zero, new Vector3(0, 0, 720), new TweenParam(m_RotationTime, EaseType.EaseOutQuad));
        for (var end = Clock.Game + m_RotationTime; Clock.Game < end;)
        {
            m_Body.pSprite = m_Faces[Chance.Range(0, m_Faces.Length)];
            yield return Wait.Seconds(.12f);
        }
        pDiceCount = Math.Clamp(distance, 1, m_Faces.Length);
        m_Body.pSprite = m_Faces[pDiceCount - 1];
    }
}
