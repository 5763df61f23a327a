namespace ZVQMiniGames.Measurement.BridgeBuilder;

using System.Globalization;
using DEZidaz.Tween;

/// <summary>A pencil. Its origin is the blunt end, and the tip points toward smaller x. Once measured, it shows its length.</summary>
public class Pencil : Measurable
{
    public TextMesh m_Text;

    /// <summary>Background of the text.</summary>
    public SceneObject _Label;
    public SceneObject m_Tip;

    public override bool pIsMeasured
    {
        get => _Label.IsActive;
        set => _Label.Active = value;
    }

    protected override void Start() => pIsMeasured = false;

    /// <param name="length">In meters.</param>
    /// <param name="measure">Length in the unit that is shown.</param>
    public void SetLength(float length, float measure, string unitSuffix)
    {
        pLength = measure;
        m_Text.Content = string.Create(CultureInfo.InvariantCulture, $"{measure} {unitSuffix}");
        _Label.Transform.LocalPosition = _Label.Transform.LocalPosition with { X = -length / 2 };
        var tip = m_Tip.Transform.LocalPosition;
        Tween.MoveLocalTo(m_Tip, tip, tip with { X = -length }, new TweenParam(1, EaseType.EaseOutBounce));
    }

    public void Revert() => Owner.SetParent(null);
}
