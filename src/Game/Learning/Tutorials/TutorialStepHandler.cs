/*
 * Runs the effects of one tutorial step: it changes screens, widgets and scene objects at the
 * start and again at the end, then pays the rewards. The manager gets a new handler from
 * InitTutorialStepHandler for each start of a step, subscribes to the progress callback, and only
 * then calls SetupTutorialStep. While the step lasts, the manager forwards its updates, and its
 * blink routine toggles the elements in the blink list. FinishTutorialStep can run more than once
 * on the same handler, so the reward is guarded by a flag, whereas the end actions are simply
 * applied again.
 */
namespace DEZidaz;

using System.Globalization;

/// <summary>
/// Handler for one step of a tutorial: performs its actions on screens and objects, detects its end and pays its rewards. This base class
/// leaves the end to the board, the voice-over and the game; derived classes wait for a condition.
/// </summary>
public class TutorialStepHandler
{
    /// <summary>Called with the progress. The step ends as soon as the total is completed.</summary>
    public OnTutorialStepProgress? _StepProgressCallback;

    /// <summary>
    /// Lives as long as the handler: an object that a step deactivates can be found by name again
    /// in the end actions of that step, but not by the handler of the next one.
    /// </summary>
    protected readonly List<SceneObject> mDisabledSceneObjects = [];
    protected readonly List<UIBase> mBlinkUI = [];
    protected TutorialStep mTutStep = null!;

    public TutorialStep pTutStep => mTutStep;

    /// <summary>True until the reward has been paid. Set to false before a mere restart of the step, which earns nothing.</summary>
    public bool pIsRewardDue { get; set; } = true;

    /// <summary>
    /// Only creates the handler; nothing changes on screen until SetupTutorialStep is called. Step
    /// types without a case of their own get the base class, which detects no end by itself.
    /// </summary>
    public static TutorialStepHandler InitTutorialStepHandler(TutorialStep step)
    {
        var handler = step._StepDetails._StepType switch
        {
            TutorialStepTypes.STEP_TYPE_UI_CLICK => new TutorialStepHandlerUiClick(),
            TutorialStepTypes.STEP_TYPE_SCENEOBJECT_CLICK => new TutorialStepHandlerObjectClick(),
            TutorialStepTypes.STEP_TYPE_PROXIMITY_CHECK => new TutorialStepHandlerProximity(),
            TutorialStepTypes.STEP_TYPE_TIMED_STEP => new TutorialStepHandlerTimed(),
            TutorialStepTypes.STEP_TYPE_ASYNC => new TutorialStepHandlerAsync(),
            TutorialStepTypes.STEP_TYPE_CUSTOM => new TutorialStepHandlerCustom(),
            _ => new TutorialStepHandler(),
        };
        handler.mTutStep = step;
        // Assigned, not added: the blink routine has one receiver, so the elements of the previous
        // step stop blinking here.
        TutorialManager._BlinkEvent = handler.SetUIVisibility;
        return handler;
    }

    /// <summary>Finds a screen by the name of its object, or by "object/class". Returns null if there is none.</summary>
    public static UI? ResolveInterface(string address)
    {
        if (address.Length == 0)
            return null;
        // Cuts at the last slash, so the object's name may itself be a path: "Hud/Menu/Shop" gives
        // the object "Hud/Menu" and the class "Shop". Without a slash the class is "", which
        // matches no type, and the first screen is taken.
        var cut = address.LastIndexOf('/');
        var (name, kind) = cut < 0 ? (address, "") : (address[..cut], address[(cut + 1)..]);
        var found = Stage.Find(name);
        if (found == null)
        {
            Log.Warn("No screen's object is called " + name);
            return null;
        }
        var screens = found.GetAll<UI>().Concat(found.GetAllBelow<UI>()).ToArray();
        // The class is only a preference: if no screen has it, the first one is returned, with the
        // object's own screens ahead of those below it. Null remains for an object without
        // screens.
        return Array.Find(screens, screen => screen.GetType().Name == kind) ?? screens.FirstOrDefault();
    }

    public virtual void SetupTutorialStep()
    {
        ProcessInterface(mTutStep._Interfaces);
        ProcessPlayer(mTutStep._PlayerControls);
        // Comes after the screens, which are looked up by the name of their object. A step can
        // therefore still change a screen whose object it deactivates here, but doesn't find one
        // whose object it only activates here.
        ProcessSceneObject(mTutStep._SceneObjectControls);
    }

