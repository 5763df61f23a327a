namespace DEZidaz.Store;

/// <summary>List of stores whose buttons pop up one after the other.</summary>
public class UIStoreMainMenuZVQ : UIStoreMainMenu
{
    private int mAnimIndex;

    /// <summary>Shows the next button when the previous one has popped up.</summary>
    public void OnAnimationDone(SceneObject? tile) => PlayAnim();

    public void PlayAnim()
    {
        if (!pVisible || mAnimIndex >= pChildWidgets.Count)
            return;
        var tile = pChildWidgets[mAnimIndex++];
        tile.pVisible = true;
        Tween.Tween.ScaleTo(
            tile.Owner,
            Vector2.Zero,
            Vector2.One,
            new Tween.TweenParam(.22f, Tween.EaseType.EaseOutBack, _ => PlayAnim())
        );
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        UIStore.OnStoreOpen += OnStoreOpen;
    }

    protected override void OnDisable()
    {
        UIStore.OnStoreOpen -= OnStoreOpen;
        base.OnDisable();
    }

    protected override void OnVisibleChanged(bool newVisible)
    {
        base.OnVisibleChanged(newVisible);
        mAnimIndex = 0;
        foreach (var tile in pChildWidgets)
            tile.pVisible = false;
        if (newVisible)
            PlayAnim();
    }

    private void OnStoreOpen(UIStore store)
    {
        foreach (var tile in pChildWidgets)
            tile.pVisible = false;
        mAnimIndex = 0;
        PlayAnim();
    }
}
