namespace DEZidaz;

/// <summary>Pointer events of a widget, most of which it forwards to its screen.</summary>
public partial class UIWidget
{
    public bool IsPointerValid(PointerEvent eventData) => eventData.Button == PointerButton.Primary;

    public virtual void OnPointerClick(PointerEvent eventData)
    {
        if (!IsPointerValid(eventData) || mIsDragging)
            return;
        if (!pInteractableInHierarchy)
        {
            SayHowItOpens();
            return;
        }
        PlayOneTimeEffect(_ClickEffects);
        pEventTarget?.TriggerOnClick(this, eventData);
        NameAfterTap();
    }

    public virtual void OnPointerDown(PointerEvent eventData)
    {
        if (!IsPointerValid(eventData) || !pInteractableInHierarchy)
            return;
        Tooltip.Show(this, false);
        StopRoutine(mNaming);
        mIsPressed = true;
        PlayOneTimeEffect(_PressEffects);
        SelectEffect();
        pEventTarget?.TriggerOnPress(this, true, eventData);
    }

    public virtual void OnPointerUp(PointerEvent eventData)
    {
        if (!IsPointerValid(eventData))
            return;
        mIsPressed = false;
        StopOneTimeEffectIfPlaying(_PressEffects);
        SelectEffect();
        if (pInteractableInHierarchy)
            pEventTarget?.TriggerOnPress(this, false, eventData);
    }

    public virtual void OnPointerEnter(PointerEvent eventData)
    {
        if (pInteractableInHierarchy)
        {
            Tooltip.Show(this, true);
            mIsHovering = true;
            if (!IsScrolling(eventData))
            {
                PlayOneTimeEffect(_HoverEffects);
                if (pHasName)
                    mNaming = StartRoutine(NameAfterRest());
            }
            SelectEffect();
            pEventTarget?.TriggerOnHover(this, true, eventData);
        }
        if (UIManager.pInstance is { } manager && manager != null)
            manager.SetGlobalMouseOverItem(eventData.Pointer, this);
    }

    public virtual void OnPointerExit(PointerEvent eventData)
    {
        Tooltip.Show(this, false);
        mIsHovering = false;
        StopOneTimeEffectIfPlaying(_HoverEffects);
        StopNaming();
        SelectEffect();
        if (pInteractableInHierarchy)
            pEventTarget?.TriggerOnHover(this, false, eventData);
        if (UIManager.pInstance is { } manager && manager != null)
            manager.SetGlobalMouseOverItem(eventData.Pointer, null);
    }

    // Widgets that pass under the finger while the child scrolls a list stay silent.
    private static bool IsScrolling(PointerEvent eventData) =>
        eventData.IsDragging && eventData.Dragged != null && eventData.Dragged.Get<ScrollView>() != null;

    /// <summary>Called when the Tab key moves the focus to or from the widget.</summary>
    public virtual void OnSelectionByTab(bool selected) { }
}
