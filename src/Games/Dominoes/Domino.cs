namespace ZVQMiniGames.Dominoes;

using DEZidaz.Tween;

/// <summary>A domino on the table: in a hand, on its way, or in the chain. Turned over it shows only a star.</summary>
public class Domino : ZVBehaviour
{
    /// <summary>The child can take it.</summary>
    public const string Draggable = "Domino";

    private const float MoveTime = .45f, Thickness = .24f, BeckonSize = 1.12f, BeckonTime = .22f;

    public Pips m_LeftPips, m_RightPips;

    /// <summary>Takes the colour of its owner.</summary>
    public SceneObject _Rim;

    /// <summary>Turns over.</summary>
    public SceneObject _Look;
    public SoundClip? m_SnapBackSFX, m_PlacedSFX;

    private Vector3 mHome;

    public Bone pBone { get; private set; } = null!;

    public bool pIsInHand { get; private set; }

    public void DoSetup(Bone bone, Color owner, Vector3 home, float size, bool isHidden)
    {
        (pBone, mHome, pIsInHand) = (bone, home, true);
        _Rim.Get<Renderer>()!.Material!.Set("_Color", owner);
        m_LeftPips.DoSetup(bone.pLeft);
        m_RightPips.DoSetup(bone.pRight);
        (Transform.Position, Transform.Rotation) = (home, Quaternion.Identity);
        TurnOver(isHidden);
        Tween.ScaleTo(Owner, new Vector3(.1f), new Vector3(size), new TweenParam(MoveTime, EaseType.EaseOutBack));
    }

    /// <summary>One that can't be taken now lies flat and pale.</summary>
    public void SetDisable(bool isDisabled) => Owner.Tag = isDisabled || !pIsInHand ? "" : Draggable;

    /// <summary>It is the child's turn.</summary>
    public void Beckon() => Tween.ScaleTo(Owner, Vector3.One, new Vector3(BeckonSize), new TweenParam(BeckonTime, true, EaseType.EaseInOutSine));

    public void SnapBack()
    {
        Effects.Play(m_SnapBackSFX);
        Tween.MoveTo(Owner, Transform.Position, mHome, new TweenParam(MoveTime, EaseType.EaseOutQuad));
    }

    /// <summary>Flies to its place in the chain, turned as it fits.</summary>
    public void Lay(Placement placement, Vector3 place, bool isUpright)
    {
        pIsInHand = false;
        SetDisable(true);
        TurnOver(false);
        // Upright, the first place is the one nearer to the child, which a quarter turn puts to the right.
        m_LeftPips.DoSetup(isUpright ? placement.pSecond : placement.pFirst);
        m_RightPips.DoSetup(isUpright ? placement.pFirst : placement.pSecond);
        Effects.Play(m_PlacedSFX);
        Tween.Stop(Owner);
        Transform.LocalScale = Vector3.One;
        if (isUpright) Tween.RotateTo(Owner, Vector3.Zero, new Vector3(0, 90, 0), new TweenParam(MoveTime));
        Tween.MoveTo(Owner, Transform.Position, place, new TweenParam(MoveTime, EaseType.EaseOutCubic));
    }

    private void TurnOver(bool isHidden)
    {
        _Look.Transform.LocalEuler = new Vector3(isHidden ? 180 : 0, 0, 0);
        _Look.Transform.LocalPosition = new Vector3(0, isHidden ? Thickness : 0, 0);
        m_LeftPips.Owner.Active = m_RightPips.Owner.Active = !isHidden;
    }
}
