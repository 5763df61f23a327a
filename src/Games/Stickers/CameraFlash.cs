namespace ZVQMiniGames.StickerBook;

/// <summary>Camera effect that briefly brightens the picture, like the flash of a photo.</summary>
public class CameraFlash : Component
{
    private const float Near = .01f;

    public float _ActualBrightness = 1;
    public float _CurrentBrightness;

    /// <summary>Smoothing rates per second for brightening and for fading.</summary>
    public float _BrightnessUpSpeed = 25;
    public float _BrightnessDownSpeed = 5;

    /// <summary>Brightness to be reached; -1 without a flash and while it fades.</summary>
    public float _PeakBrightness = -1;

    private bool _flashEffectDone = true;
    private Material mMaterial = null!;

    public void SetBrightness(float peak)
    {
        _PeakBrightness = peak;
        _flashEffectDone = false;
    }

    protected override void Start()
    {
        _CurrentBrightness = _ActualBrightness;
        mMaterial = new Material(Shader.Find("Camera/Flash")!);
    }

    protected override void Update()
    {
        if (_flashEffectDone)
            return;
        var rises = _CurrentBrightness < _PeakBrightness;
        var (goal, speed) = rises ? (_PeakBrightness, _BrightnessUpSpeed) : (_ActualBrightness, _BrightnessDownSpeed);
        _CurrentBrightness = float.Lerp(_CurrentBrightness, goal, Math.Min(speed * Clock.Delta, 1));
        if (MathF.Abs(goal - _CurrentBrightness) >= Near)
            return;
        if (rises)
            _PeakBrightness = -1;
        else
            _flashEffectDone = true;
    }

    protected override void OnCameraDrawn(Camera camera)
    {
        if (_flashEffectDone)
            return;
        mMaterial.Set("_Brightness", _CurrentBrightness);
        camera.Cover(mMaterial);
    }
}
