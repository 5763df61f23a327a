namespace ZVQMiniGames.Measurement.BridgeBuilder;

using System.Globalization;
using DEZidaz.Tween;

/// <summary>A pencil that lies from its blunt end to the right. Once it was measured it tells its length.</summary>
public class Pencil : Measurable
{
    public TextMesh m_Text;

    /// <summary>On which the text stands.</summary>
    public SceneObject _Label;
    public SceneObject m_Tip;

    public override bool pIsMeasured
    {
        get => _Label.IsActive;
        set => _Label.Active = value;
    }

    protected override void Start() => pIsMeasured = false;

    /// <param name="length">Metres.</param>
    /// <param name="measure">In the unit.</param>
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
