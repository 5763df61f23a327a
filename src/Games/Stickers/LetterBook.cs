namespace ZVQMiniGames.StickerBook;

using DEZidaz.Tween;

/// <summary>
/// Letter book: the child chooses a letter and decorates its page with stickers of things that begin with it. It opens at the letters of
/// the current lesson.
/// </summary>
public class LetterBook : GameManager
{
    private const float FlashBrightness = 1.9f;

    /// <summary>Stickers that a letter needs to get a page, and pages that complete the book.</summary>
    private const int FewestStickers = 3;
    private const int Pages = 3;

    public CameraFlash _Flash;

    private int mPages;

    public override void InitializeContent()
    {
        // The lesson's question set is empty, but the report has to name it.
        if (OrvaloContentManager.pSelectedGameID != null)
            _ContentManager.Init(null);
        var menu = _UIMain._ABCBookLetterMenu!;
        foreach (
            var letter in PictureWord
                .All.Where(word => word.StartsAsTaught)
                .GroupBy(word => word.Letter)
                .Where(words => words.Count() >= FewestStickers)
                .Select(words => words.Key)
                .Order()
        )
            menu.AddWidget($"{letter}").pText = $"{letter}";
        menu.UnlockLetters();
        ResourceManager.DestroyLoadScreen();
        PlayBackgroundMusic();
        EnableUiWidgets(true);
        EnableHint(true);
        StartIdle();
        OpenAt(Math.Max(menu.pChildWidgets.FindIndex(IsInLesson), 0));
    }

    /// <summary>Says the letter of the page and the task, as this game has no questions.</summary>
    public override void OnSpeakerClick() =>
        Speech.Say(
            Library.Load<SoundClip>("letter-" + _UIMain._ABCBookLetterMenu!.pSelectedWidget!.Name.ToLowerInvariant()),
            Library.Load<SoundClip>("game-stickers")
        );

    /// <summary>Takes a photo of the page and opens the next letter. After some pages the book is complete.</summary>
    public override void OnNextClick()
    {
        _Flash.SetBrightness(FlashBrightness);
        if (++mPages == Pages)
        {
            OnGameComplete();
            return;
        }
        var letters = _UIMain._ABCBookLetterMenu!.pChildWidgets;
        var page = letters.IndexOf(_UIMain._ABCBookLetterMenu.pSelectedWidget!);
        var next = IsInLesson(letters[page]) ? letters.FindIndex(page + 1, IsInLesson) : -1;
        OpenAt(next >= 0 ? next : (page + 1) % letters.Count);
    }

    private static bool IsInLesson(UIWidget letter) =>
        OrvaloContentManager.pSelectedGame?.Skill is [{ Description: { } letters }, ..]
        && letters.Contains(letter.Name, StringComparison.OrdinalIgnoreCase);

    private void OpenAt(int page)
    {
        var menu = _UIMain._ABCBookLetterMenu!;
        _UIMain.MenuLetterClicked(menu.pChildWidgets[page]);
        menu.pSelectedWidget = menu.pChildWidgets[page];
        if (menu.pScrollRect is ScrollableRect letters)
            letters.ScrollItemToCenter(page, new TweenParam(.4f, EaseType.EaseInOutSine));
    }
}
