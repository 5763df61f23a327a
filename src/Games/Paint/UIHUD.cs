namespace ZVQMiniGames.PaintBy.Match;

using System.Collections;
using DEZidaz.Tween;

/// <summary>Painting screen: the picture and the pots of paint.</summary>
public class UIHUD : UI
{
    public PaintByMatchManager GameManager;
    public UIMenu _SwatchMenu;

    /// <summary>The picture that the child paints.</summary>
    public UIWidget _OutlineImage;
    public UIWidget? _PromptWidget;

    /// <summary>Stars over the finished picture.</summary>
    public Particles? _DoneEffect;

    /// <summary>Copy of a pot while a finger drags it to the picture.</summary>
    private UIWidget? mCarried;

    public void CreateSwatchUI(PaintByMatch inPaintByMatch)
    {
        for (var i = 0; i < inPaintByMatch._Swatches.Length; i++)
        {
            var widget = _SwatchMenu.AddWidget($"{i}");
            widget.pColor = inPaintByMatch._Swatches[i]._SwatchColor;
            inPaintByMatch._Swatches[i]._SwatchQuestion.Show(widget.FindWidget("SwatchContent")!);
        }
    }

    public void UpdateMenuState(WidgetState state)
    {
        LetGo();
        _SwatchMenu.pState = state;
    }

    public void SetPrompt(string text)
    {
        if (_PromptWidget != null)
            _PromptWidget.pText = text;
    }

    /// <summary>Celebrates the finished picture.</summary>
    public void ShowDone()
    {
        if (_DoneEffect != null)
            _DoneEffect.Play();
        Tween.ScaleTo(
            _OutlineImage.Owner,
            Vector3.One,
            new Vector3(1.05f),
            new TweenParam(.3f, 2, true, EaseType.EaseOutSine)
        );
    }

    public void ClearMenu() => _SwatchMenu.ClearChildren();

    /// <summary>Coroutine: blinks the highlight of a pot.</summary>
    public IEnumerator SwatchHintHighlight(int index, float duration)
    {
        var isMarked = false;
        for (var end = Clock.Game + duration; Clock.Game < end; )
        {
            isMarked = !isMarked;
            EnableSwatchHighlight(index, isMarked);
            yield return Wait.Seconds(.25f);
        }
        EnableSwatchHighlight(index, false);
    }

    public void EnableSwatchHighlight(int index, bool isMarked) =>
        _SwatchMenu.pSelectedWidget = isMarked ? _SwatchMenu.pChildWidgets.ElementAtOrDefault(index) : null;

    /// <summary>Index of the first pot that is fully in view; -1 if there is none.</summary>
    public int FindFirstVisibleSwatchIndex() => _SwatchMenu.pChildWidgets.FindIndex(IsVisibleInMenu);

    /// <summary>Returns true if the pot is fully inside the visible part of the list.</summary>
    public bool IsVisibleInMenu(UIWidget widget)
    {
        Span<Vector3> view = stackalloc Vector3[4];
        Span<Vector3> corners = stackalloc Vector3[4];
        _SwatchMenu._ViewPortRectTransform!.GetWorldCorners(view);
        widget.pRectTransform!.GetWorldCorners(corners);
        return corners[0].Y >= view[0].Y - 1 && corners[2].Y <= view[2].Y + 1;
    }

    protected override void OnInitialize()
    {
        base.OnInitialize();
        _SwatchMenu.pEventReceiver.OnDrag += OnPotDrag;
        _SwatchMenu.pEventReceiver.OnEndDrag += OnPotDrop;
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget != _OutlineImage)
        {
            if (int.TryParse(widget.Name, out var swatch))
                GameManager.OnSwatchSelected(swatch);
            return;
        }
        if (eventData == null)
            return;
        Span<Vector3> corners = stackalloc Vector3[4];
        widget.pRectTransform!.GetWorldCorners(corners);
        GameManager.OnImageWidgetClicked(
            widget.ScreenToUIPoint(new Vector3(eventData.Position, 0)) - new Vector2(corners[0].X, corners[0].Y)
        );
    }

    private void OnPotDrag(UIWidget pot, PointerEvent eventData)
    {
        var way = eventData.Position - eventData.PressPosition;
        // A mainly vertical drag scrolls the list instead.
        if (
            mCarried != null
            || _SwatchMenu.pScrollRect is ScrollableRect { pVerticalScrollButtonsNeeded: true }
                && Math.Abs(way.Y) > 2 * Math.Abs(way.X)
        )
            return;
        mCarried = pot.Duplicate();
        mCarried.Name = "Carried";
        mCarried.pData = pot;
        AddWidget(mCarried);
        mCarried.Owner.MoveToFront();
        mCarried.AttachToPointer(eventData.Pointer);
        _SwatchMenu.pScrollRect!.Enabled = false;
        _SwatchMenu.pEventReceiver.TriggerOnClick(pot, eventData);
    }

    // Dropping a pot on the picture counts as a tap on that point.
    private void OnPotDrop(UIWidget pot, PointerEvent eventData)
    {
        if (mCarried == null || !ReferenceEquals(mCarried.pData, pot))
            return;
        LetGo();
        // The other hand may have tapped another pot in the meantime.
        if (_SwatchMenu.pSelectedWidget != pot)
            _SwatchMenu.pEventReceiver.TriggerOnClick(pot, eventData);
        if (UIUtility.IsInside(_OutlineImage.pRectTransform!, new Vector3(eventData.Position, 0)))
            OnClick(_OutlineImage, eventData);
    }

    private void LetGo()
    {
        if (mCarried == null)
            return;
        RemoveWidget(mCarried, destroy: true);
        mCarried = null;
        _SwatchMenu.pScrollRect!.Enabled = true;
    }
}
