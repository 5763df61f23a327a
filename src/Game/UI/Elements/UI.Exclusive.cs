namespace DEZidaz;

/// <summary>Modal screens: a tinted image blocks all touches below, and the canvas is sorted above all others.</summary>
public partial class UI
{
    /// <summary>Topmost modal screen, or null.</summary>
    public static UI? _GlobalExclusiveUI;

    public virtual void SetExclusive() => SetExclusive(new Color(0, 0, 0, .5f));

    public virtual void SetExclusive(Color color)
    {
        var blocker = Get<Image>();
        if (blocker == null)
            blocker = Owner.Add<Image>();
        blocker.Sprite = null;
        blocker.Color = color;
        blocker.IsTarget = true;
        if (pCanvas != null)
            pCanvas.DimsAll = color.A >= .5f;
        UIManager.AddToExclusiveListOnTop(this);
    }

    public void RemoveExclusive()
    {
        if (Get<Image>() is { } blocker)
            DestroyNow(blocker);
        if (pCanvas != null)
            pCanvas.DimsAll = false;
        UIManager.RemoveFromExclusiveList(this);
    }
}
