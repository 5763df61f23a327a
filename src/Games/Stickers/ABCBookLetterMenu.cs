namespace ZVQMiniGames.StickerBook;

/// <summary>Menu of the letters, each of which has a page of its own.</summary>
public class ABCBookLetterMenu : UIMenu
{
    private const string Lock = "LockIcon";

    public ABCBook _ABCBook;
    public SoundClip? _ChangeLetterSFX;

    public void UnlockLetters()
    {
        foreach (var letter in pChildWidgets)
        {
            HideLock(letter);
            if (letter.Owner.GetBelow<Image>() is { } image)
                image.Color = image.Color.WithAlpha(1);
        }
    }

    protected override void Start()
    {
        base.Start();
        pChildWidgets.ForEach(HideLock);
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        if (widget == pSelectedWidget)
            return;
        base.OnClick(widget, eventData);
        _ABCBook.MenuLetterClicked(widget);
        Effects.Play(_ChangeLetterSFX);
    }

    private static void HideLock(UIWidget letter)
    {
        if (letter.FindWidget(Lock) is { } icon)
            icon.pVisible = false;
    }
}
