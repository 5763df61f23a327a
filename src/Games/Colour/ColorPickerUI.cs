namespace ZVQMiniGames.ArtStudio;

using DEZidaz.Tween;

/// <summary>The shelf with the pots of paint. Each says its colour.</summary>
public class ColorPickerUI : UI
{
    private const float Swelling = 1.22f;

    public Color[] _Colors;
    public SoundClip[] _ColorVO;
    public Template _Pot;

    /// <summary>Where the first pot stands, and how far the next column and row are.</summary>
    public Vector2 _First, _Step;
    public int _Columns = 2;

    private readonly List<UIWidget> mPots = [];

    public event Action<Color>? OnColorSelected;

    public IReadOnlyList<UIWidget> pPots => mPots;

    public void Select(int index, bool isSpoken = false)
    {
        foreach (var pot in mPots)
        {
            Tween.Stop(pot.Owner);
            pot.pLocalScale = Vector3.One;
        }
        Tween.ScaleTo(mPots[index].Owner, Vector3.One, new Vector3(Swelling), new TweenParam(.3f, EaseType.EaseOutBack));
        if (isSpoken) Speech.Say(_ColorVO[index]);
        OnColorSelected?.Invoke(_Colors[index]);
    }

    protected override void OnInitialize()
    {
        base.OnInitialize();
        for (var i = 0; i < _Colors.Length; i++)
        {
            var pot = _Pot.Copy().Get<UIWidget>()!;
            AddWidget(pot);
            (pot.Name, pot.pColor) = ($"Pot{i}", _Colors[i]);
            pot.pLocalPosition = new Vector3(_First + _Step * new Vector2(i % _Columns, i / _Columns), 0);
            mPots.Add(pot);
        }
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (mPots.IndexOf(widget) is >= 0 and var index) Select(index, true);
    }
}