    public virtual void StepUpdate() { }

    public virtual void StepLateUpdate() { }

    /// <summary>
    /// A step that ends with its voice-over is finished by the manager at once, and a second time
    /// when the next step is set up. End actions must therefore bear repetition.
    /// </summary>
    public virtual void FinishTutorialStep()
    {
        // Must come first: blinking may have stopped in a hidden phase, and an end action that
        // hides an element would be undone if this ran later.
        SetUIVisibility(true);
        ProcessInterface(mTutStep._StepEndInterfaces);
        ProcessPlayer(mTutStep._StepEndPlayerControls);
        ProcessSceneObject(mTutStep._StepEndSceneObjectControls);
        ProcessStepRewards();
    }

    public virtual void ProcessStepRewards()
    {
        if (!pIsRewardDue)
            return;
        // Cleared before paying, so a step worth 50 coins that is finished twice pays 50, not 100.
        pIsRewardDue = false;
        foreach (var reward in mTutStep._StepRewards)
            if (reward._Type == TutorialRewardTypes.GAME_CURRENCY)
                Money.AddMoney(reward._Count, true);
    }

    public virtual void ProcessInterface(TutorialInterface[] interfaces)
    {
        foreach (var one in interfaces)
        {
            if (one._Interface.Length == 0)
                continue;
            if (ResolveInterface(one._Interface) is { } screen)
                ProcessUInterface(screen, one);
            else
                ZVDebug.Log("Couldn't find either a UiInterface or a ui. Skipping interface: " + one._Interface);
        }
    }

    /// <summary>
    /// Acts on the screen first and on single items afterwards, so items can be exceptions:
    /// DISABLE_ALL_ITEMS followed by ENABLE for one button leaves only that button usable among
    /// those widgets. Items that aren't found are skipped without a message.
    /// </summary>
    public virtual void ProcessUInterface(UI screen, TutorialInterface actions)
    {
        switch (actions._Action)
        {
            case TutorialActions.ENABLE:
                screen.pState = WidgetState.INTERACTIVE;
                break;
            case TutorialActions.DISABLE:
                screen.pState = WidgetState.DISABLED;
                break;
            case TutorialActions.VISIBLE:
                screen.pVisible = true;
                break;
            case TutorialActions.INVISIBLE:
                screen.pVisible = false;
                break;
            case TutorialActions.BLINK_ON:
                mBlinkUI.Add(screen, false);
                break;
            case TutorialActions.BLINK_OFF:
                mBlinkUI.Remove(screen);
                break;
            case TutorialActions.ENABLE_ALL_ITEMS:
                screen.pChildWidgets.ForEach(widget => widget.pState = WidgetState.INTERACTIVE);
                break;
            case TutorialActions.DISABLE_ALL_ITEMS:
                screen.pChildWidgets.ForEach(widget => widget.pState = WidgetState.DISABLED);
                break;
            case TutorialActions.SHOW_ALL_ITEMS:
                screen.pChildWidgets.ForEach(widget => widget.pVisible = true);
                break;
            case TutorialActions.HIDE_ALL_ITEMS:
                screen.pChildWidgets.ForEach(widget => widget.pVisible = false);
                break;
        }
        foreach (var item in actions._Items)
            if (FindItem(screen, item._Button, actions._MenuInterface) is { } widget)
                Act(widget, item._Action);
    }

    /// <summary>Override in tutorials that control the avatar.</summary>
    public virtual void ProcessPlayer(TutorialPlayerActions[] actions) { }

    public virtual void ProcessSceneObject(TutorialSceneObject[] objects)
    {
        foreach (var one in objects)
        {
            // Names aren't trimmed: "Door, Key" looks for "Door" and " Key". Empty entries are
            // dropped.
            foreach (var name in one._SceneObjectNames.Split(',', StringSplitOptions.RemoveEmptyEntries))
            {
                // An inactive object can't be found by its name, so those that this step has deactivated are remembered.
                var found = Stage.Find(name);
                if (found == null)
                    found = mDisabledSceneObjects.Find(off => off.Name == name);
                if (found != null)
                    Act(found, one);
            }
            // Tags have no fallback to the remembered objects; what this step has deactivated is
            // recovered by name.
            foreach (var tag in one._SceneObjectTags.Split(',', StringSplitOptions.RemoveEmptyEntries))
            foreach (var found in Stage.FindAllByTag(tag))
                Act(found, one);
        }
    }

