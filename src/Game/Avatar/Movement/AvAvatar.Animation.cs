/*
 * Turns calls for an animation into messages to a figure. The overloads without an object pass on
 * the current avatar, and those with one build an AvatarAnimation and hand it to Ask. PlayAnim
 * sends "Animate" and PlayAnimInstant sends "ApplyAnim"; otherwise the two families match. Canned
 * animations take another way: only their name goes straight to the avatar's model.
 */
namespace DEZidaz.Avatar;

/// <summary>Part of the class that plays animations on the child's avatar, or on any other figure.</summary>
public static partial class AvAvatar
{
    public static void PlayAnim(string inName) => PlayAnim(mObject, inName);

    /// <summary>
    /// Leaves the settings at their defaults: offset 0, fade length .2, played once at speed 1.
    /// They are all flagged as enabled, so the receiver sees them as chosen values.
    /// </summary>
    public static void PlayAnim(SceneObject? inObject, string inName) =>
        Ask("Animate", inObject, new AvatarAnimation(inName));

    public static void PlayAnim(string inName, WrapMode inWrapMode) => PlayAnim(mObject, inName, inWrapMode);

    public static void PlayAnim(SceneObject? inObject, string inName, WrapMode inWrapMode) =>
        Ask("Animate", inObject, new AvatarAnimation(inName) { mWrapMode = inWrapMode });

    public static void PlayAnim(
        string inName,
        float inOffset,
        float inFadeLength,
        WrapMode inWrapMode,
        float inSpeed
    ) => PlayAnim(mObject, inName, inOffset, inFadeLength, inWrapMode, inSpeed);

    public static void PlayAnim(
        SceneObject? inObject,
        string inName,
        float inOffset,
        float inFadeLength,
        WrapMode inWrapMode,
        float inSpeed
    ) => Ask("Animate", inObject, new AvatarAnimation(inName, inOffset, inFadeLength, inWrapMode, inSpeed));

    public static void PlayAnimInstant(string inName) => PlayAnimInstant(mObject, inName);

    public static void PlayAnimInstant(SceneObject? inObject, string inName) =>
        Ask("ApplyAnim", inObject, new AvatarAnimation(inName));

    public static void PlayAnimInstant(string inName, WrapMode inWrapMode) =>
        PlayAnimInstant(mObject, inName, inWrapMode);

    public static void PlayAnimInstant(SceneObject? inObject, string inName, WrapMode inWrapMode) =>
        Ask("ApplyAnim", inObject, new AvatarAnimation(inName) { mWrapMode = inWrapMode });

    public static void PlayAnimInstant(
        string inName,
        float inOffset,
        float inFadeLength,
        WrapMode inWrapMode,
        float inSpeed
    ) => PlayAnimInstant(mObject, inName, inOffset, inFadeLength, inWrapMode, inSpeed);

    public static void PlayAnimInstant(
        SceneObject? inObject,
        string inName,
        float inOffset,
        float inFadeLength,
        WrapMode inWrapMode,
        float inSpeed
    ) => Ask("ApplyAnim", inObject, new AvatarAnimation(inName, inOffset, inFadeLength, inWrapMode, inSpeed));

    /// <summary>Plays a canned animation once on top of whatever the avatar is doing, such as a wave.</summary>
    public static void PlayCannedAnim(string inName)
    {
        // The message goes to the child named in the settings, not to the avatar's root. Without
        // an avatar or such a child, nothing is sent.
        if (mObject != null && mObject.FindChild(AvatarSettings.pInstance._AvatarName) is { } model)
            model.Send("PlayCannedAnim", inName);
    }

    private static void Ask(string inMessage, SceneObject? inObject, AvatarAnimation inAnimation)
    {
        // Lets callers ask before an avatar exists: without a figure, nothing is sent or logged.
        if (inObject == null)
            return;
        inObject.SendBelow(inMessage, inAnimation);
        ZVDebug.Log($"Playing Animation {inAnimation.mName} of gameobject {inObject.Name}", LOG_MASK);
    }
}
