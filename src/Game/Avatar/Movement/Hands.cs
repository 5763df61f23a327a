namespace DEZidaz.Avatar;

/// <summary>Manages what a figure holds: one object to carry, one to drag, and one prop to use.</summary>
public sealed class Hands(SceneObject figure)
{
    private AvatarController.CarriedObject? mCarried;
    private DraggedObject? mDragged;
    private PropStates? mProp;

    public bool IsCarrying => mCarried != null;

    public SceneObject? Carried => mCarried?._CarriedObject;

    /// <summary>Object that is being dragged; null if there is none or it has been destroyed.</summary>
    public DraggedObject? Dragged => mDragged is { IsGone: false } ? mDragged : null;

    /// <summary>Name of the prop in use, or null.</summary>
    public string? Prop => mProp?._Name;

    public void Carry(SceneObject thing, bool isCopy)
    {
        mCarried = new AvatarController.CarriedObject(thing, isCopy);
        mCarried.GiveTo(figure);
    }

    public void Drop(bool destroys)
    {
        mCarried?.Delete(destroys);
        mCarried = null;
    }

    public void Drag(SceneObject? thing) => mDragged = thing == null ? null : new DraggedObject(thing);

    /// <summary>Uses a prop with its sound and its animation, such as a flute.</summary>
    public void Use(PropStates prop)
    {
        PutAway();
        mProp = prop;
        foreach (var part in prop._Objects)
        {
            if (part._Object == null)
                continue;
            var copy = Utilities.AttachObject(figure, part._Object.Root, part._Bone, part._Offset, part._Rotation);
            if (copy != null)
                Utilities.SetLayerRecursively(copy, figure.Layer);
        }
        if (prop._AnimState.Length > 0 && figure.GetBelow<AvatarAnim>() is { } driver)
            driver.PlayCannedAnim(
                prop._AnimState,
                prop._QuitOnPlayerMove,
                prop._QuitOnAnimEnd,
                prop._FreezePlayer,
                null
            );
        if (prop._SoundClip != null)
            SoundChannel.Play(prop._SoundClip, Effects.Pool, true);
    }

    public void PutAway()
    {
        if (mProp is not { } prop)
            return;
        mProp = null;
        foreach (var part in prop._Objects)
            if (part._Object != null)
                Utilities.DetachObject(figure, part._Object.Root.Name);
        if (prop._AnimState.Length > 0 && figure.GetBelow<AvatarAnim>() is { } driver)
            driver.EndCannedAnim(false);
    }

    /// <summary>Called at the end of a canned animation: puts the prop away if the animation belongs to it.</summary>
    public void EndAnimation(string name)
    {
        if (mProp?._AnimState == name)
            PutAway();
    }
}