    /// <summary>
    /// Called by the blink routine with alternating values, and with true when the step finishes.
    /// Entries that have become null are skipped.
    /// </summary>
    public void SetUIVisibility(bool isVisible)
    {
        foreach (var element in mBlinkUI)
            if (element != null)
                element.pVisible = isVisible;
    }

    /// <summary>Finds a widget by "name" or "parent/child", or by its index in a menu.</summary>
    protected static UIWidget? FindItem(UI screen, string name, bool byNumber = false)
    {
        // Text that isn't a number and negative numbers give null instead of reaching the menu.
        if (byNumber)
            return int.TryParse(name, CultureInfo.InvariantCulture, out var index) && index >= 0
                ? screen.GetWidgetAt(index)
                : null;
        // At most two levels are used: "Panel/Buy" finds "Buy" within "Panel", and a third part
        // would be ignored. A missing parent gives null.
        var parts = name.Split('/');
        var widget = screen.FindWidget(parts[0]);
        return parts.Length == 1 || widget == null ? widget : widget.FindWidget(parts[1]);
    }

    /// <summary>
    /// Reports 0 of 0: the manager goes on waiting only while completed &lt; total, and 0 &lt; 0 is
    /// false. It starts the next step within this call, so the manager may already have another
    /// handler when it returns.
    /// </summary>
    protected void Complete() => _StepProgressCallback?.Invoke(0, 0);

    private void Act(UIWidget widget, TutorialActions action)
    {
        switch (action)
        {
            case TutorialActions.FLASH:
                Play(widget, "Flash");
                break;
            case TutorialActions.SHOW:
                Play(widget, "Normal");
                break;
            case TutorialActions.ENABLE:
                widget.pState = WidgetState.INTERACTIVE;
                break;
            case TutorialActions.DISABLE:
                widget.pState = WidgetState.DISABLED;
                break;
            case TutorialActions.VISIBLE:
                widget.pVisible = true;
                break;
            case TutorialActions.INVISIBLE:
                widget.pVisible = false;
                break;
            case TutorialActions.STOP_FLASH when widget.pAnim2D != null:
                widget.pAnim2D.Stop();
                break;
            case TutorialActions.BLINK_ON:
                mBlinkUI.Add(widget, false);
                break;
            case TutorialActions.BLINK_OFF:
                mBlinkUI.Remove(widget);
                // The widget may be in a hidden phase, and once it is off the list, no later blink
                // would show it again.
                widget.pVisible = true;
                break;
        }
    }

    private void Act(SceneObject target, TutorialSceneObject actions)
    {
        switch (actions._Action)
        {
            case TutorialSceneObjectActions.ENABLE:
                target.Active = true;
                mDisabledSceneObjects.Remove(target);
                break;
            case TutorialSceneObjectActions.DISABLE:
                target.Active = false;
                // Remembered because the name lookup no longer finds it while it is inactive.
                mDisabledSceneObjects.Add(target, false);
                break;
            // The condition applies to both actions; an object without a renderer is left as it
            // is.
            case TutorialSceneObjectActions.VISIBLE
            or TutorialSceneObjectActions.INVISIBLE when target.Get<Renderer>() is { } renderer:
                renderer.Enabled = actions._Action == TutorialSceneObjectActions.VISIBLE;
                break;
            case TutorialSceneObjectActions.START_ANIM
                when actions._AnimName.Length > 0 && target.Get<ClipPlayer>() is { } player:
                player.Play(actions._AnimName);
                break;
            case TutorialSceneObjectActions.STOP_ANIM when target.Get<ClipPlayer>() is { } player:
                // A name is optional for stopping, whereas START_ANIM does nothing without one.
                if (actions._AnimName.Length == 0)
                    player.Stop();
                else
                    player.Stop(actions._AnimName);
                break;
        }
    }

    private static void Play(UIWidget widget, string animation)
    {
        if (widget.pAnim2D != null)
            widget.pAnim2D.Play(animation);
    }
}
