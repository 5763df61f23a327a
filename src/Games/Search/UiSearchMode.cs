namespace ZVQMiniGames.SearchMode;

using System.Globalization;
using DEZidaz.Tween;

/// <summary>A land, and what hides in it.</summary>
public class UiSearchMode : UI
{
    private const float FlyTime = .7f, HiddenSize = .2f;

    public Image _Background;

    /// <summary>Holds all that hides.</summary>
    public UIWidget _Stickers;
    public Template _StickerTemplate;
    public UIWidget _StickerCount;

    /// <summary>When all were found.</summary>
    public Particles _ConfettiParticles;

    /// <summary>Picture, number, and the place of each, in pixels from the middle.</summary>
    public TextAsset _Places;

    private readonly List<UiSearchItem> mItems = [];

    public event Action<UiSearchItem>? OnStickerClick;

    public void AddStickers(Sprite land, List<Answer> answers)
    {
        _Stickers.ClearChildren();
        mItems.Clear();
        _Background.Sprite = land;
        var places = ReadPlaces(land.Name);
        Utilities.Shuffle(places);
        foreach (var (answer, place) in answers.Zip(places))
        {
            var item = _StickerTemplate.Copy().Get<UiSearchItem>()!;
            _Stickers.AddWidget(item.Get<UIWidget>()!);
            item.Transform.LocalPosition = new Vector3(place, 0);
            item.Init(answer);
            mItems.Add(item);
        }
        pState = WidgetState.INTERACTIVE;
    }

    /// <summary>The nearest to what the telescope shows.</summary>
    public UiSearchItem? FindItem(bool isCorrect, Binoculars view) =>
        mItems.Where(item => item.pIsCorrect == isCorrect && item.Get<UIWidget>()!.pVisible).MinBy(item => Vector3.Distance(item.Transform.Position, view.Transform.Position));

    public void UpdateStickerCount(int count, int maxCount) => (_StickerCount.pText, _StickerCount.pVisible) = ($"{count}/{maxCount}", true);

    /// <summary>It flies to the others that were found.</summary>
    public void Collect(UiSearchItem item)
    {
        mItems.Remove(item);
        item.Get<UIWidget>()!.pState = WidgetState.NOT_INTERACTIVE;
        item.ShowSparkle(false);
        item.Owner.MoveToFront();
        Tween.MoveTo(item.Owner, item.Transform.Position, _StickerCount.pPosition, new TweenParam(FlyTime, EaseType.EaseInBack));
        Tween.ScaleTo(item.Owner, Vector2.One, new Vector2(HiddenSize), new TweenParam(FlyTime, _ => item.Get<UIWidget>()!.pVisible = false));
    }

    public void OnSearchComplete()
    {
        pState = WidgetState.NOT_INTERACTIVE;
        _ConfettiParticles.Play();
    }

    public void ShowSparkles() => mItems.ForEach(item => item.ShowSparkle(true));

    public void HideWrong()
    {
        foreach (var item in mItems)
            if (!item.pIsCorrect) item.Get<UIWidget>()!.pVisible = false;
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget.Get<UiSearchItem>() is { } item) OnStickerClick?.Invoke(item);
    }

    private Vector2[] ReadPlaces(string land) => [.. from line in _Places.Text.Split('\n')
                                                     let cells = line.Split('\t')
                                                     where cells.Length > 3 && cells[0] == land
                                                     select new Vector2(float.Parse(cells[2], CultureInfo.InvariantCulture), float.Parse(cells[3], CultureInfo.InvariantCulture))];
}
