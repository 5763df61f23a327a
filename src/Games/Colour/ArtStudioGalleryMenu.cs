namespace ZVQMiniGames.ArtStudio;

using System.Collections;
using DEZidaz.ImageData;
using DEZidaz.Tween;

/// <summary>Scrollable row of frames. Pictures are loaded lazily: only frames in view hold one.</summary>
public class ArtStudioGalleryMenu : UIMenu
{
    private const string Drawings = ImageData.IMAGE_TYPE_DRAWING;
    private const float ScrollTime = .4f;

    /// <summary>Number of frames by which the row scrolls at once.</summary>
    public int _ScrollSpeed = 3;
    public Texture _EmptySlotTexture;
    public SoundClip? _ScrollSFX;

    private double mStillAt;

    /// <summary>Index of the selected frame, or -1.</summary>
    public int pSelectedSlotIndex => pSelectedWidget == null ? -1 : FindWidgetIndex(pSelectedWidget);

    /// <summary>Adds frames up to the given number. Existing ones keep their pictures.</summary>
    public void InitMenuSlots(int count)
    {
        for (var i = pChildWidgets.Count; i < count; i++)
            AddSlot($"Slot{i}");
    }

    public GallerySlot AddSlot(string slotName)
    {
        var slot = (GallerySlot)AddWidget(slotName);
        slot.SetSlotState(GallerySlot.SlotState.LOADING);
        return slot;
    }

    /// <summary>Scrolls a frame and its neighbors into view.</summary>
    public void ShowSlot(int index)
    {
        pLayoutGroup!.Arrange();
        SetPlace(index / _ScrollSpeed * _ScrollSpeed, 0);
        UpdateWidgetsInView();
    }

    /// <summary>Scrolls to the left if the direction is negative, otherwise to the right. Ignored while the row is still moving.</summary>
    public void PerformScroll(int direction)
    {
        if (Clock.Game < mStillAt)
            return;
        Effects.Play(_ScrollSFX);
        mStillAt = Clock.Game + ScrollTime;
        SetPlace((int)MathF.Round(pScrollRect!.Place.X * pHidden) + direction * _ScrollSpeed, ScrollTime);
    }

    public bool CanScroll(int direction) => direction < 0 ? pScrollRect!.Place.X > .01f : pScrollRect!.Place.X < .99f;

    public void RefreshSlot(int index) => LoadWidget(pChildWidgets[index]);

    public void GiveBack() => UnloadWidgetsInView();

    protected override void LoadWidget(UIWidget widget)
    {
        var slot = (GallerySlot)widget;
        slot.GiveBack();
        StartRoutine(Load(slot, FindWidgetIndex(slot)));
    }

    protected override void UnloadWidget(UIWidget widget) => ((GallerySlot)widget).GiveBack();

    /// <summary>Number of frames outside the view.</summary>
    private int pHidden => Math.Max(pChildWidgets.Count - _ScrollSpeed, 1);

    private void SetPlace(int first, float time)
    {
        var place = new Vector2(Math.Clamp(first / (float)pHidden, 0, 1), 0);
        if (time == 0)
            pScrollRect!.Place = place;
        else
            Tween.ScrollTo(Owner, pScrollRect!.Place, place, new TweenParam(time, EaseType.EaseInOutSine));
    }

    /// <summary>Routine (a coroutine) that loads a frame's picture. Waits while that is still being saved.</summary>
    private IEnumerator Load(GallerySlot slot, int index)
    {
        while (ImageData.IsBusy(Drawings, index))
            yield return null;
        ImageData.LoadImage(Drawings, index, result => OnImageLoaded(slot, result.pImage));
    }

    private void OnImageLoaded(GallerySlot slot, Texture? picture)
    {
        if (slot != null && slot.pSlotState == GallerySlot.SlotState.LOADING)
            slot.Show(picture, _EmptySlotTexture);
    }
}
