/*
 * Carries a request for one animation from the code that wants it to whatever plays it. The caller
 * fills in the settings, and the receiver can ask IsEnabled which of them to apply.
 */
namespace DEZidaz.Avatar;

/// <summary>Request for an animation, with its settings.</summary>
public class AvatarAnimation(string inName)
{
    public const uint USE_OFFSET = 1;
    public const uint USE_FADE_LENGTH = 2;
    public const uint USE_WRAP_MODE = 4;
    public const uint USE_SPEED = 8;
    public const uint USE_ALL = uint.MaxValue;

    public string mName = inName;
    public float mOffset;
    public float mFadeLength = .2f;
    public WrapMode mWrapMode = WrapMode.Once;
    public float mSpeed = 1;
    public float mWeight;

    /// <summary>Flags of the settings that apply.</summary>
    public uint mEnabledSettings = USE_ALL;

    public AvatarAnimation(string inName, float inOffset, float inFadeLength, WrapMode inWrapMode, float inSpeed)
        : this(inName)
    {
        mOffset = inOffset;
        mFadeLength = inFadeLength;
        mWrapMode = inWrapMode;
        mSpeed = inSpeed;
    }

    /// <summary>
    /// True only if all the asked bits are set: with flags 5, asking for 4 gives true and asking
    /// for 6 gives false.
    /// </summary>
    public bool IsEnabled(uint inSettings) => (mEnabledSettings & inSettings) == inSettings;
}
