namespace ZVQMiniGames.TraceMode;

/// <summary>Stickers beside the line that the child collects with a tap.</summary>
public partial class UILetterTrace
{
    /// <summary>Seconds in which a collected sticker shrinks away.</summary>
    public float _StickerScaleTime = .5f;
    public Template? _StickerCollectParticles;

    /// <summary>Collects a sticker. Only widgets with an <see cref="AnimScale"/> can be collected.</summary>
    public void OnClickSticker(UIWidget? inWidget)
    {
        if (inWidget == null || inWidget.Get<AnimScale>() is not { } shrink)
            return;
        inWidget.pState = WidgetState.NOT_INTERACTIVE;
        if (inWidget.pParentUI != null)
            inWidget.pParentUI.RemoveWidget(inWidget);
        shrink._Mode = Mode.FORWARD_ONESHOT;
        shrink._DestroyOnDone = true;
        shrink._Keys =
        [
            new ScaleKey { _Keys = inWidget.pLocalScale },
            new ScaleKey { _Time = _StickerScaleTime, _Keys = Vector3.Zero },
        ];
        shrink.Play();
        if (_StickerCollectParticles == null)
            return;
        var effect = _StickerCollectParticles.Copy(Owner);
        effect.Transform.Position = inWidget.pPosition;
        Utilities.SetLayerRecursively(effect, Owner.Layer);
    }
}
