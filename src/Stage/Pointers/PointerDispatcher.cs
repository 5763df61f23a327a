/*
 * Routes pointer events to the components that implement the matching interface. Find and
 * IsHandled climb from an object through its parents, while Dispatch calls only the components of
 * the object it is given, so bubbling takes a Find first and then a Dispatch to its result. The
 * delegates tell Dispatch which interface to look for and which method to call.
 */
namespace Zidaz;

/// <summary>Dispatches pointer events: finds the object that handles an event, and calls its components with that interface.</summary>
internal static class PointerDispatcher
{
    public static readonly Action<IPointerEnter, PointerEvent> Enter = (to, e) => to.OnPointerEnter(e);
    public static readonly Action<IPointerExit, PointerEvent> Exit = (to, e) => to.OnPointerExit(e);
    public static readonly Action<IPointerDown, PointerEvent> Down = (to, e) => to.OnPointerDown(e);
    public static readonly Action<IPointerUp, PointerEvent> Up = (to, e) => to.OnPointerUp(e);
    public static readonly Action<IPointerClick, PointerEvent> Click = (to, e) => to.OnPointerClick(e);
    public static readonly Action<IBeginDrag, PointerEvent> BeginDrag = (to, e) => to.OnBeginDrag(e);
    public static readonly Action<IDrag, PointerEvent> Drag = (to, e) => to.OnDrag(e);
    public static readonly Action<IEndDrag, PointerEvent> EndDrag = (to, e) => to.OnEndDrag(e);
    public static readonly Action<IDrop, PointerEvent> Drop = (to, e) => to.OnDrop(e);
    public static readonly Action<IScroll, PointerEvent> Scroll = (to, e) => to.OnScroll(e);

    /// <summary>Returns the nearest object that handles this type of event, from the given one upwards (event bubbling).</summary>
    public static SceneObject? Find<T>(SceneObject? from)
        where T : class
    {
        // A destroyed object ends the climb, so its parents aren't searched either. Null gives
        // null.
        for (var o = from; o is { IsDestroyed: false }; o = o.Parent)
            foreach (var component in o.Components)
                if (component is T && component.IsActive)
                    return o;
        return null;
    }

    /// <summary>
    /// Tells whether anything from this object upwards takes pointer events. It tests Enabled where
    /// Find tests IsActive, and IBeginDrag or IEndDrag alone don't count.
    /// </summary>
    public static bool IsHandled(SceneObject from)
    {
        for (var o = from; o is { IsDestroyed: false }; o = o.Parent)
            foreach (var component in o.Components)
                if (
                    component
                        is IPointerEnter
                            or IPointerExit
                            or IPointerDown
                            or IPointerUp
                            or IPointerClick
                            or IDrag
                            or IDrop
                            or IScroll
                    && component.Enabled
                )
                    return true;
        return false;
    }

    /// <summary>Calls the handlers on an object. Events that end something also reach components that have been disabled since it began.</summary>
    public static void Dispatch<T>(SceneObject? to, PointerEvent e, Action<T, PointerEvent> call, bool ends = false)
        where T : class
    {
        if (to == null)
            return;
        foreach (var component in to.Components)
        {
            // Checked just before each call, so a component destroyed by an earlier handler of the
            // same event is skipped, even if the event ends something. With ends, only the test
            // for IsActive is dropped, so that a component that saw a press or drag begin also
            // learns of its end.
            if (component is not T handler || component.IsDestroyed || !component.IsActive && !ends)
                continue;
            try
            {
                call(handler, e);
            }
            catch (Exception error)
            {
                // An exception is logged for its component, and the remaining ones still get the
                // event.
                Log.Exception(error, component);
            }
        }
    }
}
